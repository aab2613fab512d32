// Signing in, and what may stand in its way.
#pragma once

#include "net/account/Account.h"

namespace Vastel::Coupon {
enum class RedeemResultCode : int32_t;
}

struct SigningIn {
  static SigningIn& Current();

  // Calls back when this version may play: at once, or when the player has put an update off.
  static void Handshake(Action<> callback);
  // Tells the player. `onLoggedIn` hears of an account that they have restored. Both actions may be left out.
  static void LoginResultFail(Vastel::AuthCode code, TimeSpan rTime, int64_t blockSuid,
                              Vastel::Account::OnLoggedIn onLoggedIn, Action<> retryLogin);
  static void LoginFailProcess(Vastel::AuthCode code, Action<> retryLogin, TimeSpan rTime, int64_t blockSuid);
  // Always calls back: when its box has closed, or at once for a result that has none.
  static void OnRedeemResult(Vastel::Coupon::RedeemResultCode redeemResult,
                             Action<Vastel::Coupon::RedeemResultCode> popupDestoryCallback);

  bool isLoginProcess = false;                            // An account is being linked.
  Vastel::Account::VastelAccountType loginAccountType{};  // The way of signing in that the player chose last.
};
