/*
 * Finds the handler for an action type and runs it. A run with a request stores it in the handler
 * first, and `run` reads it from there, so the order of the two calls matters.
 */
#include "game/menu/mainhandlermanager.h"
#include "game/menu/menupagecontroller.h"

namespace {

class MoveShopHandler : public IMainHandler {
public:
    void run() override { menu().openShop(request_.shopTab); }
};

} // namespace

MainHandlerManager::MainHandlerManager() { add<MoveShopHandler>(HandlerType::MOVE_SHOP); }

IMainHandler* MainHandlerManager::getHandler(int type) const
{
    if (knows(type)) return handlers_.at(type).get();
    logWarning("MainHandlerManager", "there is no handler ", type);
    return nullptr;
}

void MainHandlerManager::run(int type, HandlerRequest request) const
{
    IMainHandler* handler = getHandler(type);
    if (!handler) return;
    handler->setData(std::move(request));
    handler->run();
}

void MainHandlerManager::run(int type) const
{
    // A handler that has had no request yet works with the default one, which for the shop means
    // tab 0.
    if (IMainHandler* handler = getHandler(type)) handler->run();
}
