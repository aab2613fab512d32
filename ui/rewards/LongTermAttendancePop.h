// The check-in calendar: a prize for each day, and a last one for missing few of them. Its featured players take turns
// beside it. Who has missed too many days may start over.
#pragma once

#include <vector>

#include "engine/scene/Screen.h"

class Grid;
class Label;
class LongTermAttendanceItem;
class Sprite;
class Template;
class Texture;
class TextWidthPosition;
class UIModelView;
class UserPlayerData;

namespace ZezGame {
struct LongTermAttendanceResetRes;
}

class LongTermAttendancePop : public Screen {
 public:
  // Once the account has the answer of a check: see LobbyController::RequestLongTermAttendanceCheck.
  void SetPop();

 private:
  void Fill(Layout& layout) override;

  void UpdateUI();
  void ShowDays();
  void ShowLastReward();
  Sequence Co_PlayerShow();

  void OnClickReset();
  void RequestReset();
  void RcvReset(Ref<ZezGame::LongTermAttendanceResetRes> answer);

  Ref<Label> lb_RemainTime, lb_RewardName, lb_DayCheckCount;
  Ref<TextWidthPosition> tp_RemainTime;
  Ref<SceneObject> btn_Reset, lastCompleteObj, lastRetryObj, attWaitObj;
  Ref<Grid> dayObj;
  Ref<Template> dayResObj;
  Ref<Texture> tx_Reward;
  Ref<Sprite> sp_DayCheckBar;  // The days gone by.
  Ref<UIModelView> modelView;

  std::vector<Ref<LongTermAttendanceItem>> dayItems;
  std::vector<Ref<UserPlayerData>> viewPlayers;
  Running TimeCoroutine, playerShow;
};
