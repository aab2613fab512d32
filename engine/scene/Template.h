// A layout from which objects are made: a whole file, or a <template> inside one. engine/scene/README.md has the
// format.
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Assets.h"
#include "engine/scene/Layout.h"
#include "engine/scene/SceneObject.h"

class Template {
 public:
  static constexpr AssetKind Kind = AssetKind::Layout;
  // Throws, naming file and line, for a file that makes no sense.
  static Ref<Template> Load(const Asset& asset);
  // The layout at a path, wherever it is shipped, else its fallback. Throws if there is neither.
  static Ref<Template> Named(std::string_view path);
  // For a path without a layout: the screen that is registered for it, or named like it, to be made from its
  // declaration alone. Absent if there is none.
  static Ref<Template> Fallback(std::string_view path);
  static Ref<Template> Parse(std::string_view xml);

  std::shared_ptr<const XmlNode> element;
  std::string name;
};

// A fresh copy below a parent (a root without one), placed as its layout says. Its widgets are bound, then it is
// shown: OnCreate and OnShow run inside the call.
Ref<SceneObject> Make(const Ref<Template>& layout, const Ref<SceneObject>& parent = {});
// The same, left hidden, so that no hook runs yet.
Ref<SceneObject> MakeHidden(const Ref<Template>& layout, const Ref<SceneObject>& parent = {});

// Gives the copy's component of that class, which is added if the layout forgot it.
template <class T>
Ref<T> Make(const Ref<Template>& layout, const Ref<SceneObject>& parent = {}) {
  Ref<SceneObject> made = MakeHidden(layout, parent);
  Ref<T> component = Layout::Need<T>(*made);
  made->Show();
  return component;
}

// Makes an object anew from its layout, shown and with its own widgets bound. It takes over the original's present
// placements, hidden parts and settings.
Ref<SceneObject> Copy(const Ref<SceneObject>& original, const Ref<SceneObject>& parent);
