// Not called by the game: SendWebRequestJSON.
// Runs things a frame or a while later, and carries the small services that the SDK's dialogs and sign-ins share.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/scene/Component.h"

class Picture;

namespace Vastel {

class ThreadSafeDispatcher : public Component {
 public:
  // Makes the one dispatcher, unless it exists. Instance does so too; it is absent only while the App closes.
  static void Initialize() { Instance(); }
  static Ref<ThreadSafeDispatcher> Instance();

  // Runs early in the next frame, or after so many seconds of game time. Only for the main thread.
  static void Invoke(Action<> action, float seconds = 0);
  static void ApplicationQuit();

  // The newest listener hears the back key before anybody else, until it is popped.
  void PushSystemBackKeyListener(Action<> listener);
  void PopSystemBackKeyListener();
  int systemBackKeyListenersSize() const { return static_cast<int>(systemBackKeyListeners.size()); }

  // Runs once, half a second after the application has been in the background and come back.
  void SetOnApplicationResumeTimerCallback(Action<> callback);
  void ResetOnApplicationResumeTimerCallback();

  // Succeeds with status 200 only. The time limit counts in whole seconds.
  void SendWebRequestJSON(std::string uri, uint32_t timeoutMilliseconds, std::string_view json,
                          Action<bool, std::string> callback);
  // The picture is absent after any failure.
  void LoadImageFromUrl(std::string uri, Action<Ref<Picture>> callback);
  // Registers the push token with the game server, if the phone has one.
  void GetFCMToken();

 private:
  void OnCreate() override;
  bool OnBackKey() override;
  void OnPause(bool pausing) override;
  void Release() override;

  void FireResumeTimer();

  std::vector<Action<>> systemBackKeyListeners;
  Pending<> onApplicationResumeTimerCallback;
  bool paused = false;  // Since the timer was set.
};

}  // namespace Vastel
