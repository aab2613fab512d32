// The hitter at the plate: his poses, and how far his bat reaches.
#pragma once

#include <string_view>

#include "engine/base/Geometry.h"
#include "match/control/InGameMember.h"
#include "protocol/core/PlayerEnums.h"

class Animator;
class CharacterManager;
class UserBatterData;

class Batter : public InGameMember {
 public:
  void Init() override;
  void Show(bool show);
  void SetPosition();

  // His poses, in the order of an at-bat.
  void AwaitEntrance();  // Already in its first pose.
  void SetBatterBoxMotion(bool stand);
  void BattingReady();
  void Ready();
  void Swing();
  void NoSwing(bool isBall);
  void Angry();

  // The bunt: he squares, turns the bat, and meets the ball or draws back.
  void BuntStart();
  void SetBuntAngleX();
  void BuntHit();
  void BuntEnd();

  // Works out the two radii, before each pitch.
  void StatCalculate();
  Vec2 PowerZoneSize() const;
  // Whether the bat has come round to the ball. An early swing has further to go.
  bool GetSwingHitFrame(Zez::SwingTiming timing) const;
  Ref<SceneObject> GetBatTransform() const;

  Ref<UserBatterData> batterData;
  bool RightHand = true;  // He stands on the third-base side.
  bool isEnter = false;   // He is walking in.
  bool isBunt = false;
  int SwingAniFrame = 0;                    // Fixed steps since he swung.
  float hitRadius = 0, hitPowerRadius = 0;  // Of his aim, with and without skills.
  int animLayer = -1;

  void OnFixedStep() override;
  void OnLateFrame() override;
  void OnHide() override { buntSequence.Stop(); }

 private:
  void Fill(Layout& layout) override;

  void BatterLookAniSet();
  void FaceLookAniSet(bool atPitcher);
  Vec3 Eyes() const;
  Vec3 ToTheBall() const;
  void SetMotionBlend();
  void CrossFade(std::string_view state);
  Vec3 BattingSpot() const;
  // Where a point lies in the strike zone as his clips count it: its edges are at 1 and -1, and outward is positive.
  Vec2 ReachFor(Vec3 point) const;
  Sequence BuntEndSequence();

  Ref<CharacterManager> character;
  Ref<Animator> anim;
  Vec3 gaze;  // Where he looks, from his eyes.
  bool isReady = false, isNoSwing = false, awaitsEntrance = false, followsBall = false;
  Running buntSequence;
};
