#pragma once
// The engine's everyday names for whatever stands on the stage.
#include "engine/display/container.h"
#include "engine/display/image.h"
#include "engine/display/text.h"
#include "engine/motion/tween.h"
#include "game/base/prelude.h"

using engine::Align, engine::TextStyle, engine::VAlign;
using engine::at, engine::centred, engine::discard, engine::scaledToWidth, engine::sized, engine::untouchable;
using engine::Container, engine::DisplayObject, engine::Image, engine::Quad, engine::Scale9Image, engine::Text, engine::Texture,
    engine::Touch;
using engine::Ease, engine::stopTweens, engine::tween;
