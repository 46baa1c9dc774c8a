#pragma once

// Builds every table of this room from the guide now, behind the loading screen, so that no page has to on its first use.
void loadPlayerTables();
