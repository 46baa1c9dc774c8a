/*
 * Declares the one call that registers the growth part's classes.
 */
#pragma once

void registerGrowth();
