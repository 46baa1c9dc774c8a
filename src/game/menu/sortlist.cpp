/*
 * The rows of choices and the head that opens them. A tap on the head toggles the panel, and a
 * touch lifted on a row becomes an option sent out through `select_sort_item`. The pick alone
 * changes neither the head nor the highlight: whoever hears it calls `selectType` and `off`. The
 * open state is kept once, in the head, and `show` moves arrow, panel and `returnFunction`
 * together.
 */
#include "game/menu/sortlist.h"
#include "game/player/sortmanager.h"
#include "game/resources/gamesound.h"
#include "game/resources/pictures.h"
#include <numbers>

namespace {

constexpr auto Opens = "Sound_09_1", Closes = "Sound_09_2";

constexpr auto Head = ButtonLook{.skin = {"login_bt1", {15, 15, 142, 31}}, .downSkin = "login_bt1", .labelSize = 18}.sized(152, 61);
constexpr Rect HeadLabel{12, 16, 100, 29};
constexpr Point ArrowPlace{126, 30};
constexpr double TurnSeconds = 0.5;

constexpr Point PanelPlace{4, 54};
constexpr double PanelWidth = 144, RowPitch = 52, RowInset = 2, RightmostPick = 137;
const TextStyle RowName{.width = 124, .height = RowPitch, .size = 20, .colour = Palette::Text};

} // namespace

SortButton::SortButton() : BaseButton(Head)
{
    arrow_ = add(at(ArrowPlace, centred(image("dropdown_icon"))));
    layOut();
}

void SortButton::layOut() { at(HeadLabel, label_); }

void SortButton::selectButton(bool on)
{
    selected_ = on;
    tween(*arrow_, TurnSeconds, {{arrow_->rotation, on ? std::numbers::pi : 0}}, {.ease = Ease::Out});
}

SortPanel::SortPanel(std::vector<int> options, int sortKind) : options_(std::move(options)), sortKind_(sortKind)
{
    const auto names = SortManager::nameList(sortKind);
    add(sized(PanelWidth, RowPitch * options_.size(), image("bg_black")));
    for (size_t row = 0; row < options_.size(); ++row) add(at(RowInset, row * RowPitch, image("dropdown_list_bg")));
    highlight_ = add(at(RowInset, 0, image("dropdown_list_bg_on")));
    // Names are looked up by option, not by row: options {3, 5} show `names[3]` in row 0 and
    // `names[5]` in row 1.
    for (size_t row = 0; row < options_.size(); ++row)
        add(at((PanelWidth - RowName.width) / 2, row * RowPitch, make<Text>(RowName, names[options_[row]])));
    touched.on(this, &SortPanel::onTouch);
}

// With options {2, 5, 7}, option 5 is in row 1 and puts the highlight at y = 52. The option has to
// be one of the panel's own.
void SortPanel::selectIndex(int option) { highlight_->y = RowPitch * (std::ranges::find(options_, option) - options_.begin()); }

// The page hides the panel as soon as a finger comes down on it, so a button in its place would never be triggered.
void SortPanel::onTouch(const Touch& touch)
{
    const auto [x, y] = touch.in(*this);
    // The bounds are tested first so that the division stays within the rows: y = 110 gives 110 /
    // 52, row 2.
    if (!touch.lifted() || x < 0 || x > RightmostPick || y < 0 || y >= RowPitch * options_.size()) return;
    MenuUIEvent::getInstance().select_sort_item.emit(options_[size_t(y / RowPitch)], sortKind_);
}

SortList::SortList(const std::vector<int>& options, int sortKind) : sortKind_(sortKind)
{
    panel_ = add(at(PanelPlace, make<SortPanel>(options, sortKind)));
    panel_->visible = false;
    head_ = add(make<SortButton>());
    head_->button_click.on(this, &SortList::toggle);
    // Sets both panel and head, so it comes after they are made. `options` must not be empty.
    selectType(options.front());
}

void SortList::setTopOpne() { panel_->y = -panel_->height(); }

void SortList::selectType(int option)
{
    head_->setText(SortManager::nameList(sortKind_)[option]);
    panel_->selectIndex(option);
}

void SortList::toggle()
{
    // Closing by the head does not pass through `off`, so `Closes` is not played here.
    show(!isSelected());
    if (isSelected()) effectSound(Opens);
}

void SortList::off()
{
    show(false);
    effectSound(Closes);
}

void SortList::show(bool open)
{
    // The head changes first, so that `returnFunction` already finds the new state in
    // `isSelected`.
    head_->selectButton(open);
    panel_->visible = open;
    returnFunction(open);
}
