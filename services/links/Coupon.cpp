/*
 * Asks the server to redeem a code and reduces the reply to a RedeemResultCode: results listed in
 * Outcomes are passed on with their data, and the rest end in the same handler as a request
 * without an answer.
 */
#include "services/links/Coupon.h"

#include "net/web/WebClient.h"

namespace Vastel::Coupon {
namespace {

using Zez::Result;

// A result that is not listed here reaches the caller as NetworkErrorTryAgain.
constexpr std::pair<Result, RedeemResultCode> Outcomes[] = {
    {Result::OK, RedeemResultCode::SuccessfullyRedeemed},
    {Result::CouponNotExisted, RedeemResultCode::CouponNotExist},
    {Result::CouponExpired, RedeemResultCode::CouponExpired},
    {Result::CouponNotAvailable, RedeemResultCode::CouponNotAvailable},
    {Result::CouponMaxUsed, RedeemResultCode::CouponMaxUsed},
    {Result::CouponUserUsed, RedeemResultCode::CouponUserUsed},
};

}  // namespace

void RedeemCoupon(const std::string& couponId, OnRedeemResult callback) {
  auto failed = [callback = Pending(callback)] { callback(RedeemResultCode::NetworkErrorTryAgain, {}); };
  auto answered = [callback, failed](ErrorCode error, Result result, List<uint8_t> data) {
    for (auto [known, outcome] : Outcomes) {
      // Both must fit: CouponExpired counts only with SUCCESS as the error, otherwise no entry
      // matches.
      if (error == ErrorCode::SUCCESS && result == known) return callback(outcome, data);
    }
    failed();
  };
  WebClient::GetInstance()->RequestCoupon(couponId, {Nobody, answered}, {Nobody, failed});
}

}  // namespace Vastel::Coupon
