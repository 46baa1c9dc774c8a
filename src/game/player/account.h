#pragma once
#include "game/base/prelude.h"

// The end of a login, for what outlives it and has something to forget. Only `PlayerDataManager::resetData` announces it.
struct Account : Service<Account> {
    Signal<> reset;
};

// A service that belongs to the signed-in account: `class FriendManager : public AccountRecord<FriendManager>`. It ends with the
// login, the replies that it waits for are dropped, and the next `getInstance()` makes a new one. Keep no reference to it.
template <class T> class AccountRecord : public Service<T> {
protected:
    AccountRecord() { Account::getInstance().reset.on(this, &Services::renew<T>); }
};
