/*
 * Tests both ends of the talk between the game and its face detector, which runs as a separate
 * program. The worker gets width and height as arguments and the pixels as a stream of bytes, then
 * answers each "detectFace" line with "noFace" or with "onDetectedFace" and eight bytes of
 * rectangle. Some tests drive the real worker through ChildProgram, others let FaceFinder talk to
 * shell scripts that misbehave on purpose. FaceFinder halves the photo on the way out and doubles
 * the rectangle on the way back.
 */
#include "engine/system/childprogram.h"
#include "game/camera/photo/facefinder.h"
#include "tests/support/places.h"
#include "tests/support/portrait.h"
#include "tests/support/tempfolder.h"
#include <gmock/gmock.h>
#include <sys/wait.h>

using engine::Bitmap, engine::ChildProgram, engine::Path;
using namespace std::chrono_literals;
using namespace testing;

namespace {

const Path Worker = buildFolder() / "FaceDetectorWorker";

// Each portrait is stretched to its rectangle on opaque black, and what sticks out of the photo is
// cut off.
Bitmap photoWithPortraits(int width, int height, std::initializer_list<Rect> places)
{
    const Bitmap portrait = engine::decodePicture(engine::readFile(PortraitPhoto).value()).value();
    Bitmap photo(width, height, 0xFF000000);
    for (const Rect place : places) photo.draw(portrait, place);
    return photo;
}

// As the worker wants them, but with an alpha of 0, which must not matter.
Bytes bytesOf(const Bitmap& picture)
{
    Bytes bytes;
    // Pixels are stored as red, green, blue, alpha, while the worker reads alpha first. The end
    // pointer is exclusive, so the stored alpha is left behind.
    for (size_t i = 0; i < picture.pixels.size(); i += 4) bytes.append(1, 0).append(&picture.pixels[i], &picture.pixels[i + 3]);
    return bytes;
}

class FaceFinding : public Test {
protected:
    void TearDown() override { EXPECT_EQ(waitpid(-1, nullptr, WNOHANG), -1) << "a process is left"; }

    Path script(const std::string& text)
    {
        // Numbered, so that several scripts can exist side by side in one test.
        const Path file = folder.write(concat("worker", ++scripts), "#!/bin/sh\n" + text);
        permissions(file, std::filesystem::perms::owner_all);
        return file;
    }

    TempFolder folder;
    int scripts = 0;
    engine::LogCapture log;
};

TEST_F(FaceFinding, FindsARealFaceUnlessItIsTooSmall)
{
    const FaceFinder finder{Worker, {}, 60s};
    // Odd sizes on purpose: their halves, 640.5 and 360.5, are no whole numbers of pixels.
    const Rect face = finder.find(photoWithPortraits(1281, 721, {{333, 0, 614, 720}})).value();
    EXPECT_NEAR(face.centre().x, 652, 10);
    EXPECT_NEAR(face.centre().y, 264, 10);
    EXPECT_NEAR(face.width, 268, 20);

    // Half the portrait makes a face of about 134 pixels, which is 67 in the halved picture, and
    // that is too small.
    EXPECT_FALSE(finder.find(photoWithPortraits(1280, 720, {{333, 0, 307, 360}})));
    EXPECT_FALSE(finder.find(Bitmap(1, 1)));
    EXPECT_THAT(log.lines(), IsEmpty()) << "no face is an answer too";
}

// One worker is asked again and again about the same picture. It picks at random, so forty tries
// leave practically no chance of seeing a single side.
TEST_F(FaceFinding, OfTwoFacesEitherIsPicked)
{
    ChildProgram worker({Worker, {"600", "240"}, bytesOf(photoWithPortraits(600, 240, {{0, 0, 300, 352}, {300, 0, 300, 352}})), 120s});
    std::set<bool> sides;
    for (int i = 0; i < 40 && sides.size() < 2; ++i) {
        worker.send("detectFace");
        ASSERT_EQ(worker.receive(), "onDetectedFace");
        // The eight bytes have to be read each time, or they would be taken for the start of the
        // next answer. The first byte is the high half of x: zero for the left face, at least one
        // for the right, which starts beyond 300.
        sides.insert(worker.receiveBytes(8).value()[0] != 0); // x is 256 or more
    }
    EXPECT_THAT(sides, SizeIs(2));
}

// Fractions are cut off, surplus bytes ignored and absent ones taken as black. With a width of 211
// the rows no longer line up, so the face is lost. 65536 x 65536 is 2 to the 32nd, a product that
// wraps to 0 in 32 bits. Whatever the arguments, the worker must answer and not crash.
TEST_F(FaceFinding, TheWorkerAnswersWhenSizesAndBytesDisagree)
{
    const Bytes whole = bytesOf(photoWithPortraits(300, 352, {{0, 0, 300, 352}}));
    const struct {
        const char *width, *height;
        Bytes bytes;
        const char* answer;
    } cases[] = {
        {"300.5", "352.5", whole, "onDetectedFace"},
        {"300", "352", whole + Bytes(1001, 'x'), "onDetectedFace"},
        {"300", "500", whole.substr(0, whole.size() - 4001), "onDetectedFace"}, // the rest is black
        {"300", "352", "", "noFace"},
        {"211", "352", whole, "noFace"},
        {"-300", "-352", whole, "noFace"},
        {"65536", "65536", whole, "noFace"},
        {"1e300", "nan", whole, "noFace"},
        {"", "tall", whole, "noFace"},
    };
    for (const auto& c : cases) {
        ChildProgram worker({Worker, {c.width, c.height}, c.bytes, 60s});
        worker.send("detectFace");
        EXPECT_EQ(worker.receive(), c.answer) << c.width << " x " << c.height << ", " << c.bytes.size() << " bytes";
    }
}

TEST_F(FaceFinding, TheWorkerIgnoresATestRefusesOtherMessagesAndEndsWithItsInput)
{
    const std::pair<const char*, std::vector<std::string>> cases[] = {
        {R"(test\ndetectFace\n)", {"noFace", "exit 0"}},
        {R"(detectEyes\ndetectFace\n)", {"error FaceDetectorWorker: 리시브 메세지가 잘못했어", "exit 1"}},
    };
    for (const auto& [input, expected] : cases) {
        // The script's printf turns \n into line ends, and $? is the status of the last program in
        // the pipe, the worker. Its error output is merged so that the message can be compared
        // too.
        ChildProgram shell({script(R"(printf "$1" | "$2" 0 0 2>&1; echo exit $?)"), {input, Worker}, "", 60s});
        std::vector<std::string> lines;
        while (const auto line = shell.receive()) lines.push_back(*line);
        EXPECT_EQ(lines, expected);
    }
}

TEST_F(FaceFinding, TheGameSendsEveryOtherPixelAndWaitsForTheRectangle)
{
    Bitmap photo(5, 3, 0xFF999999);
    photo.draw(Bitmap(1, 1, 0xFF010203), {0, 0, 1, 1});
    photo.draw(Bitmap(1, 1, 0xFFA0B0C0), {2, 0, 1, 1});
    // The script reads the pixels to their end before it answers. FaceFinder must skip the
    // chatter, wait for a rectangle that comes later than its line, and not wait for the script to
    // exit.
    const Path worker = script(R"(read asked; echo $asked $1 $2 $(od -An -tx1 <&3) > "$0.heard"
        printf 'chatter\nonDetectedFace\n'; sleep 0.05; printf '\377\376\001\012\000\310\000\050'; sleep 60)");
    // The bytes are signed 16-bit numbers, high byte first: -2, 266, 200 and 40, each doubled.
    EXPECT_EQ((FaceFinder{worker, {}, 60s}.find(photo)), (Rect{-4, 532, 400, 80}));
    EXPECT_EQ(engine::readFile(worker.native() + ".heard"), "detectFace 2.5 1.5 ff 01 02 03 ff a0 b0 c0\n");
}

TEST_F(FaceFinding, AWorkerThatFailsFindsNoFace)
{
    // In turn: no such program, no permission to run, killed, silent, talking without end, a
    // rectangle cut short, and one with a width of -1. The endless talker shows that the time
    // limit covers the whole wait and does not start anew with each line.
    const Path workers[] = {folder / "missing",
                            folder.write("text", "no program"),
                            script("kill -KILL $$"),
                            script("sleep 60"),
                            script("yes"),
                            script(R"(printf 'onDetectedFace\n\0\1\0')"),
                            script(R"(printf 'onDetectedFace\n\0\1\0\1\377\377\0\1')")};
    const auto start = std::chrono::steady_clock::now();
    for (const Path& worker : workers) EXPECT_FALSE((FaceFinder{worker, {}, 200ms}.find(Bitmap(64, 64)))) << worker;
    EXPECT_LT(std::chrono::steady_clock::now() - start, 30s);
    // One line per failed worker, unlike a plain "noFace", which logs nothing.
    EXPECT_EQ(log.count("no answer"), int(std::size(workers)));
}

} // namespace
