// Not called by the game: GetPieceList.
// The inventory: what stacks, and the boxes, packs and choices that wait to be opened.
#pragma once

#include <optional>

#include "protocol/records/Item.h"

struct UserStorageData {
  void SetStorage(List<Ref<Zez::Item>> items, List<Ref<Zez::MailItem>> mailItems);

  // Without a basic id, the first of that type. Absent if there is none.
  Ref<Zez::Item> GetItem(Zez::ItemType type, std::optional<int> basicId = {}) const;
  // Below 1 the entry goes.
  void SetCount(Zez::ItemType type, int basicId, int count);
  // The star pieces, and all the rest.
  List<Ref<Zez::Item>> GetPieceList() const;
  List<Ref<Zez::Item>> GetETCList() const;

  void AddMailItem(const Ref<Zez::MailItem>& mail);
  Ref<Zez::MailItem> GetMailItem(int64_t seq) const;
  void RemoveMailItem(int64_t seq) { MailItems.Remove(GetMailItem(seq)); }

  List<Ref<Zez::Item>> Items;
  List<Ref<Zez::MailItem>> MailItems;
};
