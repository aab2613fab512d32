// Redeems a coupon's code with the game server.
#pragma once

#include <string>

#include "engine/base/Action.h"
#include "engine/base/Enum.h"
#include "engine/base/List.h"

namespace Vastel::Coupon {

ENUM(RedeemResultCode, int32_t, SuccessfullyRedeemed, CouponNotExist, CouponExpired, CouponNotAvailable, CouponMaxUsed,
     CouponUserUsed, NetworkErrorTryAgain)

using OnRedeemResult = Action<RedeemResultCode, List<uint8_t> /*data*/>;

// The code goes as it is written. NetworkErrorTryAgain has no data, and also comes when no answer does.
void RedeemCoupon(const std::string& couponId, OnRedeemResult callback);

}  // namespace Vastel::Coupon
