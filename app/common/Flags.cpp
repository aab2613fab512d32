#include "app/common/Flags.h"

#include "app/global/AccountRegion.h"
#include "core/CountriesFlags.h"
#include "core/settings/ResourceManager.h"
#include "engine/paint/Picture.h"

namespace CountriesFlags {

Ref<Picture> LoadFlagTexture(std::string_view code) {
  return countryCodes_NamesMapping().Contains(std::string(code)) ? LoadFlag(code) : nullptr;
}

Ref<Picture> LoadFlag(std::string_view code) {
  if (code == "TW" && AccountRegion::Current().IsChineseIp) code = "TW2";
  // The code comes from a server, and need not be a country's.
  const std::string path = "Texture/WorldFlags/" + std::string(code);
  return Picture::Named(path) ? ResourceManager::LoadResource<Picture>(path) : nullptr;
}

}  // namespace CountriesFlags
