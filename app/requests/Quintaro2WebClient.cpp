#include "app/requests/Quintaro2WebClient.h"

#include "app/global/Global.h"
#include "app/requests/FailureBoxes.h"
#include "app/requests/Indicator.h"
#include "app/scenes/ControllerManager.h"
#include "app/title/TitleController.h"
#include "core/ui/UIManager.h"
#include "core/ui/UINotice.h"
#include "model/match/GameManager.h"
#include "net/web/WebClient.h"
#include "ui/title/TitleUI.h"

namespace Quintaro2WebClient {

using Vastel::ReqAndRes;
using Vastel::WebClient;
using ZezGame::Protocol;
using ZezGame::ProtocolId;

namespace {

constexpr uint8_t Resends = 3;
constexpr uint32_t TimeOutMilliseconds = 8000;
constexpr int AliveSeconds = 30;
constexpr int SilencedAliveSeconds = 300'000;

// Who waits for an answer.
struct Waiter {
  // Later, so that it never runs inside a call of its own screen's.
  void Fail() const {
    if (failed) App::Current().After({}, {Nobody, failed});
  }

  Pending<Ref<Protocol>, Ref<ZezGame::ProtocolRes>> handler;
  Pending<> failed;
};

// The game server's web client, and what waits for its answers.
class Session : public Object {
 public:
  void Attach(const Ref<WebClient>& client);
  void Request(Ref<Protocol> message, bool showIndicator, Waiter waiter);
  void DropWaiters();
  void SetAliveInterval(int seconds);
  void GoTitle();

  Ref<WebClient> web;
  bool requestAble = true;
  bool networkFailNRetryPop = false;  // The player has been told that the connection is lost.
  bool titleOwed = false;             // That box is gone, but the title has not been reached.

 private:
  void OnProcess(Ref<ReqAndRes> rar);
  void Refuse(const ZezGame::ProtocolRes& answer);
  void OnMaintenanceStarted();
  void OnAnswerLost(Ref<Protocol> message);
  void OnRetryFailed(Ref<Protocol> message);
  void GiveUp(ProtocolId kind);
  void OfferRetryOnTitle();
  void OfferTitle();
  void RemindOfTitle();
  void Bar();

  std::map<ProtocolId, Waiter> waiters;
  Ref<SceneObject> titleRetryBox, maintenanceBox;
};

PerApp<Session> session;

GameState CurrentState() { return ControllerManager::Instance()->currentState; }
GameState ComingState() { return ControllerManager::Instance()->reserveState; }
bool IsOnTitle() { return CurrentState() == GameState::Title && ComingState() == GameState::Title; }

// It has its own connection, which decides whether it goes on.
bool IsLiveMatch() {
  bool isMatch = CurrentState() == GameState::InGame || ComingState() == GameState::InGame;
  return isMatch && GameManager::Instance()->GameMode == GameMode::PVP;
}

void RetryLogin() {
  Ref<TitleController> title = TitleController::Instance();
  if (title && !Scenes::Current().IsEnding()) title->RetryLogin();
}

void Session::Attach(const Ref<WebClient>& client) {
  client->client->RetryMax = Resends;
  client->client->TimeOut = TimeOutMilliseconds;
  if (client == web) return;

  if (web) web->Close();
  DropWaiters();
  web = client;
  web->Processing.Add({this, &Session::OnProcess});
  web->client->RetryFailed.Add({this, &Session::OnRetryFailed});
  web->client->AnswerLost.Add({this, &Session::OnAnswerLost});
  web->client->MaintenanceStarted.Add({this, &Session::OnMaintenanceStarted});
}

void Session::Request(Ref<Protocol> message, bool showIndicator, Waiter waiter) {
  if (!web || !requestAble) {
    RemindOfTitle();
    return waiter.Fail();
  }
  ProtocolId kind = message->ProtocolId;
  web->Request(std::move(message));
  if (kind == ProtocolId::KeyCount) return;
  if (waiter.handler || waiter.failed) std::exchange(waiters[kind], waiter).Fail();
  if (showIndicator) Indicator::Set(true);
}

void Session::DropWaiters() {
  for (const auto& [kind, waiter] : std::exchange(waiters, {})) waiter.Fail();
}

void Session::OnProcess(Ref<ReqAndRes> rar) {
  ProtocolId kind = rar->Res->ProtocolId;
  if (kind == ProtocolId::KeyCount) return;
  if (kind == ProtocolId::Error) {
    Indicator::Dismiss();
    return Refuse(*rar->Res);
  }

  // Taken out first: its handler may make another request of this kind.
  auto answered = waiters.extract(kind);
  if (waiters.empty()) Indicator::Set(false);
  if (!answered) return;

  if (rar->Res->Result != Zez::Result::OK) {
    answered.mapped().Fail();
    Indicator::Dismiss();
    return Refuse(*rar->Res);
  }
  try {
    answered.mapped().handler(rar->Req.Protocol, rar->Res);
  } catch (...) {
    Log::CaughtException("OnProcess Exception==> ");
  }
}

void Session::Refuse(const ZezGame::ProtocolRes& answer) {
  DropWaiters();
  FailureBoxes::ShowRefusal(answer);
}

// The new interval sends a keep-alive at once, and that is told of the maintenance too.
void Session::OnMaintenanceStarted() {
  DropWaiters();
  Indicator::Dismiss();
  if (maintenanceBox) return;
  SetAliveInterval(SilencedAliveSeconds);
  maintenanceBox = FailureBoxes::ShowMaintenance();
}

// Unless nobody waits for it, an answer that cannot be used is as bad as none.
void Session::OnAnswerLost(Ref<Protocol> message) {
  ProtocolId kind = message->ProtocolId;
  for (ProtocolId minor : {ProtocolId::Alive, ProtocolId::KeyCount, ProtocolId::UpdateAdid, ProtocolId::FcmRegister}) {
    if (kind == minor) return;
  }
  web->client->Reset();
  GiveUp(kind);
}

void Session::OnRetryFailed(Ref<Protocol> message) {
  Ref<TitleController> title = TitleController::Instance();
  if (message->ProtocolId != ProtocolId::Handshake2 || !title) return GiveUp(message->ProtocolId);

  DropWaiters();
  Indicator::Dismiss();
  title->RetryLogin();
  title->titleUI->SetStateLabel(FailureBoxes::NoConnectionText(SysMessageType::Network_FailNRetry));
}

void Session::GiveUp(ProtocolId kind) {
  DropWaiters();
  Indicator::Dismiss();
  if (kind == ProtocolId::BattleConnect) {
    FailureBoxes::ShowNoConnection(SysMessageType::Network_FailGameLobby,
                                   {Nobody, [] { Global::Instance()->NetworkErrGoTitle(); }});
    if (!IsOnTitle()) Bar();  // On the title that box leads to a new sign-in, which needs its requests.
    return;
  }
  if (IsOnTitle()) return OfferRetryOnTitle();
  if (IsLiveMatch() || networkFailNRetryPop) return;
  OfferTitle();
  Bar();
}

void Session::OfferRetryOnTitle() {
  // While the title is at the gate, the request was one of the session before.
  Ref<TitleController> title = TitleController::Instance();
  if (titleRetryBox || (title && title->step == TitleController::Step::Gate)) return;
  UIManager::Instance()->ClearPopup();
  titleRetryBox = FailureBoxes::ShowNoConnection(SysMessageType::Network_FailNRetry, {Nobody, RetryLogin});
}

void Session::OfferTitle() {
  UIManager::Instance()->ClearPopup();
  FailureBoxes::ShowNoConnection(SysMessageType::Network_FailNRetry, {this, &Session::GoTitle});
}

// A change of scene has swept the box away, and the player would be left in a game that can ask for nothing.
void Session::RemindOfTitle() {
  if (!titleOwed || CurrentState() != ComingState() || IsOnTitle() || IsLiveMatch()) return;
  titleOwed = false;
  OfferTitle();
}

void Session::Bar() {
  SetAliveInterval(SilencedAliveSeconds);
  requestAble = false;
  networkFailNRetryPop = true;
}

void Session::GoTitle() {
  requestAble = false;
  titleOwed = true;
  if (CurrentState() == GameState::Lobby && ComingState() == GameState::InGame) return;
  networkFailNRetryPop = false;
  ControllerManager::Instance()->ReturnToTitle();
}

void Session::SetAliveInterval(int seconds) {
  auto showNotice = [](Ref<ZezGame::AliveRes> answer) { UIManager::Instance()->uINotice->SetNotice(answer); };
  web->SetAliveConfig(seconds, {Nobody, showNotice});
}

}  // namespace

void RequestAny(Ref<Protocol> message, bool showIndicator, AnyHandler handler, Action<> failed) {
  session->Request(std::move(message), showIndicator, {std::move(handler), std::move(failed)});
}

void SetIndiCator(bool visible) { Indicator::Set(visible); }
bool IsIndicator() { return Indicator::IsVisible(); }
void StayDark() { UIManager::Instance()->StayDarkWhile(IsIndicator); }

void SetUrl(std::string_view url) { session->Attach(WebClient::GetInstance(url)); }
bool Exists() { return bool(session->web); }
void InitOnProcess() { session->DropWaiters(); }

void SetRequestAble(bool able) {
  session->requestAble = able;
  if (able) session->networkFailNRetryPop = session->titleOwed = false;
}

bool IsRequestAble() { return session->requestAble; }
void SetAliveConfig() { session->SetAliveInterval(AliveSeconds); }
void GoTitle() { session->GoTitle(); }

}  // namespace Quintaro2WebClient
