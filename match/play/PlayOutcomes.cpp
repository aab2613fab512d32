// What a play leads to: runs, the home run's ceremony, and the end of the half.
#include "core/AudioManager.h"
#include "core/common/Chance.h"
#include "core/common/Maths.h"
#include "engine/world/Animator.h"
#include "match/Match.h"
#include "match/cameras/MainCamera.h"
#include "match/cameras/PlayShot.h"
#include "match/character/CharacterManager.h"
#include "match/control/Feel.h"
#include "match/control/InGameController.h"
#include "match/effects/InGameGoPool.h"
#include "match/field/Ball.h"
#include "match/fielding/Fielder.h"
#include "match/fielding/FielderAniManager.h"
#include "match/fielding/Movement.h"
#include "match/hud/DefenceUI.h"
#include "match/hud/RunnerScreen.h"
#include "match/hud/UIInGame.h"
#include "match/pitch/BallPointPool.h"
#include "match/play/DefenceManager.h"
#include "match/rules/InGameRule.h"
#include "match/running/BaseRunning.h"
#include "match/running/Runner.h"
#include "match/running/RunnerAniManager.h"
#include "match/show/ClubMatchUI.h"
#include "match/show/RunnerStateCameraUI.h"
#include "match/show/TeamPreviewEnd.h"
#include "model/team/BattleTeamData.h"

namespace {

constexpr int StepsOfWalkingOff = 150;
constexpr int StepsOfCeremony = 190;

bool RunEndsTheHalf() {
  using enum E_GAMEENDTYPE;
  return std::ranges::any_of(std::array{BASIC_SCORE, ST_GETSCORE, ST_LOSE_SCORE, ST_LOSE_NO_SCORE},
                             [](E_GAMEENDTYPE reason) { return InGame().Rule->GameEndCheck(reason); });
}

void ScoreUnseen(STRunner& runner) {
  if (!runner.score) {
    runner.score = true;
    Game().AddScore(1);
  }
  runner.deleteFlag = true;
  runner.model->Hide();
}

// His trot is left out: he is seen as he comes in from third base.
void BringToThePlate(STRunner& batter) {
  constexpr Vec3 UpTheLine{-11, 0, 10};
  batter.pos = BaseRunning::RunnerBasePos(HomePlate);
  BaseRunning::SetAngle(batter, Common::Angle(batter.pos.x - UpTheLine.x, batter.pos.z - UpTheLine.z));
  BaseRunning::SetRunnerPos(batter);
  batter.SetState(RunnerState::HomerunCeremony);
  batter.ani->PlayAnim(RunnerAniType::Ceremony);
}

}  // namespace

void DefenceManager::AddBatterIdx() { Game().AddBatterIdx(); }

void DefenceManager::AddScore(int add, float time) {
  GameManager& game = Game();
  const int awayBefore = game.GetTeamScore(HomeAway::Away), homeBefore = game.GetTeamScore(HomeAway::Home);
  game.AddScore(add);
  m_defenceUI->ShowScore(awayBefore, homeBefore, time);
  PlayEffect("Voice_GetScore");
  if (!RunEndsTheHalf()) return;

  if (game.GetHomeAwayAttack() == HomeAway::Away) {
    ThePlay().rotationCamera = VirCamType::Effect_FullScoreChange1;
    AttackRotation();
    // A drill or a stage may end with an earlier run.
    if (game.GetTeamScore(HomeAway::Away) >= game.MAX_SCORE) m_defenceUI->ShowMaxScoreChange();
  } else {
    ThePlay().rotationCamera = VirCamType::Effect_FullScoreChange2;
    AnnounceWinner();
    m_fielder->SetSceneChange(SceneChangeType::GameEnd, StepsOfWalkingOff);
    m_hittingBall->HideBall();
  }
}

// The batter's own run is added when it is over.
void DefenceManager::SetHomerunCeremony() {
  constexpr Vec3 OutOfTheWay{-0.5f, 0, -5};
  constexpr float FanfareDelay = 0.5f;
  InGame().inGameGoPool->HideSkillEffectAll();
  m_fielder->SetSceneChange(SceneChangeType::HomeRun, StepsOfCeremony);
  m_fielder->SetAllNoneJob();

  for (STRunner& runner : m_runner->All().first(m_runner->Count() - 1)) ScoreUnseen(runner);
  BringToThePlate(m_runner->Last());
  GreetAtThePlate();
  Fielding::SetTargetAngle((*m_fielder)[DefencePosition::P], {});
  FieldPlayer& catcher = (*m_fielder)[DefencePosition::C];
  catcher.ani->MoveTo(catcher.pos = OutOfTheWay);

  m_defenceUI->RunnerScreen->object->Hide();
  m_defenceUI->HomerunUI->Show();
  Hud().SituationShow(false);  // Its place is taken.
  Cameras().CameraSet(VirCamType::Effect_Homerun);
  PlayEffect("07_effect_batting_hit");
  AudioManager::Instance()->PauseBGM();
  Start(AudioManager::Instance()->PlaySFXSequence("Sound/FX/KX_FX_Homerun", FanfareDelay));
}

// Those who bat next have come out to meet him.
void DefenceManager::GreetAtThePlate() {
  constexpr Vec3 Places[] = {{1.9f, 0, 1.5f}, {-1.7f, 0, 1.3f}};
  for (int mate = 0; mate < std::ssize(Places); ++mate) {
    const int order = GameManager::GetHitterIndexCalc(Game().GetNowHitterIndex() + 1 + mate);
    const Ref<SceneObject> model = InGame().GetBatterObject(order);
    const Ref<CharacterManager> figure = model->Get<CharacterManager>();
    figure->SetCharacter(Game().GetAttackTeam()->GetHitterData(order), CharacterLoadType::Runner,
                         CharacterLoadType::None);
    figure->SetParam("IdleType", float(mate));
    figure->anim->Play("Win");
    model->position = Places[mate];
    model->LookAt({});
    greeters.push_back(model);
  }
}

void DefenceManager::AttackRotation() {
  InGame().ballPointPool->ReturnOldBallPoint();
  if (InGame().IsAtThePlate()) EndHalfAtThePlate();
  m_fielder->SetSceneChange(SceneChangeType::AttackRotation, StepsOfWalkingOff);
  Start(SequenceRotationUI());
  if (Game().IsEndGameRotation(Game().m_data.m_rotationCount + 1)) AnnounceWinner();
}

// The camera stays with the run, or with whoever was called out, until that has been read.
Sequence DefenceManager::Co_ShowEndOfHalf(VirCamType shot) {
  constexpr int RunIsSeen = 35;  // Steps.
  const bool isRun = shot == VirCamType::Effect_FullScoreChange1 || shot == VirCamType::Effect_FullScoreChange2;
  int steps = isRun ? RunIsSeen : 0;
  for (const STRunner& runner : m_runner->All()) {
    if (runner.outFlag) steps = std::max(steps, PlayStory::CallIsRead - runner.outFrame);
  }
  const auto isPictureNew = [] {
    const auto picture = Cameras().live.As<PlayShot>();
    return picture && picture->IsNew();
  };
  while (steps-- > 0 || isPictureNew()) co_await NextFixedStep();
  m_fielder->FaceTheDugout();
  Cameras().CameraSet(shot);
}

void DefenceManager::ShowNextHalf() {
  if (Game().GameMode == GameMode::ClubCooperation || Game().GameMode == GameMode::Lesson) {
    m_fielder->InningStart();
    if (Game().GameMode == GameMode::ClubCooperation) ClubMatchUI::TakeBases();
    m_defenceUI->teampreviewEnd->Setting(HomeAway::Home);
  } else {
    m_defenceUI->runnerStateCamera->FadeOut(Game().GetHomeAwayAttack(), {m_fielder, &Fielder::InningStart});
  }
}

bool DefenceManager::IsScoreShown() const { return m_defenceUI->IsScoreShown(); }

// The batter who has struck out walks off as a runner. The order has moved on already, and goes back for that moment.
void DefenceManager::EndHalfAtThePlate() {
  ThePlay().m_state = FielderState::SceneChange;
  ThePlay().rotationCamera =
      Common::RandRatio(50) ? VirCamType::Effect_StrikeOutChagne1 : VirCamType::Effect_StrikeOutChagne2;
  int& batterIndex = Game().m_data.m_currentBatterIndex[Game().GetHomeAwayAttack()];
  const int nextBatter = std::exchange(batterIndex, GameManager::GetHitterIndexCalc(batterIndex - 1));
  m_hittingBall->SetAtRest({});
  AddBatterAsRunner();
  InGame().SetState(InGameController::State::DefenseView);
  m_runner->SetRunner();
  batterIndex = nextBatter;
}

// A drill's result view tells.
void DefenceManager::AnnounceWinner() {
  if (Game().GameMode == GameMode::STMode) return;
  Game().m_data.m_winHomeAway = InGame().Rule->GetWinner();
  InGame().PlayResultBgm();
}

Sequence DefenceManager::SequenceRotationUI() {
  m_defenceUI->RunnerScreen->object->Hide();
  // By steps, since the play waits for the popup that follows.
  for (int step = 0; step < StepsPerSecond; ++step) co_await NextFixedStep();
  m_defenceUI->AttackRotationUI();
  co_await Seconds(1);
  m_defenceUI->HomerunUI->Hide();
}
