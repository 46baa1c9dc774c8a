/*
 * Tests the popup queue, the dialogs that go through it and the helpers that open them. The oldest
 * popup in the queue is the current one, while the newest lies on top of the others, so
 * currentPopup() and top() often differ. Clicks go through the stage at the button's place, so
 * they also show that nothing lies above it. Callbacks and sounds are noted in one list, which
 * makes the order of answer, closing and sound part of what is tested.
 */
#include "engine/system/lifecycle.h"
#include "game/base/dialogs.h"
#include "game/player/playerdatamanager.h"
#include "game/ui/askpopupwrapper.h"
#include "game/ui/globalmethod.h"
#include "game/ui/popupmanager.h"
#include "tests/ui/uitest.h"

using testing::Contains;

class PopupTest : public UiTest {
protected:
    void click(const Ref<DisplayObject>& popup, const std::string& type = "ok_button") { tap(*buttonOf(popup, type)); }
    // Takes the last popup in the order of the display tree, so at least one has to be open.
    static Ref<BaseGpuPopup> top() { return allOf<BaseGpuPopup>(engine::stage().root).back(); }
    static size_t openCount() { return allOf<BaseGpuPopup>(engine::stage().root).size(); }
    // True while anybody holds the key, so it takes the last hold to go before this turns false.
    static bool backKeyBlocked() { return gameInfo().IS_BLOCK_HARDWARE_BACK.held(); }
};

// A plain popup that counts its showOn() calls and opens up the frame's members to the tests. Its
// type is the name under which the manager finds it.
struct Sheet : GpuPopupTypeA {
    static constexpr auto type = "sheet";
    void init() override { setBg(920, 350); }
    void showOn() override { ++promotions; }
    using GpuPopupTypeA::attachContainer, GpuPopupTypeA::popupContainer_;
    int promotions = 0;
};

TEST_F(PopupTest, TheOldestIsCurrentAndTheNewestOnTop)
{
    const auto first = popups().getPopup<Sheet>(), second = popups().getPopup<Sheet>(), third = popups().getPopup<Sheet>();
    const auto fourth = popups().getPopup<Sheet>();
    EXPECT_EQ(popups().currentPopup(), first);
    EXPECT_EQ(top(), fourth);

    third->close();
    popups().getExceptionPopup<Sheet>()->close();
    EXPECT_EQ(popups().currentPopup(), first);
    // Neither opening as the first nor the closing of one further back counts as a promotion.
    EXPECT_EQ(first->promotions + second->promotions, 0);

    // Moves the fourth up to directly behind the current one, so the order is now first, fourth,
    // second.
    popups().statackQueue(fourth);
    for (const auto& next : {fourth, second}) {
        popups().removeCurrentPopup();
        EXPECT_EQ(popups().currentPopup(), next);
        EXPECT_EQ(next->promotions, 1);
    }
    // The second is still open, but nobody waits behind it.
    EXPECT_FALSE(popups().isQueuePopup());
    popups().removeCurrentPopup();
    // Nothing is left by now; removing from an empty queue does no harm.
    popups().removeCurrentPopup();
    EXPECT_FALSE(popups().isActivePopup());
}

TEST_F(PopupTest, RemovingByTypeEndsOnlyTheOldestOfIt)
{
    const auto sheet = popups().getPopup<Sheet>();
    const auto older = popups().getPopup<StringSimplePopup>(), newer = popups().getPopup<StringSimplePopup>();
    older->returnPopup(noting("completed"));
    // The first name ends the older message. The other two match nothing that is open and must
    // leave the rest alone.
    for (const auto* type : {"stringPopup", "noti_popup", ""}) popups().removePopup(type);
    EXPECT_TRUE(older->ended());
    EXPECT_EQ(openCount(), 2u);
    EXPECT_EQ(popups().currentPopup(), sheet);
    // Removal by type drops the return function, whereas removeCurrentPopup() would have run it
    // for a message.
    EXPECT_THAT(events(), IsEmpty());
}

TEST_F(PopupTest, OneThatItsOpenerMadeIsFoundByItsTypeToo)
{
    const auto message = make<StringSimplePopup>();
    // A popup that does not come from getPopup() needs its init() called by the opener before it
    // is shown.
    message->init();
    popups().show(message);
    EXPECT_EQ(popups().currentPopup(), message);
    popups().removePopup(PopupType::STRING_POPUP);
    EXPECT_TRUE(message->ended());
}

TEST_F(PopupTest, ATypeIsUnknownUntilARoomAddsIt)
{
    // Asking by name needs the type to have been added; the templated form used in the other tests
    // does not. An unknown name gives null, one line in the log and no entry in the queue.
    EXPECT_EQ(popups().getPopup("sheet"), nullptr);
    EXPECT_EQ(log.count("sheet"), 1);
    EXPECT_EQ(popups().getExceptionPopup("confirm_popup"), nullptr);
    EXPECT_EQ(openCount(), 0u);
    EXPECT_FALSE(popups().isActivePopup());

    popups().add<Sheet>();
    EXPECT_EQ(popups().getPopup("sheet")->popupType, "sheet");
}

TEST_F(PopupTest, OneThatClosesWhileItIsBuiltDoesNotBlockTheQueue)
{
    // Closes before getPopup() has returned. If it stayed in the queue after that, it would be
    // current for good and hold up those behind it.
    struct Hasty : Sheet {
        void init() override { close(); }
    };
    popups().getPopup<Hasty>();
    EXPECT_FALSE(popups().isActivePopup());
}

TEST_F(PopupTest, TheFrameGrowsIntoTheMiddleAndKeepsTouchesFromTheScreen)
{
    scene.add(make<BaseButton>(OKButton));
    const auto sheet = popups().getPopup<Sheet>();
    // 0.9 is the scale the frame grows from, and 100 is how far down in the frame the child goes.
    const auto child = sheet->attachContainer(make<Quad>(10, 10), 0.9, 100);
    EXPECT_EQ(sheet->popupContainer_->alpha, 0);
    EXPECT_EQ(sheet->popupContainer_->scaleX, 0.9);
    wait(0.34);
    EXPECT_EQ(sheet->popupContainer_->alpha, 1);
    // In the middle of 1280 by 720: (1280 - 920) / 2 = 180 and (720 - 350) / 2 = 185. The child
    // then lies at 185 + 100 = 285.
    EXPECT_EQ(sheet->popupContainer_->boundsIn(nullptr), (Rect{180, 185, 920, 350}));
    EXPECT_EQ(child->toStage({}), (Point{180, 285}));

    // The button at the corner of the scene would sound if this tap reached it. The close button
    // does nothing either until it has been made usable.
    tap(20, 20);
    click(sheet, "close_button");
    EXPECT_THAT(events(), IsEmpty());
    sheet->usableCloseButton(true);
    click(sheet, "close_button");
    EXPECT_TRUE(sheet->ended());

    // This sheet has had no init(), so it leaves the quad with the parent it has.
    EXPECT_EQ(make<Sheet>()->attachContainer(scene.add(make<Quad>(1, 1)), 5, 5)->parent(), &scene);
}

// Tries seven dialogs with five endings, each alone and behind another. However it ends, closed
// must come exactly once, the queue must have let go by then, and nothing may keep the dialog
// alive.
TEST_F(PopupTest, EveryDialogSurvivesEveryEndAndItsOpenerGoesOnOnce)
{
    using Popup = const Ref<BaseGpuPopup>&;
    const std::map<std::string, std::function<void(Popup)>> endings{
        {"twice", [](Popup popup) { popup->close(), popup->close(), popup->remove(); }},
        {"inside its click",
         [this](Popup popup) {
             // Handlers on the popup's own signals get a raw pointer. A Ref held there would keep
             // the popup alive and fail the check that it has expired.
             popup->button_click.on(popup.get(), &BaseGpuPopup::close);
             buttonOf(popup, "ok_button")->button_click.on(popup.get(), &BaseGpuPopup::close);
             click(popup);
         }},
        {"as it leaves the stage",
         [](Popup popup) {
             popup->removedFromStage.on(popup.get(), &BaseGpuPopup::close);
             popup->close();
         }},
        {"with its layer", [this](Popup popup) { popup->parent() == &root ? popup->remove() : popup->parent()->remove(); }},
        {"in the background",
         [this](Popup popup) {
             const Point ok = buttonOf(popup, "ok_button")->boundsIn(nullptr).centre();
             press(ok);
             // The game goes into the background between press and release, so the release must
             // not count as a click. The closing that follows has to work while the scheduler
             // stands still.
             engine::Lifecycle::getInstance().deactivate.emit();
             const Hold hidden = stage.hideRoot.hold(), stopped = engine::Scheduler::getInstance().stop.hold();
             release(ok);
             step();
             EXPECT_FALSE(popup->ended());
             popup->close();
         }},
    };
    for (const auto* type : {"noti_popup", "stringPopup", "noti_system_gift_popup", "ask_nextstep_popup", "ask_nextstep_title_popup",
                             "system_shutdown_popup", "alert_noti_popup"})
        for (const auto& [how, end] : endings)
            for (const bool waiting : {false, true}) {
                SCOPED_TRACE(concat(type, " ", how, waiting ? " behind another" : ""));
                // The view still points at the container of the last round. The popup in front
                // goes on the real layer, and the tested one gets a container of its own that can
                // be removed without the other.
                popups().view = layers().popupSprite;
                const auto before = waiting ? popups().getPopup<NotiPopup>() : nullptr;
                popups().view = layers().popupSprite->add(make<Container>());
                auto popup = popups().getPopup(type);
                const std::weak_ptr watched = popup;
                int wentOn = 0;
                popup->closed.on(this, [&] {
                    ++wentOn;
                    EXPECT_EQ(popups().currentPopup(), before);
                    // Closing again from inside closed must not start it over. The lock also needs
                    // the popup to be still alive at this point.
                    watched.lock()->close();
                });
                // The test gives up its own reference here, so expired() below tells whether
                // anybody else has kept one.
                end(std::exchange(popup, nullptr));
                step();
                EXPECT_EQ(wentOn, 1);
                EXPECT_TRUE(watched.expired());
                EXPECT_FALSE(popups().isQueuePopup());
                if (before) before->close();
            }
}

TEST_F(PopupTest, TwoDialogsNeverShareAButton)
{
    for (const auto* type : {"ask_nextstep_title_popup", "alert_noti_popup", "ask_nextstep_popup"}) {
        const auto lower = popups().getPopup(type);
        // A display object has one parent at a time, so a shared button would have moved to the
        // second dialog and gone with it.
        popups().getPopup(type)->close();
        // The titled question stays open after its ok, so its close button is used instead.
        click(lower, lower->popupType == AskNextStepTitlePopup::type ? "close_button" : "ok_button");
        EXPECT_TRUE(lower->ended()) << type;
    }
}

TEST_F(PopupTest, ANoticeReturnsAfterOkOnlyAndAMessageEitherWay)
{
    // The function must find the queue already empty, or an opener that asks for the next popup
    // would have it wait behind this one.
    const Callback<> next{this, [this] { note(popups().isActivePopup() ? "too early" : "next"); }};
    popups().getPopup<NotiPopup>()->setReturnFunction(next);
    EXPECT_THAT(wordsIn(top()), ElementsAre(buttonText(61), popupText(25), buttonText(8)));
    popups().removeCurrentPopup();
    // A notice that is merely removed does not go on; a message does, as the last case below
    // shows.
    EXPECT_THAT(events(), IsEmpty());

    popups().getPopup<NotiPopup>()->setReturnFunction(next);
    click(top());
    popups().getPopup<StringSimplePopup>()->returnPopup(next);
    click(top());
    popups().getPopup<StringSimplePopup>()->returnPopup(next);
    popups().removeCurrentPopup();
    EXPECT_THAT(events(), ElementsAre("next", "Sound_00", "next", "Sound_00", "next"));
}

TEST_F(PopupTest, AMessageKeepsItsTitleUnlessGivenOne)
{
    popups().showMessagePopup("Fog.");
    EXPECT_THAT(wordsIn(top()), ElementsAre(buttonText(61), "Fog.", buttonText(8)));
    popups().showMessagePopup("Fog.", "Weather");
    EXPECT_THAT(wordsIn(top()), ElementsAre("Weather", "Fog.", buttonText(8)));
}

TEST_F(PopupTest, AQuestionRunsTheAnswerThatWasGiven)
{
    const auto ask = [this] {
        const auto question = popups().getPopup<AskNextStepPopup>();
        // Only ok raises button_click, and it does so ahead of the answer. A plain close() runs
        // neither answer.
        question->setFunction(noting("yes"), noting("no"));
        question->button_click.on(this, noting("click"));
        question->closed.on(noting("closed"));
        return question;
    };
    click(ask());
    EXPECT_THAT(events(), ElementsAre("click", "yes", "closed", "Sound_00"));
    click(ask(), "cancle_button");
    EXPECT_THAT(events(), ElementsAre("no", "closed", "Sound_00"));
    ask()->close();
    EXPECT_THAT(events(), ElementsAre("closed"));

    // The popup goes while its click is still being handled. The answer is run all the same, after
    // closed instead of before it.
    ask()->button_click.on(&popups(), &PopupManager::removeCurrentPopup);
    click(top());
    EXPECT_THAT(events(), ElementsAre("click", "closed", "yes", "Sound_00"));
}

TEST_F(PopupTest, WhatAnAnswerOpensIsCurrentOnceTheQuestionHasGone)
{
    // The answer runs before the question has closed, so for a moment both are open and the
    // message has to move up by itself.
    click(askPopupNormal("Go on?", {this, [] { popups().showMessagePopup("Done."); }}));
    EXPECT_EQ(popups().currentPopup()->popupType, "stringPopup");
    EXPECT_EQ(openCount(), 1u);
}

TEST_F(PopupTest, ABlockingQuestionHoldsTheBackKeyAndOnlyItsOwnHoldOnIt)
{
    const auto beneath = popups().getPopup<Sheet>();
    Hold serverCall;
    // With false there is no cancel button, which leaves ok alone in the middle at 640. The answer
    // takes a hold of its own, as a call to the server would.
    const auto question = askPopup("Sign in again.", {this, [&] { note("ok"), serverCall = blockBackKey(); }}, false);
    wait(0.5);
    EXPECT_TRUE(backKeyBlocked());
    // The sheet beneath is in the queue, so the question must be outside it, or one of the two
    // would be waiting.
    EXPECT_FALSE(popups().isQueuePopup());
    EXPECT_THAT(wordsIn(question), ElementsAre(embedText(18), "Sign in again.", buttonText(8)));

    const Point ok = buttonOf(question, "ok_button")->boundsIn(nullptr).centre();
    EXPECT_EQ(ok.x, 640);
    // The point was taken beforehand, so the second press falls on the same spot whatever has
    // become of the button. It must not answer again.
    for (int quickly = 0; quickly < 2; ++quickly) press(ok), release(ok);
    EXPECT_THAT(events(), ElementsAre("ok", "Sound_00"));
    // The question's hold has gone with it, and the key now stays blocked by the other one alone.
    EXPECT_TRUE(backKeyBlocked());
    serverCall = {};
    EXPECT_FALSE(backKeyBlocked());
    EXPECT_EQ(popups().currentPopup(), beneath);
}

TEST_F(PopupTest, AQuestionStillActsAfterTheGameWasInTheBackground)
{
    dialogs().ask("Go on?", noting("ok"), true);
    const auto layer = layers().popupSprite;
    // Taking the layer off and putting it back must not end the question, unlike remove() on a
    // layer, which does.
    layer->detach();
    root.add(layer);
    EXPECT_TRUE(backKeyBlocked());
    click(top());
    EXPECT_THAT(events(), ElementsAre("ok", "Sound_00"));
    EXPECT_FALSE(backKeyBlocked());
}

TEST_F(PopupTest, ATitledQuestionLeavesClosingToItsOpener)
{
    const auto question = popups().getPopup<AskNextStepTitlePopup>();
    question->button_click.on(this, noting("click"));
    click(question);
    EXPECT_THAT(events(), ElementsAre("click", "Sound_00"));
    EXPECT_FALSE(question->ended());
}

TEST_F(PopupTest, TheShutdownStandsAboveTheSpinnerAndOnlyItsOkEndsTheGame)
{
    // Covers the stage with something that takes touches, so the ok further down works only if the
    // dialog lies above it.
    layers().spinnerSprite->add(touchArea(1280, 720));
    // Without words of its own it shows the standard text.
    dialogs().shutDown("");
    EXPECT_THAT(wordsIn(top()), Contains(errorText(24)));
    // Removal is not consent: the game ends by the button only.
    popups().removeCurrentPopup();
    EXPECT_EQ(loop.exitCode(), std::nullopt);

    dialogs().shutDown("Back at six.");
    EXPECT_THAT(wordsIn(top()), Contains("Back at six."));
    click(top());
    EXPECT_EQ(loop.exitCode(), 0);
}

TEST_F(PopupTest, TheServersAlertShowsMarkupAndEndsTheGame)
{
    popups().getPopup<AlertNoticePopup>()->text("<font color='#FF0000'>Closed</font><br>today");
    EXPECT_THAT(wordsIn(top()), Contains("Closed\ntoday"));
    click(top());
    EXPECT_EQ(loop.exitCode(), 0);
}

// Gives the invitation's type to a plain question, so that it can be added and asked for by that
// name.
struct Invitation : AskNextStepPopup {
    static constexpr auto type = PopupType::INDUCE_JOIN_POPUP;
};

TEST_F(PopupTest, TheLowerRoomsAreAnswered)
{
    dialogs().notice("", noting("notice"));
    EXPECT_THAT(wordsIn(top()), Contains(popupText(25)));
    dialogs().message("Offline.", noting("message"));
    popups().removeCurrentPopup();
    popups().removeCurrentPopup();
    // Opened through dialogs(), the notice goes on even when it is only removed. A function set
    // directly on the popup would not have run.
    EXPECT_THAT(events(), ElementsAre("notice", "message"));
    dialogs().warning("Offline.", noting("warning"));
    EXPECT_TRUE(backKeyBlocked());
    click(top());
    EXPECT_THAT(events(), ElementsAre("warning", "Sound_00"));

    // The type has not been added yet, so nothing opens and the function is dropped.
    dialogs().induceJoin("Join us.", noting("nobody has added it"));
    popups().add<Invitation>();
    dialogs().induceJoin("Join us.", noting("join"));
    click(top());
    EXPECT_THAT(events(), ElementsAre("join", "Sound_00"));

    dialogs().gift({"First", "For you.", 4, 10});
    // Set a second time, the data replaces the first; no word of the earlier gift may remain.
    std::static_pointer_cast<NotiSystemGiftPopup>(top())->setData("Second", "For you.", 7, 5000);
    EXPECT_THAT(wordsIn(top()), ElementsAre("Second", "For you.", buttonText(8), "5,000"));
}

TEST_F(PopupTest, AShortageOffersTheRightTabOfTheShop)
{
    MenuUIEvent::getInstance().open_shop.on(this, [this](int tab) { note(concat("shop ", tab)); });
    player().userData.cash(3);
    // Exactly enough is enough, and a check that passes opens nothing.
    EXPECT_TRUE(checkCash(3));
    EXPECT_TRUE(checkCoin(0));
    EXPECT_EQ(openCount(), 0u);

    // The function given here runs only if the player agrees to go to the shop, so after cancel
    // there is just the sound.
    EXPECT_FALSE(checkCash(4, noting("leaving")));
    click(top(), "cancle_button");
    EXPECT_THAT(events(), ElementsAre("Sound_00"));

    EXPECT_FALSE(checkCash(4, noting("leaving")));
    EXPECT_THAT(wordsIn(top()), Contains(menuText(76)));
    click(top());
    EXPECT_FALSE(checkCoin(1));
    EXPECT_THAT(wordsIn(top()), Contains(menuText(52) + "\n" + menuText(11)));
    EXPECT_FALSE(backKeyBlocked());
    click(top());
    // The caller's function comes before the shop opens. Cash leads to tab 1 and coins to tab 3,
    // also where no function was given.
    EXPECT_THAT(events(), ElementsAre("leaving", "shop 1", "Sound_00", "shop 3", "Sound_00"));
}
