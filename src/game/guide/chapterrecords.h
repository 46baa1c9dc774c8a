#pragma once
#include <optional>
#include <string>
#include <vector>

// What a running chapter reads from the guide tables. A code without a row gives an empty record, unless the result is optional.

// A scene or a popup, and the seconds for which it fades in if they are named: "yard;1".
struct Entrance {
    std::string code;
    double fadeIn = 0;

    static Entrance read(const std::string&);
};

struct SceneModel {
    std::string code; // also names the scene's skeleton and atlas
    std::string ChapterCode, Chapter;
    int chapterLevel;
    std::string Sub1, Image;
    std::string Name;                // empty for a scene without a skeleton
    int Action;                      // what it costs to go there
    std::vector<Entrance> Available; // where one can go from there; one empty code for nowhere
};
struct SceneWorker {
    static std::optional<SceneModel> getScene(const std::string& code, const std::string& chapterCode);
    static std::vector<SceneModel> getChapterScenes(const std::string& chapterCode);
};

// One line of dialogue.
struct ScriptModel {
    std::string code;
    std::string Link;   // the next line; "none" or empty ends the dialogue, "t" makes a choice timed
    std::string Char;   // the speaker
    std::string Align;  // "L", "R", or "M" for no picture
    std::string Script; // "|" breaks the line, "#" makes it a choice
};
struct ScriptWorker {
    // These read the sheet that `GuideManager::loadChapterData` has loaded for the chapter.
    static ScriptModel getScript(const std::string& code, const std::string& chapterCode);
    static constexpr auto getChapterScript = getScript;
    static std::vector<std::string> getChapterChars(const std::string& chapterCode);

    static std::vector<std::string> getChars(const std::string& chapter); // the speakers of "A01" in the sheet "Script"
};

struct ScriptCharModel {
    std::string code, Chapter, Sub1, Name;
};
struct ScriptCharWorker {
    static ScriptCharModel getChar(const std::string& code);
};

// A monologue fills the screen, a ment crosses it as a banner.
struct MonologueModel {
    std::string code, Chapter, Sub1, Sub2, Script;
};
using MentModel = MonologueModel;
struct MonologueWorker {
    static MonologueModel getScript(const std::string& code);
};
struct MentWorker {
    static MentModel getMent(const std::string& code);
};

struct IvtPopupModel {
    std::string code, Chapter, Sub1, Sub2;
    int Type; // 1 a picture, 2 a framed picture, 3 chapter cleared, 4 chapter failed
    int Width, Height;
    std::string Image;
};
struct IvtPopupWorker {
    static IvtPopupModel getPopup(const std::string& code);
};

// Something in a scene that can be tapped; its code is the name of the bone that carries it.
struct ObjectModel {
    std::string code;
    std::string Chapter, Sub1; // one character each for a collectible
    std::string obj, Animation;
    int Action; // what a tap costs
    std::string Scene;
    int mode; // touchable: 0 always, 1 without the second eye, 2 only with it
    int loop;
};
struct ObjectWorker {
    static ObjectModel getObject(const std::string& code);
};

struct MissionModel {
    std::string code, Chapter, Sub1, Mission;
    int MethodType; // 0 announced by a banner; else added at once, 1 with a pointer
    int ScriptCode;
};
struct MissionWorker {
    static MissionModel getMission(const std::string& code);
};

struct MissionScriptModel {
    int code;
    std::string Script;
};
struct MissionScriptWorker {
    static MissionScriptModel getMissionScript(int code);
};

struct ChapterStatModel {
    std::string chapterCode, chapter, sub;
    int level;
    std::string type; // the threshold of "A" action, "P" pointer, "S" sense or "C" conversation; "H" is the penalty
    int value;
};
struct ChapterStatWorker {
    static std::optional<ChapterStatModel> getStat(const std::string& type, const std::string& chapterCode);
};

struct ToolsModel {
    std::string Code, Chapter, Sub, Object, Image, Name, Content;
};
struct ToolsWorker {
    static ToolsModel getTool(const std::string& code);
    static std::vector<ToolsModel> getToolsFromChapter(const std::string& chapterCode);
};

// Two tools that make a third, in either order. Recipes hold in every chapter.
struct ToolsMixModel {
    std::string Code1, Code2, Result;
};
struct ToolsMixWorker {
    static std::vector<ToolsMixModel> getToolsMixList();
};

// One line of the feed that runs during a recall; a chapter's levels share theirs.
struct RecallModel {
    std::string Code, Chapter, Sub1, Script_Number;
    int Script_Type; // 0 narration, 1 spoken by `Script_Char`
    std::string Script_Char, Script_Content;
};
struct RecallWorker {
    static RecallModel getRecall(const std::string& code);
    static std::vector<RecallModel> getRecallByChapterCode(const std::string& chapterCode);
};
