#pragma once
#include "engine/display/progressbar.h"
#include "game/result/summary/expfill.h"
#include "game/ui/menuuipanel.h"

// The small displays of the result page.

// The name, the level and the gauge beneath the card, which fills by itself. It belongs at the page's origin.
class CharLevelInfo_forResult : public MenuUIPanel {
public:
    CharLevelInfo_forResult(const CharData& before, const CharData& after, int gainedExp);

private:
    void show();
    void complete() override;

    ExpFill fill_;
    Ref<Text> level_, exp_;
    Ref<engine::ProgressBar> gauge_;
};

// The player's level and their way to the next. It follows the profile.
class UserInfoPanel_forResult : public Container {
public:
    UserInfoPanel_forResult();

private:
    void show(bool namesTopLevel);

    Ref<Text> level_, percent_;
    Ref<engine::ProgressBar> gauge_;
};

// "+40 EXP", which rises into its place and fades.
struct ExpGainPanel : Container {
    ExpGainPanel(Point place, int exp);
};

// Minutes, if there are any, and seconds.
struct PlayTimePanel : Container {
    explicit PlayTimePanel(int seconds);
};

// One line on a reward for the chapter's completion rate: the first, second or third, from 0.
struct ChapterObjectiveAchievementNoti : Container {
    ChapterObjectiveAchievementNoti(int index, const std::string& rewardContent);
};
