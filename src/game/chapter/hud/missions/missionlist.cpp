/*
 * Shows the current mission in a box that slides out from behind a button. The button,
 * addMission() and delMission() all move it through slide(), which keeps isOpen_ in step with the
 * picture. At most one marker, a pulsing mark or a bobbing pointer, draws the eye to the button.
 * The marker owns its endless animation, so discarding it is enough to stop that.
 */
#include "game/chapter/hud/missions/missionlist.h"
#include "engine/core/scheduler.h"
#include "game/chapter/hud/overlay.h"
#include "game/guide/chapterrecords.h"
#include "game/resources/pictures.h"

namespace {

constexpr ButtonText Mission{76};
constexpr Rect ButtonBox{20, 589, 128, 111};
constexpr double TextInset = 22, SlideSeconds = 0.5;
constexpr double MarkScale = 1.44, MarkInset = 10, PulseSeconds = 0.7, Faint = 0.5;
constexpr double BobHeight = 6, BobSeconds = 0.5;
constexpr int FramesASecond = 30;
// Matched with the MethodType of a mission's row; another value there gives no marker.
enum MethodType { WithNewMark, WithPointer };
const TextStyle Words{.width = 600, .height = 72, .size = 26, .align = Align::Left, .html = true};

constexpr auto MissionButton = ButtonLook{.skin = {"btn_mission"}}.labelled(Mission, 22).sounding("");

} // namespace

MissionList::MissionList()
{
    box_ = add(at(ButtonBox.right(), ButtonBox.centre().y, untouchable(image("mission_txt_box"))));
    box_->alignPivot(0, 0.5);
    box_->alpha = 0;
    const auto strip = add(at(ButtonBox.right(), ButtonBox.y, untouchable(make<Container>())));
    // The strip starts at the button's right edge. Shut, the text lies at -600 with a width of
    // 600, just outside the clip.
    strip->clip = Rect{0, 0, TextInset + Words.width, ButtonBox.height}; // the text comes from behind the button
    text_ = strip->add(at(-Words.width, (ButtonBox.height - Words.height) / 2, make<Text>(Words)));

    button_ = add(at(ButtonBox, make<BaseButton>(MissionButton)));
    const auto toggle = [this] {
        // A tap in either direction counts as having noticed the mission.
        discard(marker_);
        slide(!isOpen_);
    };
    onTap(*button_, {this, toggle});
}

void MissionList::addMission(const std::string& missionCode, int closeTime)
{
    loadMisstion(missionCode);
    discard(marker_);
    if (closeTime > 0) {
        slide(true);
        // Drops the countdown of a former mission, which would otherwise shut the box too early on
        // this one.
        countdown_.renew();
        // Five seconds make 5 * 30 + 1 = 151 frames. If the player has shut the box by then,
        // slide() finds nothing to change.
        engine::afterFrames(closeTime * FramesASecond + 1, {&countdown_, [this] { slide(false); }});
    }
    const MissionModel mission = MissionWorker::getMission(missionCode);
    if (mission.MethodType == WithNewMark) addNewMark();
    if (mission.MethodType == WithPointer) addPointer();
}

void MissionList::delMission()
{
    discard(marker_);
    text_->text("");
    slide(false);
}

void MissionList::loadMisstion(const std::string& missionCode)
{
    const MissionModel mission = MissionWorker::getMission(missionCode);
    text_->text(mission.code.empty() ? "" : MissionScriptWorker::getMissionScript(mission.ScriptCode).Script);
}

void MissionList::slide(bool open)
{
    // Stores the new state and compares the old one with it, so a repeated call does not start the
    // movement again.
    if (std::exchange(isOpen_, open) == open) return;
    button_->skins(image(open ? "btn_mission_on" : "btn_mission"));
    tween(*this, SlideSeconds, {{box_->alpha, open ? 1. : 0.}, {text_->x, open ? TextInset : -Words.width}}, {.ease = Ease::InOut});
}

void MissionList::addNewMark()
{
    marker_ = add(at(ButtonBox.right() - MarkInset, ButtonBox.y + MarkInset, untouchable(centred(image("menu_icon_new")))));
    marker_->scale(MarkScale);
    pulse(Faint);
}

// Fades to the given alpha and then calls itself with the other one, 0.5 and 1 in turn, for as
// long as the marker lives.
void MissionList::pulse(double alpha)
{
    const auto turn = [this, alpha] { pulse(alpha == Faint ? 1 : Faint); };
    tween(*marker_, PulseSeconds, {{marker_->alpha, alpha}}, {.ease = Ease::InOut, .done = {marker_.get(), turn}});
}

void MissionList::addPointer()
{
    marker_ = add(untouchable(image("mission_point")));
    // The pivot at the middle of its foot lets bob() set it by the point that meets the button.
    marker_->alignPivot(0.5, 1);
    bob();
}

void MissionList::bob()
{
    // Each round starts with a jump to 6 above the button's edge, at 583. It sinks to 589 in half
    // a second and rests there for another half.
    at(ButtonBox.centre().x, ButtonBox.y - BobHeight, marker_);
    const auto rest = [this] { engine::after(BobSeconds, {marker_.get(), [this] { bob(); }}); };
    tween(*marker_, BobSeconds, {{marker_->y, ButtonBox.y}}, {.ease = Ease::InOut, .done = {marker_.get(), rest}});
}
