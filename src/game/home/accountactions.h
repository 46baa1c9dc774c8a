#pragma once

// What the player may do with their account from the main menu.

// These ask first, and end at the title.
void logOutPopup();
void induceJoin();   // a log-out that also ends the Facebook session
void dropOutPopup(); // the withdrawal: the device forgets the account once the server has

void copyClipborade(); // the account's id

// Invites the player to rate the game in the store, for a reward, if that is due.
void askForReview();
