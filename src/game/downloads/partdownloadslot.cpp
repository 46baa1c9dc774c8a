/*
 * Builds one row of the download tab and asks before it downloads or deletes the row's part. The
 * rows share the downloader's `episodeCode` and the fields set with it, so choosePart() must run
 * before anything that reads them, both while a row is built and again at its click. A click
 * closes the dialog around the row and asks; a yes sends the request on or deletes the files, a no
 * leads back to the settings.
 */
#include "game/downloads/partdownloadslot.h"
#include "game/downloads/filedownloader.h"
#include "game/guide/texts.h"
#include "game/resources/pictures.h"
#include "game/ui/buttonmanager.h"
#include "game/ui/commonpopups.h"
#include "game/ui/popupmanager.h"

namespace {

constexpr MenuText PartDownloaded{306}, PartNumber{307}, AllCases{308}, AskDownloadPart{337}, AskDeletePart{338};
constexpr ButtonText DownloadLabel{67}, DeleteLabel{68};
constexpr Rect Row{0, 0, 767, 89}, Done{380, 0, 180, 89};
constexpr Point Dot{26, 38}, Name{54, 29}, ButtonPlace{580, 14};
constexpr double NoteGap = 10;
constexpr auto PartDownloadButton =
    ButtonTypeB.as(ButtonType::PART_DOWNLOAD).skinned({"login_bt1"}).sized(172, 61).labelled(DownloadLabel, 22);
constexpr auto DownloadDeleteButton = ButtonLook{ButtonType::PART_DELETE, {"select_sell_bt"}}.sized(172, 61).labelled(DeleteLabel, 22);

constexpr int FirstTitle = 195; // the menu texts that name the parts

void closeDialogAround(const DisplayObject& object)
{
    // Climbs from the object to the nearest dialog that holds it; without one nothing is closed.
    for (Container* holder = object.parent(); holder; holder = holder->parent())
        if (auto* dialog = dynamic_cast<BaseGpuPopup*>(holder)) return dialog->close();
}

void backToSettings(BaseGpuPopup& question)
{
    question.close();
    popups().getPopup(PopupType::OPTION_POPUP);
}

void ask(const std::string& text, std::function<void(BaseGpuPopup&)> yes)
{
    AskNextStepPopup* question = popups().getPopup<AskNextStepPopup>().get();
    question->setData(text);
    question->setFunction({question, [=] { yes(*question); }}, {question, [=] { backToSettings(*question); }});
}

} // namespace

PartDownloadSlot::PartDownloadSlot(int part) : part_(part)
{
    add(at(Row, image("main_login_bg_1")));
    add(at(Dot, image("common_dot2")));
    const auto name = add(at(Name, make<Text>(TextStyle{.size = 24, .colour = Palette::Cream}, PartNumber(part + 1))));
    const auto note = add(make<Text>(TextStyle{.size = 20, .colour = Palette::Quiet}, concat("(", AllCases(), ")")));
    // Right of the name with their lower edges level: a name 100 wide puts the note at 54 + 100 +
    // 10 = 164.
    at(name->x + name->width() + NoteGap, name->y + name->height() - note->height(), note);

    choosePart();
    // One missing file is enough for the download button; deleting is offered only when the part
    // is complete.
    const bool missing = downloader().justCheckepisodeFileDownload();
    const auto button = add(at(ButtonPlace, make<BaseButton>(missing ? PartDownloadButton : DownloadDeleteButton)));
    button->button_click.on(this, missing ? &PartDownloadSlot::askToDownload : &PartDownloadSlot::askToDelete);
    if (!missing) add(at(Done, make<Text>(TextStyle{.size = 22, .colour = Palette::Amber, .align = Align::Right}, PartDownloaded())));
}

void PartDownloadSlot::choosePart() const
{
    downloader().downType = FileDownloader::Part;
    // Part 0 is "A" with number 1 and title text 195; part 1 is "B" with 2 and 196.
    downloader().episodeCode = char('A' + part_);
    downloader().episodeNum = part_ + 1;
    downloader().episodeTitle = concat(PartNumber(part_ + 1), " ", menuText(FirstTitle + part_));
}

// The main menu answers the click with the progress dialog. Inside a chapter nobody does, and nothing is fetched.
void PartDownloadSlot::askToDownload()
{
    choosePart();
    closeDialogAround(*this);
    // The dialog around this row is closed by the time of the answer, so the lambda carries the
    // part number instead of `this`.
    ask(AskDownloadPart(part_ + 1), [part = part_](BaseGpuPopup&) { sendClick({.buttonType = ButtonType::PART_DOWNLOAD, .part = part}); });
}

void PartDownloadSlot::askToDelete()
{
    // Sent before the question; the files go only after a yes.
    sendClick({.buttonType = ButtonType::PART_DELETE, .part = part_});
    choosePart();
    closeDialogAround(*this);
    ask(AskDeletePart(part_ + 1), [](BaseGpuPopup& question) {
        downloader().deleteepisodeFileDownload();
        backToSettings(question);
    });
}
