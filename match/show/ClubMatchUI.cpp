#include "match/show/ClubMatchUI.h"

#include "app/global/GameMusic.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "match/Match.h"
#include "match/hud/DefenceUI.h"
#include "match/play/DefenceManager.h"
#include "match/running/Runner.h"
#include "match/show/PlayBall.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/modes/ClubModeTables.h"

SCREEN(ClubMatchUI, Screen, WIDGETS(homeAway, teamName, texture) EVENTS(AniEnd))

void ClubMatchUI::Setting() {
  const auto visitors = Tables().cooperationTeamTable.Get(Game().clubCooperationInGame.teamId);
  object->Show();
  for (const HomeAway side : BothSides) homeAway[+side]->SetActive(side == Game().m_data.m_myHomeAway);
  teamName->text = TextOf(visitors->TeamNameId);
  texture->Load("Texture/Club/" + std::string(visitors->TeamThu));
}

void ClubMatchUI::TakeBases() {
  Defence().RunnerSetting();
  Runners().PoseForFirstPitch();
}

Sequence ClubMatchUI::Co_PlayBall() {
  co_await Seconds(1);
  TakeBases();
  object->Hide();
  DefenceHud().playball->SetPlayBall();
  GameMusic::PlayInGameBgm();
}
