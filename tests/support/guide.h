#pragma once
#include "engine/system/files.h"
#include "game/base/gameinfo.h"
#include "game/guide/guidemanager.h"
#include "game/guide/guidetablefile.h"
#include "game/guide/texts.h"
#include "tests/support/places.h"

// The sample content's tables and texts, as they are once the game has started.
inline void loadSampleGuide()
{
    GuideManager& guide = GuideManager::getInstance();
    guide.loadLocalGuideData();
    guide.install(readGuideTables(packedContent() / "storage/assets/data", gameInfo().language).sheets.value());
    MenuScriptManager::getInstance().loadScript();
}

// A small hand-made sheet in place of the one of that name. A row is its cells from column 1 on with "," between them ("\\," for a
// comma of its own); "7:x" skips ahead to column 7. The rows are numbered from 0: `installSheet("Item", {"0,lamp,Lamp,2", "1,key,9:50"})`.
inline void installSheet(const std::string& name, const std::vector<std::string>& rows, int columns = 90)
{
    GuideSheet sheet(name, name == "Scene" ? GuideSheet::Keying::Scene : GuideSheet::Keying::Numbered, {});
    for (const std::string& row : rows) {
        std::vector<std::string> cells{concat(sheet.length())};
        for (std::string cell : engine::split(engine::replaceAll(row, "\\,", "\x1f"), ",")) {
            if (const size_t mark = cell.find_first_not_of("0123456789"); mark && mark != std::string::npos && cell[mark] == ':') {
                cells.resize(std::stoi(cell));
                cell.erase(0, mark + 1);
            }
            cells.push_back(engine::replaceAll(cell, "\x1f", ","));
        }
        cells.resize(columns);
        sheet.addRow(cells);
    }
    GuideMap sheets;
    sheets.put(std::move(sheet));
    GuideManager::getInstance().install(std::move(sheets));
}
