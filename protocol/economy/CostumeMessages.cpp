/*
 * Registers the costume requests, including the list request that is never sent.
 */
#include "protocol/economy/CostumeMessages.h"

#include "protocol/core/Messages.h"

namespace ZezGame {

REGISTER_MESSAGES(EquipCostumeReq, BuyCostumeReq, CostumeGoodsListReq)

}  // namespace ZezGame
