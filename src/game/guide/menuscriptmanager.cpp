/*
 * Holds the texts in one list per table, with the number as index, and fills them in two stages.
 * The packaged sheets come first and lend a few texts to the other tables; the downloaded sheets
 * later write over those. A slot without a value means that no text was set, which differs from a
 * text that is empty.
 */
#include "game/guide/menuscriptmanager.h"
#include "game/base/gameinfo.h"
#include "game/guide/guidemanager.h"

using enum ScriptTable;

namespace {

// The texts of the network's notices and of the download's dialogs, which are needed before their tables have come.
constexpr struct {
    // {MenuScript, 80, 5} copies embedded text 5 to number 80 of the menu table.
    ScriptTable table;
    int id, embedded;
} EarlyTexts[] = {
    {MenuScript, 80, 5},   {MenuScript, 81, 6},    {MenuScript, 85, 7},    {MenuScript, 87, 8},    {ErrorScript, 24, 9},
    {ButtonScript, 8, 10}, {ButtonScript, 16, 11}, {ButtonScript, 32, 12}, {ButtonScript, 33, 13}, {ButtonScript, 61, 18},
};

// In the order of `ScriptTable`. The loading tips have no name here, so `text` must leave them out
// of its log line.
constexpr const char* TableNames[] = {"Menu", "Error", "Button", "Popup", "Embed"};

const GuideSheet& packagedSheet(const std::string& stem)
{
    const std::string& language = gameInfo().language;
    // Without a sheet in the player's language, Japanese falls back to English and any other
    // language to Korean.
    if (GuideManager::getInstance().guideMap().contains(stem + language)) return guideSheet(stem + language);
    return guideSheet(stem + (language == "ja" ? "en" : "ko"));
}

} // namespace

std::string MenuScriptManager::text(ScriptTable table, int id) const
{
    const auto& texts = tables_[size_t(table)];
    // The cast turns a negative number into a huge one, so this one test covers both ends.
    if (size_t(id) < texts.size() && texts[id]) return *texts[id];
    if (loaded_ && table != LoadingScript) logWarning("Texts", "the content lacks ", TableNames[size_t(table)], ' ', id);
    return {};
}

void MenuScriptManager::set(ScriptTable table, int id, std::string text)
{
    auto& texts = tables_[size_t(table)];
    // Number 12 in an empty table makes 13 slots, of which the first 12 stay unset. `id` must not
    // be negative.
    if (id >= int(texts.size())) texts.resize(id + 1);
    texts[id] = std::move(text);
}

void MenuScriptManager::fill(ScriptTable table, const GuideSheet& sheet)
{
    for (int id = 0; id < sheet.length(); ++id) {
        const std::string code = sheet.row(id).text(1), words = sheet.row(id).text(2);
        // A wholly blank row leaves its number as it was; one with a code but no words sets an
        // empty text, which is not logged as lacking.
        if (!code.empty() || !words.empty()) set(table, id, engine::replaceAll(words, "\\n", "\n"));
    }
}

void MenuScriptManager::loadEmbedScripts()
{
    fill(EmbedScript, packagedSheet("Embed_"));
    fill(LoadingScript, packagedSheet("Loading_"));
    // Needs the embedded table filled above, or these would be copies of empty texts.
    for (const auto [table, id, embedded] : EarlyTexts) set(table, id, getEmbedScript(embedded));
    set(PopupScript, 12,
        concat(getEmbedScript(14), "<BR>", getEmbedScript(15), "<FONT SIZE='7'><BR><BR></FONT><FONT SIZE='25' COLOR='#718486'>",
               getEmbedScript(16), "<BR>", getEmbedScript(17), "</FONT>"));
}

void MenuScriptManager::loadScript()
{
    if (std::exchange(loaded_, true)) return;
    fill(MenuScript, guideSheet("MenuScript"));
    fill(ErrorScript, guideSheet("ErrorScript"));
    fill(ButtonScript, guideSheet("ButtonScript"));
    fill(PopupScript, guideSheet("PopupScript"));
}
