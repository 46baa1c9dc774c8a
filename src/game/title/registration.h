#pragma once

// Offers the title's popups by their types.
void registerTitle();
