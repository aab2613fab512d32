#include "match/hud/calls/DefenceMissMark.h"

#include "engine/world/Animator.h"

SCREEN(DefenceMissMark, FieldTag,
  WIDGETS(anim))

void DefenceMissMark::Show(const Ref<SceneObject>& obj, Vec3 addUIPos, Vec3 addWorldPos) {
  FollowAt(obj, addUIPos, addWorldPos);
  anim->Play("IconExMark", 0);
  Restart(hiding, Co_Hide());
}

Sequence DefenceMissMark::Co_Hide() {
  co_await Seconds(1);
  object->Hide();
}
