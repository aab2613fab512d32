// What a battle server's messages do. A handler that throws closes the connection: so does one that needs the match
// when there is none, or a number that no match could hold.
#include "app/global/GameMusic.h"
#include "app/global/LiveBattle.h"
#include "app/global/StoredSettings.h"
#include "app/requests/Quintaro2WebClient.h"
#include "app/scenes/ControllerManager.h"
#include "app/scenes/LoadingManager.h"
#include "app/title/TitleController.h"
#include "core/ui/UIManager.h"
#include "engine/base/Log.h"
#include "match/Match.h"
#include "match/actors/Batter.h"
#include "match/batting/SwingModel.h"
#include "match/control/InGameController.h"
#include "match/hud/UIInGame.h"
#include "match/hud/emoticons/EmoticonUI.h"
#include "match/hud/shifts/InGameShiftUI.h"
#include "match/link/BattleClient.h"
#include "match/link/BattleSession.h"
#include "match/link/LeagueReports.h"
#include "match/link/RelayedPlay.h"
#include "match/link/TurnSummary.h"
#include "match/pitch/Pitcher.h"
#include "match/play/DefenceManager.h"
#include "match/rules/InGameRule.h"
#include "match/states/BatterView.h"
#include "model/account/UserData.h"
#include "net/web/WebClient.h"
#include "protocol/battle/GameEndMessages.h"
#include "protocol/battle/PlayMessages.h"
#include "protocol/battle/TurnMessages.h"
#include "protocol/records/PlayerStatus.h"
#include "protocol/records/Session.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/modes/ClassTables.h"

namespace ZezBattle {
namespace {

bool IsMine(int64_t suid) { return suid == UserData::Instance()->Suid; }

bool IsOpponentToPitch(const InGameController& match) {
  const auto view = match.InGameState().As<BatterView>();
  return view && view->state == BatterView::ViewState::PitchingWait && !match.pitcher->IsPitching;
}

// The user's pitch has begun, and has been neither hit nor called.
bool IsOpponentBatting(const InGameController& match) {
  return match.m_state == InGameController::State::PitcherView && match.pitcher->IsPitching &&
         !match.pitch.CatcherBall && Defence().m_status == DefenceManager::Status::None;
}

// What the screens after a match take for granted.
void DemandSound(const GameEndResult& result) {
  const auto isClass = [](Zez::UserClass id) { return bool(Tables().classTable.Get(+id)); };
  if (!result.Money || !result.UserRecord || !isClass(result.PreClassId) ||
      (result.ClassId != Zez::UserClass::None && !isClass(result.ClassId)))
    Fail("No match ends with that result");
}

}  // namespace

bool BattleClient::OnProcess(ByteView payload, KeyIndex) {
  const Ref<Protocol> message = messages.Unpack(payload);
  if (!message || HandleAtAnyTime(message)) return true;  // A kind that this version does not know is passed over.
  const bool isPlaying = !LiveBattle::Current().reconnectGameWait && (!isGameEnd || message.As<EmoticonA>());
  if (!isPlaying || !(HandleStart(message) || HandlePlay(message) || HandleChoice(message))) Processing(message);
  return true;
}

InGameController& BattleClient::FindMatch() {
  if (!inGame) inGame = InGameController::Instance();
  return *inGame;
}

// At any time.

bool BattleClient::HandleAtAnyTime(const Ref<Protocol>& message) {
  switch (message->ProtocolId) {
    case ProtocolId::AliveA:
      session->CheckAlive();
      if (const auto info = message.As<AliveA>()->AliveInfo; info && !isGameEnd) Game().CheckAliveTime(*info);
      break;
    case ProtocolId::Error: OnError(message.As<Error>()->Result); break;
    case ProtocolId::Disconnected:
      if (isGameEnd || IsMine(message.As<Disconnected>()->DisconnectedId)) break;
      LiveBattle::Current().battleExistOpponent = false;
      if (inGame) inGame->OppornentDisconnect();
      break;
    case ProtocolId::ReconnectLoadingEndA: OnPlayerIsBack(message.As<ReconnectLoadingEndA>()->Suid); break;
    case ProtocolId::ReconnectGameStart:
      if (!inGame || !LiveBattle::Current().reconnectGameWait) break;
      session->ExpectNextStep();
      LiveBattle::Current().AllUserLoading = true;
      TurnSummary::Restore(*message.As<ReconnectGameStart>());
      break;
    case ProtocolId::GameEnd: OnGameEnd(message); break;
    default: return false;
  }
  return true;
}

void BattleClient::OnError(Zez::Result result) {
  if (session->IsWaitingAtTheTitle()) {
    GiveUpRejoining();
  } else {
    session->NetworkFailGameTitle(GetErrorMessage(result));
    // The account plays elsewhere now. The game server says so, and this phone does not take the match back.
    if (result == Zez::Result::AuthenticationExpired) Vastel::WebClient::GetInstance()->RequestAlive();
  }
}

void BattleClient::GiveUpRejoining() {
  *BattleSession::failedRejoins = 0;
  LiveBattle::Current().reconnectGameWait = false;
  session->Disconnect();
  TitleController::Instance()->GoLobby();
}

void BattleClient::OnPlayerIsBack(int64_t suid) {
  constexpr float NoticeSeconds = 1;
  InGameController& match = FindMatch();
  if (IsMine(suid)) return void(match.receive = true);
  if (match.uiInGame && match.m_state != InGameController::State::GameResult) {
    UIManager::Instance()->ShowAlert(TextOf(SysMessageType::Crestmak_Reconnect), NoticeSeconds);
    LiveBattle::Current().battleExistOpponent = true;
  }
  Game().SetConnectState(GameManager::E_CONNECT::ALIVE);
}

void BattleClient::OnGameEnd(const Ref<Protocol>& gameEnd) {
  if (isGameEnd) return Send<GameEndReceived>();  // Its stars have been counted.
  LiveBattle& battle = LiveBattle::Current();
  Game().ConnectCheckEnd();
  if (!inGame) {
    Send<GameEndReceived>();
    if (!session->IsWaitingAtTheTitle()) {
      session->NetworkFailGameTitle(TextOf(SysMessageType::Nework_GameEnd));
      return void(RecordResult(gameEnd));
    }
    // To the lobby also if the result can't be read, else with its stars, which the account was loaded without.
    GiveUpRejoining();
    return void(RecordResult(gameEnd));
  }

  if (LoadingManager::Instance()->IsLoading() && inGame->uiInGame) {
    inGame->TootaHide();
    inGame->uiInGame->TootaHide();
  }
  battle.AllUserLoading = true;
  const Outcome outcome = RecordResult(gameEnd);
  if (!outcome.score.IsAbsent()) TurnSummary::TakeScore(outcome.score);
  Game().m_data.m_winHomeAway = outcome.winner;
  inGame->Rule->SetGameEnd();
  isGameEnd = true;
  session->OnMatchOver();
  GameMusic::ResumeBGM();
  Send<GameEndReceived>();
  ReportResult();
}

BattleClient::Outcome BattleClient::RecordResult(const Ref<Protocol>& gameEnd) {
  PlayData& board = Game().m_data;
  const GameEndResult& result = *gameEnd.As<GameEnd>()->GameEndResult;
  DemandSound(result);
  board.gameEnd = gameEnd.As<GameEnd>();
  board.IsAllLose = result.IsAllLose;
  UserData::Instance()->SetBattleResult(result, LiveBattle::Current().reconnectGameWait);
  // No screen will follow that asks for it.
  for (const Ref<Zez::PlayerXp>& xp : result.PlayerXpList) {
    if (!inGame) UserData::Instance()->SetPlayerXp(*xp);
  }
  return {result.WinTeam, result.Score};
}

void BattleClient::ReportResult() const { ReportLeagueResult(*Game().m_data.gameEnd->GameEndResult); }

// The starts and ends of the match and its turns.

bool BattleClient::HandleStart(const Ref<Protocol>& message) {
  switch (message->ProtocolId) {
    case ProtocolId::LoadingEndA:
      inGame = InGameController::Instance();
      session->ExpectNextStep();
      if (Game().IsAiPlay) LiveBattle::Current().AllUserLoading = true;
      break;
    case ProtocolId::LoadingEndAll:
      if (InGameController& match = FindMatch(); !match.receive) {
        match.receive = true;
        LiveBattle::Current().AllUserLoading = true;
      }
      break;
    case ProtocolId::GameStartA: break;
    case ProtocolId::GameStartAll:
      if (inGame->receive) break;
      inGame->receive = true;
      inGame->OnGameStart();
      Game().InitConnect();
      break;
    case ProtocolId::TurnStartAll:
      if (!inGame) break;
      session->ExpectNextStep();
      RelayedPlay::OpenTurn(*message.As<TurnStartAll>());
      break;
    case ProtocolId::TurnEndAll:
      if (const auto end = message.As<TurnEndAll>(); inGame) {
        CloseTurn(end->IsWrong, end->BattleTurnInfo);
        for (const Ref<Zez::Item>& item : end->ConsumableItems) UserData::Instance()->SetItemCount(item);
      }
      break;
    case ProtocolId::TurnEnd2All:
      if (const auto end = message.As<TurnEnd2All>(); inGame) CloseTurn(end->IsWrong, end->BattleTurnInfo);
      break;
    default: return false;
  }
  return true;
}

// One that nobody has asked for would pull the runners from under a play.
void BattleClient::CloseTurn(bool isWrong, const Ref<BattleTurnInfo>& summary) {
  if (!hasSentSummary) return;
  hasSentSummary = false;
  *BattleSession::failedRejoins = 0;
  session->ExpectNextStep();
  inGame->receive = true;
  ++inGame->turnEndCount;
  if (summary) TurnSummary::Take(*summary, isWrong);
  inGame->GoOnAfterTurn(summary && isWrong);
}

// One pitch, in its order.

bool BattleClient::HandlePlay(const Ref<Protocol>& message) {
  switch (message->ProtocolId) {
    case ProtocolId::ReadyA:
      if (!inGame) break;
      if (IsMine(message.As<ReadyA>()->Suid)) {
        inGame->receive = true;
      } else {
        inGame->OnOppornentReady();
      }
      break;
    case ProtocolId::ReadyAll:
      session->ExpectNextStep();
      inGame->OnReadyAll();
      break;
    case ProtocolId::PitchingStartA:
      if (!IsOpponentToPitch(*inGame)) break;
      session->ExpectNextStep();
      RelayedPlay::TakePitch(*message.As<PitchingStartA>());
      inGame->Rule->PitchingStart(true);
      Send<PitchingCopyQ>();
      break;
    case ProtocolId::PitchingCopyA:
      session->ExpectNextStep();
      Game().IsPitching = true;
      break;
    case ProtocolId::BuntA:
      if (message.As<BuntA>()->IsActive) {
        inGame->batter->BuntStart();
      } else {
        inGame->batter->BuntEnd();
      }
      break;
    case ProtocolId::SwingStartQ: Log::Error("SwingStartQ"); [[fallthrough]];
    case ProtocolId::SwingStartA:
      if (IsOpponentBatting(*inGame)) inGame->swing->SetSwing(SwingModel::InitSwingType::Opponent);
      break;
    case ProtocolId::HittingDataA:
      if (IsOpponentBatting(*inGame)) RelayedPlay::TakeSwing(*message.As<HittingDataA>());
      break;
    case ProtocolId::CatcherBallA:
      (Game().IsMyAttack() ? inGame->pitch.CatcherBallP : inGame->pitch.CatcherBallB) = true;
      // A late swing may have met the ball since this phone's catcher had it. Then it is no strike as well.
      if (!inGame->swing->IsContactComing()) inGame->OnPitchingBallEnd();
      break;
    default: return false;
  }
  return true;
}

// What either player has chosen.

bool BattleClient::HandleChoice(const Ref<Protocol>& message) {
  switch (message->ProtocolId) {
    case ProtocolId::ClickBaseA:
      sendClickBase = false;
      if (const auto click = message.As<ClickBaseA>(); inGame && click->IsAllowed) RelayedPlay::ClickBase(*click);
      break;
    case ProtocolId::ChangeShiftA:
      if (inGame) RelayedPlay::ChangeShift(message.As<ChangeShiftA>()->ShiftId);
      break;
    case ProtocolId::ChangePitcherSelectingA:
      if (!inGame) break;
      if (Game().IsMyAttack()) {
        UIManager::Instance()->ShowAlert(TextOf(SysMessageType::Crestmak_PitcherChange));
      } else {
        Hud().ChangePitcherShow(true);
      }
      break;
    case ProtocolId::ChangePitcherSelectedA:
      Quintaro2WebClient::SetIndiCator(false);
      if (inGame) RelayedPlay::ChangePitcher(message.As<ChangePitcherSelectedA>()->PitcherId);
      break;
    case ProtocolId::EmoticonA:
      if (const Ref<EmoticonUI> panel = EmoticonUI::InFront(); panel && !StoredSettings::EmoticonMute())
        panel->EmoticonView(message.As<EmoticonA>()->Suid, message.As<EmoticonA>()->EmoticonId);
      break;
    default: return false;
  }
  return true;
}

}  // namespace ZezBattle
