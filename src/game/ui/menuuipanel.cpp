/*
 * Follows one finger from touch to release and decides whether that was a tap. `finger_` marks the
 * tap under way and shuts out other fingers; `cancle` clears it on every way out.
 */
#include "game/ui/menuuipanel.h"
#include "game/base/events.h"

MenuUIPanel::MenuUIPanel()
{
    touched.on(this, &MenuUIPanel::onTouch);
    removedFromStage.on(this, &MenuUIPanel::cancle);
}

void MenuUIPanel::createPanel(double width, double height)
{
    discard(selectPanel_);
    selectPanel_ = add(touchArea(width, height));
}

void MenuUIPanel::createSelectPanel()
{
    // The old touch area would otherwise count in the bounds measured next.
    discard(selectPanel_);
    const Rect content = contentBounds();
    createPanel(content.width, content.height);
    at(content.x, content.y, selectPanel_);
}

void MenuUIPanel::disable()
{
    touchable = false;
    cancle();
}

void MenuUIPanel::cancle()
{
    // Cleared before the call, so `tochedEnded` runs once for each tap however often this is
    // called.
    if (std::exchange(finger_, std::nullopt)) tochedEnded();
}

void MenuUIPanel::onTouch(const Touch& touch)
{
    if (touch.phase == Touch::Began && !finger_) finger_ = touch.id;
    // Once the tap is off, `finger_` is empty and the same finger's further moves end here.
    if (finger_ != touch.id) return;
    if (touch.phase == Touch::Began) return tochedBegan();

    const bool stillOn = !touch.cancelled && reachable() && hitTest(touch.in(*this));
    if (stillOn && touch.phase == Touch::Moved) return reselect();
    if (stillOn) complete();
    cancle();
}

void MenuUIPanel::describe(const std::string& text, Point place, const std::string& dir) const
{
    const Point point = toStage(place);
    MenuUIEvent::getInstance().select_desc_panel.emit({panelType, text, point.x, point.y, dir});
}
