/*
 * Checks when the intro movie counts as seen, and that a tap ends it and lets the game go on.
 */
#include "game/api/userdataserver.h"
#include "game/services/intromovie.h"
#include "game/shell/zkstage.h"
#include "tests/support/gametest.h"

namespace {

using IntroMovieTest = GameTest;

TEST_F(IntroMovieTest, CountsAsSeenForTheStoredBuildOnly)
{
    // The stored number has to match the build, so 6 does not count for build 7. If the build has
    // no number, any stored one but 0 will do.
    const struct {
        int stored;
        const char* build;
        bool seen;
    } cases[] = {{0, "build=7", false}, {6, "build=7", false}, {7, "build=7", true}, {6, "build=", true}, {0, "build=", false}};
    for (const auto& each : cases) {
        api().saveVersion(each.stored);
        gameInfo().BUILD_VER = each.build;
        EXPECT_EQ(IntroMovie::isIntroView(), each.seen) << each.stored << ' ' << each.build;
    }
}

TEST_F(IntroMovieTest, ATapEvenOnABlackBarEndsItAndNothingIsLeft)
{
    stage.resize({1280, 800});
    ZKStage::getInstance().startWithIntro();
    wait(1);
    EXPECT_TRUE(gameInfo().isIntroView && gameInfo().IS_SEND_TO_BACKGROUND);
    EXPECT_FALSE(Navigation::getInstance().changeScreen.heard());

    // The picture is 720 high on a screen of 800, so y = 10 lies in the 40 pixels of black above
    // it.
    tap(640, 10);
    EXPECT_TRUE(Navigation::getInstance().changeScreen.heard()); // the game has gone on to its scenes
    EXPECT_TRUE(stage.overlay->children().empty() && !gameInfo().IS_SEND_TO_BACKGROUND);
}

} // namespace
