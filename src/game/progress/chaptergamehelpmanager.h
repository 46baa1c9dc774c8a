#pragma once
#include "game/base/prelude.h"

// The help screens of the small games inside chapters, and which of them have been shown on this device.
struct ChapterGameHelpManager {
    enum HelpType {
        HELP_SIREN,
        HELP_SIREN01, // counts as seen together with the one before
        HELP_BUS,
        HELP_CHASE,
        HELP_CHASE01, // never counts as seen
        HELP_COMMAND,
        HELP_BAM,
        HELP_PASSWORD,
        HELP_DUCK,
        HELP_SECURITY,
        HELP_BGPASSWORD,
    };

    // The clips of a help, played one after the other, and the picture behind each; an empty name is none.
    static std::vector<std::string> mcList(int helpType);
    static std::vector<std::string> mcBgList(int helpType);

    static bool isHelpView(int helpType);
    static void viewHelp(int helpType);
};
