/*
 * Draws a fixed board of headings and keeps two texts on it that can change, the entry condition
 * and the found rate. The constructor adds the pictures from back to front and starts the rate at
 * full; the page then sets both texts. `setAlert` adds a frame handler that makes the condition
 * blink, and nothing here takes it away again.
 */
#include "game/storymap/start/selectchapterbg.h"
#include "game/resources/pictures.h"
#include "game/storymap/chapterrules.h"
#include "game/ui/look.h"

namespace {

constexpr Skin Board{"menu_bg_value4", {20, 20, 60, 60}};
constexpr Point BoardSize{735, 500};
constexpr Rect EntryBand{8, 8, 719, 62};
constexpr double Left = 14, HeadingLeft = 46, EntryLine = 22, ObjectivesLine = 90, RewardsLine = 327; // the middle of each heading
constexpr double BarWidth = 560, BarHeight = 32;
constexpr Point ConditionPlace{HeadingLeft, 38}, FoundPlace{322, ObjectivesLine};
// Lies at the right end of the objectives bar, which spans 14 to 574 across and 74 to 106 down.
constexpr Rect RateBacking{482, 74, 88, 32};
const TextStyle Condition{.width = 530, .height = 27, .size = 20, .colour = Palette::Text, .align = Align::Left};

constexpr uint32_t Alert = 0xFF0000, Unfinished = Palette::Red, Finished = 0xD09F36;
constexpr int BlinkFrames = 12;

Ref<Image> fromLeft(double x, double middle, Ref<Image> picture)
{
    picture->alignPivot(0, 0.5);
    return at(x, middle, picture);
}

} // namespace

SelectChapterBG::SelectChapterBG()
{
    touchable = false;
    add(scale9(Board, BoardSize.x, BoardSize.y));
    add(at(EntryBand, image("bg_into_story")));
    add(fromLeft(Left + 10, EntryLine, image("common_dot3")));
    add(fromLeft(HeadingLeft, EntryLine, image("txt_info_story")));
    condition_ = add(at(ConditionPlace, make<Text>(Condition)));
    for (const double line : {ObjectivesLine, RewardsLine}) {
        // A heading's line is the middle of its bar: for 327 the bar runs from 311 to 343 and the
        // rule from there to 345.
        add(at(Rect{Left, line - BarHeight / 2, BarWidth, BarHeight}, image("chapter_title_bg")));
        add(at(Rect{Left, line + BarHeight / 2, BarWidth, 2}, image("chapter_quest_line")));
        add(fromLeft(Left + 10, line, image("common_dot2")));
    }
    add(fromLeft(HeadingLeft, ObjectivesLine, image("txt_chapter_1")));
    add(fromLeft(FoundPlace.x, FoundPlace.y, image("txt_chapter_2")));
    add(fromLeft(HeadingLeft, RewardsLine, image("txt_chapter_3")));

    add(at(RateBacking, image("img_open_hint_bg")));
    rate_ = add(at(RateBacking, make<Text>(TextStyle{.size = 22, .bold = true})));
    setRate(1);
}

void SelectChapterBG::enterCondition(const std::string& text) { condition_->text(text); }

void SelectChapterBG::setAlert()
{
    condition_->style.colour = Alert;
    condition_->style.bold = true; // thin strokes of pure red sink into the dark
    onFrame({this, &SelectChapterBG::blink});
}

// Frames 1 to 11 show the text, 12 to 23 hide it, 24 to 35 show it again.
void SelectChapterBG::blink() { condition_->visible = ++frames_ / BlinkFrames % 2 == 0; }

void SelectChapterBG::setRate(double rate)
{
    // The exact comparison works because the constant itself is passed in. The dash keeps the
    // colour of the last rate.
    if (rate == NoRate) return rate_->text("-");
    rate_->style.colour = percentOf(rate) < 100 ? Unfinished : Finished;
    rate_->text(concat(percentOf(rate), "%"));
}
