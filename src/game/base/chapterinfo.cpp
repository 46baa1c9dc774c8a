/*
 * Keeps the chapter codes in one shared vector indexed by chapter number; it grows on demand, so
 * codes may arrive in any order.
 */
#include "game/base/chapterinfo.h"
#include "game/base/prelude.h"

namespace ChapterInfo {
namespace {

struct Codes : Service<Codes> {
    std::vector<std::string> byNumber;
};
std::vector<std::string>& codes() { return Codes::getInstance().byNumber; }

} // namespace

void setCode(int number, const std::string& code)
{
    if (number < 0) return;
    // Numbers skipped over get empty codes: setting 5 in an empty table makes its length 6.
    if (number >= getLength()) codes().resize(number + 1);
    codes()[number] = code;
}

std::string getCode(int number) { return number < 0 || codes().empty() ? "" : codes()[std::min(number, getLength() - 1)]; }
int getLength() { return int(codes().size()); }

} // namespace ChapterInfo
