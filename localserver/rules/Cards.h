// The cards of the tables as the server sees them, batters and pitchers alike.
#pragma once

#include <vector>

#include "localserver/rules/Prize.h"
#include "protocol/records/Player.h"

namespace LocalServer {

struct CardFacts {
  Prize Copies(int count) const { return {type, basicId, count}; }

  ItemType type;  // Batter or Pitcher
  int basicId;
  Rarity rarity;
  PositionType position;  // C to RF, SP or RP
  int fromClass;
};

// Throws for an id that is no card.
CardFacts FactsOf(int basicId);
// All that can be won or chosen.
std::vector<CardFacts> CardsInPlay();

// The pitches of a rested pitcher.
int StaminaOf(int basicId);

// At level 1 and without copies, in its own costume, rested. Its unique skill is not yet active.
Ref<Batter> NewBatter(int basicId);
Ref<Pitcher> NewPitcher(int basicId);

}  // namespace LocalServer
