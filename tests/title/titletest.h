#pragma once
#include "engine/display/textinput.h"
#include "game/base/localmemory.h"
#include "game/guide/texts.h"
#include "game/title/title.h"
#include "game/ui/popupmanager.h"
#include "tests/support/servertest.h"
#include "tests/ui/uitest.h"

using testing::Contains;

// A later visit of the title, on a device whose owner has accepted the terms.
class TitleTest : public WithUi<ServerTest> {
protected:
    TitleTest()
    {
        Navigation::getInstance().titleCount = 1;
        LocalRecord(LocalMemory::KEY_TERMS).save({{"isAgree", true}});
    }

    void enter()
    {
        discard(title);
        title = scene.add(make<Title>());
        title->init();
    }
    void open(TitleSceneEvent::Page page)
    {
        enter();
        titleEvents().movePage.emit(page, false);
        awaitServer();
    }
    void awaitServer() { ASSERT_TRUE(untilAnswered()); }

    // Fills the page's fields from the top and presses its right button.
    void submit(const std::vector<std::string>& texts)
    {
        const auto fields = allOf<engine::TextInput>(title);
        for (size_t i = 0; i < texts.size(); ++i) fields.at(i)->text(texts[i]);
        for (const auto& button : allOf<BaseButton>(title))
            if (button->buttonType() == "title_submit_button" && button->isClickAble()) button->triggered.emit();
        awaitServer();
    }
    // The words of the open dialog, which is then closed.
    std::vector<std::string> readNotice()
    {
        const auto words = wordsIn(popups().currentPopup());
        popups().removeCurrentPopup();
        return words;
    }

    Ref<Title> title;
};
