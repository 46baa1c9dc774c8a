#pragma once
#include "game/ui/menupagecontent.h"

// The download tab of the settings: one row for each part of the story that has files, showing what is on the device when the tab is made.
// It belongs at the top left corner of the settings' frame.
class PartDownLoadContent : public MenuPageContent {
public:
    PartDownLoadContent();
};
