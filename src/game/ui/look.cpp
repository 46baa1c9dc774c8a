#include "game/ui/look.h"
#include "game/resources/pictures.h"

Ref<Scale9Image> scale9(Skin skin) { return make<Scale9Image>(*skin.texture ? texture(skin.texture) : nullptr, skin.grid); }
