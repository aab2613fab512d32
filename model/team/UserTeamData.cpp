/*
 * Holds a team's cards in two maps, one for batters and one for pitchers, and resolves the ids in
 * its line-ups to those cards. Questions about the current line-up go through GetCurrentDeck,
 * which must find a deck numbered currentDeck, since its result is used unchecked. Ratings add up
 * the exact values of a line-up's cards and divide by the number of places. Copying clears the
 * team first and then adds cloned cards through Add, which ties them to their new team.
 */
#include "model/team/UserTeamData.h"

#include "tables/TableManager.h"
#include "tables/economy/UniformTables.h"

namespace {

// Floats, so that the means are not cut by a whole-number division before Trunc.
constexpr float BatterPlaces = CommonDefine::BATTERODERMAX;
constexpr float PitcherPlaces = CommonDefine::STARTPITMAX + CommonDefine::RELAYPITMAX;

}  // namespace

// The two maps are separate, so a card replaces one of the same id only if both are batters or
// both are pitchers.
void UserTeamData::Add(const Ref<UserPlayerData>& card) {
  card->currentTeam = Self(this);
  if (card->IsPitcher()) {
    pitchers.Set(card->basicId, card.As<UserPitcherData>());
  } else {
    batters.Set(card->basicId, card.As<UserBatterData>());
  }
}

// Where a batter and a pitcher share the id, the batter is given; PlayersOf finds both.
Ref<UserPlayerData> UserTeamData::GetPlayerData(int basicID) const {
  if (Ref<UserBatterData> batter = batters.Find(basicID)) return batter;
  return pitchers.Find(basicID);
}

std::vector<Ref<UserPlayerData>> UserTeamData::PlayersOf(int basicID) const {
  std::vector<Ref<UserPlayerData>> players;
  if (const Ref<UserBatterData> batter = batters.Find(basicID)) players.push_back(batter);
  if (const Ref<UserPitcherData> pitcher = pitchers.Find(basicID)) players.push_back(pitcher);
  return players;
}

std::vector<Ref<UserPlayerData>> UserTeamData::AllPlayers() const {
  std::vector<Ref<UserPlayerData>> all;
  for (const auto& [basicId, card] : batters) all.push_back(card);
  for (const auto& [basicId, card] : pitchers) all.push_back(card);
  return all;
}

int UserTeamData::AllMyPlayerCardCnt() const {
  return static_cast<int>(std::ranges::count_if(AllPlayers(), &UserPlayerData::IsOwn));
}

// Line-ups.

Ref<UserDeckInfo> UserTeamData::GetDeck(int number) const {
  // Searched by the deck's own number, which need not be its index in the list.
  const auto found = std::ranges::find(decks, number, &UserDeckInfo::number);
  return found == decks.end() ? nullptr : *found;
}

Ref<UserPlayerData> UserTeamData::GetHitterFromDefence(int deckNumber, DefencePosition position) const {
  // GetCurrentPitcher is virtual: in a match this gives the pitcher on the mound, not the deck's
  // starter.
  if (position == DefencePosition::P) return GetCurrentPitcher();
  return batters.Find(GetDeck(deckNumber)->GetHitterIDFromDefence(position));
}

Ref<UserBatterData> UserTeamData::GetHitterData(int battingOrder) const {
  return batters.Find(GetCurrentDeck()->battingOrder.at(battingOrder));
}

Ref<UserPitcherData> UserTeamData::GetCurrentStartPitcher() const {
  return pitchers.Find(GetCurrentDeck()->GetStartingPitcherBasicID());
}

Ref<UserPitcherData> UserTeamData::CurrentStartPitcherFromOrder(int order) const {
  return pitchers.Find(GetCurrentDeck()->pitcherOrderID.at(order));
}

Ref<UserPitcherData> UserTeamData::CurrentRelayPitcherFromOrder(int order) const {
  return pitchers.Find(GetCurrentDeck()->pitcherRelayID.at(order));
}

DefencePosition UserTeamData::CurrentDefencePosFromBatOrder(int battingOrder) const {
  const Ref<UserDeckInfo> deck = GetCurrentDeck();
  const DefencePosition position = deck->GetDefenceFromHitterID(deck->battingOrder.at(battingOrder));
  // A batter with no cell in the field is reported as P, so the caller never receives NONE.
  return position == DefencePosition::NONE ? DefencePosition::P : position;
}

int UserTeamData::CurrentBatOrderFromDefencePos(DefencePosition position) const {
  const Ref<UserDeckInfo> deck = GetCurrentDeck();
  // An absent batter's -1 becomes 0, which is also the answer for the first in the order.
  return std::max(deck->GetHitterOrderFromID(deck->GetHitterIDFromDefence(position)), 0);
}

// Ratings.

float UserTeamData::SumOfOvr(std::span<const int> basicIds) const {
  float sum = 0;
  for (int basicId : basicIds) {
    if (const Ref<UserPlayerData> card = GetPlayerData(basicId)) sum += card->ExactOvr();
  }
  return sum;
}

// Empty places still count in the divisor: eight batters rated 90 and one gap give 720 / 9 = 80.
int UserTeamData::GetBatterTeamOvr(const UserDeckInfo& deck) const {
  return Trunc(GetBatterOvrStatAll(deck) / BatterPlaces);
}

int UserTeamData::GetPitcherTeamOvr(const UserDeckInfo& deck) const {
  return Trunc(GetPitcherOvrStatAll(deck) / PitcherPlaces);
}

// Divides the joint sum by the joint number of places. The mean of the two group ratings would
// differ, as the groups need not be equal in size and each is already truncated.
int UserTeamData::GetAllTeamOvr(const UserDeckInfo& deck) const {
  return Trunc((GetBatterOvrStatAll(deck) + GetPitcherOvrStatAll(deck)) / (BatterPlaces + PitcherPlaces));
}

Ref<UserPlayerData> UserTeamData::GetBestOvr(std::span<const int> basicIds) const {
  Ref<UserPlayerData> best;
  for (int basicId : basicIds) {
    const Ref<UserPlayerData> card = GetPlayerData(basicId);
    // The comparison is strict, so an equal rating does not displace the earlier card, and a card
    // rated 0 is not chosen.
    if (card && card->OVR() > (best ? best->OVR() : 0)) best = card;
  }
  return best;
}

Ref<UserPlayerData> UserTeamData::GetMainChar() const {
  const Ref<UserDeckInfo> deck = GetCurrentDeck();
  const Ref<UserPlayerData> captain = GetPlayerData(deck->CaptainPlayerBasicID);
  return captain ? captain : GetBestOvr(deck->battingOrder);
}

void UserTeamData::SetUniform(int uniformID) {
  if (uniformID < 1) return;
  currentUniform = Tables().uniformTable.Get(uniformID);
  // Cleared first, or a bonus of the old uniform that the new one lacks would remain. If two rows
  // name the same status, the later one stands.
  UniformStat = {};
  for (const auto& bonus : Tables().uniformStatusTable.GetUniformStatList(uniformID)) {
    UniformStat.Set(StatusType(bonus->StatusType), bonus->UpStatusValue);
  }
}

Ref<UserTeamData> UserTeamData::Clone() const {
  const auto copy = New<UserTeamData>();
  copy->CopyTeam(*this);
  return copy;
}

// The other team must not be this one, because its cards and decks would be gone before they are
// copied.
void UserTeamData::CopyTeam(const UserTeamData& other) {
  ClearTeam();
  for (const Ref<UserDeckInfo>& deck : other.decks) decks.push_back(New<UserDeckInfo>(*deck));
  currentDeck = other.currentDeck;
  // Add rather than a plain copy of the maps, so that each clone's currentTeam is this team and it
  // wears this uniform.
  for (const Ref<UserPlayerData>& card : other.AllPlayers()) Add(card->Clone());
  currentUniform = other.currentUniform;
  UniformStat = other.UniformStat;
  CurrentLogoID = other.CurrentLogoID;
}

// The uniform, its bonuses and the logo stay as they are; CopyTeam overwrites them itself.
void UserTeamData::ClearTeam() {
  decks.clear();
  currentDeck = 0;
  batters = {};
  pitchers = {};
}
