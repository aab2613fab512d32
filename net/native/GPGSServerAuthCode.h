// Asks the native module for a code with which the game server can check the player's game-service account.
#pragma once

#include <string>

#include "engine/scene/Component.h"

class GPGSServerAuthCode : public Component {
 public:
  // The code is a secret, good for one request. It is empty when the service gives none.
  using OnServerAuthCode = Action<std::string>;

  static constexpr char ObjectName[] = "VastelGPGSServerAuthCode";

  // It goes with the current scene.
  static Ref<GPGSServerAuthCode> GetInstance();

  // Every answer goes to the latest callback.
  void GetServerAuthCode(const std::string& clientId, OnServerAuthCode callback);
  void NativeOnServerAuthCode(std::string authCode);

  void Fill(Layout&) override;

 private:
  void OnCreate() override;
  void Release() override { onServerAuthCode = {}; }

  Pending<std::string> onServerAuthCode;
};
