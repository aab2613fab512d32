/*
 * Runs the match scene: it moves between the play states, passes the battle server's news to the
 * current one, and finds the figure that stands for a player. OnCreate makes the rule from which
 * the loading step takes its actions, and ControlStart sets that rule going. The figures lie in
 * playerObjects by side and position, with the relievers after DH, so the lookups depend on the
 * order in which LoadPlayer fills it.
 */
#include "match/control/InGameController.h"

#include "app/global/Global.h"
#include "app/scenes/ControllerManager.h"
#include "app/scenes/LoadingManager.h"
#include "core/AudioManager.h"
#include "core/ui/UIManager.h"
#include "match/Match.h"
#include "match/actors/Batter.h"
#include "match/actors/Catcher.h"
#include "match/actors/Referee.h"
#include "match/ai/InGameAIManager.h"
#include "match/batting/SwingModel.h"
#include "match/cameras/MainCamera.h"
#include "match/character/CharacterManager.h"
#include "match/control/ITcpClient.h"
#include "match/effects/InGameGoPool.h"
#include "match/link/BattleSession.h"
#include "match/pitch/Pitcher.h"
#include "match/play/DefenceManager.h"
#include "match/rules/InGameRule.h"
#include "match/running/Runner.h"
#include "match/skills/InGameSkillManager.h"
#include "match/states/InGameStateBase.h"
#include "model/team/BattleTeamData.h"
#include "tables/SysMessageTable.h"

namespace {

// Index in playerObjects of the first reliever. The figures from P to DH come before him, so the
// third reliever is found at this value plus 2.
constexpr int FirstRelieverModel = +DefencePosition::DH + 1;

PerApp<Ref<InGameController>> liveController;

// The match's step of the loading screen.
class IngameLoading : public ActionLoading {
  void Init() override {
    // OnCreate sets Rule only after it has listed this step, so Init must not run until OnCreate
    // has got that far.
    actions = InGame().Rule->GetLoadActions();
    ActionLoading::Init();
  }

  // The box that said so has gone with the last scene.
  void Start() override {
    if (IsRealTime() && BattleSession::Of(Game().PvPMode)->networkfailPopup) Global::Instance()->NetworkErrPopup();
    ActionLoading::Start();
  }
};

// Gives a figure its role at the plate.
template <class Actor>
Ref<Actor> TakeRole(const Ref<SceneObject>& model, const Ref<UserPlayerData>& card, CharacterLoadType role) {
  model->Get<CharacterManager>()->SetCharacter(card, role, role);
  const Ref<Actor> actor = model->Get<Actor>();
  actor->SetPosition();
  actor->Show(true);
  return actor;
}

}  // namespace

SCREEN(InGameController, ControllerBase,
  WIDGETS(m_defenceMgr, mainCamera, runnerCamera)
  SETTINGS(enterTime, standingTime))

const Ref<InGameController>& InGameController::Instance() { return *liveController; }

E_OPERATIONTYPE InGameController::GetOperationType() {
  return Game().GameMode == GameMode::TutorialMode ? E_OPERATIONTYPE::TOUCHDRAG : SaveData::Instance()->Operation();
}

void InGameController::OnCreate() {
  ControllerManager::Instance()->reserveState = GameState::InGame;
  ControllerBase::OnCreate();
  *liveController = Self(this);
  LoadingManager::Instance()->listLoadingBases = {New<IngameLoading>()};

  // Not once it has loaded: a match that is joined again may have heard by then that nobody else is there.
  Game().IsUserAutoPlay = Game().IsBotPlay = false;
  // Chosen by the mode as it is now, so GameMode has to be set before the scene is created.
  Rule = InGameRule::OfCurrentMode();
  swing = New<SwingModel>();
  AIManager = New<InGameAIManager>();
  AIManager->Init();
}

void InGameController::ControlStart() {
  Rule->InGameStart();
  InGameSkillManager::CheckSkill(ApplyTimingType::AT_IngameStart, true);
  if (IsRealTime()) Global::Instance()->StartAlive({Nobody, [] { Battle().SendAlive(); }});
}

// Its cameras and its play must not see another frame, which may be that of the next match.
void InGameController::ControlEnd() {
  object->Hide();
  ControllerBase::ControlEnd();
}

// The play states.

void InGameController::SetState(State next) {
  // A battle server may end the match in the middle of anything.
  if (IsRealTime() && m_state == State::GameResult && next != m_state) return;
  // The old state ends while m_state still names it. Setting the current state again is no
  // shortcut: it ends and starts anew.
  if (const Ref<InGameStateBase> old = InGameState()) old->End();
  m_state = next;
  inGameGoPool->HideSkillEffectAll();
  m_defenceMgr->ViewSetting();
  if (const Ref<InGameStateBase> entered = InGameState()) entered->Start();
}

void InGameController::OnGameStart() {
  if (Game().IsMyAttack()) return SetState(State::BatterView);
  PitcherViewBaseCameraSet();
  SetState(State::PitcherView);
}

void InGameController::PitcherViewBaseCameraSet() {
  // The names cross over: a hitter on the Left gets Pitcher_Base_Right, any other gets
  // Pitcher_Base_Left.
  const bool leftBox = Game().GetNowHitterPosition() == HitterPosition::Left;
  mainCamera->CameraSet(leftBox ? VirCamType::Pitcher_Base_Right : VirCamType::Pitcher_Base_Left);
}

void InGameController::PlayResultBgm() {
  const HomeAway winner = Game().m_data.m_winHomeAway;
  // Without a winner neither flag is set, and the track is DRAW. The test for None is needed
  // because a user without a side would otherwise match it. In STMode a win by the other side
  // plays DRAW as well.
  const bool won = winner != HomeAway::None && winner == Game().m_data.m_myHomeAway;
  // A drill that has failed is no defeat.
  const bool lost = winner != HomeAway::None && !won && Game().GameMode != GameMode::STMode;
  AudioManager::Instance()->PlayBGM(std::string("Sound/BGM/KX_BGM_08_") + (won ? "WIN" : lost ? "LOSE" : "DRAW"));
}

// The players' figures.

void InGameController::CharacterSetting(CharacterLoadType type) {
  // The last batter leaves the box, unless he has become a runner.
  if (batter && batter->IsLive() && batter->batterData != Game().GetNowHitter()) batter->Show(false);

  if (type == CharacterLoadType::Batter) {
    batter = TakeRole<Batter>(GetNowBatterObject(), Game().GetNowHitter(), type);
  } else if (type == CharacterLoadType::Pitcher) {
    pitcher = TakeRole<Pitcher>(GetNowPitcherObject(), Game().GetNowPitcher(), type);
  } else if (type == CharacterLoadType::Catcher) {
    catcher = TakeRole<Catcher>(GetDefenderObject(DefencePosition::C), Game().GetFielder(DefencePosition::C), type);
  }
  if (m_referee) m_referee->Show(true);
}

void InGameController::SetPlateCharacters() {
  for (auto type : {CharacterLoadType::Batter, CharacterLoadType::Pitcher, CharacterLoadType::Catcher})
    CharacterSetting(type);
}

Ref<SceneObject> InGameController::GetNowPitcherObject() const {
  const BattleTeamData& team = *Game().GetDefenceTeam();
  const UserDeckInfo& deck = *team.GetCurrentDeck();
  const std::vector<Ref<SceneObject>>& models = playerObjects[Game().GetHomeAwayDefence()];
  if (team.currentPitcherId == deck.GetStartingPitcherBasicID()) return models.at(+DefencePosition::P);
  const auto reliever = std::ranges::find(deck.pitcherRelayID, team.currentPitcherId);
  // Neither the starter nor a listed reliever: there is no figure for him, and the caller gets an
  // empty reference.
  if (reliever == deck.pitcherRelayID.end()) return {};
  // pitcherRelayID and LoadPlayer must list the relievers in the same order. The second in the
  // deck has offset 1, and so takes the figure after the first reliever's.
  return models.at(FirstRelieverModel + (reliever - deck.pitcherRelayID.begin()));
}

Ref<SceneObject> InGameController::GetBatterObject(int battingOrder) const {
  // Figures are kept by defence position, so the place in the batting order is translated first. A
  // hitter thus has one figure at bat, on base and in the field.
  const DefencePosition position = Game().GetAttackTeam()->CurrentDefencePosFromBatOrder(battingOrder);
  return playerObjects[Game().GetHomeAwayAttack()].at(+position);
}

Ref<SceneObject> InGameController::GetNowBatterObject() const { return GetBatterObject(Game().GetNowHitterIndex()); }

Ref<SceneObject> InGameController::GetRunnerObject(int base) const {
  const int battingOrder = Runners().GetRunnerBattingOrder(base);
  return battingOrder < 0 ? nullptr : GetBatterObject(battingOrder);
}

Ref<SceneObject> InGameController::GetDefenderObject(DefencePosition position) const {
  // The place at P holds the starter alone; with a reliever on the mound the figure is another
  // one.
  if (position == DefencePosition::P) return GetNowPitcherObject();
  return playerObjects[Game().GetHomeAwayDefence()].at(+position);
}

void InGameController::HidePlayers() {
  for (HomeAway side : BothSides) {
    for (const Ref<SceneObject>& model : playerObjects[side]) model->Hide();
  }
}

void InGameController::EmptyTheField() {
  HidePlayers();
  m_referee->Show(false);
  Cameras().CameraSet(VirCamType::Effect_STModeResult);
}

void InGameController::SettlePlayers() {
  for (HomeAway side : BothSides) {
    for (const Ref<SceneObject>& model : playerObjects[side]) {
      if (model->IsShown()) model->Get<CharacterManager>()->Settle();
    }
  }
  m_referee->Settle();
}

// What a battle connection reports.

void InGameController::OnReadyAll() {
  if (const Ref<InGameStateBase> state = InGameState()) state->ReadyAll();
}

void InGameController::OnOppornentReady() {
  if (const Ref<InGameStateBase> state = InGameState()) state->OppornentReady();
}

void InGameController::OppornentDisconnect() {
  constexpr float NoticeSeconds = 1;
  if (Game().IsBotPlay) return;
  // Set before anyone is told, so a second report stops at the check above, and the state already
  // finds bot play on.
  Game().IsBotPlay = true;
  UIManager::Instance()->ShowAlert(TextOf(SysMessageType::Network_DisconnectEnemy), NoticeSeconds);
  if (const Ref<InGameStateBase> state = InGameState()) state->OppornentDisconnect();
  Game().SetConnectState(GameManager::E_CONNECT::DISCONNECT);
}

Running InGameController::SendSyncProtocol(Action<> send, float seconds) {
  // Cleared before the message goes out: an old answer would end the wait at once, and clearing it
  // later could lose a quick reply.
  receive = false;
  return Start(SendSequence(std::move(send), seconds));
}

Sequence InGameController::SendSequence(Pending<> send, float seconds) {
  send();
  // Ends on the answer or when the time is used up, whichever is first. With 1 second and frames
  // of 0.25 it waits four frames; with 0 it sends and does not wait.
  for (; seconds > 0 && !receive; seconds -= Clock::Current().delta) co_await NextFrame();
}
