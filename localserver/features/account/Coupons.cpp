// The coupons of content/LocalServer/ServerCoupons.xml. What they give goes straight into the wallet.
#include "engine/base/Assets.h"
#include "engine/base/Strings.h"
#include "engine/base/Xml.h"
#include "localserver/Feature.h"
#include "protocol/account/AccountMessages.h"

namespace LocalServer {
namespace {

// Kept for each account, and for all of them together.
struct CouponUses {
  static constexpr char KeptAs[] = "CouponUses";

  Map<Text, int32_t> ByCode;
  FIELDS(ByCode)
};

// As players type it: case, dashes and blanks make no difference.
std::string Bare(std::string_view code) { return ToUpper(Replace(Replace(Trim(code), "-", ""), " ", "")); }

XmlNode CouponOf(const std::string& code) {
  const Asset file = Assets::Find(AssetKind::Layout, "LocalServer/ServerCoupons");
  for (const XmlNode& coupon : file.Xml().children) {
    if (Bare(coupon.Get<std::string>("code")) == code) return coupon;
  }
  Refuse(Result::CouponNotExisted);
}

DateTime DateOf(const XmlNode& coupon, std::string_view attribute, DateTime otherwise) {
  const std::string* written = coupon.Find(attribute);
  if (!written) return otherwise;
  const std::optional<DateTime> date = ParseDateTime(*written);
  if (!date) coupon.FailAttribute(attribute);
  return *date;
}

void Use(CouponUses& uses, const std::string& code, int limit, Result beyondLimit) {
  const int count = uses.ByCode.Find(code);
  if (count >= limit) Refuse(beyondLimit);
  uses.ByCode.Set(code, count + 1);
}

void Redeem(Call& call, const CouponReq& request, CouponRes&) {
  const std::string code = Bare(request.Coupon);
  const XmlNode coupon = CouponOf(code);
  if (call.now < DateOf(coupon, "from", DateTime::Min())) Refuse(Result::CouponNotAvailable);
  if (call.now >= DateOf(coupon, "until", DateTime::Max())) Refuse(Result::CouponExpired);
  Use(*call.account->Kept<CouponUses>(), code, 1, Result::CouponUserUsed);
  Use(*call.server.accounts.Kept<CouponUses>(), code, coupon.Get<int>("uses", INT32_MAX), Result::CouponMaxUsed);
  call.account->Wallet->AddMoney(coupon.Get<int>("gold"), coupon.Get<int>("gems"), coupon.Get<int>("clovers"));
}

SERVE(Redeem)

}  // namespace
}  // namespace LocalServer
