// The loaded scenes. A scene is a layout in a .scene file whose top elements become root objects.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Enum.h"
#include "engine/scene/SceneObject.h"

ENUM(LoadSceneMode, int32_t, Single, Additive)

class Scenes {
 public:
  static Scenes& Current();

  // Takes effect at the start of the next frame. A single load first ends every root that is not kept. An unknown name
  // is logged and changes nothing; a load asked for while a scene ends is ignored.
  void Load(std::string_view name, LoadSceneMode mode = LoadSceneMode::Single);
  bool IsLoading() const { return !loads.empty(); }
  bool IsLoaded(std::string_view name) const;

  // True while a scene's objects are on their way out. What they create then dies with them.
  bool IsEnding() const;
  // Destroys objects at once in that way, for those that hang below something kept.
  void End(std::vector<Ref<SceneObject>> objects);

  const std::vector<Ref<SceneObject>>& Roots() const;
  // The first shown object of that name anywhere; absent if there is none.
  Ref<SceneObject> Find(std::string_view name) const;
  // The components of a class on all shown objects.
  template <class T>
  std::vector<Ref<T>> FindAll() const {
    std::vector<Ref<T>> all;
    for (const Ref<SceneObject>& root : Roots()) {
      for (Ref<T>& found : root->GetAllBelow<T>(SceneObject::Hidden::Skip)) all.push_back(std::move(found));
    }
    return all;
  }

  // The App's side.
  void FinishLoads();

  // The scene of the last single load, unless the game names another.
  std::string active;

 private:
  struct Request {
    std::string name;
    LoadSceneMode mode;
  };

  void Finish(const Request& request);

  std::vector<Request> loads;
  std::vector<std::string> loaded;
};
