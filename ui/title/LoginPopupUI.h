// The choice of how to sign in: on the title for a new player, in the lobby to change accounts.
#pragma once

#include "engine/scene/Held.h"
#include "engine/scene/Screen.h"
#include "net/account/Account.h"

class Grid;

class LoginPopupUI : public Screen {
 public:
  // With this, a button only reports the choice. Without, it signs in by itself.
  void SetOnSelect(Vastel::Account::OnSelect onSelect) { callback = std::move(onSelect); }
  // False if this device cannot sign in that way, which the player is told.
  static bool CanUse(Vastel::Account::VastelAccountType type);
  // Reports a new registration to the maker.
  static void LoginLog(Vastel::Account::VastelAccountType loginType);

 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;
  void OnShow() override;

  void Choose(Vastel::Account::VastelAccountType type);
  Sequence Co_Wait();
  void OnLoggedIn(bool result, Vastel::AuthCode code, TimeSpan rTime, int64_t blockSuid);

  Ref<SceneObject> btnGoogleLogin, btnGuestLogin, btnAppleIdLogin, btnClose;
  Ref<Grid> buttons;
  Held<Vastel::Account::SelectButton, std::string> callback{this};
  bool hasChosen = false;  // It stays open until that sign-in has ended, and none may begin beside it.
};
