/*
 * Plays the game at random and throws a Failure when something is wrong that no player should
 * meet. play() repeats one cycle: find what can be touched, let watch() judge what the last act
 * led to, then act() once more. All chance comes from the dice, and a rough run adds kills and
 * server troubles.
 */
#include "tests/drive/monkey.h"
#include "devserver/world.h"
#include "engine/display/keyboard.h"
#include "game/base/scenes.h"
#include "game/menu/menupagecontroller.h"
#include "game/server/tsmanager.h"
#include "game/ui/popupmanager.h"
#include "tests/drive/holdings.h"
#include "tests/drive/screen.h"

constexpr double LongestWait = 90; // seconds without anything to touch
constexpr int LongestStay = 3000;  // taps on one screen
constexpr double CatchingUp = 2;   // seconds: a ticket comes back on two clocks
constexpr int ActsBetweenKills = 400, CallsBetweenTroubles = 20;
// Calls that carry words of the player's own, and prices that the lobby leaves to the server.
constexpr std::array MayBeRefused{"user/", "coupon/", "friend/", "pvp/resetGameCount/post with -7", "pvp/start/post with -7"};
constexpr std::array Phrases{"a", "lamplighter", "등불지기", "灯台守", "me@morvane.test", "lantern42", "<b>&{0}|%", "  ", "../x"};

void Monkey::beRough()
{
    isRough_ = true;
    game_.server().command(concat("flaky ", CallsBetweenTroubles, ' ', dice_() % 1'000'000));
}

void Monkey::play(int taps)
{
    lastTarget_ = engine::now();
    // Clears what happened before, so that it is not blamed on the first act.
    game_.server().edit([](devserver::World& world) { world.payments = 0, world.refused.clear(); });
    // Only touches of one or two fingers count as taps. Drags, typing, Back and pauses come on
    // top, so there are more acts than taps.
    for (const int last = taps_ + taps; taps_ < last;) {
        if (game_.exitCode() || (isRough_ && dice_() % ActsBetweenKills == 0)) restart();
        const auto targets = screen::targets();
        watch(targets);
        act(targets);
    }
    if (isRough_) game_.server().command("heal");
}

void Monkey::restart()
{
    game_.quit();
    game_.start();
    // A new start sets the game's clock back, and the old time would no longer fit it.
    lastTarget_ = engine::now();
}

void Monkey::watch(const std::vector<Point>& targets)
{
    if (!targets.empty()) lastTarget_ = engine::now();
    if (engine::now() - lastTarget_ > LongestWait * 1000) throw Failure("the player is stuck: nothing answers a touch");

    // exchange() stores the new names and returns the old ones, so the arrival moves only when the
    // screen has changed.
    if (const auto names = screen::names(); std::exchange(screen_, names) != names) arrival_ = taps_;
    if (taps_ - arrival_ > LongestStay) throw Failure("the player is stuck: nothing leads away from here");
    seen_.insert(screen_.begin(), screen_.end());
    // A rough run is checked only for getting stuck.
    if (isRough_) return;
    checkPayments();
    checkDialogs();
    checkHome();
}

void Monkey::checkPayments()
{
    game_.server().edit([this](devserver::World& world) {
        // Both are emptied at each look, so what is found belongs to the one act since the last.
        // Two payments then mean that a single gesture has paid twice.
        const std::string refused = std::exchange(world.refused, {});
        const int payments = std::exchange(world.payments, 0);
        const bool isRight = std::ranges::any_of(MayBeRefused, [&](auto call) { return refused.find(call) != refused.npos; });
        if (!refused.empty() && !isRight) throw Failure("after ", taps_, " taps the server refuses ", refused);
        if (payments > 1) throw Failure("after ", taps_, " taps one gesture has paid ", payments, " times");
    });
}

// Plain messages stay: they may be what tells the player why they are elsewhere. So does the camera's prize when Back leaves its page.
void Monkey::checkDialogs()
{
    constexpr std::string_view Messages[] = {PopupType::NOTI_POPUP, PopupType::STRING_POPUP, PopupType::SYSTEM_SHUTDOWN_POPUP};
    const std::pair here{Navigation::getInstance().currentSceneId, menu().currentMenuPageId()};
    const auto open = popups().all();
    // Places are forgotten only when no dialog is left open.
    if (open.empty()) openedOn_.clear();
    for (const auto& dialog : open) {
        // try_emplace() keeps the place where a dialog was first seen. One that opened on page 4
        // and is still there on page 7 is a failure, unless it is one of the exceptions.
        const auto there = openedOn_.try_emplace(dialog, here).first->second;
        const bool isCameraPrize = there.second == MenuPageInfo::CAMERA_VIEW && dialog->popupType == PopupType::ACQUIRE_SHOPITEM_POPUP;
        if (there == here || isCameraPrize || std::ranges::count(Messages, dialog->popupType)) continue;
        throw Failure("after ", taps_, " taps ", dialog->popupType, " of scene ", there.first, ", page ", there.second, " lies on scene ",
                      here.first, ", page ", here.second);
    }
}

void Monkey::checkHome()
{
    const std::vector<std::string> home{"MainScene", "UserInfoPage"};
    // Also satisfied while a call is under way or once the home screen is left, as the two sides
    // cannot be fairly compared then. Otherwise they have two seconds to agree.
    const auto isSound = [&] { return transport().busy() || screen::names() != home || inStep(game_); };
    if (screen_ == home && !game_.until(isSound, CatchingUp)) throw Failure("after ", taps_, " taps the game is not in step");
}

// Both come down on something. The second is lifted after the first, or within the same frame.
void Monkey::useTwoFingers(const std::vector<Point>& targets)
{
    // The two may be the same spot.
    const Point first = oneOf(targets), second = oneOf(targets);
    game_.rest(second);
    engine::stage().touch(0, Touch::Began, first);
    game_.step();
    engine::stage().touch(0, Touch::Ended, first);
    // With 0 steps the second finger is lifted in the same frame as the first, otherwise up to
    // three frames later.
    game_.step(int(dice_() % 4));
    if (!game_.exitCode()) game_.lift();
    ++taps_;
}

void Monkey::act(const std::vector<Point>& targets)
{
    if (dice_() % 20 == 0 && !targets.empty()) return useTwoFingers(targets);
    // Out of 200: below 30 types if a field has the focus and otherwise taps like the rest up to
    // 164, 15 drag, and 2 press Back, or 10 with a popup open. Nearly all that remain let up to 19
    // frames pass, and only 199 sends the game to the background.
    const unsigned chance = dice_() % 200;
    if (chance < 30 && engine::Keyboard::getInstance().focused()) {
        engine::Keyboard::getInstance().type(oneOf(Phrases));
    } else if (chance < 165) {
        // Below 120 aims at a target, if there is one; from 120 to 164 it may hit nothing at all.
        game_.tap(chance < 120 && !targets.empty() ? oneOf(targets) : anywhere());
        ++taps_;
    } else if (chance < 180) {
        // Drawn in a statement of its own: the order in which arguments are evaluated is not
        // fixed, and the same seed must give the same drag.
        const Point from = anywhere();
        game_.drag(from, anywhere(), 3);
    } else if (chance < (popups().all().empty() ? 182 : 190)) { // or it would spend its evening leaving and starting the game
        game_.back();
    } else if (chance < 199) {
        game_.step(int(dice_() % 20));
    } else {
        game_.background(true);
        // With 0 frames the game goes away and comes back without a step between.
        game_.step(int(dice_() % 2));
        game_.background(false);
    }
}
