#pragma once
#include "game/pvp/battle/fight/battlelog.h"
#include "game/pvp/battle/simulation/arena.h"

class PvpActionCharSlot;
class ScrambleGauge;
class SkillIcon;

// One of the six places of a battle: the card, its name, its hit points, the gauge that fills until it attacks, and its skills.
// It decides nothing. While a blow is under way, the attacker's panel is lit in gold and the target's in red.
class ScrambleCharSlot : public Container {
public:
    static constexpr double Width = 410, Height = 186;
    static uint32_t colourOf(bool myTeam) { return myTeam ? 0xE8B05E : 0x009E96; }

    ScrambleCharSlot(const Card&, const Fighter&, bool withSkills); // without a card the place is empty

    Signal<const ScrambleCue&> cue;

    bool isAlive() const { return isAlive_; }
    void speed(int);

    // `outcome` is the target's hit or miss; `done` comes when that has been shown.
    void attack(ScrambleCharSlot& target, const ScrambleStep& outcome, Callback<> done);
    void useSkill(int skillCode, Container& screen, Callback<> done);
    void collapse(); // it falls without a blow

private:
    // The rows of "Fighter_Script" for a fighter of the player's side and of the other.
    struct Line {
        int our, opt;
    };

    Ref<ScrambleGauge> addGauge(Ref<ScrambleGauge>, Point);
    void light(uint32_t colour);
    void hit(int damage, const std::string& fromName, Callback<> done);
    void miss(const std::string& fromName, Callback<> done);
    void goDown();
    void say(Line, const std::string& name = {});
    void endParagraph();

    const bool myTeam_;
    bool isAlive_;
    Ref<Image> light_;
    Ref<Text> name_;
    Ref<ScrambleGauge> hp_, speed_;
    Ref<PvpActionCharSlot> card_;
    std::vector<Ref<SkillIcon>> skillIcons_;
};
