/*
 * Builds the dialogs for a single item and the warning shown before one item replaces another. The
 * two item dialogs share showItem for the picture and stats and addAction for the row of buttons,
 * and differ in where the item comes from and what the buttons do. Most results leave as clicks
 * sent onwards, but equipping is reported through button_click, because the page must first let
 * the player choose a slot. The replacement warning sets two like panels side by side, one for the
 * worn item and one for the new.
 */
#include "game/growth/items/itempopups.h"
#include "game/cards/itemdisplays.h"
#include "game/cards/itemstat.h"
#include "game/cards/statusbar.h"
#include "game/guide/phrases.h"
#include "game/resources/pictures.h"
#include "game/ui/buttonmanager.h"

namespace {

constexpr MenuText SellLabel{17}, UpgradeLabel{18}, UpgradeWornLabel{363}, TakeOffLabel{365};
constexpr ButtonText EquipLabel{22}, DoneLabel{81};
constexpr PopupText TheItemWornNow{16}, IsDestroyed{17}, ReplaceIt{18};
constexpr Phrase Before{"변경 전", "Before", "変更前"}, After{"변경 후", "After", "変更後"};

constexpr auto Action = FlatStyleButton.skinned({"login_bt1", {15, 15, 142, 31}}).sized(218, 80);
constexpr double ActionSize = 26;
constexpr auto ItemSellButton = Action.as(ButtonType::ITEM_SELL_BUTTON).labelled(SellLabel, ActionSize);
constexpr auto ItemUpgradeButton = Action.as(ButtonType::ITEM_UPGRADE_BUTTON).labelled(UpgradeLabel, ActionSize);
constexpr auto ItemEquipButton = Action.as(ButtonType::ITEM_EQUIP_BUTTON).labelled(EquipLabel, ActionSize);
constexpr auto UnEquipButton = Action.as(ButtonType::UNEQUIP_BUTTON).labelled(TakeOffLabel, ActionSize);

constexpr Rect PictureGround{36, 104, 276, 280}, StatsGround{326, 104, 396, 280};
// The three buttons start at x 36, 270 and 504; being 218 wide, the last ends at 722, level with
// the right edge of StatsGround.
constexpr double StatsX = 372, StatPitch = 62, ActionsX = 36, ActionPitch = 234, ActionsY = 408;

constexpr Rect Separator{47, 118, 1134, 1}, Panel{0, 160, 524, 345};
// The panels are 524 wide, so they span 47 to 571 and 657 to 1181, which leaves 47 on either side
// of a popup 1228 wide.
constexpr double LeftPanelX = 47, RightPanelX = 657, DotGap = 18, PictureScale = 0.9;
constexpr Point LabelCentre{150, 50}, PictureCentre{150, 190}, RowsPlace{322, 30}; // in a panel
const TextStyle Heading{.height = 60, .size = 32, .html = true}, Label{.size = 26, .colour = Palette::Brass};

} // namespace

// linesFor only decides which stats get a line; the values shown are the item's own.
void ItemPopup::showItem(const ItemInvenData& item, const StatData& linesFor)
{
    setBg(758, 516);
    setPopupTitle(item.getItemData().itemName);
    usableCloseButton(true);
    for (const Rect ground : {PictureGround, StatsGround}) popupContainer_->add(at(ground, scale9(Skins::Inset)));
    popupContainer_->add(at(PictureGround.centre(), centred(make<ItemPopupSlot>(item))));

    const auto lines = make<Container>();
    for (int stat = 0; stat < StatData::COUNT; ++stat)
        if (linesFor[stat]) lines->add(at(0, lines->children().size() * StatPitch, make<ItemStat>(stat, item.statData[stat])));
    // The lines are attached after they are filled, because their height is needed to centre them:
    // a block 100 high starts at 244 - 50 + 6 = 200.
    attachContainer(lines, StatsX, StatsGround.centre().y - lines->height() / 2 + 6);
}

// The click goes out first: closing ends the button.
void ItemPopup::addAction(int place, const ButtonLook& look, ButtonClickData click)
{
    // The look decides the button type, which is why callers leave that field of the click empty.
    click.buttonType = look.type;
    attachContainer(make<BaseButton>(look), ActionsX + place * ActionPitch, ActionsY)->button_click.on(this, [this, click] {
        click.buttonType == ButtonType::ITEM_EQUIP_BUTTON ? button_click.emit(click) : sendClick(click);
        close();
    });
}

void ItemInfoPopup::setItemData(const Item& item)
{
    // The item's kind chooses the lines here, whereas the dialog for a worn item goes by that
    // item's own stats.
    showItem(*item, item->getItemData().statData);
    addAction(0, ItemSellButton, {.buttonType{}, .itemInventData = {item}});
    addAction(1, ItemUpgradeButton, {.buttonType{}, .itemInvenData = item});
    addAction(2, ItemEquipButton);
}

void ItemInfoEquipPopup::setData(const Card& card, int slot)
{
    // The slot must hold an item, as the result is used untested; ItemManagerPage::slotTapped
    // checks this before it opens the dialog.
    const Item item = card->itemEquipData.getItemInvenData(slot);
    showItem(*item, item->statData);
    addAction(0, UnEquipButton, {.buttonType{}, .charData = card, .itemIndex = slot});
    addAction(1, ItemUpgradeButton.labelled(UpgradeWornLabel, ActionSize), {.buttonType{}, .itemInvenData = item});
    addAction(2, Action.labelled(DoneLabel, ActionSize));
}

void ItemEquipPopup::setData(const CharData& card, int slot, const ItemInvenData& replacement)
{
    setBg(1228, 661);
    titleBG_->visible = false;
    addText(Heading, 40, concat(TheItemWornNow(), "<font color='#E2525A'>", IsDestroyed(), " </font>", ReplaceIt()));
    popupContainer_->add(at(Separator, image("main_login_bg_1_line")))->alpha = 0.4;
    // The slot must be occupied here too; EquipItemHandler asks this question only when it is.
    addPanel(LeftPanelX, phrase(Before), card, slot, *card.itemEquipData.getItemInvenData(slot));
    addPanel(RightPanelX, phrase(After), card, slot, replacement);
    // The picture is mirrored to point the other way, and stands at x 614, midway between the
    // panels.
    attachContainer(centred(image("main_back_bt")), frameSize().x / 2, Panel.centre().y)->scaleX = -1;
    addButton(CancleButton, Place::Left, {this, &ItemEquipPopup::close});
    // The popup stays open after OK; EquipItemHandler closes it when the server has answered.
    addButton(OKButton, Place::Right, {this, [this](const ButtonClickData& click) { button_click.emit(click); }});
}

void ItemEquipPopup::addPanel(double x, const std::string& label, const CharData& card, int slot, const ItemInvenData& item)
{
    const auto panel = attachContainer(untouchable(make<Container>()), x, Panel.y);
    panel->add(scale9(Skins::Inset, Panel.width, Panel.height));
    // The dots keep their distance from a label of any width: for one 100 wide the reach is 50 +
    // 18 = 68, which puts them at x 82 and 218.
    const double reach = panel->add(at(LabelCentre, centred(make<Text>(Label, label))))->width() / 2 + DotGap;
    for (const double side : {-reach, reach}) panel->add(at(LabelCentre + Point{side, 0}, centred(image("common_dot2"))));
    panel->add(at(PictureCentre, centred(make<ItemPopupSlot>(item))))->scale(PictureScale);
    panel->add(at(RowsPlace, make<ItemStatusBarList>(card, item, slot)));
}
