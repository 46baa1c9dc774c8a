#pragma once
#include "game/base/display.h"

// The heading of a section: a dot and a title on a band of 363 x 52. A long title reaches beyond the band.
class CaptionBand : public Container {
public:
    void setGradient(); // a soft light beneath it

protected:
    CaptionBand();
};

struct Caption_dot : CaptionBand {
    explicit Caption_dot(const std::string& title);
};

struct Caption_dot_Image : CaptionBand {
    explicit Caption_dot_Image(Texture title);
};
