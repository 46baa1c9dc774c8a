#pragma once
#include "game/cards/tableeffect.h"

// The stars that twinkle over the grade label of a card or an item: two for S, three for SS and five for SSS.
class GradeMotion : public TableEffect {
protected:
    using TableEffect::TableEffect;
};

struct GradeSMotion : GradeMotion {
    GradeSMotion();
};
struct GradeSSMotion : GradeMotion {
    GradeSSMotion();
};
struct GradeSSSMotion : GradeMotion {
    GradeSSSMotion();
};

// A new sparkle for that grade; none below S.
Ref<GradeMotion> getGradeEffect(int grade);
