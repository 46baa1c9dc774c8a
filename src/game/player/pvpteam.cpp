/*
 * Builds battle teams from the server's rows and lists a team for sending back. `readTeam` makes a
 * card from each row, has `placeOf` find where it stands, and only then lets `wear` hand out the
 * items, since these look for their wearer among the placed cards. `orderEntries` goes the other
 * way, from places 0 to 2 to "1" to "3".
 */
#include "game/player/pvpteam.h"
#include "game/player/scramblemanager.h"

namespace {

// 0 to 2, or -1 for none.
int placeOf(const Json& row, TeamRows list)
{
    // A card may be in both of its owner's teams, so the field of the list that it came in goes first.
    std::vector<const char*> fields{"dpvpOrder", "apvpOrder"};
    if (list == TeamRows::Attack) std::ranges::reverse(fields);
    if (list == TeamRows::Duel) fields = {"pvpOrder"};
    const auto says = [&row](const char* field, int order) { return json::has(row, field) && json::number(row, field) == order; };

    // The preferred field is tried for every place before the other gets a turn. In the attack
    // list, a row with `apvpOrder` 2 and `dpvpOrder` 1 thus lands in place 1, not 0.
    for (const char* field : fields)
        for (int place = 0; place < PvpTeam::SIZE; ++place)
            if (says(field, place + 1)) return place;
    // An order of 0 puts an opponent's defender in the first place. The list is tested first
    // because a duel has just one field, and `fields[1]` would not exist.
    const bool standsAlone = list == TeamRows::OpponentDefence && (says(fields[0], 0) || says(fields[1], 0));
    return standsAlone ? 0 : -1;
}

void wear(const PvpTeam& team, const Json& row)
{
    const int64_t wearer = json::integer64(row, "charNo");
    const auto card = std::ranges::find_if(team, [=](const Card& card) { return card && json::integer64(card->charNo) == wearer; });
    // A missing or zero `charNo` must match nobody, and an item whose wearer is not in the team is
    // dropped.
    if (!wearer || card == team.end()) return;
    const Item item = make<ItemInvenData>();
    item->itemId = json::integer(row, "itemCode");
    item->enchant(json::integer(row, "itemUp"));
    // The step has to be set by now, as the stats are reckoned from it. Slots are sent from 1; a
    // missing or negative one becomes -1, which the equipment refuses.
    item->statData = item->getItemData().statsAt(item->enchant());
    (*card)->itemEquipData.setItemData(std::max(json::integer(row, "slotNo"), 0) - 1, item);
}

} // namespace

int PvpTeam::getCharDataSlotIndex(const CharData& card) const
{
    const auto found = std::ranges::find(*this, &card, &Card::get);
    return found == end() ? -1 : int(found - begin());
}

Card PvpTeam::getMainCharData() const
{
    for (const Card& card : *this)
        if (card) return card;
    return nullptr;
}

std::vector<PvpOrderEntry> PvpTeam::orderEntries() const
{
    std::vector<PvpOrderEntry> entries;
    // With places 0 and 2 filled, the entries are "1" and "3".
    for (int place = 0; place < SIZE; ++place)
        if (at(place)) entries.push_back({at(place)->charNo, concat(place + 1)});
    return entries;
}

PvpTeam readTeam(TeamRows list, const Json::array_t& cardRows, const Json::array_t& itemRows)
{
    PvpTeam team;
    for (const Json& row : cardRows) {
        const Card card = remoteCard(json::integer(row, "charCode"), json::integer(row, "charLevel"), json::integer(row, "charUp"));
        card->charNo = json::text(row, "charNo");
        // A place of -1 is ignored, which drops the card. Of two rows for one place, the later
        // stays.
        team.setCharData(placeOf(row, list), card);
    }
    for (const Json& row : itemRows) wear(team, row);
    return team;
}

Card remoteCard(int charCode, int level, int enchant)
{
    const Card card = make<CharData>();
    card->charInfoDataId = charCode;
    card->level(level);
    card->enchant(enchant);
    // Comes last because the stats are asked for with the card itself, which must already have its
    // code, level and step.
    card->statData = ScrambleManager::getCharLevelStat(*card);
    return card;
}
