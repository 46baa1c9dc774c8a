/*
 * Maps a touch's stage position into an object's own units and tests it against that object's
 * bounds.
 */
#include "engine/display/touch.h"
#include "engine/display/displayobject.h"

namespace engine {

Point Touch::in(const DisplayObject& object) const { return object.toLocal(stage); }

bool Touch::over(const DisplayObject& object) const
{
    return !cancelled && object.onStage() && object.contentBounds().contains(in(object));
}

} // namespace engine
