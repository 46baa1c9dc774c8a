/*
 * Builds the drawer at the left edge of the home page and slides it in and out. All its parts are
 * children of the bar, so moving the bar's x carries them along. The handle turns the drawer to
 * its other state, and each shortcut sends a click with the type of the button that it stands for.
 */
#include "game/home/sidemenubar.h"
#include "game/base/gameinfo.h"
#include "game/resources/gamesound.h"
#include "game/resources/pictures.h"
#include "game/ui/buttonmanager.h"
#include "game/ui/menuuipanel.h"

namespace {

constexpr ButtonText CalendarLabel{27}, CouponLabel{28}, NoticesLabel{29};
constexpr auto SlideSound = "Sound_04";
// Open means an x of 0. Closed at -88, the shortcuts, which end at 84, lie left of the edge, while
// the handle from 91 to 135 still shows at 3 to 47. The bar starts at -92 and takes the closed
// place after its first round trip.
constexpr double FirstX = -92, ClosedX = -88, SlideSeconds = 0.5;
constexpr Rect Handle{91, 105, 44, 167}, Shortcut{6, 36, 78, 80};
constexpr double ShortcutStep = 112;
const TextStyle Caption{.width = Shortcut.width, .height = 24, .size = 18, .colour = Palette::Text};

constexpr struct {
    const char* icon;
    ButtonText caption;
    const char* buttonType;
} Shortcuts[] = {
    {"menu_icon_notice", NoticesLabel, ButtonType::OPEN_NOTI_BUTTON},
    {"menu_icon_stamp", CalendarLabel, ButtonType::OPEN_ATTENDANCE_BUTTON},
    {"menu_icon_coupon", CouponLabel, ButtonType::OPEN_COUPON_BUTTON},
};

} // namespace

SideMenuBar::SideMenuBar()
{
    const auto ground = add(untouchable(image("menu_side_menu_bg")));
    x = FirstX;
    // Rounded to keep the artwork on whole units: a remaining height of 219 gives 109.5 and
    // becomes 110.
    y = std::round((GameInfo::GAME_HEIGHT - ground->height()) / 2);
    arrow_ = add(at(Handle.centre().x - 2, ground->height() / 2, centred(image("menu_icon_next"))));
    arrow_->scale(0.7);

    const auto handle = add(at(Handle.x, Handle.y, make<MenuUIPanel>()));
    handle->createPanel(Handle.width, Handle.height);
    handle->select_ui_panel.on(this, [this] {
        slide(!open_);
        effectSound(SlideSound);
    });

    for (int row = 0; const auto& [icon, caption, buttonType] : Shortcuts) {
        // `row` is raised here, once for each pass, which puts the panels at y 36, 148 and 260.
        const auto panel = add(at(Shortcut.x, Shortcut.y + row++ * ShortcutStep, make<MenuUIPanel>()));
        panel->add(at(Shortcut.width / 2, 0, image(icon)))->alignPivot(0.5, 0);
        panel->add(at(0, Shortcut.height - Caption.height, make<Text>(Caption, caption())));
        panel->createPanel(Shortcut.width, Shortcut.height);
        // The type is copied into the lambda, which outlives this pass of the loop.
        panel->select_ui_panel.on(this, [type = buttonType] { sendClick({.buttonType = type}); });
    }
}

void SideMenuBar::slide(bool open)
{
    // A call for the state that the drawer is already in, or is already sliding to, ends here and
    // starts no second tween.
    if (std::exchange(open_, open) == open) return;
    tween(*this, SlideSeconds, {{x, open ? 0 : ClosedX}, {arrow_->rotation, open ? M_PI : 0}}, {Ease::Out});
}
