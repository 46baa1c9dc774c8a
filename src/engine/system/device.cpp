/*
 * Answers what the game asks of its machine: language, network, clipboard, browser and screen. A
 * repeating timer compares the network interfaces with the last list and emits `networkChange`
 * when they differ. Clipboard, browser and screen saver go through SDL when there is a real video
 * driver; otherwise the calls merely record what was asked.
 */
#include "engine/system/device.h"
#include "engine/core/log.h"
#include "engine/core/scheduler.h"
#include "engine/system/crypto.h"
#include <SDL.h>
#include <ifaddrs.h>
#include <net/if.h>
#include <netpacket/packet.h>
#include <sys/utsname.h>

namespace engine {

constexpr double NetworkCheckMilliseconds = 3000;

static std::string findLanguage()
{
    // The first variable that is set and not empty decides. "C.UTF-8" is cut to "c", which names
    // no language and becomes "en".
    for (const char* variable : {"MORVANE_LANG", "LC_ALL", "LC_MESSAGES", "LANG"}) {
        const char* locale = std::getenv(variable);
        if (!locale || !*locale) continue;
        const std::string code = lowerCase({locale, std::strcspn(locale, "_-.@")}); // of "ko_KR.UTF-8"
        return code == "c" || code == "posix" ? "en" : code;
    }
    return "en";
}

static std::string hardwareAddress(const sockaddr_ll& link)
{
    constexpr size_t Length = 6;
    const std::string_view bytes(reinterpret_cast<const char*>(link.sll_addr), Length);
    // The structure has room for longer addresses than these six bytes, and an address of zeros
    // alone counts as none.
    if (link.sll_halen != Length || bytes.find_first_not_of('\0') == bytes.npos) return "";
    std::string text;
    for (const char& byte : bytes) text += concat(text.empty() ? "" : ":", toHex({&byte, 1}));
    return upperCase(text);
}

static std::vector<NetworkInterface> findInterfaces()
{
    std::vector<NetworkInterface> found;
    ifaddrs* first = nullptr;
    if (getifaddrs(&first) != 0) return found;
    // The flags are taken from an interface's first entry, while the hardware address comes from
    // its AF_PACKET entry, wherever that stands. An entry may have no address at all.
    for (const ifaddrs* entry = first; entry; entry = entry->ifa_next) { // one for each address of an interface
        auto known = std::ranges::find(found, entry->ifa_name, &NetworkInterface::name);
        if (known == found.end())
            known = found.insert(known, {entry->ifa_name, (entry->ifa_flags & IFF_RUNNING) != 0, (entry->ifa_flags & IFF_LOOPBACK) != 0});
        if (entry->ifa_addr && entry->ifa_addr->sa_family == AF_PACKET)
            known->hardwareAddress = hardwareAddress(*reinterpret_cast<const sockaddr_ll*>(entry->ifa_addr));
    }
    freeifaddrs(first);
    return found;
}

static bool onScreen()
{
    const char* driver = SDL_GetCurrentVideoDriver();
    return driver && std::strcmp(driver, "offscreen") != 0 && std::strcmp(driver, "dummy") != 0;
}

bool Permission::request(Callback<bool> answered)
{
    ++requests;
    // `granted` takes the new value before `answerLater` is entered, so it is already up to date
    // when the callback runs.
    if (answer) answerLater(std::move(answered), granted = *answer);
    return answer.has_value();
}

Device::Device() : maker(SDL_GetPlatform()), language(findLanguage()), interfaces_(findInterfaces())
{
    if (utsname system; uname(&system) == 0) model = concat(system.sysname, " ", system.machine);
    repeatTimer(NetworkCheckMilliseconds, {this, &Device::checkNetwork});
}

bool Device::online(bool serverIsHere) const
{
    // With the loopback alone active, a server on this machine can be reached and any other
    // cannot.
    return std::ranges::any_of(interfaces_, [=](auto& each) { return each.active && (!each.loopback || serverIsHere); });
}

void Device::simulateOffline(bool offline)
{
    offline_ = offline;
    checkNetwork();
}

void Device::checkNetwork()
{
    auto found = findInterfaces();
    // Done before the comparison, so pulling the plug looks like a real change. The list is read
    // afresh each time, so the true states return once `offline_` is cleared.
    for (auto& interface : found) interface.active &= !offline_;
    // The new list is in place before the signal, so listeners read the new state. A changed IP
    // address alone is not noticed, as the list does not hold it.
    if (std::exchange(interfaces_, found) != found) networkChange.emit();
}

std::string Device::clipboard() const
{
    if (!onScreen()) return clipboard_;
    const std::unique_ptr<char, void (*)(void*)> text(SDL_GetClipboardText(), SDL_free);
    return text ? text.get() : "";
}

void Device::clipboard(const std::string& text)
{
    clipboard_ = text;
    if (onScreen()) SDL_SetClipboardText(text.c_str());
}

bool Device::openBrowser(const std::string& url)
{
    const std::string lowered = lowerCase(url);
    const bool web = lowered.starts_with("http://") || lowered.starts_with("https://");
    // Read as unsigned, so the bytes of UTF-8 letters, which are 0x80 and above, are not taken for
    // control characters.
    if (!web || std::ranges::any_of(url, [](unsigned char c) { return c <= ' '; })) {
        logWarning("Device", "an address that is no web page was not opened");
        return false;
    }
    openedPages.push_back(url);
    return !onScreen() || SDL_OpenURL(url.c_str()) == 0;
}

// An off-screen driver counts if it was asked for through the hint, but not if SDL fell back on
// it. Before SDL's video has started there is no driver, and the answer is false.
bool Device::hasDisplay() const { return SDL_GetCurrentVideoDriver() && (onScreen() || SDL_GetHint(SDL_HINT_VIDEODRIVER)); }

void Device::alert(const std::string& title, const std::string& text) const
{
    logError(title, text);
    SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_INFORMATION, title.c_str(), text.c_str(), nullptr);
}

void Device::keepAwake(bool awake)
{
    keepAwake_ = awake;
    if (onScreen()) awake ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver();
}

} // namespace engine
