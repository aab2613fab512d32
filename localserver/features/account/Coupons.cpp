// The coupons of content/LocalServer/ServerCoupons.xml. What they give comes by mail.
#include "engine/base/Strings.h"
#include "localserver/Feature.h"
#include "localserver/rules/Content.h"
#include "localserver/rules/Grant.h"
#include "protocol/account/AccountMessages.h"

namespace LocalServer {
namespace {

struct CouponOffer {
  Text Code;
  DateTime From;
  // An offer without an end never runs out, and one without Uses is in effect unlimited.
  DateTime Until = DateTime::Max();
  int32_t Uses = INT32_MAX;
  List<Prize> Prizes;
  FIELDS(Code, From, Until, Uses, Prizes)
};

struct CouponOffers {
  static constexpr char File[] = "ServerCoupons";

  List<CouponOffer> Coupons;
  FIELDS(Coupons)
};

// Kept for each account, and for all of them together.
struct CouponUses {
  static constexpr char KeptAs[] = "CouponUses";

  Map<Text, int32_t> ByCode;
  FIELDS(ByCode)
};

// As players type it: case, dashes and blanks make no difference.
std::string Bare(std::string_view code) { return ToUpper(Replace(Replace(Trim(code), "-", ""), " ", "")); }

// Expects a code already made Bare and does the same to the listed ones, so "ab-12 c" finds AB12C.
// Of two offers with the same bare code the first is used.
const CouponOffer& CouponOf(const std::string& code) {
  for (const CouponOffer& coupon : Content<CouponOffers>().Coupons) {
    if (Bare(coupon.Code) == code) return coupon;
  }
  Refuse(Result::CouponNotExisted);
}

// Keyed by the bare code, so another spelling is no second use.
void Use(CouponUses& uses, const std::string& code, int limit, Result beyondLimit) {
  const int count = uses.ByCode.Find(code);
  if (count >= limit) Refuse(beyondLimit);
  uses.ByCode.Set(code, count + 1);
}

void Redeem(Call& call, const CouponReq& request, CouponRes&) {
  const std::string code = Bare(request.Coupon);
  const CouponOffer& coupon = CouponOf(code);
  if (call.now < coupon.From) Refuse(Result::CouponNotAvailable);
  // From is the first moment that counts and Until the first that no longer does.
  if (call.now >= coupon.Until) Refuse(Result::CouponExpired);
  // The player's own use is checked before the shared total, so somebody who has had the coupon
  // hears that, even when it is used up for all.
  Use(*call.account->Kept<CouponUses>(), code, 1, Result::CouponUserUsed);
  Use(*call.server.accounts.Kept<CouponUses>(), code, coupon.Uses, Result::CouponMaxUsed);
  GrantByMail(call, MailTitle::Gift, coupon.Prizes);
}

SERVE(Redeem)

}  // namespace
}  // namespace LocalServer
