#pragma once
#include "game/progress/maildata.h"
#include "game/ui/gpupopuptypea.h"
#include "game/ui/menupagecontentmgr.h"
#include "game/ui/menutab.h"
#include "game/ui/scrollview.h"

// The mailbox: tickets, draws and gifts on three tabs. It only shows; its buttons lead to the mail handlers.
class MailPopup : public GpuPopupTypeA {
public:
    static constexpr auto type = PopupType::MAIL_POPUP;

    void init() override;

private:
    struct Tray {
        Ref<MailDataList> mails;
        Ref<MenuTab> tab;
        Ref<ScrollView> rows;
    };
    struct Tabs : MenuPageContentMgr {
        Callback<int> chosen;
        void selectContent(int index) override;
    };

    void initContent();
    void fill(Tray&);
    void choose(int tab);
    void refresh();

    std::array<Tray, 3> trays_;
    Tabs tabs_;
    int current_ = 0;
    Ref<BaseButton> getAll_;
    Ref<Container> emptyView_;
};
