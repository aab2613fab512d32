// What a battle server's messages do. A handler that throws closes the connection: so does one that needs the match
// when there is none, or a number that no match could hold.
#include "app/global/Global.h"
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
#include "match/rules/InGameRule.h"
#include "model/account/UserData.h"
#include "protocol/battle/GameEndMessages.h"
#include "protocol/battle/PlayMessages.h"
#include "protocol/battle/TurnMessages.h"
#include "protocol/records/Session.h"
#include "tables/SysMessageTable.h"

namespace ZezBattle {
namespace {

bool IsMine(int64_t suid) { return suid == UserData::Instance()->Suid; }

void CloseTurn(bool isWrong, const Ref<BattleTurnInfo>& summary) {
  InGame().receive = true;
  ++InGame().turnEndCount;
  if (summary) TurnSummary::Take(*summary, isWrong);
  InGame().GoOnAfterTurn();
}

}  // namespace

bool BattleClient::OnProcess(ByteView payload, KeyIndex) {
  const Ref<Protocol> message = messages.Unpack(payload);
  if (!message || HandleAtAnyTime(message)) return true;  // A kind that this version does not know is passed over.
  const bool isRejoining = Global::Instance()->reconnectGameWait;
  if (isRejoining || !(HandleStart(message) || HandlePlay(message) || HandleChoice(message))) Processing(message);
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
      Global::Instance()->battleExistOpponent = false;
      if (inGame) inGame->OppornentDisconnect();
      break;
    case ProtocolId::ReconnectLoadingEndA: OnPlayerIsBack(message.As<ReconnectLoadingEndA>()->Suid); break;
    case ProtocolId::ReconnectGameStart:
      if (!inGame) break;
      Global::Instance()->AllUserLoading = true;
      TurnSummary::Restore(*message.As<ReconnectGameStart>());
      break;
    case ProtocolId::GameEnd: OnGameEnd(message); break;
    default: return false;
  }
  return true;
}

void BattleClient::OnError(Zez::Result result) {
  ControllerManager::IsOnTitle() ? GiveUpRejoining() : session->NetworkFailGameTitle(GetErrorMessage(result));
}

void BattleClient::GiveUpRejoining() {
  Global::Instance()->reconnectGameWait = false;
  session->Disconnect();
  TitleController::Instance()->GoLobby();
}

void BattleClient::OnPlayerIsBack(int64_t suid) {
  constexpr float NoticeSeconds = 1;
  InGameController& match = FindMatch();
  if (IsMine(suid)) return void(match.receive = true);
  if (match.uiInGame && match.m_state != InGameController::State::GameResult) {
    UIManager::Instance()->ShowAlert(TextOf(SysMessageType::Crestmak_Reconnect), NoticeSeconds);
    Global::Instance()->battleExistOpponent = true;
  }
  Game().SetConnectState(GameManager::E_CONNECT::ALIVE);
}

void BattleClient::OnGameEnd(const Ref<Protocol>& gameEnd) {
  const Ref<Global> global = Global::Instance();
  Game().ConnectCheckEnd();
  if (!inGame) {
    Send<GameEndReceived>();
    if (ControllerManager::IsOnTitle()) {
      GiveUpRejoining();
    } else {
      global->AllUserLoading = true;
      global->NetworkErrPopup(TextOf(SysMessageType::Nework_GameEnd));
    }
    RecordResult(gameEnd);
    return;
  }

  if (LoadingManager::Instance()->IsLoading() && inGame->uiInGame) {
    inGame->TootaHide();
    inGame->uiInGame->TootaHide();
  }
  global->AllUserLoading = true;
  const Outcome outcome = RecordResult(gameEnd);
  if (!outcome.score.IsAbsent()) TurnSummary::TakeScore(outcome.score);
  Game().m_data.m_winHomeAway = outcome.winner;
  inGame->Rule->SetGameEnd();
  isGameEnd = true;
  global->ResumeBGM();
  Send<GameEndReceived>();
  ReportResult();
}

BattleClient::Outcome BattleClient::RecordResult(const Ref<Protocol>& gameEnd) {
  PlayData& play = Game().m_data;
  const GameEndResult& result = *gameEnd.As<GameEnd>()->GameEndResult;
  play.gameEnd = gameEnd.As<GameEnd>();
  play.IsAllLose = result.IsAllLose;
  UserData::Instance()->SetBattleResult(result, Global::Instance()->reconnectGameWait);
  return {result.WinTeam, result.Score};
}

void BattleClient::ReportResult() const { ReportLeagueResult(*Game().m_data.gameEnd->GameEndResult); }

// The starts and ends of the match and its turns.

bool BattleClient::HandleStart(const Ref<Protocol>& message) {
  switch (message->ProtocolId) {
    case ProtocolId::LoadingEndA:
      inGame = InGameController::Instance();
      isGameEnd = false;  // A rematch comes over the same connection.
      if (Game().IsAiPlay) Global::Instance()->AllUserLoading = true;
      break;
    case ProtocolId::LoadingEndAll:
      if (!std::exchange(FindMatch().receive, true)) Global::Instance()->AllUserLoading = true;
      break;
    case ProtocolId::GameStartA: break;
    case ProtocolId::GameStartAll:
      if (std::exchange(inGame->receive, true)) break;
      inGame->OnGameStart();
      Game().InitConnect();
      break;
    case ProtocolId::TurnStartAll:
      if (inGame) RelayedPlay::OpenTurn(*message.As<TurnStartAll>());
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

// One pitch, in its order.

bool BattleClient::HandlePlay(const Ref<Protocol>& message) {
  switch (message->ProtocolId) {
    case ProtocolId::ReadyA:
      if (!inGame) break;
      IsMine(message.As<ReadyA>()->Suid) ? void(inGame->receive = true) : inGame->OnOppornentReady();
      break;
    case ProtocolId::ReadyAll: inGame->OnReadyAll(); break;
    case ProtocolId::PitchingStartA:
      RelayedPlay::TakePitch(*message.As<PitchingStartA>());
      if (!Game().IsMyAttack()) break;
      inGame->Rule->PitchingStart(true);
      Send<PitchingCopyQ>();
      break;
    case ProtocolId::PitchingCopyA: Game().IsPitching = true; break;
    case ProtocolId::BuntA:
      message.As<BuntA>()->IsActive ? inGame->batter->BuntStart() : inGame->batter->BuntEnd();
      break;
    case ProtocolId::SwingStartQ: Log::Error("SwingStartQ"); [[fallthrough]];
    case ProtocolId::SwingStartA: inGame->swing->SetSwing(SwingModel::InitSwingType::Opponent); break;
    case ProtocolId::HittingDataA:
      if (!Game().IsMyAttack()) RelayedPlay::TakeSwing(*message.As<HittingDataA>());
      break;
    case ProtocolId::CatcherBallA:
      (Game().IsMyAttack() ? inGame->pitch.CatcherBallP : inGame->pitch.CatcherBallB) = true;
      inGame->OnPitchingBallEnd();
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
      Game().IsMyAttack() ? UIManager::Instance()->ShowAlert(TextOf(SysMessageType::Crestmak_PitcherChange))
                          : Hud().ChangePitcherShow(true);
      break;
    case ProtocolId::ChangePitcherSelectedA:
      Quintaro2WebClient::SetIndiCator(false);
      if (inGame) RelayedPlay::ChangePitcher(message.As<ChangePitcherSelectedA>()->PitcherId);
      break;
    case ProtocolId::EmoticonA:
      if (const Ref<EmoticonUI> panel = EmoticonUI::InFront(); panel && !Global::EmoticonMute())
        panel->EmoticonView(message.As<EmoticonA>()->Suid, message.As<EmoticonA>()->EmoticonId);
      break;
    default: return false;
  }
  return true;
}

}  // namespace ZezBattle
