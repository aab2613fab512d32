#include "match/fielding/FielderAniManager.h"

#include "core/common/Maths.h"
#include "core/common/Shapes.h"
#include "engine/base/Numbers.h"
#include "engine/world/Animator.h"
#include "engine/world/Figure.h"
#include "match/actors/Poses.h"
#include "match/character/BetweenSteps.h"

namespace {

constexpr float AniFramesPerSecond = 30;
constexpr float StepsPerAniFrame = 1.67f;

// The head's share in a look, and how much that changes in a step. He gives up following what is close by.
constexpr float FullLook = 0.5f, LookGain = 0.06f, LookFadeNearBy = 0.02f, LookFade = 0.1f;
constexpr float TooNearToLook = 3;

// An idle fielder's poses last for the step that asks for them, and the next to be asked again in.
constexpr int StepsOfAPose = 2;

// By FielderAniType. The parameter says which kind.
constexpr struct {
  const char *state, *parameter;
} FielderStates[] = {{"Idle", "IdleType"},        {"Run", "RunSpeed"},          {"Walk", "WalkType"},
                     {"Throw", "ThrowType"},      {"CatchBefore", "CatchType"}, {"Catch", "CatchType"},
                     {"CatchError", "CatchType"}, {"Tag", "TagType"},           {"CallPlay", nullptr},
                     {"WarmUp", "WarmUpType"},    {"CatchBeforeIdle", nullptr}};
static_assert(std::size(FielderStates) == +FielderAniType::Max);

int AniFramesIn(float seconds) { return RoundHalfAway(seconds * AniFramesPerSecond); }

}  // namespace

struct FielderAniManager::ClipFrames {
  std::array<Frames, +FielderThrowType::Max> throws;
  std::array<Frames, +FielderCatchingType::Max> catches;
  std::array<Frames, +FielderTagType::Max> tags;
};

// The lengths.

const FielderAniManager::ClipFrames& FielderAniManager::Clips() {
  static const ClipFrames frames = [] {
    const auto person = StateMachine::Named("Person");
    const auto measure = [&](std::span<Frames> kinds, const char* state, const char* parameter, const char* event) {
      for (size_t kind = 0; kind < kinds.size(); ++kind) {
        const Clip& clip = person->ClipOf(state, {{parameter, float(kind)}});
        kinds[kind] = {AniFramesIn(clip.TimeOf(event)), AniFramesIn(clip.length)};
      }
    };
    ClipFrames all;
    measure(all.throws, "Fielder.Throw", "ThrowType", "ThrowEvent");
    measure(all.tags, "Fielder.Tag", "TagType", "TagEvent");
    for (size_t kind = 0; kind < all.catches.size(); ++kind) {
      const int before = AniFramesIn(person->ClipOf("Fielder.CatchBefore", {{"CatchType", float(kind)}}).length);
      const int after = AniFramesIn(person->ClipOf("Fielder.Catch", {{"CatchType", float(kind)}}).length);
      all.catches[kind] = {before, before + after};
    }
    return all;
  }();
  return frames;
}

FielderAniManager::Frames FielderAniManager::FramesOf(FielderThrowType kind) {
  return kind == FielderThrowType::None ? Frames() : Clips().throws.at(+kind);
}

FielderAniManager::Frames FielderAniManager::FramesOf(FielderCatchingType kind) {
  return kind == FielderCatchingType::None ? Frames() : Clips().catches.at(+kind);
}

FielderAniManager::Frames FielderAniManager::FramesOf(FielderTagType kind) {
  return kind == FielderTagType::None ? Frames() : Clips().tags.at(+kind);
}

int FielderAniManager::StepsOf(int frames) const { return Trunc(float(frames) * (StepsPerAniFrame / aniSpeed)); }

void FielderAniManager::SetAnimSpeed(float speed) { m_anim->speed = aniSpeed = speed; }

// What plays.

void FielderAniManager::FindParts() {
  m_anim = object->Get<Animator>();
  figure = object->Get<Figure>();
  object->GetOrAdd<BetweenSteps>();
  m_layer = m_anim->LayerIndex("Fielder");
}

Ref<FielderAniManager> FielderAniManager::Of(const Ref<SceneObject>& model, DefencePosition part, bool throwsLeft) {
  const Ref<FielderAniManager> ani = model->GetOrAdd<FielderAniManager>();
  ani->FindParts();
  ani->m_data.m_defPos = part;
  ani->m_data.m_bThrowLeftHand = throwsLeft;
  return ani;
}

void FielderAniManager::InitAnimation() {
  m_anim->rootMotion = true;
  SetAnimSpeed();
  ParameterInit();
  ForgetAnimation();
}

void FielderAniManager::ParameterInit() {
  SetParameter("RunSpeed", 0);
  SetParameter("SideStep", 0);
  SetParameter("Awaits", 0);
  for (const char* kind : {"CatchType", "ThrowType", "TagType"}) SetParameter(kind, -1);
  SetParameter("ThrowHandLeft", m_data.m_bThrowLeftHand);
  SetParameter("DefencePosition", +m_data.m_defPos);
}

void FielderAniManager::ForgetAnimation() {
  m_data.m_currentType = FielderAniType::None;
  m_data.m_currentAni = -1;
  object->Get<BetweenSteps>()->StepBack();
}

// Also when the figure takes another role.
void FielderAniManager::OnHide() {
  ForgetAnimation();
  SetAnimSpeed();
  m_data.m_bLookAt = false;
  m_data.m_lookAtWeight = 0;
  figure->LookAt({}, 0);
}

void FielderAniManager::PlayAnim(FielderAniType type, float ani, float fadeValue) {
  const auto& [state, parameter] = FielderStates[+type];
  const bool isNewKind = CurrentAni(type) != ani;
  const bool onlyVaries = type == FielderAniType::Idle || type == FielderAniType::Run;
  const bool pullsUp = type == FielderAniType::Idle && CurrentAni(FielderAniType::Run) > AtSpeed;
  if (isNewKind && parameter) SetParameter(parameter, ani);
  if (isNewKind && type == FielderAniType::Idle) {
    SetParameter("bPitching", false);
    SetParameter("RunSpeed", 0);
  }
  if (onlyVaries ? !Plays(type) : isNewKind) {
    const char* shown = pullsUp ? "PullUp" : state;
    if (fadeValue > 0) {
      m_anim->CrossFade(shown, fadeValue, m_layer);
    } else {
      m_anim->Play(shown, m_layer);
    }
  }
  m_data.m_currentType = type;
  m_data.m_currentAni = ani;
  m_data.m_aniFrame = 0;
}

bool FielderAniManager::IsAutoMoveCurrnetAni() const {
  return Plays(FielderAniType::Throw) || Plays(FielderAniType::Catch) || Plays(FielderAniType::CatchError);
}

void FielderAniManager::SetParameter(std::string_view name, float value) { m_anim->SetFloat(name, value); }

float FielderAniManager::TurnToGloveSide(float degrees) const {
  constexpr float NearlyRound = -120;
  const float turn = m_data.m_bThrowLeftHand ? -degrees : degrees;
  return turn > 0 ? turn : turn < NearlyRound ? 180 : 0;
}

void FielderAniManager::ShuffleAside(bool toHisLeft) {
  SetParameter("SideStep", toHisLeft != m_data.m_bThrowLeftHand ? -1 : 1);
  shuffleStepsLeft = StepsOfAPose;
}

void FielderAniManager::AwaitBall(bool low) {
  SetParameter("Awaits", low ? 1 : 2);
  awaitStepsLeft = StepsOfAPose;
}

void FielderAniManager::Settle() {
  shuffleStepsLeft = awaitStepsLeft = 0;
  SetParameter("SideStep", 0);
  SetParameter("Awaits", 0);
  m_data.m_lookAtWeight = 0;
  if (Plays(FielderAniType::Idle) && !m_anim->IsIn("Idle", m_layer)) m_anim->Play("Idle", m_layer);
}

void FielderAniManager::Pause() { m_anim->speed = 0; }
void FielderAniManager::Resume() { m_anim->speed = aniSpeed; }

FielderAniData FielderAniManager::Snapshot() {
  FielderAniData snapshot = m_data;
  snapshot.m_parameters.clear();
  for (const StateMachine::Parameter& parameter : m_anim->Parameters())
    snapshot.m_parameters.push_back(parameter.value);
  return snapshot;
}

void FielderAniManager::Restore(const FielderAniData& snapshot) {
  const std::vector<StateMachine::Parameter> parameters = m_anim->Parameters();
  for (size_t i = 0; i < std::min(parameters.size(), snapshot.m_parameters.size()); ++i) {
    SetParameter(parameters[i].name, snapshot.m_parameters[i]);
  }
  m_data = snapshot;
  ForgetAnimation();
  if (snapshot.m_currentType == FielderAniType::None) return PlayAnim(FielderAniType::Idle, +FielderIdleType::Stand);
  PlayAnim(snapshot.m_currentType, snapshot.m_currentAni);
}

// His eyes.

void FielderAniManager::SetLookAt(bool on, const Ref<SceneObject>& target) {
  m_data.m_bLookAt = on;
  if (on) m_lookAtTarget = target;  // Else his head turns away from it by degrees.
}

// This comes after the jobs, which read the count of the steps before.
void FielderAniManager::OnFixedAnimate() {
  ++m_data.m_aniFrame;
  if (shuffleStepsLeft > 0 && --shuffleStepsLeft == 0) SetParameter("SideStep", 0);
  if (awaitStepsLeft > 0 && --awaitStepsLeft == 0) SetParameter("Awaits", 0);

  float& weight = m_data.m_lookAtWeight;
  if (!m_data.m_bLookAt || !m_lookAtTarget) {
    weight = MoveTowards(weight, 0, LookFade);
  } else if (Common::DistanceXZ(m_lookAtTarget->WorldPosition(), object->position) > TooNearToLook) {
    weight = MoveTowards(weight, FullLook, LookGain);
  } else {
    weight = MoveTowards(weight, 0, LookFadeNearBy);
  }
}

void FielderAniManager::OnLateFrame() {
  const bool looks = m_data.m_lookAtWeight > 0 && m_lookAtTarget;
  if (looks) figure->LookAt(m_lookAtTarget->WorldPosition(), m_data.m_lookAtWeight);
  if (headIsTurned && !looks) figure->LookAt({}, 0);
  headIsTurned = looks;
}

// His body.

Vec3 FielderAniManager::Position() { return object->position; }

float FielderAniManager::Heading() {
  const Vec3 forward = object->rotation * Vec3::Forward;
  return Common::Angle(forward.x, forward.z);
}

void FielderAniManager::MoveTo(Vec3 position) { object->position = position; }

void FielderAniManager::TurnTo(float heading) { object->rotation = Quat::About(Vec3::Up, 90 - heading); }

Ref<SceneObject> FielderAniManager::GetThrowHandPoint() { return figure->Bone("Throw_Dummy_R"); }
Ref<SceneObject> FielderAniManager::GetThrowingStartPoint() { return figure->Bone("Glove_R"); }
Ref<SceneObject> FielderAniManager::GetCatchGlovePoint() { return figure->Bone("Glove_L"); }
Ref<SceneObject> FielderAniManager::GetHead() { return figure->Bone("Bip001 Head"); }
