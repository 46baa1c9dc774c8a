#pragma once
#include "game/ui/basebutton.h"
#include <map>

// The buttons that the menu's screens share: one live button a type, whose clicks go out on the `ButtonBus` before its holder hears them.
// A button lives until it is removed, also with the screen that it stands on. Dialogs make their own buttons instead.
class ButtonManager : public Service<ButtonManager> {
public:
    using Maker = std::function<Ref<BaseButton>()>;

    // What a room offers: a look, a class with a `type` of its own, or any maker.
    void add(const ButtonLook&);
    void add(const std::string& type, Maker maker) { makers_[type] = std::move(maker); }
    template <class B> void add() { add(B::type, make<B>); }

    Ref<BaseButton> getButton(const std::string& type); // none, and a line in the log, for a type that no room has added
    template <class B> Ref<B> getButton() { return std::dynamic_pointer_cast<B>(getButton(B::type)); }
    void removeButton(const std::string& type);
    void allRemoeButton();

private:
    Ref<BaseButton> live(const std::string& type) const;
    void forward(const ButtonClickData&);

    std::map<std::string, Maker> makers_;
    std::map<std::string, Ref<BaseButton>> buttons_;
};

inline ButtonManager& buttons() { return ButtonManager::getInstance(); }

inline void sendClick(const ButtonClickData& click) { ButtonBus::getInstance().button_click.emit(click); }
// For a button that a screen makes itself and whose clicks the menu routes all the same: `add(onBus(make<BaseButton>(AcceptButton)))`.
template <class B> Ref<B> onBus(Ref<B> button)
{
    button->button_click.on(button.get(), sendClick);
    return button;
}
