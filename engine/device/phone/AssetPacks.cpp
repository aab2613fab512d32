/*
 * Hands out a request at once and then moves it forward by a callback that queues itself again
 * until the pack counts as arrived.
 */
#include "engine/device/phone/AssetPacks.h"

#include "engine/base/Assets.h"

namespace Phone {

Ref<PackRequest> AssetPacks::Retrieve(const std::string& pack) {
  Note("AssetPacks.Retrieve", {pack});
  Ref<PackRequest> request = New<PackRequest>();
  Later([=, this] { Advance(request, pack, 1); });
  return request;
}

// With `framesToArrive` at 3, progress goes 1/3, 2/3, then 1 with `done` set. After an error it
// stays where it was.
void AssetPacks::Advance(Ref<PackRequest> request, const std::string& pack, int frame) {
  if (frame < framesToArrive) {
    request->progress = float(frame) / framesToArrive;
    return Later([=, this] { Advance(request, pack, frame + 1); });
  }
  request->done = true;
  if (!Assets::PackExists(pack)) request->error = PackError::Unavailable;
  // An entry here overrides the check above, even with None, which lets a missing pack succeed.
  if (errors.contains(pack)) request->error = errors[pack];
  if (request->error == PackError::None) request->progress = 1;
}

}  // namespace Phone
