/*
 * Keeps the club's team for the league and answers questions about it. Init stores the record, and
 * the deck functions read or edit that same record, so Init has to come first. An entry of the
 * deck names a card by owner and basic id; the card itself is looked up among the offered Batters
 * and Pitchers. For an edit, MakeBatterIds or MakePitcherIds fills basicIds, which ChcekBasicId
 * then reads, and ChangePlayer or BatterLineUpChange alters the deck.
 */
#include "model/team/ConfrontationTeamManager.h"

#include "model/team/UserTeamData.h"

namespace ConfrontationTeamManager {
namespace {

using Entries = List<Ref<Zez::SuidBasicIdLevel>>;

PerApp<Ref<UserTeamData>> userTeam;

// By reference, so that an edit reaches the team's own record. It needs a team from Init.
Zez::ConfrontationDeck& KeptDeck() { return *(*team)->Deck; }

// For a deck's entries and for the offered cards alike.
auto Is(int64_t suid, int basicId) {
  // Both parts must match, since two members can offer cards with the same basic id.
  return [=](const auto& card) { return card->Suid == suid && card->BasicId == basicId; };
}

// Takes the result of IndexWhere: -1 becomes None, index 0 becomes position 1, and index 8 becomes
// position 9.
PositionType FielderAt(int index) { return index < 0 ? PositionType::None : PositionType(index + 1); }

}  // namespace

void Init(const Zez::ConfrontationInfo& info) {
  *team = info.Team;
  SetCurrentUniform(info.CurrentUniformId);
}

void SetCurrentUniform(int uniformID) {
  *currentUniformId = uniformID;
  UserTeam()->SetUniform(uniformID);
}

// Made on first use and then kept, so cards that point to it see a later change of uniform.
Ref<UserTeamData> UserTeam() { return *userTeam ? *userTeam : *userTeam = New<UserTeamData>(); }

Ref<Zez::UserAndBatter> GetBatter(const Zez::SuidBasicIdLevel& entry, const Zez::ConfrontationTeam& of) {
  return of.Batters.Find(Is(entry.Suid, entry.BasicId));
}

// Positions count from 1 and the list from 0, so None must not be passed: it would ask for index
// -1.
Ref<Zez::UserAndBatter> GetBatter(PositionType position, const Zez::ConfrontationTeam& of) {
  return GetBatter(*of.Deck->DefenderIds[+position - 1], of);
}

Ref<Zez::UserAndBatter> GetBatter(int battingOrder, const Zez::ConfrontationTeam& of) {
  return GetBatter(*of.Deck->BatterIds[battingOrder], of);
}

Ref<Zez::UserAndPitcher> GetPitcher(const Zez::SuidBasicIdLevel& entry, const Zez::ConfrontationTeam& of) {
  return of.Pitchers.Find(Is(entry.Suid, entry.BasicId));
}

// The first of the list, whatever the deck's CurrentPitcherIndex says.
Ref<Zez::UserAndPitcher> GetSP(const Zez::ConfrontationTeam& of) {
  return GetPitcher(*of.Deck->StartingPitcherIds[0], of);
}

Ref<Zez::UserAndPitcher> GetRP(int index, const Zez::ConfrontationTeam& of) {
  return GetPitcher(*of.Deck->RelayPitcherIds[index], of);
}

// The batters, the first starter and the relievers are dereferenced unchecked, so their entries
// must name offered cards. A later starter who is not on offer is skipped, which is why those come
// last: the places before them stay fixed for GetAllTeamOvr.
std::vector<Ref<UserPlayerData>> LineUpOf(const Zez::ConfrontationTeam& of) {
  std::vector<Ref<UserPlayerData>> cards;
  for (int i = 0; i < CommonDefine::BATTERODERMAX; ++i) cards.push_back(New<UserBatterData>(*GetBatter(i, of)));
  cards.push_back(New<UserPitcherData>(*GetSP(of)));
  for (int i = 0; i < CommonDefine::RELAYPITMAX; ++i) cards.push_back(New<UserPitcherData>(*GetRP(i, of)));
  const Entries& starters = of.Deck->StartingPitcherIds;
  for (int i = 1; i < starters.Count(); ++i) {
    if (const auto starter = GetPitcher(*starters[i], of)) cards.push_back(New<UserPitcherData>(*starter));
  }
  return cards;
}

// DefenderIds is not searched: the fielders are the batters too, and ChangePlayer replaces a
// player in both lists.
bool IsEquippedPlayer(int64_t suid, int basicID) {
  const Zez::ConfrontationDeck& deck = KeptDeck();
  return std::ranges::any_of(std::array{deck.BatterIds, deck.StartingPitcherIds, deck.RelayPitcherIds},
                             [&](const Entries& places) { return places.IndexWhere(Is(suid, basicID)) >= 0; });
}

int GetNumber(const Zez::UserAndBatter& batter) {
  return KeptDeck().BatterIds.IndexWhere(Is(batter.Suid, batter.BasicId)) + 1;
}

PositionType GetDefencePosition(const UserPlayerData& player) {
  return FielderAt(KeptDeck().DefenderIds.IndexWhere(Is(player.suid, player.basicId)));
}

// Owner 0 is left out at once, because default players belong to no member. The fielders are asked
// first, then the starters, then the relievers, and the first hit decides.
PositionType GetAlreadyCaution(int64_t suid) {
  if (suid == 0) return PositionType::None;
  auto isTheirs = [suid](const Ref<Zez::SuidBasicIdLevel>& entry) { return entry->Suid == suid; };
  if (const int index = KeptDeck().DefenderIds.IndexWhere(isTheirs); index >= 0) return FielderAt(index);
  if (KeptDeck().StartingPitcherIds.Find(isTheirs)) return PositionType::SP;
  return KeptDeck().RelayPitcherIds.Find(isTheirs) ? PositionType::RP : PositionType::None;
}

// Looks before it reads, and treats 0 as no player even if an empty place has put that id into
// basicIds.
PositionType ChcekBasicId(int basicId) {
  return basicId != 0 && basicIds->Contains(basicId) ? (*basicIds)[basicId] : PositionType::None;
}

// A batter gives way only to one who is offered for the same position.
std::vector<Ref<UserPlayerData>> GetChangeAblePlayers(const UserPlayerData& player) {
  std::vector<Ref<UserPlayerData>> cards;
  if (player.IsPitcher()) {
    // The cards are built before they are filtered, because the comparison needs the positionType
    // of the finished card.
    for (const auto& offered : (*team)->Pitchers) cards.push_back(New<UserPitcherData>(*offered));
    std::erase_if(cards, [&](const auto& card) { return card->positionType != player.positionType; });
  } else {
    const PositionType position = GetDefencePosition(player);
    for (const auto& offered : (*team)->Batters) {
      if (+offered->PositionType == +position) cards.push_back(New<UserBatterData>(*offered));
    }
  }
  // Owner and basic id are compared together, so another member's card of the same player stays in
  // the choice unless that very card is in the line-up.
  std::erase_if(cards, [&](const Ref<UserPlayerData>& card) {
    return (card->suid == player.suid && card->basicId == player.basicId) ||
           IsEquippedPlayer(card->suid, card->basicId);
  });
  return cards;
}

int GetAllTeamOvr() {
  std::vector<Ref<UserPlayerData>> cards = LineUpOf(**team);
  // This relies on the order that LineUpOf gives: batters, first starter, relievers. What is cut
  // off is the rest of the rotation.
  cards.resize(CommonDefine::BATTERODERMAX + 1 + CommonDefine::RELAYPITMAX);  // Of the starters only the first counts.
  float batters = 0, pitchers = 0;
  for (const Ref<UserPlayerData>& card : cards) (card->IsPitcher() ? pitchers : batters) += card->ExactOvr();
  // The mean is truncated once, at the end: 71.9 gives 71.
  return Trunc((batters + pitchers) / float(cards.size()));
}

// The fielder at the given position is left out, so that the one who is to be replaced does not
// count as a duplicate of the newcomer.
void MakeBatterIds(PositionType defence) {
  basicIds->Clear();
  const Entries fielders = KeptDeck().DefenderIds;
  for (int i = 0; i < fielders.Count(); ++i) {
    if (FielderAt(i) != defence) basicIds->Set(fielders[i]->BasicId, FielderAt(i));
  }
}

// Works like MakeBatterIds, but by place in the bullpen. An index that fits no reliever, such as
// -1, leaves nobody out.
void MakePitcherIds(int index) {
  basicIds->Clear();
  const Entries relievers = KeptDeck().RelayPitcherIds;
  for (int i = 0; i < relievers.Count(); ++i) {
    if (i != index) basicIds->Set(relievers[i]->BasicId, PositionType::RP);
  }
}

void ChangePlayer(const UserPlayerData& old, const UserPlayerData& replacement) {
  const Zez::ConfrontationDeck& deck = KeptDeck();
  // A batter stands in two lists, as fielder and in the batting order, and both must change. These
  // are copies of the list handles that share their elements with the deck, so the assignment
  // below reaches it.
  for (const Entries& places : {deck.DefenderIds, deck.BatterIds, deck.StartingPitcherIds, deck.RelayPitcherIds}) {
    const int index = places.IndexWhere(Is(old.suid, old.basicId));
    if (index >= 0)
      places[index] = New<Zez::SuidBasicIdLevel>(replacement.suid, replacement.basicId, replacement.level);
  }
}

// With orders that begin 2, 0, 1, the old third batter bats first, the old first second and the
// old second third. Each old place must be named once. The new order is built apart, because
// writing in place would overwrite entries still to be read.
void BatterLineUpChange(std::span<const int> orders) {
  Entries& batters = KeptDeck().BatterIds;
  if (orders.size() != batters.size()) Fail("A batting order needs a place for every batter");
  Entries reordered;
  for (int old : orders) reordered.Add(batters[old]);
  batters = reordered;
}

}  // namespace ConfrontationTeamManager
