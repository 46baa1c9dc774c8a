#pragma once
#include "game/ui/menuuipanel.h"

// A box that the player ticks to agree. Until then it stands on a bright plate.
class BtnAgree : public MenuUIPanel {
public:
    BtnAgree();
    bool checked() const { return mark_->visible; }
    void checked(bool);

private:
    void complete() override;

    Ref<Image> invitation_, mark_;
    Ref<Text> label_;
};

// The terms of service and the privacy notice, side by side over the title until the player has ticked the box under each.
// A tap on either text opens its page in the browser. The device remembers the consent.
class TermsManager : public Container {
public:
    // Covers `view` once the texts are there. `agreed` runs when it has gone, also if the consent was given long ago.
    static void show(Container& view, Callback<> agreed);
    // The pages in the player's language; empty where the server has named none.
    static std::string termsMsUrl();
    static std::string termsPnUrl();
    static std::string termsMbUrl();

    explicit TermsManager(Callback<> agreed);

private:
    void decide();
    void addColumn(double x, const char* heading, const char* text, const std::string& url);
    void ticked();
    void finish();

    const Callback<> agreed_;
    std::vector<Ref<BtnAgree>> boxes_;
};
