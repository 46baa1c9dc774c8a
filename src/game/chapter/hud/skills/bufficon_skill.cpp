/*
 * Stacks the icon from the back: a frame chosen by the skill's type, the skill's picture shrunk to
 * fit, and the counter on top.
 */
#include "game/chapter/hud/skills/bufficon_skill.h"
#include "game/chapter/hud/panel/imagenumbers.h"
#include "game/chapter/rules/investigator.h"
#include "game/player/skilldata.h"
#include "game/resources/pictures.h"

namespace {

constexpr double IconScale = 0.57;
constexpr Point CounterPlace{14, 28};

} // namespace

BuffIcon_skill::BuffIcon_skill(int skillCode, int count)
{
    const SkillData& skill = SkillDataManager::getInstance()[skillCode];
    add(sized(Side, Side,
              image(skill.type == 0                           ? "img_skill_s_2"
                        : skill.type == Investigator::PASSIVE ? "img_skill_s_1"
                                                              : "img_skill_s")));
    // Without a texture the frame and the number still show.
    if (hasTexture(skill.resourceid)) add(at(Side / 2, Side / 2, centred(image(skill.resourceid))))->scale(IconScale);
    // ImgNumM hides itself at 0 and below.
    add(at(CounterPlace, make<ImgNumM>()))->value(count);
}
