/*
 * Turns an entry of the motion list into timeline keys. The constructor keeps the formulas as
 * text, and keys works them out at each step with the amount and phase set by then.
 */
#include "motions.h"

#include "formula.h"

#include <algorithm>
#include <cmath>

Motion::Motion(const std::string& kind, const std::string& name)
{
    static const auto all = readEntries("content/motions.txt");
    // The space keeps a name from matching a longer one that begins alike.
    const auto entry = std::ranges::find_if(all, [&](auto& entry) { return entry.section == kind && entry.text.starts_with(name + ' '); });
    if (entry == all.end()) throw Mistake("motions.txt has no " + name + " in [" + kind + "]");

    Phrase phrase(entry->text);
    seconds = phrase.take("seconds", 1);
    pivot = phrase.settings.contains("pivot") ? phrase.take("pivot") : "middle";
    for (const auto number : {"x", "y", "rotation", "skew", "scaleX", "scaleY", "alpha"})
        if (phrase.settings.contains(number)) formulas_[number] = phrase.take(number);
    phrase.finish();
}

nlohmann::json Motion::keys(double length) const
{
    // A length of 10 at 3 seconds a run gives 3 runs, each stretched to 3.33 seconds.
    const int runs = std::max(1l, std::lround(length / seconds));
    // One key for every two frames, within limits: 1 second gives 15 steps, 3 seconds give 36
    // instead of 45.
    const int steps = std::clamp<int>(seconds * frameRate / 2, 12, 36);

    auto keys = nlohmann::json::array();
    for (int run = 0; run < runs; ++run)
        for (int step = 0; step <= steps; ++step) {
            // The phase wraps around past 1: share 0.9 with phase 0.25 gives 0.15.
            const double share = double(step) / steps, t = share + phase > 1 ? share + phase - 1 : share + phase;
            nlohmann::json key{{"frame", toNumber(toText((run + share) / runs * length * frameRate))}};
            for (const auto& [number, formula] : formulas_)
                key[number] = toNumber(fillIn(formula, {{"t", toText(t)}, {"a", toText(amount)}}));
            keys.push_back(key);
        }
    return keys;
}
