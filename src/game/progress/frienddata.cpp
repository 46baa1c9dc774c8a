/*
 * Holds the time limits and story position of one person, and keeps lists of people that are
 * looked up by id. Time limits are reckoned in milliseconds against the server's clock. The time
 * of the last invitation is also written to the device under the person's id, so the id has to be
 * set before that time is stored or restored.
 */
#include "game/progress/frienddata.h"
#include "game/base/chapterinfo.h"
#include "game/base/gameinfo.h"
#include "game/base/localmemory.h"
#include "game/player/playerdatamanager.h"
#include "game/progress/chapterinfomanager.h"
#include "game/progress/chapterobjectivemanager.h"

namespace {

LocalRecord ticketSendRecord() { return LocalRecord(LocalMemory::KEY_TICKETSEND_TIME); }

bool isMainChapter(int number)
{
    const auto chapter = catalogue().chapterNamedBy(number);
    return chapter && chapter->isMainChapter();
}

} // namespace

void FriendData::nextChapter(int toPlay)
{
    // Walks down from the chapter before toPlay to the nearest main one: with toPlay 5, where 4 is
    // a sub-chapter and 3 a main chapter, the result is 3. A toPlay of 1 or less gives 0 and skips
    // the loop.
    int number = std::max(toPlay, 1) - 1;
    while (number > 0 && !isMainChapter(number)) number = std::min(number - 1, ChapterInfo::getLength());
    nextChapter_ = number;
    update();
}

double FriendData::ticketExpireTime() const { return ticketExpireTime_ > gameInfo().getGameServerTime() ? ticketExpireTime_ : 0; }

double FriendData::remainTime() const { return std::max(0., ticketExpireTime_ - gameInfo().getGameServerTime()); }

void FriendData::sendLastTime(double time)
{
    sendLastTime_ = time;
    ticketSendRecord().save({{id, time}});
}

void FriendData::restoreSendLastTime()
{
    sendLastTime_ = json::number(ticketSendRecord().load(), id);
    // A time from another day becomes 0 on the device as well, and with 0 isInviteMessage answers
    // yes.
    if (sendLastTime_ && !gameInfo().isToday(sendLastTime_)) sendLastTime(0);
}

// Falls below zero once the wait is over, unlike remainTime, which stops at 0.
double FriendData::remainInviteTime() const { return sendLastTime_ + INVITE_TIME - gameInfo().getGameServerTime(); }

Ref<FriendData> FriendDataList::getFriendData(std::string_view id) const
{
    const auto found = std::ranges::find(list_, id, &FriendData::id);
    return found == list_.end() ? nullptr : *found;
}

void FriendDataList::inserFriendData(Ref<FriendData> person)
{
    if (isFriendData(person->id)) return;
    list_.push_back(std::move(person));
    change.emit();
}

void FriendDataList::removeFriendData(const FriendData& person)
{
    // The row is matched by id, so another object for the same person will do. For somebody who is
    // not listed, the lookup gives null, nothing is erased and removed stays silent.
    if (std::erase(list_, getFriendData(person.id))) removed.emit();
}

void FriendDataList::empty()
{
    // The list is already empty when the people drop their pictures.
    for (auto& person : std::exchange(list_, {})) person->remove();
}

void FriendDataList::insertPlayerData()
{
    const UserData& user = player().userData;
    Ref<FriendData> own = getFriendData(user.id());
    if (!own) own = list_.emplace_back(make<FriendData>());
    own->id = user.id();
    own->name = own->nick = user.nickName;
    own->pic = user.pic;
    own->isYappoFriend = true;
    own->level = user.level();
    own->subChapterCount = user.subChapterCount;
    own->equipCharId = player().equipCharData ? player().equipCharData->charInfoDataId : 0;
    // The user's number names the chapter to play, so the one before it is stored; -1 means that
    // the profile names none.
    own->setNextChapter(catalogue().getPrevMainChapter(user.nextChapter == -1 ? chapterProgress().nextChapter : user.nextChapter));
}

void FriendDataList::sort()
{
    // Compares the three values in turn, so level 10 at chapter 3 comes before level 9 at chapter
    // 12. People who are equal in all three keep their order.
    std::ranges::stable_sort(list_, std::greater(),
                             [](auto& row) { return std::tuple(row->level, row->nextChapter(), row->subChapterCount); });
}

void FriendDataList::setRank()
{
    int rank = 0;
    for (auto& person : list_) person->rank = ++rank;
}
