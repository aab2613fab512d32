// The base of the pages and popups that grow one card. It is the account's own, and each answer changes it in place.
#pragma once

#include "engine/scene/Screen.h"

class UserPlayerData;

namespace Zez {
enum class AchievementType : int32_t;
struct BatterStatus;
struct PitcherStatus;
}  // namespace Zez

class GrowthPage : public Screen {
 public:
  // Shows the card anew. `call` runs whenever it has grown.
  void Init(const Ref<UserPlayerData>& playerData, Action<> call);

 protected:
  virtual void UpdateUI() = 0;
  // For answers that have a member for each kind of card.
  void TakeBonus(const Ref<Zez::BatterStatus>& batterStatus, const Ref<Zez::PitcherStatus>& pitcherStatus);
  // After a change of the card: tells its opener and the lobby.
  void TellOfGrowth();
  static void AddProgress(Zez::AchievementType type);

  Ref<UserPlayerData> player;
  Action<> updatePopCall;
};
