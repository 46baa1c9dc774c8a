#pragma once
#include "game/base/display.h"

// Whoever speaks, standing on the foot of the stage at its left or right edge. Empty unless the chapter has loaded their picture.
class SpeakerPortrait : public Image {
public:
    enum Side { Left, Right, RightMirrored };

    static std::string fileOf(const std::string& speaker) { return "scriptCharImgs/" + speaker + ".png"; }
    static void load(const std::string& speaker, Callback<> done); // always answers; a picture that is damaged is told to the server

    SpeakerPortrait(const std::string& speaker, Side);
};
