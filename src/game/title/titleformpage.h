#pragma once
#include "game/title/userinforecord.h"
#include "game/ui/basebutton.h"
#include "game/ui/inputfield.h"

// What the login page and the join page share: a frame over the darkened title, an id and a password to type, and two buttons.
class TitleFormPage : public Container {
protected:
    static constexpr double FieldX = 400, FieldWidth = 480;

    // The right button shows the picture `action` and calls `submit`. The password's field is `rowHeight` below the id's.
    TitleFormPage(const char* action, double idY, double rowHeight);
    virtual void submit() = 0;

    Ref<TextInput> addPasswordField(const std::string& label, double y);
    void buttonsUsable(bool); // not while a call is under way
    // Signs the member in and goes back to the start page; `signedIn` runs just before. After a refusal the page stays.
    void login(const std::string& id, const std::string& password, Callback<> signedIn);

    Ref<TextInput> id_, password_;

private:
    Ref<TextInput> addField(const std::string& label, double y, const InputOptions&);

    Ref<BaseButton> cancelButton_, submitButton_;
};
