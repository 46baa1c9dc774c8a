#pragma once

// What the buttons of the friends page do: accepting, asking, rejecting, cancelling, removing, sending a ticket, inviting.
void registerFriendHandlers();
