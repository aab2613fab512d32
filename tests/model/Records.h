// Records as a server would send them, for the tests of the account.
#pragma once

#include "model/account/UserData.h"
#include "model/team/UserTeamData.h"
#include "protocol/player/UserDataMessages.h"
#include "protocol/records/Ids.h"
#include "protocol/records/Player.h"
#include "protocol/records/Team.h"
#include "tests/support/GameTest.h"

// Builds server records for a small account and loads them before a test runs. Single cards go
// into a lineup of nine batters and six pitchers, the lineup goes into a load answer with a wallet
// and a class, and the fixture hands that answer to the account in its constructor. Each call
// builds new records, so a test can change its answer without touching another's.
template <class Record>
Ref<Record> CardRecord(int basicId, int level = 1) {
  const auto card = New<Record>();
  card->BasicId = basicId;
  card->Level = level;
  card->Count = 1;
  return card;
}

template <class Record>
Ref<Record> NewRecord(Record record) {
  return New<Record>(std::move(record));
}

// Batters 100001 to 100009, at bat and in the field in that order; starters 200001 to 200003, and three relievers.
inline Ref<Zez::BattleTeam> FirstNine() {
  const auto team = NewRecord<Zez::BattleTeam>({.Deck = New<Zez::Deck>()});
  for (int id = 100001; id <= 100009; ++id) {
    team->Batters.Add(CardRecord<Zez::Batter>(id));
    team->Deck->BatterIds.Add(New<Zez::BasicIdLevel>(id, 1));
  }
  // A list of its own, so that adding to one order leaves the other alone.
  team->Deck->DefenderIds = team->Deck->BatterIds.Clone();
  for (int id = 200001; id <= 200006; ++id) {
    team->Pitchers.Add(CardRecord<Zez::Pitcher>(id));
    // Above zero, so that the pitchers begin a match unspent.
    team->Pitchers.Last()->PitchingCount = 10;
    (id <= 200003 ? team->Deck->StartingPitcherIds : team->Deck->RelayPitcherIds).Add(New<Zez::BasicIdLevel>(id, 1));
  }
  return team;
}

inline ZezGame::UserDataLoadRes FirstAnswer() {
  const Ref<Zez::BattleTeam> nine = FirstNine();
  ZezGame::UserDataLoadRes answer;
  answer.Team = NewRecord<Zez::Team>({.Decks = {nine->Deck}, .Batters = nine->Batters, .Pitchers = nine->Pitchers});
  answer.Money = New<Zez::Money>(100, 0, 900, 50, 5);
  answer.ClassId = answer.BestClassId = answer.MaxClassId = Zez::UserClass::Rookie;
  answer.CurrentUniformId = 1;
  return answer;
}

class LoadedAccountTest : public GameTest {
 protected:
  LoadedAccountTest() {
    user->Suid = 7;
    user->SetUserDBData(FirstAnswer());
  }

  Ref<UserPlayerData> Card(int basicId) { return user->team->GetPlayerData(basicId); }
  void LetPass(TimeSpan span) { app.clock.utc = app.clock.utc + span; }

  // Initialised before the constructor body runs, which already loads the account through it.
  const Ref<UserData> user = UserData::Instance();
};
