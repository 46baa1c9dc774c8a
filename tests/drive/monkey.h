#pragma once
#include "game/ui/basegpupopup.h"
#include "tests/drive/game.h"
#include <random>

// Random hands: taps, mostly on what answers them, with second fingers, drags, typing and back keys in between. They start the game again
// when it has ended. It fails if they are stuck, if one gesture pays twice or for something that the server refuses, if a dialog outlasts
// its screen, and if they find the home page at rest and the game not in step with the server.
class Monkey {
public:
    Monkey(Game& game, unsigned seed) : game_(game), dice_(seed) { }

    // From now on the game is killed now and then, and the server misbehaves on one call in twenty. Of that, only a way on is asked.
    void beRough();
    void play(int taps);
    const std::set<std::string>& seen() const { return seen_; } // scenes, pages and dialogs

private:
    void restart();
    void watch(const std::vector<Point>& targets);
    void checkHome();
    void checkDialogs();
    void checkPayments();
    void act(const std::vector<Point>& targets);
    void useTwoFingers(const std::vector<Point>& targets);
    Point anywhere() { return {double(dice_() % 1280), double(dice_() % 720)}; }
    const auto& oneOf(const auto& list) { return list[dice_() % list.size()]; }

    Game& game_;
    std::mt19937 dice_;
    bool isRough_ = false;
    int taps_ = 0, arrival_ = 0; // those that it had made when the screen last changed
    double lastTarget_ = 0;
    std::vector<std::string> screen_;
    std::set<std::string> seen_;
    std::map<std::weak_ptr<BaseGpuPopup>, std::pair<int, int>, std::owner_less<>> openedOn_; // a scene and a page
};
