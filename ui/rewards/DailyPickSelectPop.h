// Confirms the daily pick, with or without an advert, and then shows the card gaining its XP.
#pragma once

#include "core/ui/TapGuard.h"
#include "engine/scene/Held.h"
#include "engine/scene/Screen.h"

class Animator;
class CardUI;
class Label;
class UserPlayerData;

namespace Zez {
struct PlayerXp;
}

class DailyPickSelectPop : public Screen {
 public:
  // `call` hears the card, and whether an advert was watched for it.
  void SetPop(const Ref<UserPlayerData>& playerData, Action<Ref<UserPlayerData>, bool> call);
  // With a clone of the card from before the gain. From here on the popup closes by itself.
  void UpAniStart(const Ref<UserPlayerData>& before, const Ref<Zez::PlayerXp>& xpData);

 private:
  void Fill(Layout& layout) override;

  void OnClickButton();
  void OnClickADButton();
  void EndAnimation(Ref<Zez::PlayerXp> xpData);

  Ref<CardUI> cardUI;
  Ref<Label> lb_Name, lb_Xp, lb_AdXp;
  Ref<SceneObject> offerObj;
  Ref<Animator> anim;

  Ref<UserPlayerData> targetPlayer;
  Held<Ref<UserPlayerData>, bool> clkEvnet{this};
  TapGuard offerGuard;  // Its buttons open over cards of the list.
};
