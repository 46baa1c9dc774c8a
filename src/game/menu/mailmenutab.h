#pragma once
#include "game/ui/menutab.h"

// The tab of the large dialogs, the mailbox first of all. Its words have one colour, chosen or not.
class MailMenuTab : public MenuTab {
public:
    explicit MailMenuTab(const std::string& label) : MenuTab(label)
    {
        label_->style.size = 22;
        light(false);
    }

private:
    void light(bool lit) override
    {
        MenuTab::light(lit);
        label_->style.colour = 0xCEBA8F;
    }
};
