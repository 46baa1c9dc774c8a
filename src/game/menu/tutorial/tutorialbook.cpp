/*
 * Shows a queue of explaining pages one at a time. Once the tutorial textures are loaded,
 * `drawPage` takes the front page off the queue and replaces words and picture. A lifted touch on
 * a ready page draws the next, or calls `read_` when none is left. `ready_` holds taps back while
 * textures or a picture are still to come.
 */
#include "game/menu/tutorial/tutorialbook.h"
#include "game/guide/texts.h"
#include "game/resources/assetcache.h"
#include "game/resources/gamesound.h"
#include "game/resources/pictures.h"
#include "game/resources/resourcemanager.h"
#include "game/ui/look.h"

namespace {

constexpr auto PageSound = "Sound_14";
constexpr double Margin = 30, TitleHeight = 48;
constexpr double TitleY[] = {30, 30, 44, 44, 26}; // by the kind of box

enum Layer { Catcher, Picture, Words };

Ref<Container> wordsOf(const SystemTutorialModel& page)
{
    // Kinds run from 1 to 5: a type of 0 becomes 1, and 9 becomes 5. Kind 3 has its title at 44
    // and its text at 44 + 48 + 12 = 104.
    const int kind = std::clamp<int>(page.boxType, 1, std::size(TitleY));
    const auto words = at(page.pos_x, page.pos_y, untouchable(make<Container>()));
    const auto box = words->add(image(concat("tutorial_txtbox_", kind)));
    box->scale(2);
    const double width = box->width() - 2 * Margin, top = TitleY[kind - 1], below = top + TitleHeight + 12;
    words->add(
        at(Margin, top, make<Text>(TextStyle{.width = width, .height = TitleHeight, .size = 32, .colour = Palette::Amber}, page.title)));
    const TextStyle style{.width = width, .height = box->height() - below - 40, .size = 25, .colour = Palette::Cream, .leading = 8};
    words->add(at(Margin, below, make<Text>(style, transDesc(page.description))));
    return words;
}

} // namespace

TutorialBook::TutorialBook(const std::vector<SystemTutorialModel>& pages, Callback<> read)
    : pages_(pages.begin(), pages.end()), read_(std::move(read))
{
    put(Catcher, darkSheet(0));
    touched.on(this, &TutorialBook::turn);
    resources().loadTutorialResource({this, &TutorialBook::drawPage});
}

void TutorialBook::drawPage()
{
    // Needs at least one page, in the first call as well.
    const SystemTutorialModel page = pages_.front();
    pages_.pop_front();
    // Both go, so that a page without words or picture does not keep those of the page before.
    drop(Picture);
    drop(Words);
    if (!page.title.empty() && !page.description.empty()) put(Words, wordsOf(page));
    // Without a picture to wait for, the page can be turned at once; otherwise `showPicture` sets
    // the flag.
    ready_ = page.image == "0" || !AssetCache::exists(concat("tutorialBg/", page.image, ".png"));
    // The name is copied because `page` ends with this call, before a later answer could use it.
    if (!ready_) pictures_.draw(page.image, {this, [this, name = page.image] { showPicture(name); }});
}

void TutorialBook::showPicture(const std::string& name)
{
    put(Picture, untouchable(make<Image>(pictures_.picture(name))));
    ready_ = true;
}

void TutorialBook::turn(const Touch& touch)
{
    if (!ready_ || !touch.lifted()) return;
    effectSound(PageSound);
    pages_.empty() ? read_() : drawPage();
}
