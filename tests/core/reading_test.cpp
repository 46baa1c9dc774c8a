/*
 * Checks how text from outside is turned into numbers, characters, Json and log lines. Malformed
 * input yields a fixed fallback, such as 0, U+FFFD or null, so callers need no error path.
 */
#include "engine/core/json.h"
#include "engine/core/log.h"
#include <gmock/gmock.h>

using namespace engine;

TEST(Strings, NumbersAreReadWhollyOrNotAtAll)
{
    // Blanks around a number are ignored and fractions cut towards zero, so -3.9 gives -3.
    // 4294967295 is 2^32 - 1 and wraps to -1, while 1e999 overflows a double and gives 0.
    const std::pair<const char*, int> cases[] = {{"12", 12}, {" -3.9 ", -3}, {"0xFF", 255}, {"1e3", 1000}, {"", 0},  {"12a", 0},
                                                 {"--1", 0}, {"inf", 0},     {"0x", 0},     {"1e999", 0},  {"+", 0}, {"4294967295", -1}};
    for (const auto& [text, whole] : cases) EXPECT_EQ(toInt(text), whole) << text;
    EXPECT_EQ(concat(3., ' ', 0.25, ' ', 1e15, ' ', -0., ' ', toNumber("x")), "3 0.25 1000000000000000 0 NaN");
}

TEST(Strings, BytesThatAreNotUtf8BecomeTheReplacementCharacter)
{
    EXPECT_EQ(encodeUtf8(decodeUtf8("aé한𝄞")), "aé한𝄞");
    // Each sequence yields one replacement, however many bytes it has: a stray continuation, an
    // overlong form, a surrogate, a cut-off character and an impossible byte.
    for (const char* bad : {"\x80", "\xC0\xAF", "\xED\xA0\x80", "\xE1\x80", "\xFF"}) EXPECT_EQ(decodeUtf8(bad), U"\uFFFD");
}

TEST(Json, IsReadTolerantly)
{
    const Json row = json::parse(R"({"gold":"120","no":9007199254740993,"id":7,"list":3,"none":null})");
    EXPECT_EQ(json::integer(row, "gold"), 120);
    // This is 2^53 + 1, which a double would round to ...992, so the value must not pass through
    // one.
    EXPECT_EQ(json::integer64(row, "no"), 9007199254740993);
    EXPECT_EQ(json::text(row, "id"), "7");
    EXPECT_TRUE(json::list(row, "list").empty());
    EXPECT_FALSE(json::has(row, "none") || json::has(json::field(row, "id"), "deeper"));
    EXPECT_TRUE(json::parse("<html>").is_null());
    // Well formed, but nested too deeply to be accepted.
    EXPECT_TRUE(json::parse(std::string(100'000, '[') + std::string(100'000, ']')).is_null());
}

TEST(Log, AMessageIsOneLineWhateverItHolds)
{
    const LogCapture log;
    // The line break becomes a blank, so the text after it cannot pass for an entry of its own.
    logWarning("AssetManager", "no file ", "a\nerror Forged: b");
    EXPECT_THAT(log.lines(), testing::ElementsAre("warning AssetManager: no file a error Forged: b"));
}
