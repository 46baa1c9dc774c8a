/*
 * Runs the recall screen in one of two states, chosen by recallProgress(): running, with the feed,
 * a cancel button and two paid finishes, or complete, with one button to collect. The running
 * state checks the progress on each frame and changes over at 1; nothing here leads back.
 * Cancelling and paying are requests to the server, and they take effect only if it accepts. A
 * paid finish leaves its reply with RecallManager, where collect looks before it asks the server
 * itself.
 */
#include "game/result/recall/recallcontroller.h"
#include "game/api/userdataserver.h"
#include "game/base/adbrixmanager.h"
#include "game/base/gameinfo.h"
#include "game/base/scenes.h"
#include "game/menu/backmenubutton.h"
#include "game/menu/counters/counterpanel.h"
#include "game/menu/tutorial/menuchecktutorial.h"
#include "game/player/chapterrun.h"
#include "game/player/playerdatamanager.h"
#include "game/player/recallprice.h"
#include "game/player/shopdata.h"
#include "game/progress/chapterobjectivemanager.h"
#include "game/progress/recallmanager.h"
#include "game/resources/assetcache.h"
#include "game/resources/gamesound.h"
#include "game/resources/pictures.h"
#include "game/resources/resourceloader.h"
#include "game/resources/resourcemanager.h"
#include "game/result/recall/arecallprogress.h"
#include "game/result/recall/recallbuttons.h"
#include "game/result/recall/recallfeed.h"
#include "game/ui/askpopupwrapper.h"
#include "game/ui/popupmanager.h"

namespace {

using ChapterEnd = UserDataServer::ChapterEnd;

constexpr MenuText ReallyCancel{280}, NotEnoughTickets{419};
constexpr ErrorText NotEnoughCubic{10};
constexpr ButtonText Complete{53}, CancelRecall{118};
constexpr auto RecallMusic = "Sound_120";

constexpr auto FeedFile = "textures/1x/recall/txt_box_1_middle.png"; // without it the feed's pictures have not been downloaded

constexpr Rect Stage{0, 0, GameInfo::GAME_WIDTH, GameInfo::GAME_HEIGHT}, Frame{21, 94, 1239, 611};
constexpr Skin FrameSkin{"menu_bg_value4", {15, 15, 70, 70}};
constexpr Point BackPlace{18, 11}, TitlePlace{84, 19}, TicketsPlace{771, 11}, CubicPlace{1022, 11};
constexpr Rect Rule{21, 185, 1238, 40};
constexpr Point FeedPlace{157, 214}, FinishTitlePlace{356, 257};
constexpr Point CancelPlace{101, 595}, TicketFinishPlace{471, 595}, CubicFinishPlace{838, 595}, CompletePlace{472.5, 605};

void openMenu(int page) { changeScreen({.id = SceneInfo::SCENE_MAIN, .menuPage = page}); }

void showResult(const Reply& reply) { changeScreen({.id = SceneInfo::SCENE_CHAPTER_RESULT, .param = reply.response}); }

void cancelAnswered(const Reply& reply)
{
    if (!reply.ok()) return; // the recall runs on
    retention("past_enter_giveUp_yes");
    openMenu(MenuPageInfo::SELECT_CHAPTER);
}

} // namespace

RecallController::RecallController() : chapter_(run().nowChapterInfo)
{
    run().clearCode = -1; // not the ending of whatever was played before
    run().nowChapterBg = resources().getBackground(ResourceManager::BG_MENU);
    // Starts with the menu background, so there is something to show while the chapter's own
    // picture loads or if it never does.
    background_ = add(at(Stage, make<Image>(run().nowChapterBg)));
    loadPicture();

    add(at(Frame, scale9(FrameSkin)));
    add(at(TicketsPlace, untouchable(make<TicketPanel>())));
    add(at(CubicPlace, untouchable(make<CounterPanel>(CashPanel))));
    add(at(TitlePlace, image("kr_txt_recall")));
    add(at(Rule, image("common_line_deco4")));
    progress_ = add(at(Frame.x, Frame.y, make<aRecallProgress>()));
    // A player may come here after the time is up; then the running state is skipped and running_
    // stays empty.
    recallProgress() < 1 ? showRunning() : showComplete();

    // In a forced tutorial there is no way back to the map, so the player has to go on from here.
    if (!forcedTutorial().isTutorial())
        add(at(BackPlace, make<BaseButton>(BackMenuButton)))->button_click.on(this, [] { openMenu(MenuPageInfo::STORYMAP_PAGE); });
}

void RecallController::remove()
{
    // The check on ended() keeps a second call from stopping music that a later screen has
    // started, or releasing the textures twice.
    if (!ended()) {
        stopGameBgm();
        resources().removeRecall();
    }
    Container::remove();
}

// Replaces the menu background with the chapter's thumbnail. The recall music starts in the same
// callback, so without the file, or if loading gives no picture, neither changes.
void RecallController::loadPicture()
{
    const std::string file = concat("chapterThumbnail/", chapter_->chapter_BG, ".png");
    if (!AssetCache::exists(file)) return;
    const auto loaded = [this](const Resource& resource) {
        if (!resource.picture) return;
        gameBgmSoundVolume(1);
        gameBgmSoundResume();
        playGameBgm(RecallMusic);
        background_->texture = run().nowChapterBg = resource.picture;
        // Placed again after the change of texture, so that a picture of another size still fills
        // the stage.
        at(Stage, background_);
    };
    ResourceLoader::getInstance().loadResource(file, {this, loaded});
    ResourceLoader::getInstance().removeResource(file); // whoever shows it keeps it
}

void RecallController::showRunning()
{
    running_ = add(make<Container>());
    // Only the feed depends on the download; the buttons are added either way.
    if (AssetCache::exists(FeedFile)) running_->add(at(FeedPlace, make<RecallFeed>(RecallWorker::getRecallByChapterCode(chapter_->code))));
    running_->add(at(CancelPlace, make<Btn_recallCancel>(CancelRecall)))->button_click.on(this, &RecallController::askToCancel);
    // The price of 0 is a placeholder until update() below sets it from the time left. The other
    // finish has a fixed price from the chapter and needs no updating.
    ticketFinish_ = running_->add(at(TicketFinishPlace, make<Btn_directComplete>(PriceType::TICKET, 0)));
    ticketFinish_->button_click.on(this, &RecallController::finishForTickets);
    running_->add(at(CubicFinishPlace, make<Btn_directComplete>(PriceType::CUBIC, chapter_->chapterCrystal)))
        ->button_click.on(this, &RecallController::finishForCubic);
    // Hung on running_ and not on the controller, so that it goes when showComplete discards the
    // container. Otherwise the finish title and button would be added again on each frame.
    running_->onFrame({this, &RecallController::update});
    // Called once by hand, so that the gauge and the ticket price are right before the first
    // frame.
    update();
}

void RecallController::showComplete()
{
    discard(running_);
    // A question still open must go too: a yes given now would fail a chapter whose recall is
    // complete.
    discard(question_);
    progress_->value(100);
    add(at(FinishTitlePlace, make<Image>(resources().recall.getTexture("txt_finish"))));
    add(at(CompletePlace, make<Btn_recallComplete>(Complete)))->button_click.on(this, &RecallController::collect);
}

// The clock is the server's, which also runs while the game is in the background.
void RecallController::update()
{
    // Must return here, as showComplete has just discarded the container that holds the ticket
    // button.
    if (recallProgress() >= 1) return showComplete();
    progress_->value(engine::toInt(recallProgress() * 100));
    ticketFinish_->setPrice(recallTicketPrice(recallSecondsLeft()));
}

void RecallController::askToCancel()
{
    question_ = askPopupNormal(ReallyCancel(), {this, [this] { api().failChapter(ChapterEnd::RECALL_DONE, {this, cancelAnswered}); }});
}

void RecallController::finishForTickets()
{
    // Compares with the price last put on the button, so the check agrees with what the player
    // saw. A price of 3 passes with 3 tickets and is turned down with 2.
    if (ticketFinish_->credit() > player().ticketData.currentTicket()) return popups().showMessagePopup(NotEnoughTickets());
    finishAtOnce("");
}

void RecallController::finishForCubic()
{
    if (chapter_->chapterCrystal > player().userData.cash()) return popups().showMessagePopup(NotEnoughCubic());
    // The word tells the server which currency pays; the ticket finish sends an empty one.
    finishAtOnce("cash");
}

// Once it is accepted no recall is running, which the next frame shows as complete.
void RecallController::finishAtOnce(const std::string& recallPay)
{
    const auto answered = [](bool ok, const Reply& reply) {
        if (!ok) return;
        // Kept for collect, which can then show the result without ending the chapter a second
        // time.
        RecallManager::getInstance().saveResultParams(reply);
        chapterProgress().bLoad = false; // the player may leave for the map without the result page
        retention("past_enter_straight");
    };
    api().clearChapter({1, 0, -1, ChapterEnd::RECALL_EARLY, recallPay}, {this, answered});
}

void RecallController::collect()
{
    RecallManager& recalls = RecallManager::getInstance();
    // Present after a paid finish. When the time simply ran out there is none, and the chapter is
    // ended by the request below.
    if (const auto& kept = recalls.getResultParam()) {
        showResult(*kept);
        // Called only after the reply has been passed on, since kept may refer to what the manager
        // holds.
        return recalls.saveResultParams();
    }
    api().clearChapter({1, 0, -1, ChapterEnd::RECALL_DONE}, {this, [](bool ok, const Reply& reply) {
                                                                 if (ok) showResult(reply);
                                                             }});
}
