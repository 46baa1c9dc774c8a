#pragma once

// Adds this room's pages and buttons to the menu.
void registerHome();
