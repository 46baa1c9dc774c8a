/*
 * Runs the whole game on a chapter written into the asset cache under the first chapter's file
 * names. A test calls begin, which installs sheets, rules, dialogue and two scenes and then enters
 * the chapter; install alone stops before entering, so that a test can still change a file. The
 * files are assembled here byte by byte or zipped from JSON, and store puts them where the game
 * reads them. Once the chapter is open, controller and state reach into the running game.
 */
#pragma once
#include "game/chapter/investigationcontroller.h"
#include "game/chapter/storymodescene.h"
#include "game/resources/assetcache.h"
#include "game/shell/scenemanager.h"
#include "tests/chapter/rulefile.h"
#include "tests/support/guide.h"
#include "tests/support/playtest.h"
#include <zip.h>

// The whole game, in which a small chapter that only tests have stands in for the first: a hall and a yard with the same row of things.
// Each test brings its rules.
class TestChapter : public PlayTest {
protected:
    static constexpr auto RuleFile = "data/A01A000.ied", DialogueFile = "data/script/script_a01a000_en.zkd", YardFile = "scene/yard.skel";

    TestChapter() { play("server cash 100\nserver tickets 5"); }

    // From the home page, with these rules after the one that opens the case in the hall.
    void install(std::vector<std::string> rules, const std::string& opening = "2!hall 0!hello")
    {
        // Brings the game up only if it is not running yet; a running one stays on the page where
        // it is.
        if (!game.running()) play("home");
        installSheet("Scene", {"hall,A01A000,7:Hall,yard,2", "yard,A01A000,7:Yard,hall,3"});
        installSheet("Object",
                     {"pip,A01,A00,6:1", "door,A01,A00,6:1", "chest,A01,A00,6:1", "well,A01,A00,6:9", "ghost,A01,A00,8:2", "K01,K,1"});
        installSheet("Chapter_Stat", {"A01A000,5:S,1", "A01A000,5:C,5000", "A01A000,5:H,7"});
        installSheet("Mission", {"find,5:0,0", "hurry,5:1,1"});
        installSheet("Mission_Script", {"0,Find the key", "1,Hurry up"});
        installSheet("Ment", {"dusk,5:At dusk", "cold,5:A cold draught"});
        installSheet("monologue", {"thought,5:I wonder"});
        installSheet("Popup", {"map,5:1", "note,5:2,500,400", "CLEAR,5:3", "FAIL,5:4"});
        installSheet("Inventory_Mix", {"flint,tinder,fire"});

        // Put in front of the test's own rules. With the default opening it becomes four lines in
        // the file: 0#5! > 2!hall 0!hello, then 2#0!5! for the condition, then 1#0!2!hall and
        // 1#0!0!hello for the cues.
        rules.insert(rules.begin(), "5! > " + opening);
        store(RuleFile, ruleFile(rules));
        store(DialogueFile,
              dialogue({{"hello", "", "Hello"},
                        {"one", "", "First words"},
                        {"two", "", "Second words"},
                        {"lead", "who", "Tell me"},
                        {"who", "", "Who was it?#Pip#pip#Nobody#nobody"},
                        {"quick", "t", "The tide!#Jump#jump#1000#late"}}));
        store("scene/hall.skel", scene());
        store(YardFile, scene());
    }

    void begin(const std::vector<std::string>& rules, const std::string& opening = "2!hall 0!hello")
    {
        install(rules, opening);
        // Comes after install because the chapter has to find the stored files when it opens.
        play("chapter A01A000\nread");
    }

    // The content's files are links, which must not be written through.
    static void store(const std::string& name, const Bytes& bytes)
    {
        AssetCache::remove(name);
        engine::writeFile(AssetCache::pathOf(name), bytes);
    }
    static Bytes stored(const std::string& name) { return engine::readFile(AssetCache::pathOf(name)).value(); }

    static InvestigationController& controller()
    {
        // Throws if the current scene is not the story mode, so this is only for use once the
        // chapter has been entered.
        return *dynamic_cast<StoryModeScene&>(*SceneManager::getInstance().getCurrentScene()).controller();
    }
    // A reference into the live engine: what a test changes here, the running game sees.
    static RuleState& state() { return controller().engine().state; }

private:
    // Each line is its code, its link and its words.
    static Bytes dialogue(const std::vector<std::array<std::string, 3>>& lines)
    {
        constexpr size_t Columns = 9;
        // One sheet named lines, then its numbers of rows and columns. The extra row is a heading
        // of nine empty cells, each only a count of zero in two bytes, hence 18 zero bytes. The
        // six lines of install therefore give a count of seven rows.
        Bytes file = countOf(1) + textOf("lines") + countOf(lines.size() + 1) + countOf(Columns) + Bytes(2 * Columns, '\0');
        for (int number = 0; const auto& [code, link, words] : lines)
            for (const std::string& cell : std::array<std::string, Columns>{concat(++number), code, "", "", "", link, "", "M", words})
                file += textOf(cell);
        return file;
    }

    Bytes scene() const
    {
        const Json idle = Json::array({{{"name", "idle"}}}), square = Json::array({{{"image", "square"}}});
        const auto armature = [&](const char* name, const Json& bones) {
            return Json{{"name", name}, {"bones", bones}, {"animations", idle}};
        };
        Json things = Json::array();
        // x grows before it is used, so pip stands at 320, the door at 440 and K01 last at 920.
        // With a picture 80 wide, that leaves 40 between neighbours.
        for (int x = 200; const char* name : {"pip", "door", "chest", "well", "ghost", "K01"})
            things.push_back({{"name", name}, {"x", x += 120}, {"y", 300}, {"slot", Json::array({{{"armature", "thing"}}})}});
        const Json armatures = Json::array({
            armature("thing", Json::array({{{"name", "body"}, {"slot", square}}})),
            armature("sceneBg", Json::array({{{"name", "sceneImg"}, {"scaleX", 16}, {"scaleY", 9}, {"alpha", 0.3}, {"slot", square}}})),
            armature("scene", things),
        });

        const std::map<std::string, Bytes> entries{{"skeleton.json", Json{{"frameRate", 30}, {"armatures", armatures}}.dump()},
                                                   {"atlas.json", R"({"pictures": [{"name": "square", "width": 80, "height": 80}]})"},
                                                   {"atlas.png", engine::encodePng(engine::Bitmap(80, 80, 0xFF804020))}};
        zip_t* zip = zip_open((folder_ / "scene.skel").c_str(), ZIP_CREATE | ZIP_TRUNCATE, nullptr);
        // The archive only refers to the bytes in entries until zip_close writes them, so the map
        // has to outlive that call.
        for (const auto& [name, bytes] : entries) zip_file_add(zip, name.c_str(), zip_source_buffer(zip, bytes.data(), bytes.size(), 0), 0);
        zip_close(zip);
        return engine::readFile(folder_ / "scene.skel").value();
    }

    TempFolder folder_;
};
