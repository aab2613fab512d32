// WebClient's small requests: the gate, terms, consent, withdrawal, events, coupons, and facts about the phone.
#include "core/text/TextManager.h"
#include "net/account/Account.h"
#include "net/web/WebClientAsk.h"
#include "protocol/account/HandshakeMessages.h"
#include "protocol/account/SessionMessages.h"
#include "protocol/modes/NoticeMessages.h"

namespace Vastel {

using namespace ZezGame;
using Zez::Result;

namespace {

template <class Req>
Ref<Req> NewMaintenanceCheck(Text serverName) {
  auto request = New<Req>();
  request->ServerName = std::move(serverName);
  request->Language = TextManager::GetLanguageSetting();
  return request;
}

template <class Res>
ServiceStatus StatusOf(const Res& answer, bool isError, const Text& serverUrl, const Text& commonUrl = {}) {
  if (isError) return ServiceStatus::Unknown();
  if (answer.Result != Result::OK) return ServiceStatus::Unknown(answer.Message);
  return {.isMaintenance = answer.IsMaintenance,
          .contents = answer.Message,
          .startTime = answer.StartTime,
          .endTime = answer.EndTime,
          .serverUrl = serverUrl,
          .patchUrl = answer.PatchUrl,
          .commonUrl = commonUrl};
}

template <class Req>
Ref<Req> NewTermsRequest() {
  auto request = New<Req>();
  // Set first, so that English stands wherever FromText leaves the field unchanged.
  request->Language = Zez::Language::English;
  FromText(TextManager::GetLanguageSetting(), request->Language);
  return request;
}

// To the terms, a refusal is no error unless the session is over.
ErrorCode TermsErrorOf(Result result, bool isError) {
  // A general error is always a failure. Otherwise only AuthenticationExpired is one, and gives
  // OTHER_DEVICE_LOGIN_ERROR; another refusal gives SUCCESS, and the caller learns of it from the
  // other arguments.
  return isError || result == Result::AuthenticationExpired ? FailureOf(result) : ErrorCode::SUCCESS;
}

auto TellWhetherGranted(Pending<bool> callback) {
  // The error flag can be ignored: Ask gives a general error a result other than OK, so it comes
  // out as false, just like a refusal.
  return [callback](const ProtocolRes& answer, bool) { callback(answer.Result == Result::OK); };
}

}  // namespace

ServiceStatus ServiceStatus::Unknown(std::string contents) {
  DateTime now = Clock::Current().utc;
  // The values follow the order of the fields. At 10:00 UTC this gives maintenance from 10:00 to
  // 11:00, and the addresses stay empty.
  return {ErrorCode::NETWORK_ERROR, true, std::move(contents), now, now + TimeSpan::FromHours(1)};
}

void WebClient::RequestMaintenanceCheck(Text serverName, MaintenanceCheckResult callback) {
  Ask(NewMaintenanceCheck<MaintenanceCheckReq>(serverName),
      [callback = Pending(callback)](const MaintenanceCheckRes& answer, bool isError) {
        callback(StatusOf(answer, isError, answer.ServerUrl));
      });
}

void WebClient::RequestMaintenanceCheckV2(Text serverName, MaintenanceCheckResult callback) {
  Ask(NewMaintenanceCheck<MaintenanceCheckV2Req>(serverName),
      [callback = Pending(callback)](const MaintenanceCheckV2Res& answer, bool isError) {
        // GameUrl takes the place that ServerUrl has in the first form, so users of ServiceStatus
        // read serverUrl in both cases.
        callback(StatusOf(answer, isError, answer.GameUrl, answer.CommonUrl));
      });
}

void WebClient::RequestPreTermsList(TermsListResult callback) {
  Ask(NewTermsRequest<TermsListAllReq>(), [callback = Pending(callback)](const TermsListAllRes& answer, bool isError) {
    if (isError) return callback(ErrorCode::NETWORK_ERROR, {}, false, 0);
    // A refusal is told as success with no terms, so an empty list does not prove that the server
    // has none.
    if (answer.Result != Result::OK) return callback(ErrorCode::SUCCESS, {}, false, 0);
    // The age alone decides here: 14 gives true and 14, 0 gives false and 0.
    callback(ErrorCode::SUCCESS, answer.List, answer.AgeToCheck > 0, answer.AgeToCheck);
  });
}

void WebClient::RequestTermsList(TermsListResult callback) {
  Ask(NewTermsRequest<TermsListReq>(), [callback = Pending(callback)](const TermsListRes& answer, bool isError) {
    // Also catches general errors, whose result is not OK; TermsErrorOf then tells the two apart.
    if (answer.Result != Result::OK) return callback(TermsErrorOf(answer.Result, isError), {}, false, 0);
    // Unlike in RequestPreTermsList, the state decides and not the age: an age of 14 without
    // Required gives false and 14.
    callback(ErrorCode::SUCCESS, answer.List, answer.AgeCheckState == Zez::AgeCheckState::Required, answer.AgeToCheck);
  });
}

void WebClient::RequestTermsConfirm(List<Ref<TermsKindVersion>> confirms, bool confirmOverAge,
                                    Text parentalConsentEmail, TermsConfirmResult callback) {
  auto request = New<TermsConfirmReq>();
  request->Confirms = confirms;
  request->OverYearsOld = confirmOverAge;
  request->Email = std::move(parentalConsentEmail);
  Ask(request, [callback = Pending(callback)](const TermsConfirmRes& answer, bool isError) {
    // The two values must be read together. A plain refusal gives SUCCESS and false, an expired
    // session OTHER_DEVICE_LOGIN_ERROR and false, and only an accepted confirmation gives SUCCESS
    // and true.
    callback(TermsErrorOf(answer.Result, isError), answer.Result == Result::OK);
  });
}

void WebClient::RequestResendParentalConsentEmail(Text email, Action<bool> callback) {
  auto request = New<AgeCheckConfirmMailReq>();
  request->AccountPass = Account::GetAccountId();
  request->Email = std::move(email);
  // The callback also hears false when the request is given up, so a caller waiting for it is not
  // left hanging.
  Ask(request, TellWhetherGranted(callback), {Nobody, [callback = Pending(callback)] { callback(false); }});
}

void WebClient::RequestVerifyParentalConsent(Text verifyCode, Action<bool> callback) {
  auto request = New<AgeCheckCompleteReq>();
  request->AccountPass = Account::GetAccountId();
  request->ConfirmCode = std::move(verifyCode);
  // Without an `unanswered` action, the callback stays silent if the request is given up.
  Ask(request, TellWhetherGranted(callback));
}

void WebClient::RequestWithdraw(WithdrawAction action, WithdrawResult callback) {
  auto request = New<WithdrawReq>();
  request->Action = action;
  Ask(request, [callback = Pending(callback)](const WithdrawRes& answer, bool isError) {
    // On both failures the state and the time are mere fillers, to be read only with SUCCESS.
    // FailureOf is used for the general error alone; a refusal in the answer itself is a
    // NETWORK_ERROR whatever its result.
    if (isError) return callback(FailureOf(answer.Result), Zez::WithdrawState::End, {});
    if (answer.Result != Result::OK) return callback(ErrorCode::NETWORK_ERROR, Zez::WithdrawState::End, {});
    callback(ErrorCode::SUCCESS, answer.State, answer.RemainTime);
  });
}

void WebClient::RequestEventsList(EventsListResult callback, Action<> unanswered) {
  auto answered = [callback = Pending(callback)](const EventListRes& answer, bool) {
    // One test serves both a refusal and a general error, so an expired session is told apart in
    // either case.
    if (answer.Result != Result::OK) return callback(FailureOf(answer.Result), {});
    callback(ErrorCode::SUCCESS, answer.Events);
  };
  Ask(New<EventListReq>(), answered, std::move(unanswered));
}

void WebClient::RequestCoupon(Text couponId, CouponResult callback, Action<> unanswered) {
  auto request = New<CouponReq>();
  request->Coupon = std::move(couponId);
  auto answered = [callback = Pending(callback)](const CouponRes& answer, bool isError) {
    // SUCCESS only means that the server gave a coupon answer. A refused coupon arrives with
    // SUCCESS too, so the caller must look at the Result before using the data.
    callback(isError ? ErrorCode::NETWORK_ERROR : ErrorCode::SUCCESS, answer.Result, answer.Data);
  };
  Ask(request, answered, std::move(unanswered));
}

void WebClient::RequestUpdateAdId() {
  // The request is made only once the id has been handed over, so it takes its place in the queue
  // at that time and not when this method is called.
  auto send = [this](std::string advertisingId) {
    auto request = New<UpdateAdidReq>();
    request->Adid = std::move(advertisingId);
    Request(request);
  };
  Account::GetAdvertisingId({this, send});
}

void WebClient::RequestFcmRegister(Text regId) {
  auto request = New<FcmRegisterReq>();
  request->RegistrationId = std::move(regId);
  request->Language = TextManager::GetLanguageSetting();
  // Sent without a route, and Deliver drops the answer, so the caller gets no word of success.
  Request(request);
}

void WebClient::RequestKeyCount(Text key) {
  auto request = New<KeyCountReq>();
  request->Key = std::move(key);
  // No route is set here either, but Deliver does not drop this kind: its answer goes to the
  // listeners of Processing.
  Request(request);
}

}  // namespace Vastel
