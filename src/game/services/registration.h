#pragma once

// Lets the services hear what the rooms below them announce.
void registerServices();
