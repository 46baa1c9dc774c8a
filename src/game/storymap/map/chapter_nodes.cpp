/*
 * Places one chapter on the map, chooses the plate that shows it and carries out the taps that the
 * map passes on. The constructor reads the rules once, hides or opens the node, and adds a gauge
 * if the chapter is being recalled. Main chapters get a button panel around their plate, while for
 * side stories the panel is the plate itself. A tap is first classified by NodeRules and then
 * turned into a message, an offer or the way to the start page.
 */
#include "game/storymap/map/chapter_nodes.h"
#include "game/base/adbrixmanager.h"
#include "game/base/chapterinfo.h"
#include "game/menu/movetochapterstart.h"
#include "game/menu/tutorial/menuchecktutorial.h"
#include "game/menu/tutorial/tutorialmanager.h"
#include "game/player/chapterrun.h"
#include "game/resources/gamesound.h"
#include "game/storymap/map/noderules.h"
#include "game/storymap/map/recallwidgets.h"
#include "game/storymap/offers/mainchapteropenpopup.h"
#include "game/storymap/offers/subchapterbuypopup.h"
#include "game/ui/popupmanager.h"

namespace {

constexpr ErrorText SolveTheOneBefore{63};
constexpr Point RecallGaugePlace{334, 2};
constexpr int FirstChapterWithAType = ChapterInfo::A07A000;

void teachChapterTypes()
{
    constexpr auto Lesson = TutorialType::CHAPTER_TYPE;
    // The lesson starts only if no tutorial is running, it hasn't been cleared, and it is the
    // forced one, still at its first step.
    if (tutorials().isTutorial() || TutorialManager::isClearTutorial(Lesson)) return;
    if (forcedTutorial().getTutorial() == Lesson && forcedTutorial().currentStep == 0)
        handlers().run(HandlerType::TUTORIAL_MAIN_HANDLER, {.tutorial = Lesson});
}

} // namespace

// The member chapter_ is declared before open_, so it is already filled when the rule reads it;
// the argument has been moved from by then.
Chapter_nodes::Chapter_nodes(Chapter chapter) : chapter_(std::move(chapter)), open_(NodeRules::isOpen(*chapter_))
{
    x = chapter_->pos_x;
    y = chapter_->pos_y;
    visible = !NodeRules::isHidden(*chapter_);

    if (chapter_->isMainChapter()) {
        mainPanel_ = add(make<MainChapterPanel>(chapter_));
        plate_ = mainPanel_->plate;
        // A closed chapter needs no call, as its plate starts locked.
        if (open_) plate_->openState(completionOf(*chapter_));
    } else
        showSideStory();
    if (open_ && run().isRecalled(*chapter_)) add(at(RecallGaugePlace, make<Recall_ing_Panel>()));
}

void Chapter_nodes::showSideStory()
{
    const auto panel = add(make<SubChapterPanel>(chapter_));
    plate_ = panel;
    if (!open_) return;
    // During a forced tutorial a new side story is drawn open at once, so that no dialog cuts into
    // the lesson.
    if (chapterProgress().isNewChapter(chapter_->idx, true) && !forcedTutorial().isTutorial())
        panel->lockToOpen();
    else
        panel->openState(completionOf(*chapter_));
}

void Chapter_nodes::lockToOpen(Callback<> onComplete)
{
    open_ = true;
    // A side story has no unlocking flash here, but the callback still runs, so a caller that
    // waits for it can go on.
    mainPanel_ ? mainPanel_->lockToOpen(std::move(onComplete)) : engine::later(std::move(onComplete));
}

bool Chapter_nodes::doClick(Callback<> onPurchase)
{
    using enum NodeRules::Tap;
    const auto tap = NodeRules::tapOn(*chapter_, open_);
    if (tap != Nothing) effectSound(GameSound::SOUND_CLICK);
    switch (tap) {
    case Nothing: break;
    // A recall goes straight there, without the lesson and the retention marks of openStartPage.
    case Recall: moveToChapterStart(chapter_); break;
    case Refusal: popups().showMessagePopup(SolveTheOneBefore()); break;
    case StartPage: openStartPage(); break;
    case OpeningOffer: popups().getPopup<MainChapterOpenPopup>()->setData(chapter_); break;
    case SaleOffer:
        const auto offer = popups().getPopup<SubChapterBuyPopup>();
        // The listener is attached before the offer gets its chapter, so that no refresh goes
        // unheard.
        offer->refresh.on(std::move(onPurchase));
        offer->setData(chapter_);
    }
    return tap == StartPage;
}

void Chapter_nodes::openStartPage()
{
    moveToChapterStart(chapter_);
    if (chapter_->isMainChapter() && chapter_->idx == FirstChapterWithAType) teachChapterTypes();
    // Two marks are sent: one shared by all chapters and one that ends in this chapter's code.
    retention("chapter_enter");
    retention("chapter_enter_" + chapter_->code);
}
