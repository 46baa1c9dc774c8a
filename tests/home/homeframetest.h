#pragma once
#include "game/base/formatting.h"
#include "game/home/homeframe.h"
#include "game/home/registration.h"
#include "game/menu/menupagecontroller.h"
#include "game/player/playerdatamanager.h"
#include "game/ui/buttonmanager.h"
#include "tests/ui/uitest.h"

// The menu's frame for a player of level 3 without a server, whose clock stands at noon of 1 January 2030.
// Clicks and tooltips are noted in `events`.
template <class Base> class WithHomeFrame : public Base {
protected:
    WithHomeFrame()
    {
        registerHome();
        std::tm noon{};
        noon.tm_year = 130, noon.tm_mday = 1, noon.tm_hour = 12;
        gameInfo().setGameSertverTime(localTime(noon) / 1000);
        gameInfo().TICKET_RESET_TIME = 600'000;
        user.nickName = "Wren";
        user.level(3);

        ButtonBus::getInstance().button_click.on(this, [this](const ButtonClickData& click) { this->note(click.buttonType); });
        MenuUIEvent::getInstance().select_desc_panel.on(
            this, [this](const MenuDescriptionRequest& tip) { this->note(concat(tip.desc, " @", tip.fX, ",", tip.fY)); });
        enter();
    }

    void enter(int page = MenuPageInfo::USER_INFO)
    {
        discard(frame);
        frame = this->scene.add(make<HomeFrame>());
        frame->layOut(pageLayout(page));
    }

    // As a reply would: the period began so many seconds ago.
    void setTickets(int count, double secondsAgo)
    {
        tickets.currentTicket(count);
        tickets.useTicketRecentTime = gameInfo().getGameServerTime() - secondsAgo * 1000;
        tickets.checkFlowTicketTime();
    }

    template <class T> Ref<T> only() const { return allOf<T>(frame).at(0); }
    Ref<BaseButton> button(const std::string& type) const { return buttonOf(frame, type); }
    // The types of the buttons in it that take touches.
    static std::vector<std::string> live(const Ref<DisplayObject>& bar)
    {
        std::vector<std::string> types;
        for (const auto& button : allOf<BaseButton>(bar))
            if (button->reachable()) types.push_back(button->buttonType());
        return types;
    }

    UserData& user = player().userData;
    TicketData& tickets = player().ticketData;
    Ref<HomeFrame> frame;
};

using HomeFrameTest = WithHomeFrame<UiTest>;
