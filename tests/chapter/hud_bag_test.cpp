/*
 * Exercises the bag panel by tapping its slots and buttons and reading the result back as one line
 * of text. The fixture installs item and recipe sheets, builds the panel over a bag that the tests
 * keep changing, and opens it. After a change to the bag the panel has to be told, through
 * toolAdded, toolRemoved or toolsLoaded, before look() is compared again.
 */
#include "game/chapter/hud/bag/tool_viewpopup.h"
#include "game/chapter/hud/bag/tools.h"
#include "tests/chapter/hudtest.h"

namespace {

class HudBag : public HudTest {
protected:
    HudBag()
    {
        installSheet("Inventory", {"oil,6:Oil,Enough for one lamp"});
        installSheet("Inventory_Mix", {"oil,wick,light", "key,key,ring"});
        tools = scene.add(make<Tools>(bag));
        hear("equip", tools->equipTool);
        hear("close", tools->closeTools);
        tools->open();
    }

    void pick(std::initializer_list<int> slots)
    {
        for (const int slot : slots) touch(*allOf<ToolSlot>(tools).at(slot));
    }

    // The tools, "+" ticked and "-" dimmed; then the buttons that can be used.
    std::string look() const
    {
        std::string text;
        for (const auto& slot : allOf<ToolSlot>(tools))
            if (!slot->tool().empty()) text += concat(slot->isSelect() ? "+" : "", slot->filter ? "-" : "", slot->tool(), " ");
        for (const auto& button : allOf<ToolButton>(tools))
            if (button->reachable()) text += "/" + wordsIn(button).at(0);
        return text;
    }

    // Initialised before the constructor's body runs, so the panel finds four tools. The two keys
    // show that picks go by slot, not by code.
    ToolBag bag{{"oil", "key", "wick", "key"}};
    Ref<Tools> tools;
};

TEST_F(HudBag, AToolIsPickedLookedAtAndUsed)
{
    pick({9});
    EXPECT_EQ(look(), "oil key wick key /Combine");
    // The pick moves from key to oil; a second tap on oil keeps it, and the empty slot 9 changes
    // nothing.
    pick({1, 0, 0, 9});
    EXPECT_EQ(look(), "+oil key wick key /Combine/Examine/Use");

    touch("Examine");
    const auto page = allOf<Tool_viewPopup>(tools).at(0);
    EXPECT_THAT(wordsIn(page), ElementsAre("Oil", "Enough for one lamp"));
    touch("Use"); // which lies beneath it
    touch(*allOf<BaseButton>(page).at(0));
    EXPECT_TRUE(page->ended());
    EXPECT_EQ(look(), "+oil key wick key /Combine/Examine/Use");

    touch("Use");
    EXPECT_THAT(events(), ElementsAre("equip oil", "close oil"));
    EXPECT_FALSE(tools->visible);
    tools->open();
    EXPECT_EQ(look(), "oil key wick key /Combine");
}

TEST_F(HudBag, TwoPicksDimTheRestAndMakeSomethingIfARecipeSaysSo)
{
    pick({0});
    touch("Combine");
    EXPECT_EQ(look(), "oil key wick key /Bag");
    pick({0, 1});
    EXPECT_EQ(look(), "+oil +key -wick -key /Bag");
    pick({2});
    EXPECT_EQ(look(), "oil key wick key /Bag");
    // When combining, a second tap lets go: 1 goes on and off, then 3 and 1 make the pair of keys,
    // for which there is a recipe.
    pick({1, 1, 3, 1});
    EXPECT_EQ(look(), "-oil +key -wick +key /Bag/Combine");
    touch("Bag");
    touch("Combine");
    EXPECT_EQ(look(), "oil key wick key /Bag");

    // Picked as wick then oil, though the recipe lists oil first.
    pick({2, 0});
    touch("Combine");
    EXPECT_EQ(look(), "key key light /Combine");
    EXPECT_THAT(events(), IsEmpty());
}

TEST_F(HudBag, PicksOutlastClosingAndFollowTheirToolsUntilThoseGo)
{
    touch("Combine");
    pick({1, 3});
    touch(*allOf<BaseButton>(tools).at(0));
    EXPECT_THAT(events(), ElementsAre("close "));
    tools->toolRemoved(bag.removeTool("unknown"));
    // Taking oil from the front moves the picks from slots 1 and 3 to 0 and 2.
    tools->toolRemoved(bag.removeTool("oil"));
    bag.addTool("rope");
    tools->toolAdded();
    tools->open();
    EXPECT_EQ(look(), "+key -wick +key -rope /Bag/Combine");

    tools->toolRemoved(bag.removeTool("key"));
    EXPECT_EQ(look(), "wick +key rope /Bag");
    bag = {{"oil"}};
    tools->toolsLoaded();
    EXPECT_EQ(look(), "oil /Bag");

    touch("Bag");
    pick({0});
    tools->toolRemoved(bag.removeTool("oil"));
    EXPECT_EQ(look(), "/Combine");
}

} // namespace
