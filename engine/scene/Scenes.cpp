/*
 * Queues scene loads and carries them out when FinishLoads is called. Load only checks the name
 * and records a request; Finish then reads the layout, buries the old scene for a single load,
 * builds the new objects hidden and shows them as roots. The roots themselves belong to the App's
 * Hierarchy.
 */
#include "engine/scene/Scenes.h"

#include "engine/base/Assets.h"
#include "engine/base/Log.h"
#include "engine/scene/App.h"
#include "engine/scene/Hierarchy.h"
#include "engine/scene/Template.h"

namespace {

// Goes depth first, so a match deep below the first root beats the second root itself. A hidden
// object is skipped with everything below it, since nothing there can be shown.
Ref<SceneObject> FirstShown(const std::vector<Ref<SceneObject>>& objects, std::string_view name) {
  for (const Ref<SceneObject>& object : objects) {
    if (!object->IsShown()) continue;
    if (object->name == name) return object;
    if (Ref<SceneObject> below = FirstShown(object->Children(), name)) return below;
  }
  return {};
}

}  // namespace

Scenes& Scenes::Current() { return App::Current().Get<Scenes>(); }

void Scenes::Load(std::string_view name, LoadSceneMode mode) {
  if (IsEnding()) return;
  if (!Assets::Find(AssetKind::Scene, name)) return Log::Error("There is no scene \"" + std::string(name) + "\"");
  loads.push_back({std::string(name), mode});
}

bool Scenes::IsLoaded(std::string_view name) const { return std::ranges::find(loaded, name) != loaded.end(); }

bool Scenes::IsEnding() const { return App::Current().hierarchy->IsEnding() || App::Current().IsClosing(); }

void Scenes::End(std::vector<Ref<SceneObject>> objects) {
  App::Current().hierarchy->BuryWithOffspring(std::move(objects));
}

const std::vector<Ref<SceneObject>>& Scenes::Roots() const { return App::Current().hierarchy->roots; }

Ref<SceneObject> Scenes::Find(std::string_view name) const { return FirstShown(Roots(), name); }

void Scenes::FinishLoads() {
  // The queue is emptied before the first request runs, so a Load that a waking object asks for
  // waits for the next call. Each request has its own Guard, so one that fails does not hold up
  // the others.
  for (const Request& request : std::exchange(loads, {})) Guard([&] { Finish(request); });
}

void Scenes::Finish(const Request& request) {
  // Read first: a broken file then leaves the old scene standing.
  Ref<Template> scene = Template::Load(Assets::Find(AssetKind::Scene, request.name));
  if (request.mode == LoadSceneMode::Single) {
    App::Current().hierarchy->BuryScene();
    loaded.clear();
    active = request.name;
  }
  loaded.push_back(request.name);

  // Built below one hidden holder, so that the objects find each other before any of them wakes.
  Ref<SceneObject> holder = MakeHidden(scene, {});
  App::Current().hierarchy->ShowAsRoots(*holder);
  holder->DestroyNow();
}
