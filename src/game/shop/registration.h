#pragma once

void registerShop();
