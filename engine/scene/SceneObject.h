// A place in the scene: it has a name, a placement below its parent, children, and components that make it something.
// It belongs to the scene: a Ref finds it and never keeps it.
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Geometry.h"
#include "engine/scene/Component.h"

struct XmlNode;

// Works out the placement of some objects only when it is needed: a figure's bones.
class LazyPlacer {
 public:
  virtual void Place() = 0;

 protected:
  ~LazyPlacer() = default;
};

class SceneObject final : public Object {
 public:
  enum class Placement { KeepWorld, KeepLocal };
  enum class Hidden { Skip, Include };

  // An empty, active object at its parent's origin and on its parent's layer; a root without a parent.
  static Ref<SceneObject> Make(std::string name = {}, const Ref<SceneObject>& parent = {});

  // Showing and hiding. The hooks run inside the call; showing what is shown runs nothing.
  void SetActive(bool on);
  void Show() { SetActive(true); }
  void Hide() { SetActive(false); }
  void Reshow();                            // Hides and shows, which restarts effects and animators.
  bool IsActive() const { return active; }  // Its own flag, which destruction leaves alone.
  bool IsShown() const { return shown; }    // It and all above it are active.

  // Destruction, with everything below. Until the end of the frame the object still exists and is found.
  void Destroy();
  void DestroyAfter(float gameSeconds);
  void DestroyNow();
  void DestroyChildren();
  // A root that is kept outlasts scene loads.
  void KeepAcrossScenes() { kept = true; }

  // The tree.
  const Ref<SceneObject>& Parent() const { return parent; }
  Ref<SceneObject> Root();
  // Walk a copy if the loop's body may add, move or destroy children at once.
  const std::vector<Ref<SceneObject>>& Children() const { return children; }
  const Ref<SceneObject>& Child(int index) const;
  int ChildCount() const { return static_cast<int>(children.size()); }
  // Does nothing once the object's destruction has reached it.
  void SetParent(const Ref<SceneObject>& newParent, Placement placement = Placement::KeepWorld);
  int SiblingIndex() const;
  bool IsWithin(const SceneObject& other) const;  // Also when it is the other.
  std::string Path() const;

  // Looking for objects, hidden ones included; absent when there is none.
  Ref<SceneObject> Find(std::string_view path) const;  // "Root/OKBtn/OK"; nameless holders on the way are skipped.
  Ref<SceneObject> FindBelow(std::string_view wanted) const;

  // Components. Looking for one gives the first of that class or a derived one, or an absent Ref.
  template <class T>
  Ref<T> Add();
  template <class T>
  Ref<T> Get() const;
  template <class T>
  Ref<T> GetOrAdd();
  template <class T>
  Ref<T> GetAbove() const;  // Here or in the nearest parent that has one.
  template <class T>
  Ref<T> GetBelow(Hidden hidden = Hidden::Include) const;  // Here or below, in the order of the tree.
  template <class T>
  std::vector<Ref<T>> GetAllBelow(Hidden hidden = Hidden::Include) const;
  const std::vector<Ref<Component>>& Components() const { return components; }

  // Calls the method of that name on the nearest object, from here upward, whose components list it in EVENTS.
  bool Send(std::string_view event, std::string_view argument = {});

  // Placement in the world.
  Mat4 LocalMatrix() const { return Mat4::Placing(position, rotation, scale); }
  Mat4 WorldMatrix() const;
  Vec3 WorldPosition() const;
  Quat WorldRotation() const;
  Vec3 WorldScale() const;
  Vec3 Forward() const { return WorldRotation() * Vec3::Forward; }
  Vec3 ToWorld(Vec3 local) const;
  Vec3 ToLocal(Vec3 world) const;
  void SetWorldPosition(Vec3 world);
  void SetWorldRotation(Quat world);
  void LookAt(Vec3 worldPoint);
  void ResetPlacement();

  void SetLayerBelow(int newLayer);  // Of this and everything below.

  std::string name;
  // Relative to the parent.
  Vec3 position;
  Quat rotation;
  Vec3 scale = Vec3::One;
  int layer = 0;
  uint64_t id = 0;  // Unique within the App; older objects have smaller ones.
  // The element of a layout that it was made from.
  std::shared_ptr<const XmlNode> source;
  // Called before `position` and `rotation` are used for a placement in the world. Whoever sets it clears it.
  LazyPlacer* placer = nullptr;

 private:
  friend class Hierarchy;

  void Attach(const Ref<Component>& component, uint16_t phases);
  std::vector<Ref<SceneObject>>& Siblings() const;
  void Refresh();
  void SetShownBelow(bool on, std::vector<Ref<Component>>& affected);
  template <class T>
  void Collect(Hidden hidden, size_t most, std::vector<Ref<T>>& found) const;

  Ref<SceneObject> parent;
  std::vector<Ref<SceneObject>> children;
  std::vector<Ref<Component>> components;
  bool active = true;
  bool shown = false;
  bool kept = false;
  bool ending = false;
};

template <class T>
Ref<T> SceneObject::Add() {
  Ref<T> component = New<T>();
  Attach(component, Component::PhasesOf<T>());
  return component;
}

template <class T>
Ref<T> SceneObject::Get() const {
  for (const Ref<Component>& component : components) {
    if (T* found = dynamic_cast<T*>(component.Get())) return {found, component.GetLife()};
  }
  return {};
}

template <class T>
Ref<T> SceneObject::GetOrAdd() {
  Ref<T> found = Get<T>();
  return found.Get() ? found : Add<T>();
}

template <class T>
Ref<T> SceneObject::GetAbove() const {
  for (const SceneObject* at = this; at; at = at->parent.Get()) {
    if (Ref<T> found = at->Get<T>(); found.Get()) return found;
  }
  return {};
}

template <class T>
Ref<T> SceneObject::GetBelow(Hidden hidden) const {
  std::vector<Ref<T>> found;
  Collect(hidden, 1, found);
  return found.empty() ? Ref<T>() : found.front();
}

template <class T>
std::vector<Ref<T>> SceneObject::GetAllBelow(Hidden hidden) const {
  std::vector<Ref<T>> found;
  Collect(hidden, SIZE_MAX, found);
  return found;
}

template <class T>
void SceneObject::Collect(Hidden hidden, size_t most, std::vector<Ref<T>>& found) const {
  if (found.size() >= most || (hidden == Hidden::Skip && !active)) return;
  for (const Ref<Component>& component : components) {
    if (Ref<T> match = component.As<T>(); match.Get()) found.push_back(std::move(match));
  }
  for (const Ref<SceneObject>& child : children) child->Collect(hidden, most, found);
}
