/*
 * Builds the whole popup in its constructor, from back to front: the curtain, the frame, the
 * tool's picture, its texts and the close button. Nothing changes afterwards, so another tool
 * takes another popup, as `Tools::view` makes it.
 */
#include "game/chapter/hud/bag/tool_viewpopup.h"
#include "game/chapter/hud/bag/toolbuttons.h"
#include "game/chapter/hud/overlay.h"
#include "game/guide/chapterrecords.h"
#include "game/resources/pictures.h"

namespace {

constexpr Rect Frame{225, 119, 830, 481};
// From here on within the frame.
constexpr Rect TitleBand{135, 14, 560, 74}, TitleBox{165, 27, 500, 48}, Divider{381, 112, 2, 340}, ContentBox{420, 128, 370, 311};
// The picture is centred in the space below the title band, not in the whole frame: between 14 +
// 74 = 88 and 481, which is 284.5.
constexpr Point PictureCentre{182, (TitleBand.y + TitleBand.height + Frame.height) / 2}, ClosePlace{752, 24};
const TextStyle Title{.size = 32, .colour = Palette::Cream};
const TextStyle Content{.size = 26, .colour = Palette::Text, .vAlign = VAlign::Top};

} // namespace

Tool_viewPopup::Tool_viewPopup(const std::string& code)
{
    const ToolsModel tool = ToolsWorker::getTool(code);
    add(curtain("bg_black", 0.7));
    const auto page = add(at(Frame.x, Frame.y, make<Container>()));
    page->add(scale9(Skins::Frame, Frame.width, Frame.height));
    page->add(at(Divider, image("img_iteminfo_line")));
    page->add(at(TitleBand, image("popup_title_bg")));
    page->add(at(PictureCentre, centred(image("bg_tool_view"))));
    // The large picture has the tool's code with "_B" at its end. A tool without one shows the
    // bare ground.
    if (hasTexture(code + "_B")) page->add(at(PictureCentre, centred(image(code + "_B"))));
    page->add(at(TitleBox, make<Text>(Title, tool.Name)));
    page->add(at(ContentBox, make<Text>(Content, tool.Content)));
    page->add(at(ClosePlace, make<BaseButton>(Btn_tool_close)))->button_click.on(this, &Tool_viewPopup::remove);
}
