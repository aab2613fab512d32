// Not called by the game: ChangeLayerSelf, ChildAnchorRecalculate, GetTouchValue.
// Work on scene objects that may be absent, and searches by name. Destroying, copying and adding components are
// SceneObject's own (Destroy, DestroyAfter, DestroyNow, GetOrAdd, SetLayerBelow) and Template.h's (Copy).
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/SceneObject.h"

class Slider;

namespace UIUtil {

// Of the object and everything below it; nothing happens when an object is absent. An unknown name throws.
void ChangeLayer(const Ref<SceneObject>& object, int layer);
void ChangeLayer(const Ref<SceneObject>& object, std::string_view layerName);
void ChangeLayer(const Ref<SceneObject>& object, const Ref<SceneObject>& layerObject);
void ChangeLayerSelf(const Ref<SceneObject>& object, std::string_view layerName);

template <class T>
Ref<T> NewOBJ(std::string name, const Ref<SceneObject>& parent) {
  return SceneObject::Make(std::move(name), parent)->Add<T>();
}

// Adds one when the object has none; absent for an absent object.
template <class T>
Ref<T> GetComopnent(const Ref<SceneObject>& object) {
  return object ? object->GetOrAdd<T>() : nullptr;
}

// By name, among the node and everything below it, hidden or not, in the order of the tree.
Ref<SceneObject> FindChild(const Ref<SceneObject>& node, std::string_view name);
std::vector<Ref<SceneObject>> FindChilds(const Ref<SceneObject>& node, std::string_view name);

template <class T>
std::vector<Ref<T>> FindChilds(const Ref<SceneObject>& node, std::string_view name) {
  std::vector<Ref<T>> found = node->GetAllBelow<T>();
  std::erase_if(found, [&](const Ref<T>& component) { return component->object->name != name; });
  return found;
}

template <class T>
Ref<T> FindChild(const Ref<SceneObject>& node, std::string_view name) {
  const std::vector<Ref<T>> found = FindChilds<T>(node, name);
  return found.empty() ? nullptr : found.front();
}

// From the node's own up to the root's.
template <class T>
std::vector<Ref<T>> FindParents(const Ref<SceneObject>& node) {
  std::vector<Ref<T>> found;
  for (Ref<SceneObject> at = node; at; at = at->Parent()) {
    if (Ref<T> component = at->Get<T>()) found.push_back(component);
  }
  return found;
}

// Switches on the anchors of the shown objects from the target down, so that each takes its place again.
void ChildAnchorRecalculate(const Ref<SceneObject>& target);

}  // namespace UIUtil

namespace WidgetExtension {

// Where along the slider the last touch lies; below 0 or above 1 beyond its ends.
float GetTouchValue(const Ref<Slider>& slider);

}  // namespace WidgetExtension
