/*
 * Keeps a column of hint buttons in which a button's idx equals its place in buttons_. A tap
 * travels as ClickMentBtn with that idx, and MentInfo answers it with ShowMentScript, to which it
 * adds the hint's code. Removing a button renumbers those below and slides them up, so an idx that
 * was kept from earlier has to go through idxNow().
 */
#include "game/chapter/hud/hints/mentinfo.h"
#include "game/chapter/hud/overlay.h"

namespace {

constexpr double Gap = 10, MoveSeconds = 1;

// In the order of Btn_ment::Kind, which starts at 1: Conversation is 2 and takes entry 2 - 1 = 1.
constexpr ButtonLook Looks[] = {
    {ButtonType::IVT_MENT_BTN, {"btn_sense_on"}, "btn_sense"},
    {ButtonType::IVT_MENT_BTN, {"btn_conversation_on"}, "btn_conversation"},
    {ButtonType::IVT_MENT_BTN, {"btn_clue_on"}, "btn_clue"},
};

} // namespace

Btn_ment::Btn_ment(int idx, Kind type, std::string mentCode)
    : BaseButton(Looks[type - Sense]), idx(idx), type(type), mentCode(std::move(mentCode))
{
    alpha = 0;
    tween(*this, MoveSeconds, {{alpha, 1}}, {.ease = Ease::InOut});
    // The member is read at the tap, because removals change it; a bare idx here would name the
    // constructor's parameter.
    onTap(*this, {this, [this] { InvestigationEvent::getInstance().ClickMentBtn.emit(this->idx, y); }});
}

void Btn_ment::goUp(double goY) { tween(*this, MoveSeconds, {{y, goY}}, {.ease = Ease::InOut}); }

MentInfo::MentInfo()
{
    InvestigationEvent::getInstance().ClickMentBtn.on(this, [this](int idx, double textY) {
        if (has(idx)) InvestigationEvent::getInstance().ShowMentScript.emit(idx, buttons_[idx]->mentCode, textY);
    });
}

// Buttons that already stand are not moved; the new corner counts for those that are added or
// slide up later.
void MentInfo::setIconPosition(double left, double top) { corner_ = {left == -1 ? corner_.x : left, top == -1 ? corner_.y : top}; }

double MentInfo::topOf(const Btn_ment& button) const { return corner_.y + button.idx * (button.height() + Gap); }

void MentInfo::addMent(int type, const std::string& mentCode)
{
    if (type < Btn_ment::Sense || type > Btn_ment::Clue) return;
    const auto button = add(make<Btn_ment>(int(buttons_.size()), Btn_ment::Kind(type), mentCode));
    buttons_.push_back(at(corner_.x, topOf(*button), button));
}

int MentInfo::idxNow(int idx, const std::string& mentCode) const
{
    if (has(idx) && buttons_[idx]->mentCode == mentCode) return idx;
    // The place no longer holds that code, so the code decides: if the hint at 2 was pressed and
    // the one at 0 has gone since, this finds it at 1.
    const auto found = std::ranges::find(buttons_, mentCode, &Btn_ment::mentCode);
    return found == buttons_.end() ? -1 : (*found)->idx;
}

void MentInfo::removeMent(int idx)
{
    if (!has(idx)) return;
    buttons_[idx]->remove();
    buttons_.erase(buttons_.begin() + idx);
    // After the erase idx is the place of the next button: with 1 gone out of four, the old 2 and
    // 3 become 1 and 2. The number is set first, since topOf() reckons from it.
    for (; has(idx); ++idx) {
        buttons_[idx]->idx = idx;
        buttons_[idx]->goUp(topOf(*buttons_[idx]));
    }
}

void MentInfo::removeBtn(int type)
{
    const auto found = std::ranges::find_if(buttons_, [type](auto& button) { return button->type == type; });
    if (found != buttons_.end()) removeMent((*found)->idx);
}

void MentInfo::removeBtns()
{
    removeChildren();
    buttons_.clear();
}
