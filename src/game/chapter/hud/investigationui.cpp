/*
 * Builds the parts that lie over a chapter's scene and gives some of them their places; init()
 * then fills the skill bar if there is one.
 */
#include "game/chapter/hud/investigationui.h"
#include "game/ui/gamepausepopup.h"

namespace {

constexpr ButtonText Move{77};
constexpr Point PanelPlace{10, 10}, MovePlace{1132, 589}, PausePlace{1196, 12};
constexpr double HintGap = 45, ButtonStep = 121;

constexpr auto Btn_changeScene = ButtonLook{ButtonType::IVT_UI_CHANGE_SCENE, {"btn_move"}, "btn_move_on"}.labelled(Move, 22).sounding("");

} // namespace

// Each add() lays its part over the former ones, and members are initialised in the order of their
// declaration, so reordering them in the class changes what covers what.
InvestigationUi::InvestigationUi()
    : charInfo(add(at(PanelPlace, make<CharacterInfo>()))),
      mentInfo(add(make<MentInfo>())),
      btn_changeScene(add(at(MovePlace, make<BaseButton>(Btn_changeScene)))),
      btn_secondEye(add(make<Btn_secondEye>())),
      selectScene(add(make<SelectScene>())),
      selectScript(add(make<SelectScript>())),
      selectSkill(gameInfo().BUILD_OPTION_USESKILL ? add(make<SelectSkill>()) : nullptr),
      missionList(add(make<MissionList>())),
      mentScript(add(make<MentScript>())),
      missionTitle(add(make<MissionTitle>())),
      mentTitle(add(make<MentTitle>())),
      pPauseButton(add(at(PausePlace, make<BaseButton>(MiniGamePauseButton))))
{
    mentInfo->setIconPosition(-1, PanelPlace.y + CharacterInfo::Height + HintGap);
    if (selectSkill) btn_changeScene->y -= ButtonStep; // the skill bar's button takes the corner
    // Reckoned from where the move button ended up: without skills the two stand at 589 and 468,
    // with skills at 468 and 347.
    at(MovePlace.x, btn_changeScene->y - ButtonStep, btn_secondEye);
}

void InvestigationUi::init()
{
    if (selectSkill) selectSkill->init();
}
