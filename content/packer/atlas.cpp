/*
 * Packs the visible parts of pictures on one page and gives a recipe that draws it. The
 * constructor stacks the pictures in two orders on every page width from 256 to 2048 in steps of
 * 64, and keeps the spots of the smallest area. Descriptions and page are both made from these
 * spots, so they agree.
 */
#include "atlas.h"

#include "canvas.h"

#include <algorithm>
#include <climits>

namespace {

constexpr int largestPage = 2048;
constexpr int bleed = 2; // each picture's edge is repeated this far, so that filtering never picks up a neighbour

// Lets each picture in turn drop to the lowest free spot on a page of that width. Gives the width and the height that are used.
std::pair<int, int> stack(std::vector<Atlas::Spot>& spots, int pageWidth)
{
    // How far down each pixel column of the page is taken.
    std::vector<int> skyline(pageWidth);
    int width = 0;
    for (auto& spot : spots) {
        const int across = spot.picture.seen.width + 2 * bleed;
        int left = 0, top = INT_MAX;
        for (int x = 0; x + across <= pageWidth; ++x) {
            // A column no higher up than the best spot cannot beat it. One level with its left
            // neighbour cannot either, as a picture starting at that neighbour rests at least as
            // high.
            if (skyline[x] >= top || (x > 0 && skyline[x] == skyline[x - 1])) continue;
            if (const int y = *std::max_element(skyline.begin() + x, skyline.begin() + x + across); y < top) left = x, top = y;
        }
        // The picture is wider than the page. The caller sees the height first and never
        // multiplies by it.
        if (top == INT_MAX) return {pageWidth, INT_MAX};
        std::fill_n(skyline.begin() + left, across, top + spot.picture.seen.height + 2 * bleed);
        spot.x = left + bleed;
        spot.y = top + bleed;
        width = std::max(width, left + across);
    }
    return {width, std::ranges::max(skyline)};
}

} // namespace

Atlas::Atlas(const Pictures& pictures)
{
    if (pictures.empty()) throw Mistake("an atlas needs pictures");
    for (const auto& picture : pictures) spots.push_back({picture});

    std::vector<Spot> best;
    for (int bestArea = INT_MAX; const bool tallestFirst : {true, false}) {
        // Stable, so that pictures of equal size keep their order and the same input gives the
        // same page.
        std::ranges::stable_sort(spots, std::greater(), [=](const Spot& spot) {
            const Crop& seen = spot.picture.seen;
            return tallestFirst ? seen.height : std::max(seen.width, seen.height);
        });
        for (int pageWidth = 256; pageWidth <= largestPage; pageWidth += 64)
            if (const auto [w, h] = stack(spots, pageWidth); h <= largestPage && w * h < bestArea)
                bestArea = w * h, width = w, height = h, best = spots;
    }
    if (best.empty()) throw Mistake("the pictures of [" + pictures[0].place + "] do not fit on a page of 2048 x 2048");
    spots = best;
}

std::map<std::string, int> Atlas::Spot::numbers() const
{
    const Crop& seen = picture.seen;
    std::map<std::string, int> numbers{{"x", x}, {"y", y}, {"width", seen.width}, {"height", seen.height}};
    // Only for cropped pictures: if 9 empty columns were cut off the left of a picture 100 wide,
    // frameX is -9 and frameWidth 100.
    if (seen.width < picture.width || seen.height < picture.height)
        numbers.insert({{"frameX", -seen.x}, {"frameY", -seen.y}, {"frameWidth", picture.width}, {"frameHeight", picture.height}});
    return numbers;
}

Recipe Atlas::png() const
{
    std::string ingredients = "atlas 2";
    for (const auto& [picture, x, y] : spots)
        ingredients += ' ' + std::to_string(x) + ' ' + std::to_string(y) + ' ' + picture.png.ingredients;
    // Holds a copy of the atlas, so that the recipe can outlive it.
    return {ingredients, [*this](const fs::path& file) {
                Canvas page(width, height);
                for (const auto& [picture, x, y] : spots) page.draw(Canvas(picture.png.file()).cut(picture.seen), x, y, 1, 1, bleed);
                page.save(file);
            }};
}
