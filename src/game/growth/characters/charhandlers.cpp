/*
 * Handles two clicks on a character card: making it the main character and buying it a level. Each
 * handler takes the card from the click, sends a request and finishes in its answered method when
 * the reply arrives. The purchase first checks the price against the player's cubic and asks for
 * consent. Its reply is then written into the owned card, with the earlier stats kept aside for
 * the popup.
 */
#include "game/growth/characters/charhandlers.h"
#include "game/api/playerreplies.h"
#include "game/api/userdataserver.h"
#include "game/growth/characters/charbuttons.h"
#include "game/growth/pricequestions.h"
#include "game/growth/results/resultpopups.h"
#include "game/menu/menupagecontroller.h"
#include "game/menu/menuquestions.h"
#include "game/player/collections.h"
#include "game/player/request.h"
#include "game/player/shopdata.h"
#include "game/resources/gamesound.h"
#include "game/ui/popupmanager.h"

namespace {

constexpr MenuText TooPoorForLevel{8}, BuyCubic{10}, NoSuchCharacter{84};
constexpr auto LevelGained = "Sound_23", MainChanged = "Sound_24";

constexpr int UnknownCard = -2;

// This reply need not tell the card's character, upgrade step or failure points, so they stay as they are.
void readLevel(CharData& card, const Json& entry)
{
    const auto number = [&](const char* key) { return json::integer(entry, key); };
    card.level(number("charLevel"));
    card.experience(json::number(entry, "charExp"));
    card.statData = {number("Action"), number("Pointer"), number("Sense"), number("Conversation")};
    // A "y" flags the card as fully levelled and tells the collection too; bLevelUp stays set
    // until announceFullLevel takes it.
    if (json::text(entry, "fullLevelReward") == "y") {
        card.bLevelUp = card.bLevelUpAble = true;
        CollectionCharManager::getInstance().setFullLevel(card.charInfoDataId);
    }
    card.update();
}

void announceFullLevel(CharData& card)
{
    // The exchange clears the flag while reading it, so one full level is announced once.
    if (!std::exchange(card.bLevelUp, false)) return;
    popups().getPopup<CharFullLevelUpPopup>()->setData(card.charInfo().charName);
    newMarks().set(NewMark::bMailButton, true);
}

} // namespace

void EquipCharHandler::run()
{
    if (request_.click.charData) api().chageMainChar(request_.click.charData->charNo, {this, &EquipCharHandler::answered});
}

void EquipCharHandler::answered(bool ok, const Reply& reply)
{
    if (ok) {
        request_.backKeyPress();
        effectSound(MainChanged);
    } else if (reply.code() == UnknownCard) {
        // The card is unknown to the server, which gets its own message; other failures are
        // reported by their code.
        notiPopup(NoSuchCharacter());
    } else {
        notiErrorCode(reply.code());
    }
}

void CharLevelUpHandler::run()
{
    const Card card = request_.click.charData;
    if (!card) return;
    const int price = levelUpPrice(*card);
    // Exactly the price is enough: at a price of 50, 50 cubic goes on to the question and 49 ends
    // here.
    if (price > player().userData.cash()) return cubicShortagePopup(concat(TooPoorForLevel(), "\n", BuyCubic()));

    const auto question = popups().getPopup<LevelUpPopup>();
    question->setData(PriceType::CUBIC, price);
    question->button_click.on(this, [this, card] { api().charLevelUp(card->charNo, {this, &CharLevelUpHandler::answered}); });
}

void CharLevelUpHandler::answered(const Reply& reply)
{
    if (!delivered(reply)) return;
    takeProfile(reply.response);
    const Json& entry = json::field(reply.response, "UserCharInfo");
    const Card card = player().charInventory.getCharDataSearchCharNo(json::text(entry, "charNo"));
    if (!card) return;

    // This copy must come before readLevel, which overwrites statData: if Action grows from 10 to
    // 12, the popup gets the 10 from here and the 12 from the card.
    const StatData before = card->statData;
    readLevel(*card, entry);
    if (const int gained = json::integer(json::field(reply.response, "CharLevelUp"), "addCharLevel"); gained > 0) {
        const auto result = popups().getPopup<LevelUpSuccessPopup>();
        result->setChar(card, before, gained);
        // The news of a full level waits until the player has closed this popup.
        result->closed.on(menu().visit(), [card] { announceFullLevel(*card); });
    }
    effectSound(LevelGained);
}
