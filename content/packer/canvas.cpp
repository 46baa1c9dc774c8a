/*
 * Draws pictures and SVG on a cairo surface, finds their visible part and gives out the pixels.
 * Each constructor ends in the private one, which takes over the surface and checks it. Copies of
 * a canvas share their pixels, so drawing on one shows in the other; cut() makes new ones. What
 * cairo or librsvg refuses in loading, rendering SVG or saving is thrown as a Mistake.
 */
#include "canvas.h"

#include <algorithm>
#include <librsvg/rsvg.h>

static void check(cairo_status_t status)
{
    if (status != CAIRO_STATUS_SUCCESS) throw Mistake(cairo_status_to_string(status));
}

Canvas::Canvas(int width, int height) : Canvas(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height)) { }

Canvas::Canvas(const fs::path& png) : Canvas(cairo_image_surface_create_from_png(png.c_str())) { }

Canvas::Canvas(cairo_surface_t* surface) : surface_(surface, cairo_surface_destroy), pen_(cairo_create(surface), cairo_destroy)
{
    // Cairo reports a bad size or an unreadable file through the surface's status, not by a null
    // pointer.
    check(cairo_surface_status(surface));
}

Crop Canvas::seen() const
{
    std::vector<uint8_t> rgba(size_t(width()) * height() * 4);
    copyTo(rgba);
    // Starts inside out, so that a picture with nothing visible leaves left beyond right. Right
    // and bottom are exclusive.
    int left = width(), top = height(), right = 0, bottom = 0;
    for (int y = 0; y < height(); ++y)
        for (int x = 0; x < width(); ++x)
            if (rgba[(size_t(y) * width() + x) * 4 + 3])
                left = std::min(left, x), right = std::max(right, x + 1), top = std::min(top, y), bottom = std::max(bottom, y + 1);
    // One pixel, as a crop without any could not be drawn or packed.
    if (left >= right) return {0, 0, 1, 1};
    // Visible columns 10 to 19 give left 9 and width 12, unless the picture ends there.
    left = std::max(left - 1, 0), top = std::max(top - 1, 0);
    return {left, top, std::min(right + 1, width()) - left, std::min(bottom + 1, height()) - top};
}

Canvas Canvas::cut(Crop crop) const
{
    Canvas part(crop.width, crop.height);
    // Moves the crop's corner to 0,0; what lies outside the part is lost.
    part.draw(*this, -crop.x, -crop.y);
    return part;
}

void Canvas::fill(double red, double green, double blue, double alpha)
{
    cairo_set_source_rgba(pen_.get(), red, green, blue, alpha);
    cairo_paint(pen_.get());
}

void Canvas::drawSvg(const std::string& svg)
{
    g_autoptr(GError) error = nullptr;
    const std::unique_ptr<RsvgHandle, void (*)(void*)> handle(
        rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(svg.data()), svg.size(), &error), g_object_unref);
    const RsvgRectangle all{0, 0, double(width()), double(height())};
    if (!handle || !rsvg_handle_render_document(handle.get(), pen_.get(), &all, &error)) throw Mistake(error->message);
}

void Canvas::draw(const Canvas& picture, double x, double y, double scale, double alpha, int bleed)
{
    cairo_t* pen = pen_.get();
    cairo_save(pen);
    cairo_translate(pen, x, y);
    cairo_scale(pen, scale, scale);
    // In the picture's own units, so the bleed is scaled too: 2 at scale 3 covers 6 pixels.
    // Without this clip the padding below would run over the whole canvas.
    cairo_rectangle(pen, -bleed, -bleed, picture.width() + 2 * bleed, picture.height() + 2 * bleed);
    cairo_clip(pen);
    cairo_set_source_surface(pen, picture.surface_.get(), 0, 0);
    cairo_pattern_set_extend(cairo_get_source(pen), CAIRO_EXTEND_PAD);
    cairo_pattern_set_filter(cairo_get_source(pen), CAIRO_FILTER_BILINEAR);
    cairo_paint_with_alpha(pen, alpha);
    cairo_restore(pen);
}

void Canvas::save(const fs::path& png) const { check(cairo_surface_write_to_png(surface_.get(), png.c_str())); }

void Canvas::copyTo(std::span<uint8_t> rgba) const
{
    // Cairo may still hold back drawing, which has to land before the memory is read.
    cairo_surface_flush(surface_.get());
    auto out = rgba.begin();
    // Red, green, blue, alpha: 0x80402010 comes out as 40 20 10 80. Colours stay multiplied by
    // alpha, as cairo keeps them. The span's size sets how many pixels are read, so it must not
    // exceed the canvas.
    for (const uint32_t argb : std::span(reinterpret_cast<uint32_t*>(cairo_image_surface_get_data(surface_.get())), rgba.size() / 4))
        for (const int shift : {16, 8, 0, 24}) *out++ = argb >> shift;
}
