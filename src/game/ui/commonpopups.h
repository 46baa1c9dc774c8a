#pragma once
#include "game/ui/gpupopuptypea.h"

// The dialogs that every screen uses: `popups().getPopup<NotiPopup>()->setData(NotEnoughCubic())`.

// What they share: one text above the buttons, which shrinks rather than leave its place.
class TextPopup : public GpuPopupTypeA {
public:
    void setData(const std::string& text) { desc_->text(text); }

protected:
    Ref<Text> desc_;
};

// A notice. Only its OK, not the back key, runs the return function, and does so after the notice has gone.
class NotiPopup : public TextPopup {
public:
    static constexpr auto type = PopupType::NOTI_POPUP;
    void init() override;
    void setTitle(const std::string& title) { setPopupTitle(title); }
    void setReturnFunction(Callback<> next) { return_ = std::move(next); }

private:
    void ok();
    Callback<> return_;
};

// A short message. Its completion runs after it has gone, whether by OK or by the back key.
class StringSimplePopup : public TextPopup {
public:
    static constexpr auto type = PopupType::STRING_POPUP;
    void init() override;
    void returnPopup(Callback<> completion) { completion_ = std::move(completion); }
    void close() override;

private:
    Callback<> completion_;
};

// Tells of a reward and shows it.
class NotiSystemGiftPopup : public TextPopup {
public:
    static constexpr auto type = PopupType::NOTI_SYSTEM_GIFT_POPUP;
    void init() override;
    void setData(const std::string& title, const std::string& text, int rewardKind, double amount);

private:
    Ref<DisplayObject> reward_;
};

// Yes or no. The answer runs while the question is still open, `confirm` after `button_click`; the back key runs neither.
class AskNextStepPopup : public TextPopup {
public:
    static constexpr auto type = PopupType::ASK_NEXTSTEP_POPUP;
    void init() override;
    void setData(const std::string& text, bool cancelButtonVisible = true, double textHeight = -1);
    void setFunction(Callback<> confirm, Callback<> cancel = {});

protected:
    virtual void yes(const ButtonClickData&);

    Callback<> confirm_, cancel_;

private:
    void no();

    Ref<BaseButton> okButton_, cancelButton_;
    double okBesideCancel_ = 0;
};

// A longer question with a title and a close button. Its OK only says `button_click`: the opener closes it.
class AskNextStepTitlePopup : public TextPopup {
public:
    static constexpr auto type = PopupType::ASK_NEXTSTEP_TITLE_POPUP;
    void init() override;
    void setData(const std::string& title, const std::string& text);
};

// The server is down for maintenance. OK ends the game.
class SystemShutDownPopup : public TextPopup {
public:
    static constexpr auto type = PopupType::SYSTEM_SHUTDOWN_POPUP;
    void init() override;
};

// The server's own words, with markup, on why nobody may play now. OK ends the game.
class AlertNoticePopup : public TextPopup {
public:
    static constexpr auto type = PopupType::ALERT_NOTI_POPUP;
    void init() override;
    void text(const std::string& notice); // halfway between the frame's upper edge and the button

private:
    void ok();
    Ref<BaseButton> okButton_;
};
