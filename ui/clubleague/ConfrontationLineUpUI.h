// A card of the club's team, and whose it is.
#pragma once

#include <vector>

#include "engine/scene/Screen.h"
#include "protocol/core/ClubEnums.h"

class CardUI;
class Label;
class UserPlayerData;

namespace Zez {
struct Player;
struct UserAndBatter;
struct UserAndPitcher;
}  // namespace Zez

class ConfrontationLineUpUI : public Screen {
 public:
  // Somebody else's card comes with an effect, if the layout has one.
  void Set(const Ref<Zez::UserAndBatter>& batter);
  void Set(const Ref<Zez::UserAndPitcher>& pitcher);

  // Of marks that stand for the ranks in a club, from Master.
  static void SetGrade(const std::vector<Ref<SceneObject>>& grades, Zez::ClubPositionType type);

 private:
  void Fill(Layout& layout) override;

  void ShowCard(const Ref<Zez::Player>& record, const Ref<UserPlayerData>& data);

  Ref<CardUI> card;
  Ref<SceneObject> iconMe, changeEffObj;
  Ref<Label> nickName, numberLb;
  std::vector<Ref<SceneObject>> grades;

  Ref<Zez::Player> oldPlayer;
};
