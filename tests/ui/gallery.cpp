/*
 * Lays out one page of 1280 by 720 with controls at fixed places, so that a test can look them
 * over together. The constructor adds the background first, because later children lie above
 * earlier ones, and then lets four helpers fill the page. As add() hands back what it was given, a
 * control can be put into another state in the same statement. The tab manager is a member, so it
 * lives as long as the page whose tabs it switches.
 */
#include "tests/ui/gallery.h"
#include "game/guide/texts.h"
#include "game/resources/pictures.h"
#include "game/ui/basebutton.h"
#include "game/ui/checkbox.h"
#include "game/ui/loadingprograssbar.h"
#include "game/ui/menudescription.h"
#include "game/ui/menutab.h"
#include "game/ui/pricetag.h"
#include "game/ui/rewardkind.h"
#include "game/ui/rewardtag.h"
#include "game/ui/scrollview.h"
#include "game/ui/userpicture.h"
#include "game/ui/vdotui.h"

namespace {

// A row stays empty until the scroller calls build(). It keeps a reference to its kind and no
// copy, so the object that RewardKind::of() hands out must outlive the row.
class RewardRow : public ScrollItem {
public:
    explicit RewardRow(int kind) : reward_(RewardKind::of(kind)) { }

private:
    void build() override
    {
        add(scale9(Skins::Inset, 600, 72));
        add(at(Rect{10, 4, 60, 64}, image(reward_.listPicture)));
        add(at(
            84, 0,
            make<Text>(TextStyle{.width = 330, .height = 72, .size = 24, .colour = Palette::Text, .align = Align::Left}, reward_.name())));
        add(at(440, 10, make<BaseButton>(OKButton.sized(148, 52).labelled(ButtonText{8}, 22))));
    }

    const RewardKind& reward_;
};

struct Slot : ScrollItem {
    void build() override { add(sized(110, 110, image("menu_img_item_slot"))); }
};

void addSlots(Scroller& scroller, int count)
{
    // The cells go straight into the scroller's own list; it takes up such a change on its next
    // step.
    for (int index = 0; index < count; ++index) scroller.scrollItemList.push_back(make<Slot>());
}

} // namespace

Gallery::Gallery()
{
    add(make<Quad>(1280, 720, Palette::Ink));
    addButtons();
    addTags();
    add(at(632, 20, make<VDotUI>(680)));
    addLists();
    addGauges();
}

void Gallery::addButtons()
{
    add(at(20, 20, make<BaseButton>(CancleButton.sized(280, 80))));
    add(at(320, 20, make<BaseButton>(OKButton.sized(280, 80))));
    add(at(20, 112, make<BaseButton>(ButtonTypeC.sized(184, 70).labelled(ButtonText{32}, 22))));
    add(at(218, 112, make<BaseButton>(ButtonTypeD.sized(184, 70).labelled(ButtonText{33}, 22))))->disable();
    add(at(416, 112, make<BaseButton>(ButtonTypeE.sized(184, 70).labelled(ButtonText{61}, 22))));

    const auto marked = add(at(20, 196, make<BaseButton>(ButtonTypeA.withIcon("menu_icon_ticket").with(&ButtonLook::labelSize, 18))));
    marked->setText(menuText(32));
    marked->createNewMark();
    add(at(135, 196, make<BaseButton>(ButtonTypeA.withIcon("menu_icon_rank"))));
    add(at(250, 210, make<BaseButton>(FlatStyleButton.labelled(ButtonText{16}, 20))));
    add(at(436, 210, make<BaseButton>(CloseButton)));
    const auto portrait = make<UserPicture>();
    portrait->initialize();
    add(at(Rect{516, 198, 84, 84}, portrait));

    add(at(20, 300, make<CheckBox>(menuText(169), 200)));
    // A check box starts out on, so this one is switched off to show both states.
    add(at(320, 300, make<CheckBox>(menuText(343), 200)))->off();
}

void Gallery::addTags()
{
    double x = 20;
    // Each tag begins 36 beyond the right end of the one before, so a wider one moves the rest
    // along instead of running into them.
    for (const auto& [type, price] : {std::pair(0, 12500), std::pair(1, 30), std::pair(3, 5), std::pair(4, 1200)})
        x += add(at(x, 384, make<PriceTag>(type, price)))->width() + 36;
    x = 20;
    for (const int kind : {0, 3, 8, 4, 7}) x += add(at(x, 448, make<RewardTag>(kind, kind == 7 ? 5000 : 2)))->width() + 12;
}

void Gallery::addLists()
{
    // Eight rows at a pitch of 78 need more than the 350 in view, so the last ones are cut off
    // until the list is scrolled.
    const auto rows =
        make<ScrollView>(ScrollLayout{.viewWidth = 600, .viewHeight = 350, .slotWidth = 600, .slotHeight = 72, .rowSpace = 6});
    for (int kind = 0; kind < 8; ++kind) rows->scrollItemList.push_back(make<RewardRow>(kind));
    std::vector<Ref<MenuPageTab>> tabs;
    std::vector<Ref<MenuPageContent>> contents;
    for (const int label : {31, 32, 33}) {
        // The size is read before the new tab goes in, which puts the three at 660, 863 and 1066.
        tabs.push_back(add(at(660 + 203 * tabs.size(), 20, make<MenuTab>(menuText(label)))));
        contents.push_back(add(at(660, 86, make<MenuPageContent>())));
    }
    add(at(660, 75, make<Quad>(600, 1.5, Palette::Amber)));
    contents[0]->add(rows);
    // Tabs and contents belong together by index, so both vectors must be filled in the same
    // order.
    tabs_.init(tabs, contents);

    const ScrollLayout slots{.viewWidth = 600, .viewHeight = 110, .slotWidth = 110, .slotHeight = 110, .col = 5, .colSpace = 12};
    const auto grid = add(at(660, 456, make<ScrollView>(slots)));
    // Four cells and the one from addSlot() fill the five columns: 5 * 110 + 4 * 12 = 598 of 600.
    addSlots(*grid, 4);
    grid->addSlot(0);
    const auto strip = add(at(660, 586, make<VScrollView>(slots)));
    addSlots(*strip, 9);
    // Nine cells take 9 * 110 + 8 * 12 = 1086, so there is room to scroll; at -60 the first cell
    // shows only its last 50 units.
    strip->fCurrentViewPositionX(-60);
}

void Gallery::addGauges()
{
    for (const double value : {35, 100}) {
        const auto gauge = add(at(20, value == 35 ? 640 : 676, make<LoadingPrograssBar>(580, 20)));
        gauge->setMaxValue(100);
        gauge->setValue(value);
    }
    add(make<MenuDescription>())->setData({.desc = menuText(76), .fX = 210, .fY = 632});
}
