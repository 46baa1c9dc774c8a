/*
 * Makes films out of still pictures that zoom slowly and fade into each other, with one sound and
 * with subtitles. packMovie reads an entry into shots and subtitle texts and adds the products;
 * nothing is filmed until a product's recipe runs. Then shoot hands writeFilm two functions, one
 * for frames and one for samples, and drawShot places each picture in the frame.
 */
#include "movies.h"

#include "canvas.h"
#include "film.h"
#include "formula.h"
#include "synth.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr int width = 1280, height = 720, frameRate = 24; // the opening is shown at its own size
constexpr double fade = 1;                                // seconds in which one shot gives way to the next, or to black

// A shot starts where the one before it ends; the picture is kept as a recipe, so its file is only
// needed when filming.
struct Shot {
    Recipe picture;
    double start, seconds;
    double zoom, x, y;
};

void drawShot(Canvas& frame, const Shot& shot, const Canvas& picture, double time)
{
    const double elapsed = time - shot.start;
    // A shot stays for the length of a fade after its time is up, so that the next one has
    // something to fade in over.
    if (elapsed < 0 || elapsed > shot.seconds + fade) return;
    // At first the picture is as wide as the frame, and after shot.seconds it is zoom times that.
    // During the fade that follows, lerp runs on past 1, so the movement does not halt.
    const double scale = std::lerp(1.0, shot.zoom, elapsed / shot.seconds) * width / picture.width();
    // x and y share out the overhang, which is negative: at scale 1.1 of a 1280 wide picture it is
    // -128, so x = 0.5 starts at -64 and centres it.
    frame.draw(picture, (width - picture.width() * scale) * shot.x, (height - picture.height() * scale) * shot.y, scale,
               std::min(1.0, elapsed / fade));
}

void shoot(const std::vector<Shot>& shots, const Entry& sound, const fs::path& file)
{
    // Needs at least one shot, which packMovie makes sure of.
    const double seconds = shots.back().start + shots.back().seconds;
    const auto fadeOut = [&](double time) { return std::clamp((seconds - time) / fade, 0.0, 1.0); };
    const Samples samples = synthesise(sound);
    std::vector<Canvas> pictures;
    for (const auto& shot : shots) pictures.emplace_back(shot.picture.file());

    // One frame serves for the whole film, and the functions below refer to it and to the other
    // locals, so they may only be called until writeFilm returns.
    Canvas frame(width, height);
    const auto picture = [&](double time, std::span<uint8_t> rgba) {
        frame.fill(0, 0, 0);
        // Later shots must be drawn over earlier ones, since it is the newer one whose opacity
        // rises.
        for (size_t i = 0; i < shots.size(); ++i) drawShot(frame, shots[i], pictures[i], time);
        frame.fill(0, 0, 0, 1 - fadeOut(time));
        frame.copyTo(rgba);
    };
    const auto sample = [&](double time) -> float {
        const size_t i = std::lround(time * sampleRate);
        // Mixes both channels into one, and gives silence once the sound is over.
        return i < samples[0].size() ? (samples[0][i] + samples[1][i]) / 2 * fadeOut(time) : 0;
    };
    writeFilm({width, height, frameRate, seconds, picture, sample}, file);
}

std::string subtitleTime(const std::string& seconds)
{
    // Rounding to whole milliseconds first lets the carry work: 59.9996 becomes 00:01:00,000.
    const int ms = std::lround(toNumber(seconds) * 1000);
    char text[32];
    std::snprintf(text, sizeof text, "%02d:%02d:%02d,%03d", ms / 3600000, ms / 60000 % 60, ms / 1000 % 60, ms % 1000);
    return text;
}

void packMovie(const Entry& entry, const Pictures& pictures, const Sounds& sounds, Products& products)
{
    Phrase movie(entry.text);
    const auto sound = sounds.find(movie.take("sound"));
    if (sound == sounds.end()) throw Mistake("there is no sound of that name");
    movie.finish();

    // Collects what decides the film's bytes: the sound, the shot lines and their pictures.
    // Subtitles stay out, so a new wording does not film it again.
    std::string ingredients = "film 2\n" + ingredientsOf(sound->second);
    std::vector<Shot> shots;
    std::map<std::string, std::string> subtitles;
    int said = 0;
    for (const auto& line : entry.more)
        attempt(line.where, [&] {
            Phrase phrase(line.text);
            const auto& words = phrase.words;
            if (words.size() == 3 && words[0] == "shot") {
                const auto picture = std::ranges::find(pictures, words[1], &Picture::name);
                if (picture == pictures.end()) throw Mistake("there is no picture " + words[1]);
                const double start = shots.empty() ? 0 : shots.back().start + shots.back().seconds;
                shots.push_back(
                    {picture->png, start, toNumber(words[2]), phrase.take("zoom", 1.1), phrase.take("x", .5), phrase.take("y", .5)});
                ingredients += '\n' + line.text + picture->png.ingredients;
            } else if (words.size() == 3 && words[0] == "say") {
                const std::string head = toText(++said) + '\n' + subtitleTime(words[1]) + " --> " + subtitleTime(words[2]) + '\n';
                for (const auto& language : languages)
                    subtitles[language] += head + replaceAll(phrase.take(language), "\\n", "\n") + "\n\n";
            } else {
                throw Mistake("a film is made of \"shot <picture> <seconds>\" and \"say <from> <to>\"");
            }
            phrase.finish();
        });
    if (shots.empty()) throw Mistake("the film has no shots");

    const std::string path = placeNamed(entry.section) + movie.words.at(0);
    // The shots are copied, but sound points into sounds, which must outlive the making of the
    // products.
    products.push_back(
        {path + ".mp4", entry.where, {ingredients, [shots, sound](const fs::path& file) { shoot(shots, sound->second, file); }}});
    for (const auto& [language, text] : subtitles) products.push_back({path + '_' + language + ".srt", entry.where, Recipe::of(text)});
}

} // namespace

void packMovies(const Pictures& pictures, const Sounds& sounds, Products& products)
{
    for (const auto& entry : readEntriesBelow("content/films")) attempt(entry.where, [&] { packMovie(entry, pictures, sounds, products); });
}
