/*
 * Reads the build's settings at the first call of Current and hands out the same object from then
 * on. Attributes that are absent leave the defaults of GameConfig as they are.
 */
#include "core/settings/GameConfig.h"

#include <optional>

#include "core/settings/Settings.h"
#include "core/util/ConvertEx.h"
#include "engine/base/Xml.h"
#include "engine/scene/App.h"

namespace {

PerApp<std::optional<GameConfig>> current;

// Without the attribute the version stays as it was passed in, here 1.0.0.0.
void ReadVersion(const XmlNode& shipped, std::string_view attribute, std::array<uint16_t, 4>& version) {
  if (const std::string* text = shipped.Find(attribute)) version = G::Util::ConvertEx::ToVersion(*text);
}

GameConfig Load() {
  const XmlNode shipped = Settings::Section("GameConfig");
  GameConfig config;
  ReadVersion(shipped, "protocolVersion", config.protocolVersion);
  ReadVersion(shipped, "clientVersion", config.clientVersion);
  config.buildType = shipped.Get("buildType", config.buildType);
  config.resourcesMode = shipped.Get("resourcesMode", config.resourcesMode);
  config.buildNum = shipped.Get("buildNum", config.buildNum);
  config.storeVersion = shipped.Get("storeVersion", config.storeVersion);
  config.obbCheck = shipped.Get("obbCheck", config.obbCheck);
  config.buildDate = shipped.Get("buildDate", config.buildDate);
  return config;
}

}  // namespace

// Gives a reference to the kept object, so a change made through it is seen by later callers in
// the same App.
GameConfig& GameConfig::Current() {
  std::optional<GameConfig>& config = *current;
  // If Load throws, nothing is kept and the next call reads again.
  if (!config) config = Load();
  return *config;
}
