#pragma once

// Offers the albums' pages, the two dialogs that choose between them, and their buttons.
void registerCollection();
