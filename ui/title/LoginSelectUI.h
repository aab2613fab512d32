// The choice between two accounts: A is the one on this phone, B the one on the server.
#pragma once

#include <array>

#include "engine/scene/Held.h"
#include "engine/scene/Screen.h"
#include "net/account/Account.h"

class Label;

namespace Zez {
struct AuthInfo;
}

class LoginSelectUI : public Screen {
 public:
  // For Select and Logout. Choosing B runs `yes`, choosing A `no`. Either account may be absent.
  void Setting(Vastel::Account::DialogType type, const Ref<Zez::AuthInfo>& a, const Ref<Zez::AuthInfo>& b, Action<> yes,
               Action<> no);

 private:
  ENUM_IN_CLASS(Side, int8_t, A, B)
  using enum Side;

  void Fill(Layout& layout) override;

  void ShowAccount(Side side, const Ref<Zez::AuthInfo>& account);
  void Choose(Side side);
  void OnClickOK();
  void Confirm();

  Ref<SceneObject> btnOK, btnOKOff, selectAOn, selectBOn;
  std::array<Ref<Label>, 2> title, nickname, trophy, cash, gold;
  Ref<Label> warning;

  Held<> yesCallback{this}, noCallback{this};
  Vastel::Account::DialogType dialogType{};
  Side chosen = A;  // OK only shows once a panel has been tapped.
};
