#pragma once
#include "game/base/prelude.h"
#include <array>
#include <optional>

enum class ScriptTable { MenuScript, ErrorScript, ButtonScript, PopupScript, EmbedScript, LoadingScript };

// Every text that the player reads, in six tables by number. The embedded texts and the loading tips come with the program, the others
// with the download. A number without a text gives the empty text, and a line in the log once the tables are there.
// Screens use the names of "texts.h".
class MenuScriptManager : public Service<MenuScriptManager> {
public:
    std::string text(ScriptTable, int id) const;
    std::string getScript(int id) const { return text(ScriptTable::MenuScript, id); }
    std::string getErrorScript(int id) const { return text(ScriptTable::ErrorScript, id); }
    std::string getButtonScript(int id) const { return text(ScriptTable::ButtonScript, id); }
    std::string getPopupScript(int id) const { return text(ScriptTable::PopupScript, id); }
    std::string getEmbedScript(int id) const { return text(ScriptTable::EmbedScript, id); }
    std::string getLoadingScript(int id) const { return text(ScriptTable::LoadingScript, id); }

    // Fills the two packaged tables, and from them the few other texts that are shown before the download.
    void loadEmbedScripts();
    // Fills the four downloaded tables from the guide's sheets, the first time it is called.
    void loadScript();

    void set(ScriptTable, int id, std::string text);

private:
    void fill(ScriptTable, const class GuideSheet&);

    std::array<std::vector<std::optional<std::string>>, 6> tables_;
    bool loaded_ = false;
};
