/*
 * Makes buttons on demand from registered makers, keeps them by type and relays their clicks to
 * the bus.
 */
#include "game/ui/buttonmanager.h"

void ButtonManager::add(const ButtonLook& look)
{
    add(look.type, [look] { return make<BaseButton>(look); });
}

Ref<BaseButton> ButtonManager::live(const std::string& type) const
{
    const auto found = buttons_.find(type);
    // A button that has ended counts as none, so `getButton` makes a fresh one and overwrites the
    // entry.
    return found == buttons_.end() || found->second->ended() ? nullptr : found->second;
}

Ref<BaseButton> ButtonManager::getButton(const std::string& type)
{
    if (const auto button = live(type)) return button;
    const auto maker = makers_.find(type);
    if (maker == makers_.end()) {
        logWarning("ButtonManager", "there is no button \"", type, "\"");
        return nullptr;
    }
    const auto button = maker->second();
    button->button_click.on(this, &ButtonManager::forward);
    return buttons_[type] = button;
}

void ButtonManager::forward(const ButtonClickData& click)
{
    // A click whose type has no live button here is dropped.
    if (live(click.buttonType)) sendClick(click);
}

void ButtonManager::removeButton(const std::string& type)
{
    if (const auto entry = buttons_.extract(type)) entry.mapped()->remove();
}

void ButtonManager::allRemoeButton()
{
    // The map is emptied first, so a `remove` that leads back here cannot disturb the loop.
    for (const auto& [type, button] : std::exchange(buttons_, {})) button->remove();
}
