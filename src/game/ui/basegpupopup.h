#pragma once
#include "game/base/display.h"
#include "game/base/events.h"
#include "game/ui/popuptype.h"

struct PopupData;

// A modal dialog. The popup manager makes it, calls `init` and hands it to its opener to fill. A class of it names its type:
//     static constexpr auto type = PopupType::NOTI_POPUP;
class BaseGpuPopup : public Container {
public:
    std::string popupType;
    Signal<const ButtonClickData&> button_click; // a click that it passes on to its opener
    Signal<> closed;                             // once, however it ends, after the manager has let go of it: the place to go on from

    virtual void init() { }
    virtual void setPopupData(const PopupData&) { } // from a menu page that opens it on arrival
    virtual void showOn() { visible = true; }       // it has waited behind another and is now the current one
    virtual void close() { }                        // what the back key asks for; a bare popup ignores it
    // For what must be answered: it stands above all else, and the back key is still until it has gone.
    void insist();
    void remove() override;

protected:
    // The dark sheet beneath it, which keeps touches from the screen.
    void initBackImage();
    void removeBackImage() { discard(backImage_); }
    Ref<Quad> backImage_;

private:
    bool closing_ = false;
    Hold backKey_;
};
