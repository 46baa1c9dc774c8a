/*
 * Declares the one call that registers the ranking's screens and handler.
 */
#pragma once

void registerRanking();
