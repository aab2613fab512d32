#include <cstdio>
#include <cstdlib>

#include "engine/scene/Sample.h"
#include "match/Match.h"
#include "samples/Stage.h"
#include "samples/match/MatchStage.h"

SAMPLE(TmpBat) {
  int on = 0, outs = 0, x = 104, y = 15, v = 32, side = 0;
  std::sscanf(std::getenv("PLAY"), "%d:%d:%d:%d:%d:%d", &on, &outs, &x, &y, &v, &side);
  Stage::StartClient();
  Stage::EnterMatch({.mySide = HomeAway(side), .first = bool(on & 1), .second = bool(on & 2), .third = bool(on & 4), .outs = outs});
  (*Samples::startedUp)();
  Stage::BatBall(x, y, float(v));
  Game().InitRandomValue({1'500'000'000});
}
