#pragma once
#include "engine/display/button.h"
#include "game/base/events.h"
#include "game/ui/buttonlook.h"

// Every button of the game: it darkens while it is pressed, says `button_click` and then plays its sound. It is ready when made and
// may be removed inside its own click. Derive from it only for a button that shows or does more than a `ButtonLook` can say.
class BaseButton : public engine::Button {
public:
    explicit BaseButton(const ButtonLook&);

    Signal<const ButtonClickData&> button_click;
    ButtonClickData data; // sent with each click
    const std::string& buttonType() const { return data.buttonType; }

    void setText(const std::string&);
    void setSizeButton(double width, double height); // label, icon and badge follow, as they do with `width` and `height`
    void setImage(Texture up, Texture down = {});    // pictures in place of the skin, at their own size
    using DisplayObject::height, DisplayObject::width;
    void width(double) override;
    void height(double) override;

    bool isClickAble() const { return touchable; }
    virtual void disable(); // as its look says
    virtual void able();
    void btnDisable(); // grey and without touches, whatever its look says
    void btnEnable();
    void buttonTint(uint32_t rgb); // until it is next released

    // The pulsing badge for something new.
    void createNewMark();
    void removeNewMark() { discard(markImage_); }
    bool hasNewMark() const { return bool(markImage_); }

protected:
    virtual void complete() { button_click.emit(data); }
    virtual void sound();
    virtual void buttonDown(); // the pressed look,
    virtual void buttonUp();   // and its end
    virtual void layOut();     // places label, icon and badge

    Ref<Text> label_;
    Ref<Image> icon_, markImage_;

private:
    void changeState(State) override;
    void trigger();
    void setUsable(bool usable, bool greyed);
    void recolour();
    void followNewMark();
    void pulse();

    const ButtonLook look_;
    bool darkens_, greyed_ = false;
    Ref<const engine::ColourMatrix> tint_, downFilter_, disableFilter_; // the last two are made once, when first needed
    double markSpeed_ = 0;
};
