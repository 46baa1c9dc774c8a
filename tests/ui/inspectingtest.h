#pragma once
#include "engine/text/fonts.h"
#include "tests/ui/uitest.h"

// Looks views over in the language of its parameter: every text fits and every picture is there.
// With MORVANE_SHOTS naming a folder, each view is also saved there as a picture.
class InspectingTest : public UiTest, public testing::WithParamInterface<const char*> {
protected:
    InspectingTest() : UiTest(GetParam()) { engine::Fonts::getInstance().language = GetParam(); }

    void inspect(const std::string& name, const Ref<DisplayObject>& view)
    {
        wait(1.5);
        for (const auto& text : allOf<Text>(view)) {
            EXPECT_FALSE(text->overflows()) << name << ": " << text->text();
            EXPECT_GE(text->shrunkTo(), 0.85) << name << ": " << text->text();
        }
        for (const auto& image : allOf<Image>(view)) EXPECT_NE(image->texture, nullptr) << name;
        offerPicture(concat("ui_", name, "_", GetParam(), ".png"));
    }
};
