/*
 * Registers the honour shop's three requests; their responses are not listed here.
 */
#include "protocol/economy/HonorShopMessages.h"

#include "protocol/core/Messages.h"

namespace ZezGame {

REGISTER_MESSAGES(HonorShopInfoGetReq, HonorShopGoodsListReq, HonorGoodsBuyReq)

}  // namespace ZezGame
