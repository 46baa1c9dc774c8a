/*
 * Lays out what the chapter offers have in common and settles the server's answer to a purchase. A
 * derived dialog calls build() first, then showChapter(), which stores the chapter its click
 * handlers work on, and then showButton(), which places the button by the frame's size. The reply
 * comes back to answered(), which hands over to the derived bought() or offerShop().
 */
#include "game/storymap/offers/chapterofferpopup.h"
#include "game/cards/iteminbox.h"
#include "game/menu/menupagedata.h"
#include "game/player/shopdata.h"
#include "game/resources/pictures.h"
#include "game/ui/caption_dot.h"
#include "game/ui/pricetag.h"

namespace {

constexpr MenuText Story{72}, HowToOpen{73}, Rewards{74};
constexpr ErrorText NotOnOffer{8};
constexpr PopupText Buy{69};

constexpr int Unknown = -2, TooPoor = -7;

constexpr double CaptionTop = 88, StoryTop = 142, HintsCaptionTop = 228, RuleRise = 126, ButtonRise = 110;
const TextStyle StoryStyle{.height = 84, .size = 24, .colour = Palette::Cream, .align = Align::Left, .leading = 6};

constexpr auto BuyButton = ButtonTypeB.as(ButtonType::RESULT_GACHA_2ND).skinned(ButtonTypeD.skin).sized(380, 86).labelled(Buy, 28);
constexpr Rect BuyLabel{18, 22, 180, 42};
constexpr Point PriceCentre{282, 43};

} // namespace

Button_BuySubChapter::Button_BuySubChapter(double price, int priceType) : BaseButton(BuyButton)
{
    // Any type other than cubic is shown as gold, and a fraction is cut off: 99.9 appears as 99.
    add(at(PriceCentre, centred(make<PriceTag>(priceType == PriceType::CUBIC ? PriceType::CUBIC : PriceType::GOLD, std::trunc(price)))));
    // Named with its class because a virtual call from a constructor would not reach a further
    // derived override anyway.
    Button_BuySubChapter::layOut();
}

void Button_BuySubChapter::layOut() { at(BuyLabel, label_); }

void ChapterOfferPopup::setPopupData(const PopupData& request) { request.chapterInfoModel ? setData(request.chapterInfoModel) : close(); }

void ChapterOfferPopup::build(double width, double height, Captions captions)
{
    setBg(width, height);
    usableCloseButton(true);
    const std::pair<MenuText, Point> sections[] = {
        {Story, {Left, CaptionTop}}, {HowToOpen, {Left, HintsCaptionTop}}, {Rewards, {RewardBoxes[0].x, CaptionTop}}};
    for (const auto& [title, place] : sections) {
        const auto caption = attachContainer(make<Caption_dot>(title()), place.x, place.y);
        if (captions == Lit) caption->setGradient();
    }
    attachContainer(centred(image("common_line_deco2")), width / 2, height - RuleRise);
}

void ChapterOfferPopup::showChapter(Chapter chapter, const std::string& story)
{
    chapter_ = std::move(chapter);
    setPopupTitle(chapter_->title);
    // Just the first bar becomes a line break, so "a|b|c" keeps its second one.
    attachContainer(make<Text>(StoryStyle, engine::replaceFirst(story, "|", "\n")), Left, StoryTop)->width(ColumnWidth);
    showReward("char", chapter_->charRewardList, RewardBoxes[0]);
    showReward("item", chapter_->itemRewardList, RewardBoxes[1]);
}

void ChapterOfferPopup::showReward(const char* itemType, const std::vector<std::string>& ids, Rect box)
{
    // Only the first reward is shown. An empty list counts as -1, and a negative id leaves the box
    // empty.
    const int id = ids.empty() ? -1 : engine::toInt(ids.front());
    if (id >= 0) popupContainer_->add(at(box.centre(), make<ItemInBox>(itemType, id)));
}

void ChapterOfferPopup::showButton(Ref<BaseButton> button, Callback<> clicked)
{
    discard(button_);
    // In a frame of 1088 by 615, a button 380 wide is placed at x 354 and y 505.
    button_ = attachContainer(button, (frameSize().x - button->width()) / 2, frameSize().y - ButtonRise);
    button_->button_click.on(this, [clicked] { clicked(); });
}

void ChapterOfferPopup::answered(const Reply& reply)
{
    // Returns before any message or close(), so offerShop() alone decides what becomes of the
    // dialog.
    if (reply.code() == TooPoor) return offerShop();
    reply.ok() ? bought() : messageRefusal(reply, {{Unknown, NotOnOffer()}});
    // Other refusals leave the dialog open, so the player can try again. On success bought() has
    // already run by now, while chapter_ was still in place.
    if (reply.ok() || reply.code() == Unknown) close();
}
