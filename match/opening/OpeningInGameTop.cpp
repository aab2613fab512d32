#include "match/opening/OpeningInGameTop.h"

#include "app/scenes/ControllerManager.h"
#include "app/scenes/LoadingManager.h"
#include "core/AudioManager.h"
#include "core/ui/Open.h"
#include "core/ui/UIManager.h"
#include "core/widgets/numbers/NumberUI.h"
#include "engine/world/Animator.h"
#include "match/Match.h"
#include "match/hud/UIInGame.h"
#include "match/opening/MissionTexts.h"
#include "match/opening/OpeningInGameMenu.h"
#include "match/pitch/PitcherCountdown.h"

SCREEN(OpeningInGameTop, Screen,
  WIDGETS(lb_MissionInfo, lb_Help, number_Progress, number_Max, diaAnim, btn_Pause)
  EVENTS(OnClickPause))

void OpeningInGameTop::SetMission(const QuintaroTable::OpeningMission& mission) {
  btn_Pause->Show();
  ShowMissionText(*lb_MissionInfo, "Title", mission);
  lb_Help->text = TextOf(mission.UserRole ? SysMessageType::OpeningMission_LookPitching
                                          : SysMessageType::OpeningMission_LookBatting);
  number_Progress->SetView(0);
  number_Max->SetView(mission.GoalValue);
}

void OpeningInGameTop::SetProgress(int progress) {
  diaAnim->Play("MissionScoreDiaAni");
  number_Progress->SetView(progress);
}

bool OpeningInGameTop::CanPause() const {
  return btn_Pause->IsShown() && UIManager::Instance()->GetPopupCount() == 0 &&
         ControllerManager::Instance()->IsSceneLoad() && !LoadingManager::Instance()->IsLoading();
}

bool OpeningInGameTop::OnBackKey() {
  OnClickPause();
  return true;
}

void OpeningInGameTop::OnPause(bool paused) {
  if (!paused && CanPause()) OpenMenu();
}

void OpeningInGameTop::OnClickPause() {
  if (!CanPause()) return;
  AudioManager::Instance()->PlayUINormalClk();
  OpenMenu();
}

void OpeningInGameTop::OpenMenu() {
  Hud().pitcherCountdown->LoopSoundOff();
  Open<OpeningInGameMenu>()->Init();
}
