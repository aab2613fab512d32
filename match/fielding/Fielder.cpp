// The fielders before a pitch, and as the ball is put in play.
#include "match/fielding/Fielder.h"

#include "match/Match.h"
#include "match/character/CharacterManager.h"
#include "match/character/Mood.h"
#include "match/control/InGameController.h"
#include "match/control/Progress.h"
#include "match/field/Ball.h"
#include "match/fielding/Assignments.h"
#include "match/fielding/CatchPlans.h"
#include "match/fielding/FielderAniManager.h"
#include "match/fielding/Movement.h"
#include "match/fielding/Placement.h"
#include "match/fielding/Ratings.h"
#include "match/fielding/ThrowChoice.h"
#include "match/play/DefenceManager.h"
#include "match/running/Runner.h"
#include "match/skills/InGameSkillManager.h"
#include "model/cards/UserPlayerData.h"

namespace {

constexpr int BatteryWaitOnBunt = 20;

CharacterLoadType GearOf(DefencePosition part) {
  if (part == DefencePosition::P) return CharacterLoadType::Pitcher;
  return part == DefencePosition::C ? CharacterLoadType::Catcher : CharacterLoadType::Fielder;
}

}  // namespace

void FieldPlayer::SetJob(FielderJob next) {
  if (job != FielderJob::None) beforeJob = job;
  job = next;
  runningFrame = jobFrame = 0;
}

void FieldPlayer::ShowSkills(AppearTimingType timing) const {
  using InGameSkillManager::PlayerType;
  InGameSkillManager::SkillDisplaySelf(card, timing, PlayerType(+PlayerType::Fielder + +part));
}

Fielder::Fielder() {
  for (DefencePosition part : AllFielders) (*this)[part].part = part;
}

// Before a pitch.

void Fielder::BindFielder(DefencePosition part) {
  FieldPlayer& fielder = (*this)[part];
  fielder.card = Game().GetFielder(part);
  fielder.model = InGame().GetDefenderObject(part);
  fielder.ani = FielderAniManager::Of(fielder.model, part, fielder.card->throwHand == ThrowHand::Left);
  Fielding::SetFielderSpeed(fielder);
}

void Fielder::FielderSetting(DefencePosition part) {
  BindFielder(part);
  FieldPlayer& fielder = (*this)[part];
  fielder.model->Get<CharacterManager>()->SetCharacter(fielder.card, GearOf(part), CharacterLoadType::Fielder,
                                                       IsOfBattery(part) ? DefencePosition::NONE : part);
  fielder.ani->InitAnimation();
  if (!IsOfBattery(part)) return;

  // These two go on from where the pitch has left them.
  fielder.pos = fielder.ani->Position();
  Fielding::ReadAngleBack(fielder);
  Fielding::PlayAnimIdle(fielder);
}

void Fielder::SetFielder(DefencePosition part) {
  FieldPlayer& fielder = (*this)[part];
  Fielding::PlayAnimIdle(fielder);
  Fielding::InitFielderPos(fielder);
  Fielding::SetFielderPos(fielder);
  Fielding::SetTargetAngle(fielder, {});
}

void Fielder::TakeTheField() {
  for (DefencePosition part : AllFielders) {
    BindFielder(part);
    if (IsOfBattery(part)) continue;
    FielderSetting(part);
    SetFielder(part);
  }
}

void Fielder::SetAllFielderPos() {
  for (DefencePosition part : AllFielders) SetFielder(part);
}

void Fielder::TakeFormation() {
  for (DefencePosition part : AllFielders) {
    if (!IsOfBattery(part)) SetFielder(part);
  }
}

void Fielder::SetSpeeds() {
  for (FieldPlayer& fielder : All()) Fielding::SetFielderSpeed(fielder);
}

void Fielder::StandAtEase() {
  for (FieldPlayer& fielder : All()) {
    if (!fielder.ani) continue;
    fielder.ani->SetParameter("bPitching", false);
    Mood::Set(fielder.model, Mood::Calm);
  }
}

void Fielder::InningStart() {
  BallInPlay().HideBall();
  Runners().DeleteRunnerAll();
  for (FieldPlayer& fielder : All()) fielder.model->Hide();
  ForgetPlay();

  // A lesson's next half is simulated.
  if (Game().GameMode != GameMode::Lesson) {
    for (DefencePosition part : AllFielders) {
      FielderSetting(part);
      SetFielder(part);
    }
  }
  const HomeAway side = Game().GetHomeAwayDefence();
  if (Game().IsMyDefence() && Game().GetTeamScore(side) > Game().GetTeamScore(OtherSide(side))) {
    for (DefencePosition part : AllFielders) Progress::Count(CardMission::WinningDefence, Game().GetFielder(part));
  }
  fadeOutWait = false;
}

void Fielder::TurnStart() {
  ForgetPlay();
  SetAllFielderPos();
  for (FieldPlayer& fielder : All()) fielder.ani->SetLookAt(false);
  Runners().TakeStartingLeads();
}

// A play.

void Fielder::SetState(FielderState state) {
  m_data.m_tempState = state;
  m_data.m_frame = 0;
}

void Fielder::SetJob(DefencePosition part, FielderJob job) {
  if (part != DefencePosition::NONE) (*this)[part].SetJob(job);
}

void Fielder::SetAllNoneJob() {
  for (FieldPlayer& fielder : All()) {
    fielder.secondJob = FielderJob::None;
    fielder.SetJob(FielderJob::None);
  }
}

// A steal, a pick-off or a walk starts from this, and makes no plans of its own.
void Fielder::ForgetPlay() {
  FielderData& play = m_data;
  play.m_bFlyOut = play.m_bFoul = play.m_bPress = play.m_homeThrowEff = play.m_bDoubleTry = false;
  play.m_catchMiss = play.m_missBallModifyFlag = false;
  play.m_baseCoverMissCount = 0;
  play.m_realCatchInfo = play.m_normalCatch = play.m_slidingCatch = play.m_divingCatch = {};
  play.m_dynamicCatch = play.m_backUpCatch = {};
  play.m_ballWho = play.m_ballTaker = play.m_relayerWho = DefencePosition::NONE;
  play.m_firstCatcherWho = DefencePosition::P;
  catchFlow.clear();
  SetAllNoneJob();
  for (FieldPlayer& fielder : All()) {
    fielder.waitFrame = 0;
    fielder.tInfo = {};
  }
}

void Fielder::InitValue() {
  ForgetPlay();
  m_data.m_state = FielderState::Catching;
  m_data.m_tempState = FielderState::None;
  m_data.m_sceneChangeType = SceneChangeType::None;
  m_data.m_frame = 0;
}

void Fielder::SetInitCatcherWaitingFrame() {
  if (Defence().m_bBunt) {
    for (FieldPlayer& fielder : All()) fielder.waitFrame = IsOfBattery(fielder.part) ? BatteryWaitOnBunt : 0;
    return;
  }
  for (FieldPlayer& fielder : All()) fielder.waitFrame = Fielding::GetFielderWaitFrame(fielder);
  // On a ball toward first the pitcher breaks for that base at once.
  const float heading = TheFlight().m_startAngleX;
  if (heading > 45 && heading < 65) (*this)[DefencePosition::P].waitFrame = 0;
}

void Fielder::SetHittingFielder() {
  using Status = DefenceManager::Status;
  InitValue();
  if (Defence().m_status == Status::Hitting || Defence().m_status == Status::WildPitch) {
    SetInitCatcherWaitingFrame();
    Fielding::SetCatcher();
    Fielding::SetCheckBaseFrame();
    Fielding::SetThrowBase();
    Fielding::SetRelayerJob();
    Fielding::SetBaseCoverJob();
    Fielding::SetBackUpCatcher();
    Fielding::SetBaseCoverBackUpJob(CheckCatchInfo().cbPos, m_data.m_throwBase);
  }
  for (FieldPlayer& fielder : All()) {
    Fielding::SetFielderPos(fielder);
    Fielding::PlayAnimIdle(fielder);
    fielder.DefenceMoveSkillCheck = false;
    fielder.runningFrame = 0;
    fielder.ani->SetLookAt(true, BallInPlay().m_ballObj);
  }
}
