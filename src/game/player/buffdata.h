#pragma once
#include "game/player/guidetable.h"

// An event that holds for all players between two dates, such as a sale in the shop.
struct BuffData {
    static constexpr auto SHEET = "System_buff";
    static std::optional<BuffData> read(GuideRow);

    static constexpr int FREE_TICKETS = 7; // chapters, recalls and bonus games start without enough tickets
    static constexpr bool isDiscount(int code) { return code >= 2 && code <= 5; }

    int index = 0; // its code
    std::string resourceId;
    double startTime = 0, endTime = 0; // milliseconds since 1970; 0 if the table's date is unreadable
    int value = 0;                     // a discount in percent, or a bonus
    std::string desc;

    bool activeAt(double time) const { return startTime && startTime <= time && time <= endTime; }
};

class BuffDataManager : public GuideTable<BuffDataManager, BuffData, &BuffData::index> {
public:
    // The buff while it is active by the server's clock, else none.
    Ref<const BuffData> getBuffDataToCode(int code) const;
    bool isBuffData(int code) const { return getBuffDataToCode(code) != nullptr; }
    static bool checkBuffTime(double startTime, double endTime); // whether that clock is between them, or at either

    // All of them, active or not.
    int getBuffCount() const { return int(records().size()); }
    Ref<const BuffData> getBuffDataToIndex(int index) const { return find(index); }
};
