/*
 * Gives the shop's tests a way to read a dialog or card as text: the words and pictures shown
 * within it become one string to compare. All of it works on what is on the screen now, so a
 * holder has to stand on the stage first.
 */
#pragma once
#include "game/player/playerdatamanager.h"
#include "game/resources/pictures.h"
#include "game/ui/popupmanager.h"
#include "tests/support/guide.h"
#include "tests/support/playtest.h"

class ShopTest : public PlayTest {
protected:
    // What is shown of that class within a thing, the topmost first.
    template <class T> static std::vector<T*> within(const Container& holder)
    {
        auto found = screen::all<T>();
        std::erase_if(found, [&](const T* object) { return !holder.contains(object); });
        return found;
    }

    // Those of the pictures that it shows.
    static std::string picturesOn(const Container& holder, const std::vector<const char*>& names)
    {
        const auto images = within<Image>(holder);
        std::vector<std::string> shown;
        // Compares the loaded textures themselves. The result follows the order of `names` and has
        // each at most once.
        for (const char* name : names)
            if (std::ranges::count(images, texture(name), &Image::texture)) shown.push_back(name);
        return engine::joined(shown, " ");
    }

    // From the lowest layer up.
    static std::string wordsOn(const Container& holder)
    {
        std::vector<std::string> words;
        // The topmost comes first here, so each word is put in front of those before it.
        for (const Text* text : within<Text>(holder))
            if (!text->text().empty()) words.insert(words.begin(), text->text());
        return engine::joined(words, "/");
    }

    static BaseGpuPopup& popup()
    {
        // Stops the test with a clear message instead of following an empty pointer.
        if (!popups().isActivePopup()) throw std::runtime_error("no dialog is open");
        return *popups().currentPopup();
    }
};
