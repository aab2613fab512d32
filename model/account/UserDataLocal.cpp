// The account of test matches, which no server knows.
#include "core/common/Chance.h"
#include "model/account/MoneyManage.h"
#include "model/account/UserData.h"
#include "model/team/UserShiftData.h"
#include "model/team/UserTeamData.h"
#include "protocol/records/Ids.h"
#include "protocol/records/Player.h"
#include "protocol/records/Team.h"
#include "tables/TableManager.h"
#include "tables/cards/CardTables.h"

namespace {

constexpr int LocalMoney = 2000;
// Upper limits; a position or kind with fewer enabled rows in the tables yields fewer cards.
constexpr size_t BattersOfAPosition = 2, PitchersOfAKind = 5;

// Makes the record of a level 1 card, as a server would send it. It serves batters and pitchers,
// since both name these fields alike.
template <class Record>
Ref<Record> LocalCard(int basicId) {
  const auto card = New<Record>();
  card->BasicId = basicId;
  card->Level = 1;
  // A draw of 0 gives a huge stack of copies, the other draws a small random one.
  card->Count = Common::Rand(0, 2) == 0 ? 10000 : Common::Rand(1, 30);
  return card;
}

// The first of each position plays it, and bats in that order; the second catcher is the designated hitter.
void AddLocalBatters(Zez::Team& team, Zez::Deck& deck) {
  using QuintaroTable::BatterBasic;
  Ref<Zez::BasicIdLevel> spare;
  // Position numbers must run without a gap from C to RF, and this order becomes the order of
  // DefenderIds.
  for (int position = +DefencePosition::C; position <= +DefencePosition::RF; ++position) {
    const auto rows =
        Tables().batterBasicTable.All(&BatterBasic::Enable, true, &BatterBasic::DefencePosition, position);
    for (size_t i = 0; i < std::min(rows.size(), BattersOfAPosition); ++i) {
      team.Batters.Add(LocalCard<Zez::Batter>(rows[i]->BatterBasicId));
      const auto entry = New<Zez::BasicIdLevel>(rows[i]->BatterBasicId, 1);
      if (i == 0) deck.DefenderIds.Add(entry);
      // Only the first second card met is kept. The loop begins with the catchers, so it is theirs
      // if they have two; otherwise the next position with two supplies it.
      if (i > 0 && !spare) spare = entry;
    }
  }
  deck.DefenderIds.Add(spare);
  // The batting order gets a list of its own, so that moving a batter does not move a fielder.
  deck.BatterIds = deck.DefenderIds.Clone();
}

// Adds up to PitchersOfAKind cards of one kind to the team. The first placeCount of them also get
// a place in the deck, in table order, and the rest stay outside it.
void AddLocalPitchers(Zez::Team& team, PositionType kind, List<Ref<Zez::BasicIdLevel>>& places, size_t placeCount) {
  using QuintaroTable::PitcherBasic;
  const auto rows = Tables().pitcherBasicTable.All(&PitcherBasic::Enable, true, &PitcherBasic::PositionType, kind);
  for (size_t i = 0; i < std::min(rows.size(), PitchersOfAKind); ++i) {
    team.Pitchers.Add(LocalCard<Zez::Pitcher>(rows[i]->PitcherBasicId));
    // Each begins with the full number of pitches from his row.
    team.Pitchers.Last()->PitchingCount = rows[i]->BallCount;
    if (i < placeCount) places.Add(New<Zez::BasicIdLevel>(rows[i]->PitcherBasicId, 1));
  }
}

Zez::Team GetTempTeam() {
  const auto deck = New<Zez::Deck>();
  // The team holds a reference to the deck, so what the calls below put into the deck shows up in
  // the team as well.
  Zez::Team team{.Decks = {deck}};
  AddLocalBatters(team, *deck);
  AddLocalPitchers(team, PositionType::SP, deck->StartingPitcherIds, CommonDefine::STARTPITMAX);
  AddLocalPitchers(team, PositionType::RP, deck->RelayPitcherIds, CommonDefine::RELAYPITMAX);
  return team;
}

}  // namespace

void UserData::LocalUserDataSet() {
  NickName = "LocalUser";
  Country = "KR";
  // The made-up team takes the same way in as one from a server.
  UserTeamDataSet(GetTempTeam());
  UniformList = {New<Zez::Uniform>(1)};
  // Uniform 1 was put into the list just above, and the logo has the same id.
  SetCurrentUniform(CurrentLogoID = 1);
  equipShiftIds = {1, 2, 3, 0, 0};
  // The shifts equipped above must also be owned, so the same three ids are entered here.
  for (int shift : {1, 2, 3}) ShiftList.Set(shift, New<UserShiftData>(shift, 1, 1));
  money->SetMoney(New<Zez::Money>(0, 0, LocalMoney, LocalMoney, 0));
}
