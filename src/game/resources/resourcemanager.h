#pragma once
#include "engine/assets/assetmanager.h"
#include "game/base/prelude.h"

// The textures and sounds of the screens, loaded and released by groups. What is missing is skipped: every load ends with `done`,
// never before the asking call has returned. Whoever still draws a released texture keeps it.
class ResourceManager : public Service<ResourceManager> {
public:
    using Texture = engine::Texture;
    using Progress = Callback<double>; // the share that is loaded, while it is below 1

    ResourceManager();

    // Where every downloaded file ends that will not decode: it goes, so that the next download fetches it again, and the player is
    // told, once for all that are found together. False for a file that is not there, or not a downloaded one.
    bool dropDamaged(const engine::Path&);
    // Until the player has read that. What has been loading is then not complete: it must not open, and `damageTold` leads away from it.
    bool foundDamage() const { return foundDamage_; }
    Signal<> damageTold;

    engine::AssetManager assets; // one name space for all groups but these two:
    engine::AssetManager recall, bonusGame;

    // Installed with the program.
    void loadCommon(Callback<> done, Progress = {}); // with the loading group
    void loadLoading(Callback<> done, Progress = {});
    void removeLoadingResource(); // with the terms

    // All that the menu needs, and every sound. It stays.
    void loadMenu(Callback<> done, Progress = {});

    void loadTerms(Callback<> done, Progress = {});
    void removeTermsResource();
    void loadStoryMap(Callback<> done, Progress = {}); // loads nothing while it is there
    void removeStoryMap();
    void loadTutorialResource(Callback<> done, Progress = {});
    void removeTutorialResource();
    void loadMaking(Callback<> done, Progress = {});
    void removeMaking();
    void loadRewardResource(Callback<> done, Progress = {});
    void removeRewardResource();

    void loadInvestigation(Callback<> done, Progress = {});
    void loadToolsResource(const std::string& chapterCode, Callback<> done, Progress = {}); // the code without its level
    void removeInvestigation();                                                             // with the tools loaded last
    void loadRecall(Callback<> done, Progress = {});
    void removeRecall();

    void loadPvPTexture(Callback<> done, Progress = {});
    void removePvPTexture();
    void initPvpBg(Callback<> done);
    void loadBonusGame(int bonusGameType, Callback<> done);
    void removeBonusGame();

    static constexpr int BG_MENU = 0, BG_BONUS = 1, BG_CHAPTER01 = 2;
    Texture getBackground(int type) const;
    Texture getPvpBackground(int type) const; // 0 or 1, after `initPvpBg`
    Texture getLoginMainTitle() const;        // in the player's language

    // A card's big picture, fetched when it is first asked for; none if there is no such picture.
    void getCharTexutre(const std::string& name, Callback<Texture> done);
    void getKeycutTexutre(const std::string& name, Callback<Texture> done);

private:
    using Paths = std::vector<engine::Path>;

    void load(engine::AssetManager&, const Paths&, Callback<> done, Progress = {});
    void loadSettled(engine::AssetManager&, const Paths&, Callback<> done, Progress = {});
    void loadBigPicture(const std::string& folder, const std::string& name, Callback<Texture> done);
    void removeAtlases(const std::string& stem, int count);

    std::string toolsCode_;
    bool foundDamage_ = false;
};

inline ResourceManager& resources() { return ResourceManager::getInstance(); }
