/*
 * Registers each picture with its table as it adds it, then drives them all from one frame
 * handler.
 */
#include "game/cards/tableeffect.h"

TableEffect::TableEffect(const std::vector<Layer>& bottomFirst, KeyframePlayer::End end) : keyframes(end)
{
    touchable = false;
    for (const Layer& layer : bottomFirst) keyframes.add(add(layer.object), layer.table, layer.offset);
    onFrame({this, [this](double) { keyframes.update(); }});
    restart();
}

void TableEffect::restart()
{
    keyframes.play();
    keyframes.update();
}
