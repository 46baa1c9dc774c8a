/*
 * Writes a number with a fixed stock of images, made once; each number puts as many of them on
 * show as it has digits.
 */
#include "game/cards/numberingimage.h"
#include "game/resources/pictures.h"

NumberingImage::NumberingImage(int places)
{
    touchable = false;
    for (size_t digit = 0; digit < digits.size(); ++digit) digits[digit] = texture(concat("stat_num_", digit));
    for (int i = 0; i < places; ++i) places_.push_back(make<Image>());
    show_num(0);
}

void NumberingImage::show_num(int number)
{
    std::string written = std::to_string(std::max(number, 0));
    // With 4 places, 12345 is shown as 9999.
    if (written.size() > places_.size()) written.assign(places_.size(), '9');

    // Without this, a shorter number would leave digits of the longer one standing.
    for (const auto& place : places_) place->detach();
    for (size_t i = 0; i < written.size(); ++i) {
        const auto place = add(places_[i]);
        place->texture = digits[written[i] - '0'];
        place->x = double(i) * (place->width() - gap);
    }
    pivotX = contentBounds().width / 2;
}
