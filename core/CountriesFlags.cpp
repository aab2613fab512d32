#include "core/CountriesFlags.h"

#include "app/Global.h"
#include "app/ResourceManager.h"
#include "engine/paint/Picture.h"

namespace CountriesFlags {

const Map<std::string, std::string>& countryCodes_NamesMapping() {
  static const Map<std::string, std::string> names{
#define COUNTRY(code, name) {#code, " " name},
#include "core/Countries.inc"
#undef COUNTRY
  };
  return names;
}

Ref<Picture> LoadFlagTexture(std::string_view code) {
  return countryCodes_NamesMapping().Contains(std::string(code)) ? LoadFlag(code) : nullptr;
}

Ref<Picture> LoadFlag(std::string_view code) {
  if (code == "TW" && Global::Instance()->IsChineseIp) code = "TW2";
  return ResourceManager::LoadResource<Picture>("Texture/WorldFlags/" + std::string(code));
}

}  // namespace CountriesFlags
