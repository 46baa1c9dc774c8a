/*
 * Packs pictures into pages by a binary tree of free areas. A call to draw joins the callers
 * waiting for that name, and the first of them has the file decoded in the background; drawTexture
 * then finds room in the newest page's tree, writes the pixels and records page and area under the
 * name. Lookups read only these records, so a picture on an older page is still found after a new
 * page has begun.
 */
#include "game/resources/dynamictexturemanager.h"
#include "engine/system/lifecycle.h"
#include "game/resources/assetcache.h"
#include "game/resources/resourcemanager.h"

using engine::Bitmap;

// An area of a page: free, filled by one picture, or split in two.
struct DynamicTextureManager::Node {
    Rect area;
    std::unique_ptr<Node> left{}, right{};
    bool filled = false;

    // Gives the area that was taken, or nothing if no free leaf is large enough. A leaf that is
    // too large is split until one piece fits exactly. A 100 x 50 picture asks for 102 x 52 with
    // its margin: an empty 2048 x 2048 page is first cut into a strip 52 high and the rest, then
    // the strip is cut at width 102, and that piece is filled.
    std::optional<Rect> insert(double width, double height)
    {
        // Both children are made together, so testing one is enough. A split node holds no picture
        // itself.
        if (left) {
            const auto place = left->insert(width, height);
            return place ? place : right->insert(width, height);
        }
        const double spareWidth = area.width - width, spareHeight = area.height - height;
        if (filled || spareWidth < 0 || spareHeight < 0) return {};
        if (spareWidth == 0 && spareHeight == 0) {
            filled = true;
            return area;
        }
        // The cut leaves the larger remainder in one piece.
        if (spareWidth > spareHeight)
            split({area.x, area.y, width, area.height}, {area.x + width, area.y, spareWidth, area.height});
        else
            split({area.x, area.y, area.width, height}, {area.x, area.y + height, area.width, spareHeight});
        return left->insert(width, height);
    }

    void split(Rect first, Rect second)
    {
        left = std::make_unique<Node>(first);
        right = std::make_unique<Node>(second);
    }
};

DynamicTextureManager::DynamicTextureManager(std::string folder, int pageWidth, int pageHeight)
    : folder_(std::move(folder)), pageWidth_(pageWidth), pageHeight_(pageHeight)
{
    engine::Lifecycle::getInstance().contextCreated.on(this, [this] {
        if (!places_.empty()) context_restore.emit();
    });
}

DynamicTextureManager::~DynamicTextureManager() = default;

void DynamicTextureManager::draw(const std::string& name, Callback<> done)
{
    if (contain(name)) return engine::later(done);
    auto& waiting = loading_[name];
    waiting.push_back(std::move(done));
    if (waiting.size() > 1) return;

    // The file may be a localized one, but the picture is recorded under the bare name, so callers
    // need not know which language was found.
    const engine::Path file = AssetCache::pathOf(AssetCache::localizedPicture(folder_ + name));
    const auto decode = [file] { return engine::decodePicture(engine::readFile(file).value_or("")); };
    const auto pack = [this, name, file](std::optional<Bitmap> bitmap) {
        // Without a bitmap, dropDamaged returns true for a downloaded file that is there, and has
        // logged it itself. False leaves the file to be reported here as missing.
        if (bitmap ? !drawTexture(name, *bitmap) : !resources().dropDamaged(file))
            logWarning("DynamicTextureManager", file.native(), bitmap ? " is too large" : " is missing");
        // The entry leaves the map before the calls, so a callback that asks for a failed name
        // again starts a new load instead of joining this finished one.
        const auto answered = loading_.extract(name); // any of them may end this manager
        for (const auto& next : answered.mapped()) next();
    };
    engine::inBackground(decode, Callback<std::optional<Bitmap>>(this, pack));
}

bool DynamicTextureManager::drawTexture(const std::string& key, const Bitmap& bitmap)
{
    const int width = bitmap.width + Margin, height = bitmap.height + Margin;
    // Checked before a page is added: whatever passes is sure to fit an empty page, which is why
    // the second insert needs no test.
    if (width > pageWidth_ || height > pageHeight_) return false;

    auto area = root_ ? root_->insert(width, height) : std::nullopt;
    if (!area) {
        addPage();
        area = root_->insert(width, height);
    }
    page_->write(bitmap, int(area->x), int(area->y));
    // A key that is packed again points to its new place, while its old area stays taken.
    places_[key] = {page_->texture(), *area};
    return true;
}

void DynamicTextureManager::addPage()
{
    // The old tree goes with its page, so room still free there is given up. The old texture lives
    // on in places_.
    page_.emplace(pageWidth_, pageHeight_);
    root_ = std::make_unique<Node>(Rect{0, 0, double(pageWidth_), double(pageHeight_)});
}

engine::Texture DynamicTextureManager::getTexture(const std::string& key) const { return contain(key) ? places_.at(key).page : nullptr; }

std::optional<Rect> DynamicTextureManager::getTextureRect(const std::string& key) const
{
    return contain(key) ? std::optional(places_.at(key).area) : std::nullopt;
}

engine::Texture DynamicTextureManager::picture(const std::string& key) const
{
    return engine::subTexture(getTexture(key), getTextureRect(key).value_or(Rect{}));
}
