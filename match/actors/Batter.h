// The hitter at the plate: his poses, and the numbers that his card gives a swing.
#pragma once

#include "match/control/InGameMember.h"

class UserBatterData;

class Batter : public InGameMember {
 public:
  void Init() override;
  void Show(bool show);
  void SetPosition();

  // His poses, in the order of an at-bat.
  void SetBatterBoxMotion(bool stand);
  void BattingReady();
  void StatCalculate();
  void Ready();
  void NoSwing(bool isBall);
  void Angry();

  Ref<SceneObject> GetBatTransform() const;

  Ref<UserBatterData> batterData;
  bool RightHand = true;  // He stands on the third-base side.
  bool isEnter = false;   // He is walking in.
  bool isBunt = false;
  int animLayer = -1;
};
