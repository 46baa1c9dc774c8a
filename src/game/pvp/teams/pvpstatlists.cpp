/*
 * Draws the stats and skills of the card chosen in a team panel. PvpCardDetails hands the card to
 * the stat row, which rewrites its texts in place, but builds the skill slots anew, since a slot
 * is bound to its skill for life. A null card passes through both as dashes and NO_CARD slots.
 */
#include "game/pvp/teams/pvpstatlists.h"
#include "game/base/gameinfo.h"
#include "game/cards/skillslot.h"
#include "game/guide/stattexts.h"
#include "game/resources/pictures.h"
#include "game/ui/label.h"
#include "game/ui/look.h"

namespace {

// Indexed by stat, so it needs at least StatData::COUNT entries.
constexpr uint32_t StatColours[] = {0xDE9797, 0xD2AAD3, 0xA6C0AF, 0xC6BB90};
constexpr double StatStep = 110, SkillStep = 70, SkillScale = 0.61, Faint = 0.6;
constexpr Point SkillsPlace{80, 54};

Ref<const SkillData> skillOf(int index) { return SkillDataManager::getInstance().getSkillInfoData(index); }

} // namespace

PvpStatusSlotList::PvpStatusSlotList()
{
    for (int stat = 0; stat < int(values_.size()); ++stat) {
        std::string name = StatInfo::getstatName(stat);
        // Breaks the name at its first blank to fit the narrow label; a name without one stays on
        // one line.
        if (const size_t blank = name.find(' '); blank != name.npos) name[blank] = '\n';
        add(label({stat * StatStep, 0, 56, 56}, 18, Palette::Text, name));
        values_[stat] = add(label({stat * StatStep + 58, 0, 50, 56}, 22, StatColours[stat], "-", Align::Left));
    }
}

void PvpStatusSlotList::setCharData(const Card& card)
{
    for (int stat = 0; stat < int(values_.size()); ++stat) {
        const int sum = card ? card->getStat(stat) + card->getBonusStat(stat) : 0;
        values_[stat]->text(sum > 0 ? concat(sum) : "-");
    }
}

PvpSkillSlot::PvpSkillSlot(int skillIndex) : skillIndex(skillIndex)
{
    const auto skill = skillOf(skillIndex);
    add(centred(SkillSlot::frameOf(skill.get())))->scale(SkillScale);
    // An index that has no data and is neither NO_CARD nor LOCKED shows the bare frame.
    if (skill) {
        add(centred(image(skill->resourceid)))->scale(SkillScale);
    } else if (skillIndex == NO_CARD) {
        add(sized(52, 52, centred(image("skill_non"))))->alpha = Faint;
    } else if (skillIndex == LOCKED) {
        const auto lock = add(centred(image("menu_img_skill_lock")));
        lock->scale(SkillScale);
        lock->alpha = Faint;
    }
}

void PvpSkillSlot::complete()
{
    // Without skill data there is nothing to describe. The text is anchored 35 above the centre,
    // half a step.
    if (const auto skill = skillOf(skillIndex)) describe(SkillSlot::descriptionOf(*skill), {0, -SkillStep / 2});
}

PvpCardDetails::PvpCardDetails() : stats_(add(make<PvpStatusSlotList>())) { }

void PvpCardDetails::setData(const Card& card)
{
    visible = true;
    stats_->setCharData(card);
    if (!gameInfo().BUILD_OPTION_USESKILL) return;
    discard(skills_);
    skills_ = add(at(SkillsPlace, make<Container>()));
    // Slots are placed by their centres, at 35, 105, 175 and 245.
    for (int i = 0; i < 4; ++i)
        skills_->add(
            at((i + 0.5) * SkillStep, SkillStep / 2, make<PvpSkillSlot>(card ? card->charInfo().skillDataList[i] : PvpSkillSlot::NO_CARD)));
}
