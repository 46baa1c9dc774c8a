// Apart from the rest of screen.h, which the tests of rooms below the menu use too.
#include "game/base/scenes.h"
#include "game/menu/basemenupage.h"
#include "game/ui/basegpupopup.h"
#include "tests/drive/screen.h"
#include <cxxabi.h>

static std::string className(const DisplayObject& thing)
{
    const std::unique_ptr<char, void (*)(void*)> name(abi::__cxa_demangle(typeid(thing).name(), nullptr, nullptr, nullptr), std::free);
    return engine::replaceAll(name.get(), "(anonymous namespace)::", "");
}

std::vector<std::string> screen::names()
{
    std::vector<std::string> found;
    for (auto* object : objects() | std::views::reverse) {
        if (dynamic_cast<IScene*>(object)) found.insert(found.begin(), className(*object));
        if (dynamic_cast<BaseMenuPage*>(object) || dynamic_cast<BaseGpuPopup*>(object)) found.push_back(className(*object));
    }
    return found;
}
