#pragma once
#include "devserver/world.h"

struct ChapterInfoModel;

namespace devserver {

// Marks the chapter as cleared, takes each of its objectives one step on, and lets the player go on to the next. Pays nothing.
void noteClear(const World&, Account&, const ChapterInfoModel&);

// Those of a case that never ended, as when the phone has ended the game in its middle.
void returnTickets(const World&, Account&);

} // namespace devserver
