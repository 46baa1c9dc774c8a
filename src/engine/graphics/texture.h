#pragma once
#include "engine/core/owner.h"
#include "engine/graphics/bitmap.h"

namespace engine {

// Pixels on the graphics card, shared by all textures cut from them and freed with the last. Once drawn, game thread only.
// It makes itself right again when the GPU context was created anew.
class Surface;

// A rectangle of a surface. Whoever draws one keeps it; none draws nothing.
struct TextureData {
    Ref<Surface> surface;
    Rect region;          // in the surface's pixels
    Rect frame;           // the picture as it was before an atlas trimmed it: (0, 0) of the region lies at (-frame.x, -frame.y) in it
    bool rotated = false; // stored turned clockwise by a quarter

    double width() const { return frame.width; }
    double height() const { return frame.height; }
    Rect content() const;           // what the trimming left of the picture, in its own units
    Rect regionOf(Rect part) const; // where a part of that content lies on the surface
};
using Texture = Ref<const TextureData>;

// Costs no GPU work and needs no window until it is first drawn, so any thread may make one. None for an empty bitmap.
// Given the file it was decoded from, it keeps that against the loss of the GPU context, not a second copy of the pixels.
Texture makeTexture(Bitmap, Bytes file = {});
// On the game thread, for a picture that is loaded before its screen is shown: it goes to the GPU in one of the next frames, so that
// the screen's first frame need not send all its sheets at once.
void uploadSoon(const Texture&);
// A part of another texture, in that one's units. None of none. Only a part of an upright texture can be `rotated`.
Texture subTexture(const Texture&, Rect region, Rect frame = {}, bool rotated = false);

// A texture whose content is changed in place and kept: a page of glyphs, a page of an atlas made while playing, a film's frame.
class RenderTexture {
public:
    RenderTexture(int width, int height); // transparent

    const Texture& texture() const { return texture_; }
    void write(const Bitmap&, int x = 0, int y = 0); // replaces the pixels there
    void clear();

private:
    Texture texture_;
};

} // namespace engine
