// The effects of a match, made behind the loading screen.
#pragma once

#include "engine/scene/Screen.h"
#include "protocol/core/PlayerEnums.h"

enum class E_CONSUM_EFF : int8_t;

class InGameGoPool : public Screen {
 public:
  // Lets the loading go on once each has been shown.
  void Load();

  // At a point of the field.
  void ShowContact(Zez::HitSpot hitSpot, bool nearBound, Vec3 at);
  void ShowBounce(bool nearBound, Vec3 at);
  void ShowFenceHit(Vec3 at);
  void ShowDust(Vec3 at);

  // On players. The first gives nothing for a skill that has no effect.
  Ref<SceneObject> ShowSkillEffect(const Ref<SceneObject>& parent, int effectId);
  void HideSkillEffectAll();
  void ShowPowerHitEff();
  void SetConsumItemEffect(E_CONSUM_EFF type, bool active);
};
