/*
 * Reduces a reward with a bonus to its money and items.
 */
#include "protocol/economy/RewardRecords.h"

namespace Zez {

// Inside the body the method's name hides the type, so the type needs its namespace.
Ref<MoneyItems> MoneyItemsBonus::MoneyItems() const { return New<Zez::MoneyItems>(Zez::MoneyItems{Money, Items}); }

}  // namespace Zez
