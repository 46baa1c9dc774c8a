#pragma once
#include "source.h"

#include <cairo.h>
#include <memory>

struct Crop {
    int x = 0, y = 0, width = 0, height = 0;
};

// Pixels to draw on, transparent at first.
class Canvas {
public:
    Canvas(int width, int height);
    explicit Canvas(const fs::path& png);

    int width() const { return cairo_image_surface_get_width(surface_.get()); }
    int height() const { return cairo_image_surface_get_height(surface_.get()); }
    Crop seen() const; // all but transparent borders, of which one pixel stays, so that soft edges stay soft
    Canvas cut(Crop) const;

    void fill(double red, double green, double blue, double alpha = 1);
    void drawSvg(const std::string& svg);
    // `bleed` repeats the picture's outermost pixels that far around it.
    void draw(const Canvas& picture, double x, double y, double scale = 1, double alpha = 1, int bleed = 0);

    void save(const fs::path& png) const;
    void copyTo(std::span<uint8_t> rgba) const;

private:
    explicit Canvas(cairo_surface_t*);

    std::shared_ptr<cairo_surface_t> surface_;
    std::shared_ptr<cairo_t> pen_;
};
