/*
 * Checks how rows of the guide's sheets become characters, levels, items, skills, buffs, prices
 * and upgrade rules, and what the managers answer when a row is absent or unreadable. Most tests
 * install a few rows and compare the answers with values that can be worked out by hand from them.
 * The last one loads the sample content instead and checks that its tables agree with each other.
 */
#include "game/base/formatting.h"
#include "game/player/buffdata.h"
#include "game/player/collections.h"
#include "game/player/shopdata.h"
#include "game/player/userleveldata.h"
#include "tests/player/playertest.h"
#include "tests/support/environment.h"

namespace {

class Tables : public PlayerTest {
protected:
    static constexpr double Start = 1'425'168'000, End = Start + 3600; // 2015-3-1 0:00:00 UTC, in seconds
    static std::string buff(int value) { return concat("2:icon,2015-3-1 9:00:00,2015-3-1 10:00:00,", value, ",{Value}% off, {Value}"); }

    // Minutes ahead of UTC. The dates in buff() are read in this zone, so its 9:00 is 0:00 UTC,
    // which is Start, and its 10:00 is End.
    TimeZone seoul{9 * 60};
};

TEST_F(Tables, FollowTheGuideWhileARecordThatIsHeldStays)
{
    // This reference keeps the old record alive, so it still says Ann after the sheet changes. A
    // card finds its record by id when asked and therefore follows the new sheet.
    const auto before = CharInfoDataManager::getInstance().getCharInfoData(10);
    const Card ann = card(10);
    EXPECT_EQ(CollectionCharManager::getInstance().clone()[0]->statData.action(), 0);

    installSheet("Char", {"10,a,Anna,7:4,13:70"});
    step();

    EXPECT_EQ(before->charName, "Ann");
    EXPECT_EQ(ann->charInfo().charName, "Anna");
    EXPECT_EQ(ann->getGradeName(), "ss");
    EXPECT_EQ(CollectionCharManager::getInstance().clone()[0]->statData.action(), 70);
}

TEST_F(Tables, ReadACharacterFromItsColumns)
{
    installSheet("Skill", {"14:5", "14:20"});
    // From column 13 on, each stat is followed by its bonus in percent and its gain for an
    // upgrade. The 9000 is cut to 5000, 15 becomes 0.15 and the unreadable x becomes 0. The last
    // row repeats code 20 and must not replace the first.
    installSheet("Char",
                 {"20,fox,Fox,3,100,2,4,5,1,-1,0,-1,9000,15,1.5,20,16,2,30,17,3,40,x,4,27:1,2,3,4,5,6,7", "21,b,5:100,7:5", "20,late"});
    const auto& table = CharInfoDataManager::getInstance();
    const CharInfoData& fox = table[20];

    EXPECT_EQ(std::tuple(fox.resourceCharId, fox.charName, fox.investigationId, fox.charType, fox.grade, fox.upgradeAbleLevel),
              std::tuple("fox", "Fox", 3, 2, 4, 5));
    EXPECT_EQ(fox.statData, StatData(5000, 20, 30, 40));
    EXPECT_THAT(fox.bonusRates, ElementsAre(0.15, 0.16, 0.17, 0));
    EXPECT_THAT(fox.enchantGains, ElementsAre(1.5, 2, 3, 4));
    EXPECT_THAT((std::array{fox.Critical, fox.Doublehit, fox.Penetration, fox.Evasion, fox.Defense, fox.Counter, fox.Reflex}),
                ElementsAre(1, 2, 3, 4, 5, 6, 7));
    EXPECT_EQ(fox.getSkillData(0)->id, 1);
    // Slot 1 holds -1, which means no skill, and slot 4 is past the last slot.
    EXPECT_FALSE(fox.getSkillData(1));
    EXPECT_FALSE(fox.getSkillData(4));
    // Skills are numbered by row from 0: slot 0 names skill 1 with 20 and slot 2 names skill 0
    // with 5, which makes 25.
    EXPECT_EQ(fox.getFightSkillPower(), 25);

    EXPECT_EQ(table.getCahrInfoDataByCharId(100).get(), &fox);
    EXPECT_FALSE(table.getCahrInfoDataByCharId(7));
    EXPECT_EQ(table.getNextGradeCharInfoDataId(100, 4), 21);
    // There is no grade after 5 in this family, and 0 says so.
    EXPECT_EQ(table.getNextGradeCharInfoDataId(100, 5), 0);
}

TEST_F(Tables, ALevelPastTheTopHasTheTopRowAndAMissingRowIsEmpty)
{
    std::vector<std::string> rows;
    // Two rows more than the 30 levels, to show that the last two are not used. The rates are
    // percentages in columns 5 to 10, one for each grade, so grade 5 reads 250 as 2.5 and grade 6
    // finds none.
    for (int level = 1; level <= 32; ++level) rows.push_back(concat("2:", level, ",", 100 * level, ",5,10,20,30,40,50,250"));
    installSheet("Character_Level", rows);

    EXPECT_EQ(CharLevelDataManager::getInstance().getCharLevelData(45).level, 30);
    EXPECT_EQ(CharLevelDataManager::getInstance().getCharLevelStatRate(0, 5), 2.5);
    EXPECT_EQ(CharLevelDataManager::getInstance().getCharLevelStatRate(0, 6), 0);
    // Rows are counted from 0, so a card at level 1 reads the second row, 200. A card at level 30
    // would read the row after the top one and stays at the thirtieth, 3000.
    EXPECT_EQ(card(10)->totalExp(), 200);
    EXPECT_EQ(fullyGrown(card(10))->totalExp(), 3000);

    // With a single row, a higher level gets an empty record and not the last row there is.
    installSheet("Character_Level", {"2:1,100"});
    EXPECT_EQ(fullyGrown(card(10))->totalExp(), 0);
    EXPECT_EQ(CharLevelDataManager::getInstance().getCharLevelData(-1).levelCash, 0);
}

TEST(Growth, RoundsHalvesUpAndStopsAtTheLimit)
{
    const CharInfoData info{.grade = 1, .statData = {100, 25, 80, 4000}, .bonusRates = {0.2, 0.1, 0, 0.5}, .enchantGains = {2.5, 0, 9, 0}};
    // The grade picks the rate, here 0.5 and not 9. The bonus comes first and is rounded before
    // the level's rate applies: 25 becomes 27.5, then 28, then 42, where rounding only at the end
    // would give 41. The stat without a bonus stays at 80, and 5000 is the limit.
    EXPECT_EQ(info.statsAt({.statRates = {9, 0.5}}), StatData(180, 42, 80, 5000));
    // Three upgrades of 2.5 make 7.5, of which 7 counts: 180 becomes 187.
    EXPECT_EQ(info.statsAt({.statRates = {9, 0.5}}, 3), StatData(187, 42, 80, 5000)) << "a stat that does not grow gains by no upgrade";

    const ItemData lamp{.statData = {100, 4990, 0, 7}, .enchantGains = {15, 20, 1, 0}};
    // An item's stat of 0 does grow, to 4 after four upgrades of 1. The second stat would reach
    // 5070 and stops at 5000.
    EXPECT_EQ(lamp.statsAt(4), StatData(160, 5000, 4, 7));
}

TEST_F(Tables, AnswerForItemsThatAreNotThere)
{
    installSheet("Item", {"0,lamp,Lamp,4,1,2,3,4,90,1,2.5,5,6,7,8", "1,key,Key,6"});
    const auto& items = ItemDataManager::getInstance();

    const auto looks = [&](int id) { return concat(items.getItemImage(id), "/", items.getItemName(id), "/", items.getItemGrade(id)); };
    EXPECT_EQ(looks(0), "lamp/Lamp/ss");
    // Grade 6 is outside the known grades and is shown as c, just as for an item that is not
    // there.
    EXPECT_EQ(looks(1), "key/Key/c");
    EXPECT_EQ(looks(2), "0//c");
    EXPECT_EQ(looks(-1), "//c");
    EXPECT_EQ(item(2)->grade(), 0);
    EXPECT_EQ(items[0].statsAt(1), StatData(6, 8, 10, 12));
    EXPECT_EQ(std::pair(items[0].unequipType, items[0].unequipPrice), std::pair(PriceType::CUBIC, 2.5));
}

TEST_F(Tables, FillTheFirstOfEachPlaceholderOfASkill)
{
    installSheet(
        "Skill",
        {"4:1,0,2.5,0,30,1,2,3,4,{Duration} {Action} {Action} {Pointer} {Sense} {Conversation} {Probability} {PVP_Point} {Sum},9"});
    const auto& skills = SkillDataManager::getInstance();

    // Only the first {Action} is replaced. {Sum} stays as it is for this skill; the next test has
    // one that fills it.
    EXPECT_EQ(skills.getSkillDataSumDesc(skills[0], *card(10)), "2.5 1 {Action} 2 3 4 30 9 {Sum}");
    EXPECT_FALSE(skills.getSkillInfoData(-1));
    EXPECT_FALSE(skills.getSkillInfoData(1));
}

TEST_F(Tables, AStatSumSkillGrowsWithItsBearer)
{
    // With the item the bearer has 300, 200, 50 and 100. Divided by the skill's 100, 100, 50 and
    // 50 that is 3 + 2 + 1 + 2 = 8, and the skill's probability is the most that can be shown.
    const Card bearer = card(10, "1", {200, 200, 50, 100});
    bearer->itemEquipData.setItemData(0, item(0, {100, 0, 0, 0}));
    const auto shown = [&](double most, int sense) {
        const SkillData skill{.probability = most, .action = 100, .pointer = 100, .sense = sense, .conversation = 50, .content = "+{Sum}%"};
        return SkillDataManager::getSkillDataSumDesc(skill, *bearer);
    };
    EXPECT_EQ(shown(10, 50), "+8%");
    EXPECT_EQ(shown(5, 50), "+5%");
    EXPECT_EQ(shown(10, 100), "+8%"); // 7.5
    // A divisor of 0 leaves its stat out of the sum: 3 + 2 + 2 = 7.
    EXPECT_EQ(shown(10, 0), "+7%");
}

TEST_F(Tables, ABuffHoldsFromItsStartToItsEndInTheDevicesTime)
{
    // The second row has no readable start and the third no readable end. Neither may pass for a
    // buff without that limit, though both are counted.
    installSheet("System_buff", {buff(15), "2:icon,soon,2099-1-1 0:00:00,5,Plain", "2:icon,2001-1-1 0:00:00,never"});
    const auto& buffs = BuffDataManager::getInstance();
    EXPECT_FALSE(buffs.isBuffData(0)) << "before the server has told its time";

    // Both ends belong to the buff; a millisecond outside either one does not.
    for (const auto& [time, active] : {std::pair(Start - 0.001, false), {Start, true}, {End, true}, {End + 0.001, false}}) {
        gameInfo().setGameSertverTime(time);
        EXPECT_EQ(buffs.isBuffData(0), active) << time - Start;
        EXPECT_FALSE(buffs.isBuffData(1) || buffs.isBuffData(2)) << "an unreadable date";
    }
    EXPECT_EQ(buffs.getBuffCount(), 3);
    // The comma in the text of buff() ends the cell, so the second {Value} is not part of the
    // description.
    EXPECT_EQ(buffs.getBuffDataToIndex(0)->desc, "15% off");
}

TEST_F(Tables, APriceDropsOnlyWhileItsDiscountLasts)
{
    // Column 10 of a product names the buff row it follows. The 50s in the first two rows would
    // show a number that is off by one or two.
    installSheet("System_buff", {buff(50), buff(50), buff(25), buff(15), "", "", buff(50)});
    installSheet("Shop", {"20,0,8:1000,top|bottom|third,3", "21,1,8:90,only,2", "22,0,8:90,,6", "23", "20,1,8:1"});
    const auto& shop = ShopDataManager::getInstance();
    const auto prices = [&] { return std::array{shop[20].priceValue(), shop[21].priceValue(), shop[22].priceValue()}; };

    gameInfo().setGameSertverTime(End);
    // 15% off 1000 is 850, and 25% off 90 is 67.5, of which 67 is kept. Product 22 names row 6,
    // which is not taken as a discount although its dates hold too.
    EXPECT_THAT(prices(), ElementsAre(850, 67, 90));
    // Time moves on past End, so the discounts are over.
    step();
    EXPECT_THAT(prices(), ElementsAre(1000, 90, 90));

    // A row with nothing but its code gives no product. The second row for 20 is ignored, so 20
    // keeps its type and its price.
    EXPECT_FALSE(shop.getShopData(23));
    EXPECT_THAT(shop.getShopListType(0), ElementsAre(shop.getShopData(20), shop.getShopData(22)));
    EXPECT_EQ(concat(shop[20].topDesc, "/", shop[20].bottomDesc, "/", shop[21].topDesc, "/", shop[21].bottomDesc), "top/bottom/only/");
}

TEST_F(Tables, AnUpgradeTakesTheFirstRuleOfItsKind)
{
    // Columns 2 to 4 hold the target's grade, its upgrades and the material's grade, and column 8
    // the kind. The first row is of another kind and the second has no grade, so the third is the
    // first that fits. The fourth has the same key and is not reached.
    installSheet("Enchant",
                 {"2:0,2,1,900,90,9,2", "3:2,1,800,80,8,0", "2:0,2,1,100,30,10,0", "2:0,2,1,200,40,20,0", "2:0,2,0,300,60,30,1"});
    const auto& rules = EnchantDataManager::getInstance();
    const Card target = card(10);
    target->enchant(2);
    const Item lamp = item(0);
    lamp->enchant(2);

    const EnchantData& rule = rules.rule(*target, *card(11));
    EXPECT_EQ(std::tuple(rule.id, rule.price, rule.chance, rule.point), std::tuple(2, 100, 30, 10));
    EXPECT_EQ(rules.rule(*target, *card(10)).price, 0);
    EXPECT_EQ(rules.rule(*lamp, *item(0)).price, 300);
    // The index counts the rules of that kind only, without the row that has no grade.
    EXPECT_EQ(rules.getEnchantData(EnchantData::CHAR, 1)->price, 200);

    // Half of the collected points is added, without its fraction: 30 + 49 = 79 for 99 points. At
    // 100 points the upgrade is certain, where the half alone would give 80.
    for (const auto& [points, chance] : {std::pair(0, 30), {80, 70}, {99, 79}, {100, 100}}) {
        target->point(points);
        EXPECT_EQ(rules.getTotalEnchantChance(*target, *card(11)), chance) << points;
    }
}

// A row whose code is the number of an earlier row hides that row; this would show it.
TEST_F(Tables, OfTheSampleContentAreWholeAndFitTogether)
{
    loadSampleGuide();
    const auto& characters = CharInfoDataManager::getInstance();
    ASSERT_THAT(characters.records(), testing::Not(IsEmpty()));
    for (const auto& info : characters.records()) {
        EXPECT_EQ(characters.find(info->charInfoId), info);
        // A next grade must exist exactly as long as the grade is below the family's last one.
        EXPECT_EQ(info->grade<info->upgradeAbleLevel, characters.getNextGradeCharInfoDataId(info->charId, info->grade)> 0)
            << info->charInfoId;
        for (int slot = 0; slot < 4; ++slot) EXPECT_EQ(info->skillDataList[slot] >= 0, bool(info->getSkillData(slot))) << info->charInfoId;
    }
    for (int row = 0; const auto& entry : CollectionCharManager::getInstance().clone()) {
        EXPECT_EQ(entry->index, row++);
        // The album shows a stat above the character's base value, which fails if the columns for
        // growth are empty.
        EXPECT_GT(entry->statData.action(), entry->getCharInfoData().statData.action()) << entry->index;
    }
    for (int id = 0; const auto& data : ItemDataManager::getInstance().getItemDataList()) EXPECT_EQ(data->itemId, id++);
    // True only if both dates can be read and the end does not come before the start.
    for (const auto& buff : BuffDataManager::getInstance().records()) EXPECT_TRUE(buff->activeAt(buff->endTime)) << buff->index;
    EXPECT_EQ(CharLevelDataManager::getInstance().getCharLevelData(29).level, 30);
    EXPECT_TRUE(UserLevelDataManager::getInstance().getUserLevelData(30));

    EXPECT_THAT(SortManager::nameList(SortManager::SK_TYPE),
                ElementsAre("Recent", "Grade", "Level", "Action", "Insight", "Sense", "Speech"));
    EXPECT_THAT(SortManager::nameList(SortManager::SK_ORDER), ElementsAre("Highest", "Lowest"));
    for (const auto& [type, name] : {std::pair(2, "Sense"), {4, "All-round"}, {5, ""}}) EXPECT_EQ(ItemData{.type = type}.getType(), name);
}

} // namespace
