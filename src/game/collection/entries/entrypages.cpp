/*
 * Fills the page of one character or one item from its collection record. `init` builds the fixed
 * parts, and `setData` then brings the record, without which the page stays as it was. Both pages
 * hand their picture, plate and order of stats to `showEntry`. The character's page waits for its
 * picture before it shows the rest, while the item's page shows its entry at once and adds the
 * list of places after the chapter progress has been asked for.
 */
#include "game/collection/entries/entrypages.h"
#include "engine/display/scrollcontainer.h"
#include "game/cards/charbigimage.h"
#include "game/cards/chardisplays.h"
#include "game/cards/statusbar.h"
#include "game/collection/entries/obtainlist.h"
#include "game/menu/tabbedpage.h"
#include "game/progress/chapterobjectivemanager.h"
#include "game/resources/pictures.h"
#include "game/ui/caption_dot.h"
#include "game/ui/getcolormatrixfilter.h"
#include "game/ui/label.h"

using namespace StatInfo;

namespace {

constexpr MenuText StatsAtTopLevel{28};

constexpr int PictureLayer = 0; // beneath the frame, into which a cloak may reach
constexpr Rect Frame{521, 94, 739, 611};
constexpr Point TitlePlace{525, 104}, PlatePlace{10, 585}, FirstBar{607, 164}, BarStep{297, 124};

constexpr Point CharacterPlace{45, 74}, CrownPlace{452, 104}, ReachablePlace{345, 66};
// About 0.897: a length of 720 in the picture takes 646 on the page.
constexpr double CharacterScale = 646. / 720;
constexpr Rect Caption{900, 108, 344, 43}, Rule{534, 436, 712, 42}, Story{565, 506, 650, 173};

constexpr Rect ItemPicture{112, 200, 300, 300};
constexpr Point PlacesTitle{525, 412}, PlacesList{521, 468};

} // namespace

void EntryPage::addFrame(const std::string& titlePicture)
{
    add(at(Frame, scale9(TabbedPage::FrameSkin)));
    add(at(TitlePlace, make<Caption_dot_Image>(texture(titlePicture))));
}

void EntryPage::showEntry(const CollectionEntry& entry, Ref<Image> picture, Ref<CollectionPlate> plate, const StatPlaces& stats)
{
    if (!entry.bObtain) picture->filter = GetColorMatrixFilter::getCharImageDisableFilter();
    // Goes in at the bottom although the frame has been there since `init`; a plain `add` would
    // put the picture over it.
    put(PictureLayer, std::move(picture));
    add(at(PlatePlace, std::move(plate)));
    for (int place = 0; const int stat : stats) {
        // Two to a row: place 3 gives column 1 and row 1, so its bar stands at 607 + 297 = 904 and
        // 164 + 124 = 288.
        add(at(FirstBar + Point{place % 2 * BarStep.x, place / 2 * BarStep.y}, make<StatusBar>(stat, entry.statData[stat])));
        ++place;
    }
}

CollectionCharInfoSlot::CollectionCharInfoSlot(const CharInfoData& info) : CollectionPlate(info.grade, info.charName, info.charType)
{
    add(at(ReachablePlace, make<CharGradeAble>(info.grade, info.upgradeAbleLevel)));
}

void CollectionInfoPage::init()
{
    addFrame("txt_character_info");
    add(label(Caption, 16, 0x968E83, StatsAtTopLevel(), Align::Left));
    add(at(Rule.centre(), centred(image("common_line_deco"))))->width(Rule.width);

    const auto box = add(at(Story.x, Story.y, make<engine::ScrollContainer>(Story.width, Story.height)));
    // The text is as wide as the box, so the story scrolls up and down only.
    box->horizontal = false;
    description_ = box->content->add(label({0, 0, Story.width}, 22, 0xC6BFB3, "", Align::Left));
}

void CollectionInfoPage::setData(Ref<MenuPageData> data)
{
    BaseMenuPage::setData(std::move(data));
    // Looks at `data_`, since the parameter has been moved away by the line above.
    if (!data_ || !data_->collectionCharData) return;
    // `pictureArrived` uses `picture_`, so the callback must not run before this assignment is
    // done.
    picture_ = make<CharBigImage>(data_->collectionCharData->getCharInfoData(), Callback<>{this, &CollectionInfoPage::pictureArrived});
}

void CollectionInfoPage::pictureArrived()
{
    // Needs no check of its own: the picture is requested only after `setData` has found the
    // character's record.
    const CollectionCharData& entry = *data_->collectionCharData;
    at(CharacterPlace, picture_)->scale(CharacterScale);
    // Read row by row: action and sense above, pointer and conversation below. The item's page has
    // pointer and sense the other way round.
    showEntry(entry, picture_, make<CollectionCharInfoSlot>(entry.getCharInfoData()), {ACTION, SENSE, POINTER, CONVERSATION});
    if (entry.bFullLevel) add(at(CrownPlace, image("menu_icon_scramble")));
    description_->text(entry.desc);
}

void CollectionItemInfoPage::init()
{
    addFrame("txt_item_info");
    add(at(PlacesTitle, make<Caption_dot_Image>(texture("txt_get_place"))));
}

void CollectionItemInfoPage::setData(Ref<MenuPageData> data)
{
    BaseMenuPage::setData(std::move(data));
    const auto entry = data_ ? data_->collectItemData : nullptr;
    if (!entry) return;
    // The large picture has the item's image name with "_2" added: "abc" becomes "abc_2".
    const auto picture = at(ItemPicture, image(ItemDataManager::getInstance().getItemImage(entry->itemId) + "_2"));
    showEntry(*entry, picture, make<CollectionItemInfoSlot>(*entry), {ACTION, POINTER, SENSE, CONVERSATION});

    // Also after a refusal: the chapters that are known to be open still are.
    const auto listPlaces = [this, entry] { add(at(PlacesList, make<CollectionAcquirePossibleChapterSlot>(entry->chapterList))); };
    // The list waits for this answer because its rows settle whether they are open while they are
    // being built, and do not change afterwards.
    chapterProgress().loadChapterInfoForitemCollectionPage({this, listPlaces});
}
