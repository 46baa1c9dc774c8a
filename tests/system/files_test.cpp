/*
 * Tests file access and the records kept on top of it, in a temporary folder that serves as the
 * game's storage. A restart is played by renewing the service, and a full disk by a limit on file
 * size. Most checks come in pairs: what this run sees, and what is on the disk for the next one.
 * Counting the folder's entries shows whether a write left anything behind.
 */
#include "engine/system/records.h"
#include "tests/support/environment.h"
#include "tests/support/fulldisk.h"
#include "tests/support/fuzz.h"
#include "tests/support/looptest.h"
#include "tests/support/tempfolder.h"
#include <sys/wait.h>

using namespace engine;
using namespace std::string_literals;
using testing::ElementsAre;
namespace fs = std::filesystem;

// TempFolder is the first base, so the folder exists before the services start and goes only after
// they have ended.
class FilesTest : protected TempFolder, public LoopTest {
protected:
    FilesTest() { Services::start<Files>(path / "app", path); }

    static Records& records() { return Records::getInstance(); }
    // Fresh Records have nothing in memory, so what they load comes from the disk.
    static Records& recordsOfNextRun()
    {
        Services::renew<Records>();
        return records();
    }
    // Counts hidden entries too, which listFiles leaves out, so an unfinished file shows up here.
    long entries() const { return std::distance(fs::directory_iterator(path), {}); }
};

TEST_F(FilesTest, NamesFromOutsideNeverLeaveTheirFolder)
{
    // Odd names are refused, not tidied: "a//b" would stay inside the folder and is still turned
    // down.
    for (const auto& name : {""s, "/etc/passwd"s, ".."s, "../a"s, "a/../../b"s, "a/.."s, "."s, "a/"s, "a//b"s, "a\\b"s, "C:a"s, "a\0b"s})
        EXPECT_EQ(resolveName("assets", name), std::nullopt) << name;
    // The first is longer than the 255 bytes that a single name may have. The second has short
    // parts but 5003 bytes in all, beyond the 4096 of a path.
    for (const auto& name : {std::string(300, 'a'), "a/" + replaceAll(std::string(2500, 'a'), "a", "a/") + "a"})
        EXPECT_EQ(resolveName("assets", name), std::nullopt) << "too long";
    for (const std::string name : {"a", "textures/1x/menu ui.atf", "a..b/..c", "등불.png"})
        EXPECT_EQ(resolveName("assets", name), "assets/" + name);

    fuzz("textures/../1x/./menu/../../a.png", [](const Bytes& name) {
        // A damaged name may be refused or accepted; if accepted, it must still lie below the
        // folder once its dots are worked out.
        if (const auto place = resolveName("/assets", name)) EXPECT_TRUE(place->lexically_normal().native().starts_with("/assets/"));
    });
}

TEST_F(FilesTest, ReadsAndListsWhatWasWritten)
{
    const Path second = write("b/deep/empty", ""), first = write("a", "one\0two"s);
    write("b/.hidden", "x");
    EXPECT_EQ(readFile(first), "one\0two"s);
    EXPECT_EQ(readFile(second), "");
    // The list is sorted, whatever the order of writing, and goes into subfolders. A file given in
    // place of a folder lists itself.
    EXPECT_THAT(listFiles(path), ElementsAre(first, second));
    EXPECT_THAT(listFiles(first), ElementsAre(first));

    EXPECT_FALSE(readFile(path / "b") || fileExists(path / "b") || removeFile(path / "b"));
    // Removing a file that is already gone counts as success.
    EXPECT_TRUE(removeFile(first) && removeFile(first));
    EXPECT_FALSE(readFile(first) || fileExists(first));
    EXPECT_THAT(listFiles(first), ElementsAre());
}

TEST_F(FilesTest, AFailedWriteKeepsTheOldFileAndLeavesNothingBehind)
{
    const Path file = write("file", "old");
    const LogCapture log;
    // Empty until the callback comes, which tells "failed" from "never answered".
    std::optional<bool> written;
    {
        const FullDisk full(100);
        EXPECT_FALSE(writeFile(file, Bytes(1000, 'n')));
        writeFileInBackground(file, Bytes(1000, 'n'), {this, [&](bool ok) { written = ok; }});
        // Must happen while the disk is still full, so that the background write meets the limit
        // as well.
        step();
    }
    EXPECT_EQ(written, false);
    EXPECT_FALSE(writeFile(file / "below", "a file is in the way"));
    EXPECT_EQ(readFile(file), "old");
    EXPECT_EQ(entries(), 1);
    // One each for the direct write, the one in the background and the one below a file.
    EXPECT_EQ(log.count("cannot write"), 3);
}

TEST_F(FilesTest, AKilledWriterLeavesAWholeFileAndTheNextRunTidiesUp)
{
    const Path file = write("file", "old");
    // A process of its own does the writing, since SIGKILL leaves no chance to clean up. Should
    // the write return after all, _exit skips the destructors, which would delete the parent's
    // folder.
    const pid_t writer = fork();
    if (writer == 0) {
        const FullDisk full(100);
        // Has to follow FullDisk, which sets the signal to be ignored. The write passes byte 100,
        // the signal arrives and the process dies there.
        std::signal(SIGXFSZ, [](int) { raise(SIGKILL); }); // in the middle of the write
        _exit(writeFile(file, Bytes(1000, 'n')));
    }
    waitpid(writer, nullptr, 0);
    EXPECT_EQ(readFile(file), "old");
    // The old file and the unfinished one beside it.
    EXPECT_EQ(entries(), 2);

    // The order matters: Files that find the storage taken leave unfinished files alone, so the
    // former ones must let go before the new ones start.
    Services::renew<Files>();
    step(); // the former run lets go of the storage
    Services::start<Files>(path / "app", path);
    EXPECT_EQ(entries(), 1);
}

TEST_F(FilesTest, WorksInTheBackground)
{
    std::optional<Bytes> read;
    writeFileInBackground(path / "a/b", "content",
                          {this, [&](bool ok) {
                               EXPECT_TRUE(ok);
                               readFileInBackground(path / "a/b", {this, [&](std::optional<Bytes> bytes) { read = bytes; }});
                           }});
    // One step delivers the write's callback, which starts the reading; the second delivers the
    // bytes.
    step(2);
    EXPECT_EQ(read, "content");
}

TEST_F(FilesTest, RecordsOfAnyKeyOutliveTheRunAndOnlyTheirOwnerReadsThem)
{
    // Keys that cannot serve as file names as they stand: empty, climbing out, with a slash or a
    // line break, or too long. The first two differ only in case and must not share a file.
    const std::vector<std::string> keys{"userdata", "userData", "", "../../up", "a/b", "공지\n", std::string(5000, 'k')};
    const auto fieldsOf = [](const std::string& key) { return Json{{"key", key}, {"rank", {{"rewards", {1, 2.5, true}}}}}; };
    for (const auto& key : keys) EXPECT_TRUE(records().save(key, fieldsOf(key)));
    for (const auto& key : keys) EXPECT_EQ(recordsOfNextRun().load(key), fieldsOf(key));

    EXPECT_EQ(listFiles(path / "records").size(), keys.size());
    // Compares the whole set of permissions, so any right for group or others fails.
    for (const Path& file : listFiles(path)) EXPECT_EQ(fs::status(file).permissions(), fs::perms::owner_read | fs::perms::owner_write);

    EXPECT_TRUE(records().remove("userdata"));
    EXPECT_EQ(records().load("userdata"), Json::object());
    // Asks a new run too, as a removal from memory alone would let the record return.
    EXPECT_EQ(recordsOfNextRun().load("userdata"), Json::object());
}

TEST_F(FilesTest, ARecordThatTheDiskRefusesHoldsForThisRunOnly)
{
    const LogCapture log;
    records().save("login", {{"token", "old"}});
    {
        // Four bytes are too few for the record, so the new token stays in memory while the file
        // keeps the old one.
        const FullDisk full(4);
        EXPECT_FALSE(records().save("login", {{"token", "secret"}}));
    }
    EXPECT_EQ(json::text(records().load("login"), "token"), "secret");
    EXPECT_EQ(json::text(recordsOfNextRun().load("login"), "token"), "old");
    // The message about the failed write must not quote what was to be saved.
    EXPECT_EQ(log.count("secret"), 0);
}

TEST_F(FilesTest, ADamagedRecordIsOneLineAndStartsEmpty)
{
    records().save("login", {{"token", "secret"}, {"list", {1, {{"a", 2}}}}});
    const Path file = listFiles(path).at(0);
    const Bytes good = *readFile(file);
    // Without its last byte the record no longer parses.
    writeFile(file, good.substr(0, good.size() - 1));

    const LogCapture log;
    EXPECT_EQ(recordsOfNextRun().load("login"), Json::object());
    // A second load in the same run must not report the damage again.
    records().load("login");
    EXPECT_THAT(log.lines(), ElementsAre(testing::HasSubstr("\"login\" is damaged")));

    fuzz(good, [&](const Bytes& bad) {
        writeFile(file, bad);
        EXPECT_TRUE(recordsOfNextRun().load("login").is_object());
    });
}

TEST(Storage, ASecondCopyOfTheGameFindsItTakenAndLeavesTheFirstOnesDownloadsAlone)
{
    const TempFolder storage;
    // Held in an optional so that reset can give up the storage in the middle of the test.
    std::optional<engine::Files> first(std::in_place, "", storage.path);
    // Start-up tidies away unfinished files, but this one belongs to a download that the first
    // copy may still be writing.
    const engine::Path underWay = storage.write("assets/.unfinished-123456", "half");
    EXPECT_FALSE(first->storageIsTaken());
    EXPECT_TRUE(engine::Files("", storage.path).storageIsTaken());
    EXPECT_TRUE(engine::fileExists(underWay));
    first.reset();
    EXPECT_FALSE(engine::Files("", storage.path).storageIsTaken());
}

TEST(Storage, PhotosGoToTheUsersHomeButNeverATests)
{
    const TempFolder storage;
    const Variable stored("MORVANE_STORAGE", storage.path.c_str()), home("HOME", "/home/wren"), unnamed("MORVANE_USER", nullptr);
    EXPECT_EQ(engine::Files().user, "/home/wren");
    // Given a storage folder, the user's folder lies inside it and HOME is not used.
    EXPECT_EQ(engine::Files("", storage.path).user, storage / "user");
    // A named folder goes before HOME.
    const Variable named("MORVANE_USER", "/elsewhere");
    EXPECT_EQ(engine::Files().user, "/elsewhere");
}
