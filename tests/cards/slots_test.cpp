/*
 * Checks how the slots for cards and items follow their records, and how the effects on them run.
 * The tests change a card or an item after its slot was built and look for the pictures that
 * should appear, stay or vanish, mostly with a second record at hand to show that the former one
 * no longer counts. Lists and rows are scrolled and tapped as a player would. The last two tests
 * leave the slots and count the particles and frames of the effects themselves.
 */
#include "game/cards/charinfoslot.h"
#include "game/cards/equipitemslot.h"
#include "game/cards/itemslot.h"
#include "game/cards/pointingmotions.h"
#include "game/ui/scrollview.h"
#include "tests/cards/cardstest.h"

using testing::ElementsAre;

namespace {

class Slots : public CardsTest {
protected:
    // Numbers of characters for cardOf, named after the grade each of them has; they are not grade
    // numbers.
    static constexpr int S = 0, SSS = 1;

    static Item item(int id, int enchant = 0)
    {
        const Item made = itemOf({});
        made->itemId = id;
        made->enchant(enchant);
        return made;
    }
    static size_t stars(const Ref<DisplayObject>& view) { return allOf<StarParticle>(view).size(); }
};

TEST_F(Slots, ACardFollowsItsRecordAndKeepsNothingOfTheFormerOne)
{
    const Card first = cardOf(SSS, 3), second = cardOf(S, 7, 2);
    first->bRecall = true;
    first->apvpOrder = 1;
    const auto slot = scene.add(charInfoSlot(first));
    EXPECT_TRUE(pictureIn(slot, "menu_recallMark") && pictureIn(slot, "menu_pvpMark_att"));

    // A plain field, which tells nobody of its change. The enchantment below does redraw the slot,
    // but the mark stays until another card is set.
    first->bRecall = false;
    first->enchant(4);
    EXPECT_TRUE(pictureIn(slot, "menu_enchant_4"));
    EXPECT_TRUE(pictureIn(slot, "menu_recallMark")) << "a change leaves the marks alone";
    EXPECT_EQ(stars(slot), 10u);

    slot->setCharData(second);
    // The slot has let go of this card, so its badge must remain the 2 of the second one.
    first->enchant(5);
    EXPECT_TRUE(pictureIn(slot, "menu_frame_s") && pictureIn(slot, "menu_enchant_2"));
    EXPECT_FALSE(pictureIn(slot, "menu_recallMark") || pictureIn(slot, "menu_pvpMark_att"));
    // One motion of the new grade and none of the old: the former effects have been taken down and
    // not just covered.
    EXPECT_EQ(allOf<GradeSMotion>(slot).size(), 1u);
    EXPECT_EQ(allOf<GradeSSSMotion>(slot).size() + allOf<SlotMotion>(slot).size(), 0u);
}

TEST_F(Slots, ACardsMotionsCanBeLeftOutHeldOrTakenForGood)
{
    const Card card = cardOf(SSS);
    const auto slot = scene.add(make<CharInfoSlot>());
    // Has to be set before the card, so that the effects made later are held from their first
    // frame.
    slot->bSlotEffect(false);
    slot->init(card, true);
    EXPECT_EQ(stars(slot), 0u) << "built for a battle";
    // The battle slot started without effects; a change of its card brings them in, still held.
    card->update();
    const auto star = allOf<StarParticle>(slot).at(0);
    step(5);
    EXPECT_EQ(star->y, 270);
    const auto shine = allOf<RestingFlipbook>(slot).at(0);
    EXPECT_FALSE(shine->resting());
    step(90);
    EXPECT_TRUE(shine->resting()) << "it plays once";
    // After 95 steps the keyframes are still at their start, whereas the shine has played to its
    // end despite the hold.
    EXPECT_EQ(allOf<GradeMotion>(slot).at(0)->keyframes.nextRow(), 1);
    slot->bSlotEffect(true);
    step();
    EXPECT_LT(star->y, 270);

    // Stronger than holding: a later change of the card does not bring the effects back.
    slot->removeMotion();
    card->update();
    EXPECT_EQ(allOf<TableEffect>(slot).size(), 0u);
}

TEST_F(Slots, AListBuildsWhatIsSeenWithTheMarksThatWereWishedMeanwhile)
{
    std::vector<Ref<CharInfoSlot>> slots;
    for (int i = 0; i < 100; ++i) slots.push_back(make<CharInfoSlot>(cardOf(S)));
    player().equipCharData = slots[99]->charData();
    // None of these slots has been built yet, so each wish has to be remembered until the slot is.
    // The one for slot 98 is withdrawn again and must leave no trace.
    slots[99]->participationChar();
    slots[99]->selectItem();
    slots[99]->focusSellMode();
    slots[98]->selectItem();
    slots[98]->deselectItem();
    const auto list = scene.add(make<ScrollView>(ScrollLayout{400, 300, 172, 260, 2}));
    list->setScrollItemList(slots);
    EXPECT_FALSE(slots[99]->bLoaded());

    // A hundred slots, two to a row, make fifty rows of 260. Scrolling by 49 of them brings up
    // slots 98 and 99, while slot 50, in row 25, is jumped over and stays unbuilt.
    list->fCurrentViewPositionY(-49 * 260);
    step();
    EXPECT_FALSE(slots[50]->bLoaded());
    for (const char* mark : {"menu_list_card_effect", "menu_sell_choice_card", "menu_effect_Participation2"}) {
        EXPECT_TRUE(pictureIn(slots[99], mark)) << mark;
        EXPECT_FALSE(pictureIn(slots[98], mark)) << mark;
    }
}

TEST_F(Slots, AnItemsBadgeFollowsItAndAnUnknownOneIsAnEmptyGround)
{
    const Item known = item(27);
    const auto slot = scene.add(itemSlot(known));
    known->enchant(3);
    EXPECT_TRUE(pictureIn(slot, "menu_enchant_3"));
    // Enchantment 0 has no badge, so the old one has to go.
    known->enchant(0);
    EXPECT_FALSE(pictureIn(slot, "menu_enchant_3"));

    slot->init(item(999, 1));
    EXPECT_TRUE(pictureIn(slot, "bg_item_list_c"));
    EXPECT_EQ(allOf<Image>(slot).size(), 2u);
}

TEST_F(Slots, OnlyOpenPlacesPointAndAnswerAndALockOutlastsAChange)
{
    const Card high = cardOf(SSS), low = cardOf(S);
    high->itemEquipData.setItemData(3, item(27));
    const auto row = scene.add(at(100, 100, make<EquipItemSlotList02>()));
    std::vector<int> tapped;
    row->slotSelected.on(this, [&](int index) { tapped.push_back(index); });
    const auto slots = allOf<EquipItemSlot>(row);
    row->setCharData(high);
    EXPECT_EQ(slots[3]->itemDataId(), 27);

    row->setCharData(low);
    row->effectOn();
    // The row shows the other card now. If it still listened to this one, the first place would
    // fill and one of the two arrows would vanish.
    high->itemEquipData.setItemData(0, item(1));
    EXPECT_EQ(allOf<ItemArrowMotion>(row).size(), 2u);
    // Place 3 is closed for this card: the change ends the pointing, but the item is not shown
    // there and the lock stays.
    low->itemEquipData.setItemData(3, item(2));
    EXPECT_EQ(allOf<ItemArrowMotion>(row).size(), 0u);
    EXPECT_EQ(slots[3]->itemDataId(), ItemDataManager::NO_ITEM);
    // The point is given in each slot's own coordinates, so every place is tapped, the closed ones
    // included; only 0 and 1 answer.
    for (const auto& slot : slots) tap(slot->toStage({65, 65}));
    EXPECT_THAT(tapped, ElementsAre(0, 1));
}

TEST_F(Slots, TheWideRowAndItsCoverLeadToThePageOfItems)
{
    std::vector<std::string> heard;
    const auto row = scene.add(make<EquipItemSlotList>());
    // The assignment passes on its value, so the player and the row share one card.
    row->setCharData(player().equipCharData = cardOf(S));
    row->slotSelected.on(this, [&](int index) { heard.push_back(concat(index)); });
    MenuUIEvent::getInstance().select_ui_panel.on(this, [&](const std::string& type) { heard.push_back(type); });
    // A click that brings no card is heard as an empty word and so fails the comparison.
    ButtonBus::getInstance().button_click.on(
        this, [&](const ButtonClickData& click) { heard.push_back(click.charData ? click.buttonType : ""); });
    tap(200, 60);
    tap(500, 60);
    tap(*scene.add(make<EquipItemMover>(580, 130)));
    EXPECT_THAT(heard, ElementsAre("1", "equipItemSlotList", "equipItemSlotList", "char_itembgr_button"));
}

TEST_F(Slots, EmittersKeepTheirCountAndTheirParticlesThroughTheLongestStep)
{
    const auto implosion = scene.add(make<StarParticleList01>());
    const auto rising = scene.add(make<StarParticleList>());
    implosion->setData(800, 50);
    rising->setData({0, 0, 10, 0}, 80, StarParticleList::Fading, 3);
    // That is, between 400 and 800 from the middle: the outer half of the given radius.
    for (const auto& glow : allOf<StarParticle>(implosion)) EXPECT_NEAR(std::hypot(glow->x, glow->y), 600, 200);
    const auto star = allOf<StarParticle>(rising).at(0);
    step(26);
    EXPECT_LT(star->y, -30);
    step();
    EXPECT_EQ(star->y, 0) << "faded, and born again";

    // One frame a second makes each step longer than many particles live, so they run out within a
    // step and have to be replaced there for the count to hold.
    loop.frameRate = 1;
    step(3);
    EXPECT_EQ(stars(implosion), 50u);
    implosion->stopMotion();
    step();
    EXPECT_EQ(stars(implosion), 0u);
    implosion->setData(800, 50);
    // An empty list means that the fifty which were put back have all been taken out again.
    EXPECT_EQ(implosion->pool().deactiveList().size(), 0u) << "the same fifty";
}

TEST_F(Slots, AShineRestsTwoSecondsAndTheRingMakesFourQuarterTurns)
{
    const auto motion = scene.add(ItemSlot::getSlotEffect(CharInfo::SS_GRADE));
    const auto books = allOf<RestingFlipbook>(motion);
    const auto &shine = books.at(0), &ring = books.at(1);
    std::set<int> turns;
    int shining = 0, hidden = 0;
    // One round takes 75 frames: about 15 of shine, and 60 of rest, which are two seconds at 30
    // frames a second.
    for (int frame = 0; frame < 75; ++frame, step()) {
        shining += !shine->resting();
        // Angles are rounded to whole degrees, so that errors in the radians cannot make a fifth
        // turn. Both branches are cast to void because their types differ.
        ring->visible ? void(turns.insert(int(std::round(ring->rotation * 180 / M_PI)))) : void(++hidden);
    }
    EXPECT_NEAR(shining, 15, 1);
    EXPECT_THAT(turns, ElementsAre(0, 90, 180, 270));
    EXPECT_NEAR(hidden, 45, 1);
    // Seventeen frames into the second round the ring is seen again, and its angle has gone back
    // from 270 to 0.
    step(17);
    EXPECT_TRUE(ring->visible);
    EXPECT_EQ(ring->rotation, 0);
}

} // namespace
