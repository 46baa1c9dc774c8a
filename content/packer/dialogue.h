#pragma once
#include "table.h"

// Turns the screenplays of content/dialogue into each chapter's dialogue sheet, and lists their speakers in the chapter's row.
void readDialogue(Tables&);
