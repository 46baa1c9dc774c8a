/*
 * Draws a caption as two copies of one text. The black copy is added first and sits two units
 * right and down, so it lies under the other. Each update gives both the same height and words, or
 * hides the pair.
 */
#include "game/services/subtitleview.h"
#include "game/base/gameinfo.h"

namespace {

constexpr double OneLineY = 635, TwoLineY = 600, ControlsSpace = 120;
constexpr double Margin = 40, LineHeight = 40, TextSize = 30;
constexpr double ShadowOffset = 2; // keeps the words readable on a bright picture

} // namespace

SubtitleView::SubtitleView()
{
    const TextStyle style{
        .width = GameInfo::GAME_WIDTH - 2 * Margin, .size = TextSize, .font = gameInfo().language == "ja" ? "NotoSansCJKjp" : "Nanum"};
    shadow_ = add(at(Margin + ShadowOffset, 0, make<Text>(style)));
    shadow_->style.colour = 0x000000;
    text_ = add(at(Margin, 0, make<Text>(style)));
    hide();
}

void SubtitleView::setData(const engine::SubtitleCue* cue, bool controlsOpen)
{
    if (!cue || !gameInfo().isViewCaption) return hide();
    visible = true;

    const auto lines = engine::split(cue->text, "\n");
    const bool twoLines = lines.size() == 2 && !lines[1].empty(); // of a longer cue, too, only the first line is shown
    // The stage offset, turned into this view's units and cut to a whole number, counts double for
    // a full-size movie. An offset of 30 at scale 1 puts one line at 665, or at 695 in full size.
    const int letterbox = int(gameInfo().START_POSITION_Y / scaleY * (gameInfo().isMovieFullSize ? 2 : 1));
    text_->y = (twoLines ? TwoLineY : OneLineY) + letterbox - (controlsOpen ? ControlsSpace : 0);
    shadow_->y = text_->y + ShadowOffset;
    for (const auto& layer : {shadow_, text_}) {
        layer->height(LineHeight * (twoLines ? 2 : 1));
        layer->text(twoLines ? cue->text : lines[0]);
    }
}
