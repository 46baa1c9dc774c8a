#pragma once
#include "game/ui/menupagetab.h"

// The tab of the menu's framed pages, 172 x 61. It lights up under the finger, and can wear the badge for something new.
class MenuTab : public LabelTab {
public:
    static constexpr double Width = 172, Height = 61;

    explicit MenuTab(const std::string& label);

    void newMark(bool shown);

protected:
    MenuTab(const std::string& label, const Look&);

private:
    Ref<Image> mark_;
};

// That of the large dialogs, the mailbox first of all. Its words have one colour, chosen or not.
struct MailMenuTab : MenuTab {
    explicit MailMenuTab(const std::string& label);
};
