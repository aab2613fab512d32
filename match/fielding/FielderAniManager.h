// Not called by the game: Pause, Resume, Restore.
// Plays a fielder's clips, and tells how many steps they take. What plays is part of the match: the jobs read it back.
#pragma once

#include <string_view>
#include <vector>

#include "engine/base/Geometry.h"
#include "engine/scene/Component.h"
#include "match/fielding/FielderData.h"

class Animator;
class Figure;

// Named as the states of the layer Fielder.
ENUM(FielderAniType, int32_t, None = -1, Idle, Run, Walk, Throw, CatchBefore, Catch, CatchError, Tag, CallPlay, WarmUp,
     CatchBeforeIdle, Max)

struct FielderAniData {
  FielderAniType m_currentType = FielderAniType::None;
  float m_currentAni = -1;  // Which catch, throw, tag or idle; of a run, its speed.
  int m_aniFrame = 0;       // Steps since it was last asked for.
  bool m_bThrowLeftHand = false;
  DefencePosition m_defPos = DefencePosition::NONE;
  bool m_bLookAt = false;
  float m_lookAtWeight = 0;
  std::vector<float> m_parameters;  // The animator's, in a snapshot.
};

template <class Kind>
concept TimedAni = std::same_as<Kind, FielderThrowType> || std::same_as<Kind, FielderCatchingType> ||
                   std::same_as<Kind, FielderTagType>;

class FielderAniManager : public Component {
 public:
  // That of a figure, which gets one if it has none.
  static Ref<FielderAniManager> Of(const Ref<SceneObject>& model, DefencePosition part, bool throwsLeft);
  // When the figure has been given the role.
  void InitAnimation();

  // What plays already goes on, but its steps are counted anew.
  void PlayAnim(FielderAniType type, float ani, float fadeValue = 0);
  FielderAniType CurrentAniType() const { return m_data.m_currentType; }
  // -1 for a type that does not play.
  float CurrentAni(FielderAniType type) const { return Plays(type) ? m_data.m_currentAni : -1; }
  bool Plays(FielderAniType type) const { return m_data.m_currentType == type; }
  template <TimedAni Kind>
  bool Plays(FielderAniType type, Kind kind) const {
    return CurrentAni(type) == float(+kind);
  }
  // The clip moves the body, and the fielder's place is read from it.
  bool IsAutoMoveCurrnetAni() const;

  // Steps until the release, the catch or the tag; from there to the end; and both. None takes no time.
  int GetAniBeforeFrame(TimedAni auto kind) const { return StepsOf(FramesOf(kind).before); }
  int GetAniAfterFrame(FielderCatchingType kind) const { return StepsOf(FramesOf(kind).total - FramesOf(kind).before); }
  int GetAniAfterFrame(TimedAni auto kind) const { return GetAniTotFrame(kind) - GetAniBeforeFrame(kind); }
  int GetAniTotFrame(FielderCatchingType kind) const { return GetAniBeforeFrame(kind) + GetAniAfterFrame(kind); }
  int GetAniTotFrame(TimedAni auto kind) const { return StepsOf(FramesOf(kind).total); }
  void SetAnimSpeed(float speed = 1);

  void SetCatchPosY(float height) { SetParameter("CatchPosY", height); }
  void SetCatchToThrowAngleDiff(float degrees) { SetParameter("CatchToThrowAngleDiff", degrees); }
  void SetThrowAngleDiff(float degrees) { SetParameter("ThrowAngleDiff", degrees); }
  // What those two take for a turn of so many degrees to the left: a clip turns him only to his glove's side.
  float TurnToGloveSide(float degrees) const;
  // For this step an idle fielder shuffles his feet. That is only seen: he still counts as idle.
  void ShuffleAside(bool toHisLeft);
  bool IsShuffling() const { return shuffleStepsLeft > 0; }
  // Or he is set for the ball: bent low for a grounder, or with his glove up for a throw.
  void AwaitBall(bool low);
  // A flag is 0 or 1.
  void SetParameter(std::string_view name, float value);
  void SetLookAt(bool on, const Ref<SceneObject>& target = {});
  // The picture has cut to him: what he did besides is over.
  void Settle();

  // Where the body is. A heading is the field's: 90 faces centre field.
  Vec3 Position();
  float Heading();
  void MoveTo(Vec3 position);
  void TurnTo(float heading);

  // Where a ball is held to throw, leaves the hand, and is caught.
  Ref<SceneObject> GetThrowHandPoint();
  Ref<SceneObject> GetThrowingStartPoint();
  Ref<SceneObject> GetCatchGlovePoint();
  Ref<SceneObject> GetHead();

  void Pause();
  void Resume();
  FielderAniData Snapshot();
  void Restore(const FielderAniData& snapshot);

  void OnFixedAnimate() override;
  void OnLateFrame() override;
  void OnHide() override;

  FielderAniData m_data;

 private:
  // In animation frames, thirty a second.
  struct Frames {
    int before = 0, total = 0;
  };
  struct ClipFrames;

  static const ClipFrames& Clips();
  static Frames FramesOf(FielderThrowType kind);
  static Frames FramesOf(FielderCatchingType kind);
  static Frames FramesOf(FielderTagType kind);
  int StepsOf(int frames) const;
  void FindParts();
  void ParameterInit();
  void ForgetAnimation();

  Ref<Animator> m_anim;
  Ref<Figure> figure;
  Ref<SceneObject> m_lookAtTarget;
  int m_layer = -1;
  float aniSpeed = 1;
  int shuffleStepsLeft = 0, awaitStepsLeft = 0;
  bool headIsTurned = false;
};
