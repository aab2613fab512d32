// The items of rewards, and the names of boxes.
#pragma once

#include <string>

#include "protocol/core/AccountEnums.h"
#include "protocol/economy/RewardRecords.h"

namespace Zez {
struct ShopBox;
struct ShopBoxBasic;
}  // namespace Zez

namespace Common {

List<Ref<Zez::Item>> ChangeDataListMailToItem(const List<Ref<Zez::MailItem>>& mailItems);

}

namespace ShopEx {

// What the player has at once: its items, then what goes to the storage.
List<Ref<Zez::Item>> GetRewardItems(const Zez::RewardData& reward);
// The cards, or star pieces, that a box holds for certain.
int CountCertain(const Zez::ShopBox& box);
std::string GetBox2DName(const Zez::ShopBoxBasic& box);
std::string GetShopBoxName(const Zez::ShopBoxBasic& box, Zez::Language language);

}  // namespace ShopEx
