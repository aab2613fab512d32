#include "match/fielding/DefenceMissMark.h"

#include "core/ui/UIManager.h"
#include "engine/scene/App.h"
#include "engine/world/Animator.h"

SCREEN(DefenceMissMark, Screen, WIDGETS(anim))

void DefenceMissMark::Show(const Ref<SceneObject>& obj, Vec3 addUIPos, Vec3 addWorldPos) {
  object->Show();
  anim->Play("IconExMark", 0);
  Restart(following, Co_Follow(obj, addUIPos, addWorldPos));
}

Sequence DefenceMissMark::Co_Follow(Ref<SceneObject> obj, Vec3 addUIPos, Vec3 addWorldPos) {
  constexpr float SecondsShown = 1;
  for (float elapsed = 0; elapsed < SecondsShown; elapsed += Clock::Current().delta) {
    object->SetWorldPosition(UIManager::Instance()->WorldToUIPos(obj->WorldPosition(), addUIPos, addWorldPos));
    co_await NextFrame();
  }
  object->Hide();
}
