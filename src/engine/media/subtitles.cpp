/*
 * Goes through SRT text line by line. A timing line opens a cue, the lines below it become its
 * text, and an empty line closes it. Cue numbers drop out because they stand where no cue is open.
 */
#include "engine/media/subtitles.h"
#include <cstdio>
#include <optional>

namespace engine {
namespace {

// "00:01:02,500", also with a point; whatever follows it is left alone.
std::optional<double> readTime(const std::string& text)
{
    unsigned hours, minutes, seconds;
    char fraction[4] = "";
    if (std::sscanf(text.c_str(), "%4u:%2u:%2u%*1[,.]%3[0-9]", &hours, &minutes, &seconds, fraction) < 3) return {};
    // "00:01:02,5" gives 62 + 0.50. The added zero leaves a digit after the point when the
    // fraction is missing.
    return hours * 3600. + minutes * 60. + seconds + toNumber(concat("0.", fraction, "0"));
}

std::optional<SubtitleCue> readTiming(std::string_view line)
{
    const auto halves = split(line, "-->");
    if (halves.size() != 2) return {};
    const auto start = readTime(halves[0]), end = readTime(halves[1]);
    if (!start || !end) return {};
    return SubtitleCue{*start, *end};
}

} // namespace

std::vector<SubtitleCue> parseSubtitles(std::string_view srt)
{
    constexpr std::string_view byteOrderMark = "\xEF\xBB\xBF";
    if (srt.starts_with(byteOrderMark)) srt.remove_prefix(byteOrderMark.size());

    std::vector<SubtitleCue> cues;
    bool inCue = false;
    // "\r\n" is replaced first. Otherwise it would turn into two breaks, and the empty line
    // between them would close each cue right after its timing.
    for (const auto& raw : split(replaceAll(replaceAll(std::string(srt), "\r\n", "\n"), "\r", "\n"), "\n")) {
        const auto line = trim(raw);
        if (const auto cue = readTiming(line)) {
            cues.push_back(*cue);
            inCue = true;
        } else if (line.empty()) {
            inCue = false;
        } else if (inCue) {
            std::string& text = cues.back().text;
            text += concat(text.empty() ? "" : "\n", line);
        }
    }
    return cues;
}

} // namespace engine
