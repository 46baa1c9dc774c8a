/*
 * Records a frame as quads and batches, then draws it with OpenGL ES, redrawing just the changed
 * parts where that pays. A frame runs from `begin` through `add`, with `beginBlur` and `endBlur`
 * nested around what is to be blurred, to `submit`. Until then nothing is drawn: vertices and
 * batches gather in `frame_`. `submit` compares them with the last frame through the damage map,
 * draws on a canvas that keeps its pixels or straight to the window, and leaves the frame in
 * `shown_`. Target 0 is the screen; higher targets are scratch sheets, in which blurs are put
 * together.
 */
#include "engine/graphics/renderer.h"
#include "engine/graphics/shaders.h"
#include "engine/graphics/surface.h"
#include "engine/graphics/uploads.h"
#include <GLES3/gl3.h>
#include <bit>
#include <cstring>

#include <GLES2/gl2ext.h> // builds on the names of the other

namespace engine {

constexpr size_t FramesInFlight = 2;
// Beyond these, finding and patching the changes would cost more than drawing everything.
constexpr size_t MostComparedQuads = 4000, MostPatches = 120;
constexpr size_t MostPatchedBatches = 3000; // each patch sends the batches that reach it anew
constexpr double MostPatchedShare = 0.7;
constexpr std::array<uint32_t, 6> QuadIndices{0, 1, 2, 2, 1, 3}; // of the corners: top left, top right, bottom left, bottom right

Renderer::Renderer() : white(makeTexture(Bitmap(1, 1, 0xFFFFFFFF))), shaders_(std::make_unique<Shaders>())
{
    glGenFramebuffers(1, &framebuffer_);
    glGenFramebuffers(1, &canvas_);
    glGenTextures(1, &canvasPixels_);
    glGenBuffers(1, &vertices_);
    glGenBuffers(1, &indices_);
    // `sendQuads` fills whatever is bound to these two targets, and the attributes described below
    // read from the buffer bound here.
    glBindBuffer(GL_ARRAY_BUFFER, vertices_);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indices_);
    const auto describe = [](GLuint attribute, int count, GLenum type, size_t offset) {
        glEnableVertexAttribArray(attribute);
        // Bytes are normalised, so colours arrive as 0 to 1; shorts arrive as plain numbers, in
        // texels.
        glVertexAttribPointer(attribute, count, type, type == GL_UNSIGNED_BYTE, sizeof(Vertex), reinterpret_cast<void*>(offset));
    };
    describe(Shaders::Position, 3, GL_FLOAT, offsetof(Vertex, x));
    // Four shorts from `u` on: u, v, the layer, and a 0 that fills the fourth.
    describe(Shaders::Texel, 4, GL_UNSIGNED_SHORT, offsetof(Vertex, u));
    describe(Shaders::Limits, 4, GL_UNSIGNED_SHORT, offsetof(Vertex, limits));
    describe(Shaders::Colour, 4, GL_UNSIGNED_BYTE, offsetof(Vertex, colour));
    glDisable(GL_DITHER);
    rehearse();
}

// A driver compiles each way of drawing when it first meets it, which takes longer than a frame. So it meets them here, in a corner that
// is never shown: on the screen, and then, as nothing has changed, on the canvas.
void Renderer::rehearse()
{
    constexpr Rect Corner{0, 0, 8, 8};
    const Texture dots = makeTexture(Bitmap(2, 2));
    for (int frame = 0; frame < 2; ++frame) {
        begin({Corner.width, Corner.height});
        add({*white, white->content(), Corner, 0, 1}, {}, {Corner});
        // A part smaller than its picture makes the batch `limited`, so that way of drawing is met
        // as well.
        for (const Blend blend : {Blend::Add, Blend::Normal}) add({*dots, {0, 0, 1, 1}, Corner, 0, 1}, {}, {Corner, blend});
        add({*dots, dots->content(), Corner, 0, 1}, {}, {Corner, Blend::Normal, ColourMatrix()});
        beginBlur(Corner);
        add({*dots, dots->content(), Corner, 0, 1}, {}, {Corner});
        endBlur({1, 1}, Corner);
        submit();
    }
    finish();
}

// Textures may outlive the context; all else of ours goes with it.
Renderer::~Renderer()
{
    for (const auto* sheets : {&shared_, &ownSheets_})
        for (const auto& held : *sheets)
            if (const auto sheet = held.lock()) sheet->lose();
    for (void* fence : fences_) glDeleteSync(GLsync(fence));
}

void Renderer::begin(Point screenSize)
{
    // Scratch sheets are as large as the screen, so a new size makes them useless.
    if (screenSize != shown_.size) scratch_.clear();
    // Has to come before the loop, which uses what `lock` returns without a test.
    std::erase_if(shared_, [](const auto& sheet) { return sheet.expired(); });
    for (const auto& sheet : shared_) sheet.lock()->reclaim();
    hasUploaded_ = false;
    frame_.size = screenSize;
    frame_.quads.clear();
    frame_.batches.clear();
}

// Gives a surface its place: on a sheet of its own if it does not share, else on the first shared
// sheet with room, else on a new one. The lists hold sheets weakly, so a sheet lives as long as a
// surface or a batch refers to it.
void Renderer::upload(Surface& surface)
{
    if (!surface.sharesASheet()) {
        surface.moveTo(make<Sheet>(surface.width, surface.height), {});
        std::erase_if(ownSheets_, [](const auto& sheet) { return sheet.expired(); });
        ownSheets_.push_back(surface.sheet());
        hasUploaded_ = true;
        return;
    }
    for (const auto& held : shared_)
        if (const auto sheet = held.lock())
            if (const auto place = sheet->take(surface.width, surface.height)) return surface.moveTo(sheet, *place);
    const auto sheet = make<Sheet>();
    shared_.push_back(sheet);
    // Relies on an empty sheet having room for whatever `sharesASheet` lets through.
    surface.moveTo(sheet, *sheet->take(surface.width, surface.height));
    hasUploaded_ = true;
}

void Renderer::uploadAhead()
{
    // Stops after the first upload that needs a new sheet, and does nothing if `add` has already
    // made one in this frame. Those that fit into an existing shared sheet do not count, so many
    // small ones may go at once. Surfaces that are gone or ready are just dropped from the queue.
    for (auto& waiting = Uploads::getInstance().waiting; !hasUploaded_ && !waiting.empty(); waiting.pop_front())
        if (const auto surface = waiting.front().lock(); surface && !surface->ready()) upload(*surface);
}

static Rect boundsOf(const std::array<float, 4>& xs, const std::array<float, 4>& ys)
{
    const auto least = [](auto& v) { return std::min(std::min(v[0], v[1]), std::min(v[2], v[3])); };
    const auto most = [](auto& v) { return std::max(std::max(v[0], v[1]), std::max(v[2], v[3])); };
    return Rect::between(least(xs), least(ys), most(xs), most(ys));
}

void Renderer::add(const Sprite& sprite, const Transform& t, const DrawStyle& style)
{
    const Rect& place = sprite.place;
    const auto corners = [&](double perX, double perY, double offset) {
        // The corners come in the order that `QuadIndices` expects: top left, top right, bottom
        // left, bottom right.
        const double first = perX * place.x + perY * place.y + offset, across = perX * place.width, down = perY * place.height;
        return std::array{float(first), float(first + across), float(first + down), float(first + across + down)};
    };
    const auto xs = corners(t.a, t.c, t.tx), ys = corners(t.b, t.d, t.ty), depths = corners(t.p, t.q, t.w);
    // Scales that multiply may have left the range of numbers.
    const auto finite = [](const auto& values) { return std::ranges::all_of(values, [](float value) { return std::isfinite(value); }); };
    if (!finite(xs) || !finite(ys) || !finite(depths)) return;
    // Unless the transform is flat, the corners do not tell what is covered, so the whole clip
    // stands in.
    const Rect bounds = t.flat() ? boundsOf(xs, ys) : style.clip;
    // Rounded to a byte; what comes out as 0 would not show and is left out.
    const auto alpha = uint8_t(sprite.alpha * 255 + 0.5);
    if (!alpha || bounds.intersected(style.clip).empty()) return;
    // `endBlur` sizes its passes by the area gathered here.
    if (!blurs_.empty()) cover(bounds);

    Surface& surface = *sprite.texture.surface;
    // Must come before `batchFor`: the upload decides which sheet the quad draws from, and where
    // on it.
    if (!surface.ready()) upload(surface);
    const Rect region = sprite.texture.regionOf(sprite.part);
    // Must come before the quad is added, since a new batch takes the present number of quads as
    // its first. One quad that shows just a part makes the whole batch `limited`.
    batchFor(surface.sheet(), style).limited |= region.width != surface.width || region.height != surface.height;

    const Sheet::Place origin = surface.place();
    const auto whole = [](int start, double at) { return uint16_t(start + int(at + 0.5)); };
    const uint16_t left = whole(origin.x, region.x), right = whole(origin.x, region.right());
    const uint16_t top = whole(origin.y, region.y), bottom = whole(origin.y, region.bottom());
    const bool rotated = sprite.texture.rotated;
    // A rotated picture lies on its side in the sheet: its top left corner is found at the right
    // and top, its top right at the right and bottom.
    const auto us = rotated ? std::array{right, right, left, left} : std::array{left, right, left, right};
    const auto vs = rotated ? std::array{top, bottom, top, bottom} : std::array{top, top, bottom, bottom};
    const std::array colour{uint8_t(sprite.rgb >> 16), uint8_t(sprite.rgb >> 8), uint8_t(sprite.rgb), alpha};
    Corners& quad = frame_.quads.emplace_back();
    // All four corners carry the same limits, so these do not vary across the quad, and
    // `findChanges` can read them from the first.
    for (int i = 0; i < 4; ++i)
        quad[i] = {xs[i], ys[i], depths[i], us[i], vs[i], uint16_t(origin.layer), 0, {left, top, right, bottom}, colour};
}

// Joins the last batch or starts another. Earlier batches with the same sheet and style are not
// looked for, because quads must be drawn in the order they were added.
Renderer::Batch& Renderer::batchFor(const Ref<Sheet>& source, const DrawStyle& style)
{
    auto& batches = frame_.batches;
    const size_t target = blurs_.size();
    if (batches.empty() || batches.back().source != source || batches.back().style != style || batches.back().target != target)
        batches.push_back({source, target, style, {}, frame_.quads.size()});
    return batches.back();
}

// An empty area means that nothing has been drawn yet; it is replaced, so that its own position
// does not count.
void Renderer::cover(Rect area) { blurs_.back() = blurs_.back().empty() ? area : blurs_.back().united(area); }

// Targets count from 1, as 0 is the screen: target 2 is the second sheet. Sheets are made when
// first asked for.
const Ref<Sheet>& Renderer::scratch(size_t target)
{
    while (scratch_.size() < target) scratch_.push_back(make<Sheet>(int(frame_.size.x), int(frame_.size.y)));
    return scratch_[target - 1];
}

void Renderer::beginBlur(Rect clip)
{
    blurs_.emplace_back();
    // A batch without a source tells `drawAreas` to clear the target within the clip; otherwise
    // what an earlier blur left there would show.
    frame_.batches.push_back({nullptr, blurs_.size(), {clip}, {}, frame_.quads.size()});
}

void Renderer::endBlur(Point radius, Rect clip)
{
    // The number of this blur's target, taken before it is closed. For an outermost blur it is 1:
    // the first pass goes from 1 to 2, the second from 2 to 0.
    const size_t flat = blurs_.size();
    const Rect drawn = blurs_.back();
    blurs_.pop_back();
    // Two pixels more than the radius on each side.
    const Point spread = radius + Point{2, 2};
    const Rect reached = Rect::between(drawn.x - spread.x, drawn.y - spread.y, drawn.right() + spread.x, drawn.bottom() + spread.y);
    const Rect area = clip.intersected(reached.rounded());
    if (drawn.empty() || area.empty()) return;
    // For the blur around this one, the blurred area is what has been drawn, not the smaller area
    // before blurring.
    if (!blurs_.empty()) cover(area);

    // With a radius along one axis at most, a single pass does it.
    if (radius.x == 0 || radius.y == 0) return addBlurPass(flat, flat - 1, area, radius, Blend::Normal);
    // Nothing clears the sheet that this pass writes to, so it must overwrite rather than blend.
    // The second pass lays the result over what is already on the target.
    addBlurPass(flat, flat + 1, area, {radius.x, 0}, Blend::Opaque);
    addBlurPass(flat + 1, flat - 1, area, {0, radius.y}, Blend::Normal);
}

void Renderer::addBlurPass(size_t from, size_t to, Rect area, Point radius, Blend blend)
{
    const std::array edges{uint16_t(area.x), uint16_t(area.y), uint16_t(area.right()), uint16_t(area.bottom())};
    frame_.batches.push_back({scratch(from), to, {area, blend}, radius, frame_.quads.size()});
    for (int i = 0; Vertex & corner : frame_.quads.emplace_back()) {
        // Bit 0 of `i` picks the right edge, bit 1 the bottom one, so 2 is the bottom left.
        // Scratch sheets match the screen pixel for pixel, hence a corner's position is also its
        // texel.
        const uint16_t x = edges[i & 1 ? 2 : 0], y = edges[i & 2 ? 3 : 1];
        corner = {.x = float(x), .y = float(y), .depth = 1, .u = x, .v = y, .limits = edges};
        ++i;
    }
}

bool Renderer::changed() const
{
    const auto &quads = frame_.quads, &before = shown_.quads;
    // Cheap tests come first. Equal quads and batches are not enough: a sheet that has been
    // written to may look different under the same quads.
    return frame_.size != shown_.size || quads.size() != before.size() || frame_.batches != shown_.batches
        || (!quads.empty() && std::memcmp(quads.data(), before.data(), quads.size() * sizeof(Corners)) != 0)
        || std::ranges::any_of(frame_.batches, [](const Batch& batch) { return batch.source && !batch.source->written.empty(); });
}

// The pixels that a quad can touch.
Rect Renderer::reach(const Corners& quad, const Batch& batch)
{
    // As in `add`, corners with another depth do not bound the quad.
    if (std::ranges::any_of(quad, [](const Vertex& corner) { return corner.depth != 1; })) return batch.style.clip;
    const Rect box = boundsOf({quad[0].x, quad[1].x, quad[2].x, quad[3].x}, {quad[0].y, quad[1].y, quad[2].y, quad[3].y});
    return box.intersected(batch.style.clip);
}

template <class... Plain> static uint64_t fingerprint(uint64_t seed, const Plain&... values)
{
    const auto take = [&]<class T>(const T& value) {
        // Takes values in words of eight bytes, so the size of each must be a multiple of 8: the
        // 20 floats of a colour matrix make 10 words.
        for (const uint64_t word : std::bit_cast<std::array<uint64_t, sizeof(T) / 8>>(value)) seed = DamageMap::mixed(seed, word);
    };
    (take(values), ...);
    return seed;
}

// The whole screen, if there is no point in drawing less.
std::vector<Rect> Renderer::findChanges()
{
    const std::vector whole{Rect{0, 0, frame_.size.x, frame_.size.y}};
    if (!keepsCanvas || frame_.quads.size() > MostComparedQuads) {
        // This frame is not recorded, so the next one must not be compared with the one before it.
        damage_.forget();
        return whole;
    }

    damage_.begin(frame_.size);
    uint64_t flattened = 0; // all that goes into a blur counts for the quad that brings it to the screen
    bool rewritten = false;
    for (size_t b = 0; b < frame_.batches.size(); ++b) {
        const Batch& batch = frame_.batches[b];
        const DrawStyle& style = batch.style;
        // What all quads of the batch have in common. The sheet counts by its address; new pixels
        // on it are found through `written` below.
        uint64_t look = fingerprint(1, batch.source.get(), batch.target, style.clip, batch.blur, uint64_t(style.blend) * 2 + batch.limited);
        if (style.colours) look = fingerprint(look, style.colours->values);
        for (size_t q = batch.first; q < frame_.end(b); ++q) {
            const Corners& quad = frame_.quads[q];
            const auto& [left, top, right, bottom] = quad[0].limits;
            // The part is widened by a texel on each side, so that a write right beside it counts
            // too.
            if (const auto written = batch.source->written.find(quad[0].layer); written != batch.source->written.end())
                rewritten |= !written->second.intersected(Rect::between(left - 1, top - 1, right + 1, bottom + 1)).empty();
            flattened = fingerprint(flattened, look, quad);
            // Not on the screen yet: both `flattened` and `rewritten` carry over to the next quad
            // with target 0, which hands them to the tiles it reaches.
            if (batch.target) continue;
            damage_.add(reach(quad, batch), std::exchange(flattened, 0));
            if (std::exchange(rewritten, false)) damage_.spoil(reach(quad, batch));
        }
    }
    const auto changes = damage_.changes();
    // Few patches may still be too many: 60 patches with 60 batches make 3600, over the limit, and
    // the whole screen is drawn.
    return changes.size() > MostPatches || changes.size() * frame_.batches.size() > MostPatchedBatches ? whole : changes;
}

void Renderer::submit()
{
    // Waits before anything of this frame is sent.
    keepPace();
    sendQuads();
    const Point size = frame_.size;
    const int width = int(size.x), height = int(size.y);
    const auto changes = findChanges();
    double share = 0;
    // The areas do not overlap, so their shares simply add up.
    for (const Rect& area : changes) share += area.width * area.height / (size.x * size.y);

    // Patching needs a canvas that holds the last frame. After a share of 0.9, drawn straight to
    // the window, a frame with 0.1 is first drawn whole on the canvas; the next with 0.1 is
    // patched.
    const bool onCanvas = share <= MostPatchedShare, patched = onCanvas && canvasCurrent_;
    if (onCanvas) prepareCanvas();
    drawAreas(patched ? changes : std::vector{Rect{0, 0, size.x, size.y}}, onCanvas ? canvas_ : 0);
    if (onCanvas) {
        // The copy would be cut to the last scissor rectangle.
        glDisable(GL_SCISSOR_TEST);
        glBindFramebuffer(GL_READ_FRAMEBUFFER, canvas_);
        glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
        // The target's rows run from `height` to 0, which turns the picture over: the canvas has
        // its first row at the top, the window at the bottom.
        glBlitFramebuffer(0, 0, width, height, 0, height, width, 0, GL_COLOR_BUFFER_BIT, GL_NEAREST);
    }
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    canvasCurrent_ = onCanvas;
    redrawnShare_ = patched ? share : 1;

    // `findChanges` has made use of these by now; kept any longer, they would spoil the same tiles
    // in each frame.
    for (const Batch& batch : frame_.batches)
        if (batch.source) batch.source->written.clear();
    // Without blurs the scratch sheets are given back. This looks at `frame_`, so it must come
    // before the swap.
    if (std::ranges::none_of(frame_.batches, &Batch::target)) scratch_.clear();
    std::swap(frame_, shown_);
    frame_.batches.clear(); // they would keep the sheets of textures that are gone
    fences_.push_back(glFenceSync(GL_SYNC_GPU_COMMANDS_COMPLETE, 0));
    // `keepPace` waits without asking for a flush, so the fence has to be on its way already.
    glFlush();
}

void Renderer::sendQuads()
{
    const auto& quads = frame_.quads;
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(quads.size() * sizeof(Corners)), quads.data(), GL_STREAM_DRAW);
    // The indices follow one pattern whatever the quads show, so they are sent again just when
    // there are more quads than before.
    if (quads.size() <= indexedQuads_) return;

    // Up to the capacity, so that a slowly growing number of quads does not rebuild them in each
    // frame.
    indexedQuads_ = quads.capacity();
    std::vector<uint32_t> indices;
    // Four corners a quad: quad 2 gets 8, 9, 10, 10, 9, 11.
    for (uint32_t quad = 0; quad < indexedQuads_; ++quad)
        for (const uint32_t corner : QuadIndices) indices.push_back(quad * 4 + corner);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(indices.size() * sizeof(uint32_t)), indices.data(), GL_STATIC_DRAW);
}

// Its colours lie in the window's order where they can. Without a graphics card a frame at rest is little else than the copy from here
// to there, and one that has to turn every pixel's colours round takes several times as long.
void Renderer::prepareCanvas()
{
    // At the same size the storage is left alone, because patching builds on the pixels in it.
    if (std::exchange(canvasSize_, frame_.size) == frame_.size) return;
    const bool likeTheWindow = std::strstr(reinterpret_cast<const char*>(glGetString(GL_EXTENSIONS)), "GL_EXT_texture_format_BGRA8888");
    const GLenum order = likeTheWindow ? GL_BGRA_EXT : GL_RGBA;
    glBindTexture(GL_TEXTURE_2D, canvasPixels_);
    glTexImage2D(GL_TEXTURE_2D, 0, int(order), int(canvasSize_.x), int(canvasSize_.y), 0, order, GL_UNSIGNED_BYTE, nullptr);
    glBindFramebuffer(GL_FRAMEBUFFER, canvas_);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, canvasPixels_, 0);
}

void Renderer::drawAreas(const std::vector<Rect>& areas, unsigned screen)
{
    glViewport(0, 0, int(frame_.size.x), int(frame_.size.y));
    glEnable(GL_SCISSOR_TEST);
    glBindFramebuffer(GL_FRAMEBUFFER, screen);
    glClearColor(0, 0, 0, 1);
    for (const Rect& area : areas) {
        scissor(area, screen);
        glClear(GL_COLOR_BUFFER_BIT);
    }
    // From here on clearing is for scratch sheets, which start out transparent rather than black.
    glClearColor(0, 0, 0, 0);

    for (size_t b = 0; b < frame_.batches.size(); ++b) {
        const Batch& batch = frame_.batches[b];
        if (batch.target && !showsBlur(b, areas)) continue;
        bool ready = false;
        // A blur's sheet is drawn over its whole clip, not just in the changed areas, because
        // blurring also reads the pixels around them.
        for (const Rect& area : batch.target ? std::vector{batch.style.clip} : areas) {
            const auto misses = [&](size_t quad) { return reach(frame_.quads[quad], batch).intersected(area).empty(); };
            // Quads are dropped from both ends only. If of 10 to 19 just 13 and 16 touch the area,
            // 13 to 16 go in one call, and the scissor cuts off what lies outside.
            size_t first = batch.first, end = frame_.end(b);
            while (first < end && misses(first)) ++first;
            while (first < end && misses(end - 1)) --end;
            // A batch that clears has no quads and must not be skipped for that.
            if (batch.source && first == end) continue;

            // State is set once a batch, and not at all if no area needs it.
            if (!std::exchange(ready, true)) use(batch, screen);
            scissor(area.intersected(batch.style.clip), batch.target || screen);
            if (!batch.source)
                glClear(GL_COLOR_BUFFER_BIT);
            else
                glDrawElements(GL_TRIANGLES, GLsizei((end - first) * QuadIndices.size()), GL_UNSIGNED_INT,
                               reinterpret_cast<void*>(first * sizeof QuadIndices));
        }
    }
}

// Whether the blur that this batch is part of reaches the screen in one of the areas.
bool Renderer::showsBlur(size_t batch, const std::vector<Rect>& areas) const
{
    // A blur's batches, with those of blurs inside it, come before the one with target 0 that
    // brings them to the screen. That one's clip is the blurred area.
    const auto last = std::ranges::find(frame_.batches.begin() + batch, frame_.batches.end(), size_t(0), &Batch::target);
    return last != frame_.batches.end()
        && std::ranges::any_of(areas, [&](Rect area) { return !area.intersected(last->style.clip).empty(); });
}

// A sheet and the canvas have their first row at the top, the window at the bottom.
void Renderer::scissor(Rect area, bool topFirst) const
{
    // In a window 600 high, an area from 100 to 150 begins at 450 from the bottom.
    glScissor(int(area.x), int(topFirst ? area.y : frame_.size.y - area.bottom()), int(area.width), int(area.height));
}

void Renderer::use(const Batch& batch, unsigned screen)
{
    const Point size = frame_.size;
    // For the window the view starts at the lower edge and has a negative height, which turns the
    // picture over.
    const Rect view = batch.target || screen ? Rect{0, 0, size.x, size.y} : Rect{0, size.y, size.x, -size.y};
    glBindFramebuffer(GL_FRAMEBUFFER, batch.target ? framebuffer_ : screen);
    if (batch.target) glFramebufferTextureLayer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, scratch(batch.target)->id(), 0, 0);
    // Clearing needs the framebuffer and nothing more.
    if (!batch.source) return;

    // Light that is added covers nothing, so it is still added after it has been through a blur.
    (batch.style.blend == Blend::Opaque ? glDisable : glEnable)(GL_BLEND);
    if (batch.style.blend == Blend::Add)
        glBlendFuncSeparate(GL_ONE, GL_ONE, GL_ZERO, GL_ONE);
    else
        glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);

    const Sheet& sheet = *batch.source;
    glBindTexture(GL_TEXTURE_2D_ARRAY, sheet.id());
    shaders_->use({Point(sheet.width, sheet.height), view, batch.style.colours, batch.blur, batch.limited});
}

// Without a screen nothing else holds the program back, and the driver would queue frames until the memory is gone.
void Renderer::keepPace()
{
    constexpr GLuint64 Patience = 5'000'000'000; // nanoseconds
    if (fences_.size() < FramesInFlight) return;
    // Waits for the oldest frame. If that takes longer than the limit, it goes on all the same and
    // drops the fence.
    glClientWaitSync(GLsync(fences_.front()), 0, Patience);
    glDeleteSync(GLsync(fences_.front()));
    fences_.pop_front();
}

Bitmap Renderer::read() const
{
    Bitmap picture(int(shown_.size.x), int(shown_.size.y));
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    glReadPixels(0, 0, picture.width, picture.height, GL_RGBA, GL_UNSIGNED_BYTE, picture.pixels.data());
    // The rows arrive from the bottom up, so they are swapped in pairs; with an odd height the
    // middle one stays.
    for (int top = 0, bottom = picture.height - 1; top < bottom; ++top, --bottom)
        std::swap_ranges(picture.at(0, top), picture.at(0, top + 1), picture.at(0, bottom));
    // The picture comes out opaque, whatever alpha blending has left in the window.
    for (size_t i = 3; i < picture.pixels.size(); i += 4) picture.pixels[i] = 0xFF;
    return picture;
}

// Blocks until the driver has carried out everything sent so far; `rehearse` ends with it, so its
// work is done before the first real frame.
void Renderer::finish() const { glFinish(); }

} // namespace engine
