#pragma once
#include "game/base/prelude.h"

// What the menus read from the guide tables. A code without a row gives an empty record, unless the result is optional.

// A collectible illustration.
struct KeycutModel {
    int index;
    std::string code;
    std::string resource; // the locked picture; the open one ends in "_2"
    std::string title;    // its number and its name, joined by "_"
    std::string info;
};
struct KeycutWorker {
    static std::vector<KeycutModel> getKeycuts();
    static KeycutModel getKeycut(const std::string& code);
    static int getKeyCutObtainNum(const std::function<bool(const std::string& code)>& obtained);
};

// What the camera draws into a photo for a ghost's card.
struct GhostModel {
    int Idx;
    std::string Code; // the card's table id
    std::string File;
    std::vector<std::string> FileArr; // pictures to pick from; the number after "_" tells where each is placed
    int ChapterNo;
    std::vector<std::string> TypeArr;
    std::string Type;
};
class GhostWorker : public Service<GhostWorker> {
public:
    GhostModel getGhost(const std::string& code);
    GhostModel getGhostByIdx(int idx) { return getGhost(concat(idx)); }
    const std::optional<GhostModel>& currentCapturedGhost() const { return captured_; } // the last one asked for
    int length() const;

private:
    std::optional<GhostModel> captured_;
};

// A mission of the storybook.
struct StorybookModel {
    std::string Code, Content;
    int Category; // 0 daily, 1 weekly, 2 a link of a chain
    int Icon, List, List_No, Equal, Objective;
    int Value; // the goal
    int Character;
    int RewardList, RewardValue; // a kind of reward and its amount
    int Connection;              // -1 for the first of a chain
    int ConnectionNo;            // the chain's last mission, -1 for none
    int ConnectionParent;        // the chain's first mission
};
struct StorybookWorker {
    static std::vector<StorybookModel> getStorybooks(); // the server knows a mission by its place in this list
    static StorybookModel getStorybook(const std::string& code);
};

// One step of a tutorial that leads the player by the hand.
struct TutorialModel {
    std::string code;
    std::string object_code; // what the step is tied to
    int block;               // a `TutorialStep`
    int spotX, spotY, spotWidth, spotHeight, textX, textY;
    int textTail;     // 0 none, 1 left, 2 right, 3 top, 4 bottom
    std::string link; // the next step; "none" or empty for the last
    std::string text;
};
namespace TutorialStep {
enum { Skipped, TapThrough, TapAnywhere, Caption, Last, Speaker }; // the two kinds of tap have a spotlight
}

// One of the pages with which a screen explains itself once.
struct SystemTutorialModel {
    int code, type, boxType, pos_x, pos_y;
    std::string image; // "0" for none
    std::string title, description;
};
struct TutorialWorker {
    static TutorialModel getTutorial(const std::string& code);
    static std::optional<TutorialModel> getTutorialByObjectCode(const std::string& code);
    static std::vector<SystemTutorialModel> getSystemTutorialByType(int type);
    static SystemTutorialModel getSystemTutorial(const std::string& code);
};
