// The line-up's cards fill their XP bars after a league match. A first tap skips that, the next one closes.
#pragma once

#include <array>

#include "engine/scene/Held.h"
#include "engine/scene/Screen.h"

class CardUI;
class Label;
class ProgressBar;
class UserPlayerData;

namespace Zez {
struct PlayerXp;
}
namespace ZezGame {
struct DoubleGoldCheckRes;
}

class GameEndPlayerXpEffect : public Screen {
 public:
  // The account has the XP at once. `end` runs however the screen is destroyed.
  void Setting(const ZezGame::DoubleGoldCheckRes& res, Action<> end);

 private:
  struct Place {
    void Fill(Layout& layout);

    Ref<CardUI> card;
    Ref<ProgressBar> bar;  // The card's own, enlarged.
    Ref<Label> hitNum;
    Running filling;
  };

  void Fill(Layout& layout) override;
  void OnCreate() override;
  void OnLateFrame() override;
  void OnDestroy() override;

  void SetCardXp(Place& place, const Ref<UserPlayerData>& player, const ZezGame::DoubleGoldCheckRes& res);
  void AniEnd(Ref<Zez::PlayerXp>);
  void OnClickTap();
  void Skip();

  std::array<Place, 9> BatterCard;  // By DefencePosition, from the catcher.
  std::array<Place, 3> StartPitcherCard, RelayPitcherCard;
  Ref<SceneObject> tapLbl;

  std::vector<Place*> filled;
  int xpAniCount = 0;
  Held<> endCallback{this};
};
