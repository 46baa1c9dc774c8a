/*
 * Loads small files from a temporary folder through AssetManager and looks up by name what became
 * of them. A test writes pictures, sound and XML, then start() queues a path and begins a run,
 * whose progress arrives as ratios while the loop is stepped; load() does all of it at once. Since
 * the pictures differ in width, a width tells which file or sheet a name now leads to. The later
 * tests remove, purge or destroy things while a run or a texture is still in use, and feed in
 * damaged descriptions.
 */
#include "engine/assets/assetmanager.h"
#include "tests/support/fuzz.h"
#include "tests/support/looptest.h"
#include "tests/support/tempfolder.h"

using namespace engine;
using namespace std::string_literals;
using testing::ElementsAre;

// The sparks are listed out of order, so sorted results cannot come from the order in the file.
// "ok" has a frame larger than its region: its width counts as 16, not 6.
constexpr std::string_view Menu = R"(<?xml version="1.0" encoding="UTF-8"?>
<TextureAtlas imagePath="menuui.png">
    <SubTexture name="spark_2" x="0" y="0" width="2" height="8"/>
    <SubTexture name="spark_0" x="2" y="0" width="10" height="8"/>
    <SubTexture name="ok" x="20" y="4" width="6" height="12" frameX="-2" frameY="-1" frameWidth="16" frameHeight="9" rotated="true"/>
</TextureAtlas>)";

// TempFolder is the first base, so the folder is there before the loop and is removed after it.
class AssetManagerTest : protected TempFolder, public LoopTest {
protected:
    // Pictures are told apart by their widths here.
    Path picture(const Path& name, int width) const { return write(name, encodePng(Bitmap(width, 16, 0xFF804020))); }
    // 0 stands for a missing name; none of the pictures here is that narrow.
    double widthOf(std::string_view name) const { return assets.getTexture(name) ? assets.getTexture(name)->width() : 0; }
    static std::vector<double> widths(const std::vector<Texture>& textures)
    {
        std::vector<double> list;
        for (const auto& texture : textures) list.push_back(texture->width());
        return list;
    }

    // Leaves the run pending. The callback writes into the caller's list, which must live until
    // the run has ended.
    void start(const Path& name, std::vector<double>& ratios)
    {
        assets.enqueue(path / name);
        assets.loadQueue({this, [&](double ratio) { ratios.push_back(ratio); }});
    }
    std::vector<double> load(const Path& name)
    {
        std::vector<double> ratios;
        start(name, ratios);
        // Not even a short run may report from within loadQueue(); the reports come with the steps
        // that follow.
        EXPECT_THAT(ratios, ElementsAre());
        step(2);
        return ratios;
    }
    void writeMenu() const
    {
        // PNG data under another extension, which must load all the same. At 32 by 16 it just
        // holds "ok", which reaches down to 4 + 12 = 16.
        picture("menu/menuui.atf", 32);
        write("menu/menuui.xml", Menu);
    }

    AssetManager assets;
};

TEST_F(AssetManagerTest, RegistersEveryKindBelowAFolderByName)
{
    writeMenu();
    picture("menu/deep/spark_1.PNG", 7);
    write("menu/credits.xml", "<people/>");
    // The s suffix keeps the zero bytes; read as a plain C string the header would end at the
    // first of them.
    write("menu/click.wav", "RIFF\x24\x08\0\0WAVEfmt \x10\0\0\0\1\0\1\0\x40\x1f\0\0\x80\x3e\0\0\2\0\x10\0data\0\x08\0\0"s + Bytes(2048, 0));
    write("menu/notes.txt", "of no known kind");
    // Six files but five reports: the one of no known kind is not counted.
    EXPECT_THAT(load("menu"), ElementsAre(0.2, 0.4, 0.6, 0.8, 1));

    // In order of name, with the single picture spark_1 between two that come from the sheet.
    EXPECT_THAT(widths(assets.getTextures("spark_")), ElementsAre(10, 7, 2));
    EXPECT_EQ(assets.getXml("credits"), "<people/>");
    EXPECT_TRUE(assets.playSound("click"));
    // A prefix is no name for getTexture(), and an XML file without an atlas gives no atlas.
    EXPECT_FALSE(assets.playSound("absent") || assets.getTexture("spark") || assets.getTextureAtlas("credits"));

    const auto atlas = assets.getTextureAtlas("menuui");
    ASSERT_TRUE(atlas);
    EXPECT_THAT(widths(atlas->getTextures("spark_")), ElementsAre(10, 2));
    const Texture ok = assets.getTexture("ok");
    ASSERT_EQ(ok, atlas->getTexture("ok"));
    EXPECT_EQ(ok->region, (Rect{20, 4, 6, 12}));
    EXPECT_EQ(ok->frame, (Rect{-2, -1, 16, 9}));
    EXPECT_TRUE(ok->rotated);
}

TEST_F(AssetManagerTest, RunsOverlapAndEachReportsOnItsOwnFiles)
{
    writeMenu();
    picture("single.png", 3);
    std::vector<double> menu, single, nothing;
    start("menu", menu);
    // A path that does not exist still ends its run with a 1, so a caller waiting for the end is
    // not left hanging.
    start("absent", nothing);
    start("single.png", single);
    step(2);
    EXPECT_THAT(menu, ElementsAre(0.5, 1));
    EXPECT_THAT(single, ElementsAre(1));
    EXPECT_THAT(nothing, ElementsAre(1));
}

TEST_F(AssetManagerTest, ALaterNameReplacesAnEarlier)
{
    // Queued first but far larger, so it may well be decoded last. The order of queueing has to
    // decide, not that of finishing.
    assets.enqueue(picture("slow/ok.png", 8000));
    picture("quick/ok.png", 3);
    load("quick");
    EXPECT_EQ(widthOf("ok"), 3);

    writeMenu();
    load("menu");
    // The sheet's "ok" takes the name from the single picture; 16 is its frame width.
    EXPECT_EQ(widthOf("ok"), 16);

    picture("shop/shopui.png", 32);
    write("shop/shopui.xml", R"(<TextureAtlas><SubTexture name="ok" width="5" height="5"/></TextureAtlas>)");
    load("shop");
    EXPECT_THAT(widths(assets.getTextures("ok")), ElementsAre(5));
    load("menu");
    EXPECT_EQ(widthOf("ok"), 16);
    // Brings the shop's "ok" back to light. The menu was loaded twice, and neither load may leave
    // its 16 behind.
    assets.removeTextureAtlas("menuui");
    EXPECT_EQ(widthOf("ok"), 5);

    picture("patch/menuui.png", 32);
    write("patch/menuui.xml", R"(<TextureAtlas><SubTexture name="ok" width="9" height="9"/></TextureAtlas>)");
    // Both folders bring a sheet called menuui into the same run, and the one queued later wins.
    assets.enqueue(path / "menu");
    load("patch");
    EXPECT_EQ(widthOf("ok"), 9);
}

TEST_F(AssetManagerTest, ARemovedSheetLastsAsLongAsSomethingShowsIt)
{
    writeMenu();
    load("menu");
    Texture shown = assets.getTexture("ok");
    // Watches the sheet without keeping it; after the removal the texture in shown is its last
    // holder.
    const std::weak_ptr<Surface> sheet = shown->surface;
    assets.removeTextureAtlas("menuui");
    EXPECT_FALSE(assets.getTexture("ok") || sheet.expired());
    shown = nullptr;
    EXPECT_TRUE(sheet.expired());
}

TEST_F(AssetManagerTest, ARunOutlivesItsCallerButNotAPurgeOrItsManager)
{
    writeMenu();
    Owner page;
    assets.enqueue(path);
    // The page ends before the loop steps, so the callback must stay silent while the loading
    // itself goes on.
    assets.loadQueue({&page, [] { ADD_FAILURE(); }});
    page.end();
    step();
    EXPECT_TRUE(assets.getTexture("ok"));

    std::vector<double> ratios;
    start("menu", ratios);
    // Purged halfway, the run still counts to 1 for its caller but registers nothing more.
    assets.purge();
    step();
    EXPECT_THAT(ratios, ElementsAre(0.5, 1));
    EXPECT_THAT(assets.getTextures(""), ElementsAre());

    auto brief = make<AssetManager>();
    brief->enqueue(path);
    brief->loadQueue({this, [&](double ratio) {
                          EXPECT_EQ(ratio, 0.5);
                          // Destroys the manager from inside its own callback. A second report
                          // would carry 1 and fail the check above.
                          brief = nullptr;
                      }});
    step();
}

TEST_F(AssetManagerTest, ADamagedFileIsOneLineAndTheRunGoesOn)
{
    picture("bad/good.png", 4);
    write("bad/cut.png", readFile(path / "bad/good.png")->substr(0, 40));
    write("bad/noise.ogg", "noise");
    write("bad/half.xml", Menu.substr(0, 150));
    write("bad/lonely.xml", "<TextureAtlas/>");
    picture("bad/menuui.atf", 20); // too narrow for "ok"
    write("bad/menuui.xml", Menu);

    const LogCapture log;
    EXPECT_EQ(load("bad").back(), 1);
    for (const char* name : {"cut.png", "noise.ogg", "half.xml", "lonely.xml", "menuui.png"}) EXPECT_EQ(log.count(name), 1) << name;
    // Only "ok" is dropped from the narrow sheet: it reaches to 26, while the sparks end at 12 and
    // fit into 20.
    EXPECT_THAT(widths(assets.getTextures("")), ElementsAre(4, 10, 2));
}

TEST_F(AssetManagerTest, NoDescriptionReachesBeyondItsSheet)
{
    const Texture sheet = makeTexture(Bitmap(32, 16));
    const auto check = [&](const Bytes& xml) {
        const TextureAtlas atlas(sheet, readAtlasDescription(xml).value_or(AtlasDescription{}));
        for (const auto& texture : atlas.getTextures("")) {
            // A region equal to its own intersection with the sheet lies wholly inside it. Where
            // the text cannot be read, an empty description takes its place and there is nothing
            // to check.
            EXPECT_EQ(texture->region.intersected(sheet->region), texture->region);
            EXPECT_TRUE(texture->width() > 0 && texture->width() <= Bitmap::MaxSide);
        }
    };
    fuzz(Bytes(Menu), check, 1000);

    const LogCapture quiet;
    // The quotes belong to the pattern, so "2" hits an x and a width but leaves the 2 in "-2" and
    // "spark_2" alone.
    for (const char* number : {"\"2\"", "\"16\""})
        for (const char* bad : {"\"-1\"", "\"1e300\"", "\"many\""}) check(replaceAll(Bytes(Menu), number, bad));
}
