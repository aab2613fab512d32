#include "app/lobby/EnterMatch.h"

#include "app/global/Global.h"
#include "app/scenes/ControllerManager.h"
#include "core/ui/DefaultPopupUI.h"
#include "match/Match.h"
#include "match/control/Feel.h"
#include "match/opening/OpeningRule.h"
#include "match/tutorial/TutorialRule.h"
#include "model/team/BattleTeamData.h"
#include "tables/SysMessageTable.h"

void ChangeToMatch() {
  const auto canPitch = [](HomeAway side) { return bool(Game().GetTeam(side)->GetCurrentPitcher()); };
  if (!std::ranges::all_of(BothSides, canPitch)) {
    CreateDefaultPopup({.text = TextOf(SysMessageType::ErrorMessage_UnknownError)});
    return;
  }
  ControllerManager::Instance()->ChangeState(GameState::InGame);
  Global::Instance()->PlayMatchBgm();
}

void EnterTutorial() {
  TutorialRule::TutorialDataSetting();
  ChangeToMatch();
}

void EnterOpeningMission(int missionId) {
  OpeningRule::OpeningDataSetting(missionId);
  ChangeToMatch();
  PlayEffect("03_effect_start");
}

void EnterPracticeMatch() {
  GameManager::Instance()->GameMode = GameMode::Single;
  Global::Instance()->TestSingleTeamSetting();
  ChangeToMatch();
}
