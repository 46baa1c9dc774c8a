/*
 * Lays a skill's picture over a frame and dims the picture, not the frame, once the skill is used.
 */
#include "game/pvp/battle/fight/skillicon.h"
#include "game/resources/pictures.h"
#include "game/ui/getcolormatrixfilter.h"

namespace {

constexpr int OwnFrameType = 10;

Ref<Image> frameOf(const SkillData* skill, bool onCard)
{
    if (!skill) return onCard ? image("skill_lock") : image("skill_non");
    return skill->pvpType == OwnFrameType ? image("img_skill_s_2") : image("img_skill_s");
}

} // namespace

SkillIcon::SkillIcon(const SkillData* skill, bool onCard) : id(skill ? skill->id : -1)
{
    add(sized(Side, Side, frameOf(skill, onCard)));
    // Without a texture picture_ stays empty and just the frame is seen, which is why darken()
    // tests it.
    if (skill && hasTexture(skill->resourceid)) picture_ = add(sized(Side, Side, image(skill->resourceid)));
}

void SkillIcon::darken()
{
    if (picture_) picture_->filter = GetColorMatrixFilter::getcolor(0x1B1B1B, 1);
}
