// An entry of the inventory: either a mail of the storage, with something to open, or a stack.
#pragma once

#include "protocol/records/Item.h"

struct InventoryData {
  const Zez::Item& GetItemData() const { return mailItem ? *mailItem->Item : *itemData; }
  Zez::UserClass GetClassID() const { return mailItem ? mailItem->ClassId : Zez::UserClass::None; }

  Ref<Zez::MailItem> mailItem;
  Ref<Zez::Item> itemData;
};
