/*
 * Builds a button with a ticket price beside its label and switches it between the look for
 * entering and the one for being kept out. The base constructor adds icon and count and places
 * them with the label; the two state methods then change only skin and text.
 */
#include "game/menu/chapterstartbutton.h"
#include "game/resources/pictures.h"

namespace {

constexpr ButtonText Start{3};
constexpr MenuText NotYet{416};

constexpr Rect Label{18, 22, 176, 42};
constexpr Point IconCentre{222, 43}, CountPlace{242, 25};
constexpr double ToMiddle = -90; // for both, where there is no label
const TextStyle Count{.width = 46, .height = 36, .size = 26, .colour = Palette::Text};

} // namespace

TicketButton::TicketButton(const char* type, GameText label)
    : BaseButton(ButtonTypeB.as(type).skinned(ButtonTypeD.skin).sized(Width, Height).labelled(label, 28))
{
    icon_ = add(centred(image("menu_icon_ticket")));
    count_ = add(make<Text>(Count));
    // `layOut` moves `icon_` and `count_`, so both must have been made by now.
    TicketButton::layOut();
}

void TicketButton::layOut()
{
    // Without a label both move 90 to the left: the icon's centre from 222 to 132, the count from
    // 242 to 152, close to the middle of the 300 wide button.
    const Point shift{label_->text().empty() ? ToMiddle : 0, 0};
    at(Label, label_);
    at(IconCentre + shift, icon_);
    at(CountPlace + shift, count_);
}

ChapterStartButton::ChapterStartButton(const char* type) : TicketButton(type, Start) { }

void ChapterStartButton::stateCanEnter()
{
    able();
    setText(Start());
}

void ChapterStartButton::stateCannotEnter()
{
    skins(scale9(ButtonTypeD.skin));
    setText(NotYet());
}
