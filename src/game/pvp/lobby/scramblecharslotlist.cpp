/*
 * Shows one opponent and begins the challenge. The constructor builds the box with "-" for a name,
 * and `setData()` fills it and keeps the opponent's id. A press stores that id and the box's place
 * in the list in `scramble()` before it sends the click on, so the handler of the click finds the
 * target already set.
 */
#include "game/pvp/lobby/scramblecharslotlist.h"
#include "game/player/scramblemanager.h"
#include "game/resources/pictures.h"
#include "game/ui/buttonmanager.h"
#include "game/ui/label.h"

namespace {

constexpr MenuText Fight{317}, RankSuffix{318}, Power{320};
constexpr auto ScrambleFightButton = ButtonTypeE.as(ButtonType::SCRAMBLE_FIGHT_BUTTON).sized(241, 68).labelled(Fight, 28);

} // namespace

ScrambleCharSlotList::ScrambleCharSlotList(int rankListIdx) : fightButton(make<BaseButton>(ScrambleFightButton))
{
    add(scale9("img_pvp_bg_team3", {20, 20, 60, 60}, 384, 288));
    rank_ = add(label({22, 10, 0, 48}, 40, Palette::Amber, ""));
    rankSuffix_ = add(label({22, 24, 0, 28}, 18, Palette::Quiet, RankSuffix()));
    nickName_ = add(label({170, 16, 192, 38}, 26, Palette::Cream, "-", Align::Right));
    add(label({0, 64, 184, 34}, 20, Palette::Text, Power(), Align::Right));
    power_ = add(label({196, 64, 170, 34}, 28, Palette::Cream, "", Align::Left));
    team_ = add(at(47, 106, make<TeamRow>(TeamPlace::Opponent)));
    add(at(71, 204, fightButton))->button_click.on(this, [=, this](const ButtonClickData& click) {
        scramble().targetId = targetId_;
        scramble().rankListIdx = rankListIdx;
        sendClick(click);
    });
}

void ScrambleCharSlotList::setData(const ScrambleData& opponent)
{
    targetId_ = json::integer64(opponent.id);
    nickName_->text(opponent.name.empty() ? "-" : opponent.name);
    rank_->text(concat(opponent.rank));
    // The suffix follows the number, whose width depends on its digits, so the rank has to be
    // written first.
    rankSuffix_->x = rank_->x + rank_->width() + 4;
    team_->setCharData(opponent.defence);
    power_->text(concat(scramble().teamFightValue(TeamPosition::DEFENCE, opponent.defence)));
}
