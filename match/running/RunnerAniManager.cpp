#include "match/running/RunnerAniManager.h"

#include "engine/scene/App.h"
#include "engine/world/Animator.h"
#include "match/actors/Poses.h"
#include "match/character/CharacterManager.h"

namespace {

const char* ParameterOf(RunnerAniType type) {
  switch (type) {
    case RunnerAniType::Run: return "RunSpeed";
    case RunnerAniType::WarmUp: return "WarmUpType";
    case RunnerAniType::TurnToRun: return "TurnSpeed";
    case RunnerAniType::Sliding:
    case RunnerAniType::Sliding_After: return "SlidingType";
    case RunnerAniType::RunnerViewIdle: return "IdleType";
    default: return nullptr;
  }
}

}  // namespace

void RunnerAniManager::Init() {
  m_anim = object->Get<CharacterManager>()->anim;
  animLayer = m_anim->LayerIndex("Runner");
  current = RunnerAniType::None;
}

void RunnerAniManager::PlayAnim(RunnerAniType type, float parameter) {
  const bool begins = !Plays(type);
  if (!begins && parameter == currentParameter) return;
  const bool pullsUp = type == RunnerAniType::Idle && CurrentAni(RunnerAniType::Run) > AtSpeed;
  if (const char* name = ParameterOf(type)) m_anim->SetFloat(name, parameter);
  current = type;
  currentParameter = parameter;
  if (!begins) return;
  m_anim->Play(pullsUp ? "PullUp" : ToText(type), animLayer);
  startStep = Clock::Current().fixedStep;
}

void RunnerAniManager::SetLeading(bool on) {
  m_anim->SetBool("bBaseLead", leading = on);
  if (!on) return m_anim->SetFloat("LowIdleType", 0);
  current = RunnerAniType::None;  // The last lead's crouch is no lead any more.
  PlayAnim(RunnerAniType::IdleToLead);
}

int RunnerAniManager::AniFrame() const { return static_cast<int>(Clock::Current().fixedStep - startStep); }

bool RunnerAniManager::IsAniEnd(RunnerAniType type) const { return Plays(type) && m_anim->HasEnded(animLayer); }
