#pragma once
#include "game/base/prelude.h"
#include "game/chapter/rules/ivtrulefile.h"

struct ChapterInfoModel;

// Brings a chapter's own files into memory while the banner's gauge runs from 75 to 100: its dialogue, tools, scenes and speakers,
// and last its rules. The `ResourceLoader` keeps the scenes and the speakers.
class ChapterLoader : public Owner {
public:
    static constexpr auto EFFECT_FILE = "effect/effects.skel";

    using Done = Callback<const std::optional<IvtRuleFile>&>;

    // `done` gets the rules, or none if the case cannot be played: they, a scene or the dialogue that they need are missing or damaged.
    ChapterLoader(Ref<const ChapterInfoModel>, Done done);

private:
    void loadTools(bool hasDialogue);
    void loadFiles();
    void loadScene(const std::string& file);
    void countDone();
    void loadRules();
    void lacks(const std::string& what);

    const Ref<const ChapterInfoModel> chapter_;
    const Done done_;
    bool hasDialogue_ = false, isPlayable_ = true;
    size_t loaded_ = 0, total_ = 0;
};
