// Not called by the game: CurrentBatOrderFromDefencePos.
// A team: its cards by basic id, its line-ups and its uniform. Looking for a card that it lacks gives an absent one.
#pragma once

#include <span>

#include "engine/base/Map.h"
#include "model/cards/UserBatterData.h"
#include "model/cards/UserPitcherData.h"
#include "model/team/UserDeckInfo.h"

namespace QuintaroTable {
struct Uniform;
}

class UserTeamData : public Object {
 public:
  // It wears this team's uniform from now on. One of the same id gives way.
  void Add(const Ref<UserPlayerData>& card);
  Ref<UserPlayerData> GetPlayerData(int basicID) const;
  // The batter, and then the pitcher of that id: there may be both.
  std::vector<Ref<UserPlayerData>> PlayersOf(int basicID) const;
  // The batters, then the pitchers.
  std::vector<Ref<UserPlayerData>> AllPlayers() const;
  int AllPlayerCardCnt() const { return batters.Count() + pitchers.Count(); }
  int AllMyPlayerCardCnt() const;

  Ref<UserDeckInfo> GetDeck(int number) const;
  Ref<UserDeckInfo> GetCurrentDeck() const { return GetDeck(currentDeck); }

  // P is the current deck's pitcher, whichever deck is named.
  Ref<UserPlayerData> GetHitterFromDefence(int deckNumber, DefencePosition position) const;
  Ref<UserPlayerData> CurrentHitterDefence(DefencePosition position) const {
    return GetHitterFromDefence(currentDeck, position);
  }

  // Of the current deck.
  Ref<UserBatterData> GetHitterData(int battingOrder) const;
  Ref<UserPitcherData> GetCurrentStartPitcher() const;
  virtual Ref<UserPitcherData> GetCurrentPitcher() const { return GetCurrentStartPitcher(); }
  Ref<UserPitcherData> CurrentStartPitcherFromOrder(int order) const;
  Ref<UserPitcherData> CurrentRelayPitcherFromOrder(int order) const;
  // P and 0 for one who is only in the other list.
  DefencePosition CurrentDefencePosFromBatOrder(int battingOrder) const;
  int CurrentBatOrderFromDefencePos(DefencePosition position) const;

  // The sum of the ratings of a line-up's places, and their mean. An empty one counts as 0.
  float GetBatterOvrStatAll(const UserDeckInfo& deck) const { return SumOfOvr(deck.battingOrder); }
  float GetPitcherOvrStatAll(const UserDeckInfo& deck) const { return SumOfOvr(deck.Pitchers()); }
  int GetBatterTeamOvr(const UserDeckInfo& deck) const;
  int GetPitcherTeamOvr(const UserDeckInfo& deck) const;
  int GetAllTeamOvr(const UserDeckInfo& deck) const;
  int GetOvr(int deckNumber) const { return GetAllTeamOvr(*GetDeck(deckNumber)); }
  int CurrentDeckOvr() const { return GetOvr(currentDeck); }
  // Of equals the first; absent if none is rated above 0.
  Ref<UserPlayerData> GetBestOvr(std::span<const int> basicIds) const;
  // The team's face: its captain, else its best batter.
  virtual Ref<UserPlayerData> GetMainChar() const;

  // An id below 1 changes nothing.
  void SetUniform(int uniformID);
  int GetEquipmentStat(StatusType stat) const { return UniformStat[stat]; }

  // With cards and line-ups of its own.
  Ref<UserTeamData> Clone() const;

  std::vector<Ref<UserDeckInfo>> decks;
  int currentDeck = 0;  // Its number.
  Map<int, Ref<UserBatterData>> batters;
  Map<int, Ref<UserPitcherData>> pitchers;
  Row<QuintaroTable::Uniform> currentUniform;
  int CurrentLogoID = 0;
  StatValues UniformStat;

 protected:
  // Takes copies of all of that.
  void CopyTeam(const UserTeamData& other);
  void ClearTeam();

 private:
  float SumOfOvr(std::span<const int> basicIds) const;
};
