#pragma once
#include <string>
#include <vector>

// The settings of continues and of the small games inside chapters. A key without a row gives an empty record.

struct ContinueModel {
    int code, chance, price;
};
struct ContinueWorker {
    static ContinueModel getContinue(int code);
};

struct IvtSirenModel {
    int No;
    std::string Code;
    int Round, Base_Score, Touch_Success, Touch_Fail, HPS, Siren_Repeat, Time, Siren_Success, Siren_Fail, Combo_Multiple;
};
struct IvtSirenWorker {
    static IvtSirenModel getScript(const std::string& code);
    static std::vector<std::string> getChars(const std::string& chapter);
};

// What the five kinds of game have in common.
struct IvtGameModel {
    int type = -1;
    std::string resource;
    int time = 0;
    std::string ment;
};
struct IvtGamePressModel : IvtGameModel {
    int pressTime;
};
struct IvtGameSlideModel : IvtGameModel {
    std::string progress;
};
using IvtGameDragModel = IvtGameModel;
struct IvtGameTouchModel : IvtGameModel {
    int count;
};
struct IvtGameClearModel : IvtGameModel {
    double clear;
};

struct IvtGamePressWorker {
    static IvtGamePressModel getGame(int type);
};
struct IvtGameSlideWorker {
    static IvtGameSlideModel getGame(int type);
};
struct IvtGameDragWorker {
    static IvtGameDragModel getGame(int type);
};
struct IvtGameTouchWorker {
    static IvtGameTouchModel getGame(int type);
};
struct IvtGameClearWorker {
    static IvtGameClearModel getGame(int type);
};
