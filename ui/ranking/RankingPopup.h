// The player's standing in the three rankings, a tab each: the weekly league, all managers, and the countries. Whoever
// opens it has fetched them: see Common::Co_EnterRankings.
#pragma once

#include <vector>

#include "engine/scene/Screen.h"

enum class SysMessageType : int32_t;
class CustomToggleTap;
class Label;
class RankListUI;
class RemainTime;
class Texture;

ENUM(E_RANKINGTAP, int32_t, MYLEAGUE, GLOBALRANK, NATIONRANK, MAX)

class RankingPopup : public Screen {
 public:
  void SetPopup(E_RANKINGTAP tap);

 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;

  void RankingTapClk(int tap);
  void MyLeagueUpdateUI();
  void GlobalRankUpdateUI();
  void NationRankUpdateUI();
  void ShowEmblem();
  // The text takes the place of a list without a rank.
  void ShowList(const Ref<RankListUI>& list, bool isShown, bool isRated, SysMessageType notRated);

  void OnClickGradeInfo();
  void OnClickRewardInfo();
  void OnClickHonorShop();

  Ref<SceneObject> btn_GradeInfo;
  Ref<Label> lb_LeftTime, lb_notRated;
  std::vector<Ref<Texture>> tx_Emblem;
  Ref<CustomToggleTap> rankingTap;
  Ref<RankListUI> myLeagueUI, globalRankUI, nationRankUI;

  bool myLeagueListSet = false, globalListSet = false, nationListSet = false;
  Running timeUISet;
};
