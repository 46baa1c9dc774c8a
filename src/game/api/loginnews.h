#pragma once
#include "game/player/account.h"

// What the server has for the rooms above to show or to keep, as it was sent. It is empty until the login has been answered.
struct LoginNews : AccountRecord<LoginNews> {
    Json::array_t noticeData;  // the notices
    Json::array_t userMsg;     // messages for this player, shown when the main menu opens
    Json::array_t LoadingData; // the banners of the loading screen

    std::vector<std::string> completedTutorials; // `TutorialType` codes; replaced by every profile that lists them
};

inline LoginNews& loginNews() { return LoginNews::getInstance(); }
