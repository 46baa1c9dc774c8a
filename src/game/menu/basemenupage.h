#pragma once
#include "game/base/display.h"
#include "game/menu/menupagedata.h"

// A page of the main menu, made anew for each visit. It ends with `remove`; what must survive the visit goes into its record.
class BaseMenuPage : public Container {
public:
    int menuPageId = 0; // of `MenuPageInfo`, set before `init`: one class may serve several
    Signal<> complete;  // shortly after it has begun to fade in; and when it has faded out

    virtual void init() { } // it stands in its frame and builds what it shows
    // After `init`, if there is a record or the player has come back. An override calls this one too.
    virtual void setData(Ref<MenuPageData>);
    const Ref<MenuPageData>& getData() const { return data_; }
    virtual void update(double milliseconds); // once a frame; an override calls this one too, which fades

    // For a page with tabs, such as the shop. A tab that it does not have is ignored.
    virtual void selectTab(int) { }
    virtual int selectedTab() const { return 0; }

    void appear();    // vanishes, and fades in after a moment
    void disappear(); // fades out, and ends

protected:
    // Adds all that waits in `objectList_`, in its order, and fades the page in.
    void attachObject();

    std::vector<Ref<DisplayObject>> objectList_;
    Ref<MenuPageData> data_;

private:
    enum class Fade { None, In, Out };
    void startMotion();

    Fade fade_ = Fade::None;
};
