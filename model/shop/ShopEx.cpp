/*
 * Stateless helpers that take the items out of mails and rewards, add up what a box holds for
 * certain, and put together the names of boxes.
 */
#include "model/shop/ShopEx.h"

#include "protocol/economy/ShopRecords.h"
#include "protocol/economy/Translations.h"

List<Ref<Zez::Item>> Common::ChangeDataListMailToItem(const List<Ref<Zez::MailItem>>& mailItems) {
  auto items = List<Ref<Zez::Item>>::Empty();
  for (const Ref<Zez::MailItem>& mail : mailItems) items.Add(mail->Item);
  return items;
}

List<Ref<Zez::Item>> ShopEx::GetRewardItems(const Zez::RewardData& reward) {
  auto items = List<Ref<Zez::Item>>::From(reward.Items);
  for (const Ref<Zez::MailItem>& mail : reward.StorageItems) items.Add(mail->Item);
  return items;
}

int ShopEx::CountCertain(const Zez::ShopBox& box) {
  // Adds the grades together: 3 normal, 1 minor and none of the others give 4.
  return box.AcquisitionNormal + box.AcquisitionMinor + box.AcquisitionMajor + box.AcquisitionAllStar +
         box.AcquisitionLegend;
}

// A BoxResource of "BoxA" gives "BoxA_L".
std::string ShopEx::GetBox2DName(const Zez::ShopBoxBasic& box) { return box.BoxResource + "_L"; }

std::string ShopEx::GetShopBoxName(const Zez::ShopBoxBasic& box, Zez::Language language) {
  // The names are passed by position, so their order has to stay the one PickTranslation expects,
  // or a player reads another language.
  return Zez::PickTranslation(language, {box.ProductNameKr, box.ProductNameEn, box.ProductNameJp, box.ProductNameTw,
                                         box.ProductNameEs, box.ProductNameCn, box.ProductNameDe, box.ProductNameFr});
}
