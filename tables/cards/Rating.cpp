/*
 * Turns the five stats of a batter or a pitcher into one number, as a sum weighted by ratios from
 * ConstantTable. The two overloads for status records hold the formulas. Those for table rows
 * first copy their stats into such a record, so a card's level, a bot and a card with bonuses are
 * rated alike.
 */
#include "tables/cards/Rating.h"

#include "tables/ConstantTable.h"
#include "tables/cards/CardTables.h"
#include "tables/match/BotRosterTables.h"

// The sum is not divided by the total of the weights, so it stays on the scale of the stats only
// while the weights add up to 1. With 0.2 for each, stats of 50, 60, 70, 80 and 90 rate 70.
float RatingOf(const Zez::BatterStatus& stats) {
  const Constants& weights = ConstantTable::Values();
  return weights.OvrPowerRatio * stats.Power + weights.OvrContactRatio * stats.Contact +
         weights.OvrAgilityRatio * stats.Agility + weights.OvrBatterDefenceRatio * stats.Defence +
         weights.OvrThrowingRatio * stats.Throwing;
}

// Defence has a weight of its own here, apart from the one for batters, so changing either leaves
// the other kind of card as it was.
float RatingOf(const Zez::PitcherStatus& stats) {
  const Constants& weights = ConstantTable::Values();
  return weights.OvrControlRatio * stats.Control + weights.OvrBallPowerRatio * stats.BallPower +
         weights.OvrBallVelocityRatio * stats.BallVelocity + weights.OvrBallAngleRatio * stats.BallAngle +
         weights.OvrPitcherDefenceRatio * stats.Defence;
}

// The stats are passed by place, not by name. Two of them swapped would still compile, and would
// be multiplied by each other's weights.
float RatingOf(const QuintaroTable::Batter& level) {
  return RatingOf(Zez::BatterStatus(level.Power, level.Contact, level.Agility, level.Defence, level.Throwing));
}

float RatingOf(const QuintaroTable::Pitcher& level) {
  return RatingOf(
      Zez::PitcherStatus(level.Control, level.BallPower, level.BallVelocity, level.BallAngle, level.Defence));
}

// A rung's fields do not follow their numbers here: Status510 goes third, in the place of Agility,
// ahead of Status38 for Defence and Status49 for Throwing. Sorting them would change the ratings
// of bots.
float RatingOf(const QuintaroTable::BotStatus& rung) {
  return RatingOf(Zez::BatterStatus(rung.Status16, rung.Status27, rung.Status510, rung.Status38, rung.Status49));
}
