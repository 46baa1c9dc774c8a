#pragma once
#include "game/menu/mainhandlermanager.h"
#include "game/menu/menupagecontroller.h"
#include "game/ui/popupmanager.h"

// Small pages, popups and handlers that only keep what they are given.

struct TestPage : BaseMenuPage {
    using BaseMenuPage::attachObject, BaseMenuPage::objectList_;
    void selectTab(int index) override { tab = index; }
    int selectedTab() const override { return tab; }
    int tab = 0;
};

inline void addTestPages()
{
    for (int id = MenuPageInfo::USER_INFO; id <= MenuPageInfo::CAMERA_VIEW; ++id) menu().factory.add<TestPage>(id);
}

// The parameter is a reference to the name's variable, so each popup name makes a type of its own.
template <const char* const& name> struct TestPopup : BaseGpuPopup {
    static constexpr auto type = name;
    void setPopupData(const PopupData& given) override { data = given; }
    void close() override { remove(); }
    std::optional<PopupData> data;
};
using TestSettings = TestPopup<PopupType::OPTION_POPUP>;
using TestMailbox = TestPopup<PopupType::MAIL_POPUP>;

// The runs of all test handlers, in their order.
struct HandlerRuns : Service<HandlerRuns> {
    std::vector<int> types;
    HandlerRequest last;
};

// Appends its type to the shared list and overwrites the last request.
template <int type> struct TestHandler : IMainHandler {
    void run() override
    {
        HandlerRuns::getInstance().types.push_back(type);
        HandlerRuns::getInstance().last = request_;
    }
};

// In every place that is still free.
inline void addTestHandlers()
{
    // Tries the types from 0 to ITEM_UPGRADE and skips those already known, so a test's own
    // handlers must be added first.
    []<int... type>(std::integer_sequence<int, type...>)
    {
        ((handlers().knows(type) ? void() : handlers().add<TestHandler<type>>(type)), ...);
    }
    (std::make_integer_sequence<int, HandlerType::ITEM_UPGRADE + 1>());
}
