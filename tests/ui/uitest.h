#pragma once
#include "game/base/layers.h"
#include "game/ui/basebutton.h"
#include "game/ui/registration.h"
#include "tests/support/gametest.h"
#include "tests/support/guide.h"

using testing::ElementsAre, testing::IsEmpty;

// All things of that class in it, itself included, from the bottom up.
template <class T> std::vector<Ref<T>> allOf(const Ref<DisplayObject>& object)
{
    std::vector<Ref<T>> found;
    if (const auto match = std::dynamic_pointer_cast<T>(object)) found.push_back(match);
    if (const auto container = std::dynamic_pointer_cast<Container>(object))
        for (const auto& child : container->children()) std::ranges::copy(allOf<T>(child), std::back_inserter(found));
    return found;
}

// Its lowest button of that type, which has to be there.
inline Ref<BaseButton> buttonOf(const Ref<DisplayObject>& object, const std::string& type)
{
    for (const auto& button : allOf<BaseButton>(object))
        if (button->buttonType() == type) return button;
    throw std::logic_error("no " + type);
}

// What can be read in it.
inline std::vector<std::string> wordsIn(const Ref<DisplayObject>& object)
{
    std::vector<std::string> words;
    for (const auto& text : allOf<Text>(object))
        if (text->shown() && !text->text().empty()) words.push_back(text->plainText());
    return words;
}

// The game with its texts and the textures of its controls, and an empty scene.
template <class Base> class WithUi : public Base {
protected:
    explicit WithUi(const char* language = "en")
    {
        gameInfo().language = language;
        this->loadMenu();
        loadSampleGuide();
        registerUi();
    }

    // `events` holds these and the sound effects, in the order in which they came.
    void note(const std::string& event) { logDebug("Test", event); }
    Callback<> noting(const std::string& event)
    {
        return {this, [this, event] { note(event); }};
    }
    // Since it was last asked.
    std::vector<std::string> events()
    {
        std::vector<std::string> found;
        for (const std::string& line : log.lines())
            if (line.starts_with("debug Test: ") || line.starts_with("debug GameSound: "))
                found.push_back(line.substr(line.find(": ") + 2));
        return {found.begin() + std::exchange(told_, found.size()), found.end()};
    }

    engine::LogCapture log;
    Container& scene = *layers().sceneSprite;

private:
    size_t told_ = 0;
};

using UiTest = WithUi<GameTest>;
