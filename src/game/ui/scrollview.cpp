/*
 * Adds to the scrolling list an optional last cell that asks for more slots. It is not in
 * `scrollItemList`, so it has no index and is never reported as selected; its tap sends a click of
 * its own.
 */
#include "game/ui/scrollview.h"
#include "game/guide/texts.h"
#include "game/resources/pictures.h"
#include "game/ui/buttonmanager.h"
#include "game/ui/menuuipanel.h"

namespace {

constexpr MenuText MoreSlots{41};

class AddSlotPanel : public MenuUIPanel {
public:
    explicit AddSlotPanel(int slotType) : slotType_(slotType)
    {
        const TextStyle caption{.width = 65, .height = 22, .size = 15, .colour = Palette::Text};
        const auto icon = add(image("menu_icon_addslot"));
        add(at((icon->width() - caption.width) / 2, 82, make<Text>(caption, MoreSlots())));
        createSelectPanel();
        alignPivot();
    }

private:
    void complete() override { sendClick({.buttonType = ButtonType::EXTEND_SLOT_BUTTON, .nSlotType = slotType_}); }

    const int slotType_;
};

} // namespace

void ScrollView::addSlot(int slotType)
{
    // A second call keeps the panel and its first `slotType`; remove it before asking for another.
    if (!addSlot_) addSlot_ = add(make<AddSlotPanel>(slotType));
    setPositionScrollItem();
}

void ScrollView::placeCells()
{
    Scroller::placeCells();
    if (!addSlot_) return;
    // The index one past the last cell is the free slot that `slotCount` adds to the scroll
    // length.
    const Point corner = scrolled(homeOf(scrollItemList.size()));
    at(corner + Point{layout.slotWidth / 2, layout.slotHeight / 2}, addSlot_)->visible = inView(corner);
}
