#include "match/cameras/InGameVirtualCamera.h"

#include "engine/world/Animator.h"
#include "engine/world/Figure.h"
#include "match/Match.h"
#include "match/control/InGameController.h"
#include "match/field/Ball.h"
#include "match/fielding/Fielder.h"

namespace {

Ref<SceneObject> ChestOf(const Ref<SceneObject>& model) {
  return model ? model->Get<Figure>()->Bone("Bip001 Spine1") : nullptr;
}

Ref<SceneObject> FielderAt(DefencePosition part) {
  return part == DefencePosition::NONE ? nullptr : Fielders()[part].model;
}

// He who is going for the batted ball; after that, he who has it.
DefencePosition BallCatcherPart() {
  const FielderData& play = ThePlay();
  return play.m_state == FielderState::Catching ? Fielders().CheckCatchInfo().def : play.m_ballWho;
}

}  // namespace

SCREEN(InGameVirtualCamera, Shot, SETTINGS(lookAtTarget, followTarget))

Ref<SceneObject> InGameVirtualCamera::GetTarget(TargetType type) {
  switch (type) {
    case TargetType::Ball: return BallInPlay().m_follow;
    case TargetType::BallShadow: return BallInPlay().m_shadowPrefab;
    case TargetType::BallBound: return BallInPlay().m_boundPrefab;
    case TargetType::BallCatcher: return FielderAt(BallCatcherPart());
    case TargetType::Batter: return ChestOf(InGame().GetNowBatterObject());
    case TargetType::Pitcher: return ChestOf(InGame().GetNowPitcherObject());
    case TargetType::BallTaker: {
      const Ref<SceneObject> taker = FielderAt(ThePlay().m_ballTaker);
      return taker ? taker : BallInPlay().m_boundPrefab;
    }
    default: return {};
  }
}

void InGameVirtualCamera::OnShow() {
  if (!named) named = {lookAt, follow};
  const auto either = [](const Ref<SceneObject>& target, const Ref<SceneObject>& other) {
    return target ? target : other;
  };
  lookAt = either(GetTarget(lookAtTarget), named->lookAt);
  follow = either(GetTarget(followTarget), named->follow);
}

// A shot goes live before its scene is set: only its first whole frame knows where everybody stands.
void InGameVirtualCamera::Track(float seconds) {
  const bool jumpsAgain = jumps && seconds == 0;
  // A shot that glides must stand at its path's beginning before it looks.
  if (const Ref<Animator> glide = jumps ? object->Get<Animator>() : nullptr) glide->OnCameras();
  Shot::Track(seconds);
  jumps = jumpsAgain;
}
