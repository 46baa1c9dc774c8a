#pragma once

// Adds this room's popups to the popup manager.
void registerDownloads();
