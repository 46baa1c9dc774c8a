/*
 * Tests ChildProgram with real shells: a script plays the child, and the test talks to it through
 * send, receive and receiveBytes. The fixture's shell builds the start data and ties it to one
 * stop source. Time is checked against 30 s, half the default limit, so a wait that merely runs
 * into that limit counts as a failure.
 */
#include "engine/core/log.h"
#include "engine/system/childprogram.h"
#include <fcntl.h>
#include <gmock/gmock.h>
#include <sys/wait.h>
#include <thread>

using namespace engine;
using namespace std::chrono_literals;

namespace {

class Child : public testing::Test {
protected:
    // With no child at all waitpid returns -1. A running one would give 0, one that ended but was
    // not reaped its id.
    void TearDown() override { EXPECT_EQ(waitpid(-1, nullptr, WNOHANG), -1) << "a process is left"; }

    ChildProgram::Start shell(const std::string& script, std::chrono::milliseconds limit = 60s)
    {
        // Scripts find the shared bytes at descriptor 3.
        return {"/bin/sh", {"-c", script}, "shared bytes\n", limit, giveUp.get_token()};
    }
    auto elapsed() const { return std::chrono::steady_clock::now() - start; }

    std::stop_source giveUp;
    const std::chrono::steady_clock::time_point start = std::chrono::steady_clock::now();
};

TEST_F(Child, LinesAndBytesArriveHoweverTheyAreCut)
{
    // The pauses cut the output inside a line and inside the three bytes: "hel" + "lo Corin\n",
    // then "\n\0" + "x".
    ChildProgram child(shell(R"(read name; printf 'hel'; sleep 0.05; printf 'lo %s\n\n\0' "$name"; sleep 0.05; printf 'x'; cat <&3)"));
    EXPECT_TRUE(child.send("Corin"));
    EXPECT_EQ(child.receive(), "hello Corin");
    EXPECT_EQ(child.receiveBytes(3), Bytes("\n\0x", 3));
    EXPECT_EQ(child.receive(), "shared bytes");
    EXPECT_EQ(child.receive(), std::nullopt);
}

TEST_F(Child, GetsNoOtherFileOfTheGame)
{
    // F_DUPFD takes the first free number from 77 on and leaves close-on-exec off, so the child
    // would inherit it by default.
    const int careless = fcntl(STDERR_FILENO, F_DUPFD, 77);
    ChildProgram child(shell(concat("test -e /proc/self/fd/", careless, " && echo open || echo closed")));
    EXPECT_EQ(child.receive(), "closed");
    close(careless);
}

TEST_F(Child, OneThatIsMissingOrDeadIsNotWaitedFor)
{
    LogCapture log;
    // The first two never start, as the count of 2 below shows; a bare "sh" is not searched for.
    // The last one's unfinished line is not handed out.
    for (const auto& how : {ChildProgram::Start{"/no/such/program", {}, "", 60s}, ChildProgram::Start{"sh", {}, "", 60s}, shell("exit 1"),
                            shell("printf 'half a li'; kill -KILL $$")}) {
        ChildProgram child(how);
        EXPECT_EQ(child.receive(), std::nullopt);
        EXPECT_FALSE(child.send("anybody there?"));
    }
    EXPECT_EQ(log.count("cannot start"), 2);
    EXPECT_LT(elapsed(), 30s);
}

TEST_F(Child, TheTimeLimitHoldsWhateverItDoes)
{
    for (const auto* script : {"sleep 60", "yes", "cat /dev/zero"}) {
        ChildProgram child(shell(script, 100ms));
        // 4 MiB is more than a pipe holds, so sending blocks until the limit.
        EXPECT_FALSE(child.send(std::string(1 << 22, 'x'))) << "it reads nothing";
        ChildProgram talker(shell(script, 100ms));
        while (talker.receive()) {
        }
    }
    EXPECT_LT(elapsed(), 30s);
}

TEST_F(Child, AnotherThreadMayEndTheWaitingAndItsOwnChildrenGoWithIt)
{
    Path grandchild;
    {
        ChildProgram child(shell("sleep 60 & echo $!; wait"));
        // A dead process that nobody has reaped keeps its folder in /proc, but its "exe" no longer
        // resolves.
        grandchild = Path("/proc") / child.receive().value() / "exe";
        ASSERT_TRUE(fileExists(grandchild));
        const std::jthread other([this] {
            std::this_thread::sleep_for(50ms);
            giveUp.request_stop();
        });
        EXPECT_EQ(child.receive(), std::nullopt);
    }
    while (fileExists(grandchild) && elapsed() < 30s) std::this_thread::sleep_for(1ms);
    EXPECT_LT(elapsed(), 30s);
}

} // namespace
