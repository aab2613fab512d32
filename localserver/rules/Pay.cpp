/*
 * Settles a price against what an account holds. The overloads for a PriceType turn it into a
 * Prize, or for an advert into a use of a daily Allowance; the Prize is then sorted by KeepingOf
 * and subtracted where it is kept. What cannot be paid is refused with the caller's Result.
 */
#include "localserver/rules/Pay.h"

#include "localserver/rules/Belongings.h"
#include "localserver/rules/Calendar.h"
#include "localserver/rules/Content.h"
#include "localserver/rules/ItemKinds.h"

namespace LocalServer {
namespace {

// Compares first, so that a failure leaves `held` untouched: 5 held against a count of 7 gives
// false and stays 5.
bool TakeFrom(int32_t& held, int32_t count) {
  if (held < count) return false;
  held -= count;
  return true;
}

bool TakePrice(Account& account, const Prize& price) {
  switch (KeepingOf(price)) {
    case Keeping::Wallet: return account.Wallet->UseMoney(price.Type, price.Count).paid;
    case Keeping::Honor: return TakeFrom(account.Kept<Storage>()->HonorPoints, price.Count);
    case Keeping::Card: {
      const Ref<Player> card = account.Kept<Collection>()->Find(price.BasicId);
      return card && TakeFrom(card->Count, price.Count);
    }
    case Keeping::Stack: {
      const auto storage = account.Kept<Storage>();
      if (storage->CountOf(price.Type, price.BasicId) < price.Count) return false;
      storage->Change(price.Type, price.BasicId, -price.Count);
      return true;
    }
    default: return false;
  }
}

}  // namespace

void Pay(Call& call, const Prize& price, Result lacking) {
  if (price.Count < 0) Refuse(Result::InvalidValue);
  // Zero passes before its kind is looked at, so PriceType::None with 0 is free.
  if (price.Count > 0 && !TakePrice(*call.account, WithItsId(price))) Refuse(lacking);
}

void Pay(Call& call, PriceType type, int32_t amount, Result lacking) {
  if (amount < 0) Refuse(Result::InvalidValue);
  switch (type) {
    case PriceType::Gold: return Pay(call, Gold(amount), lacking);
    case PriceType::Gem: return Pay(call, Gems(amount), lacking);
    case PriceType::HonorPoint: return Pay(call, {ItemType::HonorPoint, 0, amount}, lacking);
    // The amount plays no part here beyond the check for a negative one.
    case PriceType::AD: return Allowance{"Adverts", Cycle::Day, Content<Economy>().AdvertsPerDay}.Use(call, lacking);
    case PriceType::None: return Pay(call, {ItemType::None, 0, amount}, lacking);
    default: Refuse(lacking);
  }
}

void Pay(Call& call, PriceType type, const Decimal& amount, Result lacking) {
  const int64_t whole = amount.RoundHalfToEven();
  // Checked before the cast, which would wrap: 2.5 becomes 2 and goes on, 3000000000 is refused.
  if (!std::in_range<int32_t>(whole)) Refuse(Result::InvalidValue);
  Pay(call, type, int32_t(whole), lacking);
}

}  // namespace LocalServer
