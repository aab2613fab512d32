// The club, a tab each for its clubhouse, its members, the club league and its board. Whoever opens it has fetched it:
//   Open<ClubPopupUI>()->SetClanData(answer->ClubInfo);
#pragma once

#include "engine/scene/Screen.h"

class ClubBoardPopupUI;
class ClubPopupMainUI;
class ClubPopupMemberUI;
class ConfrontationUI;
class CustomToggleTap;
class Label;

namespace Zez {
struct ClubInfo;
}

namespace ZezGame {
struct ClubBoardGetRes;
struct ClubInfoGetRes;
struct ClubMemberListGetRes;
struct ConfrontationInfoRes;
}  // namespace ZezGame

class ClubPopupUI : public Screen {
 public:
  ENUM_IN_CLASS(CLUBWINDOWS, int32_t, MAIN, MEMBER, CONFRONTATION, BOARD, NONE = -1)

  void SetClanData(const Ref<Zez::ClubInfo>& newInfo);

  CLUBWINDOWS StartTab = CLUBWINDOWS::NONE;  // Where to go at once from the clubhouse.
  Ref<Zez::ClubInfo> info;

 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;
  void OnShow() override { UpdataAlarm(); }
  void OnStart() override;
  void OnHide() override;

  Sequence Co_GoToStartTab();
  void UpdataAlarm();

  void OnTab(int tab);
  void ClubInfoGetCallback(Ref<ZezGame::ClubInfoGetRes> answer);
  void ClubMemberListGetCallback(Ref<ZezGame::ClubMemberListGetRes> answer);
  void ConfrontationCallback(Ref<ZezGame::ConfrontationInfoRes> answer);
  void ClubBoardGetCallback(Ref<ZezGame::ClubBoardGetRes> answer);

  Ref<Label> trophyLabel;
  Ref<CustomToggleTap> menuTabs;
  Ref<ClubPopupMainUI> mainUI;
  Ref<ClubPopupMemberUI> memberUI;
  Ref<ConfrontationUI> confrontationUI;
  Ref<ClubBoardPopupUI> boardUI;
  Ref<SceneObject> coopNewIcon, boardNewIcon;
  Ref<SceneObject> confrontationOnIcon, confrontationOffIcon;  // Whether there is something to do in the club league.
  bool firstOpen = true;
};
