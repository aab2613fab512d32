// A column of the popups that set an order: a player with skills and stats. Its touch belongs to the popup.
#pragma once

#include <array>

#include "engine/scene/Screen.h"

class CardUI;
class SkillIConUI;
class StatBarUI;
class UserPlayerData;

class ChangePlayerItem : public Screen {
 public:
  // One is selected and the others offer themselves for the exchange; with -1 there is neither.
  template <class Items>
  static void ShowSelection(const Items& items, int selected) {
    for (int i = 0; i < std::ssize(items); ++i) {
      items[i]->curEffectObj->SetActive(i == selected);
      items[i]->changeEffectObj->SetActive(selected >= 0 && i != selected);
    }
  }

 protected:
  void Fill(Layout& layout) override;

  void SetPlayer(const Ref<UserPlayerData>& player);

  Ref<CardUI> cardUI;  // Made for the first player, because a club's cards look different.

 private:
  Ref<SceneObject> cardParent, curEffectObj, changeEffectObj;
  std::array<Ref<SkillIConUI>, 2> skillIcons;
  std::array<Ref<StatBarUI>, 5> statBarUIs;
  float horizentalRate = 0;  // Of the notes on its skills.
};
