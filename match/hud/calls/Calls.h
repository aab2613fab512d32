// The big words of a pitch and of a play.
#pragma once

#include "engine/scene/Screen.h"
#include "match/control/CurrentPitch.h"
#include "match/hud/FieldTag.h"
#include "match/hud/UIInGame.h"

class Animator;
class Label;

// What the user is told of his swing, if anything: a few words that come and go.
class SwingRemark : public Screen {
 public:
  void Show();

 private:
  void Fill(Layout& layout) override;

  Ref<Label> words;
};

// Strike or ball, at the zone, with the umpire's gesture and voice.
class PitchingResult : public Screen {
 public:
  // The pitch has been counted. Any other result leaves the last call standing.
  void Show(PitchingResultType type);
  // Below the call: why the user's swing missed.
  void ShowRemark() { remark->Show(); }
  void Hide();

 private:
  void Fill(Layout& layout) override;
  void MoveToTheZone();
  Sequence Co_Hide();

  Ref<SceneObject> root, strike, ball;
  Ref<SwingRemark> remark;
  float highest = 0;  // The root follows the zone no further up,
  Vec2 underThePlay;  // and stands here when the camera has left the plate.
};

// The two best grades of a contact, and below them what was amiss with the user's.
class HitJudgment : public Screen {
 public:
  void PlayAnimation(Zez::HitSpot grade);
  void ShowRemark() { remark->Show(); }

 private:
  void Fill(Layout& layout) override;

  Ref<SceneObject> critical, perfect;
  Ref<SwingRemark> remark;
};

// Above the red mark over the pitcher's head: what his bad release is worth to the batter.
class EasyPitch : public FieldTag {
 public:
  void Show(const Ref<SceneObject>& mark);

 private:
  void Fill(Layout& layout) override;
  Sequence Co_Hide();
};

// The umpire's verdict on a batter, a batted ball or a runner.
class Judgment : public Screen {
 public:
  void SetJudgment(JUDGMENTTYPE type, bool threeBuntFlag);

 private:
  void Fill(Layout& layout) override;

  Ref<Animator> anim;  // A state for each verdict, which ends with nothing to see.
  Ref<SceneObject> threeBunt;
  std::vector<Ref<SceneObject>> outs;  // A lamp for each, so that the second of a double play is another call.
};
