#pragma once
#include "game/ui/gpupopuptypea.h"
#include "game/ui/inputfield.h"

// Asks for a coupon's code. Its OK says `button_click`, and the opener closes it.
class InputCouponPopup : public GpuPopupTypeA {
public:
    static constexpr auto type = PopupType::COUPON_POPUP;

    void init() override;
    std::string getCoupon() const { return input_->text(); }

private:
    Ref<TextInput> input_;
};
