// What the modes share that put the player into a given moment of a ninth inning.
#pragma once

#include "match/Match.h"
#include "match/states/ResultView.h"

struct StagedMoment {
  int stadium = 0;
  HomeAway mySide = HomeAway::Home;
  bool isBottom = false;
  int scoreAway = 0, scoreHome = 0, outs = 0;
  int batter = 0;  // In the batting order, from 0.
  bool first = false, second = false, third = false;
};

// The player's team, with its first starter fresh on the mound.
Ref<BattleTeamData> TeamWithFreshStarter();
// For that one, unless another is given.
void SetStagedMatch(const StagedMoment& moment, const Ref<BattleTeamData>& opponent);
void SetStagedMatch(const StagedMoment& moment, const Ref<BattleTeamData>& mine, const Ref<BattleTeamData>& opponent);

// A result that the game server is told first. Whatever it answers, the final score is then shown, and leads home.
class ReportedResultView : public ResultView {
 public:
  void Start() final;

 protected:
  virtual void Report(Action<> failed) = 0;
  void ShowResult();
};
