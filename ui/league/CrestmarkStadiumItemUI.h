// A stadium of the league: the games toward its prize, or the class that opens it.
#pragma once

#include "engine/scene/Screen.h"
#include "tables/Table.h"

class CommonItemUI;
class Label;
class ProgressBar;
class Texture;
class TooltipButton;

namespace QuintaroTable {
struct StadiumBasic;
}

namespace Zez {
struct StadiumReward;
}

namespace ZezGame {
struct StadiumRewardGetRes;
}

class CrestmarkStadiumItemUI : public Screen {
 public:
  // The record is the account's own: a claim changes it.
  void Setting(Ref<Zez::StadiumReward> reward);
  Row<QuintaroTable::StadiumBasic> Stadium() const;
  // Also while it is locked, since games are played in the opponent's home too.
  bool IsRewardable() const;

 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;
  void OnShow() override;

  void ShowProgress();
  void HomeBuffSetting();
  void OnClickStadiumInfo();
  void OnClickReward();
  void RcvReward(Ref<ZezGame::StadiumRewardGetRes> answer);

  Ref<Texture> StadiumBG, StadiumLogo, Locked_OpenClass;
  Ref<Label> StadiumName, Gamecount, RewardItemCount, Locked_OpenTrophy, homeBuffPer;
  Ref<ProgressBar> Slider;
  Ref<CommonItemUI> itemUI;
  Ref<TooltipButton> rewardTooltip;
  Ref<SceneObject> Gauge, GaugeMax, Locked, homeBuff;

  Ref<Zez::StadiumReward> srd;
};
