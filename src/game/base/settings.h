#pragma once
#include "game/base/prelude.h"

// What differs from one build or installation to the next. The values here suit the stand-in server. "settings.json" in the
// application directory overrides them field by field, and the environment overrides that.
struct Settings : Service<Settings> {
    Settings();

    // The root of the game server and the account server, always with a closing slash. MORVANE_SERVER
    std::string server = "http://127.0.0.1:8470/";
    // Where content is fetched until the version check names another place; below `server` unless set. MORVANE_CDN
    std::string cdn;
    // Pages that the browser opens; below `server` unless set. MORVANE_STORE_PAGE, MORVANE_HELP_SITE
    std::string storePage, helpSite;
    std::string downloadPage; // where a desktop gets its update; the store page unless set. MORVANE_DOWNLOAD_PAGE

    std::string accessToken = "lamplite"; // names this application at the game login. MORVANE_ACCESS_TOKEN
    std::string pushSenderId = "0";       // MORVANE_PUSH_SENDER
    std::string facebookAppId;            // MORVANE_FACEBOOK_APP

    // What the ghost camera sees: a device, a picture or an MP4 film. Unless set, the first device that captures. MORVANE_CAMERA
    std::string camera;
    std::string faceDetector; // the program that finds faces; "FaceDetectorWorker" beside the game unless set. MORVANE_FACE_DETECTOR
};
