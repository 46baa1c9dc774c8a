/*
 * Runs the tests without a window and, unless the environment names a driver, without sound.
 */
#include <cstdlib>
#include <gmock/gmock.h>

int main(int argc, char** argv)
{
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    setenv("SDL_AUDIODRIVER", "dummy", 0);
    testing::InitGoogleMock(&argc, argv);
    return RUN_ALL_TESTS();
}
