#pragma once
#include "game/ui/gpupopuptypea.h"
#include "game/ui/popuptype.h"

// Tells what finding 30, 60 and 100 percent of the chosen chapter brings, and marks what has been reached. The server gives these
// rewards by itself.
class ChapterRateRewardPopup : public GpuPopupTypeA {
public:
    static constexpr auto type = PopupType::CHAPTER_REWARD_POPUP;
    void init() override;
};
