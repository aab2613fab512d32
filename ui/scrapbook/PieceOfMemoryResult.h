// How a stage went: its missions with the stars from before and the new ones, and the way on.
#pragma once

#include <array>

#include "engine/base/List.h"
#include "engine/scene/Screen.h"
#include "tables/modes/StageTables.h"

class CommonItemUI;
class Label;
class TextWidthActiveObj;
class UIModelView;

namespace ZezGame {
struct PomStage;
}

class PieceOfMemoryResult : public Screen {
 public:
  // The result may be absent.
  void SetResult(const Ref<ZezGame::PomStage>& stageResult, bool isClear, bool isRewardGet,
                 const List<bool>& beforeClear);

 private:
  void Fill(Layout& layout) override;
  void OnCreate() override { HearBackKey(BackKeyLevel::Popup); }
  bool OnBackKey() override;

  void ShowMission(int idx, bool before, bool after);
  void ShowPlayer(bool isClear);
  void RetryClk();
  void ExitClk();

  Ref<SceneObject> clearObj, failObj, retryBtnDim;
  std::array<Ref<SceneObject>, 3> starObj_Arr;
  // By mission: its star, a shade unless that is new, and marks for held before, not earned and new.
  std::array<Ref<SceneObject>, 3> missionStar_Arr, mission_Dim, clearObj_Arr, failObj_Arr, checkObj_Arr;
  std::array<Ref<Label>, 3> mission_Arr, rewardCnt_Arr;
  std::array<Ref<CommonItemUI>, 3> rewardItems;
  Ref<UIModelView> modelView;
  Ref<Label> lb_Ticket;
  Ref<TextWidthActiveObj> textWidthActive;  // Its first object says that rewards have come.
  Row<QuintaroTable::StageMode> stageTable;
};
