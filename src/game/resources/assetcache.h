#pragma once
#include "engine/system/files.h"
#include "game/base/prelude.h"

// The downloaded files, by their storage names: "noticeImgs/welcome.png". Such names come from the server and from the tables, so
// each goes through `resolve`; one that would lead out of the folder is logged and counts as a file that cannot exist.
namespace AssetCache {

engine::Path folder();
std::optional<engine::Path> resolve(std::string_view name);
engine::Path pathOf(std::string_view name); // empty for a name that is refused, which then fails like any missing file

bool exists(std::string_view name);
bool remove(std::string_view name); // true if it is gone. A folder goes with its last file, and leaves its name to another.

// The name of a picture with words in it: "<stem>_<language>.png" if there is one, for Japanese next the English one, else "<stem>.png".
std::string localizedPicture(const std::string& stem);

} // namespace AssetCache
