#pragma once
#include "game/ui/basebutton.h"
#include "game/ui/basegpupopup.h"

// The frame that most dialogs share: a title band and a close button, centred on the stage, fading and growing in as it opens.
// A dialog's `init` calls `setBg` and then fills the frame, in whose top left corner lies (0, 0).
class GpuPopupTypeA : public BaseGpuPopup {
public:
    void setPopupTitle(const std::string&);
    void usableCloseButton(bool); // hidden at first
    void close() override { remove(); }

protected:
    void setBg(double width = 766, double height = 435);
    void setBgSize(double width, double height); // what the dialog has put into the frame keeps its place there
    Point frameSize() const { return popBG_ ? Point{popBG_->width(), popBG_->height()} : Point{}; }

    // Into the frame, at whole units. Before `setBg` there is none, and the object stays where it is.
    template <class T> Ref<T> attachContainer(Ref<T> object, double x, double y)
    {
        return popupContainer_ ? popupContainer_->add(at(std::trunc(x), std::trunc(y), object)) : object;
    }
    // Centred across the frame, and without a width as wide as that has room for. Unless the style names a colour, it is `Palette::Text`.
    Ref<Text> addText(TextStyle, double y, std::string text = {});
    // The dialog's own button, in the row along the lower edge: alone in the middle, or the left or the right of two.
    enum class Place { Middle, Left, Right };
    Ref<BaseButton> addButton(const ButtonLook&, Place, Callback<const ButtonClickData&> clicked);

    virtual void onCloseButtonClick() { close(); }

    Ref<Container> popupContainer_;
    Ref<Image> popBG_, titleBG_;
    Ref<Text> titleName_;
    Ref<BaseButton> closeButton_;
};
