#pragma once

// Builds every table of this room from the guide now, behind the loading screen. From then on `ChapterInfo` knows the codes.
void loadProgressTables();
