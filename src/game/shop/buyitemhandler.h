#pragma once
#include "game/menu/mainhandlermanager.h"
#include "game/player/shopdata.h"

struct Reply;

// Buys the product that a click names: asks the player, checks purse and room, tells the server, and shows what has come.
// The first purchase brings a key, with which each further `run` sells the same draw for less. A new request drops it.
class BuyItemHandler : public IMainHandler {
public:
    void setData(HandlerRequest) override;
    void run() override;

private:
    std::optional<ShopData> product() const; // with the price that holds for this player now
    void buy();
    void answered(bool ok, const Reply&);
    void reveal(const ShopData& draw, const Json& response) const;

    std::string shopKey_;
};
