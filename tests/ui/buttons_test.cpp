/*
 * Presses real buttons placed in a scene and checks their colour, their events and the registry
 * that hands them out by type. Clicks, bus messages and sounds are noted in one log, so the tests
 * can compare their order as well as their number; reading the log empties it. Buttons are placed
 * at the same spot, so a tap there reaches the one added last. The registry tests add a listener
 * on the shared bus, which hears only buttons connected to it.
 */
#include "game/resources/pictures.h"
#include "game/ui/buttonmanager.h"
#include "game/ui/getcolormatrixfilter.h"
#include "tests/ui/uitest.h"

class ButtonTest : public UiTest {
protected:
    static constexpr Point On{110, 110}, Off{900, 600};

    Ref<BaseButton> place(Ref<BaseButton> button)
    {
        // Attached before the button enters the scene, so this note comes ahead of what a test's
        // own click handler does.
        button->button_click.on(this, [this](const ButtonClickData& click) { note(click.buttonType); });
        return scene.add(at(100, 100, button));
    }
    Ref<BaseButton> place(const ButtonLook& look) { return place(make<BaseButton>(look)); }

    // Compares the filters by value. A filter that is neither the pressed nor the disabled one
    // counts as a tint.
    static std::string tone(const Ref<BaseButton>& button)
    {
        if (!button->filter) return "plain";
        if (*button->filter == GetColorMatrixFilter::pressed()) return "dark";
        return *button->filter == GetColorMatrixFilter::disabled() ? "grey" : "tinted";
    }
};

TEST_F(ButtonTest, SaysItsClickAndThenSoundsEvenIfTheClickRemovedIt)
{
    for (const auto& [look, sound] : {std::pair(OKButton, "Sound_00"), std::pair(CloseButton, "Sound_02")}) {
        // Only the scene owns the button, so removing it inside the click would destroy it unless
        // the click keeps it alive until the sound.
        const std::weak_ptr watched = place(look);
        watched.lock()->button_click.on(this, [this] { scene.removeChildren(); });
        tap(On);
        // The button is gone by now, so this second tap must add nothing to the log.
        tap(On);
        EXPECT_THAT(events(), ElementsAre(look.type, sound));
        EXPECT_TRUE(watched.expired());
    }
}

TEST_F(ButtonTest, APressThatLeavesCountsOnlyIfItComesBack)
{
    const auto button = place(OKButton);
    drag(On, Off);
    EXPECT_THAT(events(), IsEmpty());

    press(On);
    EXPECT_EQ(tone(button), "dark");
    moveTo(Off);
    EXPECT_EQ(tone(button), "plain");
    moveTo(On);
    // Back on the button before the release, so the press counts although it had left.
    release(On);
    EXPECT_THAT(events(), ElementsAre("ok_button", "Sound_00"));
}

TEST_F(ButtonTest, EachFamilyIsDisabledInItsOwnWay)
{
    const auto outcome = [this](const Ref<BaseButton>& button) {
        tap(On);
        return concat(tone(button), events().empty() ? " deaf" : " clicks");
    };
    // The flat family turns the pair round: disable() leaves it working and able() makes it grey
    // and deaf. The second family goes deaf without changing colour.
    const struct {
        ButtonLook look;
        const char *disabled, *abled;
    } cases[] = {
        {ButtonTypeA, "grey deaf", "plain clicks"},
        {ButtonTypeB, "plain deaf", "plain clicks"},
        {FlatStyleButton, "plain clicks", "grey deaf"},
    };
    for (const auto& [look, disabled, abled] : cases) {
        SCOPED_TRACE(look.skin.texture);
        const auto button = place(look);
        button->disable();
        EXPECT_EQ(outcome(button), disabled);
        button->able();
        EXPECT_EQ(outcome(button), abled);
        // Unlike the pair above, btnDisable() and btnEnable() mean the same for all three
        // families.
        button->btnDisable();
        EXPECT_EQ(outcome(button), "grey deaf");
        button->btnEnable();
        EXPECT_EQ(outcome(button), "plain clicks");
        button->remove();
    }
}

TEST_F(ButtonTest, AbleGivesTheSecondFamilyItsOwnSkinAtTheSameSize)
{
    const auto button = place(OKButton.skinned({"main_bt4"}));
    // The other skin is replaced by the family's own, and the bounds must stay 302 by 86.
    button->able();
    EXPECT_EQ(static_cast<Image*>(button->upSkin())->texture, texture("main_bt1"));
    EXPECT_EQ(button->upSkin()->boundsIn(nullptr), (Rect{100, 100, 302, 86}));
}

TEST_F(ButtonTest, DisabledUnderTheFingerItStaysGreyAndSilent)
{
    const auto button = place(CancleButton);
    press(On);
    // Falls between press and release: the release must neither click nor take the grey away
    // again.
    button->disable();
    release(On);
    EXPECT_EQ(tone(button), "grey");
    EXPECT_THAT(events(), IsEmpty());
}

TEST_F(ButtonTest, ADownSkinTakesThePlaceOfDarkeningButADownImageDoesNot)
{
    const auto button = place(ButtonTypeC.with(&ButtonLook::downSkin, "main_bt3"));
    button->buttonTint(Palette::Red);
    EXPECT_EQ(tone(button), "tinted");
    tap(On);
    press(On);
    // The down skin shows the press by itself, so the filter is dropped, and the tint with it.
    EXPECT_EQ(tone(button), "plain");
    EXPECT_TRUE(button->downSkin()->visible);
    release(On);

    // A down image set this way is shown as well as the darkening, and the button takes the width
    // of the new picture.
    button->setImage(texture("bt_checkbox1"), texture("bt_checkbox1_check"));
    press(On);
    EXPECT_EQ(tone(button), "dark");
    EXPECT_TRUE(button->downSkin()->visible);
    EXPECT_EQ(button->width(), texture("bt_checkbox1")->width());
}

TEST_F(ButtonTest, TheBadgeFollowsItsMarkAndSwings)
{
    newMarks().set(NewMark::bMailButton, true);
    const auto button = place(ButtonTypeA.marked(NewMark::bMailButton));
    // Setting a mark that is already set must not add a second badge.
    newMarks().set(NewMark::bMailButton, true);
    const auto images = allOf<Image>(button);
    ASSERT_EQ(images.size(), 2u); // the skin and one badge
    const auto badge = images.back();
    // The badge keeps to the right edge when the width changes.
    button->width(200);
    EXPECT_EQ(badge->boundsIn(button.get()).right(), 200);

    // The badge swings from full to half strength and back in about 63 frames.
    step(31);
    EXPECT_NEAR(badge->alpha, 0.5, 0.01);
    step(32);
    EXPECT_NEAR(badge->alpha, 1, 0.01);
    newMarks().set(NewMark::bMailButton, false);
    EXPECT_FALSE(button->hasNewMark());
}

// The static type is the key under which the registry files the class, and it also names the
// button's clicks.
struct ShopButton : BaseButton {
    static constexpr auto type = ButtonType::SHOP_BUTTON;
    ShopButton() : BaseButton(ButtonTypeA.as(type)) { }
};

class RegistryTest : public ButtonTest {
protected:
    RegistryTest()
    {
        // Marked with "bus" to tell it from the note each placed button makes for itself.
        ButtonBus::getInstance().button_click.on(this, [this](const ButtonClickData& click) { note("bus " + click.buttonType); });
    }
};

TEST_F(RegistryTest, KeepsOneLiveButtonAType)
{
    const auto first = buttons().getButton("ok_button");
    EXPECT_EQ(buttons().getButton("ok_button"), first);
    buttons().removeButton("ok_button");
    // Removing it a second time must do no harm.
    buttons().removeButton("ok_button");
    EXPECT_TRUE(first->ended());

    const auto second = place(buttons().getButton("ok_button"));
    // The scene ends the button without telling the registry, which must then make a new one
    // rather than hand out the old.
    scene.removeChildren(); // as when its page goes
    const auto third = buttons().getButton("ok_button");
    EXPECT_FALSE(third->ended());
    buttons().allRemoeButton();
    EXPECT_TRUE(third->ended());
}

TEST_F(RegistryTest, IsOpenToLaterRooms)
{
    // An unknown type gives null and one line in the log, until a class is added for it.
    EXPECT_EQ(buttons().getButton("shop_button"), nullptr);
    EXPECT_EQ(log.count("shop_button"), 1);

    buttons().add<ShopButton>();
    place(buttons().getButton<ShopButton>());
    tap(On);
    // The bus hears the click before the listener added on placing, and the sound comes last.
    EXPECT_THAT(events(), ElementsAre("bus shop_button", "shop_button", "Sound_00"));
}

TEST_F(RegistryTest, OnlyItsOwnButtonsAndThosePutOnTheBusAreHeardThere)
{
    place(OKButton);
    tap(On);
    EXPECT_THAT(events(), ElementsAre("ok_button", "Sound_00"));

    // Renamed after the registry made it, so its click no longer matches its own type and stays
    // off the bus.
    place(buttons().getButton("cancle_button"))->data.buttonType = "another";
    tap(On);
    EXPECT_THAT(events(), ElementsAre("another", "Sound_00"));

    // A button made by hand is heard on the bus once it is put there explicitly.
    place(onBus(make<BaseButton>(OKButton)));
    tap(On);
    EXPECT_THAT(events(), ElementsAre("bus ok_button", "ok_button", "Sound_00"));
}
