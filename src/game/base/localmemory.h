#pragma once
#include "game/base/prelude.h"

// One of the small records that the game keeps on the device between runs. A handle: all of one key see the same fields.
//     LocalRecord(LocalMemory::KEY_TERMS).save({{"isAgree", true}});
class LocalRecord {
public:
    explicit LocalRecord(std::string key) : key_(std::move(key)) { }

    const Json& load() const; // no fields if it was never written; the reference outlasts the handle and follows later saves
    // Replaces the fields of these names, keeps the others, and writes at once. False if the disk refused: they hold for this run only.
    bool save(const Json& fields) const;
    void reset() const;

private:
    std::string key_;
};

namespace LocalMemory {

// These belong to the signed-in account.
constexpr auto KEY_INVITE = "invitedData", KEY_TICKETSEND_TIME = KEY_INVITE; // a friend's id: when a ticket was last sent
constexpr auto KEY_RECALL_CHAPTERNUMBER = "recallChapterNumber";             // endtime, chapterNo
constexpr auto KEY_NEW_CHAPTER = "newChapter";                               // a chapter's number: its "new" mark was seen
constexpr auto KEY_CHAPTER_LEVEL = "chapterLevel";                           // chapterLevel
constexpr auto KEY_PUSH = "pushKey";                                         // pushKey
constexpr auto KEY_LASTCHAPTER = "lastChapter";                              // lastChapter
void resetGameUserData();                                                    // empties them

// These stay until the player withdraws.
constexpr auto KEY_USER_DATA = "userdata"; // userdata (the options), deviceToken, lastMsg, rank
constexpr auto KEY_USER_INFO = "userInfo"; // guestId, guestIdx, userToken, facebook

// These belong to the device.
constexpr auto KEY_VERSION = "version";                // version
constexpr auto KEY_CHAPTER_HELP = "chapterHelp";       // bSiren, bBus and so on: that help was shown
constexpr auto KEY_TERMS = "terms";                    // isAgree
constexpr auto KEY_RANK_RESET = "rankResetMiniGame1";  // time
constexpr auto KEY_DOWN_OPTION = "downOption";         // option
constexpr auto KEY_DOWNLOADED_LIST = "downLoadedList"; // fileList
constexpr auto KEY_FILE_OBJECT = "fileObject";         // a storage name: fileName, fileVer, checkSum

// The push service's token for this device; empty if there is none.
std::string getToken();
void saveToken(const std::string& token);

} // namespace LocalMemory
