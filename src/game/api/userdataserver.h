#pragma once
#include "game/api/playerreplies.h"
#include "game/guide/chapterinfo.h"
#include "game/progress/recordcalls.h"

// The game API: one function a call. What a reply says is written into the records whatever becomes of the caller; `done` is only
// the caller's own next step and is dropped with it.
//
// `done` hears successes and refusals alike, and tells the player of one where their screen has words for it (`notiRefusal`). It is not
// called once the connection is lost: the game is about to end then.
class UserDataServer : public Service<UserDataServer>, public RecordCalls {
public:
    using Outcome = Callback<bool /* ok */, const Reply&>;

    // The session

    // Fills the records of a fresh account and loads its friends. The title asks after each login at the account server.
    void login(Outcome done);
    bool isGuestMode = true; // the title sets it
    // Forgets the tokens and what the device keeps of the account's play, but not who was logged in. The title empties the records.
    void signOut(int nextScene) const;
    // Offers a guest to become a member; agreeing signs them out, and the title opens its join page.
    void induceJoin();
    void notiErrorCode(int code) const { ::notiErrorCode(code); }

    // On the device

    void loadLocalUserData() const; // the options, into `GameInfo`
    void saveLocalUserData() const;
    void saveVersion(int build) const; // the one that the player was last asked to update to
    void loadRankRewardItem() const;   // which rank rewards were claimed, into `RankRewardDataManager`; a new period forgets them
    void saveRankReward() const;

    // The account. These write nothing into the records.

    void saveNickName(const std::string& nickName, Outcome done);
    void changePassword(const std::string& oldPasswd, const std::string& newPasswd, const std::string& rePasswd, Answer done);
    void findPassword(const std::string& email, Answer done);
    void changePushMessage(bool on);
    void dropOut(Answer done); // withdraws for good
    void saveCoupon(const std::string& code, Outcome done);
    void updateTutorialClear(const std::string& code, Callback<> done);
    void mainNoti(Answer done);
    void viewReview(Answer done);

    // Cards and items. The caller takes what was sold, used up, put on or taken off out of its place.

    enum InvenType { CHAR_INVEN, ITEM_INVEN };
    enum class PayType { Gold, Crystal };
    using Upgraded = Callback<bool /* upgraded */, bool /* ok */>; // a failed upgrade is ok: its material and its price are spent

    void charLevelUp(const std::string& charNo, Answer done); // the caller applies its `UserInfo`
    void chageMainChar(const std::string& charNo, Outcome done);
    void extendSlot(int invenType);
    Signal<bool /* ok */> complete; // of `extendSlot`
    void sellItem(const std::vector<Item>&, Callback<bool> done);
    void sellChar(const std::vector<Card>&, Callback<bool> done);
    void itemEnchant(const std::string& itemNo, const std::string& materialItemNo, Upgraded done);
    void charEnchant(const std::string& charNo, const std::string& materialCharNo, Upgraded done);
    void charEvolve(const std::string& charNo, const std::string& materialCharNo, Callback<const Card& /* evolved */, bool> done);
    void changeCharItem(const std::string& charNo, const std::string& itemNo, int slotFromOne, Callback<bool> done);
    void equipItemClear(const std::string& charNo, const std::string& itemNo, int slotFromZero, Answer done); // as `charLevelUp`
    // `shopKey` takes up the offer of one more chance. What an overflowing purchase (-6) did deliver is in the inventories too.
    void buyShopItem(int shopCode, const std::string& shopKey, Outcome done);
    void useCamera(PayType, Answer done);
    static constexpr int CameraTooPoor = -7, CameraNoRoom = -11; // its refusals

    // Chapters. The run that they speak of is `run()`; a chapter's number is its `idx`.

    // How a run has ended. A score or an ending of -1 is not reported.
    struct ChapterEnd {
        static constexpr auto RECALL_DONE = "y", RECALL_EARLY = "e";

        int reducedLifeCount = 0, score = -1, clearCode = -1;
        std::string recallCode{}; // empty for an ordinary run
        std::string recallPay{};  // "cash"; otherwise an early end costs tickets
    };

    void startChapter(int chapterNo, bool isRecall, Answer done); // the caller keeps the game token
    void useTicket(bool isRecall, Answer done = {}); // pays for the run, once it has begun; a recall's caller does the `takeTickets`
    void failChapter(const std::string& recallCode, Answer done);
    // These three tell the player of a refusal themselves, and the caller once that dialog has closed.
    void continueChapter(Callback<bool> done);
    void ivtGameClear(int chapterNo, Callback<bool> done);
    void clearChapter(const ChapterEnd&, Outcome done); // the cards and items won arrive after `done`
    Signal<int /* chapterNo */> recallEnded;            // its reminder is no longer wanted
    void getChapterQuest(int chapterNo, Answer done);
    // Only a success is written into the records.
    void secondGacha(Answer done);
    void getChapterObjective(Answer done);
    void receiveChapterRateReward(int chapterNo, int rewardPart, Answer done); // writes nothing at all
    // These take the profile from any reply, and note a chapter that was bought as open and still to be announced.
    void buySubChapter(const ChapterInfoModel&, Answer done);
    void buyMainChapterUseKey(int chapterNo, Answer done);
    void buyMainChapterUseGold(int chapterNo, Answer done);

    // Friends, mail and rewards. These write nothing into the records.

    void sendTicket(const std::string& userId, Answer done);
    void reuqestFriend(const std::string& userId, Answer done);
    void acceptFriend(const std::string& userId, Answer done);
    void rejectFriend(const std::string& userId, Answer done);
    void cancelRequestFriend(const std::string& userId, Answer done);
    void removeFriend(const std::string& userId, Answer done);
    void myRequestFriends(Answer done);
    void inviteData(const std::string& userId, Answer done); // somebody on the social platform, to the game
    void miniGameRankReward(int bonusGameType, Answer done);
    void getKeycutReward(Answer done);
    // This one writes what the mails bring, and hands it on. The caller takes them out of the mailbox.
    void getAllMail(const std::vector<int64_t>& mailNumbers, Callback<const Reply&, const struct MailGoods&> done);

    // The album

    void loadCollectionData(Callback<bool> done);     // asks nothing while the album is up to date
    void loadItemCollectionData(Callback<bool> done); // likewise

    // The ladder

    void loadScrambleMatchingData(Callback<bool> done); // into `ScrambleMatchingData`
    void saveScrambleSelectChars(const std::vector<PvpOrderEntry>& defence, const std::vector<PvpOrderEntry>& attack, Answer done);
    // Both teams of the player's record. The cards take their new places at once, and keep them after a refusal, which it tells of.
    void saveScrambleTeams(Callback<bool> done);
    void getScrambleHistory(Answer done);
    void getScrambleRanking(Answer done);
    void getScrambleReward(Answer done);               // a success is noted on the device, and marks the mail button
    void resetScrambleFightCount(Callback<bool> done); // for cubics: all plays back, and no wait

    // The duel

    void reloadMatchingData(int bonusGameType, bool reload, Answer done); // the enemy and the own streak; `reload` buys another enemy
    void previewEnemyData(int bonusGameType, Answer done);                // a success sets `bViewMatching`
    void saveSelectChars(int bonusGameType, const std::vector<PvpOrderEntry>& team, Answer done);
    void saveServerCharData(Callback<bool> done); // the player's line-up as it stands; it tells of a refusal
    void winning(Answer done);                    // buys back the streak that a defeat has ended

    // A battle of either mode. The start notes its token, its verdict and its reward; without a verdict there are no battle data.

    void startBonusGame(int bonusGameType, Callback<const Reply&, const Json& /* battleData */> done);
    void endBonusGame(int bonusGameType, const Json& report, Answer done);
};

inline UserDataServer& api() { return UserDataServer::getInstance(); }
