#pragma once
#include "engine/display/displayobject.h"
#include <array>
#include <limits>

namespace engine {

// How one layer of an effect stands in each frame. Only some rows are written down; those between them are interpolated, and the
// first and the last are held.
class KeyframeTable {
public:
    enum Column { X, Y, Width, Height, Opacity, Degrees };
    enum Form { Scale, Size }; // whether width and height are factors or units
    using Row = std::array<double, 6>;

    // Stands where a row says nothing about a column. A column about which no row says anything is left alone.
    static constexpr double Any = std::numeric_limits<double>::quiet_NaN();
    struct Key {
        int row;
        double x = Any, y = Any, width = Any, height = Any, alpha = Any, degrees = Any;
    };

    KeyframeTable(int length, std::vector<Key>, Form = Scale);

    int length() const { return int(rows_.size()); }
    const Row& row(int index) const { return rows_[std::clamp(index, 0, length() - 1)]; }
    void apply(int index, DisplayObject&, Point offset = {}) const;

private:
    std::vector<Row> rows_;
    Form form_;
};

// Plays the tables of an effect on its layers, one row for each call of `update`. The first table gives the length.
class KeyframePlayer {
public:
    enum End { Loop, Stop };
    explicit KeyframePlayer(End end = Loop) : end_(end) { }

    Signal<> finished; // after the last row, if it does not loop; the layers keep that row

    // The table is constant data that outlives the player.
    void add(Ref<DisplayObject> layer, const KeyframeTable&, Point offset = {});
    void clear();

    void play();                              // from the start; the next `update` shows row 0
    void pauseAt(int row, Callback<> paused); // once: shows that row, stands still and says so
    void pause() { playing_ = false; }
    void resume() { playing_ = true; }
    void update();

    bool playing() const { return playing_; }
    int nextRow() const { return next_; }

private:
    struct Layer {
        Ref<DisplayObject> object;
        const KeyframeTable* table;
        Point offset;
    };
    std::vector<Layer> layers_;
    End end_;
    int next_ = 0, pauseRow_ = -1;
    Callback<> paused_;
    bool playing_ = false;
};

} // namespace engine
