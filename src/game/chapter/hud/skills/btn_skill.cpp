/*
 * Draws one skill button and decides from the skill's kind and its state what a tap means. The
 * counter is also the store of the cool-down, so the number shown and the state cannot drift
 * apart. The buttons know nothing of each other: each listens to pressSkillBtn and lets go by
 * itself when another one is held.
 */
#include "game/chapter/hud/skills/btn_skill.h"
#include "game/chapter/hud/overlay.h"
#include "game/resources/pictures.h"
#include "game/ui/getcolormatrixfilter.h"

namespace {

constexpr Point Centre{Btn_skill::Side / 2, Btn_skill::Side / 2}, CounterPlace{56, 70};
constexpr Rect NameBox{2, 106, Btn_skill::Side - 4, 26};
constexpr uint32_t CoolingTint = 0x506266;
const TextStyle Name{.size = 18};

} // namespace

Btn_skill::Btn_skill(Ref<const SkillData> skill)
    : BaseButton(ButtonLook{ButtonType::IVT_SKILL_BTN}.sized(Side, Side)), skillData(std::move(skill))
{
    frame_ = add(make<Image>());
    picture_ = add(at(Centre, centred(hasTexture(skillData->resourceid) ? image(skillData->resourceid) : make<Image>())));
    counter_ = add(at(CounterPlace, make<ImgNumM>()));
    add(at(NameBox, make<Text>(Name, skillData->name)));
    light(false);

    onTap(*this, {this, &Btn_skill::tapped});
    InvestigationEvent::getInstance().pressSkillBtn.on(this, [this](DisplayObject& held, Ref<const SkillData>) {
        if (&held != this) press(false);
    });
}

// While it cools it still takes the touch, which would otherwise fall on the scene and cost action points.
void Btn_skill::tapped()
{
    if (coolTime() > 0) return;
    InvestigationEvent& events = InvestigationEvent::getInstance();
    if (!skillData->isSumDesc()) {
        events.clickSkillBtn.emit(skillData, false);
        // Cools after the signal, so its listeners still find the button ready.
        cooling();
    } else if (isPressed_) {
        // Let go first, so listeners of the release find isPressed false.
        press(false);
        events.releaseSkillBtn.emit(*this);
    } else {
        events.pressSkillBtn.emit(*this, skillData);
        press(true);
    }
}

void Btn_skill::cooling()
{
    press(false);
    coolTime(engine::toInt(skillData->reuseValue));
}

void Btn_skill::press(bool held)
{
    isPressed_ = held;
    light(held);
}

void Btn_skill::coolTime(int turns)
{
    // The counter raises negative values to 0, so updateCoolTime on a ready button passes -1 and
    // stays at 0. A step from 1 reaches 0, which also ends the dimming.
    counter_->value(turns);
    frame_->filter = picture_->filter = turns > 0 ? GetColorMatrixFilter::getcolor(CoolingTint, 1) : nullptr;
}

void Btn_skill::light(bool on)
{
    frame_->texture = texture(concat(skillData->type == 0 ? "img_skill_gold" : "img_skill", on ? "_on" : ""));
}

void Btn_skill::sound()
{
    if (coolTime() == 0) BaseButton::sound();
}
