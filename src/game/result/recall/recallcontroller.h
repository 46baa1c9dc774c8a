#pragma once
#include "game/base/display.h"

class aRecallProgress;
class BaseGpuPopup;
class Btn_directComplete;
struct ChapterInfoModel;

// The screen of the current chapter's recall: how far it has come, its story going by, and the ways to end it. The chapter's scene
// adds it once the recall textures are loaded. It brings its own background and music; `remove` ends those and releases the textures.
class RecallController : public Container {
public:
    RecallController();
    void remove() override;

private:
    void loadPicture();
    void showRunning();
    void showComplete();
    void update();
    void askToCancel();
    void finishForTickets();
    void finishForCubic();
    void finishAtOnce(const std::string& recallPay);
    void collect();

    const Ref<const ChapterInfoModel> chapter_;
    Ref<Image> background_;
    Ref<aRecallProgress> progress_;
    Ref<Container> running_; // the feed and the three buttons; none once the time is up
    Ref<Btn_directComplete> ticketFinish_;
    Ref<BaseGpuPopup> question_;
};
