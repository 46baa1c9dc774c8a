#pragma once
#include "game/base/display.h"

// The colours of what is pressed, disabled or not yet obtained: `portrait->filter = GetColorMatrixFilter::getCharImageDisableFilter()`.
namespace GetColorMatrixFilter {
using engine::ColourMatrix, engine::Filter;

inline ColourMatrix pressed() { return ColourMatrix::brightness(-0.2); }
inline ColourMatrix disabled() { return ColourMatrix::tint(0xCCCCCC); }
inline Ref<Filter> filterOf(const ColourMatrix& colours) { return make<Filter>(Filter{colours}); }

inline Ref<Filter> getButtonDownFilter() { return filterOf(pressed()); }
inline Ref<Filter> getButtonDisableFilter() { return filterOf(disabled()); }
inline Ref<Filter> getCharImageDisableFilter() { return filterOf(disabled()); }
inline Ref<Filter> getTextImageDisableFilter() { return filterOf(ColourMatrix::contrast(-0.2).then(ColourMatrix::saturation(-1))); }
inline Ref<Filter> getButtonBrightnessFilter() { return filterOf(ColourMatrix::brightness(0.2)); }
inline Ref<Filter> getcolor(uint32_t rgb, double amount = 0.1) { return filterOf(ColourMatrix::tint(rgb, amount)); }

// The same tint over a bright grey.
inline Ref<Filter> getcolor2(uint32_t rgb, double amount = 0.1)
{
    constexpr ColourMatrix grey{{1, 0.52, 0.52, 0, 0, 1, 0.52, 0.52, 0, 0, 1, 0.52, 0.52, 0, 0, 0, 0, 0, 1, 0}};
    return filterOf(grey.then(ColourMatrix::tint(rgb, amount)));
}

} // namespace GetColorMatrixFilter
