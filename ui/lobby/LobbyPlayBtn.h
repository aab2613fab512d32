// The faces of the button that leads to a league match: the usual one, that of a reward event, or the survival run's.
#pragma once

#include <vector>

#include "engine/scene/Screen.h"

class PlayBallCountUI;
class RemainTime;
class SuperSurvivalUI;

namespace ZezGame {
struct SuperSurvivalInfoGetRes;
}

class LobbyPlayBtn : public Screen {
 public:
  void Setting();

 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;
  void OnShow() override { Setting(); }

  Sequence RewardEventProc(Ref<RemainTime> untilEnd);
  Sequence SurvivalEventProc(Ref<RemainTime> untilChange);
  void RcvSuperSurvivalInfoGet(Ref<ZezGame::SuperSurvivalInfoGetRes> answer);

  Ref<SceneObject> defaultBtn, SuperSurvivalBtn;
  std::vector<Ref<SceneObject>> EventBtns;  // Each is named like the Resource of its event.
  Ref<PlayBallCountUI> ballCountUI;
  Ref<SuperSurvivalUI> superSurvivalUI;
  Running proc;
};
