// Many real matches under the same conditions, without a window and at 30 frames a second.
#pragma once

#include <optional>
#include <vector>

#include "samples/match/MatchStage.h"
#include "samples/match/trials/Person.h"
#include "samples/match/trials/Scorebook.h"

// Somebody plays the match that this enters, to its end. The seed decides all of it.
void PlayToResult(const Person::Habits& habits, uint64_t seed, const std::function<void()>& enter);

struct Trial {
  // Every stat of every card of a side, or all but some.
  struct Cards {
    int rating = 50;
    std::vector<StatusType> specials;
    int specialRating = 0;
  };

  // One match in the current App, whose client has started. The seed decides all of it.
  void Play(uint64_t seed, Scorebook& book) const;
  // The same match, to where the ball of that turn is in play. Whoever plays it stays.
  void PlayTo(uint64_t seed, int turn) const;
  // On all cores, in processes of their own, until the user's side has batted that often.
  Scorebook Run(int appearances) const;

  std::optional<Person::Habits> user;  // Without, the computer plays both sides.
  BotDifficulty difficulty = BotDifficulty::Normal;
  Cards usersCards, opponentsCards;
  int stadium = 1;
  bool basesLoaded = true;  // Or only first.
  // In place of all that, whatever the game has: any cards with any skills, any park, runners and outs, and a user who
  // tries everything.
  bool anythingGoes = false;
};
