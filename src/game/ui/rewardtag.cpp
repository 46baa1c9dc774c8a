/*
 * Draws a reward from its `RewardKind` row. `amount_` stays null when there is no picture or the
 * amount is not wanted, and `setText` then does nothing.
 */
#include "game/ui/rewardtag.h"
#include "game/base/formatting.h"
#include "game/resources/pictures.h"
#include "game/ui/rewardkind.h"

RewardTag::RewardTag(int rewardKind, double amount, bool showsAmount)
{
    const auto [name, scale] = RewardKind::of(rewardKind).tag;
    if (!*name) return;
    const auto picture = add(image(name));
    picture->scale(scale);
    if (!showsAmount) return;

    amount_ = add(at(60, 3, make<Text>(TextStyle{.size = 30}, insertComma(amount))));
}

void RewardTag::setText(const std::string& text)
{
    if (amount_) amount_->text(text);
}
