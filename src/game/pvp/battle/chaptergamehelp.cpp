/*
 * Loads the help pictures, then plays the clips of one small game in a ring over a dark sheet. The
 * end of a clip starts the next, and the close button comes with the end of the first round or as
 * soon as a step has nothing to show.
 */
#include "game/pvp/battle/chaptergamehelp.h"
#include "engine/display/flipbook.h"
#include "game/progress/chaptergamehelpmanager.h"
#include "game/pvp/battle/backdrop.h"
#include "game/resources/assetcache.h"
#include "game/ui/basebutton.h"

namespace {

enum Layer { Sheet, Background, Clip, Close };

constexpr Point ClipPlace{640, 360}, ClosePlace{1190, 30};
constexpr double FramesPerSecond = 6;

} // namespace

ChapterGameHelp::ChapterGameHelp(int helpType, Callback<> closed)
    : clips_(ChapterGameHelpManager::mcList(helpType)), backgrounds_(ChapterGameHelpManager::mcBgList(helpType)), closed_(std::move(closed))
{
    put(Sheet, darkSheet());
    pictures_.enqueue(AssetCache::pathOf("textures/1x/help"));
    pictures_.loadQueue({this, [this](double share) {
                             if (share >= 1) playStep(0);
                         }});
}

void ChapterGameHelp::playStep(size_t step)
{
    const auto frames = step < clips_.size() ? pictures_.getTextures(clips_[step]) : std::vector<Texture>();
    if (frames.empty()) return offerToClose(); // or the player would be stuck before nothing

    // The lists run in parallel, so a clip that has frames needs a background at the same index.
    put(Background, backdrop(pictures_.getTexture(backgrounds_[step]), 0.5));
    const auto clip = put(Clip, at(ClipPlace, centred(make<engine::Flipbook>(frames, FramesPerSecond))));
    // With three clips, step 2 is followed by 0: the button is offered and the round begins anew.
    // Having frames proves that `clips_` is not empty, so the division is sound.
    clip->passEnded.on(this, [this, next = (step + 1) % clips_.size()] {
        if (next == 0) offerToClose();
        playStep(next);
    });
    clip->play();
}

void ChapterGameHelp::offerToClose()
{
    if (inLayer(Close)) return;
    // The callback is moved out before it runs, because it is to remove this object.
    put(Close, at(ClosePlace, make<BaseButton>(CloseButton)))->button_click.on(this, [this] { std::exchange(closed_, {})(); });
}
