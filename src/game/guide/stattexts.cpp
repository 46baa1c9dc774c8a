#include "game/guide/stattexts.h"
#include "game/guide/texts.h"

namespace StatInfo {
namespace {

constexpr MenuText ActionName{0}, DefenceName{321}, AttackName{349};
constexpr int FirstNameText = 0, FirstDescriptionText = 59;
constexpr uint32_t Colours[] = {0xFF7C7C, 0xCE94DA, 0x94DAB7, 0xEACA86};

int known(int stat) { return stat >= ACTION && stat < CONVERSATION ? stat : CONVERSATION; }

} // namespace

std::string getstatName(int stat) { return menuText(FirstNameText + known(stat)); }
std::string getstatDesc(int stat) { return menuText(FirstDescriptionText + known(stat)); }
uint32_t getstatNameColor(int stat) { return Colours[known(stat)]; }

} // namespace StatInfo

std::vector<BonusGameInfo::BonusStat> BonusGameInfo::bonusStats(int bonusGame, const std::array<int, 4>& totals)
{
    using namespace StatInfo;
    const BonusStat health{ST_HEALTH, ActionName(), totals[ACTION]};
    if (bonusGame != BG_FIGHT_KING && bonusGame != BG_SCRAMBLE) return {health};

    // In a battle the pointer has no slot of its own: a share of it goes to both attack and defence.
    const int share = int(totals[POINTER] * 0.3);
    return {health, {ST_ATTACK, AttackName(), totals[SENSE] + share}, {ST_DEFENSE, DefenceName(), totals[CONVERSATION] + share}};
}
