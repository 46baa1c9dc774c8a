#pragma once

// Offers the scene of a battle, that of its result, and the dialog of a keycut that was won.
void registerBattle();
