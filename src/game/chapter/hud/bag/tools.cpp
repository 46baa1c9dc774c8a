/*
 * Keeps the picks as slot numbers into the bag's list, and redraws slots and buttons from them
 * after each change. A tap goes through `touchSlot`, a mode change through `setMode`, and both end
 * in `show`, which also decides what the buttons allow. Using a tool reports its code by signal
 * and closes the bag; combining changes the `ToolBag` directly and returns to the normal mode.
 * Since picks are numbers and not codes, they must be corrected whenever tools move.
 */
#include "game/chapter/hud/bag/tools.h"
#include "game/chapter/hud/bag/tool_viewpopup.h"
#include "game/chapter/hud/overlay.h"
#include "game/guide/phrases.h"
#include "game/resources/pictures.h"

namespace {

enum Layer { Sheet };

constexpr ButtonText Bag{73}, Combine{74}, Make{124}, Look{125}, Use{126};
constexpr Phrase PickTwo{"조합할 아이템을 두개 선택해 주세요.", "Pick two things to combine.", "合わせる道具を二つ選んでください。"};

constexpr Rect Frame{198, 16, 883, 688};
// From here on within the frame.
constexpr Rect TitleBand{161, 14, 560, 74}, TitleBox{291, 27, 300, 48}, Ground{26, 100, 831, 483}, InstructionBox{26, 597, 279, 72};
constexpr Point FirstSlot{42, 110}, ModePlace{636, 21}, ClosePlace{803, 24};
constexpr Point ViewPlace{165, 597}, MixPlace{311, 597}, UsePlace{457, 597};
constexpr double SlotGap = 7;
constexpr size_t SlotsInRow = 5;
const TextStyle Title{.size = 32, .colour = Palette::Cream};
const TextStyle Instruction{.size = 16, .colour = Palette::Cream};

Ref<Container> lookOf(Ref<Image> ground, const char* titleBand, GameText title)
{
    const auto look = make<Container>();
    look->add(at(Ground, std::move(ground)));
    look->add(at(TitleBand, image(titleBand)));
    look->add(at(TitleBox, make<Text>(Title, title())));
    return look;
}

} // namespace

Tools::Tools(ToolBag& bag) : bag_(bag), recipes_(ToolsMixWorker::getToolsMixList())
{
    visible = false;
    const auto panel = add(at(Frame.x, Frame.y, make<Container>()));
    panel->add(scale9(Skins::Frame, Frame.width, Frame.height));
    normalLook_ = panel->add(lookOf(scale9(Skins::Inset), "popup_title_bg", Bag));
    mixLook_ = panel->add(lookOf(image("img_mixing_bg"), "img_mixing_title_bg", Combine));
    mixLook_->add(at(InstructionBox, make<Text>(Instruction, phrase(PickTwo))));

    for (size_t i = 0; i < slots_.size(); ++i) {
        // Slot 7 is in column 2 of row 1: its offset is 2 * (154 + 7) = 322 across and 154 down.
        // Only columns have a gap; rows touch.
        const Point offset{double(i % SlotsInRow) * (ToolSlot::Side + SlotGap), double(i / SlotsInRow) * ToolSlot::Side};
        slots_[i] = panel->add(at(FirstSlot + offset, make<ToolSlot>()));
        onTap(*slots_[i], {this, [this, i] { touchSlot(i); }});
    }

    panel->add(at(ClosePlace, make<BaseButton>(Btn_tool_close)))->button_click.on(this, [this] { close(); });
    mode_ = panel->add(at(ModePlace, make<ToolButton>("btn_mixing_01", Combine, 20)));
    view_ = panel->add(at(ViewPlace, make<ToolButton>("btn_view", Look)));
    mix_ = panel->add(at(MixPlace, make<ToolButton>("btn_mixing_04", Make)));
    use_ = panel->add(at(UsePlace, make<ToolButton>("btn_use", Use)));
    mode_->button_click.on(this, [this] { setMode(!isMixMode_); });
    view_->button_click.on(this, &Tools::view);
    mix_->button_click.on(this, &Tools::mix);
    use_->button_click.on(this, &Tools::use);
    // Comes last, because it dresses the buttons and fills the slots, which must all exist by
    // then.
    setMode(false);
}

void Tools::open()
{
    put(Sheet, curtain("bg_black", 0.7)); // a new one, which takes over from the fingers on the scene
    visible = true;
}

void Tools::toolRemoved(int slot)
{
    if (slot < 0) return;
    // The removed tool loses its pick, and picks behind it move down by one with their tools. With
    // slots 1 and 4 picked, removing slot 1 leaves 3.
    std::erase(picks_, size_t(slot));
    for (size_t& pick : picks_)
        if (pick > size_t(slot)) --pick;
    show();
}

void Tools::toolsLoaded()
{
    // The old numbers could now point at other tools, or past the end of the bag.
    picks_.clear();
    show();
}

void Tools::touchSlot(size_t slot)
{
    if (slot >= bag_.tools.size()) return;
    // Normally a tap moves the single pick. While combining it adds or takes back a pick, and a
    // tap on a third tool drops both: with 0 and 3 picked, tapping 5 leaves none.
    if (!isMixMode_)
        picks_ = {slot};
    else if (isPicked(slot))
        std::erase(picks_, slot);
    else if (picks_.size() < 2)
        picks_.push_back(slot);
    else
        picks_.clear();
    show();
}

void Tools::setMode(bool isMixMode)
{
    isMixMode_ = isMixMode;
    normalLook_->visible = view_->visible = use_->visible = !isMixMode;
    mixLook_->visible = mix_->visible = isMixMode;
    if (isMixMode)
        mode_->dress("btn_mixing_02", "btn_mixing_02_on", Bag);
    else
        mode_->dress("btn_mixing_01", "btn_mixing_01_on", Combine);
    // The modes allow different numbers of picks, and a pair carried into the normal mode would
    // break its limit of one.
    picks_.clear();
    show();
}

void Tools::use()
{
    // Needs a pick, which holds because `show` enables the button only with one. The code is
    // copied, since the redraw and the listeners of `equipTool` may rewrite the slot.
    const std::string code = slots_[picks_.front()]->tool();
    picks_.clear();
    show();
    equipTool.emit(code);
    close(code);
}

void Tools::view()
{
    // Whatever popup was opened before goes first, so that there is one at most.
    discard(detail_);
    detail_ = add(make<Tool_viewPopup>(slots_[picks_.front()]->tool()));
}

void Tools::mix()
{
    // Relies on `show` having enabled the button only for a pair that `checkMix` accepts.
    bag_.mix(picks_[0], picks_[1], recipes_);
    // Drops the picks, which no longer fit the changed bag, and draws its new contents.
    setMode(false);
}

void Tools::close(const std::string& usedTool)
{
    visible = false;
    closeTools.emit(usedTool);
}

bool Tools::isPicked(size_t slot) const { return std::ranges::count(picks_, slot) > 0; }

// The one place where slots and buttons learn what is picked, so that they cannot disagree.
void Tools::show()
{
    const bool hasPair = picks_.size() == 2;
    // Places past the end of the bag are shown empty. Once a pair is picked, the other slots are
    // dimmed.
    for (size_t i = 0; i < slots_.size(); ++i)
        slots_[i]->show(i < bag_.tools.size() ? bag_.tools[i] : "", isPicked(i), hasPair && !isPicked(i));
    view_->enable(!isMixMode_ && !picks_.empty());
    use_->enable(!isMixMode_ && !picks_.empty());
    // The pair is tested first, because with fewer than two picks the indices would reach past the
    // end of `picks_`.
    mix_->enable(hasPair && bag_.checkMix(picks_[0], picks_[1], recipes_));
}
