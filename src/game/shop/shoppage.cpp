/*
 * Puts together the shop's tabs and the row of products behind each. `init` builds both lists in
 * step, so a tab's index is also its content's index and its shop type, which `selectTab` relies
 * on. Showing a content starts its stars and sets the top bar; hiding it stops them.
 */
#include "game/shop/shoppage.h"
#include "game/shop/fixedproduct.h"
#include "game/ui/buttonmanager.h"

namespace {

constexpr MenuText Draws{30}, Cubic{31}, Tickets{32}, Gold{33};
constexpr MenuText TabNames[] = {Draws, Cubic, Tickets, Gold}; // by `ShopType`

constexpr Rect Frame{20, 92, 1239, 611}, Row{45, 190, 1190, 500};
constexpr Rect FirstTab{49, 114, 172, 61};
constexpr double TabGap = 5, DisabledAlpha = 0.45;
constexpr LabelTab::Look TabLook{{"login_bt1"}, {"login_bt2"}, Palette::Text, 0xCFA972};
constexpr uint32_t DisabledColour = 0x374146;

constexpr int BarWithTickets = 1, BarWithBattlePoints = 2;

} // namespace

ShopMenuTab::ShopMenuTab(const std::string& name) : LabelTab(name, FirstTab.width, FirstTab.height, TabLook) { }

void ShopMenuTab::light(bool lit)
{
    LabelTab::light(lit);
    // Undoes `disable`, so a tab that is lit or put out after being disabled is opaque and live
    // again.
    alpha = 1;
    able();
}

void ShopMenuTab::disable()
{
    LabelTab::disable();
    label_->style.colour = DisabledColour;
    alpha = DisabledAlpha;
}

ShopContent::ShopContent(int shopType) : shopType(shopType), list(add(make<ShopItemSlotList>(shopType, Row.width, Row.height)))
{
    list->button_click.on(this, sendClick);
}

void ShopContent::viewOn()
{
    MenuPageContent::viewOn();
    list->sparkle(true);
    // Sent on each showing, so the bar follows the content that is in view.
    MenuUIEvent::getInstance().set_topui_type.emit(shopType == BattleShop ? BarWithBattlePoints : BarWithTickets);
}

void ShopContent::viewOff()
{
    MenuPageContent::viewOff();
    list->sparkle(false);
}

void ShopPage::init()
{
    add(at(Frame.x, Frame.y, scale9(Skins::Frame, Frame.width, Frame.height)));
    std::vector<Ref<MenuPageTab>> tabs;
    std::vector<Ref<MenuPageContent>> contents;
    for (int shopType = 0; shopType < std::ssize(TabNames); ++shopType) {
        tabs.push_back(add(at(FirstTab.x + shopType * (FirstTab.width + TabGap), FirstTab.y, make<ShopMenuTab>(TabNames[shopType]()))));
        contents.push_back(add(at(Row.x, Row.y, make<ShopContent>(shopType))));
    }
    tabs_.init(std::move(tabs), std::move(contents));
}
