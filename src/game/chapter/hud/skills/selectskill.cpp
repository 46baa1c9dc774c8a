/*
 * Makes a button for each skill of the character that is not passive, and slides the row in and
 * out. placeOf gives a button its place from isOpen_, both when it is made and when toggle moves
 * it, so the flag has to flip before the places are asked for. Listeners to clickSkillBtn must be
 * connected before init, or the passive skills go unheard.
 */
#include "game/chapter/hud/skills/selectskill.h"
#include "game/chapter/hud/overlay.h"
#include "game/chapter/rules/investigator.h"
#include "game/guide/phrases.h"
#include "game/player/playerdatamanager.h"
#include "game/resources/pictures.h"

namespace {

constexpr Phrase Skills{"능력", "Skills", "能力"};
constexpr Rect ListBox{1132, 589, 128, 111};
constexpr int Places = 4;
constexpr double Lift = 14, SlideSeconds = 0.5;

constexpr auto ListButton = ButtonLook{.skin = {"btn_skill_list"}, .labelSize = 20}.withIcon("icon_skill").sounding("");

} // namespace

SelectSkill::SelectSkill()
{
    window_ = add(make<Container>());
    // The window ends at the left edge of the list button, which hides the closed row.
    window_->clip = Rect{0, 0, ListBox.x, WholeStage.height};
    list_ = add(at(ListBox, make<BaseButton>(ListButton)));
    list_->setText(phrase(Skills));
    onTap(*list_, {this, &SelectSkill::toggle});
}

void SelectSkill::init()
{
    const Card character = player().equipCharData;
    for (int place = 0; character && place < Places; ++place) {
        const auto skill = character->charInfo().getSkillData(place);
        // A skipped place leaves no gap, as positions come from skills_.size().
        if (!skill) continue;
        if (skill->type == Investigator::PASSIVE)
            InvestigationEvent::getInstance().clickSkillBtn.emit(skill, true);
        else
            skills_.push_back(window_->add(at(placeOf(skills_.size()), ListBox.y - Lift, make<Btn_skill>(skill))));
    }
}

// Index 0 is next to the list button: closed at 1132 + 3 * 114 = 1474, open at 1132 - 114 = 1018.
// Index 3 closes at 1132, just outside the window, so a fifth button would stay visible.
double SelectSkill::placeOf(size_t index) const { return ListBox.x + ((isOpen_ ? 0 : Places) - double(index + 1)) * Btn_skill::Side; }

void SelectSkill::toggle()
{
    isOpen_ = !isOpen_;
    list_->skins(image(isOpen_ ? "btn_skill_list_on" : "btn_skill_list"));
    for (size_t i = 0; i < skills_.size(); ++i) tween(*skills_[i], SlideSeconds, {{skills_[i]->x, placeOf(i)}}, {.ease = Ease::InOut});
}

void SelectSkill::updateCoolTime()
{
    for (const auto& skill : skills_) skill->updateCoolTime();
}

void SelectSkill::resetCoolTime()
{
    for (const auto& skill : skills_) skill->resetCoolTime();
}
