// What samples, tests and measurements of the match stand on: a single match, entered as the game enters it.
#pragma once

#include <functional>

#include "model/match/GameManager.h"

namespace Stage {

struct MatchSetUp {
  GameMode mode = GameMode::Single;
  HomeAway mySide = HomeAway::Away;  // Away bats first.
  bool first = false, second = false, third = false;
  int outs = 0;
  int stadium = 1;
  bool autoPlay = false;
  BotDifficulty difficulty = BotDifficulty::Normal;
  // Changes the two sides before their figures are made.
  std::function<void(BattleTeamData& mine, BattleTeamData& other)> prepare;
};

// The player's team against its copy; without an account, the local one. It runs the App's frames until the loading
// screen has gone.
void EnterMatch(const MatchSetUp& setUp = {});
// The same for a match that a mode has set up.
void EnterPreparedMatch();
// Enters one by either. The seed then decides all that no player does, whatever was played before.
void EnterSeeded(uint64_t seed, const std::function<void()>& enter);

// The batter stands ready, and no pitch has been chosen.
bool IsTurnOpen();

// These run frames of that length too, and throw if it takes minutes.
void RunUntil(std::string_view what, const std::function<bool()>& done, TimeSpan frame = Clock::FixedStep);
// Until a turn is open, or the match is over.
void RunToNextTurn(TimeSpan frame = Clock::FixedStep);
// The computer's next pitch goes down the middle, or wide, and the user's batter lets it pass. It returns at the call.
void TakePitch(bool isStrike);
// The next pitch is put in play just so, whoever bats. It returns at the contact.
void BatBall(int angleX, int angleY, float speed, TimeSpan frame = Clock::FixedStep);

}  // namespace Stage
