// A stage's missions, in the match's HUD. A star lights up with its mission.
#pragma once

#include <array>

#include "engine/scene/Screen.h"
#include "tables/modes/StageTables.h"

class Label;

namespace ZezGame {
struct PomStage;
}

class PieceOfMemoryInGameMission : public Screen {
 public:
  // `init` begins a match.
  void Show(bool flag, bool init);

 private:
  void Fill(Layout& layout) override;
  void UpdateUI();

  std::array<Ref<SceneObject>, 3> starObj_Arr, checkObj_Arr;
  std::array<Ref<Label>, 3> missionDesc_Arr;
  bool isOn = false;
  bool hasRung = false;  // For a star of the current play; the others of that play light up without a sound.
  Row<QuintaroTable::StageMode> stageTable;
  Ref<ZezGame::PomStage> stageInfo;  // From before this match.
};
