/*
 * Builds the calendar from the player's attendance list: a counter of the days attended and one
 * slot for each day, laid out seven to a row. `init` hands the count to the two helpers, which
 * each return a finished container for it to attach.
 */
#include "game/mail/attendancerewardpopup.h"
#include "game/player/playerdatamanager.h"
#include "game/resources/gamesound.h"
#include "game/resources/pictures.h"
#include "game/ui/label.h"
#include "game/ui/rewardkind.h"

namespace {

constexpr MenuText Title{396};
constexpr PopupText ComeEveryDay{1}, DayUnit{58}, Attended{59};
constexpr auto OpeningSound = "Sound_18";
constexpr Point Grid{80, 160}, Counter{22, 6};
constexpr int Columns = 7, Step = 111;
constexpr Rect Slot{0, 0, 100, 100};

Ref<Container> daySlot(const AttendanceData& day, int daysAttended)
{
    const RewardKind& kind = RewardKind::of(day.reawrdType);
    // `day.day` counts from zero: with 3 days attended, slots 0, 1 and 2 are stamped, and slot 2
    // also gets the light below.
    const bool attended = day.day < daysAttended;
    const auto slot = make<Container>();
    slot->add(at(Slot, scale9(Skins::Inset)));
    // Tests the first character of the name, so a kind with an empty name gets no picture. The
    // pointer itself must not be null.
    if (*kind.attendance.texture)
        slot->add(at(Point{50, 38} + kind.attendanceAside, centred(image(kind.attendance.texture))))->scale(kind.attendance.scale);
    slot->add(label({8, 5, 30, 24}, 20, 0x807B6A, concat(day.day + 1), Align::Left));
    slot->add(label({5, attended ? 58. : 65., 90, 37}, 12, Palette::Brass, kind.attendanceText(int(day.rewardValue))))->style.leading = -1;
    if (attended) slot->add(at(2, 2, image("menu_stamp_atndnc")));
    if (day.day + 1 == daysAttended) slot->add(at(Slot, image("menu_atndnc_slot_on")));
    return slot;
}

Ref<Container> dayCounter(int days)
{
    const auto counter = make<Container>();
    counter->add(image("menu_day_bg"));
    const auto number = counter->add(label({22, 19, 0, 52}, 48, 0xB51F1F, concat(days)));
    // Placed by the measured width of the number, which must therefore be built first: a number 50
    // wide puts the unit at x 78.
    counter->add(label({28 + number->width(), 41, 44, 24}, 18, 0x6C6C6C, DayUnit(), Align::Left));
    counter->add(label({22, 72, 86, 28}, 18, 0x3A6798, Attended(), Align::Left));
    return counter;
}

} // namespace

void AttendanceRewardPopup::init()
{
    setBg(931, 647);
    setPopupTitle(Title());
    usableCloseButton(true);
    attachContainer(sized(770, 1, image("main_login_bg_1_line")), Grid.x, 141);
    addText({.width = 850, .height = 24, .size = 18, .colour = 0x807B6A}, 113, ComeEveryDay());

    const AttendanceDataList& calendar = player().attendanceList;
    attachContainer(dayCounter(calendar.attendanceDay), Counter.x, Counter.y);
    // The place follows from the day's own number, not from its position in the list. Day 9 falls
    // in column 2 of row 1, at x 80 + 2 * 111 = 302 and y 160 + 111 = 271.
    for (const AttendanceData& day : calendar.getAttendanceList())
        attachContainer(daySlot(day, calendar.attendanceDay), Grid.x + day.day % Columns * Step, Grid.y + day.day / Columns * Step);
    effectSound(OpeningSound);
}
