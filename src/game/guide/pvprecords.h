#pragma once
#include <optional>
#include <string>
#include <vector>

// What the replay of a battle reads from the guide tables. A code without a row gives an empty record.

// The server has decided the battle; "Win" holds for the side that is to win, "Lose" for the other.
struct FighterFormulaModel {
    std::string code;
    int Level;
    double Base_Speed, Max_Speed, Att_Speed; // steps between attacks: Base_Speed - pointer / Att_Speed, at least Max_Speed
    double Att_Min_Win, Att_Max_Win, Att_Min_Lose, Att_Max_Lose;
    double Att_Bonus, Att_Penalty; // against the type that one's own beats, and against any other
    double Evade_Win, Evade_Lose;  // conversation divided by this is the chance in percent
};
struct FighterFormulaWorker {
    static FighterFormulaModel getFormula();
};

// A line of the battle's log: a name or number in the colour `Target_Color`, then `Result_Script`.
struct FighterScriptModel {
    std::string code, Category, Objective, Script_Code, Target, Target_Color, Result_Script;
};
struct FighterScriptWorker {
    static FighterScriptModel getScript(const std::string& code);
    static std::optional<FighterScriptModel> getScriptByCategory(int category, int objective, int script_Code);
};

struct FontColorWorker {
    static int getFontColor(int code); // 0xRRGGBB
};

// A bonus for a party of three that shows the three values (-1 is any).
struct ScramblePartyModel {
    int code;
    int type; // the values are 0 grades, 1 types, 2 table ids
    int value1, value2, value3;
    int Status_Type; // 0 action, 1 pointer, 2 sense, 3 conversation, 4 all
    int Status_Value, Critical, Doublehit, Penetration, Evasion, Defense, Counter, Reflex;
    std::string List_Name, Content;
};
std::vector<ScramblePartyModel> readPartyRules(const class GuideSheet&); // needs no running game
struct ScramblePartyWorker {
    static std::vector<ScramblePartyModel> getAll();
    static ScramblePartyModel getScript(const std::string& code);
};
