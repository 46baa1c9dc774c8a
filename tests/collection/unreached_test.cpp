// What no player reaches: the dialogs that choose an album, and an item's page.
#include "game/collection/choicepopups.h"
#include "game/collection/entries/obtainlist.h"
#include "game/menu/menupagecontroller.h"
#include "game/player/chapterrun.h"
#include "game/player/collections.h"
#include "game/resources/pictures.h"
#include "game/ui/popupmanager.h"
#include "tests/support/guide.h"
#include "tests/support/playtest.h"

using testing::ElementsAre;

namespace {

// Fixture for the dialogs that choose an album. It is also the Owner that the dialog's callbacks
// and the closed listener are bound to.
class Choice : public PlayTest, public Owner {
protected:
    // Fetches the dialog of that type and notes how it ends: a word added to ran for the callback
    // that runs, and the page current at the moment of closing. The cast is unchecked, so type
    // must name a popup that is a SelectCollectionTypePopup.
    void ask(const std::string& type)
    {
        const auto dialog = std::static_pointer_cast<SelectCollectionTypePopup>(popups().getPopup(type));
        dialog->setFunction({this, [this] { ran += "confirm "; }}, {this, [this] { ran += "cancel "; }});
        dialog->closed.on(this, [this] { closedOver = menu().currentMenuPageId(); });
        play("wait 1"); // a picture has come by then
    }

    std::string ran;
    int closedOver = -1; // that page
};

TEST_F(Choice, EitherDialogLeadsToBothAlbums)
{
    play("home");
    for (const char* type : {PopupType::SELECT_COLLECTION_TYPE_POPUP, PopupType::KEYCUT_INFO_POPUP}) {
        ask(type);
        // Taps at these two points leave the dialog open; back closes it.
        play("tap 20 20\ntap 640 360\nexpect popup\nback\nexpect no popup");
        ask(type);
        play("press select_collection_type2\nexpect page 27\nexpect no popup\nback");
        ask(type);
        play("press select_collection_type1\nuntil page 11\nexpect no popup\nexpect calls 1 chars/all\nback");
        // Three closings leave two words, so one of them runs neither callback. The exchange
        // empties ran, or the second type would be compared with the words of both.
        EXPECT_EQ(std::exchange(ran, {}), "cancel confirm ") << type;
    }
    // Each closing overwrites closedOver, so this checks the last one, made by
    // select_collection_type1: the page had changed before the dialog closed.
    EXPECT_EQ(closedOver, MenuPageInfo::COLLECTION_SCENE) << "the list of characters was there already";
}

TEST_F(Choice, BothButtonsFollowTheBadgeAndARefusedListStillClosesIt)
{
    play("home");
    newMarks().set(NewMark::bCollectionButton, true);
    ask(PopupType::KEYCUT_INFO_POPUP);
    play("expect badge select_collection_type1\nexpect badge select_collection_type2");
    // The mark is cleared while the dialog is open, so the badges have to follow it without a new
    // ask.
    newMarks().set(NewMark::bCollectionButton, false);
    play("expect no badge select_collection_type1\nexpect no badge select_collection_type2");
    play("server code -1\npress select_collection_type1\nwait 1\nexpect no popup keycut_info_popup\nexpect page 0");
}

class ItemPage : public PlayTest {
protected:
    // As if these chapters gave the item.
    void open(std::vector<int> chapters)
    {
        // Takes the first entry of the loaded list, gives it these chapters and emits the signal
        // that selecting an item emits. The manager has to be loaded first.
        CollectionItemManager::getInstance().load();
        const auto entry = CollectionItemManager::getInstance().clone().at(0);
        entry->chapterList = std::move(chapters);
        MenuUIEvent::getInstance().select_collectionitem.emit(entry);
    }

    // From the top: whether the row's button can be pressed.
    std::vector<bool> rows()
    {
        play("until text Menu:129");
        std::vector<bool> usable;
        // screen::all finds the bottom row first, hence the reversal.
        for (auto* button : screen::all<ChapterShortCutButton>() | std::views::reverse) usable.push_back(button->isClickAble());
        return usable;
    }

    static bool fades()
    {
        return std::ranges::any_of(screen::all<Image>(), [](Image* part) { return part->texture == texture("common_bg_gradient"); });
    }
};

TEST_F(ItemPage, ListsTheChaptersThatGiveItAndLeadsThere)
{
    play("home");
    installSheet("Chapter", {"A01A000,1,A01,A00,0,-1,1-1,The Sixty-First Lamp,32:7,58:bg_city"}); // none of ours gives an item
    play("open entry 7\nexpect page 22\nexpect text \"Fog Bell\"\nuntil text \"1-1 The Sixty-First Lamp (Normal)\"");
    play("expect calls 1 userChapter/get");
    // Without both target pages the rest is skipped; what was checked above still counts.
    if (!menu().factory.knows(MenuPageInfo::SELECT_CHAPTER) || !menu().factory.knows(MenuPageInfo::SHOP_SCENE)) GTEST_SKIP();

    play("press chapterSelect\nexpect page 16");
    EXPECT_EQ(run().nowChapterInfo->code, "A01A000");
    play("back\nexpect page 0\nopen entry 7\npress shop_button\nexpect page 7");
    // The chapter set by the first shortcut must not linger when the shop is entered from a
    // reopened page.
    EXPECT_FALSE(run().nowChapterInfo);
}

TEST_F(ItemPage, ClosedChaptersAreGreyAndFourOfThemFade)
{
    play("member\nserver cleared 0\nhome");
    // The last flag belongs to a row that is there even without chapters. 999 gets no row, so {0,
    // 4, 999, 18} gives three chapter rows and that last one, four flags in all. A fourth chapter
    // row makes the list fade.
    const struct {
        std::vector<int> chapters;
        std::vector<bool> usable;
        bool fades;
    } cases[] = {
        {{}, {true}, false},
        {{0, 4, 999, 18}, {true, false, false, true}, false},
        {{0, 3, 4, 18}, {true, false, false, false, true}, true},
    };
    for (const auto& each : cases) {
        open(each.chapters);
        EXPECT_EQ(rows(), each.usable);
        EXPECT_EQ(fades(), each.fades);
        play("back");
    }
    // One request for each opening, even for the item without chapters.
    play("expect calls 3 userChapter/get");
}

TEST_F(ItemPage, ARefusalListsWhatWasKnownAndALateReplyNothing)
{
    play("home");
    open({0});
    // Leaves before the reply has come, so the reply must not build a list on the new page.
    menu().changeMenuPage(MenuPageInfo::USER_INFO);
    play("wait 1\nexpect no text Menu:129\nserver code -1");
    open({0, 4});
    // Despite the refusal, chapter 0 is open, chapter 4 closed and the last row usable.
    EXPECT_THAT(rows(), ElementsAre(true, false, true));
}

} // namespace
