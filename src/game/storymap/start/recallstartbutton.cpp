/*
 * Decides from the chapter's record and the current recall how the button reads and whether it can
 * be pressed. A main chapter also asks for a level, but that does not grey the button: the label
 * changes, and a press explains the level instead of starting the recall.
 */
#include "game/storymap/start/recallstartbutton.h"
#include "game/player/chapterrun.h"
#include "game/player/playerdatamanager.h"
#include "game/progress/recallmanager.h"
#include "game/storymap/chapterrules.h"
#include "game/ui/buttonmanager.h"
#include "game/ui/popupmanager.h"

namespace {

constexpr ButtonText Recall{13};
constexpr MenuText Recalling{116}, StartRecall{117}, NeedsLevel{297}, NotYet{416};
constexpr uint32_t DisabledTint = 0x5D5850;

bool mayRecallYet() { return player().userData.level() >= RecallManager::RECALL_ABLE_LEVEL; }

} // namespace

RecallStartButton::RecallStartButton(const ChapterInfoModel& chapter) : TicketButton(ButtonType::CHAPTER_RECALL_BUTTON, Recall)
{
    const auto record = recordOf(chapter);
    // Without a record the chapter counts as not cleared. A main chapter needs a date above zero,
    // while another takes any date but zero, a negative one too.
    const bool cleared = record && (chapter.isMainChapter() ? record->clearDate > 0 : record->clearDate != 0);
    const bool running = run().nowRecallChapterInfo != nullptr;
    setCount(chapter.recallTicket);
    setText(running ? Recalling() : cleared && chapter.isMainChapter() && !mayRecallYet() ? NotYet() : StartRecall());
    if (running || !cleared) RecallStartButton::disable();
}

void RecallStartButton::disable()
{
    using engine::ColourMatrix;
    btnDisable();
    filter = make<ColourMatrix>(ColourMatrix::tint(DisabledTint).then(ColourMatrix::brightness(0.05)));
}

void RecallStartButton::complete()
{
    mayRecallYet() ? sendClick(data) : popups().showMessagePopup(NeedsLevel(RecallManager::RECALL_ABLE_LEVEL));
}
