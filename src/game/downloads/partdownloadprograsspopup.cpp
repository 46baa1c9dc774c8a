/*
 * Starts a download as soon as the dialog is set up and shows its progress until close(). The end
 * of the download and the stop button lead to the same close(), which cancels what still runs,
 * emits the event and opens the settings.
 */
#include "game/downloads/partdownloadprograsspopup.h"
#include "game/downloads/filedownloader.h"
#include "game/guide/texts.h"
#include "game/ui/popupmanager.h"

namespace {

constexpr MenuText DownloadingPercent{369};
constexpr ButtonText StopLabel{30};
constexpr double PercentY = 150;
constexpr Rect Bar{52, 230, 663, 8};
constexpr Rect BarGrid{5, 2, 40, 4};
constexpr LoadingPrograssBar::Look ThinBar{{"menu_value_profile_bg", BarGrid}, {"menu_value_profile_01", BarGrid}, "", 0};

} // namespace

void PartDownloadPrograssPopup::init()
{
    setBg();
    percent_ = addText({.height = 50, .size = 30}, PercentY);
    bar_ = attachContainer(make<LoadingPrograssBar>(Bar.width, Bar.height, ThinBar), Bar.x, Bar.y);
    bar_->setMaxValue(100);
    setValue(0);
    addButton(OKButton.labelled(StopLabel), Place::Middle, {this, &PartDownloadPrograssPopup::close});

    const Callback<double> update{this, &PartDownloadPrograssPopup::setValue};
    const Callback<> done{this, &PartDownloadPrograssPopup::close};
    // Kept, because close() needs it and the downloader's `downType` can change meanwhile.
    wholePart_ = downloader().downType == FileDownloader::Part;
    if (!wholePart_) return downloader().startChapterFileDownload(done, 0, 100, update);
    setPopupTitle(downloader().episodeTitle);
    downloader().startepisodeFileDownload(update, done, 0, 100);
}

void PartDownloadPrograssPopup::setValue(double percent)
{
    // Cut down, not rounded: 99.6 shows 99, so 100 appears only at the end.
    bar_->setValue(int(percent));
    percent_->text(DownloadingPercent(int(percent)));
}

void PartDownloadPrograssPopup::close()
{
    // Only the first close counts; a second would emit the event and open the settings again.
    if (ended()) return;
    downloader().cancelDownload();
    remove();
    const auto& events = InvestigationEvent::getInstance();
    (wholePart_ ? events.CompleteSeasonDownload : events.CompleteChapterDownload).emit();
    popups().getPopup(PopupType::OPTION_POPUP);
}
