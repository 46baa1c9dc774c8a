#pragma once
#include "game/cards/starparticlelist.h"
#include "game/cards/tableeffect.h"

// The light that lies over a card or an item of a high grade.

// A flipbook that plays, rests for two seconds and plays again. It counts the frames that it spends on the stage, so one that is out of
// view costs nothing.
class RestingFlipbook : public Image {
public:
    explicit RestingFlipbook(const std::string& prefix, int passes = 1);

    bool still = false; // it ends what it plays, and then rests for good
    bool resting() const { return seconds_ >= playingTime(); }
    int pass() const { return int(seconds_ * passes_ / playingTime()); }

private:
    double playingTime() const;
    void step(double seconds);

    const std::vector<Texture> frames_;
    const int passes_;
    double seconds_ = 0;
};

class SlotMotion : public Container {
public:
    virtual void setSize(double width, double height);
    virtual void still(bool on) { shine_->still = on; }

protected:
    explicit SlotMotion(const std::string& shine);

    const Ref<RestingFlipbook> shine_;
};

// SS: a shine.
struct SlotSMotion : SlotMotion {
    SlotSMotion() : SlotMotion("card_bright_") { }
};

// SSS: a shine, a glow now and then, and ten rising stars.
class SlotSSSMotion : public SlotSMotion {
public:
    SlotSSSMotion();
    void setSize(double width, double height) override;
    void still(bool) override;

private:
    const Ref<Image> glow_;
    const Ref<TableEffect> pulse_;
    const Ref<StarParticleList> stars_;
};

// An item's shine, and a ring in the colour of its grade that makes four quarter turns.
class ItemSlotMotion : public SlotMotion {
public:
    explicit ItemSlotMotion(int grade);
    void setSize(double width, double height) override;
    void still(bool) override;

private:
    void turnRing();

    const Ref<RestingFlipbook> ring_;
};
