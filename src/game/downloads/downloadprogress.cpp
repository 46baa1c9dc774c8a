#include "game/downloads/downloadprogress.h"
#include "game/guide/texts.h"

DownloadProgress::DownloadProgress() { caption_->text(embedText(3)); }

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
    const double maximum = bar_->getMaxValue();
    caption_->text(maximum > 0 ? concat(embedText(4), " (", std::round(100 * bar_->getValue() / maximum), "%)") : "");
}
