#pragma once

// Offers the common dialogs and buttons by their types, and answers the `Dialogs` of the rooms below.
void registerUi();
