#pragma once

// Offers the buttons of the top and the bottom bar to the registry.
void registerMenuButtons();
