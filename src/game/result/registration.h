/*
 * Declares the call that makes the result scene and its button known.
 */
#pragma once

void registerResult();
