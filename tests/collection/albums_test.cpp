/*
 * Plays the album pages of the full game through short scripts and checks the cards, the keycuts
 * and the pages of single entries. A test usually goes to the home page, changes sheets or player
 * data if it needs to, and then opens the album, which starts on page 11. From there the text
 * Menu:102 leads to the cards and Button:52 to the keycuts. What a script cannot express is read
 * from the managers or from the objects on the screen.
 */
#include "game/base/adbrixmanager.h"
#include "game/cards/charbigimage.h"
#include "game/cards/statusbar.h"
#include "game/collection/characters/charcollectioncontent.h"
#include "game/collection/keycuts/keycutpicture.h"
#include "game/menu/menupagecontroller.h"
#include "game/player/playerdatamanager.h"
#include "game/progress/gamecollectmanager.h"
#include "game/ui/menudescription.h"
#include "tests/support/guide.h"
#include "tests/support/playtest.h"

using testing::ElementsAre, testing::IsEmpty;

namespace {

// It is an Owner as well, so that a test can listen to a signal in its own name.
class Albums : public PlayTest, public Owner {
protected:
    // Needs the home page, where the button is.
    void open() { play("press collection_button\nuntil page 11"); }
    static CollectionCharManager& album() { return CollectionCharManager::getInstance(); }
    static ScrollView& grid() { return *screen::all<ScrollView>().at(0); }
    // Counts the cells that have been filled; a cell without children is in the list but has not
    // been drawn.
    static int drawn()
    {
        return int(std::ranges::count_if(grid().scrollItemList, [](const auto& cell) { return !cell->children().empty(); }));
    }
};

TEST_F(Albums, EveryCardHasItsPageAndEveryItemItsKind)
{
    play("home");
    const auto entries = album().clone();
    for (const auto& info : CharInfoDataManager::getInstance().records()) {
        // The entries are looked up by the id of the character, so a character without an entry
        // fails just as one with an empty description does.
        const auto entry = std::ranges::find(entries, info->charInfoId, &CollectionCharData::charInfoDataId);
        EXPECT_TRUE(entry != entries.end() && !(*entry)->desc.empty()) << info->charInfoId;
    }
    // Without the album of items, which no player opens.
    for (const auto& item : ItemDataManager::getInstance().records())
        for (int stat = 0; stat < StatData::COUNT; ++stat)
            EXPECT_GE(item->statData[item->type % StatData::COUNT], item->statData[stat]) << item->itemName;
    EXPECT_EQ(CollectionItemManager::getInstance().getLength(), 0);
}

TEST_F(Albums, TheTabIsRememberedAndOnlyLeavingTheKeycutsIsReported)
{
    play("home");
    std::vector<std::string> events;
    AdbrixManager::getInstance().reported.on(this, [&](const AdbrixManager::Report& report) { events.push_back(report.name); });
    open();
    // The second tap is on the tab that is already chosen and must change nothing. Going back from
    // the keycuts is not reported either, so only the two openings are in the list.
    play("tap Button:52\ntap Button:52\nback");
    open();
    play("expect text Menu:295");
    // Empties the list as well, so that the next check sees only what is reported from here on.
    EXPECT_THAT(std::exchange(events, {}), ElementsAre("collection_enter", "collection_enter"));
    // Two changes of tab, to the cards and back to the keycuts, but only the first of them leaves
    // the keycuts, hence a single report.
    play("tap Menu:102\ntap Button:52");
    EXPECT_THAT(events, ElementsAre("collection_item_enter"));

    play("open page 27\nexpect text Menu:295\nback\nexpect no text Menu:295");
    // Going back from page 27 resets the remembered tab, although the keycuts were the last one
    // chosen.
    EXPECT_EQ(player().selectCollectType, 0);
}

TEST_F(Albums, CardsAreDrawnWhenSeenAndTheGridKeepsItsPlace)
{
    play("home");
    open();
    EXPECT_EQ(drawn(), 18);
    // A drag that begins on a card must scroll and not open it, so the page is still 11. The wait
    // lets the grid come to rest before its place is taken.
    play("drag 640 650 640 250\nwait 2\nexpect page 11");
    const double place = grid().fCurrentViewPositionY();
    const int seen = drawn();
    ASSERT_LT(place, -300);

    play("tap Menu:65\ntap 880 205");
    // Working the drop-down must not draw further cells.
    EXPECT_EQ(drawn(), seen);
    play("tap Menu:67\ntap Menu:68");
    EXPECT_EQ(grid().fCurrentViewPositionY(), place);
    play("tap entry 24\nexpect page 14");
    // Read while the card's page is open, because reaching entry 24 may have moved the grid away
    // from the earlier place.
    const double left = album().fScrollYPosition;
    play("back");
    EXPECT_EQ(grid().fCurrentViewPositionY(), left);

    // The keycuts start from the same place, and have only two rows to spring back to.
    play("tap Button:52\nwait 2\ntap keycut K01\nexpect page 28\nback\ntap Menu:102");
    EXPECT_EQ(grid().fCurrentViewPositionY(), 0);
}

TEST_F(Albums, ATouchElsewhereClosesADropDownAndOnACardAlsoOpensIt)
{
    play("home");
    open();
    play("tap Menu:65\nexpect text Menu:3\ntap 40 400\nexpect no text Menu:3\nexpect page 11");
    play("tap Button:52");
    // Sent while the keycuts are showing, so the album of cards must not take it up: at the end it
    // is still sorted by grade.
    MenuUIEvent::getInstance().select_sort_item.emit(SortManager::S_SENSE, SortManager::SK_TYPE);
    play("tap Menu:102\ntap Menu:65\ntap 190 320\nexpect page 14");
    EXPECT_EQ(album().sortType, SortManager::S_GRADE);
}

TEST_F(Albums, ACardWearsOneMarkAtMost)
{
    play("member\nserver card 77 level 30\nserver card 75\nhome");
    // With the new mark set on every entry, the test shows which mark prevails: a card at level 30
    // wears full, and one the player does not own wears locked.
    for (const auto& entry : album().clone()) entry->bNewMark = true;
    open();
    play("expect entry 77 full\nexpect entry 75 new\nexpect entry 72 locked");
}

TEST_F(Albums, ACharactersPageWaitsForThePictureAndShowsTheTopLevel)
{
    play("member\nserver card 75\nhome");
    open();
    play("tap entry 72");
    EXPECT_THAT(screen::all<StatusBar>(), IsEmpty());
    // The page is left before its picture is there. The wait gives the picture time to arrive, and
    // it must not appear on the album.
    play("back\nwait 1\nexpect page 11");
    EXPECT_THAT(screen::all<CharBigImage>(), IsEmpty());

    for (const auto& [id, owned] : {std::pair(77, false), {75, true}}) {
        play(concat("tap entry ", id, "\nuntil text \"30\""));
        // A character the player does not own is drawn through a filter, an owned one without.
        // Both pages show level 30, whatever the player has reached.
        EXPECT_EQ(!screen::all<CharBigImage>().at(0)->filter, owned);
        play("tap 380 640"); // the gauge has no numbers to tell, so its bubble is empty
        EXPECT_EQ(screen::all<MenuDescription>().size(), 1u);
        play("tap Menu:2");
        // Still one, because a new bubble takes the place of the former.
        EXPECT_EQ(screen::all<MenuDescription>().size(), 1u);
        EXPECT_EQ(screen::reachText(menuText(2))->y, screen::reachText(menuText(0))->y); // sense beside action
        play("back");
    }
}

TEST_F(Albums, EmptySheetsGiveEmptyAlbumsWhoseRewardCanBeAskedFor)
{
    play("home");
    installSheet("Char_Collection", {});
    installSheet("Keycut_Collection", {});
    open();
    // The first tap falls where the first card would be, and must do nothing on an empty grid.
    play("expect text \"0/0\"\ntap 190 320\ntap Button:52\nexpect text \"0/0\"\nexpect button flat_ok_button");
    play("open popup keycut_info_popup\nwait 1\npress select_collection_type2\nexpect page 27");
}

TEST_F(Albums, TheArrowsRestUntilThePictureHasComeOrHasNot)
{
    play("home");
    // The empty second row must not count as a keycut, so the total reads 2/3 later on and not
    // 2/4.
    installSheet("Keycut_Collection", {"K01,keycut_01,Plain", "", "K02,keycut_02,#2_Two", "K03,keycut_03,#3_Three"});
    GameCollectManager::getInstance().setCompleteMap({"K02", "K03"});
    std::filesystem::remove(game.storage() / "assets/textures/1x/keycut_big/keycut_03_2.png");
    // Opened with no keycut chosen, the page has to cope with number 00 and offer no way onward.
    play("open page 28\nexpect text \"#00\"\nexpect no button keycut_next_button\nback");

    play("open page 27\ntap keycut K01\nexpect text \"Plain\"\npress keycut_next_button\nexpect text \"2/3\"");
    // Both arrows are away while the picture of K02 is still loading, and the until in the next
    // script waits for it.
    play("expect no button keycut_next_button\nexpect no button keycut_previous_button\nexpect keycut K01 locked");
    play("until keycut K02 found\npress keycut_next_button\nback\nwait 1\nexpect page 27");
    // The picture of K03 was deleted above, so the arrow can only return because the failed load
    // also ends the wait.
    play("tap keycut K03\nexpect text \"3/3\"\nuntil button keycut_previous_button");
}

TEST_F(Albums, InJapaneseAKeycutHasNoName)
{
    play("lang ja\nhome\nopen page 27\ntap keycut K06\nexpect text \"#06\"");
    // Looks through every text on the screen; the number is there, the name is not.
    EXPECT_TRUE(std::ranges::none_of(screen::all<Text>(), [](Text* text) { return text->text() == "終列車"; }));
}

} // namespace
