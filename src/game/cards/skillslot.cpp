/*
 * Shows skills as framed icons and lines up four of them. The index is looked up once, on
 * construction, and a lookup that finds nothing gives the plain frame, a lock and an empty name.
 * The tooltip is attached later, in `complete`, and its text is worked out for the player's main
 * character if there is one.
 */
#include "game/cards/skillslot.h"
#include "game/player/playerdatamanager.h"
#include "game/resources/pictures.h"

namespace {

constexpr Point Centre{41, 41}, NamePlace{-10, 90};
constexpr double SlotStep = 150;
constexpr Point DividerPlace{-35, 2}; // from the slot on its right
const TextStyle Name{.width = 100, .height = 18, .size = 15};

} // namespace

Ref<Image> SkillSlot::frameOf(const SkillData* skill)
{
    if (skill && skill->type == 0) return image("menu_img_skill_gold");
    if (skill && skill->type == 3) return image("menu_img_skill_silver");
    return image("menu_img_skill_slot");
}

std::string SkillSlot::descriptionOf(const SkillData& skill)
{
    const Card& mainCharacter = player().equipCharData; // whoever's skill this is
    return mainCharacter ? SkillDataManager::getSkillDataSumDesc(skill, *mainCharacter) : skill.content;
}

SkillSlot::SkillSlot(int skillIndex) : skillIndex(skillIndex), skill_(SkillDataManager::getInstance().getSkillInfoData(skillIndex))
{
    frame_ = add(at(Centre, centred(frameOf(skill_.get()))));
    // The skill's picture is centred in the frame, while the lock is drawn from the slot's corner.
    add(skill_ ? at(Centre, centred(image(skill_->resourceid))) : image("menu_img_skill_lock"));
    name_ = add(at(NamePlace, make<Text>(Name, skill_ ? skill_->name : "")));
}

void SkillSlot::complete()
{
    // The tooltip hangs at the middle of the frame's upper edge. A lock has none.
    if (skill_) describe(descriptionOf(*skill_), {frame_->width() / 2, 0});
}

SkillSlotList::SkillSlotList(const std::array<int, 4>& skillIndexes)
{
    for (size_t i = 0; i < skillIndexes.size(); ++i) {
        const double left = double(i) * SlotStep;
        // Dividers stand between slots, so the first slot has none: the second begins at 150 and
        // its divider stands at 115.
        if (i > 0) add(at(left + DividerPlace.x, DividerPlace.y, image("menu_skill_divider")));
        add(at(left, 0, make<SkillSlot>(skillIndexes[i])));
    }
}
