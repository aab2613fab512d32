#include "match/opening/OpeningInGameResult.h"

#include "match/control/Feel.h"

SCREEN(OpeningInGameResult, Screen, WIDGETS(successObj, failObj, compliteObj))

void OpeningInGameResult::SetSuccess() {
  PlayEffect("Effect_Acquire");
  Start(Co_Flash(successObj));
}

void OpeningInGameResult::SetFail() {
  PlayEffect("Effect_OpeningMissionFail");
  Start(Co_Flash(failObj));
}

void OpeningInGameResult::SetComplite() {
  PlayEffect("Effect_OpeningMissionComplete");
  compliteObj->Show();
}

Sequence OpeningInGameResult::Co_Flash(Ref<SceneObject> banner) {
  constexpr float BannerSeconds = 1;
  banner->Show();
  co_await Seconds(BannerSeconds);
  banner->Hide();
}
