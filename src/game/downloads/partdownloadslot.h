#pragma once
#include "game/base/display.h"

// One part of the story in the download tab: its name, and a button that downloads its files or, once they are all there, deletes them.
// Either asks first, in place of the settings, and leads back to them.
class PartDownloadSlot : public Container {
public:
    explicit PartDownloadSlot(int part); // from 0

private:
    void choosePart() const;
    void askToDownload();
    void askToDelete();

    const int part_;
};
