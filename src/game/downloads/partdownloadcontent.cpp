/*
 * Fills a list that does not scroll sideways with one PartDownloadSlot per part, 95 apart: the
 * first at 0, the second at 95.
 */
#include "game/downloads/partdownloadcontent.h"
#include "engine/display/scrollcontainer.h"
#include "game/downloads/partdownloadslot.h"

namespace {

constexpr int PartCount = 2;
constexpr Rect List{0, 183, 882, 408};
constexpr double RowX = 29, RowPitch = 95;

} // namespace

PartDownLoadContent::PartDownLoadContent()
{
    const auto list = add(at(List.x, List.y, make<engine::ScrollContainer>(List.width, List.height)));
    list->horizontal = false;
    for (int part = 0; part < PartCount; ++part) list->content->add(at(RowX, RowPitch * part, make<PartDownloadSlot>(part)));
}
