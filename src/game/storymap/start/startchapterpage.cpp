/*
 * Assembles the page from the chosen chapter and the equipped card. `init` first settles
 * `chapter_`, the stat ratio and `mayEnter_`, because the parts built after it depend on them; the
 * backdrop goes in before the rest, which lies on it. The rate and the reward mark then follow the
 * progress signal, and the files button appears when a download event arrives. A start click is
 * passed on or answered with a message, according to the `mayEnter_` found at the beginning.
 */
#include "game/storymap/start/startchapterpage.h"
#include "game/base/gameinfo.h"
#include "game/downloads/filedownloader.h"
#include "game/menu/pagelayout.h"
#include "game/menu/tutorial/tutorialmanager.h"
#include "game/player/chapterrun.h"
#include "game/player/playerdatamanager.h"
#include "game/resources/pictures.h"
#include "game/storymap/start/chaptercolumn.h"
#include "game/storymap/start/chapterraterewardpopup.h"
#include "game/storymap/start/chapterrewardlist.h"
#include "game/storymap/start/objectivestab.h"
#include "game/storymap/start/recallstartbutton.h"
#include "game/storymap/start/selectchapterbg.h"
#include "game/ui/buttonmanager.h"
#include "game/ui/popupmanager.h"
#include "game/ui/townbackdrop.h"

namespace {

constexpr MenuText Objectives{113}, RewardsLabel{265}, NeedsAnotherCard{415};
constexpr ButtonText DownloadLabel{67}, DeleteLabel{68}, TeamLabel{70};

constexpr Rect Edge{0, 0, 620, 720};
constexpr Point TitlePlace{30, 86}, CardPlace{180, 198}, StatsPlace{84, 500};
constexpr Point BoardPlace{527, 92}, RewardButtonPlace{1113, 148}, ObjectivesPlace{564, 202}, RewardListPlace{572, 439};
constexpr Point ManagerPlace{128, 627}, FilesPlace{432, 634}, RecallPlace{646, 616}, StartPlace{962, 616};

constexpr auto ManagerButton2 = ButtonTypeC.as(ButtonType::MANAGER_BUTTON).labelled(TeamLabel, 28).marked(NewMark::bManageButton);
constexpr auto RewardLook = ButtonLook{ButtonType::CHAPTER_REWARD_BUTTON, {"login_bt1"}}.sized(131, 53).labelled(RewardsLabel, 20);
constexpr Point RewardMarkPlace{110, -10};
constexpr auto DownloadLook = ButtonLook{ButtonType::CHAPTER_DWONLOAD_BUTTON, {"login_bt1"}}.sized(172, 61).labelled(DownloadLabel, 22);
constexpr auto DeleteLook = ButtonLook{ButtonType::CHAPTER_DELETE_BUTTON, {"select_sell_bt"}}.sized(172, 61).labelled(DeleteLabel, 22);

// Wears its badge on its corner, clear of the label.
class ChapterRewardButton : public BaseButton {
public:
    ChapterRewardButton() : BaseButton(RewardLook) { }

private:
    void layOut() override
    {
        BaseButton::layOut();
        // After the base layout, so that this place is the one that stays. There may be no mark to
        // place.
        if (markImage_) at(RewardMarkPlace, markImage_);
    }
};

} // namespace

void StartChapterPage::init()
{
    chapter_ = run().nowChapterInfo;
    // Without a chapter the page stays empty, and the members that the other methods rely on are
    // not set.
    if (!chapter_) return;
    const Card& card = player().equipCharData;
    // The bonus is a percentage: 20 becomes a ratio of 1.2. It is kept on the run, not on this
    // page.
    run().nowChapterBonusStatRatio = 1 + typeBonusOf(*chapter_, card) / 100;
    mayEnter_ = meetsEntryCondition(*chapter_, card);

    addTownBackdrop(*this, chapter_->getPartNum());
    showCharacter();
    showBoard();
    showButtons();
    tutorials().systemShow(pageLayout(menuPageId).helpTutorial);
}

void StartChapterPage::showCharacter()
{
    const Card& card = player().equipCharData;
    add(at(Edge, image("bg_navi_edge")));
    add(at(TitlePlace, make<ChapterTitle>(*chapter_)));
    // With no card equipped the title still stands, but the places for the card and its stats stay
    // empty.
    if (!card) return;
    add(at(CardPlace, make<ChapterEquipChar>(card)));
    add(at(StatsPlace, make<ChapterCharStatusView>(card, engine::toInt(typeBonusOf(*chapter_, card)))));
}

void StartChapterPage::showBoard()
{
    board_ = add(at(BoardPlace, make<SelectChapterBG>()));
    board_->enterCondition(entryConditionOf(*chapter_));
    if (!mayEnter_) board_->setAlert();

    const auto objectives = catalogue().getObjectiveList(chapter_->code, chapter_->chapterLevel);
    // Also read by `chapterRewardcheck`, so it must be known before that first runs.
    hasObjectives_ = !objectives.empty();
    const auto content = add(at(ObjectivesPlace, make<StoryObjectiveContent>()));
    content->setObjectiveList(objectives);
    tabs_.init({make<SelectChapterMenuTab>(Objectives())}, {content}); // the only tab, so it is not shown

    rewardButton_ = add(at(RewardButtonPlace, make<ChapterRewardButton>()));
    rewardButton_->button_click.on(this, [] { popups().getPopup<ChapterRateRewardPopup>(); });
    if (!hasObjectives_) rewardButton_->disable();
    // Connected once the board and the reward button exist, as the handler uses both. The direct
    // call below gives the first state, since the signal tells of later changes.
    chapterProgress().changed.on(this, &StartChapterPage::chapterRewardcheck);
    chapterRewardcheck();

    add(at(RewardListPlace, make<ChapterRewardList>(*chapter_)));
}

void StartChapterPage::chapterRewardcheck()
{
    // A chapter without objectives has no share to work out and shows a dash.
    board_->setRate(hasObjectives_ ? completionOf(*chapter_) : SelectChapterBG::NoRate);
    hasReward(*chapter_) ? rewardButton_->createNewMark() : rewardButton_->removeNewMark();
}

void StartChapterPage::showButtons()
{
    // Built in any language but shown in Korean alone.
    add(at(RecallPlace, make<RecallStartButton>(*chapter_)))->visible = gameInfo().language == "ko";

    const auto start = add(at(StartPlace, make<ChapterStartButton>()));
    start->setCount(chapter_->ticket);
    mayEnter_ ? start->stateCanEnter() : start->stateCannotEnter();
    start->button_click.on(this, &StartChapterPage::start);

    add(at(ManagerPlace, onBus(make<BaseButton>(ManagerButton2))));
    InvestigationEvent::getInstance().CompleteChapterDownload.on(this, &StartChapterPage::showFilesButton);
}

// Only once the dialog that downloads a single chapter has closed over this page. Either button leads back into that dialog:
// files are deleted by the part, in the settings.
void StartChapterPage::showFilesButton()
{
    // The event can come again, so the earlier button goes before a new one takes its place.
    discard(filesButton_);
    // True means that files are still to be fetched, so the label follows the state at this
    // moment.
    filesButton_ = add(at(FilesPlace, make<BaseButton>(downloader().justCheckChapterFileDownload() ? DownloadLook : DeleteLook)));
    filesButton_->button_click.on(this, [] {
        // Set before the dialog opens, so that it finds the chapter mode in place.
        downloader().downType = FileDownloader::Chapter;
        popups().getPopup(PopupType::PART_PROGRASS_POPUP);
    });
}

void StartChapterPage::start(const ButtonClickData& click) const
{
    mayEnter_ ? sendClick(click) : popups().showMessagePopup(NeedsAnotherCard());
}
