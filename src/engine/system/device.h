#pragma once
#include "engine/core/services.h"
#include "engine/core/signal.h"
#include "engine/core/strings.h"
#include <filesystem>
#include <map>
#include <optional>
#include <set>

namespace engine {

struct NetworkInterface {
    std::string name;
    bool active = false, loopback = false;
    std::string hardwareAddress; // "3C:52:82:0A:1B:2C"; empty where there is none, as on the loopback
    bool operator==(const NetworkInterface&) const = default;
};

struct LocalNotification {
    int64_t time = 0; // when it is due, in seconds since 1970
    std::string title, message;
};

// Something that a phone asks the player about before the game may use it. A desktop has granted it from the start.
struct Permission {
    bool granted = true;
    std::optional<bool> answer = true; // what the player says when asked; none where the platform cannot ask
    int requests = 0;

    bool request(Callback<bool /* granted */> answered); // false, and no answer comes, where it cannot be asked for
};

// The machine that the game runs on. What only a phone can do is noted here, where a test can read it back.
class Device : public Service<Device> {
public:
    Device();

    std::string maker;                        // "Linux", which is a desktop
    std::string model;                        // "Linux x86_64"
    std::string language;                     // "ko", "ja", "en", ...: MORVANE_LANG, else the user's locale, else "en"
    std::optional<std::string> advertisingId; // only a phone has one

    // They are looked at anew every few seconds, and at once with `checkNetwork`.
    const std::vector<NetworkInterface>& networkInterfaces() const { return interfaces_; }
    void checkNetwork();
    Signal<> networkChange;
    // Any of them is active. The loopback always is, so it counts only for a game whose server is on this machine.
    bool online(bool serverIsHere) const;
    // Pulls the plug, or puts it back: meanwhile no interface is active.
    void simulateOffline(bool);

    std::string clipboard() const;
    void clipboard(const std::string&);

    // Shows a page in the user's browser; off screen it is only noted. False for anything but a plain http or https address.
    bool openBrowser(const std::string& url);
    std::vector<std::string> openedPages;

    // Whether the player can see the game: where nothing can be shown, it is drawn off screen. True also if SDL_VIDEODRIVER asks for that.
    bool hasDisplay() const;

    // A message box of the system, for what must be said before there is a window. It waits for its OK; without a display it is logged.
    void alert(const std::string& title, const std::string& text) const;

    void keepAwake(bool); // the screen does not go dark meanwhile
    bool keepAwake() const { return keepAwake_; }

    // A minimised window is in the background already, so a desktop only counts the request.
    void moveToBackground() { ++movesToBackground; }
    int movesToBackground = 0;

    // What lies in the folder can be downloaded again, so a phone leaves it out of the player's backup. A desktop only notes that.
    void keepOutOfBackups(const std::filesystem::path& folder) { foldersNotBackedUp.insert(folder); }
    std::set<std::filesystem::path> foldersNotBackedUp;

    Permission cameraPermission, photosPermission;
    // Where photos belong. A desktop's is the folder "Pictures"; a phone may have none, or one that refuses a picture.
    enum class CameraRoll { Working, Failing, Absent };
    CameraRoll cameraRoll = CameraRoll::Working;
    // A phone's gallery shows a file that was written past the roll only once it is told of it, which it does silently.
    void refreshGallery(const std::filesystem::path& file) { galleryRefreshes.push_back(file); }
    std::vector<std::filesystem::path> galleryRefreshes;

    // Reminders that wait, by their number. A desktop never shows them.
    std::map<int, LocalNotification> notifications;

    // The service for remote notifications. A desktop has none, so no token ever comes.
    struct {
        std::string senderId;    // what the game has registered under
        bool foreground = false; // what it last said of itself
        Signal<const std::string&> token;
    } push;

private:
    std::vector<NetworkInterface> interfaces_;
    std::string clipboard_; // stands in while there is no window
    bool offline_ = false, keepAwake_ = false;
};

} // namespace engine
