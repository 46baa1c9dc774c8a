#pragma once
#include "game/base/adbrixmanager.h"
#include "game/base/scenes.h"
#include "game/menu/menupagecontroller.h"
#include "game/player/chapterrun.h"
#include "game/player/playerdatamanager.h"
#include "game/progress/chapterinfomanager.h"
#include "game/storymap/chapterrules.h"
#include "tests/support/guide.h"
#include "tests/support/playtest.h"

using testing::Contains, testing::ElementsAre, testing::Not;

// The whole game, in which the chapter itself and the shop are blank: these tests end at their doors.
class StoryMapTest : public PlayTest, public Owner {
protected:
    struct BlankChapter : IScene {
        void init() override { }
        int currentSceneId() const override { return SceneInfo::SCENE_STORYMODE; }
        void backKeyPress() override { changeScreen({.id = SceneInfo::SCENE_MAIN, .menuPage = MenuPageInfo::STORYMAP_PAGE}); }
    };
    struct BlankShop : BaseMenuPage {
        void selectTab(int chosen) override { tab = chosen; }
        int selectedTab() const override { return tab; }
        int tab = -1;
    };

    // `arrange` is said to the server first.
    void home(const std::string& arrange = {})
    {
        play("member\n" + arrange + "\nhome");
        scenes().add<BlankChapter>(SceneInfo::SCENE_STORYMODE);
        menu().factory.add<BlankShop>(MenuPageInfo::SHOP_SCENE);
        AdbrixManager::getInstance().reported.on(this, [this](const AdbrixManager::Report& report) { events.push_back(report.name); });
    }

    // In place of the catalogue, which the server then cannot speak of.
    static void installChapters(const std::vector<std::string>& rows)
    {
        installSheet("Chapter", rows);
        chapterProgress().bLoad = true;
    }
    static Chapter chapter(int idx) { return catalogue().getChapterInfoModelByIdx(idx); }
    static int shopTab() { return menu().currentMenuPageId() == MenuPageInfo::SHOP_SCENE ? menu().currentMenuPage()->selectedTab() : -1; }
    template <class T> static T& the() { return *screen::all<T>().at(0); }

    std::vector<std::string> events;
};
