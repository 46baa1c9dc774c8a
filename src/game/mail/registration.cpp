#include "game/mail/registration.h"

void registerMail() { }
