#pragma once
#include "engine/media/subtitles.h"
#include "game/base/display.h"

// The subtitle of a chapter's movie: one or two centred lines near the foot of the picture, laid out as on the 1280 x 720 stage.
class SubtitleView : public Container {
public:
    SubtitleView();

    // Shows the cue, if there is one and the player wants subtitles. It makes way while the controls are open.
    void setData(const engine::SubtitleCue*, bool controlsOpen);
    void hide() { visible = false; }

private:
    Ref<Text> shadow_, text_;
};
