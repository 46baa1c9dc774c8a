#pragma once
#include "devserver/account.h"
#include "game/guide/guidesheet.h"
#include <filesystem>
#include <random>

namespace devserver {

// What a roll of the ghost camera brings.
struct CameraRoll {
    enum Kind { Gold, Cubic, Tickets, Ghost, Nothing };
    Kind kind = Nothing;
    std::optional<int> ghost{}, subChapter{}; // a card's code, else any demon; the number of one that it opens
};

// Everything the servers know: the accounts, the content, and what the operator has set.
class World {
public:
    explicit World(const std::filesystem::path& content);

    Time now = 0;
    std::string address;
    std::string accessToken; // by which the game names itself at its login

    std::map<Serial, Account> accounts;
    Serial lastSerial = 1000;
    Account newcomer; // what a new player starts with, cards aside

    Json files = Json::array(); // the list of downloads
    int build = 0;              // the newest build of the game
    std::optional<std::string> alert;
    std::optional<bool> notices; // none: after every login but a player's first
    bool banner = true, calendar = true;
    Time maintenance = 0;                 // when it begins
    std::optional<bool> playersWin;       // their battles; none leaves it to the teams and the dice
    std::optional<bool> upgradesWork;     // in place of the dice
    std::optional<CameraRoll> cameraRoll; // likewise

    // For a test that wants to know what its player has done.
    int payments = 0;    // the calls that have taken something from a purse
    std::string refused; // the last one that was, and its code

    int roll(int sides) { return int(dice_() % sides); } // from 0; the same throws at every start, so that a scenario repeats

    const GuideMap& tables() const { return tables_; }
    const GuideSheet& sheet(std::string_view name) const { return tables_[name]; }
    GuideRow character(int code) const { return sheet("Char").row(code); }
    int grade(int characterCode) const;
    bool recallIsOver(const Account&) const; // one was begun, and its time has passed

    Account& addAccount(Login::Kind); // with one card, its main character
    void addResidents();
    // The first account, if any, that fits.
    template <class Fits> Account* find(Fits fits)
    {
        for (auto& [idx, account] : accounts)
            if (fits(account)) return &account;
        return nullptr;
    }
    Account* holderOf(const std::string& token);

    // Gifts, whether there is room for them or not. The references last until the next of the kind.
    Card& giveCard(Account&, int code);
    Item& giveItem(Account&, int code);
    void sendMail(Account&, Mail);

private:
    GuideMap tables_;
    std::mt19937 dice_;
};

// The accounts in their file. One that is not there yet is an empty world; false for one that cannot be read.
bool loadState(World&, const std::filesystem::path&);
bool saveState(const World&, const std::filesystem::path&);

} // namespace devserver
