// A chapter of the scrapbook: its seven stages, and what its stars bring.
#pragma once

#include <array>

#include "tables/modes/StageTables.h"
#include "ui/lobby/LobbyBaseUI.h"

class CommonItemUI;
class Label;
class POMLastStageUI;
class POMNormalStageUI;
class ProgressBar;
class Texture;
class TweenScale;

namespace ZezGame {
struct PomChapter;
struct PomStarRewardGetReq;
struct PomStarRewardGetRes;
}  // namespace ZezGame

class PieceOfMemoryInfo : public LobbyBaseUI {
 private:
  void Fill(Layout& layout) override;
  void OnShow() override { UpdateUI(); }

  void UpdateUI();
  void ShowReward(int idx, int rewardId, const Ref<ZezGame::PomChapter>& chapter);
  bool CheckStar(int idx) const;
  // A first clear is played, and then the stage that it has opened.
  Sequence Co_WinLockAni();
  Ref<POMNormalStageUI> CardOf(const QuintaroTable::StageMode& stage) const;

  void OnClickStage(int idx);
  void OnClickStarRewardGet(int idx);
  void RequestPomStarRewardGet(int idx);
  void RcvPomStarRewardGet(Ref<ZezGame::PomStarRewardGetReq> request, Ref<ZezGame::PomStarRewardGetRes> answer);
  void OnClickBack();

  std::array<Ref<POMNormalStageUI>, 6> normalStageUI_Arr;
  Ref<POMLastStageUI> lastStageUI;
  Ref<Label> lb_Title, lb_TotalStar;
  Ref<Texture> tx_TitleBar;
  Ref<ProgressBar> barSlider;
  // For 7, 14 and 21 stars.
  std::array<Ref<Label>, 3> starCount_Arr, itemCount_Arr;
  std::array<Ref<CommonItemUI>, 3> itemUI_Arr;
  std::array<Ref<SceneObject>, 3> checkObj_Arr, rewardEff_Arr;
  std::array<Ref<TweenScale>, 3> rewardTween_Arr;
  Ref<SceneObject> maxEffObj;

  List<Row<QuintaroTable::StageMode>> stageList;
  Running AniCo;
};
