// Who has a place on the club's roster.
#pragma once

#include <vector>

#include "engine/scene/Screen.h"
#include "tables/CardEnums.h"

class Label;
class Texture;
class UserPlayerData;

namespace Zez {
struct UserAndBatter;
struct UserAndPitcher;
}  // namespace Zez

class ConfrontationPlayerUI : public Screen {
 public:
  void Set(const Ref<Zez::UserAndBatter>& batter);
  void Set(const Ref<Zez::UserAndPitcher>& pitcher);

 private:
  void Fill(Layout& layout) override;

  void ShowPlayer(const UserPlayerData& player);
  void SetRarity(Rarity rarity);

  Ref<Texture> thumnail;
  Ref<SceneObject> defaultIcon, settingIcon, iconMe;  // The first is for a stand-in, the second for a member's card.
  std::vector<Ref<SceneObject>> grades;               // By rarity, from Normal.
  Ref<Label> nickName;
};
