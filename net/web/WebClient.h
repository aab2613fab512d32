// Not called by the game: RequestMaintenanceCheckV2, RequestAuthApple, RequestSteamAuth, RequestEventsList.
// The SDK's front for one server: drives its transport, makes the SDK's own requests, keeps a session alive, and passes
// every other answer on.
//
// Of each kind of request the latest callback is kept. None is called for a request that is given up: the transport's
// RetryFailed tells of that, and Quintaro2WebClient offers the player a way on.
#pragma once

#include <array>
#include <functional>
#include <map>
#include <string>
#include <string_view>

#include "engine/scene/Component.h"
#include "net/web/AuthOutcome.h"
#include "net/web/ProtoWebClient.h"
#include "protocol/account/AccountMessages.h"
#include "protocol/account/TermsMessages.h"

namespace Zez {
struct GameCenterPlayer;
}

namespace ZezGame {
struct AliveRes;
struct EventItem;
struct SignInRequest;
}  // namespace ZezGame

namespace Vastel {

// What the gate says. A check that has failed looks like an hour of maintenance from now.
struct ServiceStatus {
  static ServiceStatus Unknown(std::string contents = {});

  ErrorCode error = ErrorCode::SUCCESS;
  bool isMaintenance = false;
  std::string contents;
  DateTime startTime, endTime;  // UTC
  std::string serverUrl, patchUrl;
  std::string commonUrl;  // Only from the second form of the check.
};

class WebClient : public Component {
 public:
  using ErrorCode = Vastel::ErrorCode;
  using VersionCheckCode = Vastel::VersionCheckCode;
  using AuthCode = Vastel::AuthCode;

  using HandshakedResult = Action<ErrorCode, VersionCheckCode, std::string /*versionInfo*/>;
  using AuthResult = Action<const AuthOutcome&>;
  using TermsListResult = Action<ErrorCode, List<Ref<ZezGame::Terms>>, bool /*checkAgeRequired*/, int /*age*/>;
  using TermsConfirmResult = Action<ErrorCode, bool>;
  using WithdrawResult = Action<ErrorCode, Zez::WithdrawState, TimeSpan>;
  using EventsListResult = Action<ErrorCode, List<Ref<ZezGame::EventItem>>>;
  using CouponResult = Action<ErrorCode, Zez::Result, List<uint8_t>>;
  using MaintenanceCheckResult = Action<const ServiceStatus&>;
  using AliveNoticeExist = Action<Ref<ZezGame::AliveRes>>;

  // The one of that address, made if need be. Without an address, that of the last call with DontDestroy: the game
  // server's, which is absent until the gate has named it.
  static Ref<WebClient> GetInstance(std::string_view url = {}, bool DontDestroy = true);
  // Drops what is unanswered, and ends. The next GetInstance for its address makes a new one.
  void Close();

  int64_t Suid() const { return client->Suid; }
  bool IsLoginFinished() const { return Suid() != 0; }

  // Its answer is told by Processing.
  void Request(Ref<ZezGame::Protocol> message) { client->Request(std::move(message)); }

  // The gate and the handshake.
  void RequestMaintenanceCheck(Text serverName, MaintenanceCheckResult callback);
  void RequestMaintenanceCheckV2(Text serverName, MaintenanceCheckResult callback);
  void RequestHandshake2(std::array<uint16_t, 4> clientVersion, Text language, HandshakedResult callback);

  // Signing in; Account is the way to these. The keep-alive pauses until the answer.
  void RequestAuth(AuthResult callback);
  void RequestAuthGoogle(Text token, Text accountId, Zez::LinkOption link, AuthResult callback);
  void RequestFacebookAuth(int64_t fbid, Text token, Text accountId, Text name, Zez::LinkOption link,
                           AuthResult callback);
  void RequestAppleIdAuth(Text appleId, Text email, Text identityToken, Text authCode, Text accountId, Text name,
                          Zez::LinkOption link, AuthResult callback);
  void RequestVastelIDAuth(Text email, Text verifyCode, Text accountId, Text name, Text newAccountId,
                           Zez::LinkOption link, AuthResult callback);
  // A player without an id or a signature is left out.
  void RequestAuthApple(Ref<Zez::GameCenterPlayer> player, Ref<Zez::GameCenterPlayer> teamPlayer, Text accountId,
                        Zez::LinkOption link, AuthResult callback);
  void RequestSteamAuth(uint64_t steamId, List<uint8_t> sessionTicket, Text accountId, Text name, Zez::LinkOption link,
                        AuthResult callback);
  void RequestVastelIDSendVerifyCode(Text email, Action<bool> callback);

  // The terms, before and after sign-in, and a parent's consent.
  void RequestPreTermsList(TermsListResult callback);
  void RequestTermsList(TermsListResult callback);
  void RequestTermsConfirm(List<Ref<ZezGame::TermsKindVersion>> confirms, bool confirmOverAge,
                           Text parentalConsentEmail, TermsConfirmResult callback);
  void RequestResendParentalConsentEmail(Text email, Action<bool> callback);
  void RequestVerifyParentalConsent(Text verifyCode, Action<bool> callback);

  void RequestWithdraw(ZezGame::WithdrawAction action, WithdrawResult callback);
  // `unanswered` runs in place of the callback when no answer will come.
  void RequestEventsList(EventsListResult callback, Action<> unanswered = {});
  void RequestCoupon(Text couponId, CouponResult callback, Action<> unanswered = {});
  void RequestUpdateAdId();
  void RequestFcmRegister(Text regId);
  void RequestKeyCount(Text key);

  // The keep-alive, which a sign-in starts. A new configuration restarts it, and so sends one at once.
  void SetAliveConfig(int seconds, AliveNoticeExist callback);
  void StartSendAlive();
  void PauseSendAlive() { bAlivePaused = true; }
  void ResumeSendAlive() { bAlivePaused = false; }
  void RequestAlive();

  Ref<ProtoWebClient> client;        // Has the settings, the session and the other events.
  Event<Ref<ReqAndRes>> Processing;  // Answers that are not the SDK's own.

 private:
  // False if the answer is not of the class that the request expects.
  using Route = std::function<bool(const Ref<ZezGame::ProtocolRes>&)>;

  void OnNetwork() override { client->Process(); }
  void Release() override;

  template <class Req, class Handler>
  void Ask(Ref<Req> request, Handler handler, Action<> unanswered = {});
  void OnProcessing(Ref<ReqAndRes> rar);
  bool Deliver(const Ref<ReqAndRes>& rar);

  void PrepareSignIn(Ref<ZezGame::SignInRequest> request, Action<> then);
  template <class Req>
  void SignInWithProvider(Ref<Req> request, AuthResult callback);
  template <class Req>
  void AskProvider(Ref<Req> request, Pending<const AuthOutcome&> callback);
  void FinishSignIn(Zez::Result result, const AuthOutcome& outcome, const Pending<const AuthOutcome&>& callback);

  Sequence Co_SendAlive();

  std::map<ZezGame::ProtocolId, Route> routes;  // By the kind of the request.
  Pending<Ref<ZezGame::AliveRes>> aliveNoticeExist;
  Running aliveSequence;
  int aliveDuration = 30;
  bool bAlivePaused = false;
};

}  // namespace Vastel
