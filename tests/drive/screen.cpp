/*
 * Answers questions about the screen from the display tree and from hit tests. `objects` lists
 * what is visible, and `all`, the text searches and `targets` filter that list. The places that
 * `reach` and its relatives give have passed a hit test, so a finger put there lands on the thing
 * meant. While `hideRoot` is held, nothing on the root plane is listed or touchable.
 */
#include "tests/drive/screen.h"
#include "engine/app/application.h"
#include "engine/system/files.h"
#include "game/ui/basebutton.h"

namespace screen {
namespace {

constexpr double SmallestShrink = 0.6;

// Goes through the children from last to first and adds the container after them, which gives the
// order from the top down. An invisible object takes its whole branch with it.
void collect(DisplayObject& object, std::vector<DisplayObject*>& found)
{
    if (!object.visible) return;
    if (auto* container = dynamic_cast<Container*>(&object))
        for (size_t i = container->children().size(); i--;) collect(*container->children()[i], found);
    found.push_back(&object);
}

// The overlay lies above the root, so the root is asked only if nothing on the overlay takes the
// touch.
DisplayObject* touchedAt(Point place)
{
    auto& stage = engine::stage();
    if (auto* above = stage.overlay->hitTest(place)) return above;
    return stage.hideRoot.held() ? nullptr : stage.root->hitTest(place);
}

// An object is within itself, and null is within nothing, so a touch that hits nothing never
// counts.
bool within(const DisplayObject* object, const DisplayObject* whole)
{
    while (object && object != whole) object = object->parent();
    return object;
}

// One ancestor with no alpha is enough to hide an object. `visible` needs no look here, since
// `collect` has left out what is invisible.
bool seen(const DisplayObject* object) { return !object || (object->alpha > 0 && seen(object->parent())); }

// Line breaks count as blanks, so a scenario need not know where they fall.
bool says(const Text& text, const std::string& words)
{
    const auto flat = [](std::string any) { return engine::replaceAll(std::move(any), "\n", " "); };
    return seen(&text) && flat(text.plainText()).find(flat(words)) != std::string::npos;
}

} // namespace

std::vector<DisplayObject*> objects()
{
    std::vector<DisplayObject*> found;
    collect(*engine::stage().overlay, found);
    if (!engine::stage().hideRoot.held()) collect(*engine::stage().root, found);
    return found;
}

std::optional<Point> reach(DisplayObject& object)
{
    const Rect box = object.boundsIn(nullptr).intersected({0, 0, engine::Stage::Width, engine::Stage::Height});
    // The middle first, then a point towards each of two opposite corners, for a thing whose
    // middle is covered. For a box from x = 100 to 300 they lie at 200, 140 and 260.
    for (const Point part : {Point{0.5, 0.5}, {0.2, 0.2}, {0.8, 0.8}}) {
        const Point place{box.x + box.width * part.x, box.y + box.height * part.y};
        if (!box.empty() && within(touchedAt(place), &object)) return place;
    }
    return {};
}

std::optional<Point> reachButton(const std::string& type)
{
    for (auto* button : all<BaseButton>())
        if (button->buttonType() == type)
            if (const auto place = reach(*button)) return place;
    return {};
}

std::optional<Point> reachText(const std::string& words)
{
    std::optional<Point> partly;
    for (auto* text : all<Text>()) {
        if (!says(*text, words)) continue;
        // Words take no touches themselves: the finger must land on what they label, and not on a dialog above it.
        const Point place = text->toStage(text->textBounds().centre());
        if (!within(touchedAt(place), text->parent())) continue;
        // An exact match wins over one that merely contains the words: asked for `Play`, it
        // prefers a label `Play` to a `Play again` above it.
        if (text->plainText() == words) return place;
        if (!partly) partly = place;
    }
    return partly;
}

std::vector<Point> targets()
{
    std::vector<Point> places;
    for (auto* object : objects())
        if (object->parent() && object->touched.heard())
            if (const auto place = reach(*object)) places.push_back(*place);
    return places;
}

bool showsText(const std::string& words)
{
    return std::ranges::any_of(all<Text>(), [&](const Text* text) { return says(*text, words); });
}

std::vector<std::string> cutTexts()
{
    std::vector<std::string> cut;
    for (const auto* text : all<Text>())
        if (text->overflows() || text->shrunkTo() < SmallestShrink) cut.push_back(text->plainText());
    return cut;
}

std::string describe()
{
    std::string texts, buttons;
    for (const auto* text : all<Text>())
        if (seen(text) && !text->text().empty()) texts += concat(" \"", engine::replaceAll(text->plainText(), "\n", " "), '"');
    for (auto* button : all<BaseButton>())
        if (reach(*button)) buttons += concat(' ', button->buttonType());
    return concat("texts:", texts, "\nlive buttons:", buttons);
}

void savePicture(const std::filesystem::path& path)
{
    engine::writeFile(path, engine::encodePng(engine::Application::getInstance().picture()));
}

} // namespace screen
