// Not called by the game: SetTargetAngle, SetBallAngle.
// The umpire behind the plate.
#pragma once

#include "engine/scene/Screen.h"

class Animator;

class Referee : public Screen {
 public:
  void Show(bool show) { object->SetActive(show); }
  bool IsShown() const { return object->IsActive(); }
  void SetPosition(Vec3 position);
  // He faces that point, or the ball in play.
  void SetTargetAngle(Vec3 target);
  void SetBallAngle();

  void Settle();  // As CharacterManager's.
  void Stand();
  void Ready();
  void Ball();
  void Strike();
  void StrikeOut();
  void Out();
  void Safe();

 private:
  void Fill(Layout& layout) override;

  Ref<Animator> m_anim;
};
