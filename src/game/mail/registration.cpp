/*
 * Adds the mail popups and handlers to the registries from which they are later fetched. Popups
 * are given by class alone, as the callers ask for them by class, while each handler is tied to a
 * `HandlerType`.
 */
#include "game/mail/registration.h"
#include "game/mail/attendancerewardpopup.h"
#include "game/mail/inputcouponpopup.h"
#include "game/mail/mailhandlers.h"
#include "game/mail/mailpopup.h"
#include "game/mail/mailreveals.h"
#include "game/mail/userleveluppopups.h"
#include "game/ui/popupmanager.h"

void registerMail()
{
    popups().add<MailPopup, InputCouponPopup, AttendanceRewardPopup, UserLevelUpPopup, UserLevelUpInfoPopup>();
    popups().add<MailNormalGetCharPopup, MailSpecialGetCharPopup, MailVSpecialGetPopup>();
    popups().add<MailNormalGetItemPopup, MailSpecialGetItemPopup, MailVSpecialGetItemPopup>();
    handlers().add<ReceiveMailHandler>(HandlerType::RECEVIE_MAIL);
    handlers().add<GetAllMailHandler>(HandlerType::GETALL_MAIL);
    handlers().add<InputCouponHandler>(HandlerType::INPUT_COUPON);
}
