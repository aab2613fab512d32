// The club league while its matches run: the club's place, the match days, the team and the ranking.
#pragma once

#include "engine/scene/Screen.h"

class ConfrontationDefenceViewUI;
class ConfrontationLineUpViewUI;
class ConfrontationMyRankUI;
class ConfrontationRankingUI;
class ConfrontationScheduleUI;
class ConfrontationUI;
class CustomToggleTap;
class NumberUI;

namespace ZezGame {
struct ConfrontationRewardRes;
}

class ConfrontationLobbyUI : public Screen {
 public:
  void Setting(const Ref<ConfrontationUI>& league);

 private:
  ENUM_IN_CLASS(TAB, int32_t, ORDER, POSITIONS, RANKING, MAX)

  void Fill(Layout& layout) override;
  void OnCreate() override;

  void Show();
  void ShowStartNotice();
  void OnClickTab(int tab);
  void OnClickRewardBtn();
  void ConfrontationRewardCallback(Ref<ZezGame::ConfrontationRewardRes> answer);
  void OnClickStartBtn();

  Ref<ConfrontationMyRankUI> myRank;
  Ref<ConfrontationScheduleUI> schedule;
  Ref<CustomToggleTap> tabs;
  Ref<ConfrontationLineUpViewUI> lineUpView;
  Ref<ConfrontationDefenceViewUI> defenceView;
  Ref<ConfrontationRankingUI> ranking;
  Ref<SceneObject> btnStartOff, teamOvrObj;
  Ref<NumberUI> teamOvr;
  std::vector<Ref<SceneObject>> ballCounts;  // By ConfrontationType, from the first that is one.

  Ref<ConfrontationUI> confrontationUI;
  Running timeCoroutine;
};
