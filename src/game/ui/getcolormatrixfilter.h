/*
 * Makes colour filters from matrices. `pressed` and `disabled` return plain matrices, which can
 * still be combined with others, and `filterOf` wraps a matrix as something to set on a display
 * object.
 */
#pragma once
#include "game/base/display.h"

// The colours of what is pressed, disabled or not yet obtained: `portrait->filter = GetColorMatrixFilter::getCharImageDisableFilter()`.
namespace GetColorMatrixFilter {
using engine::ColourMatrix;
using Filter = Ref<const ColourMatrix>;

inline ColourMatrix pressed() { return ColourMatrix::brightness(-0.2); }
inline ColourMatrix disabled() { return ColourMatrix::tint(0xCCCCCC); }
// Each call makes a new object, so code that sets filters often may want to keep one.
inline Filter filterOf(const ColourMatrix& colours) { return make<ColourMatrix>(colours); }

inline Filter getButtonDownFilter() { return filterOf(pressed()); }
inline Filter getButtonDisableFilter() { return filterOf(disabled()); }
inline Filter getCharImageDisableFilter() { return filterOf(disabled()); }
inline Filter getTextImageDisableFilter() { return filterOf(ColourMatrix::contrast(-0.2).then(ColourMatrix::saturation(-1))); }
inline Filter getButtonBrightnessFilter() { return filterOf(ColourMatrix::brightness(0.2)); }
inline Filter getcolor(uint32_t rgb, double amount = 0.1) { return filterOf(ColourMatrix::tint(rgb, amount)); }

// The same tint over a bright grey.
inline Filter getcolor2(uint32_t rgb, double amount = 0.1)
{
    // Red, green and blue all become R + 0.52 G + 0.52 B, so a grey of 100 turns into 204; alpha
    // stays as it is.
    constexpr ColourMatrix grey{{1, 0.52, 0.52, 0, 0, 1, 0.52, 0.52, 0, 0, 1, 0.52, 0.52, 0, 0, 0, 0, 0, 1, 0}};
    return filterOf(grey.then(ColourMatrix::tint(rgb, amount)));
}

} // namespace GetColorMatrixFilter
