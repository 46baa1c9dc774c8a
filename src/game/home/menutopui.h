#pragma once
#include "game/base/display.h"
#include "game/menu/pagelayout.h"

class SceneStatusPanel;
enum class TopBarLock;

// The strip above every page. At home it shows who is playing and leads to mail and settings; on the other pages it names the page
// and leads back. Tickets, gold and cubics stand on both. It follows the player's `TopBarLock`s.
class MenuTopUI : public Container {
public:
    MenuTopUI();

    void layOut(const PageLayout&);
    void setStatusPanelMode(int mode); // 2 puts the help button after the title; the others leave the bar as it is

    // For a tutorial that leads the player's hand. Nothing changes its look.
    void allDisable() { takeTouches(false); }
    void allAble() { takeTouches(true); }
    void tutorialMail(); // only back and mail

private:
    void placeHelpAfterTitle();
    void followLock(TopBarLock, bool locked);
    void takeTouches(bool);

    Ref<Container> homeOnly_, counters_;
    Ref<SceneStatusPanel> title_;
    Ref<DisplayObject> shade_, player_, gauge_, mail_, option_, back_, help_, ticket_, gold_, cash_;
};
