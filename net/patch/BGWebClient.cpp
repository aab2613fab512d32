/*
 * Starts downloads and raises events for their progress and end. Usually the native module does
 * the work and answers with comma-separated text, which the Native methods parse; on Google Play
 * Games for PC, FileDownload is used directly. OnFrame watches the network's reachability
 * meanwhile. The object lives by RefCount, so each Hold needs its own LetGo.
 */
#include "net/patch/BGWebClient.h"

#include "engine/base/Format.h"
#include "engine/base/Strings.h"
#include "engine/scene/Layout.h"
#include "engine/transport/Network.h"
#include "net/native/NativeModule.h"
#include "net/patch/FileDownload.h"
#include "net/web/WebClient.h"

namespace Vastel {
namespace {

constexpr char CopyFailed[] = "CopyFailed";  // The module may put a path after it, which is nothing to count by.

std::string AskPlugin(const std::string& method, const Phone::NativeValues& arguments = {}) {
  return NativeModule::Call(NativeModule::DownloadPlugin, method, arguments).As<std::string>();
}

// A missing field and one that is not a number both give nullopt, so callers need a single check.
std::optional<int32_t> NumberAt(const std::vector<std::string>& fields, size_t index) {
  return index < fields.size() ? ParseInt(fields[index]) : std::nullopt;
}

}  // namespace

SCREEN(BGWebClient, Component, EVENTS(NativeAsyncCompleted, NativeDownloadProgressChanged))

Ref<BGWebClient> BGWebClient::GetInstance() { return NativeModule::Listener<BGWebClient>(); }

void BGWebClient::OnCreate() {
  object->name = ObjectName;
  object->KeepAcrossScenes();
}

void BGWebClient::LetGo() {
  --RefCount;
  // With two holders the first LetGo brings the count to 1 and ends here; the second brings it to
  // 0 and destroys the object.
  if (CheckRef()) return;
  object->name = "ToBeDestroyed";  // It would still be found until the end of the frame.
  object->Destroy();
}

void BGWebClient::ClearEvent() {
  DownloadFileCompleted.Clear();
  DownloadProgressChanged.Clear();
  InternaetReachabilityChanged.Clear();
}

void BGWebClient::OnFrame() {
  bool reachable = Network::Current().IsReachable();
  // The event is raised on a change only, not on each frame.
  if (InternetReachable != reachable) {
    InternetReachable = reachable;
    InternaetReachabilityChanged(reachable);
  }
}

void BGWebClient::DownloadFileAsync(const std::string& uri, const std::string& file) {
  if (IsGooglePlayGamesPC()) return HTTPDownloadFileAsync(uri, file);
  NativeModule::Call(NativeModule::DownloadPlugin, "downloads", {uri, file, "Update Data"});
}

bool BGWebClient::IsGooglePlayGamesPC() {
  // Asks the phone's bridge directly, because this class belongs to the platform and not to the
  // module.
  Phone::NativeValue answer = Phone::Native::Current().Call("android.content.pm.PackageManager", "hasSystemFeature",
                                                            {"com.google.android.play.feature.HPE_EXPERIENCE"});
  // An answer that is not a bool counts as no, which leaves downloads to the background service.
  return std::holds_alternative<bool>(answer) && answer.As<bool>();
}

void BGWebClient::HTTPDownloadFileAsync(const std::string& uri, const std::string& file) {
  auto ended = [this, uri](const FileDownload::Ending& ending) {
    // This way bypasses NativeAsyncCompleted, so the reason for a failure is dropped and
    // CountError is not reached.
    DownloadFileCompleted(uri, ending.saved ? ResultCode::Completed : ResultCode::Error);
  };
  FileDownload::Save(uri, file, {this, ended});
}

void BGWebClient::NativeAsyncCompleted(std::string text) {
  std::vector<std::string> fields = Split(text, ',');
  std::optional<int32_t> number = NumberAt(fields, 1);
  // Without a code there is no outcome to tell listeners, so the message fails loudly, while a
  // malformed progress message is merely dropped.
  if (!number) Fail("The download service's message has no result code");

  auto code = static_cast<ResultCode>(*number);
  // A number outside the enum raises no event.
  if (code >= ResultCode::Completed && code <= ResultCode::Error) DownloadFileCompleted(fields[0], code);
  if (code == ResultCode::Error && fields.size() > 2) CountError(fields[2]);
  // Set without raising the event. If the network says otherwise, the next OnFrame sets it back
  // and raises it then.
  InternetReachable = true;
}

void BGWebClient::CountError(const std::string& reason) {
  DateTime now = Clock::Current().utc;
  // At most one error is counted in an hour: after one at 10:00, another at 10:59 is dropped and
  // one at 11:00 counts. The hour begins even if there is no WebClient to send to.
  if ((now - lastSendTime).TotalHours() < 1) return;
  lastSendTime = now;
  if (Ref<WebClient> server = WebClient::GetInstance()) {
    // "Http404" is counted as "BGD_E_Http404", and "CopyFailed" followed by a path as
    // "BGD_E_CopyFailed", so that differing paths share one key.
    server->RequestKeyCount("BGD_E_" + (reason.starts_with(CopyFailed) ? CopyFailed : reason));
  }
}

void BGWebClient::NativeDownloadProgressChanged(std::string text) {
  std::vector<std::string> fields = Split(text, ',');
  std::optional<int32_t> written = NumberAt(fields, 1), expected = NumberAt(fields, 2);
  if (!written || !expected) return;
  DownloadProgressChanged(fields[0], *written, *expected);
  InternetReachable = true;
}

// Nothing is kept from these answers; each call asks the module anew.
std::string BGWebClient::GetOBBFilePath(int32_t versionCode) { return AskPlugin("getObbFilePath", {versionCode}); }
std::string BGWebClient::GetWritableOBBDir() { return AskPlugin("getWritableObbDir"); }
std::string BGWebClient::GetAppBuildId() { return AskPlugin("getAppBuildId"); }
std::string BGWebClient::GetAppObbGuid() { return AskPlugin("getAppObbGuid"); }
std::string BGWebClient::GetAppSplitBinarySize() { return AskPlugin("getAppSplitBinarySize"); }

}  // namespace Vastel
