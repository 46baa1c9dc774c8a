#pragma once
#include "game/api/loginnews.h"
#include "game/guide/texts.h"
#include "game/home/mainscene.h"
#include "game/home/registration.h"
#include "game/ui/buttonmanager.h"
#include "game/ui/buttontype.h"
#include "tests/menu/testpages.h"
#include "tests/support/signedintest.h"
#include "tests/ui/uitest.h"

// A signed-in guest in the main menu, with a test page in every place.
class MainSceneTest : public WithUi<SignedInTest> {
protected:
    MainSceneTest()
    {
        loginNews().noticeData.clear();
        loginNews().completedTutorials = {"st13"};
        registerHome();
        addTestPages();
        Navigation::getInstance().changeScreen.on(this, [this](const SceneChangeParams& next) { scenesAskedFor.push_back(next.id); });
        enter();
        step(2); // the news, and the call for those of other players
        EXPECT_TRUE(untilAnswered());
    }

    void enter(const SceneChangeParams& params = {})
    {
        discard(mainScene);
        mainScene = make<MainScene>();
        mainScene->init();
        mainScene->start(params);
        scene.add(mainScene);
    }

    static int page() { return menu().currentMenuPageId(); }
    static void click(const char* type) { sendClick({.buttonType = type}); }

    void back() { mainScene->backKeyPress(); }

    // The current popup says this; presses its OK.
    void confirm(const std::string& text)
    {
        const auto popup = popups().currentPopup();
        ASSERT_TRUE(popup) << text;
        EXPECT_THAT(wordsIn(popup), testing::Contains(text));
        wait(0.4);
        tap(*buttonOf(popup, ButtonType::OK_BUTTON));
        EXPECT_TRUE(popup->ended());
    }

    Ref<MainScene> mainScene;
    std::vector<int> scenesAskedFor;
};
