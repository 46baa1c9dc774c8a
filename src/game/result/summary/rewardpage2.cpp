/*
 * Lays out the page after a cleared chapter and leads on from it. The left column shows the
 * chapter and the card that was played, the right one the time, the player's experience, the
 * completion notices and the rewards. The card is compared with the copy taken before the run, so
 * its gauge can fill from the old state to the new. Whether the player or the card has something
 * to level or evolve decides the buttons: then OK stands alone and leads to the user page,
 * otherwise replay and, for a main chapter, the next one are offered.
 */
#include "game/result/summary/rewardpage2.h"
#include "game/api/userdataserver.h"
#include "game/base/gameinfo.h"
#include "game/base/scenes.h"
#include "game/cards/charinfoslot_chapterresult.h"
#include "game/cards/iteminbox.h"
#include "game/menu/menupagedata.h"
#include "game/menu/movetochapterstart.h"
#include "game/player/chapterrun.h"
#include "game/player/playerdatamanager.h"
#include "game/progress/chapterinfomanager.h"
#include "game/progress/chapterobjectivemanager.h"
#include "game/resources/gamesound.h"
#include "game/resources/pictures.h"
#include "game/result/summary/resultpanels.h"
#include "game/ui/caption_dot.h"
#include "game/ui/popuptype.h"
#include "game/ui/resultbuttons.h"
#include "game/ui/townbackdrop.h"

namespace {

constexpr ButtonText Replay{79}, NextChapter{80};
constexpr auto Fanfare = "Sound_78";

constexpr double Width = GameInfo::GAME_WIDTH, Height = GameInfo::GAME_HEIGHT;

// The left column.
constexpr Rect UpperRule{27, 101, 474, 12}, NameRule{41, 467, 446, 14}, LowerRule{27, 570, 474, 12};
constexpr Point DivisionPlace{174, 48}, TitlePlace{65, 73}, StampPlace{187, 125}, FigurePlace{333, 477};
constexpr Rect CardFrame{182, 201, 164, 233}, CardPlace{188, 206, 151, 221};
constexpr Skin CardFrameSkin{"chapter_card_bg", {4, 4, 42, 42}};
const TextStyle Division{.width = 177, .height = 17, .size = 16, .colour = Palette::Red, .html = true};

// The right one.
constexpr Rect ColumnDivider{518, 8, 701, 2}, TimeRule{554, 126, 681, 2}, ExpRule{554, 221, 681, 2};
constexpr Point TimeCaption{566, 57}, ExpCaption{566, 149}, RewardCaption{566, 237}, TimePlace{1004, 66}, PlayerPlace{911, 149};
constexpr double NoticeX = 828, NoticeStep = 23, FirstNoticeY[] = {257, 246, 234}; // by how many there are
constexpr double RewardY = 436, TwoRewardsX[] = {815, 1036}, ThreeRewardsX[] = {751, 951, 1145};

constexpr double ButtonY = 613, ReplayX = 94, NextX = 552, OkX = 906, LoneOkX = 732;

TextStyle titleStyle(const ChapterInfoModel& chapter)
{
    // Chapter types "2" and "3" have title colours of their own; any other gets the last one.
    return {.width = 400,
            .height = 28,
            .size = 26,
            .colour = chapter.type == "2" ? 0xD1C0A5u
                : chapter.type == "3"     ? 0xD6AAD1u
                                          : 0xFFCA74u};
}

void openMenu(int page, Ref<MenuPageData> data = {})
{
    changeScreen({.id = SceneInfo::SCENE_MAIN, .menuPage = page, .menuPageData = data});
}

void leave(bool forHome)
{
    // The level-up flag is checked again here, as the profile may have changed since the buttons
    // were made.
    if (forHome || player().userData.bLevelUp) return openMenu(MenuPageInfo::USER_INFO);
    openMenu(MenuPageInfo::STORYMAP_PAGE);
    // Started after the change to the map, and only on this way out; the user page gets no music
    // from here.
    playGameBgm(GameSound::READY_CHAPTER);
}

} // namespace

RewardPage2::RewardPage2(Ref<const ChapterInfoModel> chapter, const Json& gameInfo, const std::vector<RewardEntry>& received,
                         const Json& questResponse)
    : chapter_(std::move(chapter))
{
    // Goes in first, so that everything added later lies on top of it.
    addBackdrop();
    add(at(StampPlace, image("img_story_clear")));
    add(at(DivisionPlace, make<Text>(Division, chapter_->division)));
    add(at(TitlePlace, make<Text>(titleStyle(*chapter_), chapter_->title)));

    const auto before = run().cardBeforeClear;
    // Looks up the card as it is now by the number of the one from before the run. If there was
    // none, or it is no longer in the inventory, the left column stays without a card and its
    // gauge.
    const Card card = before ? player().charInventory.getCharDataSearchCharNo(before->charNo) : nullptr;
    if (card) addCard(*before, *card, json::integer(gameInfo, "charExp"));

    add(at(TimeCaption, make<Caption_dot_Image>(texture("txt_chapter_4"))));
    add(at(ExpCaption, make<Caption_dot_Image>(texture("txt_chapter_5"))));
    add(at(RewardCaption, make<Caption_dot_Image>(texture("txt_chapter_6"))));
    // The elapsed time is in milliseconds: 125400 become 125 seconds, which the panel splits into
    // 2 minutes and 5 seconds.
    add(at(TimePlace, make<PlayTimePanel>(engine::toInt(run().nowChapterElapsedTime / 1000))));
    add(at(PlayerPlace, make<UserInfoPanel_forResult>()));
    addRateNotices(json::list(questResponse, "RewardData"));
    addRewards(received);

    // A missing card counts as having nothing to level or evolve, so then the player's own
    // level-up alone decides.
    addButtons(player().userData.bLevelUp || (card && (card->isEvolveMaterial() || card->bLevelUpAble)));
    effectSound(Fanfare);
    api().induceJoin();
}

void RewardPage2::addBackdrop()
{
    add(make<Quad>(Width, Height, Palette::Ink));
    addTownBackdrop(*this, chapter_->getPartNum());
    for (const Rect rule : {UpperRule, LowerRule}) add(at(rule, image("common_line_deco")));
    add(at(NameRule, image("common_line_deco2")));
    add(at(ColumnDivider, image("chapter_quest_line")))->rotation = getDeg2Rad(90);
    for (const Rect rule : {TimeRule, ExpRule}) add(at(rule, image("chapter_quest_line")));
}

void RewardPage2::addCard(const CharData& before, const CharData& after, int gainedExp)
{
    add(at(CardFrame, scale9(CardFrameSkin)));
    // The picture shows the card as it was before the run, from a copy of its own, while the gauge
    // below moves on to the new state.
    add(at(CardPlace, make<CharInfoSlot_ChapterResult>(before.clone())));
    add(make<CharLevelInfo_forResult>(before, after, gainedExp));
    // A card now at its top level gets no figure, even if this run brought it there.
    if (!after.isMaxLevel()) add(make<ExpGainPanel>(FigurePlace, gainedExp));
}

void RewardPage2::addRewards(const std::vector<RewardEntry>& received)
{
    // Gold and one pick use the places for two, a second pick those for three. The pointer moves
    // along with the rewards, so there must be no more than three.
    const double* x = received.size() == 2 ? TwoRewardsX : ThreeRewardsX;
    for (const RewardEntry& reward : received) add(at(*x++, RewardY, make<ItemInBox>(reward.itemType, reward.code)));
}

// A name that is not known leaves its line empty.
void RewardPage2::addRateNotices(const Json::array_t& names)
{
    const auto& rewards = chapter_->rateRewards;
    // Never more lines than the chapter has rewards. With none the loop does not run, so
    // FirstNoticeY is not read at -1.
    const size_t lines = std::min(names.size(), rewards.size());
    for (size_t line = 0; line < lines; ++line)
        for (int index = 0; index < std::ssize(rewards); ++index)
            if (json::text(names[line]) == concat("rewardDate", index + 1))
                add(at(NoticeX, FirstNoticeY[lines - 1] + line * NoticeStep,
                       make<ChapterObjectiveAchievementNoti>(index, rewards[index].rewardContent)));
}

void RewardPage2::addButtons(bool okAlone)
{
    // Chapters that are not main ones offer no way to a next chapter, and OK then takes the place
    // further left.
    const bool withNext = !okAlone && chapter_->isMainChapter();
    if (!okAlone) add(at(ReplayX, ButtonY, make<Btn_gray>(Replay())))->button_click.on(this, &RewardPage2::replay);
    if (withNext) {
        const auto next = add(at(NextX, ButtonY, make<Btn_gray>(NextChapter())));
        next->button_click.on(this, &RewardPage2::goToNextChapter);
        // The button stays visible but off when there is nowhere to go. goToNextChapter relies on
        // this, as it uses the chapter without checking it.
        if (!nextChapter()) next->disable();
    }
    // When OK stands alone it passes true, which sends the player to the user page instead of the
    // map.
    add(at(withNext ? OkX : LoneOkX, ButtonY, make<Btn_rewardOk>()))->button_click.on(this, [okAlone] { leave(okAlone); });
}

// Only the server knows where another ending leads.
Ref<const ChapterInfoModel> RewardPage2::nextChapter() const
{
    const int number = engine::toInt(chapter_->nextChapter);
    // Gives nothing after the last main chapter, or when the run ended with a code above 1.
    if (number > ChapterInfoModel::lastMainChapter || run().clearCode > 1) return {};
    const auto next = catalogue().chapterNamedBy(number);
    // The number may also name a chapter that is missing from the catalogue or is not a main one;
    // both count as no next chapter.
    return next && next->isMainChapter() ? next : nullptr;
}

void RewardPage2::replay()
{
    // Leaves the page only once the objectives have been fetched. If that fails, the player stays
    // and can press again.
    api().getChapterObjective({this, [](const Reply& reply) {
                                   if (reply.ok()) openMenu(MenuPageInfo::SELECT_CHAPTER);
                               }});
}

void RewardPage2::goToNextChapter()
{
    const auto next = nextChapter();
    // A chapter with a price that is not yet among the player's main chapters is offered for
    // opening, in a popup that the map receives with its page data.
    if (next->openPrice && !chapterProgress().findMainChapter(next->idx)) {
        const PopupData offer{.popupType = PopupType::MAINCHAPTER_OPEN_POPUP, .chapterInfoModel = next};
        openMenu(MenuPageInfo::STORYMAP_PAGE, make<MenuPageData>(MenuPageData{.popupData = offer}));
    } else if (chapterProgress().isNewChapter(next->idx)) {
        openMenu(MenuPageInfo::STORYMAP_PAGE);
    } else {
        // Any other starts from here directly, without a stop at the map.
        moveToChapterStart(next);
    }
}
