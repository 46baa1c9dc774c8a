/*
 * Stacks wide buttons beneath each other and shrinks the whole column once it outgrows its room.
 * Each button hands its tap to the callback that was given with it.
 */
#include "game/chapter/hud/listbuttons.h"

namespace {

constexpr ButtonLook ListButton{.type = ButtonType::IVT_SELECT_SCENE,
                                .skin = {"bg_quest_list", {70, 0, 20, Btn_selectScene::Height}},
                                .downSkin = "bg_quest_list_on",
                                .width = Btn_selectScene::Width,
                                .height = Btn_selectScene::Height,
                                .sound = ""};
constexpr Rect LabelBox{56, 19, Btn_selectScene::Width - 112, Btn_selectScene::Height - 38};

} // namespace

Btn_selectScene::Btn_selectScene(const std::string& text) : BaseButton(ListButton)
{
    label_->style.html = true;
    setText(text);
}

void Btn_selectScene::layOut() { at(LabelBox, label_); }

void ListButtons::addButton(const std::string& text, Callback<> picked)
{
    const double top = double(buttons_.size()) * (Btn_selectScene::Height + gap_);
    buttons_.push_back(add(at(-Btn_selectScene::Width / 2, top, make<Btn_selectScene>(text))));
    buttons_.back()->button_click.on(this, [picked] { picked(); });
    // Scales the list as a whole, so the buttons keep their unscaled places. With a gap of 15 and
    // room for 473, four buttons give 1, and five give 473 / 595, about 0.79.
    scale(std::min(1., room_ / (top + Btn_selectScene::Height)));
}

void ListButtons::txtVisible(bool shown)
{
    for (const auto& button : buttons_) button->txtVisible(shown);
}
