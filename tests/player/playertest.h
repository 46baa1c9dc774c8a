#pragma once
#include "game/player/playerdatamanager.h"
#include "tests/support/gametest.h"
#include "tests/support/guide.h"

using testing::ElementsAre, testing::IsEmpty;

// A new player on a fresh device, with a few characters: 10 and 11 are one family at grades C and B, where it ends; 12 is a C and
// 13 an SSS of two others.
class PlayerTest : protected GameStorage, public LoopTest {
protected:
    PlayerTest()
    {
        Services::start<engine::Files>(packedContent() / "app", storage.path);
        gameInfo().language = "en";
        installSheet("Char", {"10,a,Ann,7,1,0,0,1", "11,a,Ann,7,1,0,1,1", "12,b,Bo,8,2,0,0,3", "13,c,Cy,9,100,0,5,5"});
        installSheet("Char_Collection", {"10", "12", "13"});
    }

    static Card card(int id, std::string charNo = {}, StatData stats = {})
    {
        const Card made = make<CharData>();
        made->charInfoDataId = id;
        made->charNo = std::move(charNo);
        made->statData = stats;
        made->level(1);
        return made;
    }
    static Card owned(Card card)
    {
        EXPECT_TRUE(player().charInventory.insertCharData(card));
        return card;
    }
    static Card fullyGrown(Card card)
    {
        card->level(CharData::MAX_LEVEL);
        card->enchant(CharData::MAX_ENCHANT);
        return card;
    }
    static Item item(int id, StatData stats = {})
    {
        const Item made = make<ItemInvenData>();
        made->itemId = id;
        made->statData = stats;
        return made;
    }

    // How often the signal has been sent since.
    template <class... A> const int& count(Signal<A...>& signal)
    {
        int& times = counts_.emplace_back();
        signal.on(this, [&times] { ++times; });
        return times;
    }

    template <class List> static std::vector<int> indexes(const List& list)
    {
        std::vector<int> found;
        for (const auto& record : list) found.push_back(record->index);
        return found;
    }

private:
    std::deque<int> counts_;
};
