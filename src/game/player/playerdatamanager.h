#pragma once
#include "game/player/account.h"
#include "game/player/attendancedata.h"
#include "game/player/charinventory.h"
#include "game/player/iteminventory.h"
#include "game/player/ticketdata.h"
#include "game/player/userdata.h"
#include <bitset>
#include <map>

// The controls of the menu's top bar that a page can keep from being touched.
enum class TopBarLock { preventBack, preventHome, preventGold, preventCash, preventTicket };

// The signed-in player, for the length of one login. Replies that write records wait in its name, `{&player(), ...}`: they outlive
// every page and end with the account.
class PlayerDataManager : public AccountRecord<PlayerDataManager> {
public:
    PlayerDataManager();

    // The one place that empties everything of an account: this manager and every other `AccountRecord` end, and whoever listens to
    // `Account::reset` forgets. What is kept on the device stays. The title calls it each time it starts.
    static void resetData();

    const std::string& yappoId() const { return userData.id(); }
    void yappoId(std::string id) { userData.id(std::move(id)); }
    std::string deviceToken; // for push messages
    std::string serverToken;

    UserData userData;
    TicketData ticketData;
    AttendanceDataList attendanceList;
    CharInventory charInventory;
    ItemInventory itemInventory;
    PvpMatchingData pvpMatchingData;

    Card equipCharData; // the main character; there may be none
    Card tmpCharData;   // the real one, while the tutorial plays with a stand-in

    // What one page hands to the next.
    Card selectCharData, materialCharData;
    Item selectItemInvenData, materialItemInvenData;
    int bonusType = BonusGameInfo::BG_RAMEN;
    std::map<int, int> bonusGameStatData; // by stat slot: what the start page of a game for points has shown last
    int selectCollectType = 0;

    bool bKeycutReward = false; // has been received
    bool bWriteReview = false;  // the reward for a review is still to be had
    bool bViewReivew = false;   // ask for one when the story map opens next

    // The card that another has evolved into takes over its items and its every role. The caller removes the old one.
    void replaceCard(Card old, const Card& evolved);

    // A top bar follows `lockChanged` while it stands; a new one begins unlocked, whatever is set here.
    bool locked(TopBarLock control) const { return locks_[size_t(control)]; }
    void lock(TopBarLock, bool on);
    Signal<TopBarLock, bool /* locked */> lockChanged;

private:
    std::bitset<size_t(TopBarLock::preventTicket) + 1> locks_;
};

inline PlayerDataManager& player() { return PlayerDataManager::getInstance(); }
