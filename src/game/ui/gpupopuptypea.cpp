#include "game/ui/gpupopuptypea.h"
#include "game/base/gameinfo.h"
#include "game/resources/pictures.h"

namespace {

// In a frame of the usual width; across another they stretch with it.
constexpr double UsualWidth = 766;
constexpr Point TitleBand{11, 9}, CloseButtonPlace{700, 18};
constexpr Rect Title{70, 26, 626, 40}; // clear of the close button

constexpr double TextMargin = 45, ButtonGap = 42, ButtonMargin = 26;
constexpr double OpeningSeconds = 0.3, OpeningScale = 0.9;

} // namespace

void GpuPopupTypeA::setBg(double width, double height)
{
    initBackImage();
    discard(popupContainer_);
    popupContainer_ = add(at(GameInfo::GAME_WIDTH / 2, GameInfo::GAME_HEIGHT / 2, make<Container>()));
    frameSize_ = {width, height};

    Container& frame = *popupContainer_;
    const double stretch = width / UsualWidth;
    frame.add(scale9(Skins::Frame, width, height));
    titleBG_ = frame.add(at(TitleBand.x * stretch, TitleBand.y, image("popup_title_bg")));
    titleBG_->width(width - 2 * TitleBand.x * stretch);
    titleName_ = addText({.width = Title.width * stretch, .height = Title.height, .size = 32, .colour = Palette::Cream}, Title.y);
    closeButton_ = frame.add(at(CloseButtonPlace.x * stretch, CloseButtonPlace.y, make<BaseButton>(CloseButton)));
    closeButton_->button_click.on(this, &GpuPopupTypeA::onCloseButtonClick);
    usableCloseButton(false);

    frame.pivotX = std::floor(width / 2);
    frame.pivotY = std::floor(height / 2);
    frame.alpha = 0;
    frame.scale(OpeningScale);
    tween(frame, OpeningSeconds, {{frame.alpha, 1}, {frame.scaleX, 1}, {frame.scaleY, 1}}, {.ease = Ease::InOut});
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
    if (style.width == 0) style.width = frameSize_.x - 2 * TextMargin;
    if (style.colour == Palette::White) style.colour = Palette::Text;
    return attachContainer(make<Text>(style, std::move(text)), (frameSize_.x - style.width) / 2, y);
}

Ref<BaseButton> GpuPopupTypeA::addButton(const ButtonLook& look, Place place, Callback<const ButtonClickData&> clicked)
{
    const auto button = make<BaseButton>(look);
    button->button_click.on(std::move(clicked));
    const double aside = place == Place::Middle ? 0 : (button->width() + ButtonGap) / 2;
    const double x = (frameSize_.x - button->width()) / 2 + (place == Place::Left ? -aside : aside);
    return attachContainer(button, x, frameSize_.y - ButtonMargin - button->height());
}
