#include "match/link/BattleSession.h"

#include "app/global/Global.h"
#include "app/requests/Quintaro2WebClient.h"
#include "app/scenes/ControllerManager.h"
#include "app/scenes/LoadingManager.h"
#include "core/util/XXTea.h"
#include "engine/base/Log.h"
#include "match/Match.h"
#include "match/control/InGameController.h"
#include "match/link/BattleNetwork.h"
#include "model/account/UserData.h"
#include "protocol/battle/ClubBattleMessages.h"
#include "protocol/player/BattleConnectMessages.h"

using namespace ZezBattle;

Ref<BattleSession> BattleSession::Of(E_PVPMODE mode) {
  if (mode == E_PVPMODE::CLUB) return BattleNetworkClub::Instance();
  return BattleNetwork::Instance();
}

void BattleSession::OnCreate() {
  object->KeepAcrossScenes();
  ReplaceClient();
}

// Connecting.

void BattleSession::ReplaceClient() {
  if (tcpClient) {
    tcpClient->Processing.Clear();
    resetOnProcess();
    tcpClient->Disconnect();
  }
  tcpClient = MakeClient();
  tcpClient->Processing.Add({this, &BattleSession::OnProcess});
  tcpClient->ConnectCallback = {this, &BattleSession::SendAuthQ};
  tcpClient->DisconnectCallback = {Global::Instance(), [] { Global::Instance()->AllUserLoading = true; }};
  addOnProcess();
}

void BattleSession::BattleConnect(const std::string& host, int port, const std::string& key) {
  StopAll();
  ReplaceClient();
  Restart(connection, Connect(host, port, key));
}

void BattleSession::GameReconnect(const ZezGame::GameReconnectRes& battle) {
  gameOut = false;
  Disconnect();
  tcpClient->inGame = nullptr;
  Restart(connection, Connect(battle.Host, battle.Port, battle.Key));
}

Sequence BattleSession::Connect(std::string host, int port, std::string key) {
  networkfailPopup = false;
  const G::Util::XXTea cipher(key);
  if (cipher.Key()) {
    tcpClient->KeyChain.Set(KeyIndex::Common, cipher);
    tcpClient->Connect(host, port);
  }
  while (!tcpClient->GetDisconnect()) co_await EndOfFrame();
  if (!gameOut) NetworkFailGameTitle();
}

void BattleSession::SendAuthQ() {
  tcpClient->isGameEnd = false;
  const auto message = New<AuthQ>();
  message->AccountPass = Vastel::Account::GetAccountId();
  message->Suid = UserData::Instance()->Suid;
  tcpClient->Send(message);
}

void BattleSession::Disconnect() {
  tcpClient->Disconnect();
  StopAll();
}

// Watching the line.

void BattleSession::CheckAlive() { Restart(aliveSequence, CheckAliveDisconnect()); }

Sequence BattleSession::CheckAliveDisconnect() {
  constexpr float SecondsOfSilence = 10;
  for (float left = SecondsOfSilence; left > 0;) {
    co_await NextFrame();
    if (!LoadingManager::Instance()->IsLoading()) left -= Clock::Current().delta;
  }
  if (Global::Instance()->isAlive && !tcpClient->GetDisconnect()) NetworkFailGameTitle();
}

void BattleSession::NetworkFailGameTitle(const std::string& text) {
  if (std::exchange(networkfailPopup, true)) return;
  Game().ConnectCheckEnd();
  Disconnect();
  Quintaro2WebClient::SetIndiCator(false);  // A change of pitchers may have left it over the box.
  Global::Instance()->AllUserLoading = true;
  Global::Instance()->NetworkErrPopup(text);
}

void BattleSession::OnPause(bool paused) {
  const ControllerManager& scenes = *ControllerManager::Instance();
  if (paused && scenes.currentState == GameState::InGame && scenes.IsSceneLoad() && InGameController::Instance() &&
      InGame().m_state != InGameController::State::GameResult)
    tcpClient->Send<GamePause>();
}

// What the client leaves to its listeners.

void BattleSession::OnProcess(Ref<Protocol> message) {
  if (const auto leave = message.As<TryLeaveA>()) gameOut |= leave->IsOk;
  if (const auto out = message.As<GameOutA>()) {
    if (out->Suid == UserData::Instance()->Suid) {
      gameOut = true;
    } else {
      Global::Instance()->battleExistOpponent = false;
    }
  }
  if (Global::Instance()->reconnectGameWait && ControllerManager::IsOnTitle()) ReconnectOnProcess(message);
}

void BattleSession::ReconnectOnProcess(Ref<Protocol> message) {
  if (const auto keys = message.As<AuthA>()) TakeKeys(*keys);
  const auto match = message.As<Reconnect>();
  if (!match || !TakeMatch(*match)) return;
  if (const auto club = match.As<ZezClubBattle::Reconnect>()) Game().ConfrontationType = club->ConfrontationType;
  GoInGame();
}

void BattleSession::TakeKeys(const AuthA& keys) {
  if (!keys.RemoteKey.empty()) tcpClient->SetKeyChain(KeyIndex::Remote, keys.RemoteKey);
  if (!keys.BattleKey.empty()) tcpClient->SetKeyChain(KeyIndex::Group1, keys.BattleKey);
}

bool BattleSession::TakeMatch(const MatchTerms& terms) {
  const bool isSound = Guard([&] {
    if (!terms.BattleKey.empty()) tcpClient->SetKeyChain(KeyIndex::Group1, terms.BattleKey);
    Game().BattleTeamSetting(*terms.AwayTeam, *terms.HomeTeam, *terms.BattleStatusOption);
  });
  if (!isSound) {
    tcpClient->Disconnect();
    return false;
  }
  tcpClient->SetBattleId(terms.BattleId);
  tcpClient->SetBattleKey(terms.BattleKey);
  Game().IsAiPlay = terms.IsAiMatch;
  return Global::Instance()->battleExistOpponent = true;
}

void BattleSession::GoInGame() {
  Game().GameMode = GameMode::PVP;
  Game().PvPMode = mode;
  ControllerManager::Instance()->ChangeState(GameState::InGame);
  Global::Instance()->PlayMatchBgm();
}
