#pragma once
#include "game/player/account.h"
#include <optional>
#include <set>

struct Reply;

// How far the player has come in one chapter. The dates are seconds on the server's clock; 0 is not yet.
struct ChapterClearData {
    // What stands for the server's date until the next load.
    static constexpr int JUST_CLEARED = 1111111111, JUST_NOW = 1111111;

    int chapterNo = 0;
    int clearDate = 0;
    int chapterKeyDate = 0;                                // a main chapter was opened with a key or with gold
    int rewardDate1 = 0, rewardDate2 = 0, rewardDate3 = 0; // the reward for that step of the completion rate was taken
};

struct ChapterObjectiveClearData {
    int objNo = 0, objValue = 0;
};

// The player's way through the story as the server keeps it: open and cleared chapters, objectives, the parts' hard levels.
// Between two loads, the screens that change any of it note so here.
class ChapterObjectiveManager : public AccountRecord<ChapterObjectiveManager> {
public:
    using Record = Ref<ChapterClearData>;
    static constexpr int KEEP = -1; // in place of a date: the one that the record has

    Signal<> changed;
    void dispatchUpdate() const { changed.emit(); } // by whoever has written into a record

    bool bLoad = false;      // while it is set, `load` does not ask the server
    bool isFirstLoad = true; // for the item collection page
    int nextChapter = 0;     // for the player's row among the friends, when the profile names none

    // Both add and update records and never remove one; `done` hears whether they could. A load that is asked for while another is
    // under way takes the place of that one's `done`.
    void load(Callback<bool> done = {});                                 // chapters, objectives and the running recall
    void loadChapterInfoForitemCollectionPage(Callback<bool> done = {}); // chapters only

    // None while the main chapter is not open, or the sub-chapter not owned.
    Record findMainChapter(int chapterNo) const;
    Record findMainChapterFromKey(int chapterNo) const; // none, too, unless it was opened with a key or with gold
    Record findSubChapter(int chapterNo) const;
    bool isOpenSubChapter(int chapterNo) const { return findSubChapter(chapterNo) != nullptr; }
    void insertMainChapter(int chapterNo, int clearDate = 0, int chapterKeyDate = 0, int date1 = KEEP, int date2 = KEEP, int date3 = KEEP);
    void insertSubChapter(int chapterNo, int clearDate = 0, int date1 = KEEP, int date2 = KEEP, int date3 = KEEP);

    // In the order in which they were opened; none past the end.
    Record getChapter(int position) const { return size_t(position) < main_.size() ? main_[position] : nullptr; }
    Record getSubChapter(int position) const { return size_t(position) < sub_.size() ? sub_[position] : nullptr; }
    const std::vector<Record>& subChapterList() const { return sub_; }

    const std::vector<ChapterObjectiveClearData>& chapterList() const { return objectives_; } // the objectives, in spite of its name
    std::optional<ChapterObjectiveClearData> getChapterObjByNo(int objNo) const;
    void insertChapterObjective(int objNumber, int objValue);

    int getPartLevel(int partNum) const { return hardParts_.contains(partNum); } // the hardest that is open
    int getLatestChapterIdx(int partNum, int level) const;                       // where the story map looks first

    // Whether the chapter has come within reach and the player is still to be told. The device remembers who was.
    bool isNewChapter(int chapterNo, bool readAndClose = false);
    static void initNewChapter(int chapterNo, bool isSaw = false);
    static void deleteNewChapter(); // of every chapter

private:
    void progressArrived(const Reply&);
    void chaptersArrived(const Reply&);
    void readChapters(const Json& response, int firstSubChapter);
    bool isWithinReach(int chapterNo) const;

    std::vector<Record> main_, sub_;
    std::vector<ChapterObjectiveClearData> objectives_;
    std::set<int> hardParts_;
    Callback<bool> loaded_;
};

inline ChapterObjectiveManager& chapterProgress() { return ChapterObjectiveManager::getInstance(); }
