#pragma once
// The engine's everyday names, which all of the game uses without their namespace.
#include "engine/core/geometry.h"
#include "engine/core/json.h"
#include "engine/core/log.h"
#include "engine/core/scheduler.h"

using engine::Bytes, engine::concat, engine::Json, engine::Point, engine::Rect;
using engine::Callback, engine::Hold, engine::Latch, engine::make, engine::Owner, engine::Ref, engine::Service, engine::Services,
    engine::Signal;
using engine::logDebug, engine::logError, engine::logInfo, engine::logWarning;
namespace json = engine::json;
