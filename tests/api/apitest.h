#pragma once
#include "game/player/chapterrun.h"
#include "game/player/playerdatamanager.h"
#include "tests/support/showndialogs.h"
#include "tests/support/signedintest.h"

// A signed-in guest, and the means to make a call and see what it has done.
class ApiTest : public SignedInTest {
protected:
    using Account = devserver::Account;

    // Makes a call and gives what its `done` has heard: `hear<bool>(&UserDataServer::sellChar, cards)`.
    template <class... Heard, class Method, class... A> std::tuple<std::decay_t<Heard>...> hear(Method method, const A&... arguments)
    {
        std::tuple<std::decay_t<Heard>...> heard;
        await([&](Callback<> done) {
            (api().*method)(arguments..., Callback<Heard...>(done.owner(), [&heard, done](Heard... values) {
                                heard = {values...};
                                done();
                            }));
        });
        return heard;
    }
    template <class Method, class... A> Reply answer(Method method, const A&... arguments)
    {
        return std::get<0>(hear<const Reply&>(method, arguments...));
    }
    template <class Method, class... A> Reply outcome(Method method, const A&... arguments)
    {
        const auto [ok, reply] = hear<bool, const Reply&>(method, arguments...);
        EXPECT_EQ(ok, reply.ok());
        return reply;
    }
    template <class Method, class... A> bool succeeds(Method method, const A&... arguments)
    {
        return std::get<0>(hear<bool>(method, arguments...));
    }

    void finishCalls() { EXPECT_TRUE(untilAnswered()); }
    DevServer::Received lastRequest() { return server.received().back(); }

    // Commands for the server, then a new login that shows their effect.
    void startWith(std::initializer_list<const char*> commands)
    {
        for (const char* command : commands) tell(command);
        logIn();
    }

    static Card card(int place) { return player().charInventory.getCharList().at(place); }
    static Item item(int place) { return player().itemInventory.getItemInvenDataList().at(place); }

    // All that the player owns by the game's records, in a form that can be compared.
    static std::string holdings()
    {
        const PlayerDataManager& p = player();
        const auto describe = [](const auto& thing) {
            return concat(" +", thing.enchant(), " points ", thing.point(), " action ", thing.statData.action(), "\n");
        };
        std::string text = concat("gold ", p.userData.gold(), " cash ", p.userData.cash(), " tickets ", p.ticketData.currentTicket(), "/",
                                  p.ticketData.maxTicket(), " slots ", p.charInventory.maxInvenAccount(), " ",
                                  p.itemInventory.maxInvenAccount(), " main ", p.equipCharData->charNo, "\n");
        for (const Card& card : p.charInventory.getCharList()) {
            text += concat("card ", card->charNo, " kind ", card->charInfoDataId, " level ", card->level(), describe(*card));
            for (int slot = 0; slot < ItemEquipData::SLOTS; ++slot)
                if (const Item worn = card->itemEquipData.getItemInvenData(slot))
                    text += concat("  ", slot, ": ", worn->itemNo, describe(*worn));
        }
        for (const Item& item : p.itemInventory.getItemInvenDataList()) text += concat("item ", item->itemNo, describe(*item));
        return text;
    }

    // The game's records are what a new login would bring.
    void expectInStep()
    {
        const std::string held = holdings();
        logIn();
        EXPECT_EQ(held, holdings());
    }

    // The call changes nothing, here or on the server, and is answered.
    void expectNoChange(const std::function<void()>& call)
    {
        const std::string before = holdings();
        call();
        EXPECT_EQ(before, holdings());
        expectInStep();
    }

    ShownDialogs shown;
};

using Api = UserDataServer;
