/*
 * Builds the popups with the rules, the shop and the offer of fresh plays, and holds the frame
 * that the lobby's reading popups share. `open()` sets the background and the title and ties the
 * OK button to the virtual `ok()`, which reports the click and closes. The shop overrides `ok()`
 * to run its callback in between. The offer of plays does without `open()`: it ties its two
 * buttons itself, and its numbers and price come through `setData()` once `init()` has made the
 * labels.
 */
#include "game/pvp/lobby/lobbypopups.h"
#include "engine/display/scrollcontainer.h"
#include "game/menu/counters/counterpanel.h"
#include "game/player/shopdata.h"
#include "game/resources/assetcache.h"
#include "game/resources/pictures.h"
#include "game/resources/resourceloader.h"
#include "game/ui/label.h"
#include "game/ui/pricetag.h"

namespace {

constexpr MenuText HowToFight{263}, Rewards{265}, RulesTitle{314}, ResetTitle{355}, PlaysNow{356}, PlaysAfter{357}, ResetQuestion{358};
constexpr ButtonText Cancel{30}, Buy{31}, Exchange{121};
constexpr PopupText Unit{11};

// A heading and the run of menu texts below it, both ends included: 220 to 227 are eight lines.
struct Section {
    MenuText heading;
    int firstLine, lastLine;
};
constexpr Section Sections[] = {{HowToFight, 220, 227}, {Rewards, 232, 262}};

constexpr int BattleShop = 10, Wares = 3;
constexpr auto Shopkeeper = "scriptCharImgs/A0.png";

struct ScrambleShopSlot : Container {
    // Without a ware the slot still shows its ground, the points icon and the button, and stops
    // there.
    explicit ScrambleShopSlot(const ShopData* ware)
    {
        const auto ground = add(image("shop_bg"));
        add(at(340, 18, image("menu_icon_scramble")))->scale(0.7);
        add(at(346, 76, make<BaseButton>(OKButton.sized(82, 45).labelled(Exchange, 20))));
        if (!ware) return;
        add(label({140, 16, 194, 36}, 22, Palette::Cream, ware->name, Align::Left));
        add(label({140, 56, 194, 70}, 18, Palette::Text, ware->topDesc, Align::Left));
        add(label({378, 18, 58, 34}, 22, Palette::Amber, concat(ware->priceValue()), Align::Left));
        const auto picture = add(at(10, 10, image(ware->resourceId)));
        // Fits the longer side into the ground less 10 above and below: on a ground 150 high, a
        // picture of 260 by 130 is scaled by 130 / 260 = 0.5. A picture without height is left as
        // it is, which also keeps the divisor from being 0.
        if (picture->height() > 0) picture->scale((ground->height() - 20) / std::max(picture->width(), picture->height()));
    }
};

} // namespace

Ref<BaseButton> LobbyPopup::open(double width, double height, const std::string& title)
{
    setBg(width, height);
    setPopupTitle(title);
    return addButton(OKButton, Place::Middle, {this, &LobbyPopup::ok});
}

void LobbyPopup::ok(const ButtonClickData& click)
{
    // Listeners are told first, while the popup is still open.
    button_click.emit(click);
    close();
}

void ScrambleHelpPopup::init()
{
    open(825, 630, RulesTitle());
    const auto window = attachContainer(make<engine::ScrollContainer>(825, 423), 0, 95);
    window->horizontal = false;
    Container& page = *window->content;
    // Runs down the page as lines are added. The first section takes 38 + 18 for its heading, 8 *
    // 26 for its lines and 20 below, so the second begins at 284.
    double y = 0;
    for (const Section& section : Sections) {
        page.add(at(Rect{36, y, 400, 38}, image("chapter_title_bg")));
        page.add(at(46, y + 12, image("common_dot2")));
        page.add(label({70, y, 360, 38}, 26, Palette::Cream, section.heading(), Align::Left));
        y += 38 + 18;
        for (int line = section.firstLine; line <= section.lastLine; ++line, y += 26)
            page.add(label({48, y, 0, 26}, 18, Palette::Text, menuText(line), Align::Left));
        y += 20;
    }
}

void ScrambleShopPopup::init()
{
    open(800, 700, "")->y = 604;
    // Slipped in at the index of the title, which `open()` must have made by now. The portrait
    // arrives late, and in this layer it still lies behind the wares.
    const auto window = popupContainer_->addAt(popupContainer_->indexOf(titleName_.get()), make<Container>());
    window->clip = Rect{10, 10, 800, 590};
    attachContainer(scale9(Skins::Divider, 740, 2), 30, 592);
    attachContainer(make<CounterPanel>(PvpPointPanel), 534, 18);

    const auto wares = ShopDataManager::getInstance().getShopListType(BattleShop);
    // There are three slots whatever the shop returns: missing wares give empty slots, and further
    // ones are not shown.
    for (size_t i = 0; i < Wares; ++i)
        attachContainer(make<ScrambleShopSlot>(i < wares.size() ? wares[i].get() : nullptr), 333, 106 + 165. * i);

    // The portrait comes last because the shop is complete without it; leaving here costs nothing
    // else.
    if (!AssetCache::exists(Shopkeeper)) return;
    ResourceLoader::getInstance().loadResource(Shopkeeper, {this, [window](const Resource& portrait) {
                                                                if (portrait.picture)
                                                                    window->add(at(-110, 0, make<Image>(portrait.picture)));
                                                            }});
}

void ScrambleShopPopup::ok(const ButtonClickData& click)
{
    button_click.emit(click);
    cancle_();
    close();
}

void ScrambleFightCountPopup::init()
{
    setBg(766, 433);
    setPopupTitle(ResetTitle());
    before_ = addCount(114, PlaysNow());
    after_ = addCount(433, PlaysAfter());
    attachContainer(image("menu_icon_next"), 355, 137);
    addText({.height = 50, .size = 22}, 262, ResetQuestion());
    addButton(CancleButton.labelled(Cancel), Place::Left, {this, [this] { close(); }});
    addButton(OKButton.labelled(Buy), Place::Right, {this, [this](const ButtonClickData& click) { button_click.emit(click); }});
}

Ref<Text> ScrambleFightCountPopup::addCount(double x, const std::string& heading)
{
    popupContainer_->add(label({x, 96, 219, 30}, 20, Palette::Quiet, heading));
    attachContainer(scale9(Skins::Inset, 219, 74), x, 128);
    return popupContainer_->add(label({x, 128, 219, 74}, 36, Palette::Cream, ""));
}

void ScrambleFightCountPopup::setData(int before, int after, int priceType, double price)
{
    before_->text(concat(before, Unit()));
    after_->text(concat(after, Unit()));
    // `setData()` may be called again, so the old tag goes before the new one is attached.
    discard(price_);
    price_ = attachContainer(make<PriceTag>(priceType, price), 340, 214);
}
