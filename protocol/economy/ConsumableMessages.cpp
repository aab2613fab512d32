/*
 * Registers the consumable requests: reading the sale, buying, and reporting use.
 */
#include "protocol/economy/ConsumableMessages.h"

#include "protocol/core/Messages.h"

namespace ZezGame {

REGISTER_MESSAGES(ConsumableItemSaleInfoGetReq, ConsumableItemBuyReq, ConsumableItemUseReq)

}  // namespace ZezGame
