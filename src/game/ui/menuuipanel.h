#pragma once
#include "game/ui/look.h"

// What can be tapped without being a button: a slot, a plate, a tab. The finger may wander on it, but once it has left, or a list
// has taken it over for a drag, the tap is off for good. It is touched on whatever touchable it holds, and on its touch area.
class MenuUIPanel : public Container {
public:
    MenuUIPanel();

    int panelType = 0; // the owner's own number and name for it
    std::string panelName;
    Signal<int /* panelType */> select_ui_panel;

    void createPanel(double width, double height); // the touch area, above what it holds now
    void createSelectPanel();                      // as large as what it holds now

    bool isClickAble() const { return touchable; }
    bool isClick() const { return finger_.has_value(); } // a tap is under way
    virtual void disable();
    virtual void able() { touchable = true; }
    void cancle();

protected:
    virtual void complete() { select_ui_panel.emit(panelType); } // the tap is done: say what the panel stands for
    virtual void tochedBegan() { }                               // for a pressed look,
    virtual void reselect() { }                                  // with every move on the panel,
    virtual void tochedEnded() { }                               // and however the touch ends

    // Asks the menu for a tooltip that points at this place in the panel, from above it or from its "bottom".
    void describe(const std::string& text, Point place = {}, const std::string& dir = "top") const;

private:
    void onTouch(const Touch&);

    Ref<Quad> selectPanel_;
    std::optional<int> finger_;
};
