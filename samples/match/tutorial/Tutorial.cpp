#include "core/ui/Open.h"
#include "engine/scene/Sample.h"
#include "match/tutorial/TutorialRule.h"
#include "match/tutorial/TutorialVideoPop.h"
#include "model/account/UserData.h"
#include "samples/Stage.h"
#include "samples/match/MatchStage.h"

namespace {

void ShowFilm(TutorialVideoPop::E_VIDEO_TYPE type) {
  Stage::StartClient();
  Open<TutorialVideoPop>()->SetVideoPop(type, false);
}

void EnterTutorialAtStep(int step, Stage::Account account) {
  Stage::StartInLobby(account);
  UserData::Instance()->TutorialStep = step;
  TutorialRule::TutorialDataSetting();
  Stage::EnterPreparedMatch();
}

}  // namespace

SAMPLE(TutorialVideoPop) { ShowFilm(TutorialVideoPop::E_VIDEO_TYPE::HITTING); }
SAMPLE(FilmOfPitching) { ShowFilm(TutorialVideoPop::E_VIDEO_TYPE::PITCHING); }
SAMPLE(FilmOfPowerSwing) { ShowFilm(TutorialVideoPop::E_VIDEO_TYPE::POWERHITTING); }

SAMPLE(Tutorial) {
  EnterTutorialAtStep(1, Stage::Account::New);
  (*Samples::startedUp)();
}

SAMPLE(TutorialReplay) {
  EnterTutorialAtStep(2, Stage::Account::Rich);
  Stage::RunToNextTurn();
  (*Samples::startedUp)();
}
