/*
 * Draws a character card as pieces in numbered layers, so that one can be replaced or dropped
 * without touching the rest. init() is the way in for a player's card: it subscribes to the card,
 * draws it with showCard(), adds the duty marks and finishes the build. showCard() rests on
 * showFace(), which the constructor for plain character data uses alone. The marks for selection
 * and sale are redrawn apart from this, in showMarks().
 */
#include "game/cards/charinfoslot.h"
#include "game/cards/chardisplays.h"
#include "game/cards/charslot_function.h"
#include "game/guide/phrases.h"
#include "game/player/playerdatamanager.h"
#include "game/resources/pictures.h"
#include "game/ui/look.h"

using namespace CharSlot_Function;

namespace {

// The grade label has two places: LowLabel comes before Frame, for a bare face, and Label after
// it, for a player's card.
enum Layer {
    Glow,
    Ground,
    Portrait,
    Name,
    LevelCaption,
    Level,
    Badge,
    Sparkle,
    Reachable,
    Shine,
    LowLabel,
    Frame,
    Label,
    FullLevel,
    Recall,
    Team,
    Halo,
    Ribbon,
    Sale
};

const TextStyle CaptionStyle{.width = 27, .height = 16, .size = 14, .colour = Palette::Amber, .align = Align::Right};
const TextStyle LevelStyle{.width = 37, .height = 26, .size = 24, .colour = Palette::Amber, .align = Align::Right};

} // namespace

CharInfoSlot::CharInfoSlot(Card card) : card_(std::move(card)) { touchable = false; }

CharInfoSlot::CharInfoSlot(const CharInfoData& info, bool withName) : isShowName(withName)
{
    touchable = false;
    showFace(info, LowLabel);
}

Ref<CharInfoSlot> charInfoSlot(Card card)
{
    const auto slot = make<CharInfoSlot>(std::move(card));
    slot->init();
    return slot;
}

void CharInfoSlot::init(Card card, bool isPvp)
{
    // Ends the former subscription, also when the same card is built again, before the reference
    // may be replaced.
    if (card_) card_->change.off(this);
    if (card) card_ = std::move(card);
    // A slot made from plain character data has no card, so build() leaves its finished face as it
    // is.
    if (!card_) return;
    card_->change.on(this, [this] { showCard(true); });
    showCard(!isPvp);
    showDuties();
    finishBuilding();
}

void CharInfoSlot::showFace(const CharInfoData& info, int labelLayer)
{
    put(Ground, image(getCardBGImageName(info.grade)));
    put(Portrait, make<CharSmallImage>(info));
    if (isShowName) put(Name, at(0, 266, make<CharInfoNameType>(info.charType, info.charName)));
    put(Frame, image(getBgSlotImageName(info.grade)));
    put(labelLayer, at(0, 5, image(getGradeLabelName(info.grade))));
}

void CharInfoSlot::showCard(bool withShine)
{
    const CharInfoData& info = card_->charInfo();
    // These layers are filled under conditions further down, so what an earlier drawing left there
    // must go first; the others are simply overwritten.
    for (const Layer layer : {Sparkle, Shine, FullLevel}) drop(layer);
    showFace(info, Label);
    put(LevelCaption, at(110, 17, make<Text>(CaptionStyle, phrase(Phrases::Level))));
    put(Level, at(126, 9, make<Text>(LevelStyle, concat(card_->level()))));
    put(Badge, at(41, 8, make<CharEnachantGrade>(card_->enchant())))->scale(0.7);
    put(Reachable, at(18, 210, make<CharGradeAble>(info.grade, info.upgradeAbleLevel)));
    if (player().charInventory.isFullLevel(card_->charNo)) put(FullLevel, at(120, 33, image("menu_icon_scramble")))->scale(0.8);
    if (motionless_) return;

    const auto sparkle = getGradeEffect(info.grade);
    // An S card sparkles without shining, since getSlotEffect() gives nothing below SS.
    const auto shine = withShine ? getSlotEffect(info.grade) : nullptr;
    if (sparkle) put(Sparkle, sparkle);
    if (shine) {
        put(Shine, shine)->alpha = 0.6;
        shine->setSize(Width, Height);
    }
    showMotions(sparkle, shine);
}

void CharInfoSlot::showDuties()
{
    // Clears the four duty layers, so that a mark which no longer applies does not survive a
    // rebuild.
    setLevelUpPop();
    if (card_->bRecall) put(Recall, at(0, 123, image("menu_recallMark")));
    if (card_->isPvp()) put(Team, at(0, 123, card_->apvpOrder ? image("menu_pvpMark_att") : image("menu_pvpMark_def")));
    if (!mayBeMain_ || card_ != player().equipCharData) return;
    put(Halo, at(-21, -17, image("menu_effect_Participation1")));
    // A main character on recall keeps the halo but goes without the ribbon.
    if (!card_->bRecall) put(Ribbon, at(0, 188, image("menu_effect_Participation2")));
}

void CharInfoSlot::showMarks()
{
    drop(Glow);
    drop(Sale);
    if (isSelected()) put(Glow, at(-15, -11, image("menu_list_card_effect")));
    if (isFocus()) put(Sale, at(-13, -12, image("menu_sell_choice_card")))->scale(1.17);
}

void CharInfoSlot::removeMotion()
{
    // Dropping the layers clears what is there now; the flag keeps later drawings from filling
    // them again.
    motionless_ = true;
    drop(Sparkle);
    drop(Shine);
}

void CharInfoSlot::setLevelUpPop()
{
    for (const Layer layer : {Recall, Team, Halo, Ribbon}) drop(layer);
}

void CharInfoSlot::visibleCharType(bool shown)
{
    if (DisplayObject* line = inLayer(Name)) line->visible = shown;
}
