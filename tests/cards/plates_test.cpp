/*
 * Builds the plates, pictures and level displays of a card and checks which pictures, words and
 * tooltips they hold. The fixture installs its own level table first, so the expected gauges and
 * tooltips do not depend on the game's content. Most displays are made, read, then changed through
 * their card or a setter and read again, which shows whether they follow the present card and let
 * go of the former one. The big pictures answer through callbacks, so their tests have to let time
 * pass before they look.
 */
#include "game/cards/chapterrewardslots.h"
#include "game/cards/charbigimage.h"
#include "game/cards/chardisplays.h"
#include "game/cards/charlevelinfo.h"
#include "game/cards/charslot_function.h"
#include "game/cards/equipcharinfoslot.h"
#include "game/cards/itemdisplays.h"
#include "game/cards/skillslot.h"
#include "tests/cards/cardstest.h"

class PlateTest : public CardsTest {
protected:
    PlateTest()
    {
        std::vector<std::string> levels;
        // Experience is looked up in the row with the number of the level: level 7 needs the 4000
        // of row 7, although the second column there says 8. Row 3 needs nothing, for the case of
        // a division by zero.
        for (int row = 0; row < CharData::MAX_LEVEL; ++row)
            levels.push_back(concat(row, ",", row + 1, ",", row == 3 ? 0 : row == 7 ? 4000 : 9000));
        installSheet("Character_Level", levels);
    }

    static double gaugeIn(const Ref<DisplayObject>& view) { return allOf<engine::ProgressBar>(view).at(0)->value(); }
    static const CharInfoData& character(int id) { return CharInfoDataManager::getInstance()[id]; }
};

TEST(GradePictures, HaveANameForEveryNumber)
{
    using namespace CharSlot_Function;
    const auto names = [](int grade) {
        return std::vector{getCardBGImageName(grade), getBgSlotImageName(grade), getSmallBgSlotImageName(grade)};
    };
    EXPECT_THAT(names(2), ElementsAre("card_class_bg", "menu_frame_a", "menu_s_frame_a"));
    EXPECT_THAT(names(3), ElementsAre("card_class_bg_s_1", "menu_frame_s", "menu_s_frame_s"));
    EXPECT_THAT(names(5), ElementsAre("card_class_bg_sss_1", "menu_frame_sss", "menu_s_frame_sss"));
    // Outside the grades each lookup has a fallback of its own: the card's ground is the one that
    // grade 2 gets too, while the two slot pictures differ from those of grade 2.
    for (const int noGrade : {-1, 6}) EXPECT_THAT(names(noGrade), ElementsAre("card_class_bg", "menu_list_card_slot", "menu_s_frame_c"));
}

TEST_F(PlateTest, AGroundFadesOrGoesAndLeavesWhatLiesOnIt)
{
    const auto plate = make<CollectionPlate>(0, "Ann", 1);
    plate->setSlotAlpha(0.25);
    EXPECT_EQ(pictureIn(plate, "menu_main_cha_info_bg2")->alpha, 0.25);
    // The grade picture lies on the ground and must keep its full alpha.
    EXPECT_EQ(pictureIn(plate, "menu_bg_cardinfo_c")->alpha, 1);

    const ItemData& item = ItemDataManager::getInstance()[0];
    const auto slot = make<ChapterRewardItemSlot_forResult>(item);
    slot->hideBgSlot();
    const auto ground = pictureIn(slot, "bg_item_list_" + gradeLetter(item.grade));
    // With no ground found, the loop below would merely ask that every picture be visible, and
    // would pass even if nothing had been hidden.
    ASSERT_TRUE(ground);
    for (const auto& picture : allOf<Image>(slot)) EXPECT_EQ(picture->visible, picture != ground);
}

TEST_F(PlateTest, TheMainCharactersPictureCanBeTapped)
{
    const auto picture = scene.add(at(100, 100, make<ManageEquipChar>(texture("char_01"))));
    std::vector<int> told;
    picture->select_ui_panel.on(this, [&](int panelType) { told.push_back(panelType); });
    tap(*picture);
    EXPECT_THAT(told, ElementsAre(0));
}

TEST_F(PlateTest, AnUnknownTypeHasNeitherIconNorName)
{
    for (const int type : {-1, 5}) {
        EXPECT_THAT(make<CharStatusType>(type)->children(), IsEmpty());
        // The name plate may still show its text, so only pictures are ruled out here, whereas the
        // status type has to be entirely empty.
        EXPECT_THAT(allOf<Image>(make<CharInfoNameType>(type, "Ann")), IsEmpty());
    }
}

TEST_F(PlateTest, ABigPictureAnswersLaterWhateverBecomesOfIt)
{
    const auto picture = make<CharBigImage>(character(0), noting("Ann"));
    // There is no picture to be had for this character, yet its callback has to come, or whoever
    // waits for it would wait forever.
    const auto missing = make<CharBigImage>(character(2), noting("nobody"));
    const auto removed = make<CharBigImage>(character(0), noting("removed"));
    // Asks for the same picture as the first one, but is gone before the answer: it gets neither
    // the callback nor the texture.
    removed->remove();
    // Nothing may be called from within the constructor, even if the picture is at hand.
    EXPECT_THAT(events(), IsEmpty());
    wait(1);
    EXPECT_THAT(events(), testing::UnorderedElementsAre("Ann", "nobody"));
    EXPECT_EQ(picture->texture, texture("char_01_2"));
    EXPECT_EQ(missing->texture, nullptr);
    EXPECT_EQ(removed->texture, nullptr);

    // Bo has to come from the disk, and Ann, asked for after him, is there first.
    picture->setData(character(1), noting("Bo"));
    picture->setData(character(0), noting("Ann"));
    wait(1);
    EXPECT_THAT(events(), ElementsAre("Ann", "Bo"));
    EXPECT_EQ(picture->texture, texture("char_01_2"));
}

TEST_F(PlateTest, TheVersusPictureTakesItsGradeLabelAlong)
{
    const auto picture = scene.add(make<CharBigImage_PVP_VS>(character(1), noting("there")));
    // The label is a separate child of the scene and not of the picture, so removing the picture
    // does not by itself take it away.
    const auto label = scene.add(picture->getBg2());
    EXPECT_EQ(label->texture, texture("img_class_sss"));
    picture->remove();
    EXPECT_EQ(label->parent(), nullptr);
}

TEST_F(PlateTest, TheLevelFollowsItsCardToTheTop)
{
    const Card card = cardOf(0, 7);
    card->experience(1250);
    const auto level = scene.add(at(100, 200, make<CharLevelInfo>(card, CharLevelInfo::Narrow)));
    EXPECT_THAT(wordsIn(level), ElementsAre("Lv.", "07"));
    // 1250 of 4000 is 31.25 percent, and the gauge shows whole percents.
    EXPECT_EQ(gaugeIn(level), 31);
    EXPECT_EQ(tooltipOf(*level), "1250/4000 @ 114,272 bottom");
    EXPECT_FALSE(pictureIn(level, "menu_icon_scramble"));

    card->level(3);
    // Zero experience needed gives an empty gauge instead of a quotient by zero.
    EXPECT_EQ(gaugeIn(level), 0) << "a level that needs no experience";

    card->level(30);
    EXPECT_THAT(wordsIn(level), ElementsAre("Lv.", "30"));
    // At the top level the gauge is full and the tooltip gives the same number twice, although the
    // experience was last set to 1250.
    EXPECT_EQ(gaugeIn(level), 100);
    EXPECT_THAT(tooltipOf(*level), testing::StartsWith("9000/9000 @"));
    EXPECT_EQ(pictureIn(level, "menu_icon_scramble")->x, 444);
}

TEST_F(PlateTest, WithoutACardTheLevelIsTheTopAndThePlateIsBlank)
{
    const auto level = scene.add(make<CharLevelInfo>(nullptr, CharLevelInfo::Narrow));
    EXPECT_THAT(wordsIn(level), ElementsAre("Lv.", "30"));
    EXPECT_EQ(gaugeIn(level), 100);
    // The tooltip still has its place, but no text stands before it.
    EXPECT_THAT(tooltipOf(*level), testing::StartsWith(" @"));

    EXPECT_EQ(make<EquipCharInfoSlot>(nullptr, EquipCharInfoSlot::Long)->children().size(), 1u);
}

TEST_F(PlateTest, ThePlateShowsOnlyItsPresentCard)
{
    const Card ann = cardOf(0, 30), bo = cardOf(1, 12, 4);
    const auto plate = scene.add(make<EquipCharInfoSlot>(ann, EquipCharInfoSlot::Long));
    EXPECT_THAT(wordsIn(plate), ElementsAre("Lv.", "30", "Ann", "Insight type", "by evolving"));
    for (const char* name : {"menu_bg_cardinfo_s", "menu_icon_class_sss", "menu_icon_sense", "menu_icon_scramble"})
        EXPECT_TRUE(pictureIn(plate, name)) << name;
    ann->enchant(1);
    EXPECT_TRUE(pictureIn(plate, "menu_enchant_1"));

    // From here on Ann's changes must not reach the plate: her level 29 would show up among the
    // words, and her enchantment among the pictures.
    plate->setCharData(bo);
    ann->enchant(2);
    ann->level(29);
    bo->enchant(5);
    EXPECT_THAT(wordsIn(plate), ElementsAre("Lv.", "12", "Bo", "All-rounder"));
    for (const char* name : {"menu_bg_cardinfo_sss", "menu_txt_maxgrade_bg", "menu_enchant_5"}) EXPECT_TRUE(pictureIn(plate, name)) << name;
    // Bo came with enchantment 4 and has been raised to 5, so the old badge has to be gone and not
    // merely covered.
    for (const char* name : {"menu_bg_cardinfo_s", "menu_icon_scramble", "menu_enchant_4"}) EXPECT_FALSE(pictureIn(plate, name)) << name;
    EXPECT_EQ(tooltipOf(*plate), "0/9000 @ 14,72 bottom");

    EXPECT_THAT(wordsIn(scene.add(make<EquipCharInfoSlot>(bo, EquipCharInfoSlot::ShortWithoutLevel))), ElementsAre("Bo", "All-rounder"));
}

TEST_F(PlateTest, ASkillIsFramedByItsTypeAndDescribedForTheMainCharacter)
{
    // Rows 1 and 2 differ, apart from number, picture, name and text, only in the fourth column.
    // The 3 there gives the silver frame and the 1 the plain one.
    installSheet("Skill",
                 {"0,skill_01,Luck,0,0,0,0,30,10,10,10,10,Gold +{Sum}%", "1,skill_02,Eye,3,1,13:Sees", "2,skill_03,Ear,1,1,13:Hears"});
    // The -1 stands for a place without a skill, which shows a lock and has no tooltip.
    const auto slots = allOf<SkillSlot>(scene.add(at(100, 200, make<SkillSlotList>(std::array{0, 1, 2, -1}))));
    EXPECT_TRUE(pictureIn(slots[0], "menu_img_skill_gold"));
    EXPECT_TRUE(pictureIn(slots[1], "menu_img_skill_silver"));
    EXPECT_TRUE(pictureIn(slots[2], "menu_img_skill_slot"));
    EXPECT_TRUE(pictureIn(slots[3], "menu_img_skill_lock"));

    EXPECT_EQ(tooltipOf(*slots[1]), "Sees @ 291,200 top");
    EXPECT_EQ(tooltipOf(*slots[3]), "none");
    // The slots were built before the player got this card, yet the text has to count its values,
    // so it must not be fixed when the slot is made.
    player().equipCharData = cardOf(0, 1, 0, {50, 50, 20, 5});
    EXPECT_EQ(tooltipOf(*slots[0]), "Gold +13% @ 141,200 top");
}
