/*
 * Registers the requests of the shop: catalogue, goods, purchases, membership, adverts and daily
 * deals. Responses are not listed, as each request type names its own.
 */
#include "protocol/economy/ShopMessages.h"

#include "protocol/core/Messages.h"

namespace ZezGame {

REGISTER_MESSAGES(ShopInfoGetReq, ShopGoodsListReq, ShopBuyPreCheckReq, ShopMoneyGoodsBuyReq, ShopBoxGoodsBuyReq,
                  ShopUniformGoodsBuyReq, ShopPackageGoodsBuyReq, ShopStepPackageBuyReq, ShopMembershipBuyReq,
                  ShopMembershipRewardGetReq, ShopAdRewardGetReq, ShopAdMoneyRewardGetReq, ShopDailyDealResetReq,
                  ShopDailyDealBuyReq)

}  // namespace ZezGame
