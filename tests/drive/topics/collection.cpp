// The albums, read from what their cells show.
#include "game/collection/characters/charcollectioncontent.h"
#include "game/collection/keycuts/keycutcollectioncontent.h"
#include "game/collection/keycuts/keycutpicture.h"
#include "game/resources/pictures.h"
#include "game/ui/basebutton.h"
#include "game/ui/menutab.h"
#include "tests/drive/scenario.h"
#include "tests/drive/screen.h"

namespace {

// Works the album from a script and reads what it shows. Commands tap a card or a keycut or open
// an item directly, while each condition takes its words when it is built and looks at the screen
// afresh on every call. Cards are found in the scroll grid inside the shown CharCollectionContent,
// and bringIntoView, shared by "tap entry" and the "entry" condition, may drag that grid first.
// What a card or keycut displays is judged by the textures of the images it contains.
constexpr Point CardMiddle{86, 130}, KeycutMiddle{125, 67};

bool shows(const Container& holder, const std::string& picture)
{
    return std::ranges::any_of(screen::all<Image>(),
                               [&](Image* part) { return part->texture == texture(picture) && holder.contains(part); });
}

// The cast is unchecked, so only cells that really are CollectionCharSlot may come here; callers
// pass the cells of cardGrid.
int idOf(const ScrollItem& cell) { return static_cast<const CollectionCharSlot&>(cell).collectCharData->charInfoDataId; }

ScrollView& cardGrid()
{
    for (CharCollectionContent* album : screen::all<CharCollectionContent>())
        for (ScrollView* grid : screen::all<ScrollView>())
            if (album->contains(grid)) return *grid;
    throw Failure("the album of characters is not shown");
}

// Drags the grid until the whole of the card is in view.
ScrollItem& bringIntoView(Game& game, int id)
{
    ScrollView& grid = cardGrid();
    // Searches the grid's whole list, so a card outside the view is found too and a missing id
    // fails before any drag.
    const auto found = std::ranges::find(grid.scrollItemList, id, [](const auto& cell) { return idOf(*cell); });
    if (found == grid.scrollItemList.end()) throw Failure("the album has no card ", id);
    const Point middle = grid.toStage({grid.layout.viewWidth / 2, grid.layout.viewHeight / 2});
    for (int drags = 0; drags < 40; ++drags) {
        // Read anew in each round, because the drag before it has moved the cells.
        const double top = (*found)->scrollY;
        if (top >= 0 && top + grid.layout.slotHeight <= grid.layout.viewHeight) return **found;
        // Aims to leave the card's top 120 below the upper edge, moving the finger at most 200 at
        // a time. A top of 500 gives 380, cut to 200, so the finger goes up by 200; a top of -50
        // gives -170, so it goes down by 170.
        game.drag(middle, middle - Point{0, std::clamp(top - 120, -200., 200.)});
        game.wait(1);
    }
    throw Failure("card ", id, " does not come into view");
}

void tapEntry(Scenario& scenario, Words& words) { scenario.game.tap(bringIntoView(scenario.game, words.integer()).toStage(CardMiddle)); }

void tapKeycut(Scenario& scenario, Words& words)
{
    scenario.tapOnce([code = words.word()]() -> std::optional<Point> {
        for (const auto* slot : screen::all<HiddenCollectionKeycutSlot>())
            if (slot->keycutModel->code == code) return slot->toStage(KeycutMiddle);
        return {};
    });
}

void openEntry(Scenario& scenario, Words& words)
{
    CollectionItemManager::getInstance().load();
    const auto entries = CollectionItemManager::getInstance().clone();
    const auto found = std::ranges::find(entries, words.integer(), &CollectionItemData::itemId);
    if (found == entries.end()) throw Failure("the album has no such item");
    // Sends the entry by signal instead of a tap, so its cell need not be in view.
    MenuUIEvent::getInstance().select_collectionitem.emit(*found);
    scenario.game.step();
}

Condition album(Game& game, Words& words)
{
    // The space after each id makes the prefix test compare whole ids: "12 " does not match the
    // beginning of "123 ". Without ids the wanted text is empty and whatever the grid lists will
    // do.
    std::string wanted;
    while (!words.empty()) wanted += concat(words.integer(), ' ');
    return [&game, wanted] {
        std::string ids;
        // Skips cells that lie wholly above the view. With a slot height of 100, a cell at -40
        // still counts and one at -100 does not. Nothing is cut off at the lower end.
        for (const auto& cell : cardGrid().scrollItemList)
            if (cell->scrollY + cardGrid().layout.slotHeight > 0) ids += concat(idOf(*cell), ' ');
        game.remark = "the album shows " + ids;
        return ids.starts_with(wanted);
    };
}

Condition entry(Game& game, Words& words)
{
    return [&game, id = words.integer(), wanted = words.word()] {
        const ScrollItem& cell = bringIntoView(game, id);
        std::string look;
        // The marks are joined in this fixed order, so a locked card that is also new must be
        // asked for as "lockednew"; a card with no mark is "owned".
        if (shows(cell, "img_keycut_disable_icon")) look += "locked";
        if (shows(cell, "menu_icon_scramble")) look += "full";
        if (shows(cell, "menu_icon_new")) look += "new";
        game.remark = "the card is drawn as: " + look;
        return (look.empty() ? "owned" : look) == wanted;
    };
}

Condition keycut(Game&, Words& words)
{
    return [picture = KeycutWorker::getKeycut(words.word()).resource, locked = words.word() == "locked"] {
        return std::ranges::any_of(screen::all<KeycutPicture>(), [&](const KeycutPicture* frame) {
            // The second picture is looked up only if it exists, and either one identifies the
            // keycut.
            const bool isIt = shows(*frame, picture) || (hasTexture(picture + "_2") && shows(*frame, picture + "_2"));
            return isIt && shows(*frame, "img_collection_disable") == locked;
        });
    };
}

Condition badge(Game&, Words& words)
{
    return [name = words.word()] {
        // Buttons are tried before tabs and by their type as written, whereas a tab is known by
        // its caption, for which the name goes through Words::text. A name found in neither place
        // is a failure, not a false answer.
        for (const BaseButton* button : screen::all<BaseButton>())
            if (button->buttonType() == name) return button->hasNewMark();
        for (const Text* text : screen::all<Text>())
            if (dynamic_cast<MenuTab*>(text->parent()) && text->text() == Words::text(name)) return shows(*text->parent(), "menu_icon_new");
        throw Failure("there is no such button or tab");
    };
}

const Topic Albums{
    {{"tap entry", tapEntry}, {"tap keycut", tapKeycut}, {"open entry", openEntry}},
    {{"album", album}, {"entry", entry}, {"keycut", keycut}, {"badge", badge}},
};

} // namespace
