/*
 * Keeps one component alive across scenes to defer work, route the back key, notice a return from
 * the background and send web requests. Back key listeners form a stack, of which the newest with
 * a living owner is called. The resume callback has to be set before the application pauses; the
 * return then runs it once, after a short delay. Web answers reach their callbacks whether the
 * request succeeded or not.
 */
#include "net/ThreadSafeDispatcher.h"

#include "engine/device/phone/Notifications.h"
#include "engine/device/phone/System.h"
#include "engine/paint/Picture.h"
#include "engine/scene/App.h"
#include "engine/scene/SceneObject.h"
#include "engine/transport/Network.h"
#include "net/web/WebClient.h"

namespace Vastel {
namespace {

constexpr float ResumeDelay = 0.5f;
constexpr size_t LargestImageFile = 4 << 20;

PerApp<Ref<ThreadSafeDispatcher>> instance;

// A failed request and a body that does not decode both end as nullptr, so the caller has one case
// to check.
Ref<Picture> PictureIn(const HttpResult& result) {
  std::optional<Image> image = result.Succeeded() ? Image::Decode(result.response.body) : std::nullopt;
  return image ? Picture::FromImage(std::move(*image)) : nullptr;
}

}  // namespace

Ref<ThreadSafeDispatcher> ThreadSafeDispatcher::Instance() {
  // No new object is made once the App is closing, so from then on the result may be null.
  if (!*instance && !App::Current().IsClosing()) {
    *instance = SceneObject::Make("ThreadSafeDispatcher")->Add<ThreadSafeDispatcher>();
  }
  return *instance;
}

void ThreadSafeDispatcher::OnCreate() {
  object->KeepAcrossScenes();
  HearBackKey(BackKeyLevel::Dialog);
}

void ThreadSafeDispatcher::Release() {
  systemBackKeyListeners.clear();
  onApplicationResumeTimerCallback = {};
}

void ThreadSafeDispatcher::Invoke(Action<> action, float seconds) {
  App::Current().AfterGameTime(seconds > 0 ? Clock::Span(seconds) : TimeSpan::Zero(), std::move(action));
}

void ThreadSafeDispatcher::ApplicationQuit() { Phone::System::Current().Quit(); }

void ThreadSafeDispatcher::PushSystemBackKeyListener(Action<> listener) {
  systemBackKeyListeners.push_back(std::move(listener));
}

void ThreadSafeDispatcher::PopSystemBackKeyListener() {
  // Takes off the last entry without looking whose it is, so pushes and pops must be nested in
  // pairs.
  if (!systemBackKeyListeners.empty()) systemBackKeyListeners.pop_back();
}

bool ThreadSafeDispatcher::OnBackKey() {
  // A dialog that went with its scene may not have popped its listener.
  auto newest = std::find_if(systemBackKeyListeners.rbegin(), systemBackKeyListeners.rend(),
                             [](const Action<>& listener) { return listener.OwnerExists(); });
  // Listeners without an owner are passed over but stay in the list. False lets the key go on to
  // whoever else hears it.
  if (newest == systemBackKeyListeners.rend()) return false;
  // A copy is called, because the listener may pop itself or push another, which would destroy or
  // move the stored one while it runs.
  Action<>{*newest}();
  return true;
}

void ThreadSafeDispatcher::SetOnApplicationResumeTimerCallback(Action<> callback) {
  onApplicationResumeTimerCallback = std::move(callback);
  // A pause seen before this call does not count for the new callback.
  paused = false;
}

void ThreadSafeDispatcher::ResetOnApplicationResumeTimerCallback() { SetOnApplicationResumeTimerCallback({}); }

void ThreadSafeDispatcher::OnPause(bool pausing) {
  if (!onApplicationResumeTimerCallback) return;
  bool wasPaused = std::exchange(paused, pausing);
  if (pausing) return;
  // A return with no pause since the callback was set drops it instead of running it.
  if (!wasPaused) return ResetOnApplicationResumeTimerCallback();
  Invoke({this, &ThreadSafeDispatcher::FireResumeTimer}, ResumeDelay);
}

// The field is emptied before the call, so the callback may set a new one without having it wiped
// afterwards.
void ThreadSafeDispatcher::FireResumeTimer() { std::exchange(onApplicationResumeTimerCallback, {})(); }

void ThreadSafeDispatcher::SendWebRequestJSON(std::string uri, uint32_t timeoutMilliseconds, std::string_view json,
                                              Action<bool, std::string> callback) {
  HttpRequest request =
      HttpRequest::Post(std::move(uri), "application/json; charset=utf-8", Bytes(json.begin(), json.end()));
  // Whole division: 2500 gives 2 seconds, while 999 gives 0 and leaves the request's own limit in
  // place.
  if (uint32_t seconds = timeoutMilliseconds / 1000) request.timeLimit = TimeSpan::FromSeconds(seconds);
  auto done = [callback = Pending(callback)](const HttpResult& result) {
    const Bytes& body = result.response.body;
    // The body is handed over even when the flag is false.
    callback(result.Succeeded() && result.response.status == 200, std::string(body.begin(), body.end()));
  };
  Network::Current().Send(std::move(request), {Nobody, done});
}

void ThreadSafeDispatcher::LoadImageFromUrl(std::string uri, Action<Ref<Picture>> callback) {
  HttpRequest request = HttpRequest::Get(std::move(uri));
  request.sizeLimit = LargestImageFile;
  auto done = [callback = Pending(callback)](const HttpResult& result) { callback(PictureIn(result)); };
  Network::Current().Send(std::move(request), {Nobody, done});
}

void ThreadSafeDispatcher::GetFCMToken() {
  auto send = [](const std::optional<std::string>& token) {
    if (token) WebClient::GetInstance()->RequestFcmRegister(*token);
  };
  Phone::Notifications::Current().FetchPushToken({this, send});
}

}  // namespace Vastel
