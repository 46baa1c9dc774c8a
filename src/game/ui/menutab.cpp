/*
 * Gives the framed tabs their looks and fixed size, and puts the badge on or takes it off.
 */
#include "game/ui/menutab.h"
#include "game/resources/pictures.h"

constexpr LabelTab::Look MenuTabLook{{"login_bt1"}, {"login_bt2"}, Palette::Text, 0xCFA972, 20, true};
constexpr LabelTab::Look MailTabLook{{"login_bt1"}, {"login_bt2"}, 0xCEBA8F, 0xCEBA8F, 22, true};

MenuTab::MenuTab(const std::string& label) : MenuTab(label, MenuTabLook) { }

MenuTab::MenuTab(const std::string& label, const Look& look) : LabelTab(label, Width, Height, look) { }

MailMenuTab::MailMenuTab(const std::string& label) : MenuTab(label, MailTabLook) { }

void MenuTab::newMark(bool shown)
{
    // The old badge goes first, so repeated calls do not pile them up. The new one's right edge is
    // at 172 - 5 = 167.
    discard(mark_);
    if (shown) (mark_ = add(at(Width - 5, 0, untouchable(image("menu_icon_new")))))->alignPivot(1, 0);
}
