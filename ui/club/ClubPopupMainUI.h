// The clubhouse: what the club is, the week's check-ins, and the ways to everything else.
#pragma once

#include "engine/scene/Screen.h"

class ClubPopupWeeklyAttUI;
class Label;
class Texture;
class TooltipButton;

namespace Zez {
struct ClubInfo;
}

namespace ZezGame {
struct ClubGradeUpCheckRes;
}

class ClubPopupMainUI : public Screen {
 public:
  // Shows it, and tells what has become of the club since the player last looked.
  void SetClubInfo(Ref<Zez::ClubInfo> newInfo);
  // The same after a check-in, which has a show of its own.
  void SetClubInfoAttended(Ref<Zez::ClubInfo> newInfo);
  // Somebody has been let in.
  void AddMember();
  // Hands out the box of a week that has ended, and shows how this week's has grown.
  void CheckWeeklyReward();
  // The box alone. The server opens it for the first look at the player's club, whichever screen has asked.
  static void HandOutBox(Zez::ClubInfo& club, Action<> closed = {});

  const Zez::ClubInfo& Info() const { return *info; }

 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;
  void OnShow() override { UpdateAlarm(); }

  void Keep(const Ref<Zez::ClubInfo>& newInfo);
  void ClubGradeUpCheckCallback(Ref<ZezGame::ClubGradeUpCheckRes> answer);
  void SetClubUI();
  void SetMemberCount();
  void UpdateAlarm();

  void OnClickGrade();
  void OnClickEdit();
  void OnClickJoinList();
  void OnClickAttendance();
  void OnClickSearch();
  void OnClickCooperation();

  Ref<SceneObject> page;  // All of it, once there is something to show.
  Ref<Label> clubNameLabel, clubGradeNameLabel, clubRankLabel, clubMasterNameLabel, clubTrophyLimitLabel;
  Ref<Label> clubCPLabel, clubMemberCountLabel, clubIntroduceLabel;
  Ref<Texture> gradeFlag;
  Ref<TooltipButton> gradeTooltip;
  Ref<SceneObject> clubApprovalJoin, clubFreeJoin;
  Ref<SceneObject> clubJoinListBtn, clubEditBtn;
  Ref<SceneObject> joinAlarm;
  Ref<ClubPopupWeeklyAttUI> attendanceUI;
  Ref<Zez::ClubInfo> info;
};
