#pragma once

void registerCollection();
