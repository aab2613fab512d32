/*
 * Holds two lists: stacked items, found by type and basic id, and mail items, found by Seq.
 * SetStorage replaces both, and SetCount then changes, adds or removes single stacks.
 */
#include "model/progress/UserStorageData.h"

void UserStorageData::SetStorage(List<Ref<Zez::Item>> items, List<Ref<Zez::MailItem>> mailItems) {
  Items = std::move(items);
  MailItems = std::move(mailItems);
}

Ref<Zez::Item> UserStorageData::GetItem(Zez::ItemType type, std::optional<int> basicId) const {
  return Items.Find([&](const Ref<Zez::Item>& item) {
    // Without a basic id the item's own id is compared with itself, so the type alone decides.
    return item->Type == type && item->BasicId == basicId.value_or(item->BasicId);
  });
}

void UserStorageData::SetCount(Zez::ItemType type, int basicId, int count) {
  if (count < 1) {
    Items.RemoveIf([=](const Ref<Zez::Item>& item) { return item->Type == type && item->BasicId == basicId; });
  } else if (const Ref<Zez::Item> held = GetItem(type, basicId)) {
    // Changed in place, so a Ref from an earlier GetItem shows the new count.
    held->Count = count;
  } else {
    Items.Add(New<Zez::Item>(type, basicId, count));
  }
}

List<Ref<Zez::Item>> UserStorageData::GetPieceList() const {
  return Items.FindAll([](const Ref<Zez::Item>& item) { return item->Type == Zez::ItemType::StarPiece; });
}

List<Ref<Zez::Item>> UserStorageData::GetETCList() const {
  return Items.FindAll([](const Ref<Zez::Item>& item) { return item->Type != Zez::ItemType::StarPiece; });
}

void UserStorageData::AddMailItem(const Ref<Zez::MailItem>& mail) {
  // A null is dropped here because GetMailItem dereferences every entry.
  if (mail) MailItems.Add(mail);
}

Ref<Zez::MailItem> UserStorageData::GetMailItem(int64_t seq) const {
  return MailItems.Find([seq](const Ref<Zez::MailItem>& mail) { return mail->Seq == seq; });
}
