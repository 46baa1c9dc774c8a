/*
 * Checks how a picture fetched from a URL replaces the default one, and what happens when the
 * fetch fails, is overtaken or loses its graphics context. The fixture starts a load and steps the
 * loop until the result is in. The tests then compare the texture of a cloned image and the events
 * noted since they last asked.
 */
#include "game/player/playerdatamanager.h"
#include "game/resources/pictures.h"
#include "game/ui/userpicture.h"
#include "tests/support/servertest.h"
#include "tests/ui/uitest.h"

class UserPictureTest : public WithUi<ServerTest> {
protected:
    UserPictureTest() { picture->complete.on(noting("complete")); }

    void load(const std::string& url)
    {
        // The first step brings the data and the decoding takes more, so a single step would leave
        // the old texture in place.
        picture->load(url);
        step(3);
    }
    Texture shown() const { return picture->cloneImage()->texture; }

    const Ref<UserPicture> picture = playerPicture();
    // The second string is built from the first, so their order of declaration matters.
    const std::string files = Settings::getInstance().cdn + "1/", portrait = files + "noticeImgs/welcome_en.png";
};

TEST_F(UserPictureTest, IsTheDefaultUntilAPictureHasComeAndFetchesThatOnce)
{
    player().userData.change.on(noting("change"));
    EXPECT_EQ(picture->cloneImage(), nullptr);
    picture->load("");
    EXPECT_EQ(shown(), texture("menu_img_profile"));
    EXPECT_THAT(events(), ElementsAre("change", "complete"));

    load(portrait);
    EXPECT_EQ(shown()->frame, (Rect{0, 0, 81, 81}));
    EXPECT_EQ(picture->children().size(), 1u);
    // No step follows, so the second pair of events has to come from within this call, without a
    // new fetch.
    picture->load(portrait);
    EXPECT_THAT(events(), ElementsAre("change", "complete", "change", "complete"));
}

TEST_F(UserPictureTest, AfterAFailureTheOldPictureDoesNotPassForTheNew)
{
    load(portrait);
    const Texture old = shown();
    // Each name is tried twice, because a failed URL that was remembered as loaded would report
    // "complete" the second time.
    for (const auto* bad : {"missing.png", "missing.png", "files.json", "files.json"}) load(files + bad);
    EXPECT_EQ(shown(), old);
    EXPECT_THAT(events(), ElementsAre("complete"));
}

TEST_F(UserPictureTest, IsStillThereAfterTheGraphicsContextWasLost)
{
    const auto screen = [this] { return engine::encodePng(StageTest::picture()); };
    const engine::Bytes blank = screen();
    load(portrait);
    scene.add(picture->cloneImage());
    const engine::Bytes before = screen();
    engine::Application::getInstance().recreateContext();
    // Without the comparison with the blank screen, two empty pictures would pass as equal.
    EXPECT_TRUE(before != blank && screen() == before);
}

TEST_F(UserPictureTest, APictureThatComesTooLateIsDropped)
{
    picture->load(portrait);
    // Its three steps give the overtaken fetch time to arrive, which must neither replace the
    // default nor report a second "complete".
    load("");
    EXPECT_EQ(shown(), texture("menu_img_profile"));

    picture->load(portrait);
    step(); // it has arrived, and is being decoded
    picture->remove();
    step(3);
    EXPECT_THAT(events(), ElementsAre("complete"));
}
