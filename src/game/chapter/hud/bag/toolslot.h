#pragma once
#include "game/base/display.h"

// One place in the bag: empty, or with a tool that may be ticked. It is dimmed while two others are picked.
class ToolSlot : public Container {
public:
    static constexpr double Side = 154;

    ToolSlot();

    void show(const std::string& code, bool isSelect, bool shadow); // the empty code for none
    const std::string& tool() const { return tool_; }
    bool isSelect() const { return check_->visible; }

private:
    std::string tool_;
    Ref<Image> icon_, check_;
};
