/*
 * Runs a sign-in from the caller's request to its single report. Begin clears up what a closed
 * game left behind, then lets the player choose a provider or goes on at once; TakeRoad lets
 * RoadFor settle which provider really goes first and hands the Login to that road, or asks the
 * server for a guest. The roads come back through Report, or through TakeRoad again after a
 * declined provider. Deleting and restoring an account stand apart: both send a withdrawal request
 * and reduce the answer to a bool.
 */
#include "net/account/Login.h"

#include "net/ThreadSafeDispatcher.h"
#include "net/account/PendingLink.h"
#include "net/account/ProviderRoads.h"
#include "net/web/WebClient.h"

namespace Vastel::Account {

using enum VastelAccountType;

namespace {

// The game was closed while it asked about a provider's account: the player has not agreed to use it.
void DropHalfFinishedLinks() {
  struct Link {
    PendingLink mark;
    bool (*isLoggedIn)();
    void (*logout)();
  };
  static constexpr Link Links[] = {
      {FacebookLink, IsLoggedInFacebook, LogoutFacebook},
      {VastelIdLink, IsLoggedInVastelId, LogoutVastelId},
      {GoogleLink, IsLoggedInGameService, LogoutGameService},
  };
  for (const Link& link : Links) {
    // A provider that is signed in without a mark stays signed in, and a mark whose provider is
    // signed out is left alone.
    if (!link.isLoggedIn() || !link.mark.IsSet()) continue;
    link.logout();
    link.mark.Reset();
  }
}

// A provider that is signed in already goes before the one that was asked for.
VastelAccountType RoadFor(VastelAccountType asked) {
  VastelAccountType bound = *GameServiceAccountType;
  bool isBoundToPlatform = bound == GooglePlayGameService || bound == AppleGameCenter || bound == Steam;
  // With a Guest account and the game service signed in, a request for Facebook becomes
  // GooglePlayGameService. With an account bound to Steam, the same request stays Facebook.
  if (IsLoggedInGameService() && !isBoundToPlatform) return GooglePlayGameService;
  // Only a request for Guest gives way here: AppleId stays AppleId even with Facebook signed in.
  // Facebook goes before VastelID when both are.
  if (asked == Guest && IsLoggedInFacebook()) return Facebook;
  if (asked == Guest && IsLoggedInVastelId()) return VastelID;
  return asked;
}

void Withdraw(ZezGame::WithdrawAction action, std::vector<Zez::WithdrawState> hopedFor, Pending<bool> callback) {
  auto onAnswer = [hopedFor, callback](ErrorCode error, Zez::WithdrawState state, TimeSpan) {
    // An answer without an error is not enough, the state must fit too: a deletion counts as done
    // while still Withdrawing, a restoration only at None.
    bool done = error == ErrorCode::SUCCESS && std::ranges::count(hopedFor, state) > 0;
    ThreadSafeDispatcher::Invoke({Nobody, [callback, done] { callback(done); }});
  };
  WebClient::GetInstance()->RequestWithdraw(action, {Nobody, onAnswer});
}

}  // namespace

void LoginAccount(VastelAccountType type, OpenSelectDialog openDialog, OnLoggedIn callback,
                  std::vector<std::string> permissions, bool checkPermission) {
  auto login = New<Login>();
  login->openDialog = std::move(openDialog);
  login->onLoggedIn = std::move(callback);
  login->permissions = std::move(permissions);
  login->checkPermission = checkPermission;
  login->Begin(type);
}

void DeleteAccount(Action<bool> callback) {
  Withdraw(ZezGame::WithdrawAction::Withdraw, {Zez::WithdrawState::Withdrawing, Zez::WithdrawState::Withdrawn},
           callback);
}

void RestoreAccount(Action<bool> callback) {
  Withdraw(ZezGame::WithdrawAction::Cancel, {Zez::WithdrawState::None}, callback);
}

void Login::Begin(VastelAccountType type) {
  // Comes first because it may sign the game service out, which the test below and RoadFor look
  // at.
  DropHalfFinishedLinks();
  bool mustChoose = IsAccountCreationRequired() && type == Guest && !IsLoggedInGameService();
  if (!mustChoose) return TakeRoad(type);
  openDialog(DialogType::SelectSocialAccount, Zez::AccountType::All, "", "", {},
             {Nobody, Pending(OnSelect(this, &Login::OnProviderChosen))});
}

void Login::OnProviderChosen(SelectButton button, std::string) {
  static const std::map<SelectButton, VastelAccountType> Providers = {
      {SelectButton::AppleId, AppleId},
      {SelectButton::AppleGameCenter, AppleGameCenter},
      {SelectButton::GooglePlayGames, GooglePlayGameService},
      {SelectButton::Facebook, Facebook},
      {SelectButton::Steam, Steam},
      {SelectButton::VastelID, VastelID},
  };
  // A button without an entry goes on as Guest, which RoadFor may still turn into a provider that
  // is signed in.
  TakeRoad(Providers.contains(button) ? Providers.at(button) : Guest);
}

void Login::TakeRoad(VastelAccountType type) {
  switch (RoadFor(type)) {
    case Guest: return WebClient::GetInstance()->RequestAuth({this, &Login::OnGuestAnswer});
    case GooglePlayGameService: return LoginAccountGooglePlayGameService(Self(this));
    case Facebook: return LoginAccountFacebook(Self(this));
    case AppleId: return LoginAccountAppleId(Self(this));
    case VastelID: return LoginAccountVastelId(Self(this));
    default: return Fail(AuthCode::FAILED_UNKNOWN_LOGIN_METHOD);
  }
}

void Login::OnGuestAnswer(const AuthOutcome& outcome) {
  // Returns before the guest flag is touched, so an error leaves it at its last known value.
  if (outcome.IsError()) return Fail();
  *isGuestAccount = outcome.accountType == Zez::AccountType::None;
  Report(outcome.Is(AuthCode::SUCCESS), outcome);
}

void Login::Report(bool result, const AuthOutcome& outcome) {
  if (reported) return;
  reported = true;
  // The flag is set and the callback moved out before it runs, so a report made from within the
  // callback returns at once.
  std::exchange(onLoggedIn, {})(result, outcome.code, outcome.blockRemainTime, outcome.blockSuid);
}

}  // namespace Vastel::Account
