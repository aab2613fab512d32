// Two people, each at a phone, who meet in the club league; or one of them, and the computer.
#pragma once

#include "engine/base/Time.h"
#include "samples/match/trials/Trial.h"

struct Rival {
  Person::Habits habits = Person::Practised;
  int rating = 50;  // Of every card.
};

// How the first of two has done.
struct DuelBook {
  // The match that has ended in the current App.
  void Note(TimeSpan length);

  BattingLine::Mean wins, losses, draws;
  BattingLine::Mean runs, capped;  // Of either side.
  BattingLine::Mean minutes;
};

class Duel {
 public:
  // They sign in on that day, and each founds a club. The second may keep away.
  Duel(uint64_t seed, DateTime day, bool isAlone = false);
  ~Duel();

  // One game after another.
  void Play(const Rival& first, const Rival& second, int games, DuelBook& book);

 private:
  struct World;
  const std::unique_ptr<World> world;
};
