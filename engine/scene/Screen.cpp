/*
 * Finds an object by its path; failing that, it walks the path name by name and makes an empty
 * object wherever one is missing.
 */
#include "engine/scene/Screen.h"

#include "engine/base/Strings.h"

Ref<SceneObject> Screen::PartAt(const Ref<SceneObject>& below, std::string_view path) {
  if (Ref<SceneObject> found = below->Find(path); found.Get()) return found;
  Scaffolding::Forgot(*below, path);
  Ref<SceneObject> at = below;
  for (const std::string& name : Split(path, '/')) {
    Ref<SceneObject> next = at->Find(name);
    at = next.Get() ? next : SceneObject::Make(name, at);
  }
  return at;
}
