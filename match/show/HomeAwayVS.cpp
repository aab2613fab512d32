#include "match/show/HomeAwayVS.h"

#include "match/Match.h"
#include "match/hud/DefenceUI.h"
#include "match/show/RunnerStateCameraUI.h"
#include "match/show/TeamVsLogo.h"

SCREEN(HomeAwayVS, Screen,
  WIDGETS(home, away)
  OPTIONAL(runner1B, runner2B, runner3B)
  EVENTS(AniEnd))

void HomeAwayVS::Setting() {
  object->Show();
  home->Setting(HomeAway::Home);
  away->Setting(HomeAway::Away);
  if (runner1B) runner1B->SetActive(Game().Runner1 >= 0);
  if (runner2B) runner2B->SetActive(Game().Runner2 >= 0);
  if (runner3B) runner3B->SetActive(Game().Runner3 >= 0);
}

void HomeAwayVS::AniEnd() {
  DefenceHud().runnerStateCamera->FadeOut(Game().GetHomeAwayAttack(), {this, &HomeAwayVS::HomeAwayVSHide});
}
