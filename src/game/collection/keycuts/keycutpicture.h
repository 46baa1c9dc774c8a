#pragma once
#include "game/base/display.h"

bool isCollected(const std::string& keycutCode);

// A keycut in its thin frame, small in the album and large on its own page. A plate and a lock hide one that is still to be found.
class KeycutPicture : public Container {
public:
    KeycutPicture(double width, double height, Rect lock); // of the picture, which the frame surrounds
    void show(Texture, bool locked);

private:
    const Rect picture_, lock_;
    Ref<Container> shown_;
};
