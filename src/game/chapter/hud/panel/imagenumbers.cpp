/*
 * Puts numbers together from one picture per digit, anew at each change.
 */
#include "game/chapter/hud/panel/imagenumbers.h"
#include "game/resources/pictures.h"

namespace {

constexpr double FigureGap = 7, DigitStep = 11;
constexpr int Places = 3, Largest = 999;

} // namespace

void InvestigationGageNum::setNum(const std::string& text)
{
    removeChildren();
    double left = 0;
    for (const char figure : text) left += add(at(left, 0, image(concat("num_type3_", figure))))->width() / 2 + FigureGap;
}

ImgNumM::ImgNumM() { touchable = visible = false; }

void ImgNumM::value(int number)
{
    value_ = std::max(number, 0);
    visible = value_ > 0;
    removeChildren();
    // Works from the last digit: 42 puts the 2 at 22 and the 4 at 11. From 1000 on it draws 999,
    // while value() keeps the real number.
    for (int rest = std::min(value_, Largest), place = Places - 1; rest > 0; rest /= 10, --place)
        addAt(0, at(place * DigitStep, 0, image(concat("num_type2_", rest % 10))));
}
