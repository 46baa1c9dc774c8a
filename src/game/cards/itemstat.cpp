/*
 * Lays out one stat as a separator, a name, a gauge over its track and the number below the track.
 */
#include "game/cards/itemstat.h"
#include "engine/display/progressbar.h"
#include "game/guide/stattexts.h"
#include "game/resources/pictures.h"

namespace {

constexpr Point SeparatorPlace{70, -5}, TrackPlace{81, -2}, ValueFromTrack{10, 5};
constexpr Rect Gauge{87, 4, 194, 12};
const TextStyle Name{.width = 56, .height = 22, .size = 20, .colour = 0x9C968D, .align = Align::Right};
const TextStyle Value{.size = 18, .align = Align::Left};

} // namespace

ItemStat::ItemStat(int stat, int value)
{
    add(at(SeparatorPlace, image("menu_bar_line")));
    add(make<Text>(Name, StatInfo::getstatName(stat)));
    const auto track = add(at(TrackPlace, image("menu_bar_valuetype_01_1")));
    const auto gauge = add(at(Gauge, make<engine::ProgressBar>(nullptr, image("menu_bar_valuetype_01_2"))));
    gauge->range(0, StatInfo::MAX_STATUS);
    gauge->value(value);
    // Placed from the track, so it follows if the track is moved or its picture changes height: x
    // is 81 + 10 = 91, and under a track 12 high y is -2 + 12 + 5 = 15.
    add(at(track->x + ValueFromTrack.x, track->y + track->height() + ValueFromTrack.y, make<Text>(Value, concat(value))));
}
