#pragma once
#include "game/ui/gpupopuptypea.h"
#include "game/ui/loadingprograssbar.h"

// Downloads the part or the chapter that the downloader's `downType` names, for as long as it is open. Finished or cancelled, it says
// so on `InvestigationEvent` and leads back to the settings.
class PartDownloadPrograssPopup : public GpuPopupTypeA {
public:
    static constexpr auto type = PopupType::PART_PROGRASS_POPUP;
    void init() override;
    void close() override;

private:
    void setValue(double percent);

    bool wholePart_ = true;
    Ref<Text> percent_;
    Ref<LoadingPrograssBar> bar_;
};
