/*
 * Builds the rows of the player's standing once and afterwards only rewrites their words. The
 * subclass hands its score label and units to the constructor. updateData then fills the shared
 * rows and calls topPercent and showFights, where the two kinds differ. Row values are composed as
 * markup, a white number before a grey unit, which is why addRow turns html on for them.
 */
#include "game/ranking/lists/rankinginfo.h"
#include "engine/text/markup.h"
#include "game/base/formatting.h"
#include "game/player/playerdatamanager.h"
#include "game/progress/rankingdatamanager.h"
#include "game/ranking/lists/minigamerankinglist.h"
#include "game/ranking/lists/rankingslot.h"
#include "game/resources/pictures.h"
#include "game/ui/label.h"
#include "game/ui/look.h"

namespace {

constexpr MenuText DuelScore{151}, RankLabel{152}, GamesPlayed{153}, FightRecord{154}, BestScore{155};
constexpr MenuText DuelRankUnit{318}, Times{324}, DuelPoints{345}, DuelTopPercent{346}, Wins{347}, Losses{348};
constexpr Phrase RankUnit{"위", "", "位"}, AmongAll{"전체 ", "Top ", "上位 "};

enum Row { ScoreRow, RankRow, PlayedRow, FightsRow };
// Indexed by Row, so the entries have to stay in the order of that enum.
constexpr struct {
    double dot, name, value;
} Tops[] = {{221, 218, 214}, {302, 300, 292}, {408, 408, 400}, {493, 491, 484}};
constexpr Rect Rate{1098, 346, 126, 28};
constexpr uint32_t NoScoreColour = 0x00EAFF;

// The unit is escaped because it is put into text that is read as markup.
std::string grey(const std::string& unit) { return concat("<font color='#939393' size='35'>", engine::escapeMarkup(unit), "</font>"); }

// An empty unit also drops the two spaces, so that the number stays flush with the right edge.
std::string amount(double number, const std::string& unit)
{
    return concat("<font color='#ffffff'>", insertComma(number), "</font>", unit.empty() ? "" : "  ", grey(unit));
}

} // namespace

RankingInfo::RankingInfo(MenuText scoreLabel, std::string scoreUnit, std::string rankUnit)
    : scoreUnit_(std::move(scoreUnit)), rankUnit_(std::move(rankUnit))
{
    score_ = addRow(ScoreRow, scoreLabel);
    score_->style.colour = NoScoreColour;
    rank_ = addRow(RankRow, RankLabel);
    played_ = addRow(PlayedRow, GamesPlayed);
    rate_ = add(label(Rate, 20, 0x939393, "", Align::Right));
}

Ref<Text> RankingInfo::addRow(int row, MenuText name)
{
    add(at(691, Tops[row].dot, image("common_dot2")));
    add(label({730, Tops[row].name, 140, 40}, 25, 0x98D7E2, name(), Align::Left));
    const auto value = add(label({920, Tops[row].value, 304, 55}, 40, Palette::White, "", Align::Right));
    value->style.html = true;
    return value;
}

void RankingInfo::updateData(const Ref<RankingData>& record, int tabIndex)
{
    if (!record) return;
    // Null on the total tab, and also while there is no friends' list. In both cases rank and rate
    // come from the record itself.
    const auto* among = tabIndex == MiniGameRankingList::Total ? nullptr : rankings().getFriendRankList(player().bonusType);
    const int rank = among ? among->getRank() : record->rank;
    const double rate = among ? among->getRate() : record->rate;

    // A score of zero counts as none and shows a dash before the unit. Rank and rate treat zero
    // the same way.
    score_->text(record->score ? amount(record->score, scoreUnit_) : " -   " + grey(scoreUnit_));
    rank_->text(rank ? amount(rank, rankUnit_) : " - " + grey(rankUnit_));
    // Games played is the sum of wins and losses: 12 won and 8 lost give 20. It stays the same on
    // both tabs, as do score and fights.
    played_->text(amount(double(record->win) + record->lose, Times()));
    rate_->text(topPercent(rate ? concat(rate) : ""));
    showFights(*record);
}

MiniGameRankingInfo::MiniGameRankingInfo() : RankingInfo(BestScore, phrase(PointsUnit), phrase(RankUnit)) { }

// The rate arrives without its sign: "5" becomes "Top 5%", and an empty one becomes "Top - %".
std::string MiniGameRankingInfo::topPercent(const std::string& rate) const
{
    return concat(phrase(AmongAll), rate.empty() ? "- " : rate, '%');
}

// The base is complete before fights_ is initialised, so addRow can be called here, and the fourth
// row is added after the shared three.
CombatRankingInfo::CombatRankingInfo() : RankingInfo(DuelScore, DuelPoints(), DuelRankUnit()), fights_(addRow(FightsRow, FightRecord)) { }

std::string CombatRankingInfo::topPercent(const std::string& rate) const { return DuelTopPercent(rate.empty() ? "-" : rate); }

void CombatRankingInfo::showFights(const RankingData& record)
{
    fights_->text(concat(amount(record.win, Wins()), "  ", amount(record.lose, Losses())));
}
