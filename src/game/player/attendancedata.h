#pragma once
#include <vector>

// One day of the attendance calendar.
struct AttendanceData {
    int day = 0;        // from 0
    int reawrdType = 0; // a `RewardInfo` kind
    double rewardValue = 0;
};

// The calendar that rewards the player for each day on which they come.
class AttendanceDataList {
public:
    static constexpr int MostDays = 366;

    int attendanceDay = 0; // the days attended in this cycle, today included

    const std::vector<AttendanceData>& getAttendanceList() const { return days_; }
    // In the place of its day. Days that are skipped give nothing, and one beyond any calendar is left out.
    void insertAttendanceData(const AttendanceData& data)
    {
        if (data.day < 0 || data.day >= MostDays) return;
        while (int(days_.size()) <= data.day) days_.push_back({.day = int(days_.size())});
        days_[data.day] = data;
    }

    // Whether the player is still to be shown today's reward.
    bool isViewPopup() const { return viewPopup_; }
    void setViewPopuup(bool due) { viewPopup_ = due; }

private:
    std::vector<AttendanceData> days_;
    bool viewPopup_ = false;
};
