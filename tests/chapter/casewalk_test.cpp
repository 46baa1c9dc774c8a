/*
 * Runs CaseWalk on small cases written as rules and compares the problems, costs and solutions
 * that it reports. problemsOf() puts the rules of a test into a common frame, walks them with each
 * kind of card and returns the problems in one list, while the reports stay in the fixture for a
 * closer look.
 */
#include "tests/chapter/casewalk.h"
#include "tests/chapter/rulestest.h"

using testing::ElementsAre, testing::HasSubstr, testing::IsEmpty;

// The walk itself, on cases whose faults are known.
class Walk : public RulesTest {
protected:
    // A rule that wins leaves the end to one above the others, so that it comes back after a refusal.
    std::vector<std::string> problemsOf(std::vector<std::string> written)
    {
        // The replacing has to come before the insertion, or the added rule that ends the case
        // would be rewritten too. The two added rules stand first, so the first rule of a test is
        // number 3 in a message.
        for (std::string& rule : written) rule = engine::replaceAll(rule, "8!0", "6!solved;2;1");
        written.insert(written.begin(), {"5! > 2!hall", "1!solved;2;1 > 8!0"});
        load(written);
        CaseWalk walk(chapter, rules, {{"hall", {{"pip"}, {"door"}, {"K01", true}}}, {"yard", {{"chest"}, {"well"}}}});
        reports = walk.walkAll();
        std::vector<std::string> problems;
        for (const auto& report : reports) problems.insert(problems.end(), report.problems.begin(), report.problems.end());
        return problems;
    }

    std::vector<CaseWalk::Report> reports;
};

TEST_F(Walk, FindsTheCheapestSolution)
{
    EXPECT_THAT(problemsOf({
                    "3!pip > 8!0",
                    "3!nobody > 9!0 0!who",
                    "0!pip 1!oil;2;0 > 6!oil;2;1 13!oil;0",
                    "0!well 1!wick;2;0 > 6!wick;2;1 13!wick;0",
                    "0!chest 1!luck;2;3 1!wick;2;0 > 6!wick;2;1 13!wick;0",
                    "0!chest > 6!luck;3;4",
                    "0!chest 8!light;0 > 8!0", // hidden by the one before
                    "0!well 8!light;0 > 0!lead",
                }),
                ElementsAre(HasSubstr("rule 9, \"0!chest 8!light;0 > 6!solved;2;1\", never fires")));
    EXPECT_EQ(reports[0].cost, 1 + 3 + 1 + 1 + 5);
    // No rule names the door, so a tap on it comes back to the same stop and yet costs points.
    EXPECT_EQ(reports[0].waste, "chapter T\ntap object door\n");
    for (const auto lines :
         {"chapter T\ntap object pip\n", "dice 3\ntap object chest\n", "mix oil wick\nuse light\n", "well\nanswer pip\n"})
        EXPECT_THAT(reports[0].solution, HasSubstr(lines));
}

TEST_F(Walk, NamesTheShortestWayIntoEachKindOfTrouble)
{
    const std::string stuck = "the case can no longer be solved after\nchapter T\n", endless = "the cues never end after\nchapter T\n",
                      lost = "a refused end does not come back after\nchapter T\ntap object door\n"
                             "server code -9 next on ingame/end\nread\npress ok_button\npress ok_button\n";
    // Each case must give exactly one problem, and EndsWith allows for the card described in front
    // of it. The case with K01 is stuck from the start, since a way through a keycut does not
    // count.
    const std::pair<std::vector<std::string>, std::string> cases[]{
        {{"0!door 1!shut;2;0 > 8!0", "0!well > 6!shut;2;1"}, stuck + "go yard\ntap object well\n"},
        {{"0!door 1!n;1;2 > 8!0", "0!pip > 6!n;0;1"}, stuck + "tap object pip\ntap object pip\n"},
        {{"0!door 1!n;3;3 > 8!0", "0!pip 1!n;2;0 > 6!n;3;6"}, stuck + "dice 3\ntap object pip\n"},
        {{"0!door 1!n;2;0 > 8!0", "0!pip 1!n;2;0 > 0!quick", "9!late > 6!n;2;1"}, stuck + "tap object pip\nanswer nothing\n"},
        {{"0!door 8!oil;2 > 8!0", "4!hall 1!n;2;0 > 6!n;2;1 13!oil;0 13!wick;0"}, stuck + "mix oil wick\n"},
        {{"0!K01 > 8!0"}, stuck},
        {{"0!door 7!2;0 > 8!0"}, "weak sense: " + stuck},
        {{"0!door 2!4;1 > 8!0"}, "playing 4: " + stuck},
        {{"0!door > 8!0", "0!pip > 7!FAIL"}, stuck + "tap object pip\n"},
        // The continue comes back to the choice, with no way back for the key.
        {{"3!pip 1!key;2;1 > 8!0", "1!asked;2;1 > 8!1", "0!pip > 6!key;2;1", "0!door > 6!asked;2;1 0!who"}, stuck + "tap object door\n"},
        {{"0!door > 8!0", "4!yard > 0!a"}, endless + "go yard\n"},
        {{"0!door > 8!0", "4!yard > 14!drip"}, endless + "go yard\n"},
        {{"0!door > 8!0", "0!pip > 0!round"}, endless + "tap object pip\n"},
        {{"0!door > 7!CLEAR", "0!chest > 8!0"}, lost + "tap object pip\n"},
    };
    for (const auto& [written, problem] : cases)
        EXPECT_THAT(problemsOf(written), ElementsAre(testing::EndsWith(problem))) << written.back();
}

// An empty list also means that each case can be solved without a continue, as findCheapest()
// would report the opposite.
TEST_F(Walk, GoesOnFromTheContinue)
{
    EXPECT_THAT(problemsOf({"3!pip > 8!0", "3!nobody > 6!dead;2;1 8!1", "0!door 1!dead;2;0 > 0!who"}), IsEmpty());
    EXPECT_THAT(problemsOf({"0!well > 8!0", "0!pip > 8!1"}), IsEmpty());
}

// In the last case the walk forgets `met` when the player turns from pip to the well, so the last
// rule does not fire at first. walkAll() then takes the mark from `met` and walks again.
TEST_F(Walk, SmallTalkDoesNotMultiplyTheStates)
{
    std::vector<std::string> written{"0!door > 8!0"};
    for (const std::string thing : {"pip", "chest", "well"})
        for (int times = 0; times < 6; ++times)
            written.push_back(concat("0!", thing, " 1!", thing, ";2;", times, " > 6!", thing, ";0;1 0!a"));
    EXPECT_THAT(problemsOf(written), IsEmpty());
    // Each counter is compared with 0 to 5 and so has seven values that matter, 0 to 6. Remembered
    // together, the three would allow 7 * 7 * 7 = 343 combinations.
    EXPECT_LT(reports[0].states, 40);

    // Unless a rule remembers it from long before.
    EXPECT_THAT(problemsOf({"0!door > 8!0", "0!well > 6!wet;2;1", "0!pip 1!wet;2;0 > 6!met;2;1", "0!pip 1!met;2;1 > 0!a"}), IsEmpty());
}
