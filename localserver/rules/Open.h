// What is in boxes and packs. The promise that the client shows and the draw come from one reckoning, with the numbers
// of content/LocalServer/ServerBoxes.xml.
//
//   const Opened opened = Open(call, TakeFromStorage(call, request.Seq));
#pragma once

#include "localserver/rules/Chance.h"
#include "localserver/rules/Prize.h"
#include "protocol/economy/RewardBoxRecords.h"
#include "protocol/economy/RewardRecords.h"
#include "protocol/economy/ShopRecords.h"

namespace LocalServer {

struct Opened {
  Ref<RewardData> reward;
  // The part of it that the league's grade has added.
  int32_t bonusGold = 0;
  int32_t bonusCards = 0;
};

// Draws one RewardBox, ShopBox or RewardCard, and grants what it holds. Anything else is refused with InvalidItem.
Opened Open(Call& call, const Prize& sealed);
// For a prize that the client opens on the spot, with a show of its own: what is in a box or pack, else the thing
// itself.
Ref<RewardData> GrantOpened(Call& call, const Prize& prize);

// A slot's record, with the box, the class and the contents filled in.
Ref<RewardBox> PromiseOfBox(int32_t basicId, UserClass wonIn, LeagueGrade grade);
// The catalogue's record of the contents, under the id of the box.
Ref<ShopBox> PromiseOfShopBox(int32_t basicId, UserClass buyer);
// The CardKind that a pack of its ClassId can keep to.
int8_t PlayersInPack(const Prize& pack);

}  // namespace LocalServer
