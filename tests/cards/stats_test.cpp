/*
 * Reads the stat bars of a card as a player would: the words from their texts, the numbers from
 * their digit pictures. The first tests cover the digits alone, the later ones the bars that add
 * items or a chapter's bonus to the card's own values. Numbers are recovered by matching textures,
 * so the expected values are those on the screen and not those in the data.
 */
#include "game/cards/statusbar.h"
#include "tests/cards/cardstest.h"

class StatTest : public CardsTest {
protected:
    // What its digit pictures read.
    static std::vector<std::string> numbersIn(const Ref<DisplayObject>& view)
    {
        std::vector<std::string> numbers;
        for (const auto& number : allOf<NumberingImage>(view)) {
            std::string& written = numbers.emplace_back();
            // A digit's index among the number's pictures is its value. A texture that is not
            // among them gives the index past the end, with ten digits a colon, and the comparison
            // fails.
            for (const auto& place : allOf<Image>(number))
                written += char('0' + (std::ranges::find(number->digits, place->texture) - number->digits.begin()));
        }
        return numbers;
    }
};

TEST_F(StatTest, ANumberIsCentredAndStaysWithinItsPlaces)
{
    const auto number = scene.add(at(100, 0, make<NumberingImage>()));
    const double digit = image("stat_num_0")->width();
    // What does not fit is clamped and not cut: -3 shows 0, and 12345 shows 9999 instead of four
    // of its digits.
    for (const auto& [value, shown] : {std::pair{1234, "1234"}, {7, "7"}, {-3, "0"}, {12345, "9999"}, {905, "905"}}) {
        number->show_num(value);
        EXPECT_THAT(numbersIn(number), ElementsAre(shown));
        EXPECT_EQ(number->boundsIn(nullptr).centre().x, 100) << value;
    }
    // 905 was shown last. Its three digits overlap by one pixel at each of the two joints.
    EXPECT_EQ(number->width(), 3 * digit - 2);
}

TEST_F(StatTest, EveryDigitCanBeSeen)
{
    const auto number = scene.add(at(100, 100, make<NumberingImage>()));
    number->visible = false;
    // The same scene without the number, as the picture that each digit has to differ from.
    const engine::Bytes blank = engine::encodePng(picture());
    number->visible = true;
    for (int digit = 0; digit < 10; ++digit) {
        number->show_num(digit);
        EXPECT_TRUE(engine::encodePng(picture()) != blank) << digit;
    }
}

TEST_F(StatTest, TheFourBarsFollowTheCardAndWhatItWears)
{
    const Card card = cardOf(0, 1, 0, {10, 20, 30, 5000});
    const auto list = scene.add(at(100, 200, make<StatusBarList>(card)));
    EXPECT_THAT(wordsIn(list), ElementsAre("Action", "Insight", "Sense", "Speech"));
    EXPECT_THAT(numbersIn(list), ElementsAre("10", "20", "30", "5000"));

    card->itemEquipData.setItemData(1, itemOf({1, 2, 3, 4}));
    card->update();
    // Each value is the card's own plus the item's, as in 5000 + 4.
    EXPECT_THAT(numbersIn(list), ElementsAre("11", "22", "33", "5004"));

    const auto sense = allOf<StatusBar>(list)[StatInfo::SENSE];
    EXPECT_TRUE(pictureIn(sense, "stat_icon_2"));
    EXPECT_EQ(tooltipOf(*sense), menuText(61) + " @ 453,239 top") << "sense stands at the top right";
}

TEST_F(StatTest, APreviewCountsTheNewItemInPlaceOfTheOneInItsSlot)
{
    const Card card = cardOf(0, 1, 0, {1000, 2000, 3000, 4000});
    card->itemEquipData.setItemData(0, itemOf({100, 0, 0, 200}));
    card->itemEquipData.setItemData(2, itemOf({50, 50, 50, 50}));
    // The new item replaces the one in slot 2, so its 50 drops out while slot 0 still counts: 1000
    // + 100 + 1 is 1101, and 4000 + 200 + 4 is 4204.
    EXPECT_THAT(numbersIn(make<ItemStatusBarList>(*card, *itemOf({1, 2, 3, 4}), 2)), ElementsAre("1101", "2002", "3003", "4204"));
}

TEST_F(StatTest, AChapterBonusIsAddedAndNamed)
{
    // Ten percent of 1235 is 123.5; the fraction is dropped, which gives the 123 in words and the
    // sum of 1358.
    const auto bar = scene.add(at(100, 200, make<StartChapterStatusBar>(StatInfo::ACTION, 1235, 10)));
    EXPECT_THAT(numbersIn(bar), ElementsAre("1358"));
    EXPECT_THAT(wordsIn(bar), ElementsAre("Action", "123"));

    // A type beyond the last is shown as the last, and without a bonus given the former one has to
    // disappear.
    bar->setData(7, 1235);
    EXPECT_THAT(numbersIn(bar), ElementsAre("1235"));
    EXPECT_THAT(wordsIn(bar), ElementsAre("Speech"));
    EXPECT_EQ(tooltipOf(*bar), menuText(62) + " @ 110,200 top");
}

struct KoreanStatTest : CardsTest {
    KoreanStatTest() : CardsTest("ko") { }
};

TEST_F(KoreanStatTest, OnlyThePlateSpacesOutItsName)
{
    EXPECT_THAT(wordsIn(scene.add(make<StatusBar>(StatInfo::ACTION, 1))), ElementsAre("행 동"));
    EXPECT_THAT(wordsIn(scene.add(make<StartChapterStatusBar>(StatInfo::ACTION, 1))), ElementsAre("행동"));
}
