/*
 * Builds a button from its `ButtonLook` and keeps its picture in step with its state. Changes of
 * text or size end in `layOut`, which places label, icon and badge. Changes of press, usability or
 * tint end in `recolour`, which picks the one filter to show. A click runs through `trigger` to
 * `complete` and then `sound`.
 */
#include "game/ui/basebutton.h"
#include "game/guide/texts.h"
#include "game/resources/gamesound.h"
#include "game/resources/pictures.h"
#include "game/ui/getcolormatrixfilter.h"

namespace {

constexpr double LabelMargin = 10, CaptionGap = 6; // at its sides, and beneath it where it stands under an icon
constexpr double LineHeight = 1.4;                 // in font sizes
constexpr double MarkRest = 0.75, MarkPull = 0.01; // the badge's alpha swings about the one as on a spring of the other's strength

} // namespace

// Without a skin for the pressed state, the normal one is darkened instead. Virtual calls made in
// here, such as `layOut`, reach this class's own versions and not those of a derived class.
BaseButton::BaseButton(const ButtonLook& look) : data{look.type}, look_(look), darkens_(!*look.downSkin)
{
    skins(scale9(look.skin), darkens_ ? nullptr : scale9({look.downSkin, look.skin.grid}));
    if (*look.icon) icon_ = add(centred(image(look.icon)));
    label_ = add(make<Text>(TextStyle{.size = look.labelSize, .colour = look.labelColour}));
    if (look.width > 0) setSizeButton(look.width, look.height);
    setText(look.label ? look.label() : look.text);
    triggered.on(this, &BaseButton::trigger);
    if (look.newMark) {
        newMarks().change.on(this, &BaseButton::followNewMark);
        // The signal tells of changes only, so the present state is read once here.
        followNewMark();
    }
}

void BaseButton::setText(const std::string& text)
{
    label_->text(text);
    layOut();
}

void BaseButton::setSizeButton(double width, double height)
{
    // The base versions are named outright because this class's own `width` and `height` call
    // `setSizeButton` and would never end.
    Button::width(width);
    Button::height(height);
    layOut();
}

void BaseButton::width(double width) { setSizeButton(width, contentBounds().height); }

void BaseButton::height(double height) { setSizeButton(contentBounds().width, height); }

void BaseButton::setImage(Texture up, Texture down)
{
    const auto picture = make<Image>(up);
    skins(picture, down ? make<Image>(down) : nullptr);
    darkens_ = true;
    setSizeButton(picture->contentBounds().width, picture->contentBounds().height);
}

void BaseButton::layOut()
{
    const Rect box = contentBounds();
    // The label gets no more lines than it asks for: a long one shrinks rather than break in the middle of a word.
    const double lines = std::ranges::count(label_->text(), '\n') + 1;
    // In a button of 230 by 74, one line of size 28 gets 28 * 1.4 = 39.2 and starts at (74 - 39.2)
    // / 2 = 17.4. As a caption it starts at 74 - 6 - 39.2 = 28.8.
    const double height = std::min(lines * label_->style.size * LineHeight, box.height);
    const bool isCaption = icon_ && !label_->text().empty();
    const double top = isCaption ? box.height - CaptionGap - height : (box.height - height) / 2;
    at(Rect{LabelMargin, top, std::max(box.width - 2 * LabelMargin, 0.), height}, label_);
    if (icon_) at(box.width / 2, (isCaption ? top + CaptionGap : box.height) / 2, icon_);
    if (markImage_) markImage_->x = box.width - markImage_->width();
}

// A Reversed look becomes usable here, a Greys look turns grey, and the rest lose their touches
// without a change of colour.
void BaseButton::disable() { setUsable(look_.disabling == ButtonLook::Reversed, look_.disabling == ButtonLook::Greys); }

void BaseButton::able()
{
    if (look_.disabling == ButtonLook::Reversed) return btnDisable();
    // This look did not turn grey when disabled; being able shows as a change of skin instead.
    if (look_.disabling == ButtonLook::Stays) {
        skins(scale9(ButtonTypeB.skin));
        darkens_ = true;
        layOut();
    }
    btnEnable();
}

void BaseButton::btnDisable() { setUsable(false, true); }

void BaseButton::btnEnable() { setUsable(true, false); }

void BaseButton::setUsable(bool usable, bool greyed)
{
    touchable = usable;
    greyed_ = greyed;
    tint_.reset();
    recolour();
}

void BaseButton::buttonTint(uint32_t rgb)
{
    tint_ = GetColorMatrixFilter::getcolor(rgb, 1);
    recolour();
}

void BaseButton::changeState(State state)
{
    // The base class must go first, since `recolour` reads the new state from `state()`.
    Button::changeState(state);
    state == State::Down ? buttonDown() : buttonUp();
}

void BaseButton::buttonDown() { recolour(); }

void BaseButton::buttonUp()
{
    tint_.reset();
    recolour();
}

void BaseButton::recolour()
{
    const bool dark = darkens_ && state() == State::Down;
    if (dark && !downFilter_) downFilter_ = GetColorMatrixFilter::getButtonDownFilter();
    if (greyed_ && !disableFilter_) disableFilter_ = GetColorMatrixFilter::getButtonDisableFilter();
    // One filter shows at a time: grey wins over darkening, and darkening over the tint.
    filter = greyed_ ? disableFilter_ : dark ? downFilter_ : tint_;
}

void BaseButton::trigger()
{
    // The listeners hear of the click before the sound starts.
    complete();
    sound();
}

void BaseButton::sound()
{
    if (*look_.sound) effectSound(look_.sound);
}

void BaseButton::createNewMark()
{
    if (markImage_) return;
    markImage_ = add(image("menu_icon_new"));
    layOut();
    // `pulse` is called on each frame from here on, which is why it has to cope with a badge that
    // has been removed.
    if (look_.markPulses) onFrame({this, &BaseButton::pulse});
}

void BaseButton::followNewMark() { newMarks().has(*look_.newMark) ? createNewMark() : removeNewMark(); }

void BaseButton::pulse()
{
    if (!markImage_) return;
    // The pull grows with the distance from 0.75. From rest at alpha 1 the first frame gives a
    // speed of -0.25 * 0.01 = -0.0025 and an alpha of 0.9975; the swing then goes down to about
    // 0.5 and back.
    markSpeed_ += (MarkRest - markImage_->alpha) * MarkPull;
    markImage_->alpha += markSpeed_;
}
