/*
 * Settles the settings once, at construction: a built-in value gives way to the file's field, and
 * that to an environment variable. The order of the reads matters, because later defaults are
 * built from values settled earlier.
 */
#include "game/base/settings.h"
#include "engine/system/files.h"

Settings::Settings()
{
    const auto text = engine::readFile(engine::Files::getInstance().application / "settings.json");
    // A missing file counts as an empty object, so it causes no warning.
    const Json file = json::parse(text.value_or("{}"));
    if (!file.is_object()) logWarning("Settings", "settings.json is damaged and is left out");

    const auto read = [&file](std::string& setting, const char* field, const char* variable) {
        if (json::has(file, field)) setting = json::text(file, field);
        // A variable that is set but empty counts as unset.
        if (const char* value = std::getenv(variable); value && *value) setting = value;
    };
    read(server, "server", "MORVANE_SERVER");
    // Must come before the joins below, or "store" would run into the end of the server's name.
    if (!server.ends_with('/')) server += '/';

    cdn = server + "mv/assets/";
    storePage = server + "store";
    helpSite = server + "help";
    read(cdn, "cdn", "MORVANE_CDN");
    read(storePage, "storePage", "MORVANE_STORE_PAGE");
    // Copied after `storePage` is settled, so an overridden store page serves here too.
    downloadPage = storePage;
    read(downloadPage, "downloadPage", "MORVANE_DOWNLOAD_PAGE");
    read(helpSite, "helpSite", "MORVANE_HELP_SITE");
    read(accessToken, "accessToken", "MORVANE_ACCESS_TOKEN");
    read(pushSenderId, "pushSenderId", "MORVANE_PUSH_SENDER");
    read(facebookAppId, "facebookAppId", "MORVANE_FACEBOOK_APP");
    read(camera, "camera", "MORVANE_CAMERA");
    faceDetector = engine::Files::getInstance().application.parent_path().parent_path() / "FaceDetectorWorker";
    read(faceDetector, "faceDetector", "MORVANE_FACE_DETECTOR");
}
