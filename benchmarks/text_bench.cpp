// Uses: text
#include "benchmarks/figure.h"
#include "engine/text/glyphatlas.h"
#include "engine/text/layout.h"

using namespace engine;

// Times text from markup to layout, first with the glyphs rasterised into the atlas, then as
// layout alone, a hundred at a time. The two first runs come before the rest, while the services
// are fresh.
int main()
{
    const Services services;
    const auto set = [](std::string_view markup, const TextStyle& style) { return layOut(parseMarkup(markup), style); };
    const auto rasterise = [](const TextLayout& layout) {
        // The atlas is asked for sizes in quarters, cut to whole numbers: 12.3 becomes 49.
        for (const auto& glyph : layout.glyphs) GlyphAtlas::getInstance().glyph({glyph.face, glyph.id, int(glyph.size * 4)});
    };
    const char* const korean =
        "안개가 내려앉은 항구에서 <font color='#D6A850'>마지막 등불</font>이 꺼졌다. 누군가 골목 끝에서 당신을 기다린다.";
    const char* const japanese = "霧の降りた港で、最後の灯が消えた。路地の奥で、誰かがあなたを待っている。";

    figure("text_first_korean", timed([&] { rasterise(set(korean, {300, 60})); }), "ms");
    figure("text_first_japanese", timed([&] { rasterise(set(japanese, {300, 60})); }), "ms");
    const auto hundred = [&](const char* markup, TextStyle style) {
        return timed(21, [&] {
            for (int i = 0; i < 100; ++i) set(markup, style);
        });
    };
    // A short label in a wide box, against a paragraph with markup in a small one.
    figure("text_100_labels", hundred("점등인 Lv.12", {200, 30}), "ms");
    figure("text_100_shrunk_paragraphs", hundred(korean, {300, 60}), "ms");
}
