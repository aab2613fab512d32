// One turn is one pitch: how it is made ready, what it counts if nobody hits it, and what follows.
#include "app/requests/Quintaro2WebClient.h"
#include "core/CommonDefine.h"
#include "core/FilePathDefines.h"
#include "core/common/Chance.h"
#include "core/settings/ResourceManager.h"
#include "core/ui/UIManager.h"
#include "engine/base/Log.h"
#include "match/Match.h"
#include "match/actors/Batter.h"
#include "match/actors/Catcher.h"
#include "match/ai/InGameAIManager.h"
#include "match/batting/SwingModel.h"
#include "match/control/Feel.h"
#include "match/control/ITcpClient.h"
#include "match/control/InGameController.h"
#include "match/control/Progress.h"
#include "match/effects/InGameGoPool.h"
#include "match/fielding/Fielder.h"
#include "match/hud/UIInGame.h"
#include "match/items/InGameConsumableUI.h"
#include "match/pitch/BallPointPool.h"
#include "match/pitch/BallPointZoom.h"
#include "match/pitch/MissMark.h"
#include "match/pitch/Pitcher.h"
#include "match/pitch/StrikeZone.h"
#include "match/play/DefenceManager.h"
#include "match/rules/InGameRule.h"
#include "match/running/Runner.h"
#include "match/skills/InGameSkillManager.h"
#include "match/states/InGameStateBase.h"
#include "model/account/UserData.h"
#include "model/team/BattleTeamData.h"
#include "protocol/economy/ConsumableMessages.h"
#include "tables/TableManager.h"

namespace {

constexpr float StrikeOutSeconds = 1.5f;

// By the next frame the computer's side has had its skills checked too.
Sequence Co_ShowSkillsToNewBatter() {
  co_await NextFrame();
  InGameSkillManager::SkillDisplay(AppearTimingType::Appear_BatterSet);
}

}  // namespace

// Before the pitch.

void InGameController::BatterBoxSet() {
  uiInGame->SetInfo();
  if (catcher->IsShown()) catcher->Idle(true);
  // Each side's first batter stands in the box already.
  const bool hasBatted = std::exchange(Game().m_data.startInning[Game().GetHomeAwayAttack()], true);
  batter->SetBatterBoxMotion(!hasBatted);
  AIManager->RepeatInit();
}

void InGameController::BattingReady() {
  missMark->Hide();
  ballPointZoom->object->Hide();
  pitch = {};
  swing->BattingReady();
  pitcher->BattingReady();
  batter->BattingReady();
}

void InGameController::TurnStart() {
  GameManager& game = Game();
  // In a real-time match the battle server opens these two gates.
  game.IsTurnStart = game.IsPitching = !IsRealTime();
  if (IsRealTime()) {
    SendSyncProtocol({this, [this] { Battle().SendTurnStartQ(sendSkillIds); }}, ConnectionWaitTime::turnStart);
  } else {
    turnEndCount = 0;
    if (game.m_data.m_nextHitter) Start(Co_ShowSkillsToNewBatter());
    game.m_data.m_nextHitter = false;
  }
  ballPointPool->ShowOldMark();
  m_defenceMgr->TurnStart();
}

// Its choice.

void InGameController::AI_Pitching() { AIManager->AIPitchingSet(); }

void InGameController::Bot_Pitching() {
  const UserPitcherData& card = *pitcher->pitcherData;
  const auto pitchAt = [&](int order) { return Tables().pitchingBallTable[card.GetBallTypeIDFromOrder(order, false)]; };
  const auto preference = [](const QuintaroTable::PitchingBall& ball) {
    return std::pair(Game().AllowsPitch(ball), ball.PitchingBallType == +PitchingBallType::FourseamFastball);
  };
  pitch.ballData = pitchAt(0);
  for (int order = 1; order < card.GetPitchingBallTypeCount(); ++order) {
    if (preference(*pitchAt(order)) > preference(*pitch.ballData)) pitch.ballData = pitchAt(order);
  }
  pitch.PitchTiming = PitchingTiming::Pitching;
  pitch.pitchingArrive = {strikeZone->strikeCenterPosition, 50, 50};
  pitcher->BallSpeed = pitch.ballData->BallSpeed;
}

void InGameController::SetMissBall() {
  if (pitch.ballData) return;
  pitch.IsBadBall = true;
  pitch.ballData = pitcher->BadBall();
  pitch.timingBarStep = Trunc(Tuning(GMPitching::PitchingBallTimingBar_BasicStep));
  pitch.PitchTiming = PitchingTiming::Miss;
  pitch.pitchingArrive = {strikeZone->strikeCenterPosition, 50, 50};
  PlayEffect("07_efffect_ball_choice");
}

// In the catcher's glove.

void InGameController::OnPitchingBallEnd() {
  if (!pitch.CatcherBallP || !pitch.CatcherBallB) return;
  strikeZone->SetActive(true);
  pitch.CatcherBallP = pitch.CatcherBallB = false;
  pitch.CatcherBall = true;
  if (const Ref<InGameStateBase> state = InGameState()) state->PitchingBallEnd();
  m_defenceMgr->m_pitchingBallCatcher = true;
}

void InGameController::SetPlayResult() {
  const bool isStrike = swing->isSwing || strikeZone->CheckStrikeZone();
  pitch.ResultType = isStrike ? PitchingResultType::Strike : PitchingResultType::Ball;
  if (isStrike) {
    Game().AddStrike();
    if (Game().m_data.IsStrikeOut() && Game().IsMyDefence()) Vibrate(Phone::Impact::Heavy);
  } else {
    Game().AddBall();
    Events().ballCalled();
  }

  const bool isStrikeOut = Game().m_data.IsStrikeOut();  // With a steal the next batter's count has begun by then.
  stealFlag = StartSteal();
  if (!swing->isSwing) {
    batter->NoSwing(!isStrike);
    if (isStrikeOut) batter->Angry();  // He does not go back into his stance first.
  }
  catcher->Catch();
}

bool InGameController::StartSteal() {
  const Innings& count = Game().m_data;
  if (std::ranges::none_of(Runners().All(), &STRunner::stealFlag) || count.IsWalk()) return false;
  if (!count.IsStrikeOut()) return m_defenceMgr->Steal();

  if (count.OutsToGo() <= 1) return false;  // It ends the half.
  StrikeOut();
  if (m_state == State::GameResult) return true;  // And this one the match: nothing follows it.
  if (!m_defenceMgr->Steal()) return false;
  // The next batter holds the place among the runners, but the last still stands in the box.
  Runners().Last().model->Hide();
  return true;
}

void InGameController::OnPlayResultEnd() {
  inGameGoPool->HideSkillEffectAll();
  if (IsRealTime()) {
    Battle().TurnEnd();
  } else {
    CheckSingleConsumableItemUse();
    NextCoStart();
  }
  InGameSkillManager::InitSkill(ApplyTimingType::AT_BatterTurn);
  InGameSkillManager::InitSkill(ApplyTimingType::AT_PitcherTurn);
}

List<Ref<Zez::Item>> InGameController::ItemsOfThisTurn() const {
  const bool sidesHaveChanged = ThePlay().m_sceneChangeType == SceneChangeType::AttackRotation;
  const bool userPitched = Game().IsMyDefence() != sidesHaveChanged;
  return userPitched ? Consumables().GetPitcherConsumableItem() : Consumables().GetBatterConsumableItem();
}

void InGameController::CheckSingleConsumableItemUse() {
  if (m_defenceMgr->m_status == DefenceManager::Status::PickOff) return;
  // Ball four, and the strike that ends a half, lead to a play, whose end asks again.
  if (pitch.itemsReported) return;
  pitch.itemsReported = true;
  const auto message = New<ZezGame::ConsumableItemUseReq>();
  message->UsedItems = ItemsOfThisTurn();
  if (message->UsedItems.empty()) return;

  chekConsumableItemUse = true;
  const auto answered = [this](Ref<ZezGame::ConsumableItemUseRes> answer) {
    chekConsumableItemUse = false;
    for (const Ref<Zez::Item>& item : answer->Items) UserData::Instance()->SetItemCount(item);
    if (uiInGame) Consumables().Recount();
  };
  Quintaro2WebClient::Request(message, false, {this, answered}, {this, [this] { chekConsumableItemUse = false; }});
}

// What follows.

// A correction may tell of a play that this phone has not seen: with other runners, or as the end of the half.
void InGameController::GoOnAfterTurn(bool isCorrected) {
  if (m_state == State::DefenseView || isCorrected) {
    Fielders().SetNextView();
  } else {
    NextCoStart();
  }
}

Sequence InGameController::NextSequence() {
  co_await NextFrame();
  co_await While([this] { return chekConsumableItemUse; });
  if (Game().m_data.IsStrikeOut()) {
    co_await StrikeOutSequence();
  } else if (Game().m_data.IsWalk()) {
    Events().judged(JUDGMENTTYPE::TYPE_BASEONBALL, false);
    BaseOnBalls();
  } else {
    if (catcher->IsShown()) catcher->Idle(true);
    if (Game().m_data.startInning[Game().GetHomeAwayAttack()]) {
      pitcher->Ready(true);
    } else {
      pitcher->Stand();
    }
    if (const Ref<InGameStateBase> state = InGameState()) state->Next();
  }
}

Sequence InGameController::StrikeOutSequence() {
  StrikeOut();
  co_await Seconds(StrikeOutSeconds);
  if (m_state == State::GameResult) co_return;
  if (Game().m_data.IsHalfOver()) {
    m_defenceMgr->AttackRotation();
  } else {
    NextCoStart();
  }
}

void InGameController::StrikeOut() {
  Events().judged(JUDGMENTTYPE::TYPE_STRIKEOUT, false);
  Progress::CountStrikeOut();
  Progress::CountBatterOut();
  Progress::Count(Zez::LessonXpGetType::Out);

  GameManager& game = Game();
  game.OnBaseCount = 0;
  game.AddOut();
  const int shift = game.GetDefenceTeam()->currentShiftBasicId;
  game.AddBatterIdx();
  if (game.GetDefenceTeam()->currentShiftBasicId != shift) Fielders().TakeFormation();
  ++game.GetNowPitcher()->record.strikeOutCount;

  uiInGame->SetInfo();
  batter->Angry();
  pitcher->PitchingOut();
  if (Rule->GameEndCheck(E_GAMEENDTYPE::ST_STRIKEOUT)) Rule->SetGameEnd();
}

void InGameController::BaseOnBalls() {
  m_defenceMgr->BaseOnBalls();
  SetState(State::DefenseView);
}

void InGameController::HitByPitched() {
  m_defenceMgr->HitByPitched();
  SetState(State::DefenseView);
}

// Pitcher changes.

void InGameController::ChangePitcher(int basicId) {
  GetNowPitcherObject()->Hide();
  Game().ExchangePitcher(Game().GetHomeAwayDefence(), basicId);
  CharacterSetting(CharacterLoadType::Pitcher);
  Progress::CountNewDuel();
}

void InGameController::ChangePitcherSelected(int basicId) {
  ChangePitcher(basicId);
  ResourceManager::CreateSceneObject(std::string(FilePathDefines::EFFECT_PATH) + "Eff_PitcherChange", pitcher->object,
                                     false);
  if (Game().IsMyAttack()) {
    UIManager::Instance()->HideAlert();
  } else {
    uiInGame->ChangePitcherShow(false);
  }
  uiInGame->InfoSetUpdate();
  if (const Ref<InGameStateBase> state = InGameState()) state->PitcherChangeEnd();
}

Sequence InGameController::Co_AIChangePitcher(bool isPvP) {
  co_await Seconds(Common::Rand(2.0f, 3.0f));
  const BattleTeamData& team = *Game().GetDefenceTeam();
  int reliever = team.GetChangePitcher();
  if (reliever == 0) {
    Log::Error("교체 가능한 투수가 없다??");
    reliever = team.GetCurrentDeck()->pitcherRelayID[0];
  }
  if (isPvP) {
    Battle().SendChangePitcherSelected(false, reliever);
  } else {
    ChangePitcherSelected(reliever);
  }
}
