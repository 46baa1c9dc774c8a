#pragma once
#include "engine/graphics/damage.h"
#include "engine/graphics/style.h"
#include "engine/graphics/texture.h"
#include "engine/graphics/transform.h"
#include <deque>

namespace engine {

class Sheet;

// A part of a texture and where it goes.
struct Sprite {
    const TextureData& texture;
    Rect part;  // of the texture's content
    Rect place; // before the transform
    uint32_t rgb;
    double alpha;
};

// Collects a frame as a list of quads in batches, and draws it with OpenGL ES 3.0. It lives no longer than its GPU context,
// which must be current.
class Renderer {
public:
    Renderer();
    ~Renderer();
    Renderer(const Renderer&) = delete;
    Renderer& operator=(const Renderer&) = delete;

    const Texture white; // for plain colours

    void begin(Point screenSize);
    void add(const Sprite&, const Transform& toScreen, const DrawStyle&);
    // What is added between the two is flattened and blurred as one. They nest.
    void beginBlur(Rect clip);
    void endBlur(Point radius, Rect clip);

    bool changed() const; // whether the frame differs from the one submitted last
    // Where little has changed, only that is drawn anew, on a canvas that keeps the rest; the screen gets a copy of the canvas.
    void submit();
    bool keepsCanvas = true;
    double redrawnShare() const { return redrawnShare_; } // of the screen, by the last `submit`
    Bitmap read() const;                                  // what was submitted; only before the window has shown it
    void finish() const;                                  // waits until the GPU has done all its work
    // After a frame: sends pictures that wait for their screen (`uploadSoon`) to the GPU, until the frame has had one new sheet.
    void uploadAhead();

private:
    struct Vertex {
        float x, y, depth;
        uint16_t u, v, layer, unused;
        std::array<uint16_t, 4> limits; // left, top, right, bottom: no texel beyond them is blended in
        std::array<uint8_t, 4> colour;
    };
    using Corners = std::array<Vertex, 4>;

    struct Batch {
        Ref<Sheet> source; // none clears the target
        size_t target;     // 0 is the screen, the others are scratch sheets
        DrawStyle style;
        Point blur;
        size_t first; // its quads end where those of the next begin
        bool limited = false;
        bool operator==(const Batch&) const = default;
    };

    struct Frame {
        Point size;
        std::vector<Corners> quads;
        std::vector<Batch> batches;

        size_t end(size_t batch) const { return batch + 1 < batches.size() ? batches[batch + 1].first : quads.size(); }
    };

    void rehearse();
    void upload(Surface&);
    Batch& batchFor(const Ref<Sheet>&, const DrawStyle&);
    void cover(Rect);
    const Ref<Sheet>& scratch(size_t target);
    void addBlurPass(size_t from, size_t to, Rect area, Point radius, Blend);
    static Rect reach(const Corners&, const Batch&);
    std::vector<Rect> findChanges();
    void sendQuads();
    void prepareCanvas();
    void drawAreas(const std::vector<Rect>&, unsigned screen);
    bool showsBlur(size_t batch, const std::vector<Rect>& areas) const;
    void use(const Batch&, unsigned screen);
    void scissor(Rect, bool topFirst) const;
    void keepPace();

    Frame frame_, shown_;
    std::vector<std::weak_ptr<Sheet>> shared_, ownSheets_; // each goes with its last picture
    bool hasUploaded_ = false;                             // a new sheet, in this frame
    std::vector<Ref<Sheet>> scratch_;
    std::vector<Rect> blurs_; // what has been drawn on in each that is open

    DamageMap damage_;
    unsigned canvas_ = 0, canvasPixels_ = 0;
    Point canvasSize_;
    bool canvasCurrent_ = false; // it holds the frame that was submitted last
    double redrawnShare_ = 1;

    std::unique_ptr<class Shaders> shaders_;
    unsigned vertices_ = 0, indices_ = 0, framebuffer_ = 0;
    size_t indexedQuads_ = 0;
    std::deque<void*> fences_;
};

} // namespace engine
