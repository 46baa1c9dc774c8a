#pragma once
#include "game/player/chardata.h"
#include "game/ui/menuuipanel.h"

// The small things that cards and plates are put together from. Each shows what it was made with: for other values, `put` a new one
// into its layer.

// The portrait of a card, 172 x 260.
struct CharSmallImage : Image {
    explicit CharSmallImage(const CharInfoData&);
};

// The line beneath a card: the icon of the character's type, and a name.
struct CharInfoNameType : Container {
    CharInfoNameType(int type, const std::string& name);
};

// A name on a plate, for the screen before a battle.
struct CharInfoNameType_VS : Container {
    explicit CharInfoNameType_VS(const std::string& name);
};

// The icon and the name of a character type; nothing for an unknown one.
struct CharStatusType : Container {
    explicit CharStatusType(int type);
};

// The badge of an upgrade step; nothing before the first.
struct CharEnachantGrade : Container {
    explicit CharEnachantGrade(int enchant);
};

// The highest grade that a character can evolve to, or the badge that says it is there. It reaches from x -18 to 154.
struct CharGradeAble : Container {
    CharGradeAble(int grade, int maxGrade);
};

// Grade, upgrade step and level, to lie over the top of a portrait.
class CharInfoDisplay : public Container {
public:
    explicit CharInfoDisplay(const CharData&);
    void bottomVisibleOff() { discard(gradeAble_); } // leaves out the grade that it can evolve to

private:
    Ref<CharGradeAble> gradeAble_;
};

// Where a material card is still to be chosen.
struct CharEmptySlot : Image {
    CharEmptySlot();
};

// A picture that can be tapped.
struct ManageEquipChar : MenuUIPanel {
    explicit ManageEquipChar(Texture picture) { add(make<Image>(std::move(picture))); }
};
