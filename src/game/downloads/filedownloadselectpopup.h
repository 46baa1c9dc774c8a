#pragma once
#include "game/ui/gpupopuptypea.h"

// The choice between downloading every chapter at once and each when it is played.
class FileDownLoadSelectPopup : public GpuPopupTypeA {
public:
    static constexpr auto type = PopupType::FILE_DOWNLOAD_SELECT_POPUP;
    void init() override;
    void setFunction(Callback<> total, Callback<> chapter, Callback<> close);

private:
    void onCloseButtonClick() override { choose(close_, "download_x"); }
    void choose(const Callback<>& choice, const std::string& event);

    Callback<> total_, chapter_, close_;
};
