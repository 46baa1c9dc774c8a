/*
 * Offers two ways to download and a close button, and sends all three through choose(), which runs
 * the caller's callback, logs the event and closes the dialog.
 */
#include "game/downloads/filedownloadselectpopup.h"
#include "game/base/adbrixmanager.h"
#include "game/guide/texts.h"

namespace {

constexpr PopupText AllOrCaseByCase{12};
constexpr ButtonText DownloadAll{32}, CaseByCase{33};
constexpr Point Frame{920, 412};
constexpr double TextY = 96;
constexpr Rect Divider{140, 282, 640, 2};

} // namespace

void FileDownLoadSelectPopup::init()
{
    setBg(Frame.x, Frame.y);
    usableCloseButton(true);
    addText({.height = 176, .size = 26, .html = true}, TextY, AllOrCaseByCase());
    attachContainer(scale9(Skins::Divider, Divider.width, Divider.height), Divider.x, Divider.y);
    // The lambdas look up the callbacks at the click, so setFunction() may follow init().
    addButton(OKButton.labelled(CaseByCase), Place::Left, {this, [this] { choose(chapter_, "chapter_first_download_try"); }});
    // The download of everything wears the cancel button's type, but it starts a choice like the
    // other.
    addButton(OKButton.as(ButtonType::CANCLE_BUTTON).labelled(DownloadAll), Place::Right,
              {this, [this] { choose(total_, "all_download_try"); }});
}

void FileDownLoadSelectPopup::setFunction(Callback<> total, Callback<> chapter, Callback<> close)
{
    total_ = std::move(total);
    chapter_ = std::move(chapter);
    close_ = std::move(close);
}

void FileDownLoadSelectPopup::choose(const Callback<>& choice, const std::string& event)
{
    choice();
    firstTimeExperience(event);
    close();
}
