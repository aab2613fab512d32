/*
 * Registers the requests for both places: three for the mailbox, three for the storage.
 */
#include "protocol/economy/MailMessages.h"

#include "protocol/core/Messages.h"

namespace ZezGame {

REGISTER_MESSAGES(MailBoxListGetReq, MailBoxReceiveReq, MailBoxReceiveAllReq, StorageListGetReq, StorageItemUseReq,
                  StorageUseMailItemReq)

}  // namespace ZezGame
