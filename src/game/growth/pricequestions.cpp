/*
 * Puts together the dialogs that name a price before something is sold, taken off, upgraded or
 * bought, and a notice of a reward in the same look. Each question calls `frame` first for the
 * background, title and buttons, then places its own lines and the price. Every call attaches new
 * pieces, so a dialog is to be filled once. Nothing is paid here: OK only passes its click on, and
 * acting on it is left to the listener.
 */
#include "game/growth/pricequestions.h"
#include "game/guide/phrases.h"
#include "game/menu/menupagedata.h"
#include "game/player/shopdata.h"
#include "game/resources/pictures.h"

namespace {

constexpr ButtonText NotNow{30}, Buy{31}, NoticeTitle{61}, TakeOff{122};
constexpr MenuText Sell{17}, StartUpgrade{19}, UpgradeTitle{363};
constexpr PopupText HasReachedTopLevel{3}, AttemptUpgrade{4}, CardIsUsedUp{5}, MoreSlotsTitle{7}, SlotsNow{8}, SlotsAfterwards{9},
    BuyTheseSlots{10}, SlotUnit{11}, LevelUpTitle{21}, RaiseLevel{22}, StatsGrow{23}, ExperienceIsReset{24}, SellOne{49}, SellSeveral{50},
    TakeThisOff{51};
constexpr ErrorText HighGradeIncluded{58};
constexpr Phrase TakeOffTitle{"해제", "Take Off", "装備を外す"};
constexpr auto ItemIsUsedUp = "성공 유무와 관계 없이 재료 아이템은 사라집니다."; // in every language

constexpr int FullLevelReward = 5; // cubic

const TextStyle Large{.height = 44, .size = 30}, TwoLines{.height = 100, .size = 30, .leading = 6};
const TextStyle Small{.height = 30, .size = 20}, Warning{.height = 30, .size = 22, .colour = 0xE2525A};
constexpr double PriceY = 256;

constexpr Rect SlotBox{0, 100, 220, 112};
// With a width of 220 the boxes span 115 to 335 and 431 to 651. The arrow goes to the middle of
// the frame, so the two must stay symmetrical about it to keep it in the gap of 96.
constexpr double LeftBoxX = 115, RightBoxX = 431;

} // namespace

void PriceQuestion::frame(const std::string& title, const ButtonLook& cancel, const ButtonLook& ok)
{
    setBg();
    setPopupTitle(title);
    addButton(cancel, Place::Left, {this, &PriceQuestion::close});
    addButton(ok, Place::Right, {this, [this](const ButtonClickData& click) {
                                     // The dialog closes before the click goes out, so a listener
                                     // that opens another one finds this one closed already.
                                     // Cancel closes without this signal.
                                     close();
                                     button_click.emit(click);
                                 }});
}

Ref<PriceTag> PriceQuestion::addPrice(int priceType, double amount, double y)
{
    // The tag is made first because its own width decides where it starts: in a frame 700 wide, a
    // tag of 200 would begin at 250.
    const auto tag = untouchable(make<PriceTag>(priceType, amount));
    return attachContainer(tag, (frameSize().x - tag->width()) / 2, y);
}

void SellPopup::show(const std::string& firstName, size_t others, int bestGrade, double total)
{
    // From this grade upwards a warning is added, and the sentence moves up from 122 to 102 to
    // make room. Its box, 100 high, then ends at 202, just above the warning at 208.
    const bool precious = bestGrade >= CharInfo::SS_GRADE;
    frame(Sell(), CancleButton.labelled(NotNow), OKButton.labelled(Sell));
    // `others` leaves out the first: three cards give the first one's name and 2, a single card
    // gives 0 and the singular sentence.
    addText(TwoLines, precious ? 102 : 122, others ? SellSeveral(firstName, others) : SellOne(firstName));
    if (precious) addText(Warning, 208, concat("(", HighGradeIncluded(), ")"));
    addPrice(PriceType::GOLD, total, PriceY)->setTextColor(Palette::White);
}

void UnEquipConfirmPopup::setItemData(const ItemData& item)
{
    frame(phrase(TakeOffTitle), CancleButton.labelled(NotNow), OKButton.labelled(TakeOff));
    addText(TwoLines, 122, TakeThisOff(item.itemName));
    addPrice(item.unequipType, item.unequipPrice, PriceY)->setTextColor(Palette::White);
}

void CharUpgradeConfirmPopup::setData(double price, EnchantData::Kind kind)
{
    frame(UpgradeTitle(), CancleButton, OKButton.labelled(StartUpgrade));
    addText(Large, 126, AttemptUpgrade());
    addText(Small, 184, kind == EnchantData::ITEM ? ItemIsUsedUp : CardIsUsedUp());
    addPrice(PriceType::GOLD, price, PriceY);
}

void LevelUpPopup::setData(int priceType, double price)
{
    frame(LevelUpTitle(), CancleButton, OKButton.labelled(Buy));
    addText(Large, 108, RaiseLevel());
    addText(Small, 158, StatsGrow());
    addPrice(priceType, price, 214);
    // `Small` is shared by several lines, so the quieter colour is set on this one text and not on
    // the style.
    addText(Small, 270, ExperienceIsReset())->style.colour = Palette::Quiet;
}

void ExtendSlotPopup::setData(int before, int after, int priceType, double price)
{
    frame(MoreSlotsTitle(), CancleButton.labelled(NotNow), OKButton.labelled(Buy));
    addBox(LeftBoxX, SlotsNow(), before, Palette::Cream);
    addBox(RightBoxX, SlotsAfterwards(), after, Palette::Lamp);
    attachContainer(centred(image("menu_icon_next")), frameSize().x / 2, SlotBox.centre().y);
    addPrice(priceType, price, 230);
    addText(Small, 278, BuyTheseSlots());
}

void ExtendSlotPopup::addBox(double x, const std::string& label, int slots, uint32_t colour)
{
    const TextStyle heading{.width = SlotBox.width, .height = 30, .size = 20, .colour = Palette::Text};
    const TextStyle figure{.width = SlotBox.width, .height = 54, .size = 40, .colour = colour};
    // Only the height and size come from `SlotBox`; `x` tells the two boxes apart. The inset goes
    // in first, to lie behind the words. The heading takes 114 to 144 and the figure 146 to 200,
    // inside a box that ends at 212.
    attachContainer(scale9(Skins::Inset, SlotBox.width, SlotBox.height), x, SlotBox.y);
    attachContainer(make<Text>(heading, label), x, SlotBox.y + 14);
    attachContainer(make<Text>(figure, concat(slots, SlotUnit())), x, SlotBox.y + 46);
}

void CharFullLevelUpPopup::init()
{
    setBg();
    setPopupTitle(NoticeTitle());
    // Here the tag shows what is given, not what is asked. What does not depend on the character
    // is built in `init`; the sentence with the name follows in `setData`.
    addPrice(PriceType::CUBIC, FullLevelReward, PriceY);
    addButton(OKButton, Place::Middle, {this, &CharFullLevelUpPopup::close});
}

void CharFullLevelUpPopup::setData(const std::string& charName) { addText(TwoLines, 122, concat(charName, " ", HasReachedTopLevel())); }

// Fills the notice from general popup data, of which it needs just the name.
void CharFullLevelUpPopup::setPopupData(const PopupData& data) { setData(data.charName); }
