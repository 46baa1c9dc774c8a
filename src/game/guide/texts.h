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

// A text of the tables. It gets a name at the top of the file that shows it, so that a line tells what the player reads:
//     constexpr MenuText AwayOnRecall{48}, NeedsLevel{297};
//     notiPopup(NeedsLevel(level));
struct GameText {
    ScriptTable table{};
    int id = -1;

    constexpr explicit operator bool() const { return id >= 0; }
    // In the player's language, its placeholders filled.
    template <class... A> std::string operator()(const A&... values) const
    {
        return getReplaceScript(MenuScriptManager::getInstance().text(table, id), values...);
    }
};

template <ScriptTable of> struct TextOf : GameText {
    constexpr explicit TextOf(int number) : GameText{of, number} { }
};
using MenuText = TextOf<ScriptTable::MenuScript>;
using ErrorText = TextOf<ScriptTable::ErrorScript>;
using ButtonText = TextOf<ScriptTable::ButtonScript>;
using PopupText = TextOf<ScriptTable::PopupScript>;
using EmbedText = TextOf<ScriptTable::EmbedScript>;

// For a number that is worked out, or comes from a table: `menuText(FirstTitle + part)`.
template <class... A> std::string menuText(int id, const A&... values) { return MenuText{id}(values...); }
template <class... A> std::string errorText(int id, const A&... values) { return ErrorText{id}(values...); }
template <class... A> std::string buttonText(int id, const A&... values) { return ButtonText{id}(values...); }
template <class... A> std::string popupText(int id, const A&... values) { return PopupText{id}(values...); }
template <class... A> std::string embedText(int id, const A&... values) { return EmbedText{id}(values...); }
inline std::string loadingText(int id) { return MenuScriptManager::getInstance().getLoadingScript(id); }
