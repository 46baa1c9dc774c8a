/*
 * Sets up the chapter's views for tests that run without the rule engine. The constructor loads
 * the investigation pictures, equips one card and subscribes to named signals of the shared
 * InvestigationEvent, which are then written down as notes. A test taps, steps frames and compares
 * those notes with what it expected.
 */
#pragma once
#include "game/chapter/hud/investigationui.h"
#include "game/player/playerdatamanager.h"
#include "tests/cards/cardstest.h"

// The chapter's pictures, a main character, and no rules: `events` holds what the views say on the bus.
class HudTest : public CardsTest {
protected:
    HudTest()
    {
        await([](Callback<> done) { resources().loadInvestigation(done); });
        player().equipCharData = cardOf(0, 1, 0, {37, 0, 0, 47});

        hear("showScript", bus.showScript);
        hear("closeScript", bus.closeScript);
        hear("showSelectScript", bus.showSelectScript);
        hear("selectScript", bus.selectScript);
        hear("SelectTimeOver", bus.SelectTimeOver);
        hear("closeMonologue", bus.closeMonologue);
        hear("closeMent", bus.closeMent);
        hear("ShowMentScript", bus.ShowMentScript);
        hear("closeMentScript", bus.closeMentScript);
        hear("closePopup", bus.closePopup);
        hear("clearChapter", bus.clearChapter);
        hear("failChapter", bus.failChapter);
    }

    // The values follow the name with a space before each, so a signal heard as x and emitted with
    // 3 and 4 is noted as "x 3 4".
    template <class... A> void hear(const std::string& name, Signal<A...>& signal)
    {
        signal.on(this, [this, name](A... values) { note(concat(name, concat(" ", values)...)); });
    }

    // A tap within one frame.
    void touch(Point place = {640, 200})
    {
        press(place);
        release(place);
    }
    void touch(const DisplayObject& object) { touch(object.boundsIn(nullptr).centre()); }
    void touch(const std::string& words)
    {
        const auto texts = allOf<Text>(stage.root);
        // Searched backwards, so of several shown texts with the same words the last in the list
        // is tapped.
        const auto found =
            std::find_if(texts.rbegin(), texts.rend(), [&](auto& text) { return text->shown() && text->plainText() == words; });
        ASSERT_NE(found, texts.rend()) << words;
        touch(**found);
    }

    // The frames until that holds, or -1.
    int framesUntil(const std::function<bool()>& holds)
    {
        // The condition is asked before the first step, so one that already holds gives 0.
        for (int frames = 0; frames < 1000; ++frames, step())
            if (holds()) return frames;
        return -1;
    }

    InvestigationEvent& bus = InvestigationEvent::getInstance();
};
