/*
 * Works out a row of numbers for each frame when a table is built, so that playing only looks rows
 * up and writes them to layers. The player runs one row counter through all its tables: an update
 * shows the current row first and only then decides whether to pause, go on, start over or finish.
 */
#include "engine/motion/keyframes.h"
#include <cmath>
#include <numbers>

namespace engine {

KeyframeTable::KeyframeTable(int length, std::vector<Key> keys, Form form) : rows_(std::max(length, 1)), form_(form)
{
    static constexpr std::array columns{&Key::x, &Key::y, &Key::width, &Key::height, &Key::alpha, &Key::degrees};
    // The search below needs the keys in order of row. Because the sort is stable, the later of
    // two keys for the same row wins from that row on.
    std::ranges::stable_sort(keys, {}, &Key::row);

    for (size_t column = 0; column < columns.size(); ++column) {
        const auto value = columns[column];
        // Each column drops the keys that are silent about it, so a key that sets only x does not
        // interrupt the way of alpha.
        auto said = keys;
        std::erase_if(said, [=](const Key& key) { return std::isnan(key.*value); });
        for (int row = 0; row < this->length(); ++row) {
            // The first key after this row. With x 0 at row 0 and 50 at row 10, row 4 gets 4/10 of
            // the way, 20. The divisor cannot be zero, as the next key lies beyond the row and the
            // one before does not.
            const auto next = std::ranges::upper_bound(said, row, {}, &Key::row);
            double& cell = rows_[row][column];
            if (said.empty())
                cell = Any;
            else if (next == said.begin() || next == said.end())
                cell = (next == said.end() ? said.back() : said.front()).*value;
            else
                cell = std::lerp(next[-1].*value, next[0].*value, double(row - next[-1].row) / (next[0].row - next[-1].row));
        }
    }
}

void KeyframeTable::apply(int index, DisplayObject& layer, Point offset) const
{
    const Row& values = row(index);
    const auto has = [&](Column column) { return !std::isnan(values[column]); };
    if (has(X)) layer.x = values[X] + offset.x;
    if (has(Y)) layer.y = values[Y] + offset.y;
    if (has(Width)) form_ == Size ? layer.width(values[Width]) : void(layer.scaleX = values[Width]);
    if (has(Height)) form_ == Size ? layer.height(values[Height]) : void(layer.scaleY = values[Height]);
    if (has(Opacity)) layer.alpha = values[Opacity];
    if (has(Degrees)) layer.rotation = values[Degrees] * std::numbers::pi / 180;
}

void KeyframePlayer::add(Ref<DisplayObject> layer, const KeyframeTable& table, Point offset)
{
    layers_.push_back({std::move(layer), &table, offset});
}

void KeyframePlayer::clear()
{
    layers_.clear();
    playing_ = false;
}

void KeyframePlayer::play()
{
    next_ = 0;
    playing_ = true;
}

void KeyframePlayer::pauseAt(int row, Callback<> paused)
{
    pauseRow_ = row;
    paused_ = std::move(paused);
}

void KeyframePlayer::update()
{
    if (!playing_ || layers_.empty()) return;
    for (const auto& layer : layers_) layer.table->apply(next_, *layer.object, layer.offset);

    // The counter has moved on by the time of the pause, so `resume` continues with the row after
    // the one shown. The callback is taken out before it is called and may set another pause.
    if (next_++ == pauseRow_) {
        pause();
        pauseRow_ = -1;
        return std::exchange(paused_, {})();
    }
    // A shorter table on another layer holds its last row meanwhile, since `row` clamps the index.
    if (next_ < layers_.front().table->length()) return;
    next_ = 0;
    playing_ = end_ == Loop;
    if (!playing_) finished.emit();
}

} // namespace engine
