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

    constexpr double AmountX = 60, Gap = 4; // or further right, beside a wide picture
    const TextStyle style{.height = picture->height(), .size = 30, .shrink = false};
    amount_ = add(at(std::max(AmountX, picture->width() + Gap), 0, make<Text>(style, insertComma(amount))));
}

void RewardTag::setText(const std::string& text)
{
    if (amount_) amount_->text(text);
}
