/*
 * Shows the bar in which a part of the story is chosen and stores that choice in the player's
 * data. A lifted touch on a panel writes part and level, then emits selected, on which the bar
 * lets all its panels compare themselves with the stored part. If the choice is a new one, the
 * change of level is announced after that. The bar fades as a whole through showPanel.
 */
#include "game/storymap/map/partbar.h"
#include "game/player/playerdatamanager.h"
#include "game/progress/chapterinfomanager.h"
#include "game/resources/gamesound.h"
#include "game/resources/pictures.h"
#include "game/ui/look.h"

namespace {

constexpr Rect Bar{0, 648, 1280, 72};
constexpr Rect Panel{0, 0, Bar.width / 2, Bar.height};
constexpr Point CorniceCentre{640, 660};
constexpr int Parts = 2, NormalLevel = 0;
constexpr double Unavailable = 0.5, ShowSeconds = 4, HideSeconds = 0.4;

} // namespace

StoryMapPartPanel::StoryMapPartPanel(int part) : part_(part)
{
    highlight_ = add(at(Panel.centre(), centred(image("img_part_select"))));
    add(at(Panel.centre(), centred(image(concat("txt_story_title_", part)))));
    add(touchArea(Panel.width, Panel.height));
    deselect();

    // While the next chapter lies in part 1, the panel of part 2 is dim and takes no touches.
    touchable = catalogue().getChapterInfoModelByIdx(player().userData.nextChapter)->getPartNum() >= part;
    if (!touchable) alpha = Unavailable;
    touched.on(this, [this](const Touch& touch) {
        touch.stopPropagation(); // also if the choice has replaced the bar
        if (!touch.lifted()) return;
        effectSound(GameSound::SOUND_CLICK);
        selectPartLevel(NormalLevel);
    });
}

// This can also light the panel: it just compares the stored part with its own.
void StoryMapPartPanel::deselect() { highlight_->visible = player().userData.chapterPart == part_; }

void StoryMapPartPanel::selectPartLevel(int level)
{
    effectSound(GameSound::SOUND_CLICK);
    UserData& user = player().userData;
    // The exchange comes first, so the part is stored in any case, and the old level is compared
    // before the next line overwrites it.
    const bool changed = std::exchange(user.chapterPart, part_) != part_ || user.chapterLevel() != level;
    user.chapterLevel(level);
    // The listeners read the stored part, so it must be set by now.
    selected.emit();
    // This comes last, since it may replace the bar; choosing the same part and level again
    // doesn't trigger it.
    if (changed) user.changeChapterLevel();
}

StoryMapTitleContainer::StoryMapTitleContainer()
{
    add(at(Bar, untouchable(image("bottom_ui_back"))));
    add(at(CorniceCentre, centred(image("common_line_deco4"))));
    for (int part = 1; part <= Parts; ++part) {
        // Part 1 starts at x 0 and part 2 at 640, half the bar each.
        const auto panel = panels_.emplace_back(add(at((part - 1) * Panel.width, Bar.y, make<StoryMapPartPanel>(part))));
        panel->selected.on(this, [this] {
            for (const auto& each : panels_) each->deselect();
        });
    }
    // Touches that land beside an active panel stop here and don't reach what lies behind the bar.
    touched.on(this, [](const Touch& touch) { touch.stopPropagation(); });
}

void StoryMapTitleContainer::showPanel(bool show)
{
    // A repeated hide returns, so the running fade isn't started afresh. Showing always goes on,
    // and takes 4 seconds against 0.4 for hiding.
    if (std::exchange(hiding_, !show) && !show) return;
    stopTweens(*this);
    tween(*this, show ? ShowSeconds : HideSeconds, {{alpha, show ? 1. : 0.}}, {.ease = Ease::Out});
}
