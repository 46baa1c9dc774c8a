#pragma once
#include "game/guide/menuscriptmanager.h"

// The text with its first "{0}" replaced by the first value, then its first "{1}" by the second, and so on.
template <class... A> std::string getReplaceScript(std::string text, const A&... values)
{
    [[maybe_unused]] int index = 0;
    ((text = engine::replaceFirst(std::move(text), concat("{", index++, "}"), concat(values))), ...);
    return text;
}

// Each "|" becomes a line break.
inline std::string transDesc(std::string text) { return engine::replaceAll(std::move(text), "|", "\n"); }

// A text in the player's language, its placeholders filled: `menuText(80)`, `errorText(40, days)`.
template <class... A> std::string menuText(int id, const A&... values)
{
    return getReplaceScript(MenuScriptManager::getInstance().getScript(id), values...);
}
template <class... A> std::string errorText(int id, const A&... values)
{
    return getReplaceScript(MenuScriptManager::getInstance().getErrorScript(id), values...);
}
template <class... A> std::string buttonText(int id, const A&... values)
{
    return getReplaceScript(MenuScriptManager::getInstance().getButtonScript(id), values...);
}
template <class... A> std::string popupText(int id, const A&... values)
{
    return getReplaceScript(MenuScriptManager::getInstance().getPopupScript(id), values...);
}
template <class... A> std::string embedText(int id, const A&... values)
{
    return getReplaceScript(MenuScriptManager::getInstance().getEmbedScript(id), values...);
}
inline std::string loadingText(int id) { return MenuScriptManager::getInstance().getLoadingScript(id); }
