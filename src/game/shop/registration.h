#pragma once

// Offers the shop's page, its handler and its dialogs.
void registerShop();
