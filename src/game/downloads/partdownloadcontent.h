#pragma once
#include "game/ui/menupagecontent.h"

// The download tab of the settings: a row for each of the first two parts of the story, showing what is on the device when the tab is
// made. It belongs at the top left corner of the settings' frame.
class PartDownLoadContent : public MenuPageContent {
public:
    PartDownLoadContent();
};
