// Not called by the game: FreeGoldRatio.
// A wallet. Gold and gems each have a charged part, which was bought, and a free part, which was earned or given.
// Nothing here clamps. An answer's wallet is the whole balance, never a difference.
#pragma once

#include "engine/base/Fields.h"
#include "engine/base/Ref.h"
#include "protocol/core/ItemEnums.h"

namespace Zez {

struct Money : Object {
  struct Amounts {
    int32_t gold = 0;
    int32_t gem = 0;
    int32_t clover = 0;
  };
  struct Payment {
    bool paid = false;
    Ref<Money> money;  // what was taken; the wallet itself when it holds too little; empty for what is no currency
  };
  // Later for each wallet that is made, copies too.
  struct Moment {
    Moment();
    Moment(const Moment&) : Moment() {}
    Moment& operator=(const Moment&) = default;
    auto operator<=>(const Moment&) const = default;

    uint64_t count;
  };

  Money() = default;
  Money(int64_t chargeGold, int64_t chargeGem, int64_t freeGold, int64_t freeGem, int32_t clover)
      : ChargeGold(chargeGold), ChargeGem(chargeGem), FreeGold(freeGold), FreeGem(freeGem), Clover(clover) {}

  // All zero for what is no currency.
  static Amounts FromItem(ItemType type, int32_t count);
  static Amounts FromPrice(PriceType type, int32_t value);

  int64_t AllGold() const { return ChargeGold + FreeGold; }
  int64_t AllGem() const { return ChargeGem + FreeGem; }
  float FreeGoldRatio() const;
  float FreeGemRatio() const;
  bool HasAny() const { return AllGold() > 0 || AllGem() > 0 || Clover > 0; }

  void AddMoney(const Ref<Money>& money);
  void AddMoney(int64_t gold, int64_t gem, int32_t clover);  // to the free parts
  void AddMoney(int64_t chargeGold, int64_t chargeGem, int64_t freeGold, int64_t freeGem, int32_t clover);

  // All or nothing, from the charged part first. The wallet must have been made by New.
  Payment UseMoney(int64_t gold, int64_t gem, int32_t clover);
  Payment UseMoney(ItemType type, int32_t count);
  Payment UseMoney(PriceType type, int32_t value);

  int64_t ChargeGold{};
  int64_t ChargeGem{};
  int64_t FreeGold{};
  int64_t FreeGem{};
  int32_t Clover{};
  Moment made;  // Of two balances the newer holds. No message carries it.
  FIELDS(ChargeGold, ChargeGem, FreeGold, FreeGem, Clover)
};

// A new wallet, member by member.
Ref<Money> operator+(const Ref<Money>& a, const Ref<Money>& b);
Ref<Money> operator-(const Ref<Money>& a, const Ref<Money>& b);

}  // namespace Zez
