/*
 * Turns world league records into teams that can be shown and rated, with the account's dispatched
 * cards laid over them. A team's deck is built from its record alone; after a card is sent, the
 * deck is rebuilt that way and the chosen cards are laid on again in order, so no earlier trade
 * lingers. WorldLeagueData works out the league's state when asked, from the remaining time and
 * the account's best class, and writes it back into the record.
 */
#include "model/team/WorldLeagueData.h"

#include "model/account/UserData.h"
#include "model/team/BotLineUp.h"
#include "tables/TableManager.h"
#include "tables/modes/WorldLeagueTables.h"

Ref<WorldLeagueTeamData> WorldLeagueTeamData::Of(const Ref<Zez::WorldLeagueTeam>& team) {
  const auto made = New<WorldLeagueTeamData>();
  made->info = team;
  made->ResetData();
  return made;
}

void WorldLeagueTeamData::ResetData() {
  dispatchPlayers.Clear();
  SetDeck();
  // InsertDispatchPlayer rebuilds the deck but leaves this figure alone, so it stays the baseline
  // for comparison.
  defaultOvr = GetOvr(0);
}

void WorldLeagueTeamData::SetDeck() {
  ClearTeam();
  BotLineUp lineUp(*this);
  for (const auto& player : info->AllPlayers) {
    lineUp.Add({player->BasicId, player->Level, player->PositionType, player->BotStatusId});
  }
  for (const Ref<UserPlayerData>& card : AllPlayers()) card->count = 1;
  for (const auto& [basicId, pitcher] : pitchers) pitcher->pitchAbleCount = 0;
  // The base class is named because this class's own GetMainChar returns bestPlayer, the very
  // field being set. As SetDeck runs before dispatched cards are laid on, the choice comes from
  // the team's own players.
  bestPlayer = UserTeamData::GetMainChar()->Clone();
}

void WorldLeagueTeamData::InsertDispatchPlayer(const UserPlayerData& card, PositionType position) {
  // A replacement keeps its predecessor's place in the order.
  auto chosen = Map<int, PositionType>::Empty();
  for (const auto& [basicId, place] : dispatchPlayers) chosen.Set(place == position ? card.basicId : basicId, place);
  // Needed when a card changes its position. With {7: P, 9: Q}, sending 9 to P makes the loop
  // write 9 as P and then as Q again; this puts P back and leaves {9: P}.
  chosen.Set(card.basicId, position);
  dispatchPlayers = chosen;
  SetDeck();
  for (const auto& [basicId, place] : dispatchPlayers) SetDispatchPlayer(basicId, place);
}

// The copy goes on wearing the account's uniform, and the one whom it replaces stays among the cards.
void WorldLeagueTeamData::SetDispatchPlayer(int basicId, PositionType position) {
  const Ref<UserPlayerData> copy = UserData::Instance()->team->GetPlayerData(basicId)->Clone();
  UserDeckInfo& deck = *GetCurrentDeck();
  if (copy->IsPitcher()) {
    // One whom the team has already stays where he is.
    if (!pitchers.Contains(basicId))
      (position == PositionType::SP ? deck.pitcherOrderID : deck.pitcherRelayID)[0] = basicId;
    return pitchers.Set(basicId, copy.As<UserPitcherData>());
  }
  // Read before the trades, because the second one overwrites this very slot.
  const int replaced = deck.defencePos.at(+position);
  // The team may have that very player already, elsewhere: then the two trade places.
  auto trade = [=](int& id) { id = id == replaced ? basicId : id == basicId ? replaced : id; };
  // With an order of 4, 8, 15, replacing 8 by 15 gives 4, 15, 8. Had 15 not been in the team, it
  // would simply take the place of 8.
  std::ranges::for_each(deck.battingOrder, trade);
  std::ranges::for_each(std::span(deck.defencePos).subspan(1), trade);
  batters.Set(basicId, copy.As<UserBatterData>());
}

WorldLeagueData::WorldLeagueData(const Ref<Zez::WorldLeagueInfo>& record)
    : info(record), remainTime(New<RemainTime>(record->RewardRemainTime)) {}

Zez::WorldLeagueState WorldLeagueData::State() {
  using enum Zez::WorldLeagueState;
  if (info->State == Dispatching && remainTime->NoTime()) info->State = Rewardable;
  if (info->State == Locked &&
      UserData::Instance()->BestClassId >= Tables().worldLeagueBasicTable.Get(info->BasicId)->OpenClassId) {
    info->State = Ready;
  }
  return info->State;
}

bool WorldLeagueData::Holds(int basicId) {
  const Zez::WorldLeagueState state = State();
  // A finished season still holds its cards until the record leaves Rewardable.
  const bool isAway = state == Zez::WorldLeagueState::Dispatching || state == Zez::WorldLeagueState::Rewardable;
  return isAway && info->DispatchPlayers.Contains(basicId);
}

void WorldLeagueData::SetWorldLeagueDetailData(const List<Ref<Zez::WorldLeagueTeam>>& records) {
  // Teams made earlier go, together with the cards laid on them.
  teams.clear();
  for (const auto& record : records) teams.push_back(WorldLeagueTeamData::Of(record));
}
