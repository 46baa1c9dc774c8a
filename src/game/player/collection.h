#pragma once
#include "game/guide/guidemanager.h"
#include "game/player/newmarkmanager.h"
#include "game/player/sortmanager.h"
#include "game/player/statdata.h"

// One page of an album.
struct CollectionEntry {
    int index = 0; // its row in the sheet
    std::string desc;
    StatData statData;
    bool bObtain = false;  // the player has owned it at some time
    bool bNewMark = false; // for the first time, and has not looked at its page since
};

// The collection button wears its badge while either album has a new entry.
void updateCollectionBadge();

// An album of all the cards or all the items that there are, with what the account has found of them. `id` is the table id.
template <class Manager, class Entry, int Entry::*id> class Collection : public AccountRecord<Manager> {
public:
    // As the player left the page.
    double fScrollYPosition = 0;
    int sortType = SortManager::S_GRADE, sortKind = SortManager::T_ASCENDING;

    std::vector<Ref<Entry>> clone() const { return entries_; }
    int getLength() const { return int(entries_.size()); }
    int getObtainCount() const { return int(std::ranges::count(entries_, true, &Entry::bObtain)); }
    bool checkCollectionButtonNewMark() const { return std::ranges::any_of(entries_, &Entry::bNewMark); }

    // Whether the server's list has been applied and still holds, so that the page need not ask for it.
    bool isServerLoaded() const { return serverLoaded_; }
    void resetServerLoad() { serverLoaded_ = false; }

    // Something has come into an inventory. Whether it is new can only be told while the server's list holds, and a new thing
    // puts that list out of date.
    void checkNewCollectionChar(int code)
    {
        const auto entry = serverLoaded_ ? find(code) : nullptr;
        if (!entry || entry->bObtain) return;
        entry->bNewMark = true;
        resetServerLoad();
        updateCollectionBadge();
    }
    void resetNewMark(int code)
    {
        mark(code, &Entry::bNewMark, false);
        updateCollectionBadge();
    }
    void allResetNewMark()
    {
        for (const auto& entry : entries_) entry->bNewMark = false;
        updateCollectionBadge();
    }

protected:
    Collection() { GuideManager::getInstance().reloaded.on(this, &Services::renew<Manager>); }

    void mark(int code, bool Entry::*flag, bool on = true)
    {
        if (const auto entry = find(code)) *entry.*flag = on;
    }
    // The server's list only ever adds.
    void obtain(const Json& list, std::string_view codeKey)
    {
        for (const Json& row : json::list(list))
            if (json::has(row, codeKey)) mark(json::integer(row, codeKey), &Entry::bObtain);
        serverLoaded_ = true;
    }

    std::vector<Ref<Entry>> entries_;

private:
    Ref<Entry> find(int code) const
    {
        const auto found = std::ranges::find(entries_, code, id);
        return found == entries_.end() ? nullptr : *found;
    }

    bool serverLoaded_ = false;
};
