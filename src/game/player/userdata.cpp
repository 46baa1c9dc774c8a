/*
 * Covers the parts of the profile that need more than a field: the masked login name, the level
 * with the experience it asks for, and the choices kept on the device. Saved values are checked on
 * reading, and replaced by a default if they make no sense.
 */
#include "game/player/userdata.h"
#include "game/base/localmemory.h"
#include "game/player/userleveldata.h"
#include "game/server/tsmanager.h"

namespace {
constexpr int HardestChapterLevel = 2;
constexpr double TopLevelExp = 100;      // any amount would do: the bar is shown full
constexpr size_t IdStart = 5, IdEnd = 3; // short enough for the friends' ranking, which cuts a name after nine letters
} // namespace

bool checkEmailId(std::string_view id)
{
    const auto dots = std::ranges::count(id, '.');
    return id.find('@') != id.npos && (dots == 1 || dots == 2);
}

std::string maskGuestId(const std::string& id)
{
    if (id.empty() || checkEmailId(id)) return id;
    // Cutting is done on whole letters, since a cut between the bytes of one would spoil the text.
    const std::u32string letters = engine::decodeUtf8(id);
    // Each end shows a quarter at most: 8 letters show 2 and 2, 3 letters show nothing but the
    // ellipsis, and from 20 on the full 5 and 3 appear.
    const size_t most = letters.size() / 4; // or the ends of a short one would be all of it
    return engine::encodeUtf8(letters.substr(0, std::min(IdStart, most)) + U'…' + letters.substr(letters.size() - std::min(IdEnd, most)));
}

const std::string& UserData::id() const { return transport().yappoId; }

void UserData::id(std::string id) { transport().yappoId = std::move(id); }

void UserData::level(int level)
{
    if (level != level_) bLevelUp = true;
    // A row holds what is gathered on the level below it, so level 4 reads row 5. This is set
    // before the level, whose setter announces the change, so that listeners see both new.
    totalExp_ = level == USER_MAX_LEVEL ? TopLevelExp : UserLevelDataManager::getInstance()[std::min(level, USER_MAX_LEVEL) + 1].exp;
    set(level_, level);
}

int UserData::chapterLevel() const
{
    const int saved = json::integer(LocalRecord(LocalMemory::KEY_CHAPTER_LEVEL).load(), "chapterLevel");
    return saved >= 0 && saved <= HardestChapterLevel ? saved : 0;
}

void UserData::chapterLevel(int level)
{
    LocalRecord(LocalMemory::KEY_CHAPTER_LEVEL).save({{"chapterLevel", std::clamp(level, 0, HardestChapterLevel)}});
}

int UserData::lastChapter() const
{
    if (lastChapter_ == -1) {
        const int saved = json::integer(LocalRecord(LocalMemory::KEY_LASTCHAPTER).load(), "lastChapter");
        // The fallback is remembered as well: once it is a real chapter, a later change of
        // nextChapter no longer shows here.
        lastChapter_ = saved > 0 ? saved : nextChapter;
    }
    return lastChapter_;
}

void UserData::lastChapter(int number)
{
    lastChapter_ = number;
    LocalRecord(LocalMemory::KEY_LASTCHAPTER).save({{"lastChapter", number}});
}
