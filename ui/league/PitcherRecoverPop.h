// Sells a pitcher's missing stamina for gems.
#pragma once

#include "engine/scene/Held.h"
#include "engine/scene/Screen.h"

class CardUI;
class Label;
class UserPitcherData;

namespace ZezGame {
struct PitcherBallRecoverRes;
}

class PitcherRecoverPop : public Screen {
 public:
  // `update` hears of the pitcher once the stamina is back.
  void SetPop(Ref<UserPitcherData> pitcher, Action<Ref<UserPitcherData>> update = {});
  // After SetPop: says that a match is waiting for this pitcher.
  void SetPlayerRecoverText();

 private:
  void Fill(Layout& layout) override;

  void ChargeBtnClk();
  void RcvRecoverBallCount(Ref<ZezGame::PitcherBallRecoverRes> answer);

  Ref<CardUI> cardUI;
  Ref<Label> lb_Recover, lb_gem;
  Ref<SceneObject> dimObj;

  Ref<UserPitcherData> pitcherData;
  Held<Ref<UserPitcherData>> updateCall{this};
  int gemCount = 0;
};
