/*
 * Checks how guide tables are read from bytes, how rows and cells of a sheet are found and
 * converted, and how single typed fields are read. Most sheets are written by guideFile and read
 * back, so lookups run on sheets built by the real reader; a few files are spelled out byte by
 * byte to fix the layout itself. Nothing here needs a loop or a folder.
 */
#include "game/guide/fieldreader.h"
#include "game/guide/guidetablefile.h"
#include "tests/guide/guidefile.h"
#include "tests/support/fuzz.h"
#include <gmock/gmock.h>

using namespace std::literals;
using testing::ElementsAre, testing::IsNan;
using Keying = GuideSheet::Keying;

namespace {

GuideSheet sheetOf(std::vector<std::string> rows, Keying keying = Keying::Plain, std::string name = "Sheet")
{
    return readGuideTableFile(guideFile({{name, rows}}), keying).value().at(0);
}

const engine::Bytes TWO_SHEETS =
    guideFile({{"Item", {"No,code,Name", "0,lamp,등불", "1,key,鍵"}}, {"Scene", {"No,code,Chapter", "0,quay,A01"}}});

TEST(GuideTableFile, ReadsTheBytesAsTheyAreLaidOut)
{
    // Counts and lengths take two bytes, the low one first. After one sheet named S come 2 rows
    // and 2 columns, the names being the first row, hence a length of 1. A length is in bytes, 3
    // for the one Korean letter, and what follows the last cell is ignored.
    const auto file = "\1\0\1\0S\2\0\2\0"s + "\2\0No\0\0"s + "\1\0000\3\0등"s + "left over";
    const GuideSheet sheet = readGuideTableFile(file).value().at(0);
    EXPECT_EQ(sheet.name(), "S");
    EXPECT_EQ(sheet.length(), 1);
    EXPECT_EQ(sheet.row(0).text(1), "등");

    EXPECT_TRUE(readGuideTableFile("\0\0"s).value().empty());
    EXPECT_EQ(sheetOf({}).length(), 0);
    EXPECT_EQ(readGuideTableFile("\1\0\0\0\xff\xff\0\0"s).value().at(0).length(), 0) << "rows without columns";
    EXPECT_EQ(sheetOf({"No,code", "0,a\xff"}).row(0).text(1), "a\uFFFD");
}

TEST(GuideTableFile, IsRefusedWhereverItIsCutOff)
{
    for (size_t size = 0; size < TWO_SHEETS.size(); ++size) EXPECT_FALSE(readGuideTableFile(TWO_SHEETS.substr(0, size))) << size;
    // The first of 65535 sheets claims 65535 rows of 65535 columns, and the file ends there.
    EXPECT_FALSE(readGuideTableFile("\xff\xff\0\0\xff\xff\xff\xff"s)) << "four billion cells that are not there";
}

TEST(GuideTableFile, SurvivesDamage)
{
    fuzz(TWO_SHEETS, [](const engine::Bytes& bytes) {
        for (const GuideSheet& damaged : readGuideTableFile(bytes, Keying::Numbered).value_or(std::vector<GuideSheet>())) {
            GuideSheet sheet = sheetOf({"No,code,Name", "0,lamp,Lamp"});
            sheet.merge(damaged);
            sheet.translate(damaged);
            // has() and text() must agree in every row, also after a damaged sheet was merged and
            // used as a translation.
            for (const GuideRow row : sheet.rows()) EXPECT_EQ(row.has(2), row.text(2) != "");
        }
    });
}

TEST(GuideSheet, FindsRowsByNumberAndByCode)
{
    const std::vector<std::string> rows{"No,code,Name", "0,twin,first", ",hidden,unnumbered", "007,twin,second"};
    // Plain keys are the cells as written, so "007" is found and 7 is not. Numbered reads it as 7
    // and leaves gaps for unused numbers, but position() is still the row's place in the file.
    // When two rows share a code, the later one is found.
    const GuideSheet plain = sheetOf(rows), numbered = sheetOf(rows, Keying::Numbered);
    EXPECT_EQ(plain.length(), 2);
    EXPECT_EQ(plain.row(0).text(2), "first");
    EXPECT_EQ(plain.row("twin").text(2), "second");
    EXPECT_EQ(plain.row("hidden").position(), 1);
    EXPECT_TRUE(plain.row("007"));
    EXPECT_FALSE(plain.row(7));
    EXPECT_EQ(numbered.row(7).position(), 2);
    EXPECT_FALSE(numbered.rows().at(1)) << "a gap in the numbers";
    EXPECT_FALSE(plain.row("code")) << "the column names are no row";

    EXPECT_EQ(sheetOf({"No,code,Name", "0,a,first", "1,0,second"}).row(0).text(2), "second") << "numbers and codes are one kind of key";
}

TEST(GuideSheet, ConvertsCells)
{
    const GuideSheet sheet = sheetOf({"No,code,a,b,c,d,e,f", "0,x,-2.9,0x10,word,,0,a//b"});
    const GuideRow row = sheet.row(0), missing = sheet.row(1);
    // Integers are cut towards zero, -2.9 giving -2, and anything unreadable or absent is 0.
    // number() tells these apart: an empty cell is 0, a word or a missing cell is not a number.
    EXPECT_THAT((std::array{row.integer(2), row.integer(3), row.integer(4), row.integer(5), row.integer(99)}),
                ElementsAre(-2, 16, 0, 0, 0));
    EXPECT_THAT((std::array{row.number(2), row.number(4), row.number(5), row.number(99), missing.number(2)}),
                ElementsAre(-2.9, IsNan(), 0, IsNan(), IsNan()));
    EXPECT_THAT((std::array{row.has(5), row.has(6), missing.has(0)}), ElementsAre(false, true, false));
    EXPECT_THAT(row.list(7, "/"), ElementsAre("a", "", "b"));
    EXPECT_THAT(missing.list(7, "/"), ElementsAre(""));
}

TEST(FieldReader, ReadsEveryTypeAndStopsAtTheEnd)
{
    using Value = FieldReader::Value;
    // Each entry holds exactly the bytes its type takes, so one more byte must fail. "long" is
    // read as an eight-byte floating-point number, "char" as a two-byte length with its text, and
    // "vector" takes nothing and gives an empty value without failing.
    const std::tuple<const char*, std::string, Value> cases[] = {
        {"bool", "\x02", true},           {"byte", "\xff", 255.},
        {"short", "\xfe\xff", -2.},       {"ushort", "\xfe\xff", 65534.},
        {"int", "\xff\xff\xff\xff", -1.}, {"uint", "\xff\xff\xff\xff", 4294967295.},
        {"float", "\0\0\xc0\x3f"s, 1.5},  {"long", "\0\0\0\0\0\0\xf8\x3f"s, 1.5},
        {"char", "\x02\0hi"s, "hi"s},     {"vector", "", {}},
    };
    for (const auto& [type, bytes, value] : cases) {
        FieldReader in(bytes);
        EXPECT_EQ(in.getValue(type), value) << type;
        EXPECT_FALSE(in.failed()) << type;
        in.getValue("byte");
        EXPECT_TRUE(in.failed()) << type;
    }
}

} // namespace
