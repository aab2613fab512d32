/*
 * Keeps a wallet: pays in, pays out, adds and subtracts. Payments by item or price type are turned
 * into amounts and end in the three-number UseMoney, which checks all balances before it takes
 * anything.
 */
#include "protocol/records/Money.h"

#include <atomic>

namespace Zez {
namespace {

float FreeRatio(int64_t charged, int64_t free) {
  // Also catches two empty parts before the division. Charged 300 and free 100 give 0.25.
  if (free < 1) return 0;
  if (charged == 0) return 1;
  return float(free) / float(charged + free);
}

void Take(int64_t price, int64_t& charged, int64_t& free) {
  if (price < 1) return;
  charged -= price;
  if (charged >= 0) return;
  // Here charged is the shortfall, below zero: a price of 70 against 50 charged and 100 free
  // leaves -20, so free drops to 80.
  free += charged;
  charged = 0;
}

}  // namespace

Money::Moment::Moment() {
  static std::atomic<uint64_t> last;
  // Atomic, so wallets made on different threads still get different numbers.
  count = ++last;
}

Money::Amounts Money::FromItem(ItemType type, int32_t count) {
  if (type == ItemType::Gold) return {.gold = count};
  if (type == ItemType::Gem) return {.gem = count};
  if (type == ItemType::Clover) return {.clover = count};
  return {};
}

Money::Amounts Money::FromPrice(PriceType type, int32_t value) {
  if (type == PriceType::Gold) return {.gold = value};
  if (type == PriceType::Gem) return {.gem = value};
  return {};
}

float Money::FreeGoldRatio() const { return FreeRatio(ChargeGold, FreeGold); }

float Money::FreeGemRatio() const { return FreeRatio(ChargeGem, FreeGem); }

void Money::AddMoney(const Ref<Money>& money) {
  AddMoney(money->ChargeGold, money->ChargeGem, money->FreeGold, money->FreeGem, money->Clover);
}

void Money::AddMoney(int64_t gold, int64_t gem, int32_t clover) { AddMoney(0, 0, gold, gem, clover); }

void Money::AddMoney(int64_t chargeGold, int64_t chargeGem, int64_t freeGold, int64_t freeGem, int32_t clover) {
  ChargeGold += chargeGold;
  ChargeGem += chargeGem;
  FreeGold += freeGold;
  FreeGem += freeGem;
  Clover += clover;
}

Money::Payment Money::UseMoney(int64_t gold, int64_t gem, int32_t clover) {
  if (AllGold() < gold || AllGem() < gem || Clover < clover) return {false, Self(this)};
  // Must be copied before the Take calls, because the difference below tells how much came from
  // each part.
  const Ref<Money> before = New<Money>(*this);
  Take(gold, ChargeGold, FreeGold);
  Take(gem, ChargeGem, FreeGem);
  if (clover >= 1) Clover -= clover;

  const Ref<Money> spent = before - Self(this);
  spent->Clover = clover;
  return {true, spent};
}

Money::Payment Money::UseMoney(ItemType type, int32_t count) {
  // Other types must stop here: FromItem turns them into zeros, and a price of zero would pass as
  // paid.
  if (type != ItemType::Gold && type != ItemType::Gem && type != ItemType::Clover) return {false, New<Money>()};
  const Amounts price = FromItem(type, count);
  return UseMoney(price.gold, price.gem, price.clover);
}

Money::Payment Money::UseMoney(PriceType type, int32_t value) {
  if (type != PriceType::Gold && type != PriceType::Gem) return {false, New<Money>()};
  const Amounts price = FromPrice(type, value);
  return UseMoney(price.gold, price.gem, 0);
}

Ref<Money> operator+(const Ref<Money>& a, const Ref<Money>& b) {
  // The copy leaves a unchanged and gets a newer moment than both operands.
  const Ref<Money> sum = New<Money>(*a);
  sum->AddMoney(b);
  return sum;
}

Ref<Money> operator-(const Ref<Money>& a, const Ref<Money>& b) {
  return New<Money>(a->ChargeGold - b->ChargeGold, a->ChargeGem - b->ChargeGem, a->FreeGold - b->FreeGold,
                    a->FreeGem - b->FreeGem, a->Clover - b->Clover);
}

}  // namespace Zez
