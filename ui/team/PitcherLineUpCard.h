// The same for a pitcher, with the stamina that is left.
#pragma once

#include "ui/team/PlayerLineUpCard.h"

class Label;

class PitcherLineUpCard : public PlayerLineUpCard {
 public:
  void SetData(const Ref<UserPlayerData>& player, bool effectSet) override;
  // Whether the next match is this one's.
  void SetRotateUI(bool active);

 private:
  void Fill(Layout& layout) override;

  Ref<SceneObject> currentRotateObj;  // Relievers have none.
  Ref<Label> lb_BallCount;
};
