/*
 * Gets pictures for callers that wait in a callback. RequsetEventImage leaves the work to the
 * dispatcher, while RequsetWebImage sends each outcome through one closure that fills the widget
 * first and calls back after it.
 */
#include "app/global/WebPictures.h"

#include "core/settings/ResourceManager.h"
#include "engine/paint/Picture.h"
#include "engine/transport/Network.h"
#include "engine/widgets/Texture.h"
#include "net/ThreadSafeDispatcher.h"

namespace {

constexpr char DefaultFace[] = "Texture/Face/char_default";
// In bytes: 4 × 1,048,576 = 4,194,304.
constexpr size_t LargestPictureFile = 4 << 20;

}  // namespace

void WebPictures::RequsetEventImage(const std::string& url, Action<Ref<Picture>> callback) {
  // Answered at once with no picture, and nothing is sent.
  if (url.empty()) return callback({});
  Vastel::ThreadSafeDispatcher::Instance()->LoadImageFromUrl(url, std::move(callback));
}

void WebPictures::RequsetWebImage(Ref<Picture> tex, const std::string& url, Ref<Texture> ui,
                                  Action<Ref<Picture>> callback) {
  auto show = [ui, callback = Pending(std::move(callback))](Ref<Picture> picture) {
    // Without a new picture the widget keeps the one it has, and the callback gets that. Without a
    // widget the callback gets the picture itself.
    if (picture && ui) ui->picture = picture;
    callback(ui ? ui->picture : picture);
  };
  if (tex) return show(tex);
  if (url.empty()) return show(ResourceManager::LoadResource<Picture>(DefaultFace));

  HttpRequest request = HttpRequest::Get(url);
  request.sizeLimit = LargestPictureFile;
  auto fetched = [show](const HttpResult& result) {
    if (!result.Succeeded()) return show({});
    std::optional<Image> image = Image::Decode(result.response.body);
    // A reply that arrived but cannot be decoded as an image gives the default face.
    show(image ? Picture::FromImage(std::move(*image)) : ResourceManager::LoadResource<Picture>(DefaultFace));
  };
  Network::Current().Send(std::move(request), {Nobody, fetched});
}
