// Shows what the server has granted, once the account has taken it:
//
//   UserData::Instance()->RewardGet(answer->Reward, true);
//   Common::ShowReward(answer->Reward, {.rootItem = box});
//
// An answer without a reward has granted nothing: then nothing is booked, and nothing opens.
#pragma once

#include "engine/base/List.h"
#include "engine/scene/Screen.h"
#include "protocol/records/Item.h"
#include "protocol/records/Money.h"

namespace Zez {
struct RewardData;
}

// What the league adds to a reward box.
struct BoxBonusData {
  // Absent if it adds nothing.
  static Ref<BoxBonusData> Of(int gold, int card);

  int BonusGold = 0, BonusCard = 0;
};

struct ReceivedItems {
  Ref<Zez::Item> rootItem;  // What was opened or bought, if anything.
  List<Ref<Zez::Item>> items;
  Ref<Zez::Money> money;  // The wallet afterwards. The gain flies to the bars, unless the root is a card, box or pack.
  Ref<BoxBonusData> boxBonus;
  Action<> closed;
};

namespace Common {

// Without items both are absent: nothing opens, `closed` never runs, and the wallet stays as it is.
// A box or a pack as the root is opened by the player (ui/boxes), and `closed` runs when its result closes. For
// anything else the screen is a CommonGetItemPop.
Ref<Screen> CreateGetItemUI(const ReceivedItems& received);
// The same for what a reward has brought at once, unless other items are named.
Ref<Screen> ShowReward(const Ref<Zez::RewardData>& reward, ReceivedItems received = {});
// For what it has sent to the mailbox.
Ref<Screen> CreateGetMailItemUI(const Ref<Zez::RewardData>& reward, Action<> closed = {});

// The usual way for a whole reward: the account takes it, the player is shown it, and told of what waits in the
// mailbox. What it adds to the wallet flies from the origin, if there is one.
void TakeReward(const Ref<Zez::RewardData>& reward, const Ref<Zez::Item>& rootItem = {},
                const Ref<SceneObject>& origin = {});

}  // namespace Common
