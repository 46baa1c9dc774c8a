/*
 * Checks how photos are named and written: no photo may replace another, and a failed or killed
 * save may leave no picture behind. The fixture starts saves and files each result under the
 * photo's colour, so a test gives every photo its own colour and calls step() before it looks. Two
 * tests fork, to have a second game write to the same folder or to be killed in the middle of a
 * write.
 */
#include "game/camera/photo/photofile.h"
#include "tests/support/fulldisk.h"
#include "tests/support/looptest.h"
#include "tests/support/tempfolder.h"
#include <sys/wait.h>

using engine::Bitmap, engine::Path;
using namespace testing;
using namespace std::chrono_literals;

namespace {

// Year, day, hour, minute and second follow each other unpadded: 2016, 5, 9, 7, 3 gives 20165973.
// Different moments can therefore share a name, and a number from 2 upwards keeps them apart.
TEST(PhotoFileName, HasNoMonthAndNoZeros)
{
    const std::tm march{.tm_sec = 3, .tm_min = 7, .tm_hour = 9, .tm_mday = 5, .tm_mon = 2, .tm_year = 116};
    const std::tm november{.tm_sec = 59, .tm_min = 59, .tm_hour = 23, .tm_mday = 25, .tm_mon = 10, .tm_year = 116};
    EXPECT_EQ(photoFileName(march), "Morvane_20165973.png");
    EXPECT_EQ(photoFileName(november), "Morvane_201625235959.png");
    EXPECT_EQ(photoFileName(march, 2), "Morvane_20165973_2.png");
}

// TempFolder comes first among the bases, so it is destroyed last and the folder outlives the loop
// that writes to it.
class PhotoFile : protected TempFolder, public LoopTest {
protected:
    void save(uint32_t colour, const Path& folder)
    {
        savePhoto(make<Bitmap>(64, 36, colour), folder, {this, [this, colour](std::optional<Path> file) { saved[colour] = file; }});
    }

    std::map<uint32_t, std::optional<Path>> saved;
};

TEST_F(PhotoFile, ManyInOneSecondReplaceNeitherEachOtherNorAnOlderOne)
{
    save(0xFF000000, path / "DCIM");
    step();
    for (uint32_t shade = 1; shade < 12; ++shade) save(0xFF000000 + shade, path / "DCIM");
    step();

    ASSERT_THAT(saved, SizeIs(12));
    // The last pixel is compared, so the file must be complete and must hold its own photo.
    for (const auto& [colour, file] : saved)
        EXPECT_EQ(engine::decodePicture(engine::readFile(file.value()).value())->pixel(63, 35), colour);
    const std::string first = saved.begin()->second->stem();
    EXPECT_THAT(engine::listFiles(path), AllOf(SizeIs(12), Contains(path / "DCIM" / (first + "_12.png"))));
}

TEST_F(PhotoFile, AFailureIsToldAndLeavesNoFile)
{
    engine::LogCapture log;
    save(1, write("Pictures", "a file where the folder should be"));
    step();
    {
        FullDisk full(20);
        save(2, path / "DCIM");
        // Inside the braces, so that the save is carried out while the limit on writing holds.
        step();
    }
    EXPECT_THAT(saved, ElementsAre(Pair(1, std::nullopt), Pair(2, std::nullopt)));
    EXPECT_TRUE(std::filesystem::is_empty(path / "DCIM"));
}

TEST_F(PhotoFile, TwoCopiesOfTheGameKeepEachOthersPhotosOfOneSecond)
{
    constexpr int Each = 20;
    const pid_t other = fork();
    for (uint32_t shade = 0; shade < Each; ++shade) save(shade, path);
    step();
    // Leaves without destructors, since the child's copy of the fixture would otherwise delete the
    // folder the parent still uses.
    if (other == 0) _exit(0);
    waitpid(other, nullptr, 0);
    EXPECT_THAT(engine::listFiles(path), SizeIs(2 * Each));
}

TEST_F(PhotoFile, AKilledSaveLeavesNoPictureAndALaterOneTidiesUpAfterItAlone)
{
    // Sees names with a leading dot too, which listFiles leaves out.
    const auto entries = [this] {
        std::set<std::string> names;
        for (const auto& entry : std::filesystem::directory_iterator(path)) names.insert(entry.path().filename());
        return names;
    };
    const std::set<std::string> strangers{".unfinished-letter", ".morvane-unfinished-poem"};
    for (const std::string& name : strangers) write(name, "the player's own");
    const pid_t killed = fork();
    if (killed == 0) {
        const FullDisk full(20);
        // SIGXFSZ arrives when a write passes the size limit. Turning it into SIGKILL ends the
        // process on the spot, with no chance to tidy up.
        std::signal(SIGXFSZ, [](int) { raise(SIGKILL); }); // in the middle of the write
        save(1, path);
        step();
        _exit(0);
    }
    waitpid(killed, nullptr, 0);
    EXPECT_THAT(engine::listFiles(path), IsEmpty());
    // The two strangers and the unfinished file of the killed save.
    EXPECT_THAT(entries(), SizeIs(3));

    // All are made an hour old, so the strangers are spared for their names and not for their age.
    for (const std::string& name : entries()) last_write_time(path / name, std::filesystem::file_time_type::clock::now() - 1h);
    save(2, path);
    step();
    EXPECT_THAT(engine::listFiles(path), ElementsAre(saved[2]));
    auto left = entries();
    left.erase(saved[2]->filename());
    EXPECT_EQ(left, strangers);
}

} // namespace
