/*
 * Shows the opening word twice, a solid banner and a faint echo over it, and counts frames to fade
 * both before it calls back and goes.
 */
#include "game/pvp/battle/intro/pvp_fightpanel.h"
#include "game/resources/pictures.h"

namespace {

constexpr Point Place{474, 241}, DuelCentre{655, 364};
constexpr Point DuelSize{728, 160};
constexpr int EchoFades = 10, BannerFades = 24, LastFrame = 39;

} // namespace

PVP_FightPanel::PVP_FightPanel(Form form, Callback<> done) : done_(std::move(done))
{
    const auto word = [form](double duelScale) {
        if (form == Scramble) return at(Place, image("img_pvp_fight"));
        return at(DuelCentre, sized(DuelSize.x * duelScale, DuelSize.y * duelScale, centred(image("pvp_txt_fight"))));
    };
    banner_ = add(word(1));
    echo_ = add(word(2));
    reset();
    onFrame({this, &PVP_FightPanel::update});
}

void PVP_FightPanel::reset()
{
    banner_->alpha = 1;
    echo_->alpha = 0.15;
    frame_ = 0;
}

void PVP_FightPanel::update()
{
    ++frame_;
    // From 0.15 the echo is gone at frame 17, after eight steps; from 1 the banner is gone at
    // frame 30, after seven.
    if (frame_ >= EchoFades) echo_->alpha -= 0.02;
    if (frame_ >= BannerFades) banner_->alpha -= 0.15;
    if (frame_ < LastFrame) return;
    done_();
    remove();
}
