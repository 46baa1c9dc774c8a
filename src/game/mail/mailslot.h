#pragma once
#include "game/progress/maildata.h"
#include "game/ui/scrollitem.h"

// One mail: who sent it, what it says, how long it is kept, and the button that takes its reward.
class MailSlot : public ScrollItem {
public:
    static constexpr double Width = 1186, Height = 93;

    explicit MailSlot(Ref<MailData> mail) : mail_(std::move(mail)) { }

private:
    void build() override;
    void showSender();

    const Ref<MailData> mail_;
};
