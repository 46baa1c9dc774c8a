/*
 * Plays the dialogs that reveal what was drawn and measures them frame by frame. A reveal is
 * opened with cards or items, stepped until its buttons can be pressed, and the frames of its
 * sound, its results and its buttons are compared with fixed numbers. Any change in timing, places
 * or the order of drawing therefore shows up here. The last test defines two looks of its own to
 * show that a new reveal needs nothing but a description.
 */
#include "game/cards/itemslot.h"
#include "game/shop/reveal/onemorechancebutton.h"
#include "game/shop/reveal/shopgachacharcontainer.h"
#include "game/shop/reveal/shopreveals.h"
#include "tests/shop/shoptest.h"

using testing::ElementsAre, testing::IsEmpty;

constexpr int GradeA = 11, GradeS = 12, Unknown = 9999; // of the table of characters

class Reveals : public ShopTest {
protected:
    void SetUp() override { play("home"); }

    static std::vector<Card> cards(size_t count, int tableId = GradeS)
    {
        const Card card = make<CharData>();
        card->charInfoDataId = tableId;
        // Every entry is the same card, which is enough where only number and grade matter.
        return std::vector(count, card);
    }
    static std::vector<Item> items(size_t count) { return std::vector(count, make<ItemInvenData>()); }

    static Ref<RevealPopup> open(const std::string& type, size_t results)
    {
        // The cast is not checked, so the type must name a reveal. The end of that name then
        // decides whether it is filled with items or with cards.
        const auto reveal = std::static_pointer_cast<RevealPopup>(popups().getPopup(type));
        type.ends_with("item_popup") ? reveal->setItem(items(results)) : reveal->setChar(cards(results));
        reveal->offerOneMore(ShopDataManager::getInstance()[1], "");
        return reveal;
    }

    // The frames in which things happen, until OK can be pressed.
    struct Timeline {
        std::vector<int> sounds, results;
        int motionGone = 0, buttonsLive = 0;
    };
    Timeline watch(const RevealPopup& reveal, const std::string& sound = "Sound_9")
    {
        Timeline seen;
        // Earlier reveals of the same test may have played this sound too, so only what comes on
        // top of them counts.
        const int heardBefore = game.log.count(sound);
        // Gives up after 199 frames. A `buttonsLive` of 0 then says that the buttons never came.
        for (int frame = 1; frame < 200 && !seen.buttonsLive; ++frame) {
            game.step();
            // Growing the list fills the new places with the present frame: with one result since
            // frame 83 and a second at 86 it reads 83, 86. Several in one frame would repeat its
            // number.
            seen.sounds.resize(game.log.count(sound) - heardBefore, frame);
            seen.results.resize(within<PossessionSlot>(reveal).size(), frame);
            if (!seen.motionGone && within<GetShopItemMotion>(reveal).empty()) seen.motionGone = frame;
            if (std::ranges::any_of(within<BaseButton>(reveal), &BaseButton::touchable)) seen.buttonsLive = frame;
        }
        return seen;
    }
};

TEST_F(Reveals, EachKeepsItsTimesAndPlaces)
{
    // One every three frames from 83 to 110, and the eleventh nine frames after the tenth.
    const std::vector<int> eleven{83, 86, 89, 92, 95, 98, 101, 104, 107, 110, 119};
    struct Case {
        const char *type, *sound;
        int soundFrame, motionGone;
        std::vector<int> results;
        int buttonsLive;
        Point last, ok;
    };
    const Case cases[] = {
        {"shop_get_n_char_popup", "Sound_97", 64, 77, {77}, 85, {539, 126}, {648, 563}},
        {"shop_get_s_char_popup", "Sound_95", 64, 77, {77}, 85, {539, 126}, {648, 538}},
        {"shop_get_vs_char_popup", "Sound_96", 70, 93, eleven, 133, {975, 313}, {650, 618}},
        {"shop_get_n_item_popup", "Sound_94", 68, 90, {90}, 98, {575, 230}, {648, 515}},
        {"shop_get_s_item_popup", "Sound_92", 66, 90, {90}, 98, {575, 230}, {648, 515}},
        {"shop_get_vs_item_popup", "Sound_93", 66, 90, eleven, 133, {1007, 315}, {648, 574}},
    };
    for (const Case& expected : cases) {
        SCOPED_TRACE(expected.type);
        // Twelve results are more than any of them has places for. The surplus must be left out,
        // down to a single one where only one is shown.
        const auto reveal = open(expected.type, 12);
        const Timeline seen = watch(*reveal, expected.sound);
        EXPECT_THAT(seen.sounds, ElementsAre(expected.soundFrame));
        EXPECT_EQ(seen.motionGone, expected.motionGone);
        EXPECT_EQ(seen.results, expected.results);
        EXPECT_NEAR(seen.buttonsLive, expected.buttonsLive, 1);
        EXPECT_EQ(reveal->children().back()->toStage({}), expected.last);
        // The list runs from the topmost down, so its last button is the one drawn lowest.
        EXPECT_EQ(within<BaseButton>(*reveal).back()->toStage({}), expected.ok);
        play("press ok_button\nexpect no popup");
    }
}

TEST_F(Reveals, TheButtonsFollowTheLastOfAShortList)
{
    auto reveal = popups().getPopup<ShopVSpecialGetPopup>();
    // The gap is passed over and costs no time: the second card comes at 86, three frames after
    // the first. The buttons follow the last card by 14 frames, as they do after a full eleven,
    // 119 to 133.
    reveal->setChar({cards(1)[0], nullptr, cards(1)[0]});
    Timeline seen = watch(*reveal);
    EXPECT_THAT(seen.results, ElementsAre(83, 86));
    EXPECT_NEAR(seen.buttonsLive, 100, 1);
    reveal->close();

    // With nothing to show there are no results, but the buttons must still come or the dialog
    // could not be closed.
    seen = watch(*open(PopupType::SHOP_GET_VS_ITEM_POPUP, 0));
    EXPECT_THAT(seen.results, IsEmpty());
    EXPECT_NEAR(seen.buttonsLive, 91, 1);
}

TEST_F(Reveals, CardsSparkleOnceTheEleventhHasSetOutAndNeverAlone)
{
    const auto rows = [](const RevealPopup& reveal) {
        std::set<int> reached;
        // A set, so a single number means that all sparkles stand at the same row.
        for (const auto* sparkle : within<GradeMotion>(reveal)) reached.insert(sparkle->keyframes.nextRow());
        return reached;
    };
    auto reveal = open(PopupType::SHOP_GET_VS_CHAR_POPUP, 11);
    // The frame in which the eleventh card appears. Until then every sparkle waits at its first
    // row, and one frame later all have moved on.
    game.step(119);
    EXPECT_THAT(rows(*reveal), ElementsAre(1));
    game.step();
    EXPECT_THAT(rows(*reveal), ElementsAre(2));
    reveal->close();

    reveal = open(PopupType::SHOP_GET_S_CHAR_POPUP, 1);
    // Well past frame 77, when the single card appears, and its sparkle still has not moved.
    game.step(100);
    EXPECT_THAT(rows(*reveal), ElementsAre(1));
}

TEST_F(Reveals, TheFrameIsGildedFromGradeS)
{
    // An id that the table does not know gets the plain frame and an empty name rather than an
    // error.
    const std::tuple<int, const char*, const char*, uint32_t> cases[] = {
        {GradeA, "img_card_bg_nor", "Odile the Medium", 0xD6CAB8},
        {GradeS, "img_card_bg_special", "Odile the Medium", 0xCFA972},
        {Unknown, "img_card_bg_nor", "", 0xD6CAB8},
    };
    for (const auto& [tableId, frame, name, colour] : cases) {
        const auto framed = engine::stage().root->add(make<ShopGachaCharContainer>(cards(1, tableId)[0]));
        const Text* caption = within<Text>(*framed).back();
        EXPECT_EQ(picturesOn(*framed, {"img_card_bg_nor", "img_card_bg_special"}), frame);
        EXPECT_EQ(std::pair(caption->text(), caption->style.colour), std::pair(std::string(name), colour));
        framed->remove();
    }
}

// A look is a template argument of its dialog, so it has to be a constant. What a row does not
// mention keeps its default, such as having no sound.
constexpr RevealLook DroppedGift{.type = "gift",
                                 .motion = NormalGetCharMotion,
                                 .places = ShopReveals::OneCard,
                                 .landing = RevealLook::DropsOnItself,
                                 .landingSeconds = 0.1,
                                 .buttons = {489, 538, 543}};
constexpr RevealLook SilentGifts{.type = "gifts",
                                 .motion = SpecialGetItemMotion,
                                 .floor = RevealLook::Strip,
                                 .places = ShopReveals::ElevenItems,
                                 .endScale = 0.8,
                                 .buttons = {489, 485, 554},
                                 .okAtOnce = true};

TEST_F(Reveals, AnotherRoomAddsItsOwnByARow)
{
    const auto gift = popups().getExceptionPopup<Reveal<DroppedGift>>();
    gift->setChar(cards(1));
    game.step(77);
    // The card and its double that drops onto it. The landing takes 0.1 seconds, three frames at
    // 30 a second, so four frames later the double is gone.
    EXPECT_EQ(within<ShopGachaCharContainer>(*gift).size(), 2u);
    game.step(4);
    EXPECT_EQ(within<ShopGachaCharContainer>(*gift).size(), 1u);
    // Nothing offered another one here, so the button for it must be absent.
    play("until button ok_button\nexpect no button one_more_buy_button\npress ok_button\nexpect no popup");

    const int heard = game.log.count("Sound_9");
    const auto gifts = popups().getExceptionPopup<Reveal<SilentGifts>>();
    gifts->setItem(items(11));
    // The built-in reveals of eleven keep their buttons back until about frame 133. With
    // `okAtOnce` a tap closes this one already now.
    game.step(100);
    EXPECT_EQ(game.log.count("Sound_9"), heard);
    EXPECT_EQ(within<ItemSlot>(*gifts).back()->scaleX, 0.8);
    EXPECT_EQ(picturesOn(*gifts, {"txt_bg"}), "txt_bg");
    play("tap 640 520\nexpect no popup");
}
