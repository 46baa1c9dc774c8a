/*
 * Adds five empty containers to the stage's root; the members' declaration order decides their
 * order there.
 */
#include "game/base/layers.h"
#include "engine/display/stage.h"

namespace {
Ref<Container> nextLayer() { return engine::stage().root->add(make<Container>()); }
} // namespace

Layers::Layers()
    : sceneSprite(nextLayer()), popupSprite(nextLayer()), tutorialSprite(nextLayer()), movieSprite(nextLayer()), spinnerSprite(nextLayer())
{
}
