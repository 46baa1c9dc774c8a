#pragma once
#include "game/base/dialogs.h"

// Answers for the popup room in the tests of the rooms below it: keeps the dialogs that were asked for, until the test closes them.
class ShownDialogs : public Owner {
public:
    ShownDialogs()
    {
        Dialogs& hooks = dialogs();
        hooks.notice = {this, [this](const std::string& text, Callback<> closed) { show("notice", text, closed); }};
        hooks.message = {this, [this](const std::string& text, Callback<> closed) { show("message", text, closed); }};
        hooks.warning = {this, [this](const std::string& text, Callback<> closed) { show("warning", text, closed); }};
        hooks.shutDown = {this, [this](const std::string& text) { show("shutDown", text, {}); }};
        hooks.induceJoin = {this, [this](const std::string& text, Callback<> ok) { show("induceJoin", text, ok); }};
        hooks.ask = {this, [this](const std::string& text, Callback<> ok, bool cancel) { show(cancel ? "ask" : "demand", text, ok); }};
    }

    std::vector<std::string> open; // oldest first, each like "notice: The name is taken."

    // Presses the OK of the oldest.
    void ok()
    {
        const Callback<> pressed = answers_.at(0);
        answers_.erase(answers_.begin());
        open.erase(open.begin());
        pressed();
    }

private:
    void show(const char* kind, const std::string& text, Callback<> answer)
    {
        open.push_back(concat(kind, ": ", text));
        answers_.push_back(std::move(answer));
    }

    std::vector<Callback<>> answers_;
};
