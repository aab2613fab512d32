#include "ui/team/BestLineUp.h"

#include "model/team/UserTeamData.h"

namespace {

using Cards = std::vector<Ref<UserPlayerData>>;

// Equals stay as they were.
template <class Key>
Cards HighestFirst(Cards cards, Key key) {
  std::ranges::stable_sort(cards, std::greater(), key);
  return cards;
}

// By the exact rating, as the team's is summed: otherwise that could fall by a rounding.
Cards Candidates(const UserTeamData& team, PlayerType type) {
  Cards cards = team.AllPlayers();
  std::erase_if(cards, [type](const auto& card) {
    return card->GetPlayerType() != type || !card->IsOwn() || card->IsDispatching();
  });
  return HighestFirst(std::move(cards), [](const auto& card) { return card->ExactOvr(); });
}

// The first who suits leaves the list; 0 if nobody does.
template <class Suits>
int Take(Cards& cards, Suits suits) {
  const auto found = std::ranges::find_if(cards, suits);
  if (found == cards.end()) return 0;
  const int basicId = (*found)->basicId;
  cards.erase(found);
  return basicId;
}

// Who gets on base leads off, the best hitter goes second, and the fast ones come last, before the top of the order.
std::array<int, 9> BattingOrderOf(Cards waiting) {
  std::array<int, 9> order{};
  auto seat = [&](auto key, std::initializer_list<int> places) {
    const Cards ranked = HighestFirst(waiting, key);
    for (auto next = ranked.begin(); const int place : places) {
      order[place - 1] = (*next)->basicId;
      std::erase(waiting, *next++);
    }
  };
  auto contactAnd = [](StatusType other) {
    return [other](const auto& card) { return card->GetStat(StatusType::Contact) + card->GetStat(other); };
  };
  seat(contactAnd(StatusType::Power), {2, 1, 3, 4});
  seat(contactAnd(StatusType::Agility), {9, 8, 7});
  seat([](const auto& card) { return card->OVR(); }, {5, 6});
  return order;
}

}  // namespace

std::optional<BatterLineUp> BestBatters(const UserTeamData& team) {
  Cards candidates = Candidates(team, PlayerType::Batter), picked;
  BatterLineUp best;
  for (int i = 0; i < std::ssize(best.defence); ++i) {
    const auto position = DefencePosition(i + 1);
    best.defence[i] = Take(candidates, [position](const auto& card) {
      return position == DefencePosition::DH || card->cardPosition == position;
    });
    if (best.defence[i] == 0) return {};
    picked.push_back(team.GetPlayerData(best.defence[i]));
  }
  best.order = BattingOrderOf(std::move(picked));
  return best;
}

std::optional<PitcherLineUp> BestPitchers(const UserTeamData& team) {
  Cards candidates = Candidates(team, PlayerType::Pitcher);
  // The next starter must be rested, and the one after half rested.
  auto isReady = [](const UserPitcherData& pitcher, int turn) {
    const int full = pitcher.GetBallCountMax();
    return pitcher.pitchAbleCount >= std::array{full, (full + 1) / 2, 0}.at(turn);
  };
  const UserDeckInfo& deck = *team.GetCurrentDeck();
  PitcherLineUp best;
  const int turns = std::ssize(best.start);
  for (int turn = 0; turn < turns; ++turn) {
    const int place = (deck.pitcherIndex + turn) % turns;
    auto take = [&](auto suits) {
      return Take(candidates, [&](const auto& card) {
        return card->positionType == PositionType::SP && suits(*card.template As<UserPitcherData>());
      });
    };
    int& starter = best.start[place];
    starter = take([&](const auto& pitcher) { return isReady(pitcher, turn); });
    // While nobody is, who stands there stays, unless he has moved up.
    if (starter == 0) starter = take([&](const auto& it) { return it.basicId == deck.pitcherOrderID[place]; });
    if (starter == 0) starter = take([](const auto&) { return true; });
  }
  for (int& place : best.relay) {
    place = Take(candidates, [](const auto& card) { return card->positionType == PositionType::RP; });
  }
  if (std::ranges::count(best.start, 0) + std::ranges::count(best.relay, 0) > 0) return {};
  return best;
}
