/*
 * Shows the share of finished files on the gauge and as a rounded percentage in the caption.
 */
#include "game/downloads/downloadprogress.h"
#include "game/guide/texts.h"

constexpr EmbedText CheckingForData{3}, Downloading{4};

DownloadProgress::DownloadProgress() { caption_->text(CheckingForData()); }

void DownloadProgress::maxValue(int maximum)
{
    bar_->setMaxValue(maximum);
    renewCaption();
}

void DownloadProgress::value(int value)
{
    bar_->setValue(value);
    renewCaption();
}

void DownloadProgress::renewCaption()
{
    // 3 of 8 reads 38%; a maximum of 0 leaves the caption blank instead of dividing by it.
    const double maximum = bar_->getMaxValue();
    caption_->text(maximum > 0 ? concat(Downloading(), " (", std::round(100 * bar_->getValue() / maximum), "%)") : "");
}
