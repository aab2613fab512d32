// The drills of Spring Camp, to be played by hand, and their banners.
#include "core/ui/Open.h"
#include "core/ui/UIManager.h"
#include "engine/scene/Sample.h"
#include "match/Match.h"
#include "match/hud/UIInGame.h"
#include "match/opening/OpeningInGameMenu.h"
#include "match/opening/OpeningInGameResult.h"
#include "match/opening/OpeningInGameTop.h"
#include "match/opening/OpeningRule.h"
#include "samples/Stage.h"
#include "samples/match/MatchStage.h"

namespace {

constexpr int FirstBattingDrill = 1, SecondPitchingDrill = 5;

void EnterDrill(int missionId) {
  Stage::StartInLobby();
  OpeningRule::OpeningDataSetting(missionId);
  Game().OpeningMissionId = 0;
  Stage::EnterPreparedMatch();
  Stage::RunUntil("the task", [] { return UIManager::Instance()->GetPopupCount() > 0; });
  (*Samples::startedUp)();
}

void BeginDrill(int missionId) {
  EnterDrill(missionId);
  UIManager::Instance()->ClearPopup();
  Stage::RunToNextTurn();
}

}  // namespace

SAMPLE(CampBatting) { EnterDrill(FirstBattingDrill); }
SAMPLE(CampPitching) { EnterDrill(SecondPitchingDrill); }

SAMPLE(CampSuccess) {
  BeginDrill(FirstBattingDrill);
  OpeningRule::Current().Judge(true);
}

SAMPLE(CampFailure) {
  BeginDrill(SecondPitchingDrill);
  OpeningRule::Current().Judge(false);
}

SAMPLE(CampComplete) {
  BeginDrill(FirstBattingDrill);
  Hud().openingTop->SetProgress(3);
  Hud().openingTop->DisablePause();
  Hud().openingResult->SetComplite();
}

SAMPLE(OpeningInGameMenu) {
  BeginDrill(FirstBattingDrill);
  Open<OpeningInGameMenu>()->Init();
}
