#include "match/lesson/SimulationUI.h"

#include "app/common/Emblems.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "engine/world/Animator.h"
#include "match/Match.h"
#include "match/control/Feel.h"
#include "match/control/InGameController.h"
#include "match/fielding/Fielder.h"
#include "match/hud/DefenceUI.h"
#include "match/lesson/ScoreboardUI.h"
#include "match/lesson/SimulationBars.h"
#include "match/lesson/SimulationMessageBox.h"
#include "match/lesson/SimulationRunnerIcon.h"
#include "match/modes/LessonRule.h"
#include "match/play/DefenceManager.h"
#include "match/running/Runner.h"
#include "model/team/BattleTeamData.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/match/StadiumTables.h"

namespace {

using HitResult = Simulation::HitResult;

constexpr float BetweenTurns = 0.3f, BetweenLines = 0.05f, BeforeAtBat = 0.1f;

// The first starter throws six innings, and each reliever one of the last three.
void SetCurrentPitcher() {
  constexpr int FirstHalfOfRelief = 12;
  BattleTeamData& team = *Game().GetDefenceTeam();
  const UserDeckInfo& deck = *team.GetCurrentDeck();
  const int reliever = (Game().m_data.m_rotationCount - FirstHalfOfRelief) / 2;
  const bool isRelieved = Game().m_data.m_rotationCount >= FirstHalfOfRelief && reliever < CommonDefine::RELAYPITMAX;
  team.currentPitcherId = isRelieved ? deck.pitcherRelayID[reliever] : deck.pitcherOrderID[0];
}

std::string_view SoundOf(HitResult result) {
  if (result < HitResult::HR) return "Effect_Lesson_Hit";
  if (result == HitResult::HR) return "Effect_Lesson_Homerun";
  return result <= HitResult::Fly ? "Effect_Lesson_Out" : "";
}

}  // namespace

SCREEN(SimulationUI, Screen,
  WIDGETS(scoreBoard, stadiumTexture, away, home, messageBox, runnerIcon, Homerun, PlayBallObject))
SCREEN_PATH(SimulationUI, "UI/Prefabs/match/lesson/PrivateLessonLineUpUI")

void SimulationUI::Team::Fill(Layout& layout) { WIDGETS(me, teamName, teamLogo, batterBars, pitcherBar, GridAni) }

void SimulationUI::OnCreate() {
  SetInfo();
  Events().halfIsOver.Add({this, &SimulationUI::ClearBatterResult});
}

void SimulationUI::SetInfo() {
  const auto stadium = Tables().stadiumResourceTable.GetBasic(Game().m_data.m_currentStadium->StadiumResourceId);
  stadiumTexture->picture = Common::GetStadiumImage(*stadium, "Loading");
  for (HomeAway side : BothSides) {
    const BattleTeamData& team = *Game().GetTeam(side);
    Team& board = Of(side);
    board.teamName->text = team.nickname;
    board.me->SetActive(side == Game().m_data.m_myHomeAway);
    board.teamLogo->picture = Common::GetLogoTexture(team.CurrentLogoID);
    for (int order = 0; order < std::ssize(board.batterBars); ++order) {
      const UserPlayerData& card = *team.GetHitterData(order);
      board.batterBars[order]->Setting(order + 1, card, LessonRule::IsLessonBatter(side, card.basicId));
    }
  }
}

// The course of it.

void SimulationUI::Play() { Restart(playing, Co_Play()); }

Sequence SimulationUI::Co_Play() {
  TakeRunners();
  PlayBallObject->Hide();
  SetAll();
  if (!startPlayBall) {
    startPlayBall = true;
    co_await Co_PlayBall();
  }
  SetRunnerIcon();
  ChangeSides();
  co_await Seconds(BetweenTurns);
  while (!LessonRule::IsLessonBatterUp()) {
    co_await Co_AtBat();
    if (status == Simulation::Status::GameEnd) co_return InGame().Rule->SetGameEnd();
    messageBox->CursorAni();
  }
  GoPlay();
}

Sequence SimulationUI::Co_PlayBall() {
  constexpr float ShownSeconds = 1.5f;
  for (const auto& icon : runnerIcon) icon->object->Hide();
  PlayEffect("Voice_PlayBall");
  PlayBallObject->Show();
  co_await Seconds(ShownSeconds);
  PlayBallObject->Hide();
}

Sequence SimulationUI::Co_AtBat() {
  const int order = Game().GetNowHitterIndex();
  const HomeAway attack = Game().GetHomeAwayAttack();
  messageBox->AddMessage(
      Format(TextOf(SysMessageType::PrivateLessons_Broadcast_Batter), order + 1, Game().GetNowHitter()->name()));
  co_await Seconds(BeforeAtBat);

  const HitResult result = Simulation::CalcSimulation();
  status = sm.ProcHitResult(result);
  SetBatterBarResult(order, attack, result);
  if (result == HitResult::HR) co_await Seconds(BetweenTurns);
  for (const std::string& line : sm.texts) {
    messageBox->AddMessage(line);
    co_await Seconds(BetweenLines);
  }
  if (status == Simulation::Status::AttackRotation) {
    Start(Co_ClearResults());
    ChangeSides();
  }
  co_await Seconds(BetweenTurns);
  SetAll();
}

Sequence SimulationUI::Co_ClearResults() {
  co_await Seconds(BetweenTurns);
  ClearBatterResult();
}

// To the field and back.

void SimulationUI::TakeRunners() {
  sm.simulationRunners.clear();
  for (int base : {ThirdBase, SecondBase, FirstBase}) {
    const int order = Game().m_data.onBase[base];
    if (order != Innings::Nobody) sm.simulationRunners.push_back({base, base, order});
  }
  Runners().DeleteRunnerAll();
}

void SimulationUI::GoPlay() {
  for (HomeAway side : BothSides) {
    for (const auto& bar : Of(side).batterBars) bar->OnOff(false);
  }
  Defence().PutRunners(sm.GetRunner(FirstBase), sm.GetRunner(SecondBase), sm.GetRunner(ThirdBase));
  Fielders().TakeTheField();
  InGame().SetState(InGameController::State::BatterView);
}

// The boards.

void SimulationUI::SetAll() {
  SetCurrentPitcher();
  const HomeAway attack = Game().GetHomeAwayAttack();
  for (HomeAway side : BothSides) {
    const Team& board = Of(side);
    for (int order = 0; order < std::ssize(board.batterBars); ++order)
      board.batterBars[order]->OnOff(side == attack && order == Game().GetNowHitterIndex());
    board.pitcherBar->Setting(*Game().GetTeam(side)->GetCurrentPitcher());
    board.pitcherBar->OnOff(side != attack);
  }
  SetRunnerIcon();
  scoreBoard->Setting();
}

void SimulationUI::SetRunnerIcon() {
  constexpr std::string_view Entrances[] = {"PLPlayerIcon_On", "PLPlayerIcon_3B", "PLPlayerIcon_2B", "PLPlayerIcon_1B"};
  const BattleTeamData& team = *Game().GetAttackTeam();
  for (int base = HomePlate; base < BaseCount; ++base) {
    const int order = base == HomePlate ? Game().GetNowHitterIndex() : sm.GetRunner(base);
    if (order < 0) {
      runnerIcon[base]->object->Hide();
      continue;
    }
    const bool isLessonBatter = base == HomePlate && LessonRule::IsLessonBatterUp();
    runnerIcon[base]->Setting(*team.GetHitterData(order), isLessonBatter ? "PLPlayerIcon_Me" : Entrances[base]);
  }
}

void SimulationUI::ChangeSides() {
  for (HomeAway side : BothSides) Of(side).GridAni->Play(side == Game().GetHomeAwayAttack() ? "Attack" : "Defence");
}

// A turn that was played on the field makes no sound here.
void SimulationUI::SetBatterBarResult(int index, HomeAway attack, HitResult result) {
  Of(attack).batterBars.at(index)->SetResult(result);
  Homerun->SetActive(result == HitResult::HR);
  const std::string_view sound = SoundOf(result);
  if (!sound.empty() && InGame().m_state == InGameController::State::SimulationView) PlayEffect(sound);
}

void SimulationUI::MarkPlayedTurn(HitResult result) {
  const Ref<SimulationUI>& boards = DefenceHud().simulationUI;
  if (boards) boards->SetBatterBarResult(Game().GetNowHitterIndex(), Game().GetHomeAwayAttack(), result);
}

void SimulationUI::ClearBatterResult() {
  for (HomeAway side : BothSides) {
    for (const auto& bar : Of(side).batterBars) bar->SetResult(HitResult::None);
  }
}
