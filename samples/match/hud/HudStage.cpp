#include "samples/match/hud/HudStage.h"

#include "engine/scene/Sample.h"
#include "match/Match.h"
#include "model/team/BattleTeamData.h"
#include "samples/Stage.h"
#include "samples/match/hud/SkilledCards.h"

void EnterWithRunners(Stage::MatchSetUp setUp) {
  Stage::StartClient();
  setUp.first = setUp.third = true;
  setUp.prepare = [](BattleTeamData& mine, BattleTeamData& other) {
    TeachSkills(mine);
    mine.clubName = "Harbor Hitters";
    other.clubName = "Night Owls";
    mine.country = mine.clubCountry = "NZ";
    other.country = other.clubCountry = "BR";
  };
  Stage::EnterMatch(setUp);
}

void HoldAfter(float seconds) {
  App& app = App::Current();
  for (float passed = 0; passed < seconds; passed += StepSeconds) app.Frame(Clock::FixedStep);
  app.clock.timeScale = 0;
  (*Samples::startedUp)();
}
