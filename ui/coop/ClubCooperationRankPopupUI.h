// The clubs' ranking in the co-op event, of this week and of the last.
#pragma once

#include "engine/scene/Screen.h"

class CustomToggleTap;
class Label;
class RankListUI;
class RemainTime;

namespace ZezGame {
struct ClubCooperationRankRes;
}

class ClubCooperationRankPopupUI : public Screen {
 public:
  // This week's. It closes when the event's state changes.
  void Set(Ref<ZezGame::ClubCooperationRankRes> answer, Ref<RemainTime> remainTime);

 private:
  ENUM_IN_CLASS(RANKWINDOWS, int32_t, THISWEEK, LASTWEEK)

  void Fill(Layout& layout) override;

  void OnClickTab(int tab);
  void ShowRanks(int tab, const Ref<ZezGame::ClubCooperationRankRes>& answer);
  void OnClickRewardBtn();
  void RemainTimeFinish() { object->Destroy(); }

  Ref<CustomToggleTap> tabs;
  Ref<RankListUI> list;
  Ref<SceneObject> noRank;
  Ref<Label> lb_Time;

  Ref<ZezGame::ClubCooperationRankRes> res;
};
