/*
 * Feeds SRT text to parseSubtitles and compares the cues, then repeats it with damaged text.
 */
#include "engine/media/subtitles.h"
#include "tests/support/fuzz.h"

using namespace engine;

TEST(Subtitles, ReadsWhatEditorsWrite)
{
    // Times become seconds: 01:02:03,250 is 3600 + 120 + 3.25 = 3723.25. A cue with an unreadable
    // time line is dropped together with its text, while one without text stays, and a number or
    // an arrow within the text is kept as text.
    const std::pair<const char*, std::vector<SubtitleCue>> cases[] = {
        {"", {}},
        {"1\n00:00:01,500 --> 01:02:03,250\n등불\nof the harbour\n\n2\n00:00:00,000 --> 00:00:01,000\n1912\n",
         {{1.5, 3723.25, "등불\nof the harbour"}, {0, 1, "1912"}}},
        {"\xEF\xBB\xBF"
         "00:00:01,000 --> 00:00:02,000\r\nOne\r\nTwo\r\n\r\n\r\n",
         {{1, 2, "One\nTwo"}}},
        {"1\r0:0:1.5-->0:0:09 X1:40\rNo end of line", {{1.5, 9, "No end of line"}}},
        {"1\nsoon --> later\nLost\n\n2\n00:00:03,000 --> 00:00:04,000\nThis way --> out\n", {{3, 4, "This way --> out"}}},
        {"1\n00:00:01,000 --> 00:00:02,000\n\n2\n00:00:03,000 --> 00:0", {{1, 2, ""}}},
    };
    for (const auto& [srt, cues] : cases) EXPECT_EQ(parseSubtitles(srt), cues) << srt;
}

TEST(Subtitles, SurvivesDamagedFiles)
{
    fuzz("1\n00:00:01,500 --> 00:00:03,000\nWho is there?\nOnly the wind.\n\n2\n00:00:04,000 --> 00:00:05,000\n風だけ\n",
         [](const Bytes& srt) { parseSubtitles(srt); });
}
