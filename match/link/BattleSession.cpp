#include "match/link/BattleSession.h"

#include "app/global/Global.h"
#include "app/requests/Quintaro2WebClient.h"
#include "app/scenes/ControllerManager.h"
#include "app/scenes/LoadingManager.h"
#include "core/util/XXTea.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/device/Store.h"
#include "match/Match.h"
#include "match/control/InGameController.h"
#include "match/link/BattleNetwork.h"
#include "match/link/MatchSetUp.h"
#include "model/account/UserData.h"
#include "net/web/WebClient.h"
#include "protocol/battle/ClubBattleMessages.h"
#include "protocol/player/BattleConnectMessages.h"

using namespace ZezBattle;

namespace {

// In the phone's store: the last match, and how well the computer plays in it.
constexpr char MatchKey[] = "BattleId", DifficultyKey[] = "BattleDifficulty";

void RestoreDifficulty(int battleId) {
  const Store& store = Store::Current();
  const bool isKnown = store.GetInt(MatchKey) == battleId;
  Game().difficulty_AI = isKnown ? BotDifficulty(store.GetInt(DifficultyKey)) : BotDifficulty::None;
}

}  // namespace

Ref<BattleSession> BattleSession::Of(E_PVPMODE mode) {
  if (mode == E_PVPMODE::CLUB) return BattleNetworkClub::Instance();
  return BattleNetwork::Instance();
}

void BattleSession::DisconnectAll() {
  if (!Global::Instance()->tcpClient) return;  // There has never been a connection.
  for (E_PVPMODE mode : {E_PVPMODE::CRESTMARK, E_PVPMODE::CLUB}) Of(mode)->Disconnect();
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
  isInMatch = false;
  ReplaceClient();
  Restart(connection, Connect(host, port, key));
}

void BattleSession::GameReconnect(const ZezGame::GameReconnectRes& battle) {
  gameOut = false;
  Disconnect();
  isInMatch = true;
  tcpClient->ForgetMatch();
  ExpectNextStep();
  Restart(connection, Connect(battle.Host, battle.Port, battle.Key));
}

Sequence BattleSession::Connect(std::string host, int port, std::string key) {
  networkfailPopup = false;
  const G::Util::XXTea cipher(key);
  if (cipher.Key()) {
    tcpClient->KeyChain.Set(KeyIndex::Common, cipher);
    if (tcpClient->Connect(host, port)) CheckAlive();
  }
  while (!tcpClient->GetDisconnect()) co_await EndOfFrame();
  if (!gameOut) NetworkFailGameTitle();
}

void BattleSession::SendAuthQ() {
  const auto message = New<AuthQ>();
  message->AccountPass = Vastel::Account::GetAccountId();
  message->Suid = UserData::Instance()->Suid;
  tcpClient->Send(message);
}

void BattleSession::Disconnect() {
  isInMatch = false;
  tcpClient->Disconnect();
  StopAll();
}

// Watching the line.

void BattleSession::CheckAlive() {
  lastHeartbeat = Clock::Current().realTime;
  Restart(aliveSequence, CheckAliveDisconnect());
}

// A loading screen may keep this phone from listening, but it also waits for the server: its time is counted apart.
Sequence BattleSession::CheckAliveDisconnect() {
  float silence = 10, whileLoading = 60;
  while (silence > 0 && whileLoading > 0) {
    co_await NextFrame();
    (LoadingManager::Instance()->IsLoading() ? whileLoading : silence) -= Clock::Current().delta;
  }
  if (Global::Instance()->isAlive && !tcpClient->GetDisconnect()) NetworkFailGameTitle();
}

void BattleSession::ExpectNextStep() { Restart(standstill, CheckStandstill()); }

void BattleSession::OnMatchOver() {
  *failedRejoins = 0;
  isInMatch = false;
  standstill.Stop();
}

// Longer than a battle server lets one player keep the other waiting. A rejoin then starts from the last turn's end.
Sequence BattleSession::CheckStandstill() {
  constexpr float SecondsOfPatience = 150;
  co_await Seconds(SecondsOfPatience);
  Log::Warning("The battle stands still");
  NetworkFailGameTitle();
}

void BattleSession::NetworkFailGameTitle(const std::string& text) {
  if (networkfailPopup) return;
  networkfailPopup = true;
  if (Global::Instance()->reconnectGameWait) ++*failedRejoins;
  Game().ConnectCheckEnd();
  Disconnect();
  // A server that has started anew knows no session, and its answer would close the game over this box.
  Vastel::WebClient::GetInstance()->PauseSendAlive();
  Quintaro2WebClient::SetIndiCator(false);  // A change of pitchers may have left it over the box.
  Global::Instance()->AllUserLoading = true;
  Global::Instance()->NetworkErrPopup(text);
}

void BattleSession::OnNotLoaded() {
  const bool isCounted = networkfailPopup && Global::Instance()->reconnectGameWait;
  if (!isCounted) ++*failedRejoins;
  networkfailPopup = true;
}

void BattleSession::OnPause(bool paused) {
  const ControllerManager& scenes = *ControllerManager::Instance();
  if (paused && scenes.currentState == GameState::InGame && scenes.IsSceneLoad() && InGameController::Instance() &&
      InGame().m_state != InGameController::State::GameResult)
    tcpClient->Send<GamePause>();
}

// What the client leaves to its listeners.

void BattleSession::OnProcess(Ref<Protocol> message) {
  // Heartbeats need not begin before there is an opponent. The next one starts the watch again.
  if (message.As<AuthA>()) aliveSequence.Stop();
  // Only a search can be asked for that. On the result's page it would end the watch over the wish to go.
  const bool isSearching = !isInMatch && !tcpClient->isGameEnd;
  if (const auto leave = message.As<TryLeaveA>(); leave && isSearching) {
    if (leave->IsOk) {
      gameOut = true;
    } else {
      standstill.Stop();
    }
  }
  if (const auto out = message.As<GameOutA>()) {
    if (out->Suid == UserData::Instance()->Suid) {
      gameOut |= !isInMatch;
    } else {
      Global::Instance()->battleExistOpponent = false;
    }
  }
  if (IsWaitingAtTheTitle()) ReconnectOnProcess(message);
}

bool BattleSession::IsWaitingAtTheTitle() const {
  return isInMatch && ControllerManager::IsOnTitle() && ControllerManager::Instance()->IsSceneLoad();
}

void BattleSession::ReconnectOnProcess(Ref<Protocol> message) {
  if (const auto keys = message.As<AuthA>()) TakeKeys(*keys);
  const auto match = message.As<Reconnect>();
  if (!match || !TakeMatch(*match)) return;
  RestoreDifficulty(match->BattleId);
  if (const auto club = match.As<ZezClubBattle::Reconnect>()) Game().ConfrontationType = club->ConfrontationType;
  GoInGame();
}

void BattleSession::TakeKeys(const AuthA& keys) {
  if (!keys.RemoteKey.empty()) tcpClient->SetKeyChain(KeyIndex::Remote, keys.RemoteKey);
  if (!keys.BattleKey.empty()) tcpClient->SetKeyChain(KeyIndex::Group1, keys.BattleKey);
}

bool BattleSession::TakeMatch(const MatchTerms& terms) {
  Game().GameMode = GameMode::PVP;
  Game().PvPMode = mode;
  isInMatch = true;
  gameOut = false;
  try {
    if (!terms.BattleKey.empty()) tcpClient->SetKeyChain(KeyIndex::Group1, terms.BattleKey);
    SetUpMatch(terms);
  } catch (const std::exception& failure) {
    Log::Warning(Format("The match cannot be played: {0}", failure.what()));
    NetworkFailGameTitle();
    return false;
  }
  tcpClient->ForgetMatch();
  tcpClient->SetBattleId(terms.BattleId);
  tcpClient->SetBattleKey(terms.BattleKey);
  ExpectNextStep();
  return Global::Instance()->battleExistOpponent = true;
}

void BattleSession::TakeDifficulty(const BattleMatch& match) {
  Game().difficulty_AI = match.BotDifficulty;
  Store::Current().SetInt(MatchKey, match.BattleId);
  Store::Current().SetInt(DifficultyKey, +match.BotDifficulty);
  Store::Current().Save();
}

void BattleSession::GoInGame() {
  ControllerManager::Instance()->ChangeState(GameState::InGame);
  Global::Instance()->PlayMatchBgm();
}
