/*
 * Declares the call that registers the ladder's page and popups.
 */
#pragma once

void registerPvp();
