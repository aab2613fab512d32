// The week's check-ins: how far the club has come, and the box that it earns.
#pragma once

#include <vector>

#include "engine/scene/Screen.h"

class Animator;
class ClubPopupMainUI;
class Label;
class ProgressBar;
class RemainTime;
class RewardBoxItemUI;
class Texture;

namespace QuintaroTable {
struct RewardBoxBasic;
}

namespace Zez {
struct ClubWeeklyAttendance;
struct RewardData;
}  // namespace Zez

namespace ZezGame {
struct ClubAttendRes;
struct ClubInfoGetRes;
}  // namespace ZezGame

class ClubPopupWeeklyAttUI : public Screen {
 public:
  void Setting(const Ref<Zez::ClubWeeklyAttendance>& week);
  // Shows how the box has grown, if it has.
  void UpgradeBox();

  bool boxUp = false;  // Since the player last looked.

 private:
  void Fill(Layout& layout) override;
  void OnShow() override { StartCountdown(); }
  // What a check-in has brought is the player's, whether or not they stay to see it.
  void OnHide() override { TakeReward(); }

  Ref<ClubPopupMainUI> Clubhouse() const;
  void StartCountdown();
  void SetStep();
  void SetBoxUI();
  void ShowBox(const QuintaroTable::RewardBoxBasic& box);
  Sequence BoxUp();

  void OnClickAttend();
  void ClubAttendCallback(Ref<ZezGame::ClubAttendRes> answer);
  void ClubInfoGetCallback(Ref<ZezGame::ClubInfoGetRes> answer);
  void ShowAttendance();
  Sequence Attendance();
  Ref<Zez::RewardData> TakeReward();
  void ShowReward();

  void OnClickBox();
  void OnClickBoxtipBack();

  Ref<Label> nameLabel, timeLabel, gaugeLabel;
  Ref<ProgressBar> gauge;
  Ref<SceneObject> gaugeIcon, gaugeMaxIcon;
  Ref<Texture> rewardTexture;
  Ref<Animator> boxStepUpAni;
  Ref<SceneObject> boxTooltip;
  std::vector<Ref<RewardBoxItemUI>> cards;  // In the tooltip: what the box is sure to hold.
  Ref<SceneObject> attendBtnLock, attendanceAni;

  Ref<Zez::ClubWeeklyAttendance> data;  // As it is shown.
  Ref<Zez::RewardData> rewadData;       // Of a check-in, until the player has it.
  Ref<RemainTime> remainTime;           // Of the week.
  Running countdown, show;
};
