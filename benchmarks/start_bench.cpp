// Uses: app
#include "benchmarks/figure.h"
#include "engine/app/application.h"
#include "engine/core/loop.h"
#include "engine/display/image.h"
#include "engine/display/stage.h"
#include "engine/graphics/renderer.h"
#include <sys/wait.h>
#include <unistd.h>

using namespace engine;

static void drawFirstFrame()
{
    stage().root->add(make<Quad>(100, 100, 0xFFFFFF));
    Application::getInstance().draw();
    Application::getInstance().renderer()->finish();
}

// A process of its own, so that loading the libraries counts. It ends as soon as the frame is there.
static void startAfresh()
{
    if (fork() == 0) _exit(execl("/proc/self/exe", "start_bench", "first-frame", nullptr));
    wait(nullptr);
}

int main(int argc, char**)
{
    const Services services;
    if (argc > 1) {
        drawFirstFrame();
        _exit(0);
    }
    figure("first_frame", timed(7, startAfresh), "ms");

    drawFirstFrame();
    figure("empty_stage", privateMegabytes(), "MB");

    // Each frame shows a new image with a new texture in place of the last.
    const auto play = [](int frames) {
        for (int i = 0; i < frames; ++i) {
            stage().root->put(0, at(i % 1000, 0, make<Image>(makeTexture(Bitmap(32, 32, 0xFFFFFFFF)))));
            Loop::getInstance().step();
            Application::getInstance().draw();
        }
        return privateMegabytes();
    };
    const double settled = play(200);
    figure("growth_10000_frames", play(10'000) - settled, "MB");
}
