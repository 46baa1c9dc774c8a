#pragma once
#include "game/base/constants.h"
#include "game/base/events.h"
#include <map>

namespace engine {
class Container;
}

// How to react when a purchase cannot be made. One that is left out ends it without a word.
struct Shortages {
    Callback<const std::string& /* text */> cubic{};
    Callback<> gold{}, pvp{}, charInventory{}, itemInventory{};
};

// What a handler is asked to do. Each reads what concerns it; the questions that it may need are in menuquestions.h.
struct HandlerRequest {
    ButtonClickData click{};           // the cards, items, friend, mail, index and price
    int shopTab = 0;                   // of `ShopType`
    bool withTicketMotion = false;     // `menu().useTicketMotion` is to show the tickets being spent
    Callback<> backKeyPress{};         // leaves the page after the action; does nothing once the menu has ended
    std::string tutorial{};            // a `TutorialType`
    engine::Container* view = nullptr; // to draw on, for as long as the request runs
    Callback<> done{};
    Shortages shortOf{};
};

// An action of the menu that takes more than a change of page: a purchase, a sale, the start of a chapter. There is one of each
// for as long as the game runs, and it keeps its last request: another `run` does the same again.
class IMainHandler : public Owner {
public:
    virtual void setData(HandlerRequest request) { request_ = std::move(request); }
    virtual void run() = 0;

protected:
    HandlerRequest request_;
};

// The menu's actions by their `HandlerType`. Each room adds its own: `handlers().add<BuyItemHandler>(HandlerType::BUY_ITEM)`.
class MainHandlerManager : public Service<MainHandlerManager> {
public:
    MainHandlerManager();

    template <class Handler> void add(int type) { handlers_[type] = make<Handler>(); }
    bool knows(int type) const { return handlers_.contains(type); }

    // For a type that no room has added, these give none or do nothing, and leave a line in the log.
    IMainHandler* getHandler(int type) const;
    void run(int type, HandlerRequest) const;
    void run(int type) const; // with its last request

private:
    std::map<int, Ref<IMainHandler>> handlers_;
};

inline MainHandlerManager& handlers() { return MainHandlerManager::getInstance(); }
