#pragma once
#include "game/cards/possessionslot.h"
#include "game/player/chardata.h"

// The character card: portrait, grade, level, upgrade step, and marks for what the character is busy with. It follows its card, and
// touches go through it. In a list it is built when it is first seen; one that stands alone is `make<CharInfoSlot>(card)->init()`.
class CharInfoSlot : public PossessionSlot {
public:
    static constexpr double Width = 172, Height = 260;

    explicit CharInfoSlot(Card = {});
    // Portrait, label and frame alone, of a character that the player need not own: a reward, a friend's, an album's. Ready when made.
    explicit CharInfoSlot(const CharInfoData&, bool withName = false);

    bool isShowName = false;                        // a line beneath it, from the next build on
    void participationChar() { mayBeMain_ = true; } // likewise: it wears the ribbon if it is the main character
    void init(Card = {}, bool isPvp = false);       // builds it, for another card or its own; for a battle, without the shine
    void setCharData(Card card) { init(std::move(card)); }
    const Card& charData() const { return card_; }

    void removeMotion();  // no sparkle and no shine, for good
    void setLevelUpPop(); // no marks of main character, recall or team
    void visibleCharType(bool);

private:
    void build() override { init(); }
    void showFace(const CharInfoData&, int labelLayer);
    void showCard(bool withShine);
    void showDuties();
    void showMarks() override;

    Card card_;
    bool mayBeMain_ = false, motionless_ = false;
};

// A card that is ready to be shown alone.
Ref<CharInfoSlot> charInfoSlot(Card);
