// Uses: driver
#include "benchmarks/figure.h"
#include "engine/app/application.h"
#include "engine/display/stage.h"
#include "engine/graphics/renderer.h"
#include "game/base/layers.h"
#include "game/cards/charinfoslot.h"
#include "game/ui/scrollview.h"
#include "tests/drive/scenario.h"

constexpr int SssCard = 55, InView = 24;
constexpr double Scale = 0.8;

// The game's share of a frame, stepping and collecting quads, with a grid of so many SSS cards that were all seen once.
static double frameWith(int count)
{
    const auto grid = make<ScrollView>(ScrollLayout{1280, 600, CharInfoSlot::Width * Scale, CharInfoSlot::Height * Scale, 8, 10, 10});
    layers().sceneSprite->add(grid);
    std::vector<Ref<CharInfoSlot>> slots;
    for (int i = 0; i < count; ++i) {
        const Card card = make<CharData>();
        card->charInfoDataId = SssCard;
        slots.emplace_back(charInfoSlot(card))->scale(Scale);
    }
    grid->setScrollItemList(slots);
    const double time = timed(300, [] {
        engine::Loop::getInstance().step();
        engine::stage().paint(*engine::Application::getInstance().renderer());
    });
    grid->remove();
    return time;
}

int main()
{
    Scenario scenario;
    scenario.playLines("home");
    figure("cards_24_sss", frameWith(InView), "ms");
    figure("cards_1000_sss", frameWith(1000), "ms");
}
