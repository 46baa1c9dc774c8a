/*
 * Shows target and material side by side and hands the material to the motion. A Look supplies
 * what differs between cards and items: how a face is made, where things stand and which tables
 * play. The target's face is made once in the constructor, while setMaterial() swaps the other
 * place between a face and an empty one. motionStart() lends the current slot to the motion, and
 * motionEnd() ends the hold.
 */
#include "game/growth/workshop/mergepanel.h"
#include "game/cards/chardisplays.h"
#include "game/cards/charinfoslot.h"
#include "game/cards/itemslot.h"
#include "game/resources/pictures.h"

namespace {

constexpr double CardScale = 0.85, ItemScale = 1.2;

Ref<DisplayObject> scaled(double scale, Ref<DisplayObject> object)
{
    object->scale(scale);
    return object;
}

Ref<DisplayObject> cardFace(const Owned& card)
{
    const auto slot = make<CharInfoSlot>(as<CharData>(card));
    slot->isShowName = true;
    slot->removeMotion();
    slot->init();
    return scaled(CardScale, slot);
}

Ref<DisplayObject> itemFace(const Owned& item)
{
    const auto slot = itemSlot(as<ItemInvenData>(item));
    slot->removeMotion();
    return scaled(ItemScale, slot);
}

Ref<DisplayObject> noCard() { return scaled(CardScale, make<CharEmptySlot>()); }

Ref<DisplayObject> noItem()
{
    const auto place = make<Container>();
    place->add(image("menu_img_item_slot"));
    place->add(at(10, 10, image("menu_img_item_non")));
    return scaled(ItemScale, place);
}

} // namespace

// A Look refers to its motion plan without reading it, so it does not matter which of the two
// files sets up its globals first.
const MergePanel::Look CharTMPanel{cardFace, noCard, {63, 124}, 260, 262, CharInfoSlotMotion};
const MergePanel::Look ItemTMPanel{itemFace, noItem, {60, 156}, 257, 249, ItemUpgradeSlotMotion};

MergePanel::MergePanel(const Look& look, const Owned& target) : look_(look)
{
    std::tie(x, y) = std::tie(look.target.x, look.target.y);
    touchable = false;
    add(look.face(target));
    // Added after the target, so the motion is drawn over it.
    motion_ = add(at(look.motionX, 0, make<MergeMotion>(look.motion)));
    setMaterial(nullptr);
}

void MergePanel::setMaterial(const Owned& material)
{
    discard(material_);
    // Placed at the bottom, below target and motion. A null material gets the empty place, so
    // after the constructor material_ is set.
    material_ = addAt(0, at(look_.materialX, 0, material ? look_.face(material) : look_.emptyPlace()));
}

void MergePanel::motionStart(Callback<> held)
{
    // Its name would come to lie on the target's.
    if (const auto card = std::dynamic_pointer_cast<CharInfoSlot>(material_)) card->visibleCharType(false);
    if (const auto item = std::dynamic_pointer_cast<ItemSlot>(material_)) item->removeItemName();
    motion_->start(material_, std::move(held));
}
