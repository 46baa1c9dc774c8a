#pragma once
#include "game/cards/starparticlelist.h"
#include "game/cards/tableeffect.h"

// The material slides left onto the target, which lights up and draws in glowing specks. It holds while the server is asked, and then
// fades. One row of its tables a frame.
class MergeMotion : public Container {
public:
    static constexpr int ParticlesRow = 40, HoldRow = 65;

    struct Plan {
        KeyframeTable material, veil, frame, line, glow; // bottom first
        Point particles;
    };
    explicit MergeMotion(const Plan&);

    // The slot stays its owner's, who may remove it at any time. Without a callback there is no hold.
    void start(Ref<DisplayObject> slot, Callback<> held);
    void lastMotion(); // ends the hold
    int nextRow() const { return row_; }

private:
    void step();
    void finish();

    const Plan& plan_;
    Ref<DisplayObject> material_;
    Ref<Quad> veil_;
    Ref<Image> frame_, line_, glow_;
    Ref<StarParticleList01> particles_;
    Callback<> held_;
    int row_ = 0;
    bool running_ = false;
};

extern const MergeMotion::Plan CharInfoSlotMotion, ItemUpgradeSlotMotion;
