/*
 * Sells a side chapter for the currency its data names. setData() fills the dialog from the sell
 * offer and adds three hint rows, and the button leads to buy(), which checks the player's purse
 * before it asks the server. The base class handles the reply; success emits refresh before the
 * dialog closes, so a listener still finds it open.
 */
#include "game/storymap/offers/subchapterbuypopup.h"
#include "game/api/userdataserver.h"
#include "game/base/gameinfo.h"
#include "game/menu/menupagecontroller.h"
#include "game/player/playerdatamanager.h"
#include "game/player/shopdata.h"
#include "game/progress/chapterinfomanager.h"
#include "game/progress/chapteroffers.h"
#include "game/resources/pictures.h"
#include "game/ui/askpopupwrapper.h"
#include "game/ui/globalmethod.h"

namespace {

constexpr MenuText NotEnoughCubic{76}, HintLabel{77}, ChapterLabel{78}, CharacterLabel{79};

constexpr Point Size{1108, 594};
constexpr double DivisionTop = 12, TitleDrop = 7;
const TextStyle Division{.height = 22, .size = 18, .colour = Palette::Amber};

constexpr Rect LabelBox{0, 0, 112, 42};
constexpr double HintStep = 56, HintGap = 16, JapaneseLeading = -6;
const TextStyle Label{.size = 20, .colour = 0xFFCA74};
const TextStyle Hint{.width = 460, .height = LabelBox.height, .size = 22, .colour = Palette::Text, .align = Align::Left};
constexpr uint32_t ChapterColour = Palette::Red;

struct Caption_box : Container {
    explicit Caption_box(const std::string& text)
    {
        add(at(LabelBox, image("img_open_hint_bg")));
        // The leading is set on this one text, so the shared Label style stays the same for other
        // languages.
        add(at(LabelBox, make<Text>(Label, text)))->style.leading = gameInfo().language == "ja" ? JapaneseLeading : 0;
    }
};

std::string nameOf(const Chapter& chapter)
{
    // The null check must come first. A chapter lacking a division or a title yields an empty
    // name, not half of one. Slashes are dropped from both: "1/2" and "Rain" become "12 Rain".
    if (!chapter || chapter->division.empty() || chapter->title.empty()) return {};
    return engine::replaceAll(concat(chapter->division, " ", chapter->title), "/", "");
}

} // namespace

void SubChapterBuyPopup::init()
{
    build(Size.x, Size.y);
    // Added to the place the title has after build(), so it must be applied just once.
    titleName_->y += TitleDrop;
}

void SubChapterBuyPopup::setData(Chapter chapter)
{
    const auto offer = ChapterSellInfoManager::getInstance().getSellChapter(chapter->code);
    if (!offer) return close();
    // From here on the chapter is read through chapter_, as the parameter has been moved from.
    showChapter(std::move(chapter), offer->content);
    addText(Division, DivisionTop, chapter_->division);
    addHint(0, HintLabel, offer->hint_content);
    addHint(1, ChapterLabel, nameOf(catalogue().chapterNamedBy(offer->hint_chapter)))->style.colour = ChapterColour;
    addHint(2, CharacterLabel, CharInfoDataManager::getInstance()[offer->hint_chr].charName);
    showButton(make<Button_BuySubChapter>(chapter_->chapterPrice, chapter_->chapterSell), {this, &SubChapterBuyPopup::buy});
}

Ref<Text> SubChapterBuyPopup::addHint(int row, MenuText label, const std::string& hint)
{
    // The rows fall at 286, 342 and 398. The hint starts at 176, which is the left margin of 48
    // plus the label's 112 and a gap of 16.
    const double top = HintsTop + row * HintStep;
    attachContainer(make<Caption_box>(label()), Left, top);
    return attachContainer(make<Text>(Hint, hint), Left + LabelBox.width + HintGap, top);
}

void SubChapterBuyPopup::buy()
{
    if (chapter_->isMainChapter()) return close();
    const UserData& user = player().userData;
    const int currency = chapter_->chapterSell;
    const double price = chapter_->chapterPrice;
    // An amount equal to the price is enough. A currency that is neither gold nor cubic passes
    // this check and is left to the server to judge.
    if ((currency == PriceType::GOLD && price > user.gold()) || (currency == PriceType::CUBIC && price > user.cash())) return offerShop();
    api().buySubChapter(*chapter_, {this, &SubChapterBuyPopup::answered});
}

void SubChapterBuyPopup::offerShop()
{
    const bool inCubic = chapter_->chapterSell == PriceType::CUBIC;
    // The dialog stays open beneath the question and closes only after the shop has been opened.
    // Both the wording and the shop follow inCubic, so they name the same currency.
    askPopup(inCubic ? NotEnoughCubic() : goldShortageText(), {this, [this, inCubic] {
                                                                   menu().openShop(inCubic ? ShopType::CUBIC_SHOP : ShopType::COIN_SHOP);
                                                                   close();
                                                               }});
}
