// Leads a new player to Spring Camp, the timed gift and the first week of check-ins, and pays a prize for all three.
#pragma once

#include <array>

#include "engine/scene/Screen.h"

class Button;
class Label;
class Sprite;

namespace ZezGame {
struct WelcomeClearGetRes;
}

class WelcomEventPop : public Screen {
 public:
  static bool TraningingEnd();
  static bool TimeGiftEnd();
  static bool AttendanceEnd();
  static bool TimeGiftGetAble();
  static int GetCompleteCount() { return TraningingEnd() + TimeGiftEnd() + AttendanceEnd(); }
  static bool IsAllClear() { return GetCompleteCount() == 3; }

 private:
  // In their order: the camp, the gift, the check-ins.
  struct Task {
    void Fill(Layout& layout);

    Ref<SceneObject> onObj, offObj, newMark;
  };

  void Fill(Layout& layout) override;
  void OnCreate() override;

  void UpdateUI();
  void ShowTimeGift();
  Sequence Co_TimeGift();
  void TaskClk(int task);
  void RewardClk();
  void RcvReward(Ref<ZezGame::WelcomeClearGetRes> answer);

  std::array<Task, 3> tasks;
  Ref<SceneObject> timeGiftRemainObj, timeGiftReceiveObj;
  Ref<Label> lb_RemainTime;
  Ref<Sprite> sp_Bar;
  Ref<Button> btn_Reward;
  Running TimeCoroutine;
};
