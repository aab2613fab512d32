// WebClient's handshake and sign-ins.
#include "core/settings/GameConfig.h"
#include "core/text/TextManager.h"
#include "engine/device/Device.h"
#include "engine/device/phone/GameServices.h"
#include "net/account/Account.h"
#include "net/native/NetworkInfo.h"
#include "net/web/WebClientAsk.h"
#include "protocol/account/HandshakeMessages.h"
#include "protocol/account/SignInMessages.h"

namespace Vastel {

using namespace ZezGame;
using Zez::LinkOption;
using Zez::Result;

namespace {

// Gives a verdict only for an OK answer whose client check is one of the three known values. A
// failed request, None, End or a number this build doesn't know all yield nullopt, which
// RequestHandshake2 reports as an error.
std::optional<VersionCheckCode> VerdictOf(const Handshake2Res& answer) {
  if (answer.Result != Result::OK) return std::nullopt;
  switch (answer.ClientVersionCheck) {
    case VersionCheck::Ok: return VersionCheckCode::LATEST;
    case VersionCheck::UpdateRecommended: return VersionCheckCode::UPDATE_IF_YOU_WANT;
    case VersionCheck::UpdateRequired: return VersionCheckCode::UPDATE_REQUIRED;
    default: return std::nullopt;
  }
}

// Shared by PrepareSignIn, which passes Android, and RequestSteamAuth, which passes Linux. It
// leaves Duid, Adid and Telecom alone, so a caller that wants those sent must fill them itself.
void DescribeClient(SignInRequest& request, Zez::OsType os) {
  const Device& device = Device::Current();
  request.DeviceInfo = device.operatingSystem + "|" + device.model;
  request.Market = Zez::MarketType::GooglePlay;
  request.Os = os;
  request.ClientVersion = GameConfig::Current().storeVersion;
  request.Language = TextManager::GetLanguageSetting();
}

// Sets what the caller knows at once; the device facts are added later. Without a name the field
// stays empty: RequestAuthGoogle fills it just before sending, RequestAuthApple leaves it so.
template <class Req>
Ref<Req> NewProviderRequest(Text accountId, LinkOption link, Text name = {}) {
  auto request = New<Req>();
  request->AccountPass = std::move(accountId);
  request->Link = link;
  request->Name = std::move(name);
  return request;
}

// Passes the player on only with an id and a non-empty signature, and otherwise gives null. The
// order of the tests matters: each pointer is checked before it is followed.
Ref<Zez::GameCenterPlayer> IfSigned(Ref<Zez::GameCenterPlayer> player) {
  bool isSigned = player && !player->Id.empty() && player->Signature && !player->Signature->Signature.empty();
  return isSigned ? player : nullptr;
}

}  // namespace

void WebClient::RequestHandshake2(std::array<uint16_t, 4> clientVersion, Text language, HandshakedResult callback) {
  auto request = New<Handshake2Req>();
  request->ClientVersion = List<uint16_t>::From(clientVersion);
  request->Language = std::move(language);
  request->MarketType = Zez::MarketType::GooglePlay;
  Ask(request, [callback = Pending(callback)](const Handshake2Res& answer, bool) {
    std::optional<VersionCheckCode> verdict = VerdictOf(answer);
    // Without a verdict the version argument is still LATEST, merely to fill the place, so the
    // callback must look at the error code first.
    callback(verdict ? ErrorCode::SUCCESS : FailureOf(answer.Result), verdict.value_or(VersionCheckCode::LATEST),
             answer.ContentsForUpdate);
  });
}

void WebClient::RequestAuth(AuthResult callback) {
  auto onAnswer = [this, callback = Pending(callback)](const AuthRes& answer, bool) {
    // The id is stored only on success, and before FinishSignIn, so that the callback already
    // finds the new one in Account.
    if (answer.Result == Result::OK) Account::SetAccountId(answer.AccountPass, *Account::GameServiceAccountType);
    FinishSignIn(answer.Result, AuthOutcome::OfGuest(answer), callback);
  };
  auto request = New<AuthReq>();
  auto send = [this, request, onAnswer] {
    // Read when the request goes out, not when it is made: the preparation in between is
    // asynchronous, and the stored id may have changed by then.
    request->AccountPass = Account::GetAccountId();
    Ask(request, onAnswer);
  };
  PrepareSignIn(request, {this, send});
}

// Runs in three asynchronous steps: PrepareSignIn describes the phone, LoadPlayer fetches the
// player, and AskProvider sends the request. The shared request object is kept alive by the
// lambdas that capture it.
void WebClient::RequestAuthGoogle(Text token, Text accountId, LinkOption link, AuthResult callback) {
  auto request = NewProviderRequest<AuthGoogleReq>(accountId, link);
  request->AuthCode = std::move(token);
  auto send = [this, request, callback = Pending(callback)](std::optional<Phone::GamePlayer> player) {
    // A player that could not be loaded doesn't stop the sign-in; it goes on as "noname".
    request->Name = player ? player->name : "noname";
    AskProvider(request, callback);
  };
  PrepareSignIn(request, {this, [this, send] { Phone::GameServices::Current().LoadPlayer({this, send}); }});
}

void WebClient::RequestFacebookAuth(int64_t fbid, Text token, Text accountId, Text name, LinkOption link,
                                    AuthResult callback) {
  auto request = NewProviderRequest<AuthFacebookReq>(accountId, link, name);
  request->UserId = fbid;
  request->AccessToken = std::move(token);
  SignInWithProvider(request, callback);
}

void WebClient::RequestAppleIdAuth(Text appleId, Text email, Text identityToken, Text authCode, Text accountId,
                                   Text name, LinkOption link, AuthResult callback) {
  auto request = NewProviderRequest<AuthAppleIdReq>(accountId, link, name);
  request->IdentityToken = std::move(identityToken);
  request->AuthCode = std::move(authCode);
  request->AppleId = std::move(appleId);
  request->Email = std::move(email);
  SignInWithProvider(request, callback);
}

void WebClient::RequestVastelIDAuth(Text email, Text verifyCode, Text accountId, Text name, Text newAccountId,
                                    LinkOption link, AuthResult callback) {
  auto request = NewProviderRequest<AuthVastelIdReq>(accountId, link, name);
  // The address goes out only along with a code. With a newAccountId and no verifyCode, the
  // request carries NewAccountPass and an empty Email, even if the caller gave an address.
  if (!newAccountId.empty()) request->NewAccountPass = std::move(newAccountId);
  if (!verifyCode.empty()) request->Email = std::move(email);
  request->VerifyCode = std::move(verifyCode);
  SignInWithProvider(request, callback);
}

void WebClient::RequestAuthApple(Ref<Zez::GameCenterPlayer> player, Ref<Zez::GameCenterPlayer> teamPlayer,
                                 Text accountId, LinkOption link, AuthResult callback) {
  auto request = NewProviderRequest<AuthAppleReq>(accountId, link);
  request->DeprecatedPlayer = IfSigned(player);
  // An id such as "Unavailable1" counts as no team player, and TeamPlayer stays null. A signed
  // DeprecatedPlayer can still identify the user then.
  if (teamPlayer && !teamPlayer->Id.starts_with("Unavailable")) request->TeamPlayer = IfSigned(teamPlayer);
  SignInWithProvider(request, callback);
}

// Goes round PrepareSignIn, so no advertising id, device id or operator is sent and nothing is
// waited for. The pause must therefore be made here, to match the resume in FinishSignIn.
void WebClient::RequestSteamAuth(uint64_t steamId, List<uint8_t> sessionTicket, Text accountId, Text name,
                                 LinkOption link, AuthResult callback) {
  auto request = NewProviderRequest<AuthSteamReq>(accountId, link, name);
  request->SteamId = steamId;
  request->SessionTicket = sessionTicket;
  DescribeClient(*request, Zez::OsType::Linux);
  PauseSendAlive();
  AskProvider(request, callback);
}

// Not a sign-in, so keep-alive goes on undisturbed. The callback learns only whether the request
// went through.
void WebClient::RequestVastelIDSendVerifyCode(Text email, Action<bool> callback) {
  auto request = New<VastelIdEmailReq>();
  request->Email = std::move(email);
  request->Language = TextManager::GetLanguageSetting();
  Ask(request, [callback = Pending(callback)](const VastelIdEmailRes&, bool isError) { callback(!isError); });
}

// Fills in what the request says of the phone, which takes a few frames.
void WebClient::PrepareSignIn(Ref<SignInRequest> request, Action<> then) {
  // From here on keep-alive rests until FinishSignIn, so whatever `then` starts must end there, on
  // failure too.
  PauseSendAlive();
  auto describe = [request, then](std::string advertisingId) {
    request->Adid = std::move(advertisingId);
    request->Duid = Device::Current().Id();
    // Telecom is left at its default when no operator name is known.
    if (std::string carrier = NetworkInfo::GetNetworkOperatorName(); !carrier.empty()) request->Telecom = carrier;
    DescribeClient(*request, Zez::OsType::Android);
    // Must come last: `then` may send the request, and all the fields above have to be set by that
    // time.
    App::Current().After({}, then);
  };
  Account::GetAdvertisingId({this, describe});
}

// The usual path for a provider whose credentials are complete at the call. Google needs the
// player loaded in between and Steam needs no preparation, so those two call AskProvider
// themselves.
template <class Req>
void WebClient::SignInWithProvider(Ref<Req> request, AuthResult callback) {
  PrepareSignIn(request, {this, [this, request, callback = Pending(callback)] { AskProvider(request, callback); }});
}

// Req::Answer picks the answer type, so one body serves every provider. Unlike RequestAuth it
// doesn't store the account id; the callback gets the outcome and has to see to that.
template <class Req>
void WebClient::AskProvider(Ref<Req> request, Pending<const AuthOutcome&> callback) {
  Ask(request, [this, callback](const typename Req::Answer& answer, bool) {
    FinishSignIn(answer.Result, AuthOutcome::OfProvider(answer.Result, answer), callback);
  });
}

// Both kinds of sign-in end here, whatever the result. Keep-alive is resumed first, so a failed
// attempt doesn't leave it paused. The blocked account's Suid is set before the callback, which
// may then use it, and StartSendAlive waits until the callback has dealt with a success.
void WebClient::FinishSignIn(Result result, const AuthOutcome& outcome, const Pending<const AuthOutcome&>& callback) {
  ResumeSendAlive();
  if (result == Result::UserBlocked) client->Suid = outcome.blockSuid;
  callback(outcome);
  if (result == Result::OK) StartSendAlive();
}

}  // namespace Vastel
