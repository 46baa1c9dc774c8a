#pragma once
#include "game/chapter/hud/panel/atprogress.h"

struct BuffModel;

// Three lamps in a row, by their codes: "0" clue, "1" sense, "2" conversation. Any other code is off and stays so.
class CharacterInfoLamps : public Container {
public:
    CharacterInfoLamps();

    bool getLamp(const std::string& code) const;
    void lampOn(const std::string& code) { light(code, true); }
    void lampOff(const std::string& code) { light(code, false); }

private:
    void light(const std::string& code, bool on);

    std::array<Ref<Image>, 3> lamps_;
    std::array<bool, 3> lit_{};
};

// The panel in the upper left corner: the main character, the scene's name, the tool in use and the action points, which start full.
// Beside it stand the buffs. It only shows what it is told.
class CharacterInfo : public Container {
public:
    static constexpr double Height = 186;

    CharacterInfo();

    Signal<> tapped; // the way to the bag
    const Ref<AtProgress> atProgress;
    const Ref<CharacterInfoLamps> lamps; // not on the stage

    void action(int points) { atProgress->value(points); }
    void maxActionPlus(int points) { atProgress->maxValuePlus(points); }
    void sceneText(const std::string& name) { sceneName_->text(name); }
    void tool(const std::string& code); // the empty code leaves the slot empty
    void removeTool() { discard(tool_); }
    void lampOn(const std::string& code) { lamps->lampOn(code); }
    void lampOff(const std::string& code) { lamps->lampOff(code); }

    void showBuffs(const std::vector<BuffModel>&);
    void addSkillEffect(int skillCode, Callback<> done = {}); // over the whole stage; several may play at once
    bool isBuffIconEffectPlay() const { return effects_ > 0; }

private:
    Ref<Text> sceneName_;
    Ref<Image> tool_;
    Ref<Container> buffs_;
    int effects_ = 0;
};
