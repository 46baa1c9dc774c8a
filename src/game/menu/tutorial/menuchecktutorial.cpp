/*
 * Leads the player through a forced tutorial, with the code, the step number and the running flag
 * kept in one shared record. `force` starts the main handler, whose `run` looks up a step, shows
 * it and counts on. The next `run` comes from the step's own callback if a tap ends it, otherwise
 * from `advance`. When the steps are over, `clearTutorial` frees the menu and has the code saved.
 * The card functions lend the player a stand-by card and take it back.
 */
#include "game/menu/tutorial/menuchecktutorial.h"
#include "game/menu/menupagecontroller.h"
#include "game/menu/tutorial/tutorialmanager.h"
#include "game/player/collections.h"
#include "game/player/newmarkmanager.h"
#include "game/player/playerdatamanager.h"

using namespace TutorialType;

namespace {

constexpr int StandByCharacter = 110;
// What `createCharData` makes of its default index -1; the card is found and removed by it.
constexpr auto StandByNo = "-1";

// From these steps on the player cannot be led through it again, so the server hears of it at once.
constexpr std::pair<std::string_view, int> PointsOfNoReturn[] = {{VIEW_MAIL_POPUP, 5}, {CHAPTER_TYPE, 6}};

} // namespace

std::string MenuCheckTutorial::getTutorial()
{
    // Asking also stops a running tutorial: `advance` does nothing from here on.
    running_ = false;
    return currentTutorial = ALL_CLEAR;
}

void MenuCheckTutorial::force(const std::string& code, Callback<> done)
{
    running_ = true;
    currentTutorial = code;
    menu().tutorialUiControll(code);
    handlers().run(HandlerType::TUTORIAL_MAIN_HANDLER, {.tutorial = code, .done = std::move(done)});
}

void MenuCheckTutorial::advance() const
{
    if (running_) handlers().run(HandlerType::TUTORIAL_MAIN_HANDLER);
}

void MenuCheckTutorial::clearTutorial(const std::string& code, Callback<> done)
{
    running_ = false;
    currentStep = 0;
    menu().removeTutorialUi();
    if (!code.empty() && !TutorialManager::isClearTutorial(code)) TutorialManager::saveTutorial(code, std::move(done));
}

Card MenuCheckTutorial::createCharData(int charInfoId, int index, int level, int enchant)
{
    const Card card = make<CharData>();
    card->charInfoDataId = charInfoId;
    card->index = index;
    card->charNo = concat(index);
    card->level(level);
    card->enchant(enchant);
    card->statData = CollectionCharManager::getFullLevelStat(charInfoId);
    return card;
}

void MenuCheckTutorial::createTutorialChar() { player().charInventory.insertCharData(createCharData(StandByCharacter)); }

void MenuCheckTutorial::equipTutorialChar()
{
    // If the stand-by card is equipped already, a second call must not overwrite the player's own
    // card in `tmpCharData`.
    if (const Card standBy = player().charInventory.getCharDataSearchCharNo(StandByNo); standBy && standBy != player().equipCharData)
        player().tmpCharData = std::exchange(player().equipCharData, standBy);
}

void MenuCheckTutorial::deleteTutorialChar()
{
    PlayerDataManager& own = player();
    own.charInventory.removeCharDataToCharNo(StandByNo);
    // A card that is still there stays equipped. Otherwise the one set aside returns, or else the
    // first in the inventory, or none.
    if (own.equipCharData && !own.equipCharData->gone) return;
    const auto& cards = own.charInventory.getCharList();
    own.equipCharData = own.tmpCharData ? std::exchange(own.tmpCharData, nullptr) : cards.empty() ? nullptr : cards.front();
}

void TutorialMainHandler::setData(HandlerRequest request)
{
    IMainHandler::setData(std::move(request));
    forcedTutorial().currentStep = 0;
}

// The player lacks what it would show, or has done it already.
bool TutorialMainHandler::isPointless() const
{
    const std::string& code = request_.tutorial;
    const int cards = player().charInventory.invenCount();
    // Tested before the step number, so the mail tutorial can end at any step. The conditions
    // below count only at step 0.
    if (code == VIEW_MAIL_POPUP) return !newMarks().has(NewMark::bMailButton);
    if (forcedTutorial().currentStep > 0) return false;
    return (code == ITEM_MANAGER && !player().itemInventory.invenCount()) || (code == CHAR_UPGRADE && cards < 2)
        || (code == GACHA && cards > 1);
}

void TutorialMainHandler::run()
{
    const std::string& code = request_.tutorial;
    const int number = forcedTutorial().currentStep;
    const auto step = TutorialWorker::getTutorialByObjectCode(concat(code, '_', number));
    if (!step || isPointless() || step->block == TutorialStep::Last) {
        // Emptied first, since the stored callback may be this very `run`, which `remove` would
        // schedule again.
        tutorials().removeCallBackUI = {};
        tutorials().remove();
        // `done` is passed on when the steps run out or are pointless, but not at a `Last` step.
        return forcedTutorial().clearTutorial(code, step && step->block == TutorialStep::Last ? Callback<>() : request_.done);
    }
    // Raised before the step is shown, so the next `run` finds the following one; `number` still
    // names the present step.
    ++forcedTutorial().currentStep;
    const bool endsByTap = step->block == TutorialStep::TapAnywhere || step->block == TutorialStep::Speaker;
    // A step that waits for some other action gets no callback: `advance` has to move it on.
    tutorials().show(step->code, endsByTap ? Callback<>(&tutorials(), [this] { run(); }) : Callback<>());
    if (!endsByTap && std::ranges::count(PointsOfNoReturn, std::pair<std::string_view, int>(code, number)))
        TutorialManager::saveServerTutorial(code);
}
