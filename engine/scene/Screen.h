// The base of the game's screens and of the widgets that it builds from the engine's: a component whose looks are a
// layout.
#pragma once

#include <string_view>

#include "engine/scene/Layout.h"
#include "engine/scene/SceneObject.h"

class Screen : public Component {
 protected:
  // A child that is looked up by its path at run time. Like a widget, it is made if the layout forgets it.
  Ref<SceneObject> PartAt(std::string_view path) { return PartAt(object, path); }
  template <class T>
  Ref<T> PartAt(std::string_view path) {
    return Layout::Need<T>(*PartAt(path));
  }
  static Ref<SceneObject> PartAt(const Ref<SceneObject>& below, std::string_view path);
};
