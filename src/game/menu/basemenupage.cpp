/*
 * Runs a page's life: it takes in the record, adds the waiting objects, and fades the page.
 * `update` moves the fade one step a frame, while the signal after appearing comes from a timer.
 */
#include "game/menu/basemenupage.h"

constexpr double FadeFrames = 10;
constexpr double AppearDelay = 0.2, CompleteDelay = 0.1; // seconds

void BaseMenuPage::setData(Ref<MenuPageData> data)
{
    data_ = std::move(data);
    // Taken out of the record before opening, so a later visit with the same record does not open
    // the popup again.
    if (data_ && data_->popupData) openPopup(*std::exchange(data_->popupData, {}));
}

void BaseMenuPage::attachObject()
{
    for (const auto& object : std::exchange(objectList_, {})) add(object);
    startMotion();
}

void BaseMenuPage::appear()
{
    alpha = 0;
    engine::after(AppearDelay, {this, &BaseMenuPage::startMotion});
}

void BaseMenuPage::disappear() { fade_ = Fade::Out; }

void BaseMenuPage::startMotion()
{
    fade_ = Fade::In;
    alpha = 0;
    engine::after(CompleteDelay, {this, [this] { complete.emit(); }});
}

void BaseMenuPage::update(double)
{
    if (fade_ == Fade::None) return;
    // In whole steps: ten tenths would not add up to one.
    alpha = (std::round(alpha * FadeFrames) + (fade_ == Fade::In ? 1 : -1)) / FadeFrames;
    if (alpha > 0 && alpha < 1) return;
    // A page fading in stops here, since `startMotion` has already arranged its signal.
    if (std::exchange(fade_, Fade::None) == Fade::In) return;
    complete.emit();
    remove();
}
