/*
 * Shows the missions of the selected stage with their stars. Show with init must come first: it
 * takes the stage and its earlier result and registers UpdateUI as the scrapbook's callback. Each
 * update then asks the running match which missions are met.
 */
#include "ui/scrapbook/PieceOfMemoryInGameMission.h"

#include "engine/widgets/Label.h"
#include "match/control/Feel.h"
#include "model/progress/UserPieceOfMemoryData.h"
#include "ui/scrapbook/Stages.h"

SCREEN(PieceOfMemoryInGameMission, Screen, WIDGETS(starObj_Arr, checkObj_Arr, missionDesc_Arr))
SCREEN_PATH(PieceOfMemoryInGameMission, "UI/Prefabs/scrapbook/MemoryStageMission")

void PieceOfMemoryInGameMission::Show(bool flag, bool init) {
  if (init) {
    stageTable = Scrapbook().selectedStage;
    stageInfo = Scrapbook().GetStageData(stageTable->StageModeId);
    Scrapbook().updateUICall = {this, &PieceOfMemoryInGameMission::UpdateUI};
  }
  if (flag) {
    UpdateUI();
    hasRung = false;
  }
  if (flag != isOn || init) object->SetActive(isOn = flag);
}

void PieceOfMemoryInGameMission::UpdateUI() {
  bool isAnyNew = false;
  for (int i = 0; const StageMission& mission : MissionsOf(*stageTable)) {
    const bool isMet = Scrapbook().pomInGame.MissionClearCheck(mission.type, mission.value);
    // Must be read before the marks are set below: a star that is already lit, from an earlier
    // play or update, is not new and rings nothing.
    isAnyNew |= isMet && !starObj_Arr[i]->IsActive();
    missionDesc_Arr[i]->text = mission.Text();
    for (const auto& mark : {starObj_Arr[i], checkObj_Arr[i]})
      mark->SetActive(isMet || (stageInfo && stageInfo->Stars[i]));
    ++i;
  }
  if (isAnyNew && !hasRung) PlayEffect("Effect_POM_Star");
  hasRung |= isAnyNew;
}
