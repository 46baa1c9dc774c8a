#pragma once
#include "game/guide/guidemanager.h"

// The records of one sheet, in its order. A record names its `SHEET` and has a `read` that gives none for a row to be left out.
// This needs no running game, so the stand-in server reads the same tables.
template <class Record> std::vector<Record> readTable(const GuideMap& sheets)
{
    std::vector<Record> records;
    for (const GuideRow row : sheets[Record::SHEET].rows())
        if (std::optional<Record> record = Record::read(row)) records.push_back(std::move(*record));
    return records;
}

// A real number; 0 where the cell holds none.
inline double realAt(GuideRow row, int column)
{
    const double number = row.number(column);
    return std::isfinite(number) ? number : 0;
}

// A read-only table of the guide, read on first use and anew after the guide has been reloaded. Keep no reference to the manager;
// a record may be held by its `Ref`.
template <class Manager, class Record, int Record::*id = nullptr> class GuideTable : public Service<Manager> {
public:
    const std::vector<Ref<const Record>>& records() const { return records_; }

    // The first record with that id, or none.
    Ref<const Record> find(int key) const
    {
        const auto found = byId_.find(key);
        return found == byId_.end() ? nullptr : found->second;
    }
    // The same, with an empty record in place of none.
    const Record& operator[](int key) const
    {
        const auto found = byId_.find(key);
        return found == byId_.end() ? none() : *found->second;
    }

protected:
    GuideTable()
    {
        GuideManager& guide = GuideManager::getInstance();
        guide.reloaded.on(this, &Services::renew<Manager>);
        for (Record& record : readTable<Record>(guide.guideMap())) {
            const auto& kept = records_.emplace_back(make<const Record>(std::move(record)));
            if constexpr (id != nullptr) byId_.emplace(*kept.*id, kept);
        }
    }

    template <class Wanted> Ref<const Record> first(Wanted wanted) const
    {
        const auto found = std::ranges::find_if(records_, [&](auto& record) { return wanted(*record); });
        return found == records_.end() ? nullptr : *found;
    }
    static const Record& none()
    {
        static const Record empty{};
        return empty;
    }

private:
    std::vector<Ref<const Record>> records_;
    std::unordered_map<int, Ref<const Record>> byId_;
};
