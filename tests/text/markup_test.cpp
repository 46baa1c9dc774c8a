/*
 * Checks how markup becomes plain letters with a look for each, and how a player's own words are
 * escaped so that they survive that parsing. Most tests compare only the letters, encoded again as
 * UTF-8; one compares the looks.
 */
#include "engine/core/strings.h"
#include "engine/text/markup.h"
#include <gmock/gmock.h>

using namespace engine;

namespace {

std::string shown(std::string_view markup) { return encodeUtf8(parseMarkup(markup).letters); }

TEST(Markup, ShowsTheWordsAndNoTags)
{
    // A carriage return with its line feed makes one break. Entities are decoded once, so an
    // escaped ampersand does not start another entity. Unknown ones stay as typed, as does
    // 0x110000, one past the last Unicode code point.
    const std::pair<const char*, const char*> cases[] = {
        {"a<br>b<BR/>c<br />d\r\ne\rf", "a\nb\nc\nd\ne\nf"},
        {"<p><FONT Color='#ff0000'>등불</Font></p>", "등불"},
        {"</font></b>stray", "stray"},
        {"1 < 2 > 0 <3", "1 < 2 > 0 <3"},
        {"&lt;b&gt; &amp;amp; &quot;&#65;&#xAC00;", "<b> &amp; \"A가"},
        {"R&D &bogus; &#x110000; &#;", "R&D &bogus; &#x110000; &#;"},
    };
    for (const auto& [markup, words] : cases) EXPECT_EQ(shown(markup), words);
}

TEST(Markup, LooksNestAndEndWithTheirTags)
{
    // The outer font closes before the bold does, so "e" is bold alone. A colour that is no hex
    // number leaves the outer one in force, and "+2" is kept beside the size 30 rather than added
    // to it.
    const auto looks = parseMarkup("a<font color=\"#FF8000\" SIZE=30>b<B><font size='+2' color=red>c</font>d</font>e</b>f").looks;
    EXPECT_THAT(looks,
                testing::ElementsAre(Look{}, Look{0xFF8000, 30}, Look{0xFF8000, 30, 2, true}, Look{0xFF8000, 30, 0, true},
                                     Look{.bold = true}, Look{}));
}

TEST(Markup, ATypewriterNeverShowsHalfATag)
{
    const std::string line = "A <font color='#FF0000'>red</font> &amp; <b>bold</b><br>&#65;nd";
    // Each prefix must show a beginning of the final words, so an unfinished tag or entity at the
    // end has to be held back.
    for (size_t typed = 0; typed <= line.size(); ++typed)
        EXPECT_THAT("A red & bold\nAnd", testing::StartsWith(shown(line.substr(0, typed))));
}

TEST(Markup, AnEscapedNicknameShowsAsItIs)
{
    for (const char* name : {"<font size='99'>", "a&lt;", "</font><br", "&", "<"}) EXPECT_EQ(shown(escapeMarkup(name)), name);
}

} // namespace
