// The account itself: coupons, parental consent, withdrawal.
#pragma once

#include "engine/base/List.h"
#include "engine/base/Text.h"
#include "engine/base/Time.h"
#include "protocol/core/AccountEnums.h"
#include "protocol/core/Protocol.h"

namespace ZezGame {

ENUM(WithdrawAction, int32_t, None, Check, Withdraw, Cancel, End)

struct CouponReq : Request<ProtocolId::Coupon, struct CouponRes> {
  Text Coupon;
  FIELDS_AFTER(Protocol, Coupon)
};

struct CouponRes : Response<ProtocolId::Coupon> {
  List<uint8_t> Data;
  FIELDS_AFTER(ProtocolRes, Data)
};

struct AccessRewardReq : Request<ProtocolId::AccessReward, struct AccessRewardRes> {
  Zez::Language Language{};
  FIELDS_AFTER(Protocol, Language)
};

struct AccessRewardRes : Response<ProtocolId::AccessReward> {};

// Has the consent mail sent to a parent again.
struct AgeCheckConfirmMailReq : Request<ProtocolId::AgeCheckConfirmMail, struct AgeCheckConfirmMailRes> {
  Text AccountPass;
  Text Email;
  FIELDS_AFTER(Protocol, AccountPass, Email)
};

struct AgeCheckConfirmMailRes : Response<ProtocolId::AgeCheckConfirmMail> {};

// Hands in the code of the consent mail.
struct AgeCheckCompleteReq : Request<ProtocolId::AgeCheckComplete, struct AgeCheckCompleteRes> {
  Text AccountPass;
  Text ConfirmCode;
  FIELDS_AFTER(Protocol, AccountPass, ConfirmCode)
};

struct AgeCheckCompleteRes : Response<ProtocolId::AgeCheckComplete> {};

// Starts deleting the account, or takes that back.
struct WithdrawReq : Request<ProtocolId::Withdraw, struct WithdrawRes> {
  WithdrawAction Action{};
  FIELDS_AFTER(Protocol, Action)
};

struct WithdrawRes : Response<ProtocolId::Withdraw> {
  Zez::WithdrawState State{};
  TimeSpan RemainTime;
  FIELDS_AFTER(ProtocolRes, State, RemainTime)
};

}  // namespace ZezGame
