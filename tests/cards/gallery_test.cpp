/*
 * Lays out the card, item and status widgets on pages, one column or row per grade where grades
 * differ, and hands each page to inspect() under a name. Every test begins with newPage(), which
 * empties the scene, and fills the container it returns. sample() supplies the characters, chosen
 * to strain the layout with long names and numbers of different lengths. The whole set runs once
 * per language, since the texts change their widths.
 */
#include "game/cards/charbigimage.h"
#include "game/cards/chardisplays.h"
#include "game/cards/charinfoslot.h"
#include "game/cards/charslot_function.h"
#include "game/cards/equipcharinfoslot.h"
#include "game/cards/equipitemslot.h"
#include "game/cards/grademotion.h"
#include "game/cards/itemdisplays.h"
#include "game/cards/itemslot.h"
#include "game/cards/itemstat.h"
#include "game/cards/pointingmotions.h"
#include "game/cards/skillslot.h"
#include "game/cards/statusbar.h"
#include "game/cards/topmotions.h"
#include "game/cards/useticketmotion.h"
#include "tests/cards/cardstest.h"
#include "tests/ui/inspectingtest.h"

class CardGallery : public InspectingTest {
protected:
    // Grades run from 0 to 5, and the arrays indexed by grade below need this many entries.
    static constexpr int Grades = 6;

    Ref<Container> newPage()
    {
        scene.removeChildren();
        // The dark ground goes in first, so it lies behind whatever a test adds to the page.
        scene.add(make<Quad>(1280, 720, Palette::Ink));
        return scene.add(make<Container>());
    }

    // The character of that grade with the longest name; the higher the grade, the further it has come.
    static Card sample(int grade)
    {
        Ref<const CharInfoData> longest;
        for (const auto& info : CharInfoDataManager::getInstance().records())
            if (info->grade == grade && (!longest || info->charName.size() > longest->charName.size())) longest = info;
        // Levels go 1, 6, 12 up to 30, as grade 0 would otherwise give level 0. The stats have one
        // to four digits, to show how the numbers fit.
        const Card card = cardOf(longest->charInfoId, std::max(1, grade * 6), grade, {7, 86, 940, 5000});
        // Puts the experience bar at 60 percent of what this card's own total asks for.
        card->experience(card->totalExp() * 0.6);
        return card;
    }
};

TEST_P(CardGallery, Cards)
{
    using namespace CharSlot_Function;
    const auto page = newPage();
    for (int grade = 0; grade < Grades; ++grade) {
        const Card card = sample(grade);
        const CharInfoData& info = card->charInfo();
        // The parts of a face are stacked from back to front, so the order of the add calls
        // matters: the frame has to come after the picture, and the sparkle after the frame.
        const auto face = page->add(at(20 + grade * 180, 20, make<Container>()));
        face->add(image(getCardBGImageName(grade)));
        face->add(make<CharSmallImage>(info));
        face->add(at(18, 210, make<CharGradeAble>(grade, info.upgradeAbleLevel)));
        face->add(image(getBgSlotImageName(grade)));
        face->add(make<CharInfoDisplay>(*card))->bottomVisibleOff();
        // Not every grade has to have an effect, so an empty result is simply left out.
        if (const auto sparkle = getGradeEffect(grade)) face->add(sparkle);
        face->add(at(0, 266, make<CharInfoNameType>(info.charType, info.charName)));
        face->add(at(0, 320, image(getSmallBgSlotImageName(grade))));
        face->add(at(0, 410, make<CharStatusType>(grade)));
        face->add(at(18, 445, make<CharGradeAble>(-1, grade)));
    }
    page->add(at(1100, 20, make<CharEmptySlot>()));
    page->add(at(940, 560, make<CharInfoNameType_VS>(sample(5)->charInfo().charName)));
    page->add(at(30, 560, make<SkillSlotList>(std::array{5, 0, 17, -1})));
    page->add(at(655, 570, image("menu_icon_gold")));
    page->add(at(640, 560, make<TopCoinMotion>()));
    page->add(at(735, 570, image("menu_icon_cubic")));
    page->add(at(720, 560, make<TopCubicMotion>()));
    page->add(at(820, 570, image("menu_icon_ticket")));
    page->add(at(820, 567, make<TopTicketMotion>()));

    // So that the picture catches them alight.
    for (const auto& effect : allOf<TableEffect>(page)) engine::afterFrames(37, {effect.get(), &TableEffect::restart});
    inspect("cards", page);
}

TEST_P(CardGallery, Slots)
{
    const auto page = newPage();
    for (int grade = 0; grade < Grades; ++grade) {
        const Card card = sample(grade);
        // Each of the first grades carries a different mark, so that one row shows them all. The
        // marks and the player's equipped character are set before the slot is built from the
        // card.
        card->bRecall = grade == 0;
        card->apvpOrder = grade == 1;
        card->dpvpOrder = grade == 2;
        if (grade == CharInfo::S_GRADE) player().equipCharData = card;
        const auto slot = page->add(at(24 + grade * 180, 24, make<CharInfoSlot>(card)));
        slot->isShowName = true;
        slot->participationChar();
        // Comes after the name flag and the participation mark, so that the slot is set up with
        // both.
        slot->init();
        if (grade == CharInfo::SS_GRADE) slot->selectItem();

        const Item item = itemOf({});
        item->itemId = std::array{0, 4, 13, 19, 23, 27}[grade];
        item->enchant(grade * 2);
        // The same item goes into the card's first place, where the equipment rows further down
        // find it.
        card->itemEquipData.setItemData(0, item);
        const auto shown = page->add(at(24 + grade * 150, 340, itemSlot(item)));
        if (grade == 0) shown->focusSellMode();
        if (grade == 1) shown->selectItem();
        // The effect is fitted to the slot's size, and grades without one are passed over.
        if (const auto shine = ItemSlot::getSlotEffect(grade)) shown->add(shine)->setSize(ItemSlot::Width, ItemSlot::Height);
        if (grade == CharInfo::SSS_GRADE) page->add(at(920, 330, make<ItemPopupSlot>(*item)));
        // Only two grades go on to the equipment rows. Anything meant for every grade belongs
        // above this line.
        if (grade != CharInfo::S_GRADE && grade != CharInfo::SS_GRADE) continue;
        // The first arm is converted explicitly, because the two lists are different types and the
        // conditional needs a common one.
        const auto row = grade == CharInfo::S_GRADE ? Ref<EquipItemRow>(make<EquipItemSlotList>()) : make<EquipItemSlotList02>();
        page->add(at(24 + (grade - CharInfo::S_GRADE) * 620, 550, row))->setCharData(card);
        // Follows setCharData, so the row already has its items when the effects are switched on.
        row->effectOn();
    }
    page->add(at(1104, 24, charInfoSlot(sample(2))))->focusSellMode();
    page->add(at(1104, 320, make<CharInfoSlot>(sample(5)->charInfo())))->scale(0.8);
    inspect("slots", page);
}

TEST_P(CardGallery, Lights)
{
    const auto page = newPage();
    page->add(at(640, 360, make<StarParticleList01>()))->setData(800, 50);
    page->add(at(30, 30, make<BaseButton>(OKButton.sized(380, 86))))->add(make<MenuStartButtonMotion>(380, 86));
    page->add(at(30, 560, make<CollectionItemInfoSlot>(CollectionItemData{{}, 27, 2})));
    // Gives the particles and the button's light 28 steps to spread, as they would hardly show at
    // the very start.
    step(28);
    inspect("lights", page);
}

TEST_P(CardGallery, Plates)
{
    const auto page = newPage();
    for (int grade = 0; grade < Grades; ++grade) {
        // Six rows of 120 fill the page's height of 720 exactly, the long plates on the left and
        // the short ones on the right.
        page->add(at(30, grade * 120, make<EquipCharInfoSlot>(sample(grade), EquipCharInfoSlot::Long)));
        page->add(at(730, grade * 120, make<EquipCharInfoSlot>(sample(grade), EquipCharInfoSlot::Short)));
    }
    inspect("plates", page);
}

TEST_P(CardGallery, Stats)
{
    const auto page = newPage();
    const Card card = sample(4);
    page->add(make<CharBigImage>(card->charInfo()));
    page->add(at(609, 20, make<EquipCharInfoSlot>(card, EquipCharInfoSlot::Long)));
    page->add(at(604, 110, make<StatusBarList>(card)));
    page->add(at(540, 420, make<ItemStatusBarList>(*card, *itemOf({10, 0, 120, 0}), 0)));
    for (int stat = 0; stat < StatData::COUNT; ++stat) {
        // The last argument grows with the row, 0, 10, 20 and so on, so the first bar shows the
        // case of no addition.
        page->add(at(740, 440 + stat * 70, make<StartChapterStatusBar>(stat, card->getStat(stat), stat * 10)));
        page->add(at(970, 440 + stat * 70, make<ItemStat>(stat, card->getStat(stat))));
    }
    inspect("stats", page);

    // Added 30 frames later, while the second inspection is under way, so the motion is still
    // young when it is seen. The lambda holds its own reference to the page, and the stats stay
    // visible beneath.
    engine::afterFrames(30, {this, [page] { page->add(make<UseTicketMotion>(10, Callback<>{})); }});
    inspect("tickets", page);
}

// The last argument names each run after its language, as in Cards/ko, where the default would be
// a bare index.
INSTANTIATE_TEST_SUITE_P(, CardGallery, testing::Values("ko", "en", "ja"), [](const auto& test) { return test.param; });
