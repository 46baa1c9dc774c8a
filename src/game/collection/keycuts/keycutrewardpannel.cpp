/*
 * Shows the reward for a full collection and lets the player claim it. The constructor chooses
 * between three states: already received, still incomplete with the button off, or ready to claim.
 * A click asks the server, and its answer moves the panel to the received state through the same
 * `showReceived` that the constructor uses.
 */
#include "game/collection/keycuts/keycutrewardpannel.h"
#include "game/api/userdataserver.h"
#include "game/base/dialogs.h"
#include "game/cards/pvpcharslot.h"
#include "game/collection/keycuts/keycutpicture.h"
#include "game/guide/menurecords.h"
#include "game/player/playerdatamanager.h"
#include "game/resources/pictures.h"
#include "game/ui/label.h"

namespace {

constexpr MenuText FindThemAll{295}, RewardSent{112};
constexpr PopupText AlreadyTaken{80};
constexpr ButtonText Claim{53};

constexpr Point Heading{50, 17}, CardPlace{191, 10}, ButtonPlace{948, 15};
constexpr Rect Title{300, 36, 470, 22}, Count{813, 32, 100, 32};
constexpr double CardWidth = 68;
constexpr auto ClaimButton = FlatStyleButton.sized(147, 61).labelled(Claim, 20);

constexpr int RewardCharacter = 1, ClaimedBefore = -4;

Ref<PvpCharSlot_Small> rewardCard()
{
    // A character made up here for display alone, at level 1; the player's own characters are not
    // touched.
    const auto card = make<CharData>();
    card->charNo = "0";
    card->charInfoDataId = RewardCharacter;
    card->level(1);
    const auto slot = make<PvpCharSlot_Small>(TeamPlace::Attacker, card);
    slot->applyBg();
    return scaledToWidth(CardWidth, slot);
}

} // namespace

KeycutRewardPannel::KeycutRewardPannel()
{
    const int collected = KeycutWorker::getKeyCutObtainNum(isCollected), total = int(KeycutWorker::getKeycuts().size());
    add(image("img_keycut_reward_bg"));
    add(at(Heading, image("txt_keycut_reward")));
    add(at(CardPlace, rewardCard()));
    title_ = add(label(Title, 20, 0xFFC742, FindThemAll(), Align::Left));
    add(label(Count, 30, Palette::Text, concat(collected, "/", total)));
    button_ = add(at(ButtonPlace, make<BaseButton>(ClaimButton)));
    button_->button_click.on(this, &KeycutRewardPannel::claim);

    // Comes after the title and the button have been made, as `showReceived` changes both. A
    // reward already received hides the button whatever the count; otherwise 49 of 50 leaves it
    // visible but off.
    if (player().bKeycutReward)
        showReceived();
    else if (collected < total)
        button_->btnDisable();
}

void KeycutRewardPannel::claim() { api().getKeycutReward({this, &KeycutRewardPannel::answered}); }

// While maintenance is announced, the reward comes without a word here.
void KeycutRewardPannel::answered(const Reply& reply)
{
    const bool claimed = reply.code() == ERROR_NONE;
    // A reward claimed earlier also ends in the received state, only with another message. After
    // any other code the panel stays as it is, and the button can be pressed again.
    if (!claimed && reply.code() != ClaimedBefore) return;
    showReceived();
    dialogs().message(claimed ? RewardSent() : AlreadyTaken(), {});
}

void KeycutRewardPannel::showReceived()
{
    button_->visible = false;
    // The line that asked the player to find them all now says that the reward was sent.
    title_->text(RewardSent());
}
