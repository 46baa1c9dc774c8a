#pragma once
#include "game/player/skilldata.h"
#include "game/ui/menuuipanel.h"

// One skill as a framed icon of 82 x 82 with its name beneath; a tap describes it. A place without a skill shows a lock.
class SkillSlot : public MenuUIPanel {
public:
    explicit SkillSlot(int skillIndex);

    static Ref<Image> frameOf(const SkillData*);
    static std::string descriptionOf(const SkillData&);

    const int skillIndex;
    void hideName() { name_->visible = false; }

private:
    void complete() override;

    const Ref<const SkillData> skill_;
    Ref<Image> frame_;
    Ref<Text> name_;
};

// A character's four skills in a row.
struct SkillSlotList : Container {
    explicit SkillSlotList(const std::array<int, 4>& skillIndexes);
};
