// The big words of a pitch and of a play.
#pragma once

#include "engine/scene/Screen.h"
#include "engine/world/Animator.h"
#include "match/control/CurrentPitch.h"
#include "match/hud/UIInGame.h"

// Strike or ball, at the zone, with the umpire's gesture and voice.
class PitchingResult : public Screen {
 public:
  // The pitch has been counted. Any other result leaves the last call standing.
  void Show(PitchingResultType type);
  void Hide();

 private:
  void Fill(Layout& layout) override;
  void MoveToTheZone();
  Sequence Co_Hide();

  Ref<SceneObject> root, strike, ball;
  float highest = 0;  // The root follows the zone no further up,
  Vec2 underThePlay;  // and stands here when the camera has left the plate.
};

// The two best grades of a contact.
class HitJudgment : public Screen {
 public:
  void PlayAnimation(Zez::HitSpot grade);

 private:
  void Fill(Layout& layout) override;

  Ref<SceneObject> critical, perfect;
};

// The umpire's verdict on a batter, a batted ball or a runner.
class Judgment : public Screen {
 public:
  void SetJudgment(JUDGMENTTYPE type, bool threeBuntFlag);
  void Hide() { anim->object->Hide(); }

 private:
  void Fill(Layout& layout) override;

  Ref<Animator> anim;  // A state for each verdict, which ends with nothing to see.
  Ref<SceneObject> threeBunt;
  std::vector<Ref<SceneObject>> outs;  // A lamp for each, so that the second of a double play is another call.
};
