/*
 * Finds packs and bundles by name, makes objects from layouts and loads scenes. Packs and bundles
 * lie in two maps of the singleton, and both are looked up through Held, so a name that was never
 * entered throws.
 */
#include "core/settings/ResourceManager.h"

#include "core/settings/GameConfig.h"
#include "engine/base/Format.h"
#include "engine/scene/Template.h"

// The header declares this instantiation extern, so the singleton's code has to be generated here
// or linking fails.
template class ComponentSingleton<ResourceManager>;

namespace {

Ref<AssetBundle> Held(const Map<std::string, Ref<AssetBundle>>& bundles, const std::string& name) {
  // Only a missing entry throws; one that holds null is passed on, and the loaders then give
  // nothing.
  if (!bundles.Contains(name)) Fail(Format("The pack \"{0}\" has not been retrieved", name));
  return bundles[name];
}

}  // namespace

Ref<TextAsset> TextAsset::Load(const Asset& file) { return New<TextAsset>(TextAsset{file.Read()}); }

Ref<SceneObject> ResourceManager::CreateSceneObject(std::string_view path, bool loadInternal) {
  Ref<Template> layout = LoadAtPath<Template>(path, loadInternal);
  if (!layout) Fail(Format("There is no layout \"{0}\"", path));
  return Make(layout);
}

Ref<SceneObject> ResourceManager::CreateSceneObject(std::string_view path, const Ref<SceneObject>& parent,
                                                    bool loadInternal) {
  Ref<SceneObject> made = CreateSceneObject(path, loadInternal);
  if (!made) return {};  // It may have destroyed itself on being shown.
  made->SetParent(parent, SceneObject::Placement::KeepLocal);
  made->ResetPlacement();
  return made;
}

// The name is taken by value because it is needed again after the wait, when the caller's string
// may be gone.
Sequence ResourceManager::LoadStadiumScene(std::string sceneName, LoadSceneMode mode) {
  LoadScene(ScenePack, sceneName, mode);
  co_await NextFrame();
  Scenes::Current().active = sceneName;
}

Ref<AssetBundle> ResourceManager::GetAssetBundle() { return Held(Instance()->assetbundles, "textdata"); }

void ResourceManager::LoadCutScene(std::string_view sceneName, LoadSceneMode mode) {
  LoadScene("cutscene", sceneName, mode);
}

bool ResourceManager::UsesBundles() { return GameConfig::Current().resourcesMode == ResourceMode::AssetBundle; }

Ref<AssetBundle> ResourceManager::HeldPack() { return Held(Instance()->aabBundles, MainPack); }

void ResourceManager::LoadScene(const std::string& bundle, std::string_view sceneName, LoadSceneMode mode) {
  // Only the check matters here, and the result is dropped: a bundle that was never fetched throws
  // before the scene is asked for. With built-in resources there is nothing to check.
  if (UsesBundles()) Held(Instance()->assetbundles, bundle);
  Scenes::Current().Load(sceneName, mode);
}
