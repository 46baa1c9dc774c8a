#pragma once
#include "engine/core/owner.h"
#include "engine/graphics/sheet.h"
#include "engine/system/files.h"

namespace engine {

// The pixels behind textures. They go onto a sheet when they are first drawn, and again after that sheet was lost.
class Surface {
public:
    Surface(Bitmap, Bytes file);
    Surface(int width, int height, Bytes file); // not decoded yet
    ~Surface();

    const int width, height;

    bool sharesASheet() const;
    bool ready() const { return sheet_ && !sheet_->lost(); }
    const Ref<Sheet>& sheet() const { return sheet_; }
    Sheet::Place place() const { return place_; }
    void moveTo(Ref<Sheet>, Sheet::Place);

    void write(const Bitmap&, int x, int y); // only for one that was made without a file
    void readAgainFrom(Path);                // lets go of its file, which lies there

private:
    Bitmap bitmap_; // let go once it is on a sheet, if there is a file to get it from again
    std::function<Bytes()> file_;
    Ref<Sheet> sheet_;
    Sheet::Place place_;
};

} // namespace engine
