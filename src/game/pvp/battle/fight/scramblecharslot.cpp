/*
 * Lays out one fighter's panel and plays what happens to it as light, sound, gauge changes and
 * cues for the battle log. A blow starts in attack() on the attacker, whose card calls back into
 * miss() or hit() of the target; when the target's card has finished, both lights go out and the
 * caller's callback runs. The hit points are kept in the hp gauge itself, which hit() reads and
 * lowers. Both hit() and collapse() end a fighter through goDown().
 */
#include "game/pvp/battle/fight/scramblecharslot.h"
#include "game/player/scramblemanager.h"
#include "game/pvp/battle/fight/pvpactioncharslot.h"
#include "game/pvp/battle/fight/scramblegauge.h"
#include "game/pvp/battle/fight/skillicon.h"
#include "game/resources/gamesound.h"
#include "game/resources/pictures.h"
#include "game/ui/bufficon_effect.h"
#include "game/ui/look.h"

namespace {

constexpr auto OptIsHit = "Sound_133", OursIsHit = "Sound_134", Dodged = "Sound_135";

// The card stands next to the log, and all else toward the edge of the screen.
struct Across {
    double card, column;
};
constexpr Across Our{346, 20}, Opt{76, 140};
constexpr double CardY = 102;
constexpr Rect EmptyCard{-57, -85, 101, 153}; // from the card's place

struct Down {
    double name, hp, speed;
};
// With skills everything moves up to clear the icons: the lower trough then ends at 106 - 2 + 18 =
// 122, above the icons' top at 129.
constexpr Down Plain{18, 90, 148}, AboveSkills{6, 63, 106};
constexpr double SkillY = 129, SkillPitch = 68;

const TextStyle NameStyle{.width = ScrambleGauge::Width, .height = 30, .size = 22};
constexpr Rect Trough{-2, -2, ScrambleGauge::Width + 4, 18}; // about a gauge's bar
constexpr int EmptyGauge = 100;
constexpr uint32_t Acting = Palette::Lamp, Threatened = Palette::Red, Fallen = 0x999999;

} // namespace

// card_ is set only when there is a card, so attack(), hit(), miss() and collapse() must not be
// called on an empty place.
ScrambleCharSlot::ScrambleCharSlot(const Card& card, const Fighter& fighter, bool withSkills)
    : myTeam_(fighter.myTeam), isAlive_(bool(card))
{
    const Across across = myTeam_ ? Our : Opt;
    const Down down = withSkills ? AboveSkills : Plain;
    add(myTeam_ ? image("img_pvp_bg_fight1") : image("img_pvp_bg_fight2"));
    light_ = add(at(Width / 2, Height / 2, centred(image("img_pvp_bg_light"))));
    light_->visible = false;

    name_ = add(at(across.column, down.name, make<Text>(NameStyle, card ? card->charInfo().charName : "")));
    name_->style.align = myTeam_ ? Align::Right : Align::Left;
    name_->style.colour = colourOf(myTeam_);
    hp_ =
        addGauge(make<ScrambleGauge>(ScrambleHpProgress, myTeam_, fighter.hp, card ? fighter.hpMax : EmptyGauge), {across.column, down.hp});
    speed_ =
        addGauge(make<ScrambleGauge>(ScrambleSpProgress, myTeam_, 0, card ? fighter.speedMax : EmptyGauge), {across.column, down.speed});

    // The list of a default CharInfoData gives the number of icons, so the row is as long for an
    // empty place as for a card.
    for (int slot = 0; withSkills && slot < int(CharInfoData().skillDataList.size()); ++slot) {
        const auto skill = card ? ScrambleManager::characterOf(*card).getSkillData(slot) : nullptr;
        skillIcons_.push_back(add(at(across.column + slot * SkillPitch, SkillY, make<SkillIcon>(skill.get(), bool(card)))));
    }

    if (card) {
        card_ = add(at(across.card, CardY, make<PvpActionCharSlot>(*card, myTeam_)));
    } else {
        add(at(across.card + EmptyCard.x, CardY + EmptyCard.y, sized(EmptyCard.width, EmptyCard.height, image("character_non"))));
        alpha = 0.45;
    }
}

Ref<ScrambleGauge> ScrambleCharSlot::addGauge(Ref<ScrambleGauge> gauge, Point place)
{
    add(at(place.x + Trough.x, place.y + Trough.y, sized(Trough.width, Trough.height, image("img_pvp_gauge_bg"))));
    return add(at(place, std::move(gauge)));
}

void ScrambleCharSlot::speed(int value) { speed_->value(value); }

void ScrambleCharSlot::light(uint32_t colour)
{
    light_->colour = colour;
    light_->visible = true;
}

void ScrambleCharSlot::attack(ScrambleCharSlot& target, const ScrambleStep& outcome, Callback<> done)
{
    light(Acting);
    target.light(Threatened);
    const Callback<> over{this, [this, &target, done] {
                              light_->visible = target.light_->visible = false;
                              done();
                          }};
    // The blow may land after this call has returned, so the step and the attacker's name are
    // copied, while the target is held by reference and must still be there. Any command but Miss
    // counts as a hit, with value as its damage.
    card_->attack({&target, [&target, outcome, over, name = name_->text()] {
                       outcome.cmd == ScrambleStep::Miss ? target.miss(name, over) : target.hit(outcome.value, name, over);
                   }});
}

void ScrambleCharSlot::miss(const std::string& fromName, Callback<> done)
{
    constexpr Line Dodges{6, 9}, Blindly{7, 10}, Attacks{0, 0};
    effectSound(Dodged);
    card_->miss(std::move(done));
    say(Dodges, name_->text());
    say(Blindly, fromName);
    say(Attacks);
    cue.emit({});
}

void ScrambleCharSlot::hit(int damage, const std::string& fromName, Callback<> done)
{
    constexpr Line Attacks{0, 3}, IsHit{4, 1}, Damage{5, 2};
    effectSound(myTeam_ ? OursIsHit : OptIsHit);
    // The bar stops at zero: with 30 points left, a damage of 50 writes -20 but reads back as 0,
    // and the fighter goes down. The difference is taken in double, so it cannot overflow an int.
    hp_->value(engine::toInt(double(hp_->value()) - damage));
    say(Attacks, fromName);
    say(IsHit, name_->text());
    say(Damage, concat(damage));
    endParagraph();
    // This comes before the card's hit, which is told whether the fighter still lives. The lines
    // of the fall also follow the damage in the log.
    if (hp_->value() <= 0) goDown();
    card_->hit(damage, isAlive_, std::move(done));
}

void ScrambleCharSlot::collapse()
{
    hp_->value(0);
    goDown();
    card_->knockOut();
}

// Greys the panel and writes the fall, but leaves the card to the caller: hit() passes it
// isAlive_, collapse() knocks it out. Call it once a fall, or the lines are sent again.
void ScrambleCharSlot::goDown()
{
    constexpr Line Staggers{12, 14}, Falls{13, 15};
    isAlive_ = false;
    speed_->value(0);
    for (const auto& gauge : {hp_, speed_}) {
        gauge->bright(-0.6);
        gauge->alpha = 0.5;
    }
    name_->style.colour = Fallen;
    name_->alpha = 0.5;
    say(Staggers, name_->text());
    say(Falls);
    endParagraph();
}

void ScrambleCharSlot::useSkill(int skillCode, Container& screen, Callback<> done)
{
    constexpr Line CallsOn{16, 18}, Skill{17, 19};
    say(CallsOn, name_->text());
    say(Skill, SkillDataManager::getInstance()[skillCode].name);
    cue.emit({ScrambleCue::scrollUp});
    light(Acting);

    BuffIcon_effect* effect = screen.add(make<BuffIcon_effect>()).get();
    const auto over = [=, this] {
        effect->remove();
        light_->visible = false;
        for (const auto& icon : skillIcons_)
            if (icon->id == skillCode) icon->darken();
        done();
    };
    effect->play(skillCode, {this, over});
}

// The row goes by the side of this panel, even when the name is the attacker's: a hit on our
// fighter opens with row 0, one on an opponent with row 3.
void ScrambleCharSlot::say(Line line, const std::string& name)
{
    cue.emit({ScrambleCue::makeFightText, myTeam_ ? line.our : line.opt, name});
}

void ScrambleCharSlot::endParagraph()
{
    cue.emit({});
    cue.emit({ScrambleCue::makeLine});
}
