// The two lists that the lobby fetches: the battle log and the ranking.
#include "game/api/userdataserver.h"
#include "game/base/formatting.h"
#include "game/player/playerdatamanager.h"
#include "game/player/scramblemanager.h"
#include "game/pvp/lobby/lobbypopups.h"
#include "game/pvp/teamrow.h"
#include "game/resources/pictures.h"
#include "game/ui/label.h"
#include "game/ui/scrollview.h"

namespace {

constexpr MenuText MyRecord{109}, RankingTitle{156}, Attack{339}, Defence{340}, Nickname{341}, LogTitle{394};
constexpr ButtonText Rank{92};
constexpr uint32_t AttackColour = Palette::Red, DefenceColour = 0x7ECEF4;

// Each row takes 136 plus a gap of 10, so the view of 418 holds two rows in full and most of a
// third.
constexpr ScrollLayout LogRows{.viewWidth = 775, .viewHeight = 418, .slotWidth = 775, .slotHeight = 136, .rowSpace = 10};
constexpr ScrollLayout RankRows{
    .viewWidth = 885, .viewHeight = 335, .slotWidth = 801, .slotHeight = 70, .rowSpace = 5, .startPositionX = 43, .startPositionY = 5};

// `GameText` is the common type that lets a heading from the button texts stand in one array with
// headings from the menu texts.
struct Column {
    GameText heading;
    double x, width;
};
// These x values count from the edge of the popup, while a row counts from its own edge, which
// `RankRows` puts at 43. The nickname at 104 in a row thus lies at 147, under the heading that
// runs from 142 to 338. Move a column here and the row's numbers have to move with it.
constexpr Column Columns[] = {{Rank, 43, 96}, {Nickname, 142, 196}, {Attack, 341, 250}, {Defence, 594, 250}};

std::string shortName(const std::string& name) { return StringUtil::deleteLength(name, 7, ""); }

// One battle, with the player on the left whoever began it.
class ScrambleHistorySlot : public ScrollItem {
public:
    explicit ScrambleHistorySlot(Json row) : row_(std::move(row)) { }

private:
    void build() override
    {
        // The row names the side that was attacked; if that is not the player, the player began
        // the battle. `win` is told from the attacker's side, whoever that was.
        const bool attacked = json::text(row_, "targetUserId") != player().userData.id(), attackerWon = json::text(row_, "win") == "1";
        add(scale9(Skins::Inset, LogRows.slotWidth, LogRows.slotHeight));
        // Equal flags mean victory: the player attacked and the attacker won, or the player
        // defended and the attacker lost.
        add(at(20, 16, attacked == attackerWon ? image("victory") : image("defeat")));
        add(label({20, 70, 190, 52}, 40, Palette::Amber, json::text(row_, "nextRank")));
        add(at(458, 30, attacked ? image("go_on1") : image("go_on2")));

        // Positive when the player rose, and a smaller rank is the better one: from 12 to 9 gives
        // 3, an up arrow for the player and, negated, a down arrow for the other. A lost defence
        // counts as -1, since only the sign is used. If the attacker lost, nobody moved and no
        // arrow is drawn.
        const int climbed = !attackerWon ? 0 : attacked ? json::integer(row_, "preRank") - json::integer(row_, "nextRank") : -1;
        addSide(350, player().userData.nickName, attacked, climbed);
        addSide(622, json::text(row_, "nickName"), !attacked, -climbed);
    }

    // `middle` is the centre line of the side, so the name, 220 wide, starts 110 to the left of
    // it.
    void addSide(double middle, const std::string& name, bool attacker, int climbed)
    {
        // The row holds both cards under the same keys, told apart by a leading "a" or "d", as in
        // "acharCode" and "dcharCode".
        const auto field = [&](const char* key) { return json::integer(row_, concat(attacker ? "a" : "d", key)); };
        const Card card = remoteCard(field("charCode"), field("charLevel"), field("charUp"));
        add(at(middle - 40, 12, make<PvpCharSlot_Small>(attacker ? TeamPlace::Attacker : TeamPlace::Defender, card)));
        add(label({middle - 110, 100, 220, 28}, 20, Palette::Text, shortName(name)));
        if (climbed) add(at(middle + 24, 64, climbed > 0 ? image("rank_up") : image("rank_down")));
    }

    const Json row_;
};

// Three whole cards in little, and beside them what they are worth.
void addTeam(Container& to, int position, const PvpTeam& team, Point place, double scale, Rect value)
{
    // The step between cards is rounded up to a whole number: at a scale of 0.23, 41.4 becomes 42.
    to.add(at(place, make<TeamRow>(scale, Point{std::ceil(180 * scale), 0})))->setCharData(team);
    const uint32_t colour = position == TeamPosition::ATTACK ? AttackColour : DefenceColour;
    to.add(label(value, 24, colour, concat(scramble().teamFightValue(position, team))));
}

// The fight values are not read from the row: `addTeam` has them worked out from the cards, each
// team for its own position.
class ScrambleRankingCharSlot : public ScrollItem {
public:
    explicit ScrambleRankingCharSlot(Json row) : row_(std::move(row)) { }

private:
    void build() override
    {
        const Json& teams = json::field(row_, "pvpChars");
        add(scale9(Skins::Inset, RankRows.slotWidth, RankRows.slotHeight));
        add(label({4, 0, 88, 70}, 30, Palette::Amber, json::text(row_, "rank")));
        add(label({104, 0, 186, 70}, 22, Palette::Cream, shortName(json::text(row_, "nickname"))));
        addTeam(*this, TeamPosition::ATTACK, readTeam(TeamRows::Attack, json::list(teams, "attackData")), {310, 5}, 0.23,
                {440, 0, 104, 70});
        addTeam(*this, TeamPosition::DEFENCE, readTeam(TeamRows::Defence, json::list(teams, "defenceData")), {563, 5}, 0.23,
                {693, 0, 104, 70});
    }

    const Json row_;
};

// From what the lobby has loaded, not from the ranking.
struct ScrambleRankingMyRank : Container {
    ScrambleRankingMyRank()
    {
        const ScrambleData& own = getScrambleMatchingData().getMyData();
        add(scale9(Skins::Inset, 801, 123));
        add(at(12, 12, image("img_pvp_my_record")));
        add(label({12, 12, 140, 32}, 18, Palette::Cream, MyRecord()));
        add(label({12, 48, 140, 64}, 48, Palette::Amber, concat(own.rank)));
        add(label({364, 26, 104, 30}, 20, Palette::Text, Attack()));
        addTeam(*this, TeamPosition::ATTACK, own.attack, {172, 16}, 0.35, {364, 58, 104, 36});
        add(at(Rect{478, 16, 1, 91}, image("menu_bar_line")));
        add(label({688, 26, 104, 30}, 20, Palette::Text, Defence()));
        addTeam(*this, TeamPosition::DEFENCE, own.defence, {496, 16}, 0.35, {688, 58, 104, 36});
    }
};

// A slot takes its own copy of its row, so it can be built when the reply is gone. The slots are
// placed once, after the last has been added; no rows leave an empty list.
template <class Row> void fill(ScrollView& list, const Json::array_t& rows)
{
    for (const Json& row : rows) list.scrollItemList.push_back(make<Row>(row));
    list.setScrollItemPosition();
}

} // namespace

void ScrambleHistoryPopup::init()
{
    open(825, 630, LogTitle());
    usableCloseButton(true);
    // The empty list stands before the request is sent, so the reply has only to fill it.
    const auto list = attachContainer(make<ScrollView>(LogRows), 25, 100);
    api().getScrambleHistory(
        {this, [list](const Reply& reply) { fill<ScrambleHistorySlot>(*list, json::list(reply.response, "gameLogData")); }});
}

void ScrambleRankingPopup::init()
{
    open(885, 700, RankingTitle());
    for (const auto& [heading, x, width] : Columns) {
        popupContainer_->add(at(Rect{x, 218, width, 32}, image("img_pvp_bg")));
        popupContainer_->add(label({x, 218, width, 32}, 18, Palette::Text, heading()));
    }
    const auto list = attachContainer(make<ScrollView>(RankRows), 0, 252);
    api().getScrambleRanking({this, [=, this](const Reply& reply) {
                                  fill<ScrambleRankingCharSlot>(*list, json::list(json::field(reply.response, "RankInfo"), "allRank"));
                                  // Added together with the rows, so the space above the headings
                                  // stays empty until the reply is there. It runs from 88 to 211,
                                  // and the headings begin at 218.
                                  attachContainer(make<ScrambleRankingMyRank>(), 43, 88);
                              }});
}
