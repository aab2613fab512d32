/*
 * Builds the team that a club sends into its league week. The line-ups of the members and a
 * computer team are turned into offers, a LineUpDraft picks one offer for each place, and its Deck
 * goes into a ConfrontationTeam. During RosterBuild the team is drafted afresh at each request;
 * the first request after that phase freezes it in the club's LeagueRoster. A draft is used in a
 * fixed order: Keep for an earlier or wanted deck, then Complete or a check with IsComplete, then
 * Deck. ChooseLeagueLineUp builds on the ToldLineUp that TellLeagueTeam leaves with the account.
 */
#include "localserver/features/club/LeagueRoster.h"

#include <numeric>

#include "core/CommonDefine.h"
#include "engine/base/Records.h"
#include "localserver/battle/PublicProfile.h"
#include "localserver/features/club/ClubLeague.h"
#include "localserver/features/league/LeagueStanding.h"
#include "localserver/features/league/Standings.h"
#include "localserver/features/player/LineUp.h"
#include "localserver/features/player/Profile.h"
#include "localserver/rules/Cards.h"
#include "localserver/rules/ComputerTeam.h"
#include "localserver/rules/Content.h"
#include "tables/SysMessageType.h"
#include "tables/cards/CardTables.h"
#include "tables/cards/Rating.h"
#include "tables/economy/UniformTables.h"

namespace LocalServer {
namespace {

// The places of a line-up, in the order of a deck's lists.
constexpr PositionType LineUpPlaces[] = {PositionType::C,  PositionType::B1, PositionType::B3, PositionType::B2,
                                         PositionType::SS, PositionType::LF, PositionType::CF, PositionType::RF,
                                         PositionType::DH, PositionType::SP, PositionType::RP, PositionType::RP,
                                         PositionType::RP};
// Thirteen places: 0 to 8 bat, 9 is the starter, 10 to 12 are the relievers. The code below cuts
// the list at BattersOfTeam, so that must agree with the number of batting places above.
constexpr int LineUpSize = std::size(LineUpPlaces), BattersOfTeam = CommonDefine::BATTERODERMAX;

// The end is left out: PlacesFrom(10, 13) gives 10, 11 and 12.
std::vector<int> PlacesFrom(int first, int end) {
  std::vector<int> places(end - first);
  std::iota(places.begin(), places.end(), first);
  return places;
}

// What the card has from the table at its level, plus what its own Status adds.
float OwnRatingOf(const Batter& card) {
  return RatingOf(*Tables().batterTable.GetBatter(card.BasicId, card.Level)) + RatingOf(*card.Status);
}
float OwnRatingOf(const Pitcher& card) {
  return RatingOf(*Tables().pitcherTable.GetPitcher(card.BasicId, card.Level)) + RatingOf(*card.Status);
}

// The fielders of a team, its first starter and so many relievers. Each card is given its own owner.
template <class Owners>
void AddOffers(ConfrontationTeam& offers, const BattleTeam& team, int relievers, Owners nextOwner) {
  const auto add = [&](auto& offered, const auto& cards, int32_t id, PositionType position) {
    using Offer = std::decay_t<decltype(*offered[0])>;
    // The deck only names a card by its BasicId; the card itself is in the team's list. It has to
    // be there, since the result is dereferenced.
    const auto card = cards.Find([id](const auto& card) { return card->BasicId == id; });
    // Asked once for each card, in the order fielders, starter, relievers. OpponentsFor hands out
    // a different member each time and depends on this.
    const CardOwner owner = nextOwner();
    offered.Add(
        New<Offer>(owner.Suid, position, owner.ClubPositionType, owner.UserNickname, int(OwnRatingOf(*card)), *card));
  };
  // The index in DefenderIds is also the place, so a fielder is offered for the position he holds
  // in this line-up.
  for (int i = 0; i < BattersOfTeam; ++i) {
    add(offers.Batters, team.Batters, team.Deck->DefenderIds[i]->BasicId, LineUpPlaces[i]);
  }
  add(offers.Pitchers, team.Pitchers, team.Deck->StartingPitcherIds[0]->BasicId, PositionType::SP);
  for (int i = 0; i < relievers; ++i) {
    add(offers.Pitchers, team.Pitchers, team.Deck->RelayPitcherIds[i]->BasicId, PositionType::RP);
  }
  // A league game does not tire anybody for the club's.
  for (const Ref<UserAndPitcher>& pitcher : offers.Pitchers) pitcher->PitchingCount = StaminaOf(pitcher->BasicId);
}

CardOwner CardOwnerOf(Call& call, const ClubMate& mate) {
  return {.Suid = mate.Suid, .ClubPositionType = mate.Position, .UserNickname = FaceOf(call, mate.Suid).Nickname};
}

// Null for a member who has no account or no team yet; OffersIn then passes over them. Rivals are
// answered first, from their trophies, without a look at the accounts.
Ref<BattleTeam> TeamOfMate(Call& call, int64_t suid) {
  if (IsRival(suid)) return TeamOfRival(suid, RungOfRivals(ClassReachedWith(RivalOf(suid).trophies)));
  const Ref<Account> account = call.server.accounts.BySuid(suid);
  return account && account->Kept<Profile>()->HasTeam() ? LinedUpTeamOf(*account) : nullptr;
}

Ref<ConfrontationTeam> OffersIn(Call& call, const Club& club) {
  const auto offers = New<ConfrontationTeam>();
  for (const Ref<ClubMate>& mate : club.Mates) {
    const auto team = TeamOfMate(call, mate->Suid);
    // One reliever each, so a member brings eleven cards: nine batters, a starter and a reliever.
    if (team) AddOffers(*offers, *team, 1, [owner = CardOwnerOf(call, *mate)] { return owner; });
  }
  const int rating = RatingOfRung(Content<ClubLeagueRules>().StandInsRung);
  AddOffers(*offers, *ComputerTeam(rating, Dice::For("StandIns", club.Seq)), CommonDefine::RELAYPITMAX,
            [] { return CardOwner(); });
  return offers;
}

// Fills the places of a line-up by the rules: every card plays where it is offered, each member has one, and no player
// stands there twice. Whoever is a person bats, and before the rivals.
class LineUpDraft {
 public:
  explicit LineUpDraft(const ConfrontationTeam& team) {
    const auto list = [&](const auto& cards) {
      for (const auto& card : cards) {
        offers.push_back({card->Suid, card->BasicId, card->Level, card->Ovr, card->PositionType});
      }
    };
    list(team.Batters);
    list(team.Pitchers);
    // The greatest tuple comes first: people before the others, among people the positions up to
    // DH before the rest, then the rating. So a person's batter of 60 is considered before a
    // person's pitcher of 90, and both before a rival's 95. Equals stay in the order of the club's
    // members.
    std::ranges::stable_sort(offers, std::greater(), [](const Offer& offer) {
      return std::tuple(offer.IsOfAPerson(), offer.IsOfAPerson() && offer.position <= PositionType::DH, offer.rating);
    });
  }

  // Of an earlier line-up, those who may still play there.
  void Keep(const ConfrontationDeck& deck) {
    // Strung together, the three lists follow LineUpPlaces, so the entry at an index belongs to
    // the place of that index.
    std::vector<Ref<SuidBasicIdLevel>> entries;
    for (const auto& list : {deck.DefenderIds, deck.StartingPitcherIds, deck.RelayPitcherIds}) {
      entries.insert(entries.end(), list.begin(), list.end());
    }
    // A deck of another shape is ignored as a whole. The draft then has no order either, and
    // IsComplete is false.
    if (entries.size() != LineUpSize || deck.DefenderIds.Count() != BattersOfTeam ||
        deck.StartingPitcherIds.Count() != 1) {
      return;
    }
    for (int place = 0; place < LineUpSize; ++place) {
      const auto isHe = [&](const Offer& offer) {
        // The level is not compared: a card that has risen since is still the same, and Deck()
        // writes its present level. An entry without a matching offer, say of someone who left the
        // club, leaves its place empty.
        return entries[place] && offer.suid == entries[place]->Suid && offer.basicId == entries[place]->BasicId;
      };
      for (const Offer& offer : offers) {
        if (isHe(offer) && MayStand(offer, place)) chosen[place] = &offer;
      }
    }
    KeepOrder(deck);
  }

  bool IsComplete() const {
    // A batting order that KeepOrder threw away also makes the line-up incomplete, even with all
    // the places filled.
    return !order.empty() && std::ranges::none_of(chosen, [](const Offer* offer) { return !offer; });
  }

  bool Has(int64_t suid) const {
    return std::ranges::any_of(chosen, [=](const Offer* offer) { return offer && offer->suid == suid; });
  }

  // Who has no place, and was not left out on purpose, takes a stand-in's.
  void Complete(const List<int64_t>& leftOut = {}) {
    // Asked before the next loop empties places, which would change the answer.
    const bool isComplete = IsComplete();
    for (const Offer*& kept : chosen) {
      if (!isComplete && kept && IsStandInElsewhere(*kept)) kept = nullptr;
    }
    for (const Offer& offer : offers) {
      if (offer.suid != 0 && !IsStandInElsewhere(offer)) Place(offer, !leftOut.Contains(offer.suid));
    }
    for (const Offer& offer : offers) {
      if (offer.suid == 0) Place(offer);
    }
    if (!order.empty()) return;
    order = PlacesFrom(0, BattersOfTeam);
    std::ranges::stable_sort(order, std::greater(),
                             [&](int place) { return std::pair(chosen[place]->IsOfAPerson(), chosen[place]->rating); });
  }

  // Needs a card in each place and an order, so Complete must have run or IsComplete must have
  // said yes.
  Ref<ConfrontationDeck> Deck() const {
    const auto entries = [&](const std::vector<int>& places) {
      List<Ref<SuidBasicIdLevel>> listed;
      for (const int place : places) {
        const Offer& offer = *chosen[place];
        listed.Add(New<SuidBasicIdLevel>(offer.suid, offer.basicId, offer.level));
      }
      return listed;
    };
    // The best batter, and of equals the one with the lower place: with 80 at places 2 and 5, (80,
    // -2) is greater than (80, -5).
    const auto captain =
        std::ranges::max(order, {}, [&](int place) { return std::pair(chosen[place]->rating, -place); });
    return New<ConfrontationDeck>(
        ConfrontationDeck{.BatterIds = entries(order),
                          .DefenderIds = entries(PlacesFrom(0, BattersOfTeam)),
                          .StartingPitcherIds = entries(PlacesFrom(BattersOfTeam, BattersOfTeam + 1)),
                          .RelayPitcherIds = entries(PlacesFrom(BattersOfTeam + 1, LineUpSize)),
                          .CaptainBasicId = entries({captain})[0]});
  }

 private:
  struct Offer {
    bool IsOfAPerson() const { return suid != 0 && !IsRival(suid); }

    int64_t suid;
    int32_t basicId, level, rating;
    PositionType position;
  };

  bool MayStand(const Offer& offer, int place) const {
    return offer.position == LineUpPlaces[place] && std::ranges::none_of(chosen, [&](const Offer* other) {
             return other && other != chosen[place] &&
                    (other->basicId == offer.basicId || (offer.suid != 0 && other->suid == offer.suid));
           });
  }

  // If he took another's place, there might be nobody left for that one.
  bool IsStandInElsewhere(const Offer& offer) const {
    return std::ranges::any_of(offers, [&](const Offer& other) {
      return other.suid == 0 && other.basicId == offer.basicId && other.position != offer.position;
    });
  }

  void Place(const Offer& offer, bool mayReplace = false) {
    // The loop goes on after a success, but nobody gets two places: once a reliever has place 10,
    // MayStand finds his BasicId there and refuses him 11 and 12.
    for (int place = 0; place < LineUpSize; ++place) {
      const bool isFree = !chosen[place] || (mayReplace && chosen[place]->suid == 0);
      if (isFree && MayStand(offer, place)) chosen[place] = &offer;
    }
  }

  void KeepOrder(const ConfrontationDeck& deck) {
    for (const Ref<SuidBasicIdLevel>& batter : deck.BatterIds) {
      // The batter's index among the fielders is his place; -1 if he is not one of them.
      order.push_back(deck.DefenderIds.IndexWhere([&](const Ref<SuidBasicIdLevel>& fielder) {
        return batter && fielder && fielder->Suid == batter->Suid && fielder->BasicId == batter->BasicId;
      }));
    }
    // One test for all that can be wrong: a -1, a place named twice, or too few or too many
    // batters.
    if (!std::ranges::is_permutation(order, PlacesFrom(0, BattersOfTeam))) order.clear();
  }

  std::vector<Offer> offers;  // In the order in which they are considered.
  // Null is a free place. The pointers lead into offers, so that vector must not change after the
  // constructor, and a copied draft would still point into the first one.
  std::array<const Offer*, LineUpSize> chosen{};
  std::vector<int> order;  // The places of the batters, as they come to bat.
};

// With its line-up alone.
ConfrontationTeam OnTheField(const ConfrontationTeam& team) {
  const auto plays = [](const auto&... lists) {
    return [=](const auto& card) {
      const auto isHe = [&](const auto& entry) { return entry->Suid == card->Suid && entry->BasicId == card->BasicId; };
      return ((lists.IndexWhere(isHe) >= 0) || ...);
    };
  };
  const ConfrontationDeck& deck = *team.Deck;
  return Clone(
      ConfrontationTeam{.Deck = team.Deck,
                        .Batters = team.Batters.FindAll(plays(deck.BatterIds)),
                        .Pitchers = team.Pitchers.FindAll(plays(deck.StartingPitcherIds, deck.RelayPitcherIds))});
}

int32_t UniformOfItsOwn(Call& call, const Club& club) {
  const int64_t master = club.Master()->Suid;
  // A rival has no account to ask, and counts as wearing none. The club's dice then pick one.
  const int32_t worn = IsRival(master) ? 0 : call.server.accounts.BySuid(master)->Kept<Profile>()->UniformId;
  return worn ? worn : Dice::For("ClubUniform", club.Seq).Pick(Tables().uniformTable.All())->UniformBasicId;
}

}  // namespace

Ref<LeagueRoster> LeagueRosterOf(Call& call, const Club& club) {
  const auto roster = call.server.archive->Part<LeagueRoster>(Club::KeptAs, club.Seq);
  // Settled at the first request and kept, so the master's later changes of uniform do not reach
  // the club.
  if (!roster->UniformId) roster->UniformId = UniformOfItsOwn(call, club);
  return roster;
}

Ref<ConfrontationTeam> LeagueTeamOf(Call& call, Club& club) {
  const auto roster = LeagueRosterOf(call, club);
  const LeagueWeek week = LeagueWeek::Of(call);
  if (roster->LockedIn == week.Number()) return roster->Team;

  const auto offers = OffersIn(call, club);
  LineUpDraft draft(*offers);
  // An editor's name also tells that there is a Team with a Deck to start from. It outlasts the
  // week, so a chosen line-up is the start of the next one too.
  if (!roster->LastEditor.empty()) draft.Keep(*roster->Team->Deck);
  draft.Complete(roster->LeftOut);
  offers->Deck = draft.Deck();
  // Nothing is stored yet, so the next request drafts again with the cards as they are then.
  if (week.PhaseAt(call.now).state == ConfrontationState::RosterBuild) return offers;
  // From here on this week's requests return early above, so the news is told once.
  roster->LockedIn = week.Number();
  club.Tell(SysMessageType::Club_NewsType17, {}, call.now);
  return roster->Team = New<ConfrontationTeam>(OnTheField(*offers));
}

Ref<ConfrontationTeam> TellLeagueTeam(Call& call, Club& club) {
  const auto team = LeagueTeamOf(call, club);
  const auto told = call.account->Kept<ToldLineUp>();
  *told = {.Deck = team->Deck};
  // The assignment above has emptied Mates, so the list holds just the members of this moment.
  for (const Ref<ClubMate>& mate : club.Mates) told->Mates.Add(mate->Suid);
  return team;
}

bool ChooseLeagueLineUp(Call& call, Club& club, const Ref<ConfrontationDeck>& wanted) {
  const auto told = call.account->Kept<ToldLineUp>();
  if (told->Deck && Same(*wanted, *told->Deck)) return true;
  // The draft copies what it needs from the offers, which are gone after this line.
  LineUpDraft draft(*OffersIn(call, club));
  draft.Keep(*wanted);
  // Complete is not called here: a wanted line-up with any entry that does not fit is refused and
  // not mended.
  if (!draft.IsComplete()) return false;
  told->Deck = wanted;
  const auto roster = LeagueRosterOf(call, club);
  // The Deck alone is enough: LeagueTeamOf gathers the cards anew and passes this to Keep.
  roster->Team = New<ConfrontationTeam>(ConfrontationTeam{.Deck = draft.Deck()});
  roster->LeftOut = told->Mates.FindAll([&](int64_t suid) { return !draft.Has(suid); });
  roster->LastEditor = FaceOf(call, call.account->Suid).Nickname;
  club.Tell(SysMessageType::Club_NewsType16, {roster->LastEditor}, call.now);
  return true;
}

Ref<ConfrontationTeam> OpponentsFor(Call& call, const ConfrontationTeam& team, const Club& club) {
  constexpr int Spread = 4;
  int sum = 0;
  for (const Ref<UserAndBatter>& card : team.Batters) sum += card->Ovr;
  Dice dice = Dice::For("LeagueOpponents", club.Seq, LeagueWeek::Of(call).Number());
  // The average of the batters in whole numbers, moved by the dice within the spread: nine batters
  // with a sum of 640 give 71 before that. The list must not be empty, as its count divides.
  const int rating = sum / team.Batters.Count() + dice.Between(-Spread, Spread);
  const auto opponents = New<ConfrontationTeam>();
  int next = 0;
  // Each card goes to the next member, and to Suid 0 when they run out. With ten members the nine
  // batters and the starter have owners, and the relievers have none.
  AddOffers(*opponents, *ComputerTeam(rating, std::move(dice)), CommonDefine::RELAYPITMAX,
            [&] { return next < club.Mates.Count() ? CardOwnerOf(call, *club.Mates[next++]) : CardOwner(); });
  LineUpDraft draft(*opponents);
  draft.Complete();
  opponents->Deck = draft.Deck();
  return opponents;
}

}  // namespace LocalServer
