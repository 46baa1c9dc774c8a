/*
 * Builds a warning dialog with a pulsing icon, a message and two buttons, and passes the player's
 * choice to callbacks. `init` makes the message without its words; `setData` fills it in and so
 * has to come after. `setFunction` supplies what the buttons run.
 */
#include "game/storymap/start/recommendslevelpopup.h"
#include "game/guide/phrases.h"
#include "game/resources/pictures.h"

namespace {

constexpr Phrase Warning{"경고", "Warning", "警告"};
constexpr Phrase YourStats{" 수치가", "Your stats are", "能力値が"};
constexpr Phrase AreTooLow{"권장 수치보다 낮습니다.", "lower than recommended.", "推奨値に届いていません。"};
constexpr Phrase GrowFirst{"캐릭터를 성장하거나 아이템을 착용 후 이용 해주세요.", "Train your main card or equip items first.",
                           "協力者を育てるか、アイテムを装備してください。"};
constexpr MenuText StartAnyway{410};
constexpr ButtonText GoBack{34};

constexpr Point Size{784, 538}, IconCentre{326, 56}, TitlePlace{360, 34};
constexpr Rect Band{42, 100, 700, 300}, Divider{42, 416, 700, 2};
const TextStyle Title{.width = 220, .height = 44, .size = 32, .colour = 0xC50E0E, .align = Align::Left, .bold = true};
const TextStyle Message{.height = Band.height, .size = 26, .html = true, .leading = 12};
constexpr double PulseStep = 0.03, PulseLow = 0.3;

constexpr auto Cancel = CancleButton.sized(260, 69).labelled(GoBack);
constexpr auto GameStartButton =
    ButtonLook{ButtonType::OK_BUTTON, {"btn_red"}, "btn_red_on"}.sized(260, 69).labelled(StartAnyway).coloured(Palette::White);

} // namespace

void RecommendsLevelPopup::init()
{
    setBg(Size.x, Size.y);
    titleBG_->visible = false; // the red title would be lost on it
    Image* icon = attachContainer(centred(image("warning_icon")), IconCentre.x, IconCentre.y).get();
    // The handler keeps its own direction in `step`. From an alpha of 1 it falls by 0.03 a frame,
    // reaches 0.28 after 24 frames and turns; the next frame is at 0.31, inside the limits again,
    // so it does not turn twice.
    icon->onFrame({icon, [icon, step = -PulseStep](double) mutable {
                       icon->alpha += step;
                       if (icon->alpha <= PulseLow || icon->alpha >= 1) step = -step;
                   }});
    attachContainer(make<Text>(Title, phrase(Warning)), TitlePlace.x, TitlePlace.y);
    popupContainer_->add(at(Band, image("common_bg_gradient")));
    popupContainer_->add(at(Divider, image("common_list_divider_h")));
    message_ = addText(Message, Band.y);
    addButton(Cancel, Place::Left, {this, &RecommendsLevelPopup::cancel});
    addButton(GameStartButton, Place::Right, {this, &RecommendsLevelPopup::start});
}

void RecommendsLevelPopup::setData(const std::vector<int>&)
{
    // The first two phrases form one sentence that runs over the line break, so they cannot be
    // reordered or translated apart.
    message_->text(concat(phrase(YourStats), "<br><font color=\"#FF4841\">", phrase(AreTooLow), "</font><br>", phrase(GrowFirst)));
}

void RecommendsLevelPopup::setFunction(Callback<> confirm, Callback<> cancel)
{
    // Both are replaced at once: a call without `cancel` also drops the one set before.
    confirm_ = std::move(confirm);
    cancel_ = std::move(cancel);
}

void RecommendsLevelPopup::start(const ButtonClickData& click)
{
    button_click.emit(click);
    if (!confirm_) return;
    // Runs while the dialog is still up; it closes afterwards.
    confirm_();
    close();
}

void RecommendsLevelPopup::cancel()
{
    cancel_();
    close();
}
