#pragma once
#include "game/player/chardata.h"
#include "game/player/shopdata.h"
#include "game/shop/reveal/getshopitemmotion.h"
#include "game/ui/basegpupopup.h"
#include <span>

class BaseButton;
class PossessionSlot;

// All that tells one reveal from another.
struct RevealLook {
    enum Floor { Bare, Gradient, Strip }; // what lies along the lower edge
    // Every result lands from twice its size.
    enum Landing {
        FadesIn,           // about its middle
        FadesInFromCorner, // about its upper left corner
        Drops,             // whole from the start
        DropsOnItself,     // onto a copy that lies there already
    };
    struct Buttons {
        double okX, fromY, toY; // one more stands to the left of OK
    };

    const char* type;
    const GetShopItemMotion::Kind& motion;
    const char* sound = nullptr; // in place of the motion's own
    Floor floor = Bare;
    std::span<const Point> places; // the results' upper left corners at their own size: one, or eleven
    Landing landing = FadesIn;
    double landingSeconds = 0.3, endScale = 1;
    bool sparkles = true; // once the last is on its way; else the results stand still
    Buttons buttons;
    bool okAtOnce = false;      // it takes taps before it can be seen
    bool leadsTutorial = false; // the result and each button move a forced tutorial on
};

// Shows what a draw has brought, in three beats: the motion plays on the darkened screen, the results land, and the buttons slide in.
// The back key closes it at any of them. Its opener calls `setChar` or `setItem` at once.
class RevealPopup : public BaseGpuPopup {
public:
    explicit RevealPopup(const RevealLook& look) : look_(look) { }

    void init() override;
    void close() override { remove(); }

    // Gaps in the list are skipped, and what it has no place for is left out.
    void setChar(const std::vector<Card>&, bool isDemon = false);
    void setItem(const std::vector<Item>&);
    // Adds the button that buys the draw again. With a key, the product's price is the lowered one already.
    void offerOneMore(const ShopData&, const std::string& shopKey);

private:
    struct Result {
        Ref<Container> view;
        Ref<PossessionSlot> slot;
        int grade;
    };

    bool isSingle() const { return look_.places.size() == 1; }
    bool hasPlace() const { return results_.size() < look_.places.size(); }
    void place(Result, Point size);
    void addButton(const Ref<BaseButton>&, double x);
    void play(bool isDemon);
    void step();
    void land(size_t index);
    void addGlory(const Result&);
    void bringButtons();
    void pressed(const ButtonClickData&);

    const RevealLook& look_;
    std::vector<Result> results_;
    Ref<Container> copy_; // that the only result drops on
    std::vector<Ref<BaseButton>> buttons_;
    int frame_ = 0; // counted from the one in which the first result appears
};

// A row as a dialog of its own type: `using MailNormalGetCharPopup = Reveal<NormalCardByMail>`.
template <const RevealLook& look> struct Reveal : RevealPopup {
    static constexpr auto type = look.type;
    Reveal() : RevealPopup(look) { }
};
