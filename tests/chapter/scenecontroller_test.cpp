/*
 * Drives a SceneController with small scene archives built in memory, and once with a packed
 * scene, to check what it draws, which taps it reports and how it answers a request. The fixture
 * loads the common and investigation resources and collects the controller's signals in clicked,
 * shown and damages. A test calls showRoom, or provide and then show, since the file has to be
 * loaded before its scene can go live. Two tests look at neighbours of the controller: the warning
 * pulse among its children, and the motion manager, a singleton that needs a view before it works.
 */
#include "engine/display/flipbook.h"
#include "engine/motion/armature.h"
#include "game/base/events.h"
#include "game/chapter/scene/scenecontroller.h"
#include "game/chapter/scene/skillmotionmanager.h"
#include "game/chapter/scene/warningpulse.h"
#include "game/resources/assetcache.h"
#include "game/resources/pictures.h"
#include "game/resources/resourceloader.h"
#include "tests/support/fuzz.h"
#include "tests/support/signedintest.h"
#include <zip.h>

using engine::Armature, testing::ElementsAre, testing::IsEmpty;

namespace {

// Each object is 100 x 100; its "idle" would run three times, and takes a second like its "click".
constexpr auto Armatures = R"({"armatures": [
    {"name": "object", "bones": [{"name": "body", "scaleX": 10, "scaleY": 10, "slot": [{"image": "tile"}]}],
     "animations": [{"name": "idle", "frames": 30, "playCount": 3}, {"name": "click", "frames": 30}]},
    {"name": "sceneBg", "bones": [{"name": "sceneImg", "scaleX": 128, "scaleY": 72, "slot": [{"image": "tile"}]}], "animations": [{"name": "idle"}]},
    {"name": "scene", "animations": [{"name": "idle"}], "bones": [)";
// Things stand side by side, 100 apart and 100 wide, so the hundreds of a tap's x choose one: 550
// falls on the chair, 750 on K01, and 850 on the curtain of the foreground. Anything below y = 100
// falls on the background, which is 1280 x 720.
const Bytes Room = concat(Armatures, R"(
    {"name": "door_C", "slot": [{"armature": "object"}]},           {"name": "drawer_C", "x": 100, "slot": [{"armature": "object"}]},
    {"name": "clock_N", "x": 200, "slot": [{"armature": "object"}]}, {"name": "lamp_1", "x": 300, "slot": [{"armature": "object"}]},
    {"name": "fan_L", "x": 400, "slot": [{"armature": "object"}]},   {"name": "chair", "x": 500, "slot": [{"armature": "object"}]},
    {"name": "ghost", "x": 600, "slot": [{"armature": "object"}]},   {"name": "K01", "x": 700, "slot": [{"armature": "object"}]}]},
    {"name": "sceneUI", "bones": [{"name": "curtain_left", "x": 800, "scaleX": 10, "scaleY": 10, "slot": [{"image": "tile"}]}],
     "animations": [{"name": "idle"}]}]})");
// Two masks name a bone that exists, one in the scene and one in the background. The other two,
// one with an unknown target and one with no target at all, have to be harmless.
const Bytes Cellar = concat(Armatures, R"(
    {"name": "keg", "slot": [{"armature": "object"}]},
    {"name": "mask_keg", "x": 10, "y": 20, "scaleX": 3, "scaleY": 4, "slot": [{"image": "tile"}]},
    {"name": "mask_sceneImg", "x": 5, "scaleX": 50, "scaleY": 60, "slot": [{"image": "tile"}]},
    {"name": "mask_nothing", "slot": [{"image": "tile"}]}, {"name": "mask", "slot": [{"image": "tile"}]}]}]})");

class SceneTest : public SignedInTest {
protected:
    SceneTest()
    {
        installContent();
        loadCommon();
        await([](Callback<> done) { resources().loadInvestigation(done); });
        events.clickObject.on(this, [this](const std::string& code, Point) { clicked.push_back(code); });
        events.completeSceneShow.on(this, [this] { ++shown; });
        scene->damaged.on(this, [this] { ++damages; });
    }

    // The rows have to be installed before the scene is shown. The drawer, the lamp and the fan
    // have no row on purpose, as that changes how a thing moves.
    void showRoom()
    {
        installSheet("Object", {"door_C,A01,A00", "clock_N,A01,A00", "chair,A01,A00,8:1", "ghost,A01,A00,8:2", "K01,K,1"});
        provide("room", zipped(Room));
        show("room");
    }
    // A failed ASSERT leaves only this helper, not the test that called it, so the lines after a
    // failed show still run.
    void show(const std::string& code)
    {
        scene->show(code);
        ASSERT_TRUE(until([this] { return scene->live(); }));
    }
    Bytes zipped(const Bytes& skeleton)
    {
        const Bytes atlas = R"({"pictures": [{"name": "tile", "width": 10, "height": 10}]})",
                    sheet = encodePng(engine::Bitmap(10, 10, ~0u));
        zip_t* zip = zip_open((storage / "zip").c_str(), ZIP_CREATE | ZIP_TRUNCATE, nullptr);
        // The archive does not take over these buffers and reads them only in zip_close, so the
        // skeleton, the atlas and the picture must all live until then.
        for (const auto& [name, content] : {std::pair{"skeleton.json", &skeleton}, {"atlas.json", &atlas}, {"atlas.png", &sheet}})
            zip_file_add(zip, name, zip_source_buffer(zip, content->data(), content->size(), false), 0);
        zip_close(zip);
        return *engine::readFile(storage / "zip");
    }
    void provide(const std::string& code, const Bytes& file)
    {
        storage.write("assets/" + SceneController::fileOf(code), file);
        load(code);
    }
    void load(const std::string& code)
    {
        // Without this, a code that is provided a second time could still be answered with the
        // resource loaded from its former file.
        ResourceLoader::getInstance().removeResource(SceneController::fileOf(code));
        await([&](Callback<> done) {
            ResourceLoader::getInstance().loadResource(SceneController::fileOf(code), {done.owner(), [done] { done(); }});
        });
    }

    // Gives null for a name that is not there, which tests use to see that a bone has gone. The
    // object method below dereferences the result, so it is only for bones that exist and hold an
    // armature.
    Ref<engine::Bone> bone(const std::string& name) const
    {
        for (const auto& bone : scene->bones())
            if (bone->name == name) return bone;
        return nullptr;
    }
    Armature& object(const std::string& name) const { return *bone(name)->childArmature(); }
    // Keeps the order of the children, so in the tests index 0 of the armatures is the background
    // and index 1 the scene itself.
    template <class T> std::vector<Ref<T>> children() const
    {
        std::vector<Ref<T>> found;
        for (const auto& child : scene->children())
            if (const auto one = std::dynamic_pointer_cast<T>(child)) found.push_back(one);
        return found;
    }

    InvestigationEvent& events = InvestigationEvent::getInstance();
    bool secondEye = false;
    const Ref<SceneController> scene = root.add(make<SceneController>([this] { return secondEye; }));
    std::vector<std::string> clicked;
    int shown = 0, damages = 0;
};

TEST_F(SceneTest, ATapNamesWhatItBeganOnAndAMissLeavesAMark)
{
    showRoom();
    // The finger goes down on the door and comes up over the background, yet the door is what gets
    // reported. The names arrive without their endings: door_C as door, curtain_left as curtain.
    drag({50, 50}, {900, 600});
    tap(850, 50);
    for (int i = 0; i < 3; ++i) tap(640, 400);
    EXPECT_THAT(clicked, ElementsAre("door", "curtain", "sceneImg", "sceneImg", "sceneImg"));
    ASSERT_EQ(children<engine::Flipbook>().size(), 3u);
    // The newest mark is the last child and is centred on the tap.
    EXPECT_EQ(scene->children().back()->boundsIn(nullptr).centre(), (Point{640, 400}));
    wait(0.5);
    EXPECT_THAT(children<engine::Flipbook>(), IsEmpty());

    press({50, 50});
    stage.cancelTouches();
    EXPECT_EQ(clicked.size(), 5u) << "going to the background is no tap";
}

TEST_F(SceneTest, ABonesNameAndRowTellHowItMoves)
{
    showRoom();
    // One idle takes a second, so 1.2 seconds tell a single run from a repeated one: the door has
    // stopped although its file asks for three runs, while the lamp and the fan go on.
    wait(1.2);
    for (const auto& [name, moves] : {std::pair{"door_C", false}, {"lamp_1", true}, {"fan_L", true}, {"chair", false}, {"ghost", false}})
        EXPECT_EQ(object(name).playing(), moves) << name;

    press({50, 50});
    EXPECT_EQ(object("door_C").animation(), "click");
    release({50, 50});
    EXPECT_EQ(object("door_C").animation(), "idle");
    tap(150, 50);
    // The door, which has a row, was back in idle as soon as the finger lifted; the drawer stays
    // in its click.
    EXPECT_EQ(object("drawer_C").animation(), "click") << "it has no row";
    tap(250, 50);
    EXPECT_FALSE(object("clock_N").playing());
    // Long enough to outlast one idle of a second, but short of the three seconds that the door's
    // three runs take from its release.
    wait(2.5);
    EXPECT_TRUE(object("door_C").playing()) << "after a tap, idle runs as often as it says itself";
    EXPECT_TRUE(object("lamp_1").playing() && object("fan_L").playing());
}

TEST_F(SceneTest, TheSecondEyeSwapsWhatCanBeTouched)
{
    showRoom();
    for (const bool eye : {false, true}) {
        secondEye = eye;
        // The controller asks the function it was given for the state of the eye, so secondEye has
        // to be set before the event goes out.
        events.clickSecondEye.emit();
        EXPECT_EQ(scene->children().back()->visible, eye);
        EXPECT_EQ(object("ghost").playing(), eye);
        EXPECT_EQ(object("chair").playing(), !eye);
        tap(550, 50);
        tap(650, 50);
        // Lets the mark of the missed tap vanish. Otherwise it would be the last child in the next
        // round, where the test expects the child that is visible only with the second eye.
        wait(0.5);
    }
    EXPECT_THAT(clicked, ElementsAre("chair", "sceneImg", "sceneImg", "ghost"));
}

TEST_F(SceneTest, AKeycutIsSavedOnceAndStaysGone)
{
    showRoom();
    tap(750, 50);
    EXPECT_FALSE(bone("K01"));
    // The keycut has to reach the server before the new login, because the scene shown afterwards
    // must already know that it was taken.
    ASSERT_TRUE(untilAnswered());
    logIn();
    show("room");
    tap(750, 50);
    EXPECT_THAT(clicked, ElementsAre("K01", "sceneImg"));
    EXPECT_EQ(server.received("gameCollec/K01").size(), 1u);
}

TEST_F(SceneTest, MasksClipTheArmatureOfTheirTargetAndAreNotShown)
{
    showRoom();
    provide("cellar", zipped(Cellar));
    show("cellar");
    const auto armatures = children<Armature>();
    ASSERT_EQ(armatures.size(), 2u) << "the room's foreground has gone";
    // A mask's place and size become the clip: a tile of 10 scaled by 50 and 60 gives 500 x 600,
    // and the keg's mask, scaled by 3 and 4, gives 30 x 40.
    EXPECT_EQ(armatures[0]->clip, (Rect{5, 0, 500, 600}));
    EXPECT_EQ(armatures[1]->clip, (Rect{10, 20, 30, 40}));
    // Only sceneImg and keg are left; none of the four masks counts as a bone.
    EXPECT_EQ(scene->bones().size(), 2u);
    EXPECT_EQ(scene->children()[1], armatures[1]) << "beneath the vignettes";
}

TEST_F(SceneTest, TheLastRequestWinsFadesInAndLetsTheFormerSceneGo)
{
    showRoom();
    provide("cellar", zipped(Cellar));
    // Held weakly, so that the test itself does not keep the former scene alive.
    const std::weak_ptr<Armature> room = children<Armature>()[1];
    scene->show("room", 5);
    // Replaces the request for the room before that is answered. With the first showRoom this
    // makes two completions in all, not three.
    scene->show("cellar", 0.5);
    EXPECT_EQ(scene->alpha, 0);
    EXPECT_EQ(scene->nowSceneCode(), "cellar");
    wait(0.6);
    EXPECT_EQ(scene->alpha, 1);
    EXPECT_EQ(shown, 2);
    EXPECT_TRUE(bone("keg"));
    EXPECT_TRUE(room.expired());

    scene->show("room");
    // Removing the controller while a request is open must silence the answer, so the count stays
    // at two.
    scene->remove();
    wait(0.2);
    EXPECT_EQ(shown, 2);
}

TEST_F(SceneTest, AnUnknownSceneLeavesTheOldOneFrozenAndTellsTheServer)
{
    showRoom();
    scene->show("nowhere");
    // Longer than the door's single idle. Had the old scene kept running, the door would have come
    // to rest by now.
    wait(1.2);
    tap(50, 50);
    EXPECT_TRUE(object("door_C").playing()) << "its second has not passed";
    EXPECT_THAT(clicked, IsEmpty());
    // The one is the completion from showRoom; a scene that cannot be found raises neither signal.
    EXPECT_EQ(shown + damages, 1);
    ASSERT_THAT(server.received("log"), testing::Not(IsEmpty()));
    EXPECT_THAT(server.received("log").back().body.dump(), testing::HasSubstr("nowhere.skel"));
}

TEST_F(SceneTest, ADamagedFileIsDroppedAndAlwaysAnswered)
{
    provide("bare", zipped(R"({"armatures": [{"name": "scene"}]})"));
    scene->show("bare");
    step(2);
    EXPECT_EQ(damages, 1);
    EXPECT_FALSE(AssetCache::exists("scene/bare.skel"));

    // Starts at one for the bare scene above. Each attempt must then add exactly one answer,
    // either shown or damaged, whatever the altered bytes contain; a request without an answer or
    // with two breaks the sum.
    int asked = 1;
    const auto attempt = [&](const Bytes& skeleton) {
        provide("room", zipped(skeleton));
        scene->show("room");
        step(2);
        EXPECT_EQ(shown + damages, ++asked);
    };
    fuzz(Room, attempt, 40);
}

TEST_F(SceneTest, APenaltyFadesThreeTimesButALowGaugeThrobsOn)
{
    showRoom();
    const auto warning = children<WarningPulse>().at(0);
    // A penalty is five fades of 17 steps, out, in, out, in, out, which makes 85 steps with three
    // fadings out. After 84 the warning is still visible, even when told that the gauge is not
    // low, and one step later it is gone.
    constexpr int Fade = 17, Penalty = 5 * Fade;
    events.PnaltyBloodMode.emit();
    step(Penalty - 1);
    events.BloodMode.emit(false);
    EXPECT_TRUE(warning->visible);
    step();
    EXPECT_FALSE(warning->visible);

    events.BloodMode.emit(true);
    EXPECT_EQ(warning->alpha, 1);
    events.PnaltyBloodMode.emit();
    events.BloodMode.emit(false);
    EXPECT_FALSE(warning->visible) << "that penalty did not count";

    events.PnaltyBloodMode.emit();
    // After 34 steps the warning has faded out and come back once. The low gauge then throbs for
    // 170 steps without using up the rest, so two fadings out and one return remain, 3 x 17 = 51
    // steps.
    step(2 * Fade);
    events.BloodMode.emit(true);
    step(10 * Fade);
    events.BloodMode.emit(false);
    step(3 * Fade - 1);
    EXPECT_TRUE(warning->visible) << "two fades were left";
    step();
    EXPECT_FALSE(warning->visible);
}

TEST_F(SceneTest, AMotionPlaysItsRowsOnceAndKeepsTheSceneFromTouches)
{
    using Motions = SkillMotionManager;
    showRoom();
    Motions& motions = Motions::getInstance();
    int ends = 0;
    const Callback<> count{this, [&] { ++ends; }};
    motions.start(Motions::SKILL_FAIL, {}, count);
    EXPECT_FALSE(motions.isWorking()) << "it has no view";

    const auto view = root.add(make<Container>());
    motions.init(view);
    const std::tuple<Motions::Kind, const char*, int, double> kinds[]{{Motions::SKILL_SUCCESS, "skill_success", 19, 0.49},
                                                                      {Motions::SKILL_FAIL, "skill_wrong", 19, 1},
                                                                      {Motions::EMPTY_OBJECT, "skill_fail", 15, 0.33}};
    for (const auto& [kind, name, rows, firstAlpha] : kinds) {
        ends = 0;
        // The second start replaces this one, whose callback must never run. The tap in between
        // falls on the door and has to be swallowed, as clicked is still empty after all three
        // kinds.
        motions.start(kind, {}, {this, [] { ADD_FAILURE() << "it was started anew"; }});
        tap(50, 50);
        motions.start(kind, {300, 200}, count);
        const auto& picture = static_cast<Image&>(*view->children().at(0));
        EXPECT_EQ(picture.texture, texture(name));
        EXPECT_EQ(picture.alpha, firstAlpha);
        EXPECT_NEAR(picture.boundsIn(nullptr).centre().x, 300, 1);
        // The first row shows at once, so the last of 19 is due after 18 steps: 17 pass without
        // the callback and the next brings it. The picture goes in that same step, but the manager
        // counts as working for one step more.
        step(rows - 2);
        EXPECT_EQ(ends, 0);
        step();
        EXPECT_EQ(ends, 1);
        EXPECT_THAT(view->children(), IsEmpty());
        EXPECT_TRUE(motions.isWorking());
        step();
        EXPECT_FALSE(motions.isWorking());
    }
    EXPECT_THAT(clicked, IsEmpty());

    ends = 0;
    // The callback runs while the manager still counts as working, so a start from inside it must
    // not be undone when the first motion finishes.
    motions.start(Motions::SKILL_FAIL, {}, {this, [&] { motions.start(Motions::SKILL_FAIL, {}, count); }});
    wait(2);
    EXPECT_EQ(ends, 1) << "its end may start it again";
    motions.start(Motions::EMPTY_OBJECT, {}, count);
    motions.start(Motions::SKILL_SUCCESS, {}, count);
    // Neither the motion that was replaced nor the one that is removed calls back, so ends stays
    // at one.
    motions.remove();
    wait(1);
    EXPECT_EQ(ends, 1);
    EXPECT_FALSE(motions.isWorking());
}

TEST_F(SceneTest, InAPackedSceneTapsGoThroughTheFogAndThingsNeverComeToRest)
{
    // This scene comes from the installed content, so it is loaded without being provided.
    load("quay");
    show("quay");
    tap(*bone("brandt_C")->display);
    EXPECT_EQ(object("brandt_C").animation(), "click");
    tap(950, 680);
    EXPECT_THAT(clicked, ElementsAre("brandt", "sceneImg"));
    EXPECT_EQ(children<Armature>().at(1)->clip, (Rect{0, 0, 1280, 720}));

    wait(30);
    // The thing must still be moving after 30 seconds, which shows as different bounds half a
    // second later.
    const Rect before = bone("farLight_C")->display->boundsIn(nullptr);
    wait(0.5);
    EXPECT_NE(bone("farLight_C")->display->boundsIn(nullptr), before);
}

} // namespace
