#pragma once
#include "game/base/display.h"

// A player's small portrait from the web, with a default picture until it has come.
class UserPicture : public Container {
public:
    static constexpr int Side = 81;

    Signal<> complete; // not after a failure, which leaves what is shown

    void initialize(); // shows the default picture if there is no other
    // Completes at once for an empty address and for the one whose picture it has. A load that is still under way is given up.
    void load(const std::string& url);
    Ref<Image> cloneImage() const; // of what it shows; none before `initialize` or `load`

    void remove() override;

private:
    void decode(const std::string& url, Bytes file);
    void show(Texture);

    Ref<Image> picture_;
    std::string shownUrl_;
    Owner loading_;
};

// The signed-in player's own. It is made when first asked for, and their profile announces each picture as a change.
Ref<UserPicture> playerPicture();
