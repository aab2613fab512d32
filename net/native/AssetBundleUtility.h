// Where downloaded asset bundles are kept, and what the servers call this platform.
#pragma once

#include <string>

#include "engine/base/Ref.h"

struct AssetBundle;

namespace Vastel {

namespace AssetBundleUtility {

inline constexpr char AssetBundlesOutputPath[] = "AssetBundles";

inline std::string GetPlatformName() { return "Android"; }
// A folder of the LocalFiles, with its closing "/".
inline std::string GetAssetBundlesPath() { return AssetBundlesOutputPath + ("/" + GetPlatformName()) + "/"; }

}  // namespace AssetBundleUtility

struct LoadedAssetBundle {
  Ref<AssetBundle> m_AssetBundle;
  int m_ReferencedCount = 1;
};

}  // namespace Vastel
