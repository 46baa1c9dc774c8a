/*
 * Gives rule tests a chapter with the code T, built from sheets held in memory. The constructor
 * installs the sheets; load then turns written rules into the binary format and reads them back
 * for the same chapter code, so a test calls load before it looks at rules.
 */
#pragma once
#include "game/chapter/rules/ruleengine.h"
#include "game/guide/chapterinfo.h"
#include "tests/chapter/rulefile.h"
#include "tests/support/gametest.h"
#include "tests/support/guide.h"

// The tables of a small chapter, for rules that are tried without a screen.
class RulesTest : public GameTest {
protected:
    RulesTest()
    {
        installSheet("Scene", {"hall,T,7:Hall,yard,2", "yard,T,7:Yard,hall,3"});
        installSheet("Object", {"pip,6:1", "door,6:1", "chest,6:1", "well,6:5", "free"});
        installSheet("Chapter_Stat", {"T,5:S,15", "T,5:C,15", "T,5:H,7"});
        installSheet("Mission", {"find,5:0", "hurry,5:1"});
        installSheet("Popup", {"map,5:1", "CLEAR,5:3", "FAIL,5:4"});
        installSheet("Inventory_Mix", {"oil,wick,smoke", "wick,oil,light"});
        installSheet("script_t_en",
                     {"a,8:A", "b,8:B", "c,8:C", "blank", "who,8:Who?#Pip#pip#Nobody#nobody", "why,8:Why?#So#so",
                      "quick,5:t,8:Now!#Jump#jump#10#late", "lead,5:who,8:Well", "round,5:round,8:Again"});
    }

    // Each call replaces the rules of the one before, while the sheets and the chapter stay as
    // they are.
    void load(const std::vector<std::string>& written) { rules = IvtRuleFile::read(ruleFile(written), chapter.code).value(); }

    ChapterInfoModel chapter{.code = "T", .trapLimit = 5};
    IvtRuleFile rules;
};
