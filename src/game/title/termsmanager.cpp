/*
 * Asks for consent to two texts and reports when it is given. show() adds the object to the view,
 * the constructor loads the pictures, and decide() then either finishes at once, because the
 * device holds a consent, or builds the two columns. Each box calls ticked(), which saves the
 * consent when all are ticked and goes to finish(). Both ways end there, so the pictures are
 * released and agreed_ runs in either case.
 */
#include "game/title/termsmanager.h"
#include "engine/display/scrollcontainer.h"
#include "engine/system/device.h"
#include "game/base/gameinfo.h"
#include "game/base/localmemory.h"
#include "game/downloads/filedownloader.h"
#include "game/guide/texts.h"
#include "game/resources/pictures.h"
#include "game/resources/resourcemanager.h"

namespace {

constexpr EmbedText IAgree{19};
constexpr Rect Frame{110, 24, 1060, 672}, TitleBand{121, 33, 1038, 74};
constexpr double LeftX = 150, RightX = 655, HeadingY = 132;
constexpr Rect Panel{0, 158, 475, 436};
constexpr double PanelMargin = 5, BoxY = 610;

constexpr double BoxLabelX = 76, BoxHeight = 60;
constexpr uint32_t UncheckedColour = 0x534B40, CheckedColour = Palette::Brass;

// An empty address stays empty instead of becoming a bare "?lang=", so addColumn() can still tell
// that there is no page to open.
std::string inLanguage(const std::string& url) { return url.empty() ? url : concat(url, "?lang=", gameInfo().language); }

} // namespace

BtnAgree::BtnAgree()
{
    // Added first so that it lies beneath the box and its mark.
    invitation_ = add(image("terms_invitation"));
    add(image("bt_checkbox1"));
    mark_ = add(image("bt_checkbox1_check"));
    label_ = add(at(BoxLabelX, 0, make<Text>(TextStyle{.height = BoxHeight, .size = 30, .bold = true}, IAgree())));
    createSelectPanel();
    // Last, because it touches the mark, the plate and the label, which must all exist.
    checked(false);
}

void BtnAgree::checked(bool on)
{
    mark_->visible = on;
    invitation_->alpha = on ? 0 : 1; // unseen, it still takes the tap
    label_->style.colour = on ? CheckedColour : UncheckedColour;
}

void BtnAgree::complete()
{
    // The flip comes before the base class completes the tap, so that ticked() reads the new
    // state. A second tap takes the tick away again.
    checked(!checked());
    MenuUIPanel::complete();
}

void TermsManager::show(Container& view, Callback<> agreed) { view.add(make<TermsManager>(std::move(agreed))); }

std::string TermsManager::termsMsUrl() { return inLanguage(downloader().termsMsUrl); }

std::string TermsManager::termsPnUrl() { return inLanguage(downloader().termsPnUrl); }

std::string TermsManager::termsMbUrl() { return inLanguage(downloader().termsMbUrl); }

// Nothing is on screen until the load calls back; decide() must not run earlier, since it needs
// the pictures.
TermsManager::TermsManager(Callback<> agreed) : agreed_(std::move(agreed)) { resources().loadTerms({this, &TermsManager::decide}); }

void TermsManager::decide()
{
    // The presence of the key is what counts; its value is not looked at.
    if (json::has(LocalRecord(LocalMemory::KEY_TERMS).load(), "isAgree")) return finish();
    if (resources().foundDamage()) return resources().damageTold.on(this, [] { engine::exitGame(); }); // nobody agrees to an empty page

    add(darkSheet());
    add(at(Frame, scale9(Skins::Frame)));
    add(at(TitleBand, image("popup_title_bg")));
    add(at(TitleBand.centre(), centred(image("login_txt2"))));
    // Each call adds one box to boxes_, so both columns exist before the first tick can be
    // counted.
    addColumn(LeftX, "login_txt3", "terms_txt1", termsMsUrl());
    addColumn(RightX, "login_txt4", "terms_txt2", termsPnUrl());
}

void TermsManager::addColumn(double x, const char* heading, const char* text, const std::string& url)
{
    // The margin is taken from both sides: 475 - 10 leaves 465 for the text, which is scaled to
    // that width and scrolls vertically.
    const double middle = x + Panel.width / 2, width = Panel.width - 2 * PanelMargin;
    add(at(middle, HeadingY, centred(image(heading))));
    add(at(x, Panel.y, scale9(Skins::Inset, Panel.width, Panel.height)));

    const auto view = add(at(x + PanelMargin, Panel.y + PanelMargin, make<engine::ScrollContainer>(width, Panel.height - 2 * PanelMargin)));
    view->horizontal = false;
    const auto page = view->content->add(make<MenuUIPanel>());
    page->add(scaledToWidth(width, image(text)));
    // Without an address a tap on the text does nothing. The address is captured by value, as the
    // parameter is gone by the time of the tap.
    if (!url.empty()) page->select_ui_panel.on(this, [url] { engine::Device::getInstance().openBrowser(url); });

    const auto box = boxes_.emplace_back(add(make<BtnAgree>()));
    // The middle of the left column is 387.5, so the box's place is rounded to keep its picture on
    // whole pixels.
    at(std::round(middle - box->width() / 2), BoxY, box)->select_ui_panel.on(this, &TermsManager::ticked);
}

void TermsManager::ticked()
{
    // With one of the two boxes ticked this returns and nothing is saved, so a half-given consent
    // is asked for again next time.
    if (!std::ranges::all_of(boxes_, [](auto& box) { return box->checked(); })) return;
    LocalRecord(LocalMemory::KEY_TERMS).save({{"isAgree", true}});
    finish();
}

void TermsManager::finish()
{
    remove();
    // Comes after remove(), when the pictures are no longer shown in the view.
    resources().removeTermsResource();
    agreed_();
}
