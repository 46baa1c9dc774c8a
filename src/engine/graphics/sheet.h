#pragma once
#include "engine/graphics/bitmap.h"
#include <array>
#include <map>
#include <tuple>

namespace engine {

// A texture array of the GPU context that is current. Small pictures share the layers of a sheet, so that they are drawn in one
// batch. A large picture, or a pass of a blur, has a sheet of one layer to itself. None grows: copying one would take several frames.
// Each picture has a rim that repeats its outermost pixels, so that smooth scaling does not blend its neighbours in.
class Sheet {
public:
    static constexpr int LargestShared = 1024;

    struct Place {
        int x = 0, y = 0, layer = 0;
    };

    Sheet(); // a shared one
    Sheet(int width, int height);
    ~Sheet() { lose(); }
    Sheet(const Sheet&) = delete;
    Sheet& operator=(const Sheet&) = delete;

    const int width, height;
    std::map<int, Rect> written; // on each layer, since it was last part of a frame

    // Room for a picture on a shared sheet, if it has any. What is given back may still be part of the frame that is being
    // collected, so it becomes free only with `reclaim`.
    std::optional<Place> take(int width, int height);
    void giveBack(Place, int width, int height);
    void reclaim();
    void write(const Bitmap&, Place, Rect part); // that part of a bitmap whose corner lies at the place

    unsigned id() const { return id_; }
    // Its context is about to go. Whoever has a picture here must put it somewhere else.
    void lose();
    bool lost() const { return !id_; }

private:
    using Layer = std::array<uint64_t, 64>; // rows of cells, with a bit for each that is taken

    void flip(Place, int width, int height);

    unsigned id_ = 0;
    std::vector<Layer> layers_;
    std::vector<std::tuple<Place, int, int>> givenBack_;
};

} // namespace engine
