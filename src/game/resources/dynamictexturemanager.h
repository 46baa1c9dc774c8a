#pragma once
#include "engine/graphics/texture.h"
#include "game/base/prelude.h"
#include <map>

// Packs downloaded pictures onto a few large pages while the game runs, each in the player's language where there is a choice.
// The pages keep their pixels through a loss of the GPU context, and live as long as anybody draws from them.
class DynamicTextureManager : public Owner {
public:
    static constexpr int Margin = 2; // transparent, to the right of each picture and below it

    // `folder` is among the downloaded files, with a closing slash.
    explicit DynamicTextureManager(std::string folder = "textures/1x/char_big/", int pageWidth = 2048, int pageHeight = 2048);
    ~DynamicTextureManager() override;

    Signal<> context_restore; // the GPU context was lost, and every picture packed so far can be drawn again

    // Loads "<name>.png" and packs it. Always answers, and always later: also if it is there already, missing or too large.
    void draw(const std::string& name, Callback<> done);
    bool drawTexture(const std::string& key, const engine::Bitmap&); // false if it is larger than a page

    bool contain(const std::string& key) const { return places_.contains(key); }
    engine::Texture getTexture(const std::string& key) const;         // the page that it is on, or none
    std::optional<Rect> getTextureRect(const std::string& key) const; // where on that page, with its margin
    engine::Texture picture(const std::string& key) const;            // that part of that page, or none

private:
    struct Node;
    struct Place {
        engine::Texture page;
        Rect area;
    };
    void addPage();

    const std::string folder_;
    const int pageWidth_, pageHeight_;
    std::optional<engine::RenderTexture> page_; // only the newest page takes pictures
    std::unique_ptr<Node> root_;
    std::map<std::string, Place> places_;
    std::map<std::string, std::vector<Callback<>>> loading_;
};
