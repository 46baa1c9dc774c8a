#pragma once
#include "engine/core/owner.h"

namespace engine {

// One reason for which a latch is held. Let go by assigning `{}` or by ending with its holder.
using Hold = Ref<const void>;

// A switch with many hands on it, such as the block of the back key: it is on while anybody keeps a `Hold`.
class Latch {
public:
    [[nodiscard]] Hold hold() const { return token_; }
    bool held() const { return token_.use_count() > 1; }

private:
    Hold token_ = make<char>();
};

} // namespace engine
