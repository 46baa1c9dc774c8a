/*
 * Packs skeletons as zip files, loads them and checks how armatures move, nest, draw and are
 * touched. The usual path is pack, load, build and run: loading answers on a later loop step,
 * building puts the armature on the shared clock, and running advances that clock in steps of 0.05
 * s. Bad files must end in a null skeleton and one logged reason, and damaged ones must do no
 * harm.
 */
#include "engine/core/json.h"
#include "engine/motion/armature.h"
#include "tests/support/fuzz.h"
#include "tests/support/looptest.h"
#include "tests/support/tempfolder.h"
#include <zip.h>

using namespace engine;

namespace {

const Bytes Atlas = R"({"pictures": [{"name": "plank", "width": 20, "height": 10}, {"name": "knob", "x": 20, "width": 4, "height": 4}]})";
// At 10 frames a second "idle" lasts 1 s and "click" 3 s. Keys add to the bone's rest pose: the
// leaf rests at x 5, so "idle" takes it from 5 to 105.
const Bytes Room = R"({"frameRate": 10, "armatures": [
    {"name": "door",
     "bones": [{"name": "leaf", "x": 5, "slot": [{"image": "plank"}, {"image": "knob"}]}],
     "animations": [
        {"name": "idle", "frames": 10, "playCount": 2, "timelines": [{"bone": "leaf", "keys": [{"frame": 0}, {"frame": 10, "x": 100}]}]},
        {"name": "click", "frames": 30, "fadeIn": 0.5, "timelines": [{"bone": "leaf", "keys": [
            {"frame": 0, "y": 40, "ease": "hold"}, {"frame": 10, "look": 1, "ease": "in"}, {"frame": 20, "y": 80, "look": -1}]}]}]},
    {"name": "scene",
     "bones": [{"name": "door_C", "x": 300, "y": 200, "z": 1, "slot": [{"armature": "door"}]},
               {"name": "arm", "x": 100, "y": 100, "rotation": 90, "scaleX": 2, "alpha": 0.5},
               {"name": "hand", "parent": "arm", "x": 10, "rotation": 30, "scaleY": -1, "slot": [{"image": "plank", "pivotX": 3}]},
               {"name": "sceneImg", "scaleX": 64, "scaleY": 72, "z": -1, "slot": [{"image": "plank"}]}],
     "animations": [{"name": "idle"}]}]})";

class ArmatureTest : public LoopTest {
protected:
    Bytes pack(const Bytes& skeleton, const Bytes& atlas = Atlas, const Bytes& sheet = encodePng(Bitmap(32, 16, 0xFF804020)))
    {
        zip_t* zip = zip_open((folder / "room.skel").c_str(), ZIP_CREATE | ZIP_TRUNCATE, nullptr);
        // libzip does not copy these buffers and reads them in zip_close, so the contents must
        // live until then.
        for (const auto& [name, content] : {std::pair{"skeleton.json", &skeleton}, {"atlas.json", &atlas}, {"atlas.png", &sheet}})
            zip_file_add(zip, name, zip_source_buffer(zip, content->data(), content->size(), false), 0);
        zip_close(zip);
        return *readFile(folder / "room.skel");
    }

    // An empty optional means that no answer came, a null skeleton that the file was refused. The
    // answer must not arrive within the call itself but with the next step; without one, value()
    // throws.
    Ref<const Skeleton> load(const Bytes& file)
    {
        std::optional<Ref<const Skeleton>> answer;
        loadSkeleton("room.skel", file, {this, [&](Ref<const Skeleton> skeleton) { answer = skeleton; }});
        EXPECT_FALSE(answer);
        step();
        return answer.value();
    }

    Ref<Armature> build(std::string_view name)
    {
        const auto armature = Armature::build(load(pack(Room)), name);
        armature->completed.on(this, [this] { ++completions; });
        clock.add(armature);
        return armature;
    }

    void run(double seconds)
    {
        // Twenty steps a second; rounding keeps an inexact product such as 0.15 * 20 from losing a
        // step.
        for (int i = 0; i < std::lround(seconds * 20); ++i) clock.advance(0.05);
    }

    TempFolder folder;
    ArmatureClock& clock = ArmatureClock::getInstance();
    int completions = 0;
};

TEST_F(ArmatureTest, PlayArgumentsOverrideTheAnimationsOwn)
{
    // -1 takes the animation's own value, 1 s and two plays: after 1.25 s the second play is a
    // quarter through, 5 + 25 = 30. A duration of 0 also means its own, and 4 stretches one play
    // to 4 s. A count of 0 repeats without end. Twelve plays of 0.01 s are over after 0.12 s, with
    // several in one clock step but a single completion.
    const struct {
        double duration;
        int playCount;
        double after, x;
        int completions;
    } cases[] = {
        {-1, -1, 0.5, 55, 0}, {-1, -1, 1.25, 30, 0}, {-1, -1, 2, 105, 1}, {-1, -1, 9, 105, 1},
        {0, 1, 1, 105, 1},    {4, 1, 1, 30, 0},      {-1, 0, 7.5, 55, 0}, {0.01, 12, 0.15, 105, 1},
    };
    for (const auto& expected : cases) {
        SCOPED_TRACE(concat(expected.duration, ", ", expected.playCount, " after ", expected.after));
        completions = 0;
        const auto door = build("door");
        door->play("idle", -1, expected.duration, expected.playCount);
        run(expected.after);
        EXPECT_NEAR(door->bone("leaf")->display->x, expected.x, 1e-6);
        EXPECT_EQ(completions, expected.completions);
        EXPECT_EQ(door->playing(), !completions);
    }
}

TEST_F(ArmatureTest, KeysHoldEaseAndChangeTheLook)
{
    const auto door = build("door");
    const auto leaf = door->bone("leaf")->display;
    // Times outside the animation are clamped to its ends. "hold" keeps y at 40 until the next
    // key; halfway through "in" the cube 0.5 * 0.5 * 0.5 of 80 gives 10. The width tells the look:
    // 20 is the plank, 4 the knob, and look -1 draws nothing.
    for (const auto [time, y, width] : {std::array{-1., 40., 20.}, {0.9, 40, 20}, {1, 0, 4}, {1.5, 10, 4}, {99, 80, 0}}) {
        door->holdAt("click", time);
        // A held pose must not move as the clock runs.
        run(1);
        EXPECT_NEAR(leaf->y, y, 1e-6) << time;
        EXPECT_EQ(leaf->contentBounds().width, width) << time;
    }
    EXPECT_EQ(completions, 0);
    EXPECT_FALSE(door->play("dance"));
    EXPECT_EQ(door->animation(), "click");
}

TEST_F(ArmatureTest, AFadeBlendsFromThePresentPoseAndMayOutlastTheAnimation)
{
    const auto door = build("door");
    const auto leaf = door->bone("leaf")->display;
    door->holdAt("idle", 1);
    door->play("click");
    EXPECT_EQ(leaf->x, 105);
    // Halfway through the fade of 0.5 s, x lies between 105 and the 5 of "click", y between 0 and
    // 40.
    run(0.25);
    EXPECT_NEAR(leaf->x, 55, 1e-6);
    EXPECT_NEAR(leaf->y, 20, 1e-6);

    // Fades for 2 s over an animation that plays once for 1 s. After 1 s it has completed while
    // the fade is half done, so x is midway between 55 and 105, at 80.
    door->play("idle", 2, 0, 1);
    run(1);
    EXPECT_EQ(completions, 1);
    EXPECT_NEAR(leaf->x, 80, 1e-6);
    run(2);
    EXPECT_EQ(completions, 1);
    EXPECT_EQ(leaf->x, 105);
    EXPECT_EQ(leaf->y, 0);
}

TEST_F(ArmatureTest, ABoneStandsWhereNestedContainersWouldPutIt)
{
    // The same two bones as plain containers. The hand is turned inside an arm stretched along one
    // axis, which skews it, so position, rotation and scale alone could not describe the result.
    const auto arm = at(100, 100, make<Container>());
    arm->rotation = M_PI / 2;
    arm->scaleX = 2;
    const auto hand = arm->add(at(10, 0, make<Container>()));
    hand->rotation = M_PI / 6;
    hand->scaleY = -1;

    const auto scene = build("scene");
    const auto bone = scene->bone("hand")->display;
    for (const Point point : {Point{0, 0}, {20, 0}, {7, 10}}) {
        EXPECT_NEAR(bone->toStage(point).x, hand->toStage(point).x, 1e-3);
        EXPECT_NEAR(bone->toStage(point).y, hand->toStage(point).y, 1e-3);
    }
    EXPECT_EQ(bone->alpha, 0.5);
    // The pivot at x 3 moves the picture 3 to the left of the bone.
    EXPECT_EQ(bone->contentBounds(), (Rect{-3, 0, 20, 10}));
}

TEST_F(ArmatureTest, ChildArmaturesFollowTheirParentAndAreTouchedThroughTheirBone)
{
    const auto scene = build("scene");
    const auto door = scene->bone("door_C"), picture = scene->bone("sceneImg");
    EXPECT_FALSE(picture->childArmature());
    // The door's plank covers x 305 to 325 and y 200 to 210. Behind it lies sceneImg, a plank
    // scaled to 1280 by 720.
    EXPECT_TRUE(door->display->contains(scene->hitTest({310, 205})));

    scene->play("idle");
    // Only the scene is on the clock, so the door moves through its parent. Its leaf is now at 55,
    // which puts the plank at 355 to 375: 310 meets the picture behind, 360 the door.
    run(0.5);
    EXPECT_TRUE(door->childArmature()->playing());
    EXPECT_TRUE(picture->display->contains(scene->hitTest({310, 205})));
    EXPECT_TRUE(door->display->contains(scene->hitTest({360, 205})));
    door->display->touchable = false;
    EXPECT_TRUE(picture->display->contains(scene->hitTest({360, 205})));
}

TEST_F(ArmatureTest, ARemovedBoneTakesItsChildrenAlong)
{
    const auto scene = build("scene");
    const auto hand = scene->bone("hand");
    scene->removeBone("nobody");
    EXPECT_EQ(scene->bones().size(), 4u);
    scene->removeBone("arm");
    scene->play("idle");
    run(1);
    EXPECT_FALSE(scene->bone("hand"));
    EXPECT_EQ(scene->bones().size(), 2u);
    EXPECT_EQ(scene->children().size(), 2u);
    // A bone that is still held elsewhere stays usable after its removal.
    EXPECT_EQ(hand->origin.x, 10);
}

TEST_F(ArmatureTest, TheClockToleratesWhatACompletionDoes)
{
    auto first = build("door");
    const auto second = build("door"), third = build("door");
    // Added a second time, which must not make it run twice as fast.
    clock.add(third);
    for (const auto& door : {first, second, third}) door->play("idle", 0, 1, 1);
    first->completed.on(this, [&] {
        // Both the armature that is completing and one whose turn is still to come leave the clock
        // during its round.
        discard(first);
        clock.remove(second.get());
    });
    third->completed.on(this, [&] { third->play("idle", 0, 1, 1); });
    run(2);
    // The first completes once and the third twice, after 1 s and 2 s. The second left the clock
    // just before its end, so it still counts as playing.
    EXPECT_EQ(completions, 3);
    EXPECT_TRUE(second->playing());
    EXPECT_FALSE(clock.contains(second.get()));

    clock.clear();
    run(2);
    EXPECT_EQ(completions, 3);
}

TEST_F(ArmatureTest, ABadFileIsRefusedWithItsReason)
{
    // Each armature uses the one before it twice, so the last unfolds into 2^15 = 32768 copies of
    // the first, from a very small file.
    Bytes swarm = R"({"armatures": [{"name": "0"})";
    for (int i = 0; i < 15; ++i)
        swarm += concat(R"(, {"name": ")", i + 1, R"(", "bones": [{"slot": [{"armature": ")", i, R"("}, {"armature": ")", i, R"("}]}]})");

    // Armatures and parents must be defined before they are used, which also rules out cycles. The
    // 33 MiB of spaces shrink to little in the zip, so the limit must apply to the unpacked size.
    const std::pair<Bytes, const char*> cases[] = {
        {Room, "no zip file"},
        {pack("[]"), "no skeleton"},
        {pack(Room, "{"), "no atlas"},
        {pack(Room, Atlas, "GIF89a"), "no picture"},
        {pack(Room, Atlas, Bytes(33 << 20, ' ')), "too large"},
        {pack(swarm + "]}"), "too large"},
        {pack(replaceFirst(Room, R"("armature": "door")", R"("armature": "scene")")), "\"scene\" is used before"},
        {pack(replaceFirst(Room, R"("parent": "arm")", R"("parent": "hand")")), "\"hand\" is used before"},
        {pack(replaceFirst(Room, R"("frame": 20)", R"("frame": 2)")), "out of order"},
        {pack(replaceFirst(Room, "hold", "wobble")), "no easing"},
        {pack(replaceFirst(Room, "300", "1e300")), "out of range"},
    };
    for (const auto& [file, reason] : cases) {
        const LogCapture log;
        EXPECT_FALSE(load(file)) << reason;
        EXPECT_THAT(log.lines(), testing::ElementsAre(testing::HasSubstr(reason)));
    }
}

TEST_F(ArmatureTest, WhatAFileLacksIsNoneOrDrawsNothing)
{
    const LogCapture log;
    const auto skeleton = load(pack(Room, replaceFirst(Atlas, "plank", "board")));
    // Several bones use the plank, but its absence is logged once.
    EXPECT_EQ(log.count("lacks the picture plank"), 1);
    EXPECT_EQ(Armature::build(skeleton, "door")->width(), 0);
    EXPECT_FALSE(Armature::build(skeleton, "sceneUI"));
    EXPECT_FALSE(Armature::build(nullptr, "scene"));
}

TEST_F(ArmatureTest, SurvivesDamagedFiles)
{
    const auto play = [&](const Bytes& file) {
        // A refused file gives a null skeleton, for which build returns null as well.
        if (const auto scene = Armature::build(load(file), "scene")) {
            scene->play("idle");
            scene->advance(0.7);
        }
    };
    const auto many = [](int count, const Bytes& piece) { return joined(std::vector(count, piece), ",") + ','; };
    // Searching all earlier bones for each parent would take 90,000 * 40,000 = 3.6 billion
    // comparisons, so this must be refused quickly or looked up by other means.
    const Bytes orphans = R"({"armatures": [{"bones": [)" + many(90'000, "{}") + R"({"name": "z"},)" + many(40'000, R"({"parent": "z"})");
    for (const Bytes& skeleton : {orphans + "{}]}]}", R"({"armatures": [)" + many(6'000'000, "[]") + "[]]}"})
        expectPrompt([&] { EXPECT_FALSE(load(pack(skeleton))); });

    fuzz(pack(Room), play);
    fuzz(Room, [&](const Bytes& skeleton) { play(pack(skeleton)); });
    fuzz(
        Atlas, [&](const Bytes& atlas) { play(pack(Room, atlas)); }, 100);

    // Changed bytes mostly end at the JSON reader, so each value also gets strange ones in its place.
    const Json values = json::parse(Room).flatten();
    const LogCapture quiet;
    for (const auto& [place, value] : values.items())
        for (const Json& strange : {Json(), Json(0), Json(-999'999), Json("NaN")}) {
            // A fresh copy each time, so that one value at a time is strange and the rest of the
            // skeleton stays valid.
            Json changed = values;
            changed[place] = strange;
            play(pack(json::write(changed.unflatten())));
        }
}

} // namespace
