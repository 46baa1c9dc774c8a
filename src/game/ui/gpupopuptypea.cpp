/*
 * Builds a dialog's frame, lays it out for a given size and places texts and buttons in it.
 * `setBg` creates the parts, has `setBgSize` arrange them and then starts the opening tween.
 * `addText` and `addButton` measure from the current frame size, which is zero until `setBg` has
 * run.
 */
#include "game/ui/gpupopuptypea.h"
#include "game/base/gameinfo.h"
#include "game/resources/pictures.h"

namespace {

// In a frame of the usual width; across another they stretch with it.
constexpr double UsualWidth = 766;
constexpr Point TitleBand{11, 9}, CloseButtonPlace{700, 18};
constexpr double TitleY = 29, TitleHeight = 34;

constexpr double TextMargin = 45, ButtonGap = 42, ButtonMargin = 26;
constexpr double OpeningSeconds = 0.3, OpeningScale = 0.9;

} // namespace

void GpuPopupTypeA::setBg(double width, double height)
{
    initBackImage();
    discard(popupContainer_);
    popupContainer_ = add(at(GameInfo::GAME_WIDTH / 2, GameInfo::GAME_HEIGHT / 2, make<Container>()));

    Container& frame = *popupContainer_;
    popBG_ = frame.add(scale9(Skins::Frame));
    titleBG_ = frame.add(image("popup_title_bg"));
    titleName_ = frame.add(make<Text>(TextStyle{.size = 32, .colour = Palette::Brass}));
    closeButton_ = frame.add(make<BaseButton>(CloseButton));
    closeButton_->button_click.on(this, &GpuPopupTypeA::onCloseButtonClick);
    usableCloseButton(false);
    // Needs every part above to exist, since it places them without a check.
    setBgSize(width, height);

    frame.alpha = 0;
    frame.scale(OpeningScale);
    tween(frame, OpeningSeconds, {{frame.alpha, 1}, {frame.scaleX, 1}, {frame.scaleY, 1}}, {.ease = Ease::InOut});
}

void GpuPopupTypeA::setBgSize(double width, double height)
{
    // At a width of 1149 the stretch is 1.5: the band starts at 16.5 and is 1149 - 33 = 1116 wide,
    // and the close button moves to 1050.
    const double stretch = width / UsualWidth;
    sized(width, height, popBG_);
    at(TitleBand.x * stretch, TitleBand.y, titleBG_)->width(width - 2 * TitleBand.x * stretch);
    at(Rect{0, TitleY, width, TitleHeight}, titleName_);
    at(CloseButtonPlace.x * stretch, CloseButtonPlace.y, closeButton_);
    // The pivot in the middle centres the frame on the container's place and lets it grow from
    // there. Odd sizes round down: 435 gives 217.
    popupContainer_->pivotX = std::floor(width / 2);
    popupContainer_->pivotY = std::floor(height / 2);
}

void GpuPopupTypeA::setPopupTitle(const std::string& title)
{
    if (titleName_) titleName_->text(title);
}

void GpuPopupTypeA::usableCloseButton(bool usable)
{
    if (closeButton_) closeButton_->visible = usable;
}

Ref<Text> GpuPopupTypeA::addText(TextStyle style, double y, std::string text)
{
    if (style.width == 0) style.width = frameSize().x - 2 * TextMargin;
    // White counts as no colour named.
    if (style.colour == Palette::White) style.colour = Palette::Text;
    return attachContainer(make<Text>(style, std::move(text)), (frameSize().x - style.width) / 2, y);
}

Ref<BaseButton> GpuPopupTypeA::addButton(const ButtonLook& look, Place place, Callback<const ButtonClickData&> clicked)
{
    const auto button = make<BaseButton>(look);
    button->button_click.on(std::move(clicked));
    // Either button ends 21 from the frame's middle whatever its width, so a pair always has 42
    // between.
    const double aside = place == Place::Middle ? 0 : (button->width() + ButtonGap) / 2;
    const double x = (frameSize().x - button->width()) / 2 + (place == Place::Left ? -aside : aside);
    return attachContainer(button, x, frameSize().y - ButtonMargin - button->height());
}
