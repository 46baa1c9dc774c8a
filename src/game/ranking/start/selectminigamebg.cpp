/*
 * Draws the explanation board of a bonus game at fixed coordinates. The constructor adds what the
 * game's data alone decides: the backdrop, three headed sections and the text of the first. Stats
 * and skills depend on a character, so showStats and showSkills put them on the board afterwards;
 * skillsFor picks ids that showSkills can take. Both methods only add children and remove none, so
 * a second call draws over the first.
 */
#include "game/ranking/start/selectminigamebg.h"
#include "game/base/formatting.h"
#include "game/cards/skillslot.h"
#include "game/guide/texts.h"
#include "game/resources/pictures.h"
#include "game/ui/label.h"
#include "game/ui/look.h"

namespace {

constexpr MenuText PurposeHeading{164}, StatsHeading{165}, SkillsHeading{166};
// Indexed by a stat's kind without a check, so kind must be 0, 1 or 2, in this order.
constexpr const char* StatIcons[] = {"menu_icon_hp", "menu_icon_sword", "menu_icon_shield"};

constexpr Rect Backdrop{0, 0, 782, 488}, LeftEdge{0, 0, 2, 490};
constexpr double PurposeTop = 8, StatsTop = 146, SkillsTop = 310;
constexpr Rect Purpose{62, 88, 618, 36};
constexpr Point FirstStat{62, 228}, FirstSkill{62, 392};
// Distances from one column to the next: three stats start at x = 62, 273 and 484, four skills at
// 62, 164, 266 and 368.
constexpr double StatStep = 211, SkillStep = 102;
constexpr size_t MostSkills = 4;

} // namespace

MenuDescButton::MenuDescButton(std::string text) : descString(std::move(text)) { add(image("menu_icon_question")); }

ChapterAbilitSlot::ChapterAbilitSlot(const BonusGameInfo::BonusStat& stat)
{
    add(at(36, 22, centred(image(StatIcons[stat.kind]))));
    add(label({0, 46, 72, 22}, 15, 0x94B3BA, stat.label));
    add(label({80, 8, 100, 32}, 22, Palette::White, insertComma(stat.value), Align::Left));
}

SelectMiniGameBg::SelectMiniGameBg(const MiniGameData& game)
{
    add(at(Backdrop, image("bg_black")))->alpha = 0.15;
    add(at(LeftEdge, image("common_list_divider_v")));
    addSection(PurposeTop, PurposeHeading(), game.purposeDesc);
    addSection(StatsTop, StatsHeading(), game.statusDesc);
    addSection(SkillsTop, SkillsHeading(), game.skillDesc);
    add(label(Purpose, 22, Palette::Text, game.purposeContent, Align::Left));
}

void SelectMiniGameBg::addSection(double top, const std::string& heading, const std::string& help)
{
    // All parts hang from top. For the stats section at 146 the band reaches down to 210, where
    // the divider lies, and the stats follow at 228.
    add(at({2, top, 290, 64}, image("common_bg_gradient2")))->alpha = 0.3;
    add(at(40, top + 32, centred(image("common_dot2"))));
    add(label({62, top + 12, 160, 40}, 26, Palette::Cream, heading, Align::Left));
    add(at(230, top + 8, make<MenuDescButton>(help)));
    add(at({34, top + 64, 712, 2}, scale9(Skins::Divider)))->colour = 0x3AA1B4;
}

void SelectMiniGameBg::showStats(const std::vector<BonusGameInfo::BonusStat>& stats)
{
    for (size_t i = 0; i < stats.size(); ++i) {
        const double left = FirstStat.x + i * StatStep;
        if (i > 0) add(at({left - 16, FirstStat.y + 10, 1, 42}, image("line_grey")));
        add(at(left, FirstStat.y, make<ChapterAbilitSlot>(stats[i])));
    }
}

void SelectMiniGameBg::showSkills(const std::vector<int>& skillIds)
{
    for (size_t i = 0; i < skillIds.size(); ++i)
        add(at(FirstSkill.x + i * SkillStep, FirstSkill.y, make<SkillSlot>(skillIds[i])))->hideName();
}

std::vector<int> skillsFor(const MiniGameData& game, const CharInfoData& character)
{
    // Each family takes the first slot that matches and then breaks off, so a family without a
    // match adds nothing and the result can be shorter than the game's list. The limit stands in
    // the inner condition: once four ids are found, the remaining families pass without looking at
    // a slot.
    std::vector<int> ids;
    for (const std::string& family : game.useSkillList)
        for (int slot = 0; slot < std::ssize(character.skillDataList) && ids.size() < MostSkills; ++slot) {
            const auto skill = character.getSkillData(slot);
            if (!skill || family.empty() || skill->list != engine::toInt(family)) continue;
            ids.push_back(skill->id);
            break;
        }
    return ids;
}
