#pragma once

// What a skill does in a case, which its id decides.
struct SkillUse {
    enum Kind {
        None,
        Lucky,  // stands for one of seven others
        Refill, // all action points
        Heal,   // some action points
        Ready,  // ends every cool-down
        Vigour, // a buff, and the points that buffs have added to the gauge
        Buff,
    };
    // What its buff raises; the first four are numbered like the stats.
    enum Raises { Action, Pointer, Sense, Conversation, AllStats, Defense, TrapDefense, Nothing };

    static SkillUse of(int skillCode);

    int first = 0, last = 0; // the ids
    Kind kind = None;
    Raises raises = Nothing;
    const char* sound = "";     // when it is clicked
    const char* heldSound = ""; // when it is held and succeeds
};
