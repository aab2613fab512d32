// What stands between the price button of a popup and the purchase.
//
//   if (!Purchase::IsOffered(moneyGoods, object)) return;
//   ...whether the player can pay...
//   Purchase::Check(moneyGoods, object, {this, &ShopItemInfoPop::RequestShopMoneyGoodsBuy});
#pragma once

#include "engine/base/Action.h"
#include "engine/scene/SceneObject.h"

struct BaseGoodsData;

namespace Purchase {

// Whether the account may buy more of it, and its sale has not ended. After the end a box offers the new list, and the
// popup closes with it.
bool IsOffered(const BaseGoodsData& goods, const Ref<SceneObject>& popup);
// Asks the server. The popup closes if the goods are gone.
void Check(const BaseGoodsData& goods, const Ref<SceneObject>& popup, Action<> buy);

}  // namespace Purchase
