/*
 * Asks the gate about maintenance until it names a live server or a newer check takes over.
 * CheckStatus and CheckStatusV2 differ only in the request they choose and the addresses they pass
 * on; Begin wires the transport's events to the Check and asks. Answers go to OnStatus and
 * failures to OnFailure, and both may lead to Show, whose dialog gets Retry as its way to ask
 * again. An empty webClient means the check is over, and what arrives later is then ignored.
 */
#include "net/web/ServiceMaintenance.h"

#include "core/text/TextManager.h"
#include "engine/device/Locale.h"
#include "engine/scene/App.h"
#include "net/ThreadSafeDispatcher.h"
#include "net/web/WebClient.h"

namespace Vastel::ServiceMaintenance {

namespace {

// With these limits a silent gate gets six sends of about five seconds each, so RetryFailed comes
// after some thirty seconds.
constexpr uint8_t Resends = 5;
constexpr uint32_t TimeOutMilliseconds = 5000;

std::string LocalText(DateTime utc) {
  // Shifted before formatting, so that the date follows the hour: 20:00 UTC at an offset of nine
  // hours is 05:00 on the next day.
  DateTime local = utc + Clock::Current().localOffset;
  return Locale::Current().ShortDate(local) + " " + Locale::Current().ShortTime(local);
}

// One question to the gate, with all its retries.
class Check : public Object {
 public:
  void Begin(const std::string& url);
  void End();

  void (WebClient::*request)(Text, WebClient::MaintenanceCheckResult) = nullptr;
  std::string serverName;
  ShowDialog showDialog;
  OnAction onAction;
  ::Action<const ServiceStatus&> onLive;

 private:
  bool IsOver() const { return !webClient; }
  void Ask() { ((*webClient).*request)(serverName, {this, &Check::OnStatus}); }
  void Retry();
  void OnStatus(const ServiceStatus& status);
  void OnFailure();
  void Show(const ServiceStatus& status, bool isError);

  Ref<WebClient> webClient;
  std::string contents, time;  // As they were last shown.
  bool noticeShown = false;
};

PerApp<Ref<Check>> latestCheck;

void Check::Begin(const std::string& url) {
  // Ended before GetInstance, which for the same address would otherwise return the old client
  // with the old check's handlers still on it.
  if (Ref<Check> before = std::exchange(*latestCheck, Self(this))) before->End();
  webClient = WebClient::GetInstance(url, false);
  ProtoWebClient& transport = *webClient->client;
  transport.RetryMax = Resends;
  transport.TimeOut = TimeOutMilliseconds;
  transport.ErrorOccurred.Add({this, &Check::OnFailure});
  transport.RetryFailed.Add({this, &Check::OnFailure});
  // This event brings no text or times, so the notice shows the default text and one hour from
  // now.
  transport.MaintenanceStarted.Add({this, [this] { OnStatus(ServiceStatus::Unknown()); }});
  Ask();
}

void Check::End() {
  // Emptied before Close, so that the check already counts as over while the client shuts down.
  if (Ref<WebClient> ending = std::exchange(webClient, {})) ending->Close();
}

void Check::Retry() {
  if (IsOver()) return;
  onAction(Action::DisableInput, contents, time);
  // After an error the last question may still be waiting for its time-out, and the new one would wait behind it.
  webClient->client->Reset();
  Ask();
}

void Check::OnStatus(const ServiceStatus& status) {
  if (IsOver()) return;
  // Unknown also sets isMaintenance, so a refused check is shown as a notice here and does not
  // reach onLive.
  if (status.isMaintenance) return Show(status, false);
  if (status.serverUrl.empty()) return OnFailure();  // Nobody could be asked next.
  End();
  onLive(status);
}

void Check::OnFailure() {
  const bool isUntrusted = !IsOver() && webClient->client->isUntrusted;
  const StringTag why = isUntrusted ? StringTag::UntrustedServer : StringTag::MaintenanceNetworkErrorMessage;
  Show(ServiceStatus::Unknown(TextManager::GetString(why)), true);
}

void Check::Show(const ServiceStatus& status, bool isError) {
  contents = status.contents.empty() ? TextManager::GetString(StringTag::ServerMaintenance) : status.contents;
  time = LocalText(status.startTime) + " ~ " + LocalText(status.endTime);
  if (!isError) {
    // The dialog is already open, so it only gets the new text and its input back. Errors skip
    // this and ask for a box each time.
    if (noticeShown) return onAction(Action::EnableInput, contents, time);
    noticeShown = true;
  }

  auto show = [this, isError] {
    // Tested again because the check may have ended before the dispatcher runs this.
    if (!IsOver()) showDialog(isError, contents, time, {this, &Check::Retry});
  };
  ThreadSafeDispatcher::Invoke({this, show});
}

Ref<Check> NewCheck(std::string serverName, ShowDialog showDialog, OnAction onAction) {
  auto check = New<Check>();
  check->serverName = std::move(serverName);
  check->showDialog = std::move(showDialog);
  check->onAction = std::move(onAction);
  return check;
}

}  // namespace

void CheckStatus(std::string url, std::string serverName, ShowDialog showDialog, OnAction onAction, OnLive callback) {
  Ref<Check> check = NewCheck(serverName, showDialog, onAction);
  check->request = &WebClient::RequestMaintenanceCheck;
  check->onLive = {Nobody, [callback](const ServiceStatus& status) { callback(status.serverUrl, status.patchUrl); }};
  check->Begin(url);
}

void CheckStatusV2(std::string url, std::string serverName, ShowDialog showDialog, OnAction onAction,
                   OnLiveV2 callback) {
  Ref<Check> check = NewCheck(serverName, showDialog, onAction);
  check->request = &WebClient::RequestMaintenanceCheckV2;
  check->onLive = {Nobody, [callback](const ServiceStatus& status) {
                     // In this form serverUrl holds the answer's GameUrl.
                     callback(status.commonUrl, status.serverUrl, status.patchUrl);
                   }};
  check->Begin(url);
}

}  // namespace Vastel::ServiceMaintenance
