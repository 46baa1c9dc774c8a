// The story: which chapters are open, playing and recalling them, and what they pay.
#include "devserver/rules.h"
#include "devserver/secrets.h"
#include "devserver/story.h"
#include "game/guide/chapterinfo.h"
#include "game/player/buffdata.h"
#include "game/player/recallprice.h"
#include "game/player/userleveldata.h"

namespace devserver {
namespace {

// Takes a chapter from its start to its rewards and keeps track of which ones a player may open.
// Starting puts a token, the chapter and the card into one of two slots, the ordinary run or the
// recall, and the calls that follow find the slot again through namedRun. Tickets are charged once
// per run, at the latest when it ends. Ending empties the slot, notes the clear, which moves the
// objectives on, and draws the boxes. The share of objectives reached then decides which extra
// rewards can be taken.
constexpr int RecallLevel = 3, MostContinues = 3;
constexpr int GoldBuff = 0, ExpBuff = 1;

// By `RateReward::rewardType`; the type after them opens a sub chapter.
constexpr int RateRewardKinds[] = {RewardInfo::TICKET, RewardInfo::GOLD, RewardInfo::CUBIC};

namespace ObjectiveColumn {
constexpr int Chapter = 2, SubChapter = 3, Level = 4, Kind = 6, Code = 7, Target = 8, Number = 11;
}

// Refuses a number that has no chapter, so callers can use the result without checking.
ChapterInfoModel chapterNumbered(const World& world, Serial number)
{
    const GuideRow row = world.sheet("Chapter").row(concat(number));
    require(row.has(1), Unknown); // a row without a code only keeps a number free
    return ChapterInfoWorker::read(row);
}

// Main and sub chapters are kept in separate maps, both by the chapter's number.
std::map<int, Chapter>& shelfOf(Account& player, const ChapterInfoModel& info)
{
    return info.isMainChapter() ? player.chapters : player.subChapters;
}

Chapter& openChapter(Account& player, const ChapterInfoModel& info)
{
    // Has to come first, because the brackets below would create a missing chapter and thereby
    // open it.
    require(shelfOf(player, info).contains(info.idx), Unknown);
    return shelfOf(player, info)[info.idx];
}

struct Objective {
    int number, target;
    std::string keycut; // which the player must have found; else solving the case is enough
};

std::vector<Objective> objectivesOf(const World& world, const ChapterInfoModel& info)
{
    using namespace ObjectiveColumn;
    std::vector<Objective> objectives;
    for (const GuideRow row : world.sheet("Chapter_Objective").rows()) {
        // The three columns are joined as texts, not added: 1, 2 and 3 belong to the chapter with
        // the code 123. Chapter is written with its namespace because a type has the same name.
        if (row.text(ObjectiveColumn::Chapter) + row.text(SubChapter) + row.text(Level) != info.code) continue;
        const bool asksForKeycut = row.integer(Kind) == 1;
        objectives.push_back({row.integer(Number), row.integer(Target),
                              asksForKeycut ? world.sheet("Keycut_Collection").row(row.integer(Code)).text(1) : ""});
    }
    return objectives;
}

// The one that the call speaks of.
Run& namedRun(Call& call)
{
    // The mere presence of the recall field chooses the slot. An empty slot is refused, or a call
    // without a token would match it.
    Run& run = call.has("recall") ? call.player().recall : call.player().run;
    require(!run.token.empty() && run.token == call.text("gameToken"), NotAllowed);
    return run;
}

// Worked out anew at each call, so a buff that begins or ends between the start and the payment
// changes what is charged.
int ticketPrice(const World& world, const ChapterInfoModel& info, bool recall)
{
    return runningBuff(world, BuffData::FREE_TICKETS) ? 0 : recall ? info.recallTicket : info.ticket;
}

// The tickets are only looked at here; they are spent once the chapter has really begun.
void start(Call& call)
{
    Account& player = call.player();
    const ChapterInfoModel info = chapterNumbered(call.world, call.number(0));
    // Main chapters up to the next one in the story open by themselves when they are first
    // started. An existing entry is left as it is. Sub chapters must have been opened before.
    if (info.isMainChapter() && info.idx <= player.nextChapter) player.chapters.try_emplace(info.idx);
    const Chapter& chapter = openChapter(player, info);
    const bool recall = call.has("recall");
    // A recall needs a solved chapter, level 3 and no other recall under way. An ordinary run has
    // no such limit and simply replaces the one before.
    require(!recall || (chapter.cleared && player.level >= RecallLevel && player.recall.token.empty()), NotAllowed);
    require(player.tickets >= ticketPrice(call.world, info, recall), TooPoor);
    // Room is asked for at the start because the boxes at the end may hold a card or an item.
    require(player.hasRoomForCard(), CardsFull);
    require(player.hasRoomForItem(), ItemsFull);

    Run& run = recall ? player.recall : player.run;
    // The main card is noted now, so choosing another during the chapter does not change which
    // card gets the experience. Fields not named here go back to their defaults.
    run = {.token = newSecret(), .chapter = info.idx, .card = player.mainCard, .started = call.world.now};
    call.response["gameInfo"] = {{"gameToken", run.token}};
    call.sendUserInfo();
}

void spendTickets(Call& call)
{
    Run& run = namedRun(call);
    const int price = ticketPrice(call.world, chapterNumbered(call.world, run.chapter), call.has("recall"));
    // The exchange makes this harmless to repeat: only the first call for a run pays. The game may
    // call it during the chapter, and end and clear call it again in case it did not.
    if (!std::exchange(run.paid, true)) pay(call.player(), PriceType::TICKET, price);
    call.sendUserInfo();
}

// Each costs the chapter's price once more than the one before.
void continueRun(Call& call)
{
    Run& run = namedRun(call);
    // With a price of 10 the three continues cost 10, 20 and 30, and a fourth is refused.
    require(++run.continues <= MostContinues, NotAllowed);
    pay(call.player(), PriceType::CUBIC, run.continues * chapterNumbered(call.world, run.chapter).continuPrice);
    call.sendUserInfo();
}

// Emptying the slot also drops the note that tickets were paid, so they stay spent.
void giveUp(Call& call) { namedRun(call) = {}; }

// Adds experience and climbs as many levels as it is enough for, mailing a reward for each.
void raisePlayer(World& world, Account& player, int exp)
{
    player.exp += exp;
    // The row of the next level says what reaching it costs. With 90 at level 4, a gain of 50 and
    // a cost of 100, the player gets to level 5 and keeps 40. Without a next row the loop ends and
    // the experience just piles up.
    while (const auto next = lookUp<UserLevelData>(world, [&](auto& row) { return row.level == player.level + 1; })) {
        if (player.exp < next->exp) break;
        player.exp -= int(next->exp);
        ++player.level;
        // Fills the tickets up but takes none from a player who has more than the maximum.
        player.tickets = std::max(player.tickets, player.maxTickets());
        mailReward(world, player, LevelMail, next->rewardItemInfo, next->rewardItemValue);
    }
}

void trainCard(Call& call, Card& card, int exp)
{
    int level = card.level;
    // Here the row of the present level holds the cost of leaving it, unlike the player's table in
    // raisePlayer. At the highest level the rest stays on the card.
    for (card.exp += exp; level < CharLevelDataManager::MAX_LEVEL && card.exp >= levelRow(call.world, level).exp; ++level)
        card.exp -= int(levelRow(call.world, level).exp);
    // The levels were counted in a local variable, and raiseCard gets the final one in a single
    // call.
    const bool rewarded = raiseCard(call.world, call.player(), card, level);
    call.response["UserCharSelectInfo"] = charInfo(call.player(), card);
    call.response["UserCharSelectInfo"]["fullLevelReward"] = rewarded ? "y" : "n";
}

// Only cards and items need room; gold fits whatever else the player has.
bool hasRoomFor(const Account& player, const Prize& prize)
{
    return prize.kind == "char" ? player.hasRoomForCard() : prize.kind != "item" || player.hasRoomForItem();
}

// A box holds one of the chapter's cards or items, or else gold.
Prize fillBox(Call& call, const ChapterInfoModel& info)
{
    const Prize gold{"gold", int(info.goldMin)};
    // Gold is in twice, which sets its odds: with three cards and one item that all fit, there are
    // six offers, and gold comes in two cases of six.
    std::vector<Prize> offers{gold, gold};
    for (const std::string& code : info.charRewardList) offers.push_back({"char", engine::toInt(code)});
    for (const std::string& code : info.itemRewardList) offers.push_back({"item", engine::toInt(code)});
    // Drops codes below zero and whatever the player has no room for. If nothing is left, the line
    // below falls back to gold and does not roll over an empty list.
    std::erase_if(offers, [&](const Prize& prize) { return prize.code < 0 || !hasRoomFor(call.player(), prize); });
    return offers.empty() ? gold : offers[call.world.roll(offers.size())];
}

// The one that can still be bought holds the best card, so that nobody who pays gets less than the third box has shown.
Prize fillSecondBox(Call& call, const ChapterInfoModel& info)
{
    // Stands for no card found yet. Of several cards with the same best grade, the first in the
    // list wins.
    int best = -1;
    for (const std::string& code : info.charRewardList)
        if (const int card = engine::toInt(code); card >= 0 && (best < 0 || call.world.grade(card) > call.world.grade(best))) best = card;
    return best >= 0 && call.player().hasRoomForCard() ? Prize{"char", best} : fillBox(call, info);
}

// For gold the code of the prize is the amount.
void grant(Call& call, const Prize& prize)
{
    if (prize.kind == "char")
        sendNewCard(call, prize.code);
    else if (prize.kind == "item")
        sendNewItem(call, prize.code);
    else
        call.player().gold += prize.code;
}

// The call's token is not looked at: after a recall the game sends that of the last ordinary run, or none.
void pickAgain(Call& call)
{
    // Taking the offer out first means that it can be bought only once.
    const Prize prize = std::exchange(call.player().secondPick, {});
    // Asked again because the room may have been filled since the box was drawn.
    require(!prize.kind.empty() && hasRoomFor(call.player(), prize), Unknown);
    pay(call.player(), PriceType::CUBIC, prize.price);
    grant(call, prize);
    call.sendUserInfo();
}

// Draws and gives everything that a finished chapter pays, and leaves the second box as an offer
// for pickAgain.
void payOut(Call& call, const ChapterInfoModel& info, Serial cardNo)
{
    World& world = call.world;
    Account& player = call.player();
    // The buff is a percentage on top: 150 with a buff of 20 becomes 180. Without a buff the
    // amount stays the same, and fractions are cut off.
    const auto buffed = [&world](int buff, double amount) { return int(amount * (100 + runningBuff(world, buff).value_or(0)) / 100); };
    const int gold = buffed(GoldBuff, info.goldMin + world.roll(std::max(int(info.goldMax - info.goldMin), 0) + 1));
    const int userExp = buffed(ExpBuff, info.userExp), charExp = buffed(ExpBuff, info.charExp);
    player.gold += gold;
    raisePlayer(world, player, userExp);
    // If the player no longer has the card, its training is skipped and the rest is still paid.
    if (Card* card = player.card(cardNo)) trainCard(call, *card, charExp);
    const Prize first = fillBox(call, info);
    grant(call, first);
    // Drawn after the first box was given, so a card or an item from that one already counts
    // against the room.
    Prize& second = player.secondPick = fillSecondBox(call, info);
    // Has to follow the line above, which replaces the whole prize and its price with it.
    second.price = int(info.rewardPrice);
    call.response["gameInfo"] = {
        {"userGold", gold},
        {"userExp", userExp},
        {"charExp", charExp},
        {"gacha", concat(first.kind, ':', first.code, ":0")},
        {"secGacha", concat(second.kind, ':', second.code)},
    };
}

void end(Call& call)
{
    Account& player = call.player();
    Run& run = namedRun(call);
    const ChapterInfoModel info = chapterNumbered(call.world, run.chapter);
    // What is left of a recall's time: one of 30 minutes that began 10 minutes ago has 20 to go.
    // An ordinary run has nothing to wait for.
    const Time wait = call.has("recall") ? run.started + Time(info.recallTime * Minute) - call.world.now : 0;
    // Unless the call asks to end early, an unfinished recall only gets its start time and goes
    // on. Nothing is charged and the slot stays.
    if (wait > 0 && call.text("recall") != "e") {
        call.response["startTime"] = run.started;
        return;
    }
    spendTickets(call);
    // Ending early costs extra, in cubic if the call says so and otherwise in tickets by the time
    // left. A recall whose time is over pays neither.
    if (wait > 0 && call.has("recallPay"))
        pay(player, PriceType::CUBIC, info.chapterCrystal);
    else if (wait > 0)
        pay(player, PriceType::TICKET, recallTicketPrice(wait));

    // Empties the slot, so the token cannot be paid out again. Whatever else is needed from the
    // run has to be read before this line.
    const Serial card = std::exchange(run, {}).card;
    noteClear(call.world, player, info);
    payOut(call, info, card);
    call.sendUserInfo();
}

// The plain end, without a log or boxes: it only counts as solved.
void clear(Call& call)
{
    // The chapter in the path must be the one that the token was given for.
    require(namedRun(call).chapter == call.number(0), NotAllowed);
    spendTickets(call);
    // The exchange reads the chapter and empties the slot in one step.
    noteClear(call.world, call.player(), chapterNumbered(call.world, std::exchange(namedRun(call), {}).chapter));
    call.sendUserInfo();
}

Json chapterList(const std::map<int, Chapter>& chapters, const char* numberKey)
{
    Json list = Json::array();
    for (const auto& [number, chapter] : chapters) {
        Json row{{numberKey, number}, {"clearDate", chapter.cleared}, {"chapterKeyDate", chapter.keyUsed}};
        // The keys count from 1, as the parts do in the calls that take the rewards.
        for (int part = 0; const Time taken : chapter.rewardTaken) row[concat("rewardDate", ++part)] = taken;
        list.push_back(row);
    }
    return list;
}

void listChapters(Call& call)
{
    call.response["chapterData"] = chapterList(call.player().chapters, "chapterNo");
    call.response["subChapterData"] = chapterList(call.player().subChapters, "subChapterNo");
}

// Sends the counts of all chapters, even though its route has a number in it.
void listObjectives(Call& call)
{
    Json& counts = call.response["chapterCountData"] = Json::array();
    for (const auto& [number, value] : call.player().objectives) counts.push_back({{"objNo", number}, {"objValue", value}});
}

void story(Call& call)
{
    Account& player = call.player();
    listChapters(call);
    listObjectives(call);
    // Only a recall that is under way is sent; an ordinary run is not mentioned.
    if (const Run& recall = player.recall; !recall.token.empty())
        call.response["recallChapterData"] = {
            {"token", recall.token},
            {"chapterNo", recall.chapter},
            {"startTime", recall.started},
            {"charNo", recall.card},
            {"charCode", ownCard(player, recall.card).code},
        };
}

// How much of the chapter the player has found, in percent.
double completion(const World& world, const Account& player, const ChapterInfoModel& info)
{
    int reached = 0, total = 0;
    for (const Objective& objective : objectivesOf(world, info)) {
        reached += player.objectives.contains(objective.number) ? player.objectives.at(objective.number) : 0;
        total += objective.target;
    }
    // With targets of 3 and 1 and 2 reached in all, this gives 50. A chapter without objectives
    // stays at 0, which also avoids dividing by zero.
    return total ? 100.0 * reached / total : 0;
}

// False if it is not reached, or has been given before.
bool giveRateReward(Call& call, const ChapterInfoModel& info, size_t part)
{
    Account& player = call.player();
    const ChapterInfoModel::RateReward& reward = info.rateRewards[part];
    // The times and the rewards share one index. A time other than 0 means taken.
    Time& taken = openChapter(player, info).rewardTaken[part];
    if (taken || reward.rewardType < 0 || completion(call.world, player, info) < reward.rate) return false;
    taken = call.world.now;
    // Types 0 to 2 pick a kind from the table and are mailed. For a higher one the value is the
    // number of the sub chapter to open.
    if (reward.rewardType < std::ssize(RateRewardKinds))
        mailReward(call.world, player, RateMail, RateRewardKinds[reward.rewardType], reward.rewardValue);
    else
        player.subChapters.try_emplace(reward.rewardValue);
    return true;
}

void takeRateReward(Call& call)
{
    const ChapterInfoModel info = chapterNumbered(call.world, call.number(0));
    // Parts count from 1 in the path. A 0 wraps around to a huge number and fails the check below.
    const size_t part = call.number(1) - 1;
    require(part < info.rateRewards.size(), Unknown);
    require(giveRateReward(call, info, part), AlreadyHad);
    call.sendUserInfo();
}

// Gives all parts that are due and names them by the same keys as chapterList. If there are none,
// the list is empty and the call still succeeds.
void takeRateRewards(Call& call)
{
    const ChapterInfoModel info = chapterNumbered(call.world, call.number(0));
    Json& given = call.response["RewardData"] = Json::array();
    for (size_t part = 0; part < info.rateRewards.size(); ++part)
        if (giveRateReward(call, info, part)) given.push_back(concat("rewardDate", part + 1));
    call.sendUserInfo();
}

void buySubChapter(Call& call)
{
    const ChapterInfoModel info = chapterNumbered(call.world, call.number(0));
    require(!info.isMainChapter(), Unknown);
    // The chapter is entered before it is paid for, so a payment that fails depends on the refusal
    // to undo the entry.
    require(call.player().subChapters.try_emplace(info.idx).second, AlreadyHad);
    pay(call.player(), info.chapterSell, info.chapterPrice);
    call.sendUserInfo();
}

// Shared by the key and the gold. Either way keyUsed is set to the present time, and a chapter
// that is already open is refused.
ChapterInfoModel unlockMainChapter(Call& call)
{
    const ChapterInfoModel info = chapterNumbered(call.world, call.number(0));
    require(info.isMainChapter(), Unknown);
    require(call.player().chapters.try_emplace(info.idx, Chapter{.keyUsed = call.world.now}).second, AlreadyHad);
    return info;
}

void openWithKey(Call& call)
{
    const int keys = unlockMainChapter(call).keyValue;
    // The keys are taken first and then looked at: with 2 keys and a price of 3 the check sees -1
    // and refuses.
    require((call.player().chapterKeys -= keys) >= 0, TooPoor);
    call.sendUserInfo();
}

void openWithGold(Call& call)
{
    // Worked out before the chapter is unlocked, so that it cannot raise its own price. Each one
    // bought before adds half the base price, so after two it is double.
    const double price = ChapterPrice * (1 + 0.5 * call.player().chaptersBought());
    unlockMainChapter(call);
    pay(call.player(), PriceType::GOLD, price);
    call.sendUserInfo();
}

} // namespace

// Notes a solved chapter: its first clear, its objectives, how far the story is open, and the deed
// for the missions.
void noteClear(const World& world, Account& player, const ChapterInfoModel& info)
{
    // Only the first clear sets the time; later ones leave it alone.
    if (Chapter& chapter = shelfOf(player, info)[info.idx]; !chapter.cleared) chapter.cleared = world.now;
    // Each clear moves an objective by one and stops at its target, which keeps completion at 100
    // or less. One that asks for a keycut moves only if the player has found it.
    for (const auto& [number, target, keycut] : objectivesOf(world, info))
        if (keycut.empty() || player.keycuts.contains(keycut)) player.objectives[number] = std::min(player.objectives[number] + 1, target);
    // Playing an old chapter again must not set the story back, so the higher number stays.
    if (info.isMainChapter()) player.nextChapter = std::max(player.nextChapter, engine::toInt(info.nextChapter));
    countDeed(world, player, Deed::Case);
}

void returnTickets(const World& world, Account& player)
{
    // Clearing the mark makes sure that the tickets come back only once. Only the ordinary run is
    // looked at, and the price is that of this moment, so nothing is returned while tickets are
    // free.
    if (std::exchange(player.run.paid, false)) player.tickets += ticketPrice(world, chapterNumbered(world, player.run.chapter), false);
}

// The first # of a path is call.number(0) and the second, the part of the reward, call.number(1).
const std::vector<Route> ChapterRoutes{
    {"ingame/#/start/post", start},
    {"ingame/ticket/post", spendTickets},
    {"ingame/continue/post", continueRun},
    {"ingame/fail/post", giveUp},
    {"ingame/end/post", end},
    {"ingame/#/clear/post", clear},
    {"ingame/reGacha/post", pickAgain},
    {"ingame/#/quest/get", listObjectives},
    {"ingame/story/get", story},
    {"ingame/userChapter/get", listChapters},
    {"ingame/#/quest/post", takeRateRewards},
    {"ingame/#/quest/#/post", takeRateReward},
    {"shop/subChapter/#/post", buySubChapter},
    {"ingame/chapterKey/#/post", openWithKey},
    {"shop/chapter/#/post", openWithGold},
};

} // namespace devserver
