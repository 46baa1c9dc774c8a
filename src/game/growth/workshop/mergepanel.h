#pragma once
#include "game/growth/lists/possessiongrid.h"
#include "game/growth/workshop/mergemotion.h"

// The target, and beside it the material or the empty place for one.
class MergePanel : public Container {
public:
    struct Look {
        Ref<DisplayObject> (*face)(const Owned&);
        Ref<DisplayObject> (*emptyPlace)();
        Point target;              // on the page
        double materialX, motionX; // from the target
        const MergeMotion::Plan& motion;
    };
    MergePanel(const Look&, const Owned& target);

    // Or none. The former one leaves at once, even out of the motion, which plays on without it.
    void setMaterial(const Owned&);
    void motionStart(Callback<> held);
    void motionEnd() { motion_->lastMotion(); }

private:
    const Look& look_;
    Ref<DisplayObject> material_;
    Ref<MergeMotion> motion_;
};

extern const MergePanel::Look CharTMPanel, ItemTMPanel;
