#pragma once

// Adds the story map, the start page, their dialogs and the two ways to start a chapter.
void registerStorymap();
