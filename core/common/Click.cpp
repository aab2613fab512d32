/*
 * Passes small jobs on an object or its tree to TouchArea, Tween and UIUtil, and holds no state of
 * its own.
 */
#include "core/common/Click.h"

#include "core/UIUtil.h"
#include "engine/widgets/TouchArea.h"
#include "engine/widgets/Tween.h"

void Common::ClickEvent(const Ref<SceneObject>& go, Action<Ref<SceneObject>> handler) {
  if (go) TouchArea::Of(go)->click = std::move(handler);
}

void Common::TweenActive(const Ref<SceneObject>& go) { Tween::ReplayAllBelow(go); }

Ref<SceneObject> Common::GetBoneTrans(const Ref<SceneObject>& targetTrans, std::string_view boneName) {
  return UIUtil::FindChild(targetTrans, boneName);
}
