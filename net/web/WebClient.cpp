// Finding a client, routing its answers, and the keep-alive. Its requests are in WebClientSignIn.cpp and
// WebClientServices.cpp.
#include "net/web/WebClient.h"

#include "core/text/TextManager.h"
#include "engine/base/Strings.h"
#include "engine/scene/App.h"
#include "engine/scene/SceneObject.h"
#include "protocol/account/SessionMessages.h"

namespace Vastel {

using ZezGame::ProtocolId;

// Keyed by the exact text of the address, so two spellings of one address make two clients.
static PerApp<std::map<std::string, Ref<WebClient>>> clientsByUrl;
static PerApp<std::string> prevUrl;

// After a call with address A, a call without arguments returns A's client. A call for B with
// DontDestroy false leaves that memory alone, so the next bare call still gives A.
Ref<WebClient> WebClient::GetInstance(std::string_view url, bool DontDestroy) {
  if (DontDestroy && !url.empty()) *prevUrl = url;
  std::string address = DontDestroy ? *prevUrl : std::string(url);
  if (DontDestroy && address.empty()) return {};

  // A reference into the map: the assignment below also registers the new client.
  Ref<WebClient>& web = (*clientsByUrl)[address];
  if (web) return web;
  Ref<SceneObject> object = SceneObject::Make("VastelWebClient" + ToBase64(AsBytes(address)));
  if (DontDestroy) object->KeepAcrossScenes();
  web = object->Add<WebClient>();
  web->client = New<ProtoWebClient>(address);
  web->client->Processing.Add({web, &WebClient::OnProcessing});
  return web;
}

void WebClient::Close() {
  client->Reset();
  // Taken out before the object is destroyed, so that GetInstance cannot return a client that is
  // ending.
  std::erase_if(*clientsByUrl, [this](const auto& entry) { return entry.second.Get() == this; });
  object->Destroy();
}

void WebClient::Release() {
  client->Reset();
  routes.clear();
  aliveNoticeExist = {};
}

void WebClient::OnProcessing(Ref<ReqAndRes> rar) {
  bool fits = true;
  // If a handler fails, fits is still true and only the error is told. If the answer is of the
  // wrong kind, fits is false and the request is also given up and reported lost.
  if (Guard([&] { fits = Deliver(rar); }) && fits) return;
  client->CallErrorOccurred(ProtoWebClient::PWC_UnknownError);
  if (fits) return;
  rar->GiveUp();
  client->AnswerLost(rar->Req.Protocol);
}

bool WebClient::Deliver(const Ref<ReqAndRes>& rar) {
  ProtocolId asked = rar->Kind();
  ProtocolId answered = rar->Res->ProtocolId;
  // Nobody waits for these two, so whatever comes back, even an error, is dropped.
  if (asked == ProtocolId::UpdateAdid || asked == ProtocolId::FcmRegister) return true;
  if (answered != asked && answered != ProtocolId::Error) return false;

  // Looked up by what was asked, since a general error does not carry the request's kind.
  if (auto found = routes.find(asked); found != routes.end()) {
    Route route = found->second;  // A copy: its callback may ask again.
    return route(rar->Res);
  }
  if (answered == ProtocolId::Alive) {
    aliveNoticeExist(rar->Res.As<ZezGame::AliveRes>());
  } else {
    Processing(rar);
  }
  return true;
}

void WebClient::SetAliveConfig(int seconds, AliveNoticeExist callback) {
  aliveDuration = seconds;
  aliveNoticeExist = std::move(callback);
  // Before StartSendAlive there is nothing to restart, and the settings are only stored.
  if (aliveSequence) Restart(aliveSequence, Co_SendAlive());
}

void WebClient::StartSendAlive() {
  if (!aliveSequence) aliveSequence = Start(Co_SendAlive());
}

// In real time: the session must outlast a paused match.
Sequence WebClient::Co_SendAlive() {
  while (true) {
    // The loop keeps its pace while paused, so after a resume the next one may take up to
    // aliveDuration seconds.
    if (!bAlivePaused) RequestAlive();
    co_await RealSeconds(float(aliveDuration));
  }
}

void WebClient::RequestAlive() {
  auto request = New<ZezGame::AliveReq>();
  request->Language = TextManager::GetLanguageSetting();
  Request(request);
}

}  // namespace Vastel
