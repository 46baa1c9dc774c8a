/*
 * Drives the growth pages as a player would, through scripts with one command a line, and then
 * checks the objects on the screen and the player's data. The account's cards and items are mostly
 * set up by the script's server lines before home is opened, so that the pages find them there.
 * Where a script cannot bring about a state, the test changes the client's data between two
 * scripts, and the order of those steps is what is being tested.
 */
#include "devserver/account.h"
#include "game/base/scenes.h"
#include "game/cards/itemstat.h"
#include "game/cards/pointingmotions.h"
#include "game/growth/characters/charbuttons.h"
#include "game/growth/lists/possessiongrid.h"
#include "game/guide/guidemanager.h"
#include "game/menu/menupagecontroller.h"
#include "game/menu/menuquestions.h"
#include "game/menu/sortlists.h"
#include "game/player/playerdatamanager.h"
#include "game/player/scramblematchingdata.h"
#include "game/player/sortmanager.h"
#include "game/resources/pictures.h"
#include "tests/support/playtest.h"

namespace {

struct GrowthPages : PlayTest {
    static Card card(int position) { return player().charInventory.getCharList().at(position); }
    static PossessionGrid& grid() { return *screen::all<PossessionGrid>().at(0); }
    // The test may be a field or a method of the slot, as std::invoke takes both. A grid must be
    // on the screen, since grid() takes the first one found.
    template <class Test> static int slotsThat(Test test)
    {
        return int(std::ranges::count_if(grid().list, [&](const Owned& owned) { return std::invoke(test, grid().slotOf(owned)); }));
    }
};

TEST_F(GrowthPages, ARowIsPickedWhereTheFingerIsLifted)
{
    play("home");
    const auto page = engine::stage().root->add(make<Container>());
    const auto sorts = make<SortLists>(*page, std::vector{1, 3, 4}, 0, 0);
    page->add(sorts->catcher);
    page->add(at(500, 400, sorts))->setTopOpne();
    EXPECT_EQ(sorts->criterion(), 1);

    const Point head{560, 430}, panel{504, 400 - 158};
    // The choice carries over from case to case. With rows about 52 high, 53 down picks the second
    // criterion, 3; the next three points lie outside the rows (x 139, y 157, y -1) and leave it
    // at 3. The last two fall just inside the third row and the first.
    const std::pair<Point, int> cases[] = {{{70, 53}, 3}, {{139, 10}, 3}, {{70, 157}, 3}, {{70, -1}, 3}, {{136, 155}, 4}, {{1, 51}, 1}};
    for (const auto& [lifted, criterion] : cases) {
        game.tap(head);
        EXPECT_TRUE(sorts->catcher->visible);
        // Each drag begins in the middle row, so the picks of 4 and 1 show that the point of
        // lifting decides and not the point of touching.
        game.drag(panel + Point{70, 80}, panel + lifted, 2);
        EXPECT_EQ(sorts->criterion(), criterion) << lifted.x << ' ' << lifted.y;
        EXPECT_FALSE(sorts->catcher->visible);
    }
}

TEST_F(GrowthPages, OnlyCardsThatWereSeenAreBuiltAndOneIsHighlighted)
{
    // The starting card is at position 0, card 55 at 1, the 97 of code 4 at 2 to 98 and card 5 at
    // 99, which is why card(99) is the one expected to be selected below.
    play("member\nserver slots 100 20\nserver card 55\nserver card 4 times 97\nserver card 5\n"
         "home\npress manager_button\ntap card 0\npress char_upgrade_button\nuntil listed 5 4");
    EXPECT_LE(slotsThat(&PossessionSlot::bLoaded), 12);
    play("tap card 5\ntap card 4\ntap card 5\ntap Menu:67\ntap Menu:68\nexpect listed 55 4\nexpect button char_upgardestart_button");
    // Sorting again brings other cards into view, so more slots may be built, but still far fewer
    // than the cards owned.
    EXPECT_LE(slotsThat(&PossessionSlot::bLoaded), 24);
    EXPECT_EQ(slotsThat(&PossessionSlot::isSelected), 1);
    EXPECT_EQ(grid().selected(), card(99));
}

TEST_F(GrowthPages, TheWorkshopOfItemsInheritsTheOrderButNotTheLevelAndLeavesBothAlone)
{
    play("member\nserver item 0\nserver item 25\nserver item 13\nhome");
    CharInventory& inventory = player().charInventory;
    // This is the order of the cards' inventory. The workshop takes over only the descending
    // direction, seen as 25 before 13, and turning it round there must not write back to this
    // criterion.
    inventory.sortUpType = SortManager::S_LEVEL;
    inventory.sortUpKind = SortManager::T_DESCENDING;
    play("open items\ntap item 0\npress item_upgrade_button\nuntil listed 25 13\ntap Menu:64\ntap Menu:65\nexpect listed 13 25");
    EXPECT_EQ(inventory.sortUpType, SortManager::S_LEVEL);
}

TEST_F(GrowthPages, ArrowsPointAtTheOpenSlotsWhileAnItemWaits)
{
    play("member\nserver card 3\nserver card 13\nserver card 55\nserver item 0 times 2");
    for (const auto& [code, open] : {std::pair(3, 2), {13, 3}, {55, 4}}) {
        // Only the first round starts from home; the later ones go on from the page that is open,
        // and "wait 0" merely fills the place of that command.
        play(concat(code == 3 ? "home" : "wait 0", "\nopen items ", code, "\ntap item 0\npress item_equip_button"));
        EXPECT_EQ(screen::all<ItemArrowMotion>().size(), open);
        play(code == 55 ? "tap slot 4\nuntil text \"1/20\"\nexpect in step" : "tap Button:9");
        EXPECT_EQ(screen::all<ItemArrowMotion>().size(), 0);
    }
}

TEST_F(GrowthPages, AnItemShowsAStatThatItsKindLacksOnlyWhileItIsWorn)
{
    play("member\nserver item 0\nhome\nopen items");
    // Set directly in the client's data, because this kind of item does not come with the stat.
    // Two stats are shown while it lies in the list and the third appears once it is in slot 1.
    player().itemInventory.getItemInvenDataList().at(0)->statData.set(StatInfo::ACTION, 9);
    play("tap item 0");
    EXPECT_EQ(screen::all<ItemStat>().size(), 2);
    play("press item_equip_button\ntap slot 1\nuntil listed\ntap slot 1");
    EXPECT_EQ(screen::all<ItemStat>().size(), 3);
}

TEST_F(GrowthPages, TheQuestionBeforeAnItemIsTakenOffNamesTheFeesCurrency)
{
    play("member\nserver item 19 worn 1\nhome\nopen items\ntap slot 1\npress unequip_button");
    EXPECT_GT(std::ranges::count(screen::all<Image>(), texture("menu_icon_diamond"), &Image::texture), 0);
}

TEST_F(GrowthPages, TheButtonsThatNoPagePlacesLeadToTheItemsAndSellTheCard)
{
    play("member\nserver card 4\nhome\npress manager_button\ntap card 4\nuntil button equip_char_button");
    menu().currentMenuPage()->add(at(100, 200, make<CharButton>(CharItemManagerButton, card(1))));
    play("press char_itembgr_button\nuntil text Menu:23\nexpect text \"Maren\"\nback\nuntil button equip_char_button");
    // The current page is asked for anew, as the script has gone to another page and back since
    // the first button was added.
    menu().currentMenuPage()->add(at(100, 200, make<CharButton>(CharSellButton, card(1))));
    play("press char_sell_button\nexpect text \"Maren\"\npress ok_button\nuntil page 1\nuntil listed 0\nexpect no card 4\nexpect in step");
}

TEST_F(GrowthPages, EachDialogOpensByItsTypeAndBearsNotBeingFilled)
{
    play("home");
    // The types are spelled as the dialogs are registered, "upgarde" included; a corrected
    // spelling here would ask for another type.
    for (const char* type : {"upgarde_confirm", "item_equip_info", "item_info", "item_equip_confirm", "item_unequip", "char_levelup",
                             "sell", "extend_slot", "char_upgarde_success", "char_upgarde_fail", "char_evolve_success",
                             "char_levelup_success", "char_full_level", "item_upgarde_success", "item_upgarde_fail"})
        play(concat("open popup ", type, "_popup\nwait 1\nback\nexpect no popup"));
}

TEST_F(GrowthPages, APairWithoutARuleIsLeftToTheServer)
{
    play("member\nserver card 4\nhome");
    GuideMap noRules;
    // A sheet with no rows stands for missing rules: the page shows " - " in place of a
    // percentage, and the upgrade can still be started and answered.
    noRules.put("Enchant", GuideSheet());
    GuideManager::getInstance().install(std::move(noRules));
    play("press manager_button\ntap card 0\npress char_upgrade_button\ntap card 4\nexpect no text \"%\"\nexpect text \" - \"\n"
         "press char_upgardestart_button\npress ok_button\nuntil popup char_upgarde_success_popup\nexpect in step");
}

TEST_F(GrowthPages, TwoFingersOnTwoSlotsPutAnItemOnOnce)
{
    play("member\nserver item 0\nhome\nopen items\ntap item 0\npress item_equip_button");
    // The phases are the outer loop, so both fingers are down, at x 82 and 204, before either is
    // lifted.
    for (const auto phase : {Touch::Began, Touch::Ended})
        for (const int finger : {0, 1}) engine::stage().touch(finger, phase, {82. + 122 * finger, 620});
    play("until calls 1 /use/\nwait 0.2\nexpect listed\nexpect in step");
}

TEST_F(GrowthPages, TheTopLevelMarksTheMailAndIsAnnouncedOnce)
{
    play("member\nserver card 4 level 29\nhome\npress manager_button\ntap card 4");
    // Cleared first, so that the mark found at the end can only come from reaching the top level.
    newMarks().set(NewMark::bMailButton, false);
    const size_t mails = game.account().mails.size();
    play("press char_levelup_button\npress ok_button\nuntil popup char_levelup_success_popup\nback\npress ok_button\nexpect in step");
    EXPECT_EQ(std::tuple(newMarks().has(NewMark::bMailButton), card(1)->bLevelUp, game.account().mails.size()),
              std::tuple(true, false, mails + 1));

    // One that was reached in a case is announced at home.
    card(1)->bLevelUp = true;
    changeScreen({.id = SceneInfo::SCENE_MAIN, .bRefresh = true});
    play("until popup char_full_level_popup\nexpect text \"Maren\"");
}

TEST_F(GrowthPages, ALevelForAnUnknownCardChangesOnlyThePurse)
{
    play("home\npress manager_button\ntap card 0\npress char_levelup_button\nserver delay 1 next\npress ok_button");
    // The answer is held back for a second, and meanwhile the card gets another number. When it
    // arrives its card is not found: the level stays 1 and no popup opens, but the cash is taken
    // over.
    card(0)->charNo = "another";
    play("wait 2\nexpect no popup");
    EXPECT_EQ(std::pair(card(0)->level(), player().userData.cash()), std::pair(1, 49.));
}

TEST_F(GrowthPages, AnEvolutionLeavesItsPageBeneathANoticeAndItsMaterialLeavesTheTeam)
{
    play("member\nserver card 7 level 30 step 5 attack\nserver card 4 level 30 step 5\nhome");
    PvpTeam& team = getScrambleMatchingData().getMyData().attack;
    team.setCharData(0, card(1));
    play("press manager_button\ntap card 4\npress char_evolve_button\ntap card 7\npress char_evolvestart_button\npress ok_button");
    // Opened while the evolution is under way, so the success popup has to cope with a notice that
    // is already there, making two popups.
    notiPopup("Maintenance begins soon.");
    play("until popup char_evolve_success_popup\nexpect page 2\nexpect popups 2\nexpect in step");
    EXPECT_EQ(team.getSelectCount(), 0);
    // Card 7 was at position 1 and has been used up, so the evolved card 4 has moved there from
    // position 2.
    EXPECT_EQ(menu().currentMenuPage()->getData()->charData, card(1));
}

} // namespace
