#pragma once

// Offers the movie's views by their names, and lets the services hear what the rooms below them announce.
void registerServices();
