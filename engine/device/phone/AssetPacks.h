// The store's delivery of asset packs. Here they are part of the checkout, so they only seem to arrive.
#pragma once

#include <map>
#include <set>

#include "engine/base/Enum.h"
#include "engine/device/phone/Service.h"

namespace Phone {

ENUM(PackError, int32_t, None, Unavailable, Network, NoSpace)

struct PackRequest {
  bool done = false;
  float progress = 0;  // 0 to 1
  PackError error = PackError::None;
};

class AssetPacks : public Service<AssetPacks> {
 public:
  // Look at the request every frame. Once it is done without an error, Assets::InPack has the pack's things.
  Ref<PackRequest> Retrieve(const std::string& pack);

  // Downloaded bundles that the phone keeps: name and content hash.
  std::set<std::pair<std::string, std::string>> cached;

  // The stand-in.
  int framesToArrive = 1;
  std::map<std::string, PackError> errors;

 private:
  void Advance(Ref<PackRequest> request, const std::string& pack, int frame);
};

}  // namespace Phone
