/*
 * Loads and releases the game's groups of textures and sounds, scene by scene. Most go into the
 * shared manager, while recall scenes and bonus games have managers of their own. The load methods
 * build a list of paths and pass it to load, directly or through loadSettled, which adds a short
 * pause before the answer. Removal goes mostly by the names of single textures and atlases, so it
 * has to match what the groups contain. Damage reported by the managers or by the guide ends in
 * dropDamaged.
 */
#include "game/resources/resourcemanager.h"
#include "game/base/constants.h"
#include "game/base/dialogs.h"
#include "game/base/gameinfo.h"
#include "game/guide/guidemanager.h"
#include "game/guide/texts.h"
#include "game/resources/assetcache.h"

using AssetCache::pathOf;
using engine::AssetManager, engine::Path, engine::Texture;

namespace {

constexpr EmbedText DataIsDamaged{22};
const std::string TextureFolder = "textures/1x/";
constexpr double SettleSeconds = 0.15;

// The position in these lists is the type that getBackground and getPvpBackground take: 0 is
// "menu_bg" in both. A new order would change the pictures shown.
const std::vector<std::string> Backgrounds = {"menu_bg", "bonusmode_bg", "chapter_bg01"}, PvpBackgrounds = {"menu_bg", "pvpBg2"};

// The tutorial group is loaded by one path but removed by these names, so a picture added to the
// group must be added here too, or it stays in memory. The same holds for the lists of the
// investigation and recall groups.
constexpr const char* TutorialTextures[] = {"tuto_dot",  "tuto_hole",     "tuto_line1",      "tuto_line2",
                                            "tuto_tail", "tuto_txtboxbg", "tutorial_txt_box"};
constexpr const char* InvestigationTextures[] = {
    "A01A0001", "A01A0002", "A01A0003", "A01A0004",         "A01A0005", "A01A0101",          "A01A0102",
    "A01A0301", "A01A0302", "A02A0001", "A02A0101",         "A04A0001", "A05A0001",          "A08A0001",
    "A08A0002", "A08A0003", "A09A0001", "A09A0002",         "A09A0003", "A09A0004",          "A09A0005",
    "A09A0006", "A12A0001", "A12A0002", "bg_monologue_img", "bg_move",  "img_status_action", "img_status_action_b"};
constexpr const char* RecallTextures[] = {
    "bg_line_1",     "bg_line_2",        "btn_close",      "btn_finish",         "recall_bg1",        "recall_bg2",
    "recall_bg3",    "time_control_box", "time_gauge_bar", "time_gauge_control", "txt_box_1_bottom",  "txt_box_1_middle",
    "txt_box_1_top", "txt_box_2",        "txt_finish",     "txt_recollectend",   "txt_recollectmode",
};
constexpr int RecallSpeakers = 10;

// Leads to the downloaded files, while installedGroup leads to those that came with the
// application and are there before any download.
Path group(const std::string& name) { return pathOf(TextureFolder + name); }
Path installedGroup(const std::string& name) { return engine::Files::getInstance().application / "assets" / TextureFolder / name; }

std::vector<Path> backgroundFiles(const std::vector<std::string>& names)
{
    std::vector<Path> files;
    for (const std::string& name : names) files.push_back(group("bg/" + name + ".png"));
    return files;
}

Texture nth(const AssetManager& assets, const std::vector<std::string>& names, int index)
{
    // The cast turns a negative index into a huge one, so this single comparison refuses both
    // ends.
    return size_t(index) < names.size() ? assets.getTexture(names[index]) : nullptr;
}

// An atlas with words in it: the player's language if both of its files are there, else English.
std::string localizedAtlas(const std::string& stem)
{
    const std::string own = stem + gameInfo().language;
    return engine::fileExists(group(own + ".atf")) && engine::fileExists(group(own + ".xml")) ? own : stem + "en";
}

std::string termsAtlas() { return localizedAtlas("terms/termsAll_"); }

} // namespace

ResourceManager::ResourceManager()
{
    for (AssetManager* manager : {&assets, &recall, &bonusGame}) manager->damaged.on(this, &ResourceManager::dropDamaged);
    GuideManager::getInstance().damaged.on(this, &ResourceManager::dropDamaged);
}

// Deletes a damaged file and returns true only if it was there and lies among the downloaded
// files. Installed files are left alone, and the caller gets false, as for a missing file.
bool ResourceManager::dropDamaged(const Path& file)
{
    // A file outside the folder gets a relative name that leads upwards with "..", which
    // resolveName refuses.
    const Path name = file.lexically_relative(AssetCache::folder());
    if (!engine::resolveName(AssetCache::folder(), name.native()) || !engine::fileExists(file)) return false;
    logWarning("ResourceManager", name.native(), " is damaged, and will be fetched again");
    engine::removeFile(file);
    const auto told = [this] {
        // Cleared before the signal, so damage found by whatever the listeners start can open a
        // new warning.
        foundDamage_ = false;
        damageTold.emit();
    };
    // Only the first damaged file opens the warning. Others found before it is answered are
    // deleted and logged without a second dialog.
    if (!std::exchange(foundDamage_, true)) dialogs().warning(DataIsDamaged(), {this, told});
    return true;
}

void ResourceManager::load(AssetManager& into, const Paths& paths, Callback<> done, Progress progress)
{
    for (const Path& path : paths) into.enqueue(path);
    // The final ratio of 1 goes to done instead of progress, so a gauge is never sent the full
    // value.
    into.loadQueue({this, [done, progress](double ratio) { ratio < 1 ? progress(ratio) : done(); }});
}

// Leaves the screen a moment between the last texture and whatever is built from them.
void ResourceManager::loadSettled(AssetManager& into, const Paths& paths, Callback<> done, Progress progress)
{
    load(into, paths, {this, [done] { engine::after(SettleSeconds, done); }}, progress);
}

void ResourceManager::removeAtlases(const std::string& stem, int count)
{
    // Atlases are numbered from 0: "loading" with a count of 3 removes loading0, loading1 and
    // loading2.
    for (int i = 0; i < count; ++i) assets.removeTextureAtlas(concat(stem, i));
}

void ResourceManager::loadCommon(Callback<> done, Progress progress)
{
    const std::string os = getOS();
    load(assets, {os.empty() ? Path() : installedGroup("common/" + os), installedGroup("loading")}, done, progress);
}

void ResourceManager::loadLoading(Callback<> done, Progress progress) { loadSettled(assets, {installedGroup("loading")}, done, progress); }

void ResourceManager::removeLoadingResource()
{
    // The terms atlas is released together with the loading screen, so anything that still needs
    // it has to load it again.
    removeTermsResource();
    removeAtlases("loading", 3);
}

void ResourceManager::loadMenu(Callback<> done, Progress progress)
{
    // The text atlas is listed by its two files and not by its folder, so that only one language
    // is loaded.
    const std::string text = localizedAtlas("text/text_");
    const Paths bulk = {pathOf("audio/bgm"),  pathOf("audio/effect"), group("menu"),       group("storyMap"), group(text + ".atf"),
                        group(text + ".xml"), group("itemui"),        group("skillIcons"), group("effect"),   group("reward")};

    // One step after the other, chained from the last to the first; only the bulk moves the gauge.
    Callback<> steps{this, [=, this] { loadSettled(assets, bulk, done, progress); }};
    // Each round puts its step in front of the chain built so far, so the list reads backwards:
    // characters load first, then the backgrounds, then "keycut", and the bulk last. Each of the
    // four waits out its own pause, 0.6 seconds together. The callbacks hold copies of the paths,
    // as they run after this method has returned.
    for (const Paths& step : {Paths{group("keycut")}, backgroundFiles(Backgrounds), Paths{group("char")}})
        steps = {this, [this, step, next = steps] { loadSettled(assets, step, next); }};
    steps();
}

void ResourceManager::loadTerms(Callback<> done, Progress progress)
{
    const std::string terms = termsAtlas();
    loadSettled(assets, {group(terms + ".atf"), group(terms + ".xml")}, done, progress);
}

// Atlases are known by their bare file name, so "terms/termsAll_en" is removed as "termsAll_en".
// The name is worked out anew from the current language, which must still be the one that the
// atlas was loaded for.
void ResourceManager::removeTermsResource() { assets.removeTextureAtlas(Path(termsAtlas()).filename()); }

void ResourceManager::loadStoryMap(Callback<> done, Progress progress)
{
    // The first atlas stands for the whole group. loadMenu loads the same group, so after it this
    // answers without reading anything, yet still later, as a real load would.
    if (assets.getTextureAtlas("storyMap_UI0")) return engine::later(done);
    loadSettled(assets, {group("storyMap")}, done, progress);
}

void ResourceManager::removeStoryMap() { removeAtlases("storyMap_UI", 3); }

void ResourceManager::loadTutorialResource(Callback<> done, Progress progress) { loadSettled(assets, {group("tutorial")}, done, progress); }

void ResourceManager::removeTutorialResource()
{
    for (const char* name : TutorialTextures) assets.removeTexture(name);
}

void ResourceManager::loadMaking(Callback<> done, Progress progress) { loadSettled(assets, {group("making")}, done, progress); }
void ResourceManager::removeMaking() { removeAtlases("making", 9); }

void ResourceManager::loadRewardResource(Callback<> done, Progress progress) { loadSettled(assets, {group("reward")}, done, progress); }
void ResourceManager::removeRewardResource() { assets.removeTextureAtlas("reward"); }

void ResourceManager::loadInvestigation(Callback<> done, Progress progress) { load(assets, {group("investigation")}, done, progress); }

void ResourceManager::loadToolsResource(const std::string& chapterCode, Callback<> done, Progress progress)
{
    // Remembered for removeInvestigation, which is given no code. It holds one chapter only, so
    // the tools of one must be removed before those of another are loaded.
    toolsCode_ = chapterCode;
    loadSettled(assets, {group("tools/" + chapterCode)}, done, progress);
}

void ResourceManager::removeInvestigation()
{
    for (const char* name : InvestigationTextures) assets.removeTexture(name);
    // The chapter's tools consist of a single texture and an atlas: for the code "X" these are
    // "TOOL_X" and "X".
    assets.removeTexture("TOOL_" + toolsCode_);
    assets.removeTextureAtlas(toolsCode_);
    assets.removeTextureAtlas("investigationUi");
}

// Kept in a manager of its own, so removeRecall has to take the textures from there and not from
// assets.
void ResourceManager::loadRecall(Callback<> done, Progress progress) { load(recall, {group("recall")}, done, progress); }

void ResourceManager::removeRecall()
{
    for (const char* name : RecallTextures) recall.removeTexture(name);
    for (int i = 0; i < RecallSpeakers; ++i) recall.removeTexture(concat("cha_", i));
}

void ResourceManager::loadPvPTexture(Callback<> done, Progress progress) { loadSettled(assets, {group("pvp")}, done, progress); }
void ResourceManager::removePvPTexture() { removeAtlases("pvpui", 2); }

void ResourceManager::initPvpBg(Callback<> done)
{
    std::vector<std::string> absent = PvpBackgrounds;
    // Leaves only the backgrounds that are not loaded yet. "menu_bg" also belongs to the menu's
    // list, so after loadMenu it need not be read again.
    std::erase_if(absent, [this](const std::string& name) { return bool(assets.getTexture(name)); });
    load(assets, backgroundFiles(absent), done);
}

void ResourceManager::loadBonusGame(int bonusGameType, Callback<> done)
{
    using namespace BonusGameInfo;
    // The comparison relies on the order of the constants: the types from BG_RAMEN to BG_SCRAMBLE
    // must stay together. Any other type loads nothing but is still answered, and later.
    if (bonusGameType < BG_RAMEN || bonusGameType > BG_SCRAMBLE) return engine::later(done);
    const bool chase = bonusGameType == BG_CHASE_CHALS || bonusGameType == BG_CHASE_SIREN;
    // The two chase games share one set of pictures and the other types use the "ramen" set; the
    // "num" group is loaded for all of them.
    loadSettled(bonusGame, {group(chase ? "bonusgame/actionarrow" : "bonusgame/ramen"), group("bonusgame/num")}, done);
}

// Nothing else is loaded into this manager here, so it can be emptied whole, without a list of
// names and without touching the shared textures.
void ResourceManager::removeBonusGame() { bonusGame.purge(); }

Texture ResourceManager::getBackground(int type) const { return nth(assets, Backgrounds, type); }
Texture ResourceManager::getPvpBackground(int type) const { return nth(assets, PvpBackgrounds, type); }

Texture ResourceManager::getLoginMainTitle() const
{
    const std::string& language = gameInfo().language;
    if (const Texture own = assets.getTexture("login_main_title_" + language)) return own;
    // Japanese falls back to the English title, other languages to the one without a suffix.
    return assets.getTexture(language == "ja" ? "login_main_title_en" : "login_main_title");
}

void ResourceManager::getCharTexutre(const std::string& name, Callback<Texture> done) { loadBigPicture("char_big/", name, done); }
void ResourceManager::getKeycutTexutre(const std::string& name, Callback<Texture> done) { loadBigPicture("keycut_big/", name, done); }

void ResourceManager::loadBigPicture(const std::string& folder, const std::string& name, Callback<Texture> done)
{
    // Textures are found by bare name, without the folder, so a name has to be unique across both
    // folders and the other loaded textures. A picture that is already there is still answered
    // later, so callers see the same order either way.
    if (const Texture known = assets.getTexture(name)) return engine::answerLater(done, known);
    // The texture is looked up again once the load has ended, and done receives none if the load
    // did not bring it.
    loadSettled(assets, {group(folder + name + ".png")}, {this, [this, name, done] { done(assets.getTexture(name)); }});
}
