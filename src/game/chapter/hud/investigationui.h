#pragma once
#include "game/chapter/hud/dialogue/selectscript.h"
#include "game/chapter/hud/hints/mentinfo.h"
#include "game/chapter/hud/hints/mentviews.h"
#include "game/chapter/hud/missions/missionlist.h"
#include "game/chapter/hud/missions/missiontitle.h"
#include "game/chapter/hud/panel/characterinfo.h"
#include "game/chapter/hud/selectscene.h"
#include "game/chapter/hud/skills/btn_secondeye.h"
#include "game/chapter/hud/skills/selectskill.h"

// All that lies over a chapter's scene for the whole run, from the bottom up. It decides nothing: the mediator shows and hides the
// parts, and adds the bag and the monologue on top. The textures of the group "investigation" must be loaded.
class InvestigationUi : public Container {
public:
    InvestigationUi();
    void init(); // fills the skill bar, which announces the passive skills

    const Ref<CharacterInfo> charInfo;
    const Ref<MentInfo> mentInfo;
    const Ref<BaseButton> btn_changeScene;
    const Ref<Btn_secondEye> btn_secondEye;
    const Ref<SelectScene> selectScene;
    const Ref<SelectScript> selectScript;
    const Ref<SelectSkill> selectSkill; // none unless the game is built with skills
    const Ref<MissionList> missionList;
    const Ref<MentScript> mentScript;
    const Ref<MissionTitle> missionTitle;
    const Ref<MentTitle> mentTitle;
    const Ref<BaseButton> pPauseButton;
};
