#include "match/running/Runner.h"

#include "core/Collections.h"
#include "match/Match.h"
#include "match/character/BetweenSteps.h"
#include "match/character/CharacterManager.h"
#include "match/character/Mood.h"
#include "match/control/InGameController.h"
#include "match/field/Ball.h"
#include "match/field/BallPark.h"
#include "match/play/DefenceManager.h"
#include "match/running/BaseRunning.h"
#include "match/running/RunnerAniManager.h"
#include "match/skills/InGameSkillManager.h"
#include "model/cards/UserBatterData.h"

namespace {

constexpr float PosingDistance = 1.5f;  // From his base, while the half is presented.

void Dress(STRunner& runner, bool hasJustBatted) {
  const CharacterLoadType gear = hasJustBatted ? CharacterLoadType::BatterRunner : CharacterLoadType::Runner;
  runner.model->Get<CharacterManager>()->SetCharacter(runner.batter, gear, CharacterLoadType::Runner);
  runner.model->GetOrAdd<BetweenSteps>();
  runner.ani = runner.model->GetOrAdd<RunnerAniManager>();
  runner.ani->Init();
}

void PlaceOffBase(STRunner& runner, float distance, Vec3 facing) {
  Mood::Set(runner.model, Mood::Calm);
  BaseRunning::SetBaseLeadDis(runner);
  runner.pos = BaseRunning::GetRunnerDisPos(runner.currentBase, distance);
  BaseRunning::SetRunnerPos(runner);
  BaseRunning::SetTargetAngle(runner, facing);
}

void ForgetLastPlay(STRunner& runner) {
  runner.startBase = runner.targetBase = runner.nextBase = runner.currentBase;
  runner.onBase = runner.finalBase = NoBase;
  runner.outFrame = 0;
  runner.outFlag = runner.deleteFlag = runner.score = runner.circleRunFlag = runner.bPosOut = false;
  runner.baseArriveRemindFrame = {};
  runner.slidingType = SlidingType::Undecided;
  runner.waitFrame = 0;
  runner.SetState(RunnerState::None);
  Mood::Set(runner.model, Mood::Calm);
}

void TakePlaceAtPlayStart(STRunner& runner) {
  using Status = DefenceManager::Status;
  const Status status = Defence().m_status;
  if (runner.currentBase == BattersBox) {
    constexpr Vec3 BehindTheBox{0, 0, -2.6f};  // From there he sees who steals home, and does not hide him.
    runner.stealFlag = false;
    runner.pos = BaseRunning::RunnerHitterPos(runner);
    if (status == Status::Steal && Defence().CheckBaseSteal(ThirdBase)) runner.pos += BehindTheBox;
    if (!Defence().m_bBunt) runner.waitFrame = BaseRunning::GetRunnerHitWaitFrame(runner);
  } else if (runner.stealFlag && status != Status::PickOff && status != Status::HitByPitched) {
    // A steal keeps the speed that its draw has given it.
    runner.pos = runner.stealBaseLeadingPos;
    if (status == Status::Hitting) BaseRunning::SetRunnerSpeed(runner);
  } else {
    BaseRunning::SetRunnerSpeed(runner);
    BaseRunning::SetBaseLeadDis(runner);
    runner.pos = BaseRunning::GetRunnerDisPos(runner.currentBase, runner.baseLeadingDis);
  }
  BaseRunning::SetRunnerPos(runner);
}

void ShowRunningSkills(const STRunner& runner) {
  using InGameSkillManager::PlayerType;
  const auto role = PlayerType(+PlayerType::RunnerBatter + (runner.currentBase == BattersBox ? 0 : runner.currentBase));
  const DefenceManager::Status status = Defence().m_status;
  if (status != DefenceManager::Status::Hitting || !TheFlight().m_bFoulAngle)
    InGameSkillManager::SkillDisplaySelf(runner.batter, AppearTimingType::Appear_DefenceTurn_BaseRun, role);
  if (status == DefenceManager::Status::Steal && runner.stealFlag)
    InGameSkillManager::SkillDisplaySelf(runner.batter, AppearTimingType::Appear_DefenceTurn_steal, role);
}

int LastLiveAt(std::span<const STRunner> runners, int STRunner::*which, int base) {
  int slot = static_cast<int>(runners.size()) - 1;
  while (slot >= 0 && !(runners[slot].IsLive() && runners[slot].*which == base)) --slot;
  return slot;
}

}  // namespace

// Who is where.

int Runner::GetRunnerNextBase(int base) const {
  for (int slot = 0; slot < m_runnerNum; ++slot) {
    if (m_stRunner[slot].IsLive() && m_stRunner[slot].nextBase == base) return slot;
  }
  return -1;
}

int Runner::GetRunnerOnBase(int base) const { return LastLiveAt(All(), &STRunner::onBase, base); }
int Runner::GetRunnerCurrentBase(int base) const { return LastLiveAt(All(), &STRunner::currentBase, base); }

int Runner::GetRunnerBattingOrder(int base) const {
  const int slot = GetRunnerCurrentBase(base);
  return slot < 0 ? Innings::Nobody : m_stRunner[slot].hitNum;
}

Ref<UserBatterData> Runner::GetBatterDataCurrentBase(int base) const {
  Ref<UserBatterData> card;
  for (const STRunner& runner : All()) {
    if (runner.currentBase == base) card = runner.batter;
  }
  return card;
}

// Coming and going.

void Runner::CreateRunner(int base, const Ref<UserBatterData>& batter, bool hitterFlag, int hitterNum) {
  if (m_runnerNum == MostRunners) return;
  STRunner& runner = m_stRunner[m_runnerNum++] = STRunner{.batter = batter, .hitNum = hitterNum};
  runner.currentBase = runner.startBase = base;
  runner.model = hitterFlag ? InGame().GetNowBatterObject() : InGame().GetBatterObject(hitterNum);
  batter->baseOnFlag = false;
  Dress(runner, hitterFlag);
  BaseRunning::SetRunnerSpeed(runner);
  PlaceOffBase(runner, BaseRunning::InitBasePosDis, BallPark::m_moundPosition);
  runner.ani->PlayAnim(RunnerAniType::Idle);
}

void Runner::DeleteRunner() {
  int kept = 0;
  for (const STRunner& runner : All()) {
    if (runner.IsLive() && runner.currentBase != HomePlate && runner.currentBase != BattersBox) {
      m_stRunner[kept++] = runner;
    } else {
      runner.model->Hide();
    }
  }
  m_runnerNum = kept;
}

void Runner::DeleteRunnerAll() {
  for (const STRunner& runner : All()) runner.model->Hide();
  m_runnerNum = 0;
  ReportBases();
}

void Runner::ReportBases() const {
  for (int base : ScoringBases) Game().m_data.onBase[base] = GetRunnerBattingOrder(base);
}

void Runner::ResetRunner() {
  for (STRunner& runner : All()) {
    if (runner.model->IsActive()) continue;
    runner.model->Get<CharacterManager>()->SetNoneComponent();
    Dress(runner, runner.batter == Game().GetNowHitter());
  }
}

// Between plays.

void Runner::TakeStartingLeads() {
  DeleteRunner();
  for (STRunner& runner : All()) {
    runner.startBase = runner.currentBase;
    runner.stealFlag = false;
    BaseRunning::SetRunnerSpeed(runner);
    PlaceOffBase(runner, BaseRunning::InitBasePosDis, BallPark::m_moundPosition);
    runner.ani->PlayAnim(RunnerAniType::WarmUp);
  }
}

void Runner::PoseForRunnerView() {
  std::vector<float> poses{0, 1, 2, 3};
  ListExtensions::Shuffle(poses);
  for (int slot = 0; slot < m_runnerNum; ++slot) {
    PlaceOffBase(m_stRunner[slot], PosingDistance, {});
    m_stRunner[slot].ani->PlayAnim(RunnerAniType::RunnerViewIdle, poses[slot]);
  }
}

void Runner::PoseForFirstPitch() {
  for (STRunner& runner : All()) PlaceOffBase(runner, BaseRunning::InitBasePosDis, {});
}

void Runner::SetRunner() {
  FlameThrow = m_bScoreCheck = false;
  startScore = {Game().GetTeamScore(HomeAway::Away), Game().GetTeamScore(HomeAway::Home)};
  dockOutPos = BallPark::DockOutPos(Game().GetHomeAwayAttack());
  for (STRunner& runner : All()) {
    ForgetLastPlay(runner);
    TakePlaceAtPlayStart(runner);
    runner.ani->PlayAnim(RunnerAniType::Idle);
    ShowRunningSkills(runner);
  }
}
