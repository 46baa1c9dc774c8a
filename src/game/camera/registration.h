/*
 * Declares the one call that makes the camera's page and popups known.
 */
#pragma once

void registerCamera();
