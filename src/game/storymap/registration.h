#pragma once

void registerStorymap();
