/*
 * Hands both download popup types to the popup manager in a single call.
 */
#include "game/downloads/registration.h"
#include "game/downloads/filedownloadselectpopup.h"
#include "game/downloads/partdownloadprograsspopup.h"
#include "game/ui/popupmanager.h"

void registerDownloads() { popups().add<PartDownloadPrograssPopup, FileDownLoadSelectPopup>(); }
