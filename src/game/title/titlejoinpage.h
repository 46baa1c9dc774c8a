#pragma once
#include "game/title/titleformpage.h"

// Makes an e-mail account and signs in with it. If the device holds a guest, that guest becomes the member and keeps everything.
class TitleJoinPage : public TitleFormPage {
public:
    TitleJoinPage();

private:
    void submit() override;
    std::string mistake() const; // in what was typed; empty if there is none
    void fetchGuestToken(Callback<> done);
    void join(const std::string& id, const std::string& password);

    Ref<TextInput> confirmation_;
    std::string guestId_, guestToken_; // of the stored guest, if there is one
    bool guestGone_ = false;           // the server has no such guest any more
};
