#pragma once
#include "game/chapter/hud/overlay.h"
#include "game/guide/chapterrecords.h"

// The dialogue: a speaker and a box in which their words are typed out, a letter a frame. A tap completes them, and the next goes on.
// It says `showScript` and `closeScript`, and after that `showSelectScript` if it has come to a choice. It stands still in a pause.
class ScriptController : public Overlay {
public:
    explicit ScriptController(std::string chapterCode); // whose dialogue sheet is loaded

    void show(const std::string& code); // ignored while it is open

private:
    void startScript(ScriptModel);
    void type();
    void skipScript();
    void tapped();
    bool isLinked() const { return !row_.Link.empty() && row_.Link != "none"; }
    bool isScripting() const { return line_ < lines_.size(); }

    const std::string chapterCode_;
    ScriptModel row_;
    std::vector<std::u32string> lines_;
    size_t line_ = 0, typed_ = 0; // the line that is being typed, and how much of it stands
    bool isPause_ = false;
    Ref<Container> page_; // all that belongs to one row
    std::vector<Ref<Text>> fields_;
};
