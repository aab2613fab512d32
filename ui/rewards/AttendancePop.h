// The board of the daily gift: the seven days of this week, and how far the player has come. It fills itself.
#pragma once

#include <array>

#include "engine/scene/Screen.h"

class Label;
class Sprite;
class TextWidthPosition;
class Texture;

namespace Zez {
struct AttendanceReward;
}

class AttendancePop : public Screen {
 private:
  static constexpr int DAYPAGEMAX = 7;

  struct DaySlot {
    void Fill(Layout& layout);
    void SetDay(int day, int today) const;
    void SetReward(const Ref<Zez::AttendanceReward>& reward) const;  // Without one the slot stays empty.

    Ref<Label> lb_Day, lb_Count;
    Ref<Texture> tx_Reward;
    Ref<Sprite> sp_Back;
    Ref<SceneObject> getObj, todayObj, effObj;
  };

  void Fill(Layout& layout) override;
  void OnCreate() override;
  void OnShow() override { UpdateUI(); }

  void UpdateUI();
  void ShowLevel();
  void OnClickOk();

  std::array<DaySlot, DAYPAGEMAX> daySlots;
  std::array<Ref<SceneObject>, 2> titleObjs;  // For newcomers, and for regulars.
  Ref<Label> lb_Lv, lb_RemainTime;
  Ref<TextWidthPosition> tp_RemainTime;
  Ref<Sprite> sp_LevelBar;

  int PageLv = 1;  // Which week it is: 1 welcomes a new player, then 2 and 3 take turns.
  Running TimeCoroutine;
};
