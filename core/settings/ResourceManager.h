// Not called by the game: GetAssetBundle, LoadCutScene.
// Turns a path into an asset: one that is built in, or one of the pack "bundlefile", where only its last name counts.
// An asset type has `static constexpr AssetKind Kind` and `static Ref<T> Load(const Asset&)`.
#pragma once

#include <string>
#include <string_view>

#include "core/Singleton.h"
#include "engine/base/Assets.h"
#include "engine/base/Log.h"
#include "engine/base/Map.h"
#include "engine/base/Strings.h"

// A pack of assets that has arrived.
struct AssetBundle {
  std::string name;
};

// A file as its bytes.
struct TextAsset {
  static constexpr AssetKind Kind = AssetKind::Data;
  static Ref<TextAsset> Load(const Asset& file);

  Bytes bytes;
};

class ResourceManager : public ComponentSingleton<ResourceManager> {
 public:
  static constexpr char MainPack[] = "bundlefile";
  static constexpr char ScenePack[] = "scene";

  // Absent when there is no such asset. For a picture that is an error too, or a misspelt name would only leave a gap:
  // ask Picture::Named where one may be missing. Asking the pack throws until the title has retrieved it.
  template <class T>
  static Ref<T> LoadAtPath(std::string_view path, bool loadInternal) {
    return loadInternal ? LoadBuiltIn<T>(WithoutExtension(path)) : LoadBundle_PAD<T>(path);
  }
  template <class T>
  static Ref<T> LoadResource(std::string_view path) {
    return LoadAtPath<T>(path, false);
  }
  template <class T>
  static Ref<T> LoadInternalResource(std::string_view path) {
    return LoadAtPath<T>(path, true);
  }
  // A copy that the caller may change. Throws when there is no such asset.
  template <class T>
  static Ref<T> InstantiateObject(std::string_view path) {
    return New<T>(*LoadResource<T>(path));
  }

  // Calls back in the next frame; never, if the pack is gone. A built-in path is taken as it is, extension and all.
  template <class T>
  void LoadAtPathAsync(std::string path, Action<Ref<T>> callBack, bool loadInternal) {
    Start(LoadLater<T>(std::move(path), std::move(callBack), loadInternal));
  }

  // Both throw when there is no such layout. The first makes a root, placed as its layout says; the second puts it
  // at its parent's origin.
  static Ref<SceneObject> CreateSceneObject(std::string_view path, bool loadInternal);
  static Ref<SceneObject> CreateSceneObject(std::string_view path, const Ref<SceneObject>& parent, bool loadInternal);

  // A frame later the stadium is the active scene.
  static Sequence LoadStadiumScene(std::string sceneName, LoadSceneMode mode);

  // The older way to load, of ResourceMode::AssetBundle: by the last name without its extension, from the bundle
  // "textdata". Like the pack, a bundle throws when it was never fetched, and gives nothing once it is gone.
  static Ref<AssetBundle> GetAssetBundle();
  template <class T>
  static Ref<T> LoadBundle(std::string_view path) {
    return LoadFrom<T>(GetAssetBundle(), WithoutExtension(LastName(path)));
  }
  template <class T>
  static Sequence LoadBundleAsync(std::string path, Pending<Ref<T>> callBack) {
    if (!GetAssetBundle()) co_return;
    co_await NextFrame();
    callBack(LoadBundle<T>(path));
  }
  // From that bundle in its mode, else built in.
  template <class T>
  static Ref<T> LoadAtPathCharacter(std::string_view path) {
    return UsesBundles() ? LoadBundle<T>(path) : LoadInternalResource<T>(path);
  }
  // Unlike a stadium, one that is added does not become the active scene.
  static void LoadCutScene(std::string_view sceneName, LoadSceneMode mode);

  // The title fills them: the packs, and the bundles of ResourceMode::AssetBundle.
  Map<std::string, Ref<AssetBundle>> aabBundles;
  Map<std::string, Ref<AssetBundle>> assetbundles;

 private:
  static std::string_view WithoutExtension(std::string_view path) { return path.substr(0, path.rfind('.')); }
  static bool UsesBundles();
  static Ref<AssetBundle> HeldPack();
  static void LoadScene(const std::string& bundle, std::string_view sceneName, LoadSceneMode mode);

  template <class T>
  static Ref<T> LoadBuiltIn(std::string_view path) {
    return LoadFound<T>(Assets::BuiltIn(T::Kind, path), path);
  }

  template <class T>
  static Ref<T> LoadBundle_PAD(std::string_view path) {
    return LoadFrom<T>(HeldPack(), path);
  }

  template <class T>
  static Ref<T> LoadFrom(const Ref<AssetBundle>& bundle, std::string_view path) {
    if (!bundle) return {};
    return LoadFound<T>(Assets::InPack(bundle->name, T::Kind, LastName(path)), path);
  }

  // A screen that has no layout yet is made from its declaration.
  template <class T>
  static Ref<T> LoadFound(const Asset& asset, std::string_view path) {
    if (asset) return T::Load(asset);
    Ref<T> made;
    if constexpr (requires { T::Fallback(path); }) made = T::Fallback(path);
    if (!made && T::Kind == AssetKind::Picture) Log::Error("There is no picture \"" + std::string(path) + "\"");
    return made;
  }

  template <class T>
  Sequence LoadLater(std::string path, Pending<Ref<T>> callBack, bool loadInternal) {
    if (!loadInternal && !HeldPack()) co_return;
    co_await NextFrame();
    callBack(loadInternal ? LoadBuiltIn<T>(path) : LoadBundle_PAD<T>(path));
  }
};
extern template class ComponentSingleton<ResourceManager>;
