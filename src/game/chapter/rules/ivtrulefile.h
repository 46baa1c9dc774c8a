#pragma once
#include <optional>
#include <string>
#include <vector>

struct Entrance;

// The numbers are those of the file.
enum class IvtConditionType {
    NEVER = -1, // what could not be read
    CLICK,
    VARIABLE,
    CHAR_CARD,
    SELECT_SCRIPT,
    SCENE,
    START,
    USE_SKILL,
    CHAR_STATE,
    TOOL,
    SELECT_TIME_OVER,
};

struct IvtCondition {
    enum Eye { AnyEye, EyeOff, EyeOn };                // the `op` of CLICK,
    enum Comparison { Above, Below, Equal, NotEqual }; // of VARIABLE,
    enum Sense { Is, IsNot, IsHeld };                  // and of CHAR_CARD, CHAR_STATE and TOOL

    IvtConditionType type = IvtConditionType::NEVER;
    std::string name{}; // of the object, answer, scene or tool
    int op = 0;
    int value = 0; // what is compared with: a number, a card's or a skill's id, the chapter's threshold
    int index = 0; // of the variable, or of the stat
};

enum class IvtResultType {
    SHOW_SCRIPT,
    PLAY_MOVIE,
    CHANGE_SCENE,
    PLAY_SOUND,
    SKILL_LAMP,
    PLAY_MONOLOGUE,
    SET_VARIABLE,
    OPEN_POPUP,
    CLOSE_IVT,
    MINUS_ACTION,
    TUTORIAL, // does nothing, and so stands for every cue that cannot be played
    MISSION,
    MENT,
    TOOL,
    EFFECT_SOUND,
    EFFECT_IVT = 101,
    MENT_SCRIPT = 112,
};

// One thing that happens, with what the tables say of it already looked up.
struct IvtResultCue {
    // The `op` of each type that has one.
    enum Script { Dialogue, Selection };
    enum Music { SilentInMovies, HeardInMovies, AsBefore };
    enum Lamp { On, Off };
    enum Change { Add, Subtract, Set, Roll };
    enum Popup { BS_NONE = 1, BS_DIALOG, BS_CLEAR, BS_FAIL };
    enum End { Win, Lose };
    enum Mission { Announced, Done, Unannounced };
    enum Ment { Banner, SenseHint, ConversationHint, ClueHint };
    enum Tool { Give, Take };
    enum Effect { Success = 1, Failure, EmptyObject };
    enum Bubble { InTurn, BetweenTurns };

    // A line of the chapter's dialogue, whichever kind it is.
    static IvtResultCue script(const std::string& code, const std::string& chapterCode);
    static IvtResultCue scene(const Entrance&, const std::string& chapterCode);

    IvtResultType type = IvtResultType::TUTORIAL;
    std::string name{}; // the code of what is shown or played; empty for the music that is stopped
    int op = 0;
    int value = 0; // the number, the points that it costs, the ending, or how often a sound is played
    int index = 0; // of the variable, the lamp or the hint button; the slot from which a tool was taken, or -1
    double fadeIn = 0;

    bool operator==(const IvtResultCue&) const = default;
};
using ResultCueList = std::vector<IvtResultCue>;

// A rule: when all of its conditions hold, its cues are played.
struct IvtFunction {
    std::string name;
    std::vector<IvtCondition> conditionList{};
    ResultCueList resultList{};
};

// The rules of one chapter, from "data/<key>.ied": a count of lines and the lines, each "kind#text". Kind 0 begins a rule, 1 is one of
// its cues and 2 one of its conditions, both written "0!type!argument;argument". content/README.md tells what they mean.
struct IvtRuleFile {
    static constexpr int LAMP_COUNT = 3; // clue, sense, conversation

    // None if the file is cut off. What makes no sense in it is logged: such a condition never holds, and such a cue does nothing.
    // The chapter's dialogue must have been loaded.
    static std::optional<IvtRuleFile> read(std::string_view bytes, const std::string& chapterCode);

    std::vector<IvtFunction> functions; // the first that holds is played
    std::vector<std::string> variables; // their names, by index
    bool needsDialogue = false;
};
