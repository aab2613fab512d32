// Not called by the game.
// The SDK's start scene for a build whose content lies in an expansion file: the splash, the platform's services, then
// the storage permissions, which it asks for until it has them. It runs only where a build starts with "SceneStart".
#pragma once

#include <string>

#include "core/text/TextManager.h"
#include "services/scenes/SdkScene.h"

namespace G::Network {
class PatcherAsyncBG;
}

class SceneOBBCheckController : public SdkScene {
 public:
  void StartAfterSplash();
  // Asks for every permission from that one on.
  void RequestAndroidPermission(size_t permissionIndex);

  std::string nextScene;  // Loaded once the permissions are settled.

 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;
  void OnStart() override;
  void Release() override { patcher = nullptr; }

  Sequence ShowRequestPermission();
  void ShowSettingsAdvice();
  void Explain(Vastel::StringTag title, Vastel::StringTag message, std::function<void()> then);
  void GoOn();

  Ref<Template> requestPermissionDialog;
  Ref<G::Network::PatcherAsyncBG> patcher;
  bool toBeRestart = false;
};
