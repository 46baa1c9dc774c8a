#pragma once
#include "tests/drive/report.h"
#include "tests/drive/screen.h"
#include <gmock/gmock.h>

// The whole game with its server, for a feature's test that needs a fixture or a look inside between the lines of a scenario:
//     play("home\nopen page 9");
//     EXPECT_EQ(screen::all<ModePanel>().size(), 4);
class PlayTest : public testing::Test {
protected:
    PlayTest()
    {
        const auto* test = testing::UnitTest::GetInstance()->current_test_info();
        scenario.shots = shotsFolder(concat(test->test_suite_name(), '.', test->name()));
    }
    void TearDown() override
    {
        attempt([this] { scenario.checkContent(); });
    }

    // A line that fails ends the test.
    void play(std::string_view lines)
    {
        attempt([&] { scenario.playLines(lines); });
    }

    Scenario scenario;
    Game& game = scenario.game;

private:
    void attempt(const std::function<void()>& action)
    {
        try {
            action();
        } catch (const Failure& failure) {
            throw std::runtime_error(report(scenario, failure));
        }
    }
};
