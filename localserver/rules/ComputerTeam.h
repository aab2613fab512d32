// Every team that the computer plays. Its strength is a rung of the table BotStatus; its cards give it faces, pitches
// and a rarity to match.
#pragma once

#include "localserver/rules/Cards.h"
#include "localserver/rules/Chance.h"
#include "protocol/records/Team.h"

namespace LocalServer {

// A rung beyond the ladder is its end.
int RatingOfRung(int rung);

// Nine batters in their own positions, three starters and three relievers, all on the rung nearest the rating. As long
// as there is anybody else, none of them is one of the `others`.
Ref<BattleTeam> ComputerTeam(int rating, Dice dice, const List<int32_t>& others = {});

// The team as the modes list it, in batting and in pitching order: as PomPlayer, LessonPlayerData and their like.
template <class Listed>
List<Ref<Listed>> RosterOf(const BattleTeam& team) {
  List<Ref<Listed>> roster;
  auto add = [&](const Player& card, PositionType position) {
    roster.Add(New<Listed>());
    Listed& listed = *roster.Last();
    listed.BasicId = card.BasicId;
    listed.Level = card.Level;
    listed.PositionType = position;
    listed.BotStatusId = card.BotStatusId;
  };
  for (const Ref<Batter>& card : team.Batters) {
    const bool isDesignated = card->BasicId == team.Deck->DefenderIds.Last()->BasicId;
    add(*card, isDesignated ? PositionType::DH : FactsOf(card->BasicId).position);
  }
  for (const Ref<Pitcher>& card : team.Pitchers) add(*card, FactsOf(card->BasicId).position);
  return roster;
}

}  // namespace LocalServer
