#pragma once
#include "engine/display/stage.h"
#include "game/base/display.h"

// What a player would find on the screen.
namespace screen {

// All that is visible on either plane, the topmost first.
std::vector<DisplayObject*> objects();
template <class T> std::vector<T*> all()
{
    std::vector<T*> found;
    for (auto* object : objects())
        if (auto* wanted = dynamic_cast<T*>(object)) found.push_back(wanted);
    return found;
}

// Where to put a finger so that it lands on the object; none while it is covered, disabled or scrolled away.
std::optional<Point> reach(DisplayObject&);
// The same for the topmost live button of a type, and for the topmost thing that shows these words.
std::optional<Point> reachButton(const std::string& type);
std::optional<Point> reachText(const std::string& words);
// One place on each thing that answers touches right now.
std::vector<Point> targets();

// The classes of the scene, of the menu's page and of the open dialogs, the topmost last.
std::vector<std::string> names();

bool showsText(const std::string& words);
std::vector<std::string> cutTexts(); // those that stand out of their box or are shrunk beyond reading
std::string describe();              // its texts and live buttons, for somebody who cannot see it
void savePicture(const std::filesystem::path&);

} // namespace screen
