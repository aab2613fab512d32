/*
 * Builds a club's team in memory, with its cards and the deck that refers to them, and hands it to
 * ConfrontationTeamManager.
 */
#include "samples/team/ClubRoster.h"

#include "model/team/ConfrontationTeamManager.h"

void TakeSampleRoster() {
  constexpr const char* Members[] = {"", "Marigold", "Big Otter", "Pinecone", "Sundance"};
  const auto club = New<Zez::ConfrontationTeam>();
  club->Deck = New<Zez::ConfrontationDeck>();
  for (int place = 0; place < 9; ++place) {
    // The five entries repeat over nine places: places 0 and 5 take entry 0 and get owner 0, while
    // place 7 takes entry 2 and gets owner 7.
    const int member = place % static_cast<int>(std::size(Members));
    Zez::Batter card;
    card.BasicId = 100001 + place;
    card.Level = 5 + place;
    card.StarGrade = member;
    const int64_t owner = member == 0 ? 0 : place;
    club->Batters.Add(New<Zez::UserAndBatter>(owner, Zez::PositionType(place + 1), Zez::ClubPositionType(member),
                                              Members[member], 0, card));
    club->Deck->BatterIds.Add(New<Zez::SuidBasicIdLevel>(owner, card.BasicId, card.Level));
  }
  // A copy of the list, so that reordering the batters leaves the defenders as they are.
  club->Deck->DefenderIds = club->Deck->BatterIds.Clone();
  ConfrontationTeamManager::Init({.Team = club, .CurrentUniformId = 7});
}
