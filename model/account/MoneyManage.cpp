/*
 * Keeps the newest wallet and tells the bars about it.
 */
#include "model/account/MoneyManage.h"

void MoneyManage::UpdateMoney(const Ref<Zez::Money>& money, const Ref<SceneObject>& getTransform) {
  if (!money) return;
  // An older or equally old wallet is dropped, but the bars are told all the same.
  if (money->made > currentMoney->made) currentMoney = money;
  (*changed)(getTransform);
}

int MoneyManage::GetBoomCount(int64_t current, int64_t next) {
  const int64_t rise = next - current;
  // Small rises count one for one: 4 gives 4, but 5 gives 10.
  if (rise < 5) return static_cast<int>(rise);
  return rise > 10'000 ? 30 : rise > 1'000 ? 20 : 10;
}
