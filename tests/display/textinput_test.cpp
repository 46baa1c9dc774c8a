/*
 * Drives an input field with keys, clipboard and taps, and checks the text it keeps and what its
 * label shows. Keys reach a field only while it has the focus, so focusedField() taps it before
 * handing it out. The counter of changes is attached ahead of that and misses nothing.
 */
#include "engine/display/textinput.h"
#include "engine/system/device.h"
#include "engine/text/layout.h"
#include "tests/support/stagetest.h"

using namespace engine;

namespace {

class TextInputs : public StageTest {
protected:
    Ref<TextInput> focusedField(InputOptions options = {})
    {
        const auto field = root.add(at(100, 100, make<TextInput>(TextStyle{.width = 200, .height = 40, .align = Align::Left}, options)));
        field->changed.on(this, [this] { ++changes; });
        tap(*field);
        return field;
    }
    static const Text& labelOf(const TextInput& field)
    {
        // Walks the field's inner tree by position and with unchecked casts; a change to how
        // TextInput nests its children must be followed here.
        const auto& window = static_cast<Container&>(*field.children().back());
        return static_cast<Text&>(*static_cast<Container&>(*window.children()[0]).children()[1]);
    }

    Keyboard& keyboard = Keyboard::getInstance();
    int changes = 0;
};

TEST_F(TextInputs, AdmitOnlyWhatIsAllowedAndFindsRoom)
{
    const auto field = focusedField({.allowed = "A-z0-9ㄱ-힣@.", .maxLength = 6});
    keyboard.type("a -!\n등@.");
    EXPECT_EQ(field->text(), "a등@.");
    keyboard.type("?");
    EXPECT_EQ(changes, 1);
    // Four characters are in and the limit is 6, so of the digits 1234 only two fit; the spaces
    // are not allowed.
    Device::getInstance().clipboard("1 2 3 4");
    keyboard.press(EditKey::Paste);
    EXPECT_EQ(field->text(), "a등@.12");
    keyboard.press(EditKey::Left, true);
    keyboard.type("3");
    EXPECT_EQ(field->text(), "a등@.13") << "what is selected makes room";

    // The program is bound neither by the allowed characters nor by the limit. Its setting is the
    // fourth change, after typing, pasting and replacing.
    field->text("set by the program");
    keyboard.type("x");
    EXPECT_EQ(field->text(), "set by the program");
    EXPECT_EQ(changes, 4);
}

TEST_F(TextInputs, EditWithCaretAndSelection)
{
    const auto field = focusedField();
    keyboard.type("가나다라");
    keyboard.press(EditKey::Left);
    keyboard.press(EditKey::Backspace);
    EXPECT_EQ(field->text(), "가나라");
    // Selects 가나 back to the start. After the cut, Backspace at the beginning and Delete at the
    // end have nothing to take, and 라 stays.
    keyboard.press(EditKey::Home, true);
    keyboard.press(EditKey::Cut);
    keyboard.press(EditKey::Backspace);
    keyboard.press(EditKey::End);
    keyboard.press(EditKey::Delete);
    keyboard.press(EditKey::Paste);
    EXPECT_EQ(field->text(), "라가나");

    const auto edges = labelOf(*field).layout().edges;
    // These two edges enclose the second character, 가.
    drag({100 + edges[1], 120}, {100 + edges[2], 120});
    keyboard.type("x");
    EXPECT_EQ(field->text(), "라x나");
    keyboard.press(EditKey::SelectAll);
    keyboard.press(EditKey::Delete);
    EXPECT_EQ(field->text(), "");
}

TEST_F(TextInputs, KeepTheSyllableThatWasStillBeingComposed)
{
    const auto field = focusedField();
    keyboard.compose("드");
    keyboard.compose("등");
    keyboard.type("등");
    keyboard.compose("불");
    // While 불 is being composed, Backspace takes nothing from the text; typing after the tap
    // elsewhere must not add the syllable twice.
    keyboard.press(EditKey::Backspace);
    EXPECT_EQ(field->text(), "등불");
    EXPECT_EQ(labelOf(*field).text(), "등불");
    tap(900, 600);
    keyboard.type("불");
    EXPECT_EQ(field->text(), "등불");
}

TEST_F(TextInputs, NeverGiveAPasswordAway)
{
    const auto field = focusedField({.masked = true, .prompt = "Password"});
    keyboard.press(EditKey::Enter);
    EXPECT_EQ(labelOf(*field).text(), "Password");
    tap(*field);
    keyboard.type("abc");
    EXPECT_EQ(labelOf(*field).text(), "***");
    Device::getInstance().clipboard("before");
    keyboard.press(EditKey::SelectAll);
    keyboard.press(EditKey::Copy);
    EXPECT_EQ(Device::getInstance().clipboard(), "before");
}

TEST_F(TextInputs, SlideALongLineToTheCaret)
{
    const auto field = focusedField({.padding = 10});
    keyboard.type(std::string(50, 'm'));
    EXPECT_NEAR(labelOf(*field).boundsIn(field.get()).right(), 190, 2.1);
    keyboard.press(EditKey::Home);
    EXPECT_DOUBLE_EQ(labelOf(*field).boundsIn(field.get()).x, 10);
}

TEST_F(TextInputs, WantTheKeyboardOnlyWhileTheyAreShown)
{
    auto field = focusedField();
    stage.resize({2560, 1640});
    // Scale 2 with bars of (1640 - 1440) / 2 = 100 turns y = 100 into 300.
    EXPECT_EQ(keyboard.wanted(), (Rect{200, 300, 400, 80}));

    // The field is discarded from inside its own event, after the counter has run; the second key
    // finds no field.
    field->changed.on(this, [&] { discard(field); });
    keyboard.type("a");
    keyboard.type("b");
    EXPECT_FALSE(keyboard.wanted());
    step(2);
    EXPECT_EQ(changes, 1);
}

} // namespace
