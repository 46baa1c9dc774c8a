// Uses: app
#include "benchmarks/figure.h"
#include "engine/app/application.h"
#include "engine/core/scheduler.h"
#include "engine/display/image.h"
#include "engine/display/stage.h"
#include "engine/graphics/renderer.h"
#include <SDL_video.h>
#include <ctime>

using namespace engine;

// So many small images, each of which moves, turns and fades in every frame.
class Swarm : public Container {
public:
    explicit Swarm(int count)
    {
        Bitmap picture(16, 16, 0xFFFFFFFF);
        for (int y = 0; y < 16; ++y)
            for (int x = 0; x < 16; ++x) std::ranges::copy(std::array{x * 16, y * 16}, picture.at(x, y));
        const Texture texture = makeTexture(picture);
        for (int i = 1; i <= count; ++i) {
            add(at(i * 37 % 1280, i * 91 % 720, centred(make<Image>(texture))))->rotation = i * 0.01;
            speeds_.emplace_back(i * 13 % 7 - 3, i * 17 % 7 - 3);
        }
    }

    void move()
    {
        for (size_t i = 0; i < speeds_.size(); ++i) {
            DisplayObject& sprite = *children()[i];
            Point& speed = speeds_[i];
            sprite.x += speed.x;
            sprite.y += speed.y;
            if (sprite.x < 0 || sprite.x > Stage::Width) speed.x = -speed.x;
            if (sprite.y < 0 || sprite.y > Stage::Height) speed.y = -speed.y;
            sprite.rotation += 0.05;
            sprite.alpha = 0.5 + 0.5 * std::sin(float(sprite.rotation));
        }
    }

private:
    std::vector<Point> speeds_;
};

static void moving(int count, int frames)
{
    const Services services;
    Application& app = Application::getInstance();
    const auto swarm = stage().root->add(make<Swarm>(count));
    const auto play = [&](int left) {
        while (left--) {
            swarm->move();
            Loop::getInstance().step();
            app.draw();
        }
        app.renderer()->finish();
    };
    play(1);
    figure(concat("sprites_", count), timed([&] { play(frames); }) / frames, "ms");

    // All that happens before the graphics driver is called.
    const auto ownShare = [&] {
        Loop::getInstance().step();
        stage().paint(*app.renderer());
        app.renderer()->changed();
    };
    figure(concat("sprites_", count, "_engine"), timed(frames, ownShare), "ms");
}

// The main loop before a screen of 1,000 things on which nothing happens.
static void resting()
{
    const Services services;
    Application& app = Application::getInstance();
    stage().root->add(make<Swarm>(1000));
    if (SDL_GetCurrentVideoDriver() == std::string_view("offscreen")) // where the main loop leaves the drawing out
        Loop::getInstance().frame.on(&app, [&] { app.draw(); });

    // A window that has just come up is drawn more than once.
    constexpr double Settling = 1, Seconds = 3;
    std::clock_t start = 0;
    after(Settling, {&app, [&] { start = std::clock(); }});
    after(Settling + Seconds, {&app, [] { exitGame(); }});
    app.run();
    figure("unchanged_screen", 100. * (std::clock() - start) / CLOCKS_PER_SEC / Seconds, "%");
}

// The whole screen under a blur that changes in every frame.
static void blurred()
{
    const Services services;
    Application& app = Application::getInstance();
    stage().root->add(make<Image>(makeTexture(Bitmap(1280, 720, 0xFF804020))));
    stage().root->blurX = stage().root->blurY = 8;
    const auto frame = [&] {
        stage().root->blurX += 0.01;
        app.draw();
        app.renderer()->finish();
    };
    figure("blurred_screen", timed(30, frame), "ms");
}

// `sprites_bench COUNT FRAMES` measures that swarm alone.
int main(int argc, char** argv)
{
    if (argc == 3) {
        moving(std::atoi(argv[1]), std::atoi(argv[2]));
        return 0;
    }
    resting();
    moving(10'000, 200);
    moving(100'000, 30);
    blurred();
}
