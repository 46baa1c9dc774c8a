/*
 * Offers a main chapter for a key or for gold and asks the server to open it. init() draws the
 * empty frame and setData() fills it, then picks the button by the number of keys held. While gold
 * is asked, a timer watches for new keys and swaps the button when they come. Either purchase is
 * answered in the base class, which calls bought() or offerShop() here.
 */
#include "game/storymap/offers/mainchapteropenpopup.h"
#include "engine/core/scheduler.h"
#include "game/api/userdataserver.h"
#include "game/base/adbrixmanager.h"
#include "game/base/gameinfo.h"
#include "game/cards/pointingmotions.h"
#include "game/menu/menupagecontroller.h"
#include "game/menu/movetochapterstart.h"
#include "game/player/playerdatamanager.h"
#include "game/player/shopdata.h"
#include "game/progress/chapteroffers.h"
#include "game/resources/pictures.h"
#include "game/ui/askpopupwrapper.h"
#include "game/ui/globalmethod.h"
#include "game/ui/vdotui.h"

namespace {

constexpr MenuText OpenForGold{75};
constexpr ButtonText BeforeKeyCount{17}, AfterKeyCount{18};

constexpr Point Size{1088, 615};
constexpr Skin RewardGround{"chapter_reward_box", {20, 20, 160, 160}};
constexpr Rect DottedLine{634, 104, 0, 364};
constexpr double DivisionGap = 18, HintHeight = 44, MoreHeight = 120;
const TextStyle Division{.size = 24, .colour = Palette::Amber};
const TextStyle Hint{.size = 24, .colour = Palette::Lamp, .align = Align::Left};
const TextStyle MoreHints{.size = 22, .colour = Palette::Text, .align = Align::Left, .vAlign = VAlign::Top, .leading = 8};
constexpr double KeyWatchPeriod = 1000; // milliseconds

constexpr auto KeyButton = ButtonTypeB.as(ButtonType::CHAPTER_BUY_KEY).skinned({"common_equipButton", {12, 12, 40, 40}}).sized(380, 86);
constexpr Point KeyCentre{48, 43};
constexpr Rect KeyLabel{80, 22, 280, 42};

// It tells how many keys the player holds.
class ChapterKeyButton : public BaseButton {
public:
    ChapterKeyButton() : BaseButton(KeyButton.labelled({}, 26))
    {
        addAt(1, make<MenuStartButtonMotion>(KeyButton.width, KeyButton.height)); // on the skin, beneath the words
        add(at(KeyCentre, centred(image("openkey2"))));
        label_->style.colour = Palette::White;
        // The count is written once, at construction, so a changed number of keys needs a new
        // button.
        setText(concat(BeforeKeyCount(), player().userData.key(), AfterKeyCount()));
    }

private:
    void layOut() override { at(KeyLabel, label_); }
};

} // namespace

double MainChapterOpenPopup::goldPriceOf(const ChapterInfoModel& chapter)
{
    const UserData& user = player().userData;
    // A price set for the player replaces the chapter's own, and the multiple applies to either.
    // With a chapter price of 500 and a multiple of 2 the result is 1000; a player's price of 300
    // makes it 600.
    return (user.chapterOpenPrice != 0 ? user.chapterOpenPrice : chapter.openPrice) * user.openMultiple();
}

void MainChapterOpenPopup::init()
{
    build(Size.x, Size.y, Lit);
    attachContainer(make<VDotUI>(DottedLine.height), DottedLine.x, DottedLine.y);
    // The grounds are drawn here, before setData() adds the rewards, so that the rewards lie on
    // top of them.
    for (const Rect box : RewardBoxes) popupContainer_->add(at(box, scale9(RewardGround)));
    popupContainer_->add(at(Rect{Left, HintsTop, ColumnWidth, HintHeight}, image("common_bg_gradient")));
    popupContainer_->add(at(Rect{Left, HintsTop + HintHeight + 6, ColumnWidth, 2}, image("common_list_divider_h")));
}

void MainChapterOpenPopup::setData(Chapter chapter)
{
    const auto offer = ChapterKeyInfoManager::getInstance().getKeyChapter(chapter->code);
    if (!offer) return close();
    // The parameter is moved from here, so the lines below must read chapter_ instead.
    showChapter(std::move(chapter), offer->content);

    // Measured after showChapter() has set the title, since the division must end just before its
    // first letter. With the title field at 0 and its words starting at 400, the division's right
    // edge falls at 382.
    const Rect title = titleName_->textBounds();
    attachContainer(make<Text>(Division, chapter_->division), titleName_->x + title.x - DivisionGap, titleName_->y + title.centre().y)
        ->alignPivot(1, 0.5);
    popupContainer_->add(at(Rect{Left, HintsTop, ColumnWidth, HintHeight}, make<Text>(Hint, offer->hint_content01)));
    popupContainer_->add(
        at(Rect{Left, HintsTop + HintHeight + 20, ColumnWidth, MoreHeight}, make<Text>(MoreHints, transDesc(offer->hint_content02))));

    // Must come before the keys are counted, because a reset can change their number.
    gameInfo().checkResetTime();
    player().userData.key() != 0 ? showKeyButton() : showGoldButton();
}

void MainChapterOpenPopup::showKeyButton() { showButton(make<ChapterKeyButton>(), {this, &MainChapterOpenPopup::openWithKey}); }

void MainChapterOpenPopup::showGoldButton()
{
    const auto button = make<Button_BuySubChapter>(goldPriceOf(*chapter_), PriceType::GOLD);
    button->setText(OpenForGold());
    showButton(button, {this, &MainChapterOpenPopup::openWithGold});
    // Bound to the gold button rather than to the dialog, since nothing needs watching once the
    // key button has taken its place.
    engine::repeatTimer(KeyWatchPeriod, {button.get(), [this] {
                                             if (gameInfo().checkResetTime()) showKeyButton(); // noon has brought new keys
                                         }});
}

void MainChapterOpenPopup::openWithKey()
{
    if (!chapter_->isMainChapter()) return close();
    // Recorded before the server is asked, so it counts attempts and not purchases.
    retention("chapter_key_enter");
    api().buyMainChapterUseKey(chapter_->idx, {this, &MainChapterOpenPopup::answered});
}

void MainChapterOpenPopup::openWithGold()
{
    if (!chapter_->isMainChapter()) return close();
    retention("chapter_gold_enter");
    // The price is worked out again at the click, because the player's data may have changed since
    // the button was made. Gold equal to the price is enough. A player who falls short goes to the
    // shop question without a request to the server.
    if (goldPriceOf(*chapter_) > player().userData.gold()) return offerShop();
    api().buyMainChapterUseGold(chapter_->idx, {this, &MainChapterOpenPopup::answered});
}

// The base class closes the dialog after this returns.
void MainChapterOpenPopup::bought() { moveToChapterStart(chapter_); }

void MainChapterOpenPopup::offerShop()
{
    // Captures the chapter and not the dialog, which is removed before the player answers.
    const auto toShop = [chapter = chapter_] {
        // The popup type and chapter travel with the page change, so that this offer can be opened
        // again on the way back.
        const auto wayBack = make<MenuPageData>(MenuPageData{.popupData = PopupData{type, chapter}});
        // The page change may yield no shop, so the tab is chosen only when there is one.
        if (const auto shop = menu().changeMenuPage(MenuPageInfo::SHOP_SCENE, wayBack)) shop->selectTab(ShopType::COIN_SHOP);
    };
    remove();
    // The question is tied to the menu's visit, because the dialog itself can no longer own it.
    askPopupNormal(goldShortageText(), {menu().visit(), toShop});
}
