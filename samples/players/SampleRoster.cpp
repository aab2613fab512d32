/*
 * Builds a whole club team from the card tables and hands it to ConfrontationTeamManager.
 * RosterMaker goes through the batters' positions, then the starters and the relievers; a running
 * counter gives each card its owner, and the cards that play are entered in the deck too. The team
 * refers to the same deck object that the maker fills, so later entries reach it. UserData must be
 * loaded beforehand, because one card takes the player's own id.
 */
#include "samples/players/SampleRoster.h"

#include "model/account/UserData.h"
#include "model/team/ConfrontationTeamManager.h"
#include "samples/cards/SampleCard.h"
#include "tables/TableManager.h"
#include "tables/cards/CardTables.h"

namespace {

constexpr const char* Members[] = {"River Otters", "Moonlight", "Nacho", "Sunday Nine", "Biscuit", "Lefty Lou"};
// Owners are numbered as cards are made. With four batters for each position, 0 to 3 fall to the
// first, 4 to 7 to the second, and 8 opens the third. Changing the number offered moves this card.
constexpr int OwnCard = 8;  // It plays.

class RosterMaker {
 public:
  Zez::ConfrontationTeam Make() {
    for (int position = +PositionType::C; position <= +PositionType::DH; ++position)
      OfferBatters(PositionType(position));
    OfferPitchers(PositionType::SP, 1, deck->StartingPitcherIds);
    OfferPitchers(PositionType::RP, 3, deck->RelayPitcherIds);
    // Cloned only after the loop has filled DefenderIds, so the batting order begins as the order
    // of positions, in a list of its own.
    deck->BatterIds = deck->DefenderIds.Clone();
    return team;
  }

 private:
  // The first plays, and the next three could take the place.
  void OfferBatters(PositionType position) {
    // DH draws on the rows of left fielders, but Offer still marks the card as DH.
    const auto wanted = position == PositionType::DH ? PositionType::LF : position;
    int offered = 0;
    for (const auto& row : Tables().batterBasicTable.All()) {
      // Only rows of the wanted position raise the count, as the first test cuts the second short.
      if (PositionType(row->DefencePosition) != wanted || ++offered > 4) continue;
      const auto card = New<Zez::UserAndBatter>();
      card->Status = New<Zez::BatterStatus>();
      Offer(*card, row->BatterBasicId, position);
      team.Batters.Add(card);
      if (offered == 1) deck->DefenderIds.Add(EntryOf(*card));
    }
  }

  void OfferPitchers(PositionType position, int places, List<Ref<Zez::SuidBasicIdLevel>>& staff) {
    for (const auto& row : Tables().pitcherBasicTable.All()) {
      if (PositionType(row->PositionType) != position) continue;
      const auto card = New<Zez::UserAndPitcher>();
      card->Status = New<Zez::PitcherStatus>();
      Offer(*card, row->PitcherBasicId, position);
      team.Pitchers.Add(card);
      // Every pitcher of the kind is offered to the team, but only the first few enter the deck.
      if (staff.Count() < places) staff.Add(EntryOf(*card));
    }
  }

  template <class Card>
  void Offer(Card& card, int basicId, PositionType position) {
    const auto likeIt = SampleCard(basicId);
    card.BasicId = basicId;
    card.Level = 8;
    card.StarGrade = 2;
    card.UniqueSkillId = likeIt->uniqueSkillID;
    card.IsUniqueSkillActived = true;
    card.PositionType = Zez::PositionType(+position);
    const int owner = nextOwner++;
    card.Suid = owner == OwnCard ? UserData::Instance()->Suid : owner;
    // Owner 8 gets 8 % 6 = 2, which is "Nacho".
    card.UserNickname = Members[owner % std::size(Members)];
    card.ClubPositionType = Zez::ClubPositionType(1 + owner % 4);
  }

  static Ref<Zez::SuidBasicIdLevel> EntryOf(const auto& card) {
    return New<Zez::SuidBasicIdLevel>(card.Suid, card.BasicId, card.Level);
  }

  // Must stay above team, whose initializer reads it.
  Ref<Zez::ConfrontationDeck> deck = New<Zez::ConfrontationDeck>();
  Zez::ConfrontationTeam team{.Deck = deck};
  int nextOwner = 0;
};

}  // namespace

void SampleRoster() {
  Zez::ConfrontationInfo info;
  info.Team = New<Zez::ConfrontationTeam>(RosterMaker().Make());
  info.CurrentUniformId = 4;
  ConfrontationTeamManager::Init(info);
}
