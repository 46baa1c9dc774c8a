/*
 * Tells the player in a bubble what others have won. `init` builds the bubble and, if the last
 * list is used up and old enough, asks the server for another; `arrived` puts the entries into a
 * queue. `pace`, run on the bubble's frames, takes them out again, has `sentence` word them and
 * passes the text to `show`. From there `step` moves the bubble through sliding, holding and
 * fading.
 */
#include "game/home/mainnotimanager.h"
#include "engine/text/markup.h"
#include "game/api/userdataserver.h"
#include "game/base/gameinfo.h"
#include "game/base/layers.h"
#include "game/guide/phrases.h"
#include "game/guide/texts.h"
#include "game/menu/menupagecontroller.h"
#include "game/player/charinfodata.h"
#include "game/player/grade.h"
#include "game/player/itemdata.h"
#include "game/progress/storybookmanager.h"
#include "game/ui/look.h"

namespace {

constexpr double ResetTimer = 600'000; // milliseconds between two lists
constexpr double SecondsApart = 10, HoldSeconds = 3, FadePerSecond = 2;
constexpr Point OffScreen{1300, 95}, Margin{6, 4};
constexpr double RightGap = 19;

constexpr Phrase Sentence{"{who}님이 {how}에서 {what}{을} 획득하셨습니다.", "{who} has won {what} ({how})",
                          "{who}さんが{how}で{what}を手に入れました。"};
constexpr Phrase AfterGrade{"", " ", ""};
constexpr auto WhoColour = "#d6cb9c", JoiningColour = "#7c99a6", HowColour = "#ffffff";
constexpr const char* GradeColours[] = {"#b5752f", "#8c9932", "#3eb1c6", "#d85bbd", "#ee322f", "#f3d853"};

constexpr MenuText NormalDraw{170}, SpecialDraw{171}, NormalBox{172}, SpecialBox{173}, ByEvolution{183}, ByCase{184}, ByCamera{185};
constexpr std::pair<MenuText, MenuText> Means[] = { // of a character and of an item, from 1 on
    {NormalDraw, NormalBox},
    {SpecialDraw, SpecialBox},
    {ByEvolution, ByEvolution},
    {ByCase, ByCase},
    {ByCamera, ByCamera}};

// 를 follows a vowel and 을 a consonant. The syllables of Hangul are in the order of their last one, and the first of 28 has none.
const char* objectParticle(const std::string& name)
{
    const auto letters = engine::decodeUtf8(name);
    // For "검" the distance from "가" is 128, and 128 % 28 = 16, so it ends in a consonant and takes
    // 을. "가" itself gives 0 and takes 를, as does an empty name.
    return !letters.empty() && (letters.back() - U'가') % 28 ? "을" : "를";
}

std::string coloured(const char* colour, const std::string& markup) { return concat("<font color='", colour, "'>", markup, "</font>"); }

bool atHome() { return menu().currentMenuPageId() == MenuPageInfo::USER_INFO; }

} // namespace

MainNotiData MainNotiData::read(const Json& entry)
{
    // A code of 0 is turned into -1, the value by which `sentence` knows that there is no such
    // thing.
    const auto code = [&](const char* key) { return json::integer(entry, key) ? json::integer(entry, key) : -1; };
    return {json::text(entry, "userid"),   json::text(entry, "nickName"), code("charCode"), code("itemCode"),
            json::integer(entry, "isGet"), json::integer(entry, "Grade")};
}

std::optional<std::string> MainNotiData::sentence() const
{
    // With both codes present the character wins and the item is ignored.
    const bool isCharacter = nCharCode != -1, isItem = !isCharacter && nItemCode != -1;
    const auto character = CharInfoDataManager::getInstance().getCharInfoData(nCharCode);
    const auto item = ItemDataManager::getInstance().getItemInfoData(nItemCode);
    if ((isCharacter && !character) || (isItem && !item)) return {};

    std::string how, what;
    // Type 1 leads to the first row. Type 0 wraps round to a huge number in `size_t`, fails the
    // bound and leaves `how` empty, as does any type past the last row.
    if (const size_t means = size_t(nGetType) - 1; means < std::size(Means))
        how = isCharacter ? Means[means].first() : Means[means].second();
    if (isCharacter || isItem) what = concat(gradeName(nGrade), phrase(AfterGrade), isCharacter ? character->charName : item->itemName);
    const char* gradeColour = size_t(nGrade) < std::size(GradeColours) ? GradeColours[nGrade] : WhoColour;

    // Each value is escaped before it goes into its font tag, so that signs in a name appear as
    // text and do not act as markup.
    std::string text = engine::replaceFirst(phrase(Sentence), "{how}", coloured(HowColour, engine::escapeMarkup(how)));
    text = engine::replaceFirst(text, "{what}", coloured(gradeColour, engine::escapeMarkup(what)));
    text = engine::replaceFirst(text, "{을}", objectParticle(what));
    text = engine::replaceFirst(text, "{who}", coloured(WhoColour, engine::escapeMarkup(szNickName))); // last: it may hold anything
    return coloured(JoiningColour, text);
}

MainNotiView::MainNotiView()
{
    touchable = visible = false;
    onFrame({this, &MainNotiView::step});
}

void MainNotiView::show(const std::string& sentence)
{
    removeChildren();
    const auto words = add(at(Margin, make<Text>(TextStyle{.size = 18, .html = true}, sentence)));
    // Needs the measured words: a text 100 wide gets a bubble of 100 + 2 * 6 = 112. Index 0 puts
    // it behind them.
    addAt(0, scale9({"chat_bg", {8, 8, 16, 16}}, words->width() + 2 * Margin.x, words->height() + 2 * Margin.y));
    x = OffScreen.x;
    y = OffScreen.y;
    alpha = 1;
    visible = true;
    hold_ = HoldSeconds;
    motion_ = Motion::Sliding;
}

void MainNotiView::fadeOut()
{
    // An idle bubble must stay idle, because fading would let `step` set `visible` from `alpha`
    // again.
    if (motion_ != Motion::Idle) motion_ = Motion::Fading;
}

void MainNotiView::step(double seconds)
{
    if (motion_ == Motion::Sliding) {
        const double end = GameInfo::GAME_WIDTH - width() - RightGap;
        // Covers a fifth of the remaining way per frame: from 100 away to 80, then 64. It would
        // never quite arrive, so it snaps to the end once less than 1 is left.
        x += (end - x) / 5;
        if (std::abs(end - x) >= 1) return;
        x = end;
        motion_ = Motion::Holding;
    } else if (motion_ == Motion::Holding) {
        if ((hold_ -= seconds) <= 0) fadeOut();
    } else if (motion_ == Motion::Fading) {
        // At 2 per second, full opacity is gone after half a second.
        visible = (alpha -= FadePerSecond * seconds) > 0;
        if (!visible) motion_ = Motion::Idle;
    }
}

void MainNotiManager::init()
{
    // Clears away the bubble of an earlier `init`, so that there are never two.
    remove();
    view_ = layers().popupSprite->addAt(0, make<MainNotiView>());
    view_->onFrame({this, &MainNotiManager::pace});
    menu().pageChanged.on(view_.get(), [view = view_.get()] {
        if (!atHome()) view->fadeOut();
    });
    if (isServerNotiConnect()) api().mainNoti({this, &MainNotiManager::arrived});
}

bool MainNotiManager::isServerNotiConnect() const { return queue_.empty() && gameInfo().getGameServerTime() > recentTime_ + ResetTimer; }

void MainNotiManager::arrived(const Reply& reply)
{
    // A reply without the list leaves `recentTime_` alone, so the next `init` may ask again
    // without the wait of ten minutes.
    if (!json::has(reply.response, "getMainDisp")) return;
    for (const Json& entry : json::list(reply.response, "getMainDisp")) queue_.push_back(MainNotiData::read(entry));
    recentTime_ = gameInfo().getGameServerTime();
    StoryBookManager::getInstance().setClearCount(json::integer(reply.response, "storyBookCount"));
}

void MainNotiManager::pace(double seconds)
{
    // Entries without a sentence are dropped within the same frame; the first one shown sets the
    // wait to 10 seconds, which ends the loop after its removal. The wait also runs down away from
    // the home page, so a return may bring the next sentence at once.
    for (untilNext_ -= seconds; untilNext_ <= 0 && atHome() && !queue_.empty(); queue_.pop_front())
        if (const auto sentence = queue_.front().sentence()) {
            view_->show(*sentence);
            untilNext_ = SecondsApart;
        }
}
