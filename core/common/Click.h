// Not called by the game: GetBoneTrans.
// Clicks that no layout can name, and small jobs on a tree of objects.
#pragma once

#include <string_view>

#include "engine/scene/SceneObject.h"

namespace Common {

// Replaces the object's one click handler, which may take the object or nothing. An absent object is left alone.
// It is for a widget that serves whatever objects it is given. A screen says click="OnClickBuy" in its layout.
void ClickEvent(const Ref<SceneObject>& go, Action<Ref<SceneObject>> handler);
template <std::derived_from<Component> T>
void ClickEvent(const Ref<T>& widget, Action<Ref<SceneObject>> handler) {
  if (widget) ClickEvent(widget->object, std::move(handler));
}

// Plays every tween of the object and of its active descendants from the beginning.
void TweenActive(const Ref<SceneObject>& go);
// The first of that name, the object itself and hidden ones included; absent if there is none.
Ref<SceneObject> GetBoneTrans(const Ref<SceneObject>& targetTrans, std::string_view boneName);

}  // namespace Common
