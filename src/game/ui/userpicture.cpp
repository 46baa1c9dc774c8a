/*
 * Fetches a portrait, shrinks it in the background and puts it in place of the picture shown.
 * `load` starts the request, `decode` hands the bytes to `thumbnailOf`, and its result comes back
 * to `show` and `complete`. All callbacks hang on `loading_`, so renewing or ending that owner
 * drops a late answer.
 */
#include "game/ui/userpicture.h"
#include "engine/net/http.h"
#include "game/player/playerdatamanager.h"
#include "game/resources/pictures.h"

using engine::Bitmap;

namespace {

// 8 MiB, or 8388608 bytes.
constexpr size_t LargestFile = 8 << 20;

// Empty if the file is no picture.
Bitmap thumbnailOf(const Bytes& file)
{
    const auto picture = engine::decodePicture(file);
    if (!picture) return {};
    Bitmap small(UserPicture::Side, UserPicture::Side);
    small.draw(*picture, {0, 0, UserPicture::Side, UserPicture::Side});
    return small;
}

} // namespace

void UserPicture::initialize()
{
    if (!picture_) show(texture("menu_img_profile"));
}

void UserPicture::load(const std::string& url)
{
    // Comes before every early return, so even an empty address gives up the load under way.
    loading_.renew();
    if (ended()) return;
    if (url.empty() || url == shownUrl_) {
        shownUrl_ = url;
        initialize();
        return complete.emit();
    }
    engine::HttpRequest request;
    request.url = url;
    request.maxBytes = LargestFile;
    engine::Http::getInstance().send(request,
                                     {&loading_, [this, url](engine::HttpResponse& reply) { decode(url, std::move(reply.body)); }});
}

void UserPicture::decode(const std::string& url, Bytes file)
{
    const Callback<Bitmap> decoded{&loading_, [this, url](Bitmap small) {
                                       if (small.empty()) return logDebug("UserPicture", "userPicture image cannot load");
                                       // Set only once the picture has been decoded, so an address
                                       // that failed is fetched again when next asked for.
                                       shownUrl_ = url;
                                       show(engine::makeTexture(std::move(small)));
                                       complete.emit();
                                   }};
    // The work gets its own copy of the bytes and touches no member.
    engine::inBackground([file = std::move(file)] { return thumbnailOf(file); }, decoded);
}

void UserPicture::show(Texture texture)
{
    discard(picture_);
    picture_ = add(make<Image>(std::move(texture)));
}

Ref<Image> UserPicture::cloneImage() const { return picture_ ? make<Image>(picture_->texture) : nullptr; }

void UserPicture::remove()
{
    loading_.end();
    Container::remove();
}

Ref<UserPicture> playerPicture()
{
    Ref<UserPicture>& picture = player().userData.pic;
    if (!picture) {
        picture = make<UserPicture>();
        // Connected only on creation; doing so at each call would add a listener every time.
        picture->complete.on(picture.get(), [] { player().userData.update(); });
    }
    return picture;
}
