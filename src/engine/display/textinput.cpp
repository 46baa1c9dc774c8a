/*
 * Edits a single line of letters with a caret, a selection and the text an input method is still
 * composing. The selection lies between `anchor_` and `caret_`, and is empty where they are equal.
 * The composition is kept apart from `letters_` and only spliced in at the caret for showing and
 * reading, until `type` commits it. Edits of the letters go through `replaceSelection`, which
 * moves the caret, and each change ends in `show`, which rebuilds the label, caret and highlight
 * from that state.
 */
#include "engine/display/textinput.h"
#include "engine/core/scheduler.h"
#include "engine/system/device.h"
#include "engine/text/layout.h"

namespace engine {
namespace {

constexpr double CaretWidth = 2, UnderlineHeight = 2, BlinkMilliseconds = 500;
constexpr double SelectionAlpha = 0.35;
constexpr char32_t Mask = '*';

// Leaves out the control characters, those below the space and those from 0x7F to 0x9F.
bool printable(char32_t letter) { return letter >= ' ' && (letter < 0x7F || letter >= 0xA0); }

// "a-z_": letters, and ranges of them.
bool among(char32_t letter, std::u32string_view ranges)
{
    for (size_t i = 0; i < ranges.size(); ++i) {
        const char32_t first = ranges[i];
        // For "a-z_", the first round jumps from `a` to `z` and tests that range; the next tests
        // `_` against itself. A hyphen at either end of the string stands for itself.
        if (i + 2 < ranges.size() && ranges[i + 1] == '-') i += 2;
        if (letter >= first && letter <= ranges[i]) return true;
    }
    return false;
}

} // namespace

TextInput::TextInput(TextStyle style, InputOptions options, Ref<DisplayObject> background)
    : options_(std::move(options)), box_{0, 0, style.width, style.height}, style_(style)
{
    if (background) add(at(box_, std::move(background)));
    const auto window = add(make<Container>());
    window->clip = Rect{options_.padding, 0, box_.width - 2 * options_.padding, box_.height};

    // Changes only the label's style: `box_` and `style_` were copied from it before. Without
    // markup, a typed `<` stays a letter.
    style.width = 0;
    style.html = false;
    line_ = window->add(make<Container>());
    highlight_ = line_->add(make<Quad>(1, 1, style.colour));
    label_ = line_->add(make<Text>(style));
    caretMark_ = line_->add(make<Quad>(1, 1, style.colour));
    touched.on(this, &TextInput::touch);
    show();
}

// Filtered as `type` would do it, so this reads the same before and after the composition is
// committed.
std::string TextInput::text() const { return encodeUtf8(std::u32string(letters_).insert(caret_, admitted(composition_))); }

void TextInput::text(std::string_view text)
{
    auto letters = decodeUtf8(text);
    // Only control characters are dropped here: `allowed` and `maxLength` bind the player, not the
    // program.
    std::erase_if(letters, std::not_fn(printable));
    const bool composing = !composition_.empty();
    if (letters == letters_ && !composing) return;
    // Selects everything, so that the replacement swaps the whole text.
    anchor_ = 0;
    caret_ = letters_.size();
    replaceSelection(letters);
    if (composing) Keyboard::getInstance().restart.emit();
}

void TextInput::focus(bool focused)
{
    focused_ = focused;
    // Drops the selection first; otherwise the committed letters would replace it.
    anchor_ = caret_;
    // The last syllable of a Korean name is still being composed when the player taps OK.
    type(encodeUtf8(composition_));
}

void TextInput::type(std::string_view text)
{
    composition_.clear();
    const auto letters = admitted(decodeUtf8(text));
    // If nothing is admitted, the selection stays as it was instead of being deleted.
    if (letters.empty()) return show();
    replaceSelection(letters);
}

void TextInput::compose(std::string_view text)
{
    // The selection goes as composing starts. This has to precede the assignment, since
    // `replaceSelection` clears the composition.
    if (!text.empty() && caret_ != anchor_) replaceSelection({});
    composition_ = decodeUtf8(text);
    std::erase_if(composition_, std::not_fn(printable));
    show();
    changed.emit();
}

void TextInput::press(EditKey key, bool shift)
{
    if (!composition_.empty()) return; // the keys are the input method's meanwhile
    const bool selected = caret_ != anchor_;
    // One letter either way, held at the ends: the caret is unsigned and would wrap below 0.
    const size_t before = caret_ - (caret_ > 0), behind = caret_ + (caret_ < letters_.size());
    switch (key) {
    // Without shift, an arrow first collapses a selection to its edge on that side.
    case EditKey::Left: return moveCaret(selected && !shift ? selectionBegin() : before, shift);
    case EditKey::Right: return moveCaret(selected && !shift ? selectionEnd() : behind, shift);
    case EditKey::Home: return moveCaret(0, shift);
    case EditKey::End: return moveCaret(letters_.size(), shift);
    case EditKey::SelectAll: anchor_ = 0; return moveCaret(letters_.size(), true);
    case EditKey::Backspace:
    case EditKey::Delete:
        // Selects the neighbouring letter, so that deleting it is the same as deleting a
        // selection.
        if (!selected) anchor_ = key == EditKey::Delete ? behind : before;
        return replaceSelection({});
    case EditKey::Copy:
    case EditKey::Cut:
        if (!selected || options_.masked) return;
        Device::getInstance().clipboard(encodeUtf8(letters_.substr(selectionBegin(), selectionEnd() - selectionBegin())));
        if (key == EditKey::Cut) replaceSelection({});
        return;
    case EditKey::Paste: return type(Device::getInstance().clipboard());
    case EditKey::Enter: return;
    }
}

void TextInput::touch(const Touch& touch)
{
    if (touch.phase == Touch::Began) Keyboard::getInstance().focus(this);
    if (touch.phase == Touch::Ended || !focused_ || !composition_.empty()) return;

    const auto& edges = label_->layout().edges;
    const double x = touch.in(*label_).x;
    // Edge i lies before letter i. With edges at 0, 10 and 22, a touch at 12 puts the caret at 1,
    // after the first letter.
    const size_t nearest = std::ranges::min_element(edges, {}, [x](double edge) { return std::abs(edge - x); }) - edges.begin();
    moveCaret(std::min(nearest, letters_.size()), touch.phase == Touch::Moved);
}

void TextInput::moveCaret(size_t to, bool selecting)
{
    caret_ = to;
    if (!selecting) anchor_ = to;
    show();
}

// As many of the letters as are allowed and find room in place of the selection.
std::u32string TextInput::admitted(std::u32string letters) const
{
    const auto ranges = decodeUtf8(options_.allowed);
    std::erase_if(letters, [&](char32_t letter) { return !printable(letter) || (!ranges.empty() && !among(letter, ranges)); });
    if (options_.maxLength == 0) return letters;
    // With a limit of 8, six letters and two of them selected, four stay and four more fit. The
    // inner `min` keeps the unsigned difference from wrapping when `text` has set more than the
    // limit.
    const size_t staying = letters_.size() - (selectionEnd() - selectionBegin());
    return letters.substr(0, options_.maxLength - std::min(staying, options_.maxLength));
}

void TextInput::replaceSelection(std::u32string_view letters)
{
    composition_.clear();
    letters_.replace(selectionBegin(), selectionEnd() - selectionBegin(), letters);
    // Caret and anchor are still the old ones here, so the selection's beginning is where the new
    // letters start.
    moveCaret(selectionBegin() + letters.size(), false);
    changed.emit();
}

void TextInput::show()
{
    // Takes the whole composition, unfiltered, so that the indices into `edges` below match what
    // is shown.
    auto shown = std::u32string(letters_).insert(caret_, composition_);
    // One mark for each letter, so the count and the caret's index stay right.
    if (options_.masked) std::ranges::fill(shown, Mask);
    const bool prompting = shown.empty() && !focused_;
    label_->text(prompting ? options_.prompt : encodeUtf8(shown));
    label_->style.size = prompting ? options_.promptSize : style_.size;
    label_->style.colour = prompting ? options_.promptColour : style_.colour;

    const TextLayout& layout = label_->layout();
    const Rect line = layout.bounds;
    const double caretX = layout.edges[caret_ + composition_.size()];
    at(Rect{caretX, line.y, CaretWidth, line.height}, caretMark_);
    caretMark_->visible = focused_;
    blinking_.renew();
    // Starts over with each `show`, so the caret is visible right after a key or a touch.
    if (focused_) repeatTimer(BlinkMilliseconds, {&blinking_, [this] { caretMark_->visible = !caretMark_->visible; }});

    // It underlines what is being composed, or else lies behind the selection.
    const double left = layout.edges[selectionBegin()], right = layout.edges[selectionEnd() + composition_.size()];
    // While composing, the selection is empty, so the span is the composition itself: two letters
    // composed at caret 3 reach from edge 3 to edge 5.
    const double top = composition_.empty() ? line.y : line.bottom() - UnderlineHeight;
    at(Rect::between(left, top, right, line.bottom()), highlight_);
    highlight_->alpha = composition_.empty() ? SelectionAlpha : 1;
    highlight_->visible = right > left;

    // Without focus, a long line goes back to its beginning.
    slide(line.width, focused_ ? caretX : 0);
}

// A line that fits is aligned; a longer one moves no further than it must to show the caret.
void TextInput::slide(double lineWidth, double caretX)
{
    // Leaves room for the caret behind the last letter, which the window would otherwise clip.
    const double room = box_.width - 2 * options_.padding - CaretWidth;
    // With 40 units to spare, an `align` of 0, 1 or 2 moves the line by 0, 20 or 40.
    double x = (room - lineWidth) * int(style_.align) / 2;
    if (lineWidth > room) {
        // With a room of 100 and the line at 0, a caret at 180 moves it to -80, which puts the
        // caret at the right end. Going back to 50 then moves it to -50, with the caret at the
        // left end.
        x = std::max(std::min(line_->x - options_.padding, room - caretX), -caretX);
        // Leaves no gap at either end, as when letters were deleted from a line that had moved.
        x = std::clamp(x, room - lineWidth, 0.);
    }
    line_->x = options_.padding + x;
}

} // namespace engine
