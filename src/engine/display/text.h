#pragma once
#include "engine/display/displayobject.h"
#include "engine/text/markup.h"
#include "engine/text/style.h"

namespace engine {

struct TextLayout;

// Words in a box. Width and height are right as soon as text or style are set; setting them sets the box, not the scale.
// Touches go through it unless `touchable` is set.
class Text : public DisplayObject {
public:
    explicit Text(TextStyle = {}, std::string text = {});
    ~Text() override;

    TextStyle style;
    const std::string& text() const { return text_; }
    void text(std::string);
    std::string plainText() const; // what the player reads: without the markup
    Rect textBounds() const;       // of the words themselves, within the box
    double shrunkTo() const;       // the fraction of its size at which it is shown: 1 unless it had to shrink
    bool overflows() const;        // whether it stands out of its box
    const TextLayout& layout() const;

    using DisplayObject::height, DisplayObject::width;
    void width(double) override;
    void height(double) override;
    Rect contentBounds() const override;

protected:
    void paint(Painter&) override;

private:
    struct Typeset;
    RichText richText() const;
    Typeset& typeset() const;

    std::string text_;
    mutable std::unique_ptr<Typeset> typeset_; // made when first asked for
    double lastPixelsPerUnit_ = 0;
};

} // namespace engine
