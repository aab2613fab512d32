/*
 * Takes a new account through founding its team, the tutorial match and the six camp drills. Most
 * steps use Tap, so a button that fails to come ends the test.
 */
#include "engine/base/Format.h"
#include "match/Match.h"
#include "match/control/InGameController.h"
#include "model/progress/UserOpeningMissionData.h"
#include "tests/app/month/Regular.h"

void Regular::FoundTheTeam() {
  Watch("welcome", [] { return LobbyController::Instance() && CurrentPage() == Page::TutorialStart; });
  while (CurrentPage() == Page::TutorialStart) Tap("btn_OneClick");
  Tap("btn_TeamName");
  Hand().Type("Regulars");
  Tap("btnConfirm");
  Tap("TeamSetting/btn_Select");
  Tap("TeamSettingResult/btn_Back");
}

void Regular::PlayTheTutorial() { PlayOut(Person::Practised); }

void Regular::TrainInCamp() {
  for (int drill = 1; drill <= 6; ++drill) {
    Tap("btn_Camp");
    Tap(Format("Drill{0}/btnPlay", drill));
    Tap("btn_Start");
    Person::Habits skill = Person::Practised;
    // The habits are copied anew for each drill, so this change does not reach the sixth.
    if (drill == 5) skill.pitchesOut = 1.8f;
    PlayOut(skill);
    // Both the drill and its reward are reached through btn_Camp, so each starts from home.
    GoHome();
    Tap("btn_Camp");
    TapAll("btnReward");
    GoHome();
  }
  Tap("btn_Camp");
  Try("allclearRewardBtn");
}
