// Which build of the game this is: <GameConfig> of the shipped settings.
#pragma once

#include <array>
#include <cstdint>
#include <string>

#include "engine/base/Enum.h"

ENUM(BuildType, int32_t, Dev_S, Dev, QA, Real)
ENUM(ResourceMode, int32_t, Resources, AssetBundle)

struct GameConfig {
  // Read at its first use; each App has its own.
  static GameConfig& Current();

  std::array<uint16_t, 4> protocolVersion{1, 0, 0, 0};
  std::array<uint16_t, 4> clientVersion{1, 0, 0, 0};
  BuildType buildType = BuildType::Dev;
  ResourceMode resourcesMode = ResourceMode::Resources;
  int32_t buildNum = 0;
  std::string storeVersion;
  bool obbCheck = false;
  std::string buildDate;
};
