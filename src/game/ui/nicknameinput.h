#pragma once
#include "game/ui/inputfield.h"

// A field for a nickname: what would break the rules cannot be typed.
class NicknameInput : public TextInput {
public:
    NicknameInput(TextStyle, Ref<DisplayObject> background, std::string prompt = {});

    Signal<> accepted; // the text has changed, and keeps the rules
    bool isLongEnough() const;

private:
    void applyRules();

    std::string accepted_;
};
