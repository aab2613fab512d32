/*
 * Tests how the account's cards become teams for a match, a lesson, a world league or a club, and
 * how these teams settle pitchers, fielders and ratings. The first tests work on the deck that the
 * fixture loaded; match tests take a copy of the account with BattleTeamData::Of and change that
 * copy. The club tests have their own fixture, which fills the club's cards and deck before it
 * hands them to ConfrontationTeamManager.
 */
#include "model/match/GameManager.h"
#include "model/team/BattleTeamData.h"
#include "model/team/ConfrontationTeamManager.h"
#include "model/team/ModeTeams.h"
#include "model/team/WorldLeagueData.h"
#include "protocol/modes/LessonRecords.h"
#include "tests/model/Records.h"

namespace {

using TeamTest = LoadedAccountTest;

TEST_F(TeamTest, ARatingIsTheMeanOfAllPlacesAndTheFaceIsTheCaptainOrTheBest) {
  UserTeamData& team = *user->team;
  UserDeckInfo& deck = *team.GetCurrentDeck();
  Card(100004)->SetLevel(20);
  EXPECT_EQ(team.GetMainChar(), Card(100004));
  deck.CaptainPlayerBasicID = 200002;
  EXPECT_EQ(team.GetMainChar(), Card(200002));

  // Empty places count as zero instead of shrinking the divisor: one batter's rating is spread
  // over 9 batting places, and over 15 once the 6 pitching places join.
  deck.battingOrder = {100004};
  deck.pitcherOrderID = deck.pitcherRelayID = {};
  EXPECT_EQ(team.GetBatterTeamOvr(deck), Card(100004)->OVR() / 9);
  EXPECT_EQ(team.CurrentDeckOvr(), Card(100004)->OVR() / 15);
}

TEST_F(TeamTest, TheNextStarterIsShownInTheMiddle) {
  UserDeckInfo& deck = *user->team->GetCurrentDeck();
  // The index counts from 0, so 200003 is next. On its left is the starter before it, and on its
  // right the order wraps round to 200001.
  deck.pitcherIndex = 2;
  EXPECT_THAT((std::array{deck.GetStartPitcherIDFromUIPos(0), deck.GetStartPitcherIDFromUIPos(1),
                          deck.GetStartPitcherIDFromUIPos(2)}),
              ElementsAre(200002, 200003, 200001));
}

TEST_F(TeamTest, ALineUpThatIsTooLongIsCut) {
  Zez::Deck deck = *FirstNine()->Deck;
  // A fourth starter for three places. He is dropped, and the relievers still begin at the fourth
  // place.
  deck.StartingPitcherIds.Add(New<Zez::BasicIdLevel>(200007, 1));
  ExpectError("more players than places");
  EXPECT_THAT(UserDeckInfo(deck).Pitchers(), ElementsAre(200001, 200002, 200003, 200004, 200005, 200006));
}

TEST_F(TeamTest, AMatchNeverTouchesTheAccount) {
  const Ref<BattleTeamData> side = BattleTeamData::Of(*user), twin = side->Clone();
  side->GetCurrentPitcher()->pitchAbleCount = 0;
  side->GetCurrentDeck()->battingOrder[0] = 0;
  for (const UserTeamData* untouched : std::initializer_list<UserTeamData*>{user->team.Get(), twin.Get()}) {
    EXPECT_EQ(untouched->GetCurrentPitcher()->pitchAbleCount, 10);
    // The cards point back to their team. A copy has to point its own cards at itself, or they
    // would still lead to the team it came from.
    EXPECT_EQ(untouched->GetHitterData(0)->currentTeam.Lock().Get(), untouched);
  }
  EXPECT_THAT(side->equipShiftList.Keys().ToVector(), ElementsAre(1, 2, 3, 20, 25));
}

TEST_F(TeamTest, ASpentPitcherGivesWayToTheLastRelieverWithPitches) {
  const Ref<BattleTeamData> side = BattleTeamData::Of(*user);
  EXPECT_FALSE(side->CheckPitcherChange());
  // With the last reliever spent as well, the choice must pass over 200006 and fall on 200005.
  side->GetCurrentPitcher()->pitchAbleCount = side->pitchers[200006]->pitchAbleCount = 0;
  EXPECT_TRUE(side->CheckPitcherChange());
  // At three outs even a spent pitcher stays; the count comes from GameManager, not from the side.
  GameManager::Instance()->m_data.m_outCount = 3;
  EXPECT_FALSE(side->CheckPitcherChange());
  side->currentPitcherId = side->GetChangePitcher();
  EXPECT_EQ(side->CurrentHitterDefence(DefencePosition::P)->basicId, 200005);
}

TEST_F(TeamTest, AShiftMarksOnlyItsOwnFielders) {
  // Shift 2 adds 6 to throwing and shift 1 adds nothing, so a bonus left over from shift 2 would
  // show after the switch.
  GivenTable("ShiftEffect", "ShiftEffectId,StatusType,UpStatusValue\n1,Throwing,0\n2,Throwing,6\n");
  const Ref<BattleTeamData> side = BattleTeamData::Of(*user);
  auto bonusAt = [&](DefencePosition position) {
    return side->CurrentHitterDefence(position)->ShiftStat[StatusType::Throwing];
  };
  side->SetShift(2);
  EXPECT_EQ(bonusAt(DefencePosition::SS), 6);
  EXPECT_EQ(bonusAt(DefencePosition::CF), 0);
  side->SetShift(1);
  EXPECT_EQ(bonusAt(DefencePosition::SS), 0);
}

TEST_F(TeamTest, AComputerSideTakesItsPlacesInTheOrderOfTheList) {
  using enum Zez::PositionType;
  const auto record = NewRecord<Zez::LessonTeamData>({.LessonTeamId = 11});
  for (auto [id, position] : {std::pair{200002, SP}, {100005, SS}, {200001, SP}, {200004, RP}, {100001, DH}}) {
    record->Players.Add(
        NewRecord<Zez::LessonPlayerData>({.BasicId = id, .Level = 1, .PositionType = position, .BotStatusId = 3}));
  }
  // Each player takes the next free place of his kind: 200002 before 200001 as listed, 200004
  // first among the relievers at index 3, and 0 where nobody was sent. The batters follow the same
  // rule, so 100001, the second of them, bats at index 1.
  const auto side = MyLessonTeamData::Of(record);
  EXPECT_THAT(side->GetCurrentDeck()->Pitchers(), ElementsAre(200002, 200001, 0, 200004, 0, 0));
  EXPECT_EQ(side->CurrentDefencePosFromBatOrder(1), DefencePosition::DH);
  EXPECT_TRUE(side->GetCurrentPitcher()->StartAbleFromBallCount());
  EXPECT_EQ(side->GetHitterData(0)->botStatID, 3);
  EXPECT_EQ(side->photoUrl, "PicId:8");
}

TEST_F(TeamTest, ADispatchedCardTakesThePlaceOfTheOneSentBeforeAndIsAwayUntilCollected) {
  const auto record = New<Zez::WorldLeagueTeam>();
  record->AllPlayers = {NewRecord<Zez::WorldLeaguePlayer>({100020, 1, Zez::PositionType::C, 1}),
                        NewRecord<Zez::WorldLeaguePlayer>({100002, 1, Zez::PositionType::DH, 1}),
                        NewRecord<Zez::WorldLeaguePlayer>({200010, 1, Zez::PositionType::SP, 1}),
                        NewRecord<Zez::WorldLeaguePlayer>({200002, 1, Zez::PositionType::SP, 1})};
  const auto team = WorldLeagueTeamData::Of(record);
  team->InsertDispatchPlayer(*Card(100001), PositionType::C);
  team->InsertDispatchPlayer(*Card(200004), PositionType::RP);
  // Sent as catcher like 100001, whom he pushes out; the reliever holds another place and stays.
  team->InsertDispatchPlayer(*Card(100009), PositionType::C);
  EXPECT_THAT(team->dispatchPlayers.Keys().ToVector(), ElementsAre(100009, 200004));
  EXPECT_EQ(team->GetHitterData(0)->basicId, 100009);
  EXPECT_EQ(team->CurrentRelayPitcherFromOrder(0)->basicId, 200004);
  EXPECT_EQ(team->GetMainChar()->basicId, 100020);
  // This team already has 100002 at DH. A card can't stand twice, so he moves to catcher and
  // 100020 takes DH.
  team->InsertDispatchPlayer(*Card(100002), PositionType::C);
  EXPECT_EQ(team->GetHitterFromDefence(0, DefencePosition::C)->basicId, 100002);
  EXPECT_EQ(team->GetHitterFromDefence(0, DefencePosition::DH)->basicId, 100020);
  team->InsertDispatchPlayer(*Card(200002), PositionType::SP);
  EXPECT_THAT(team->GetCurrentDeck()->Pitchers(), ElementsAre(200010, 200002, 0, 200004, 0, 0));

  const auto league = New<WorldLeagueData>(
      NewRecord<Zez::WorldLeagueInfo>({1, Zez::WorldLeagueState::Dispatching, TimeSpan::FromHours(1), 1, {100009}}));
  user->worldLeagueList = {league};
  // The hour runs out and the state turns without a new answer, yet the card is still away.
  LetPass(TimeSpan::FromHours(1));
  EXPECT_EQ(league->State(), Zez::WorldLeagueState::Rewardable);
  EXPECT_TRUE(Card(100009)->IsDispatching());
  EXPECT_FALSE(Card(100001)->IsDispatching());
}

// Member n offers the n-th of the first nine, and member 30 a second catcher.
class ClubRosterTest : public GameTest {
 protected:
  ClubRosterTest() {
    const auto club = NewRecord<Zez::ConfrontationTeam>({.Deck = New<Zez::ConfrontationDeck>()});
    auto offer = [&](int member, int id, int position) {
      club->Batters.Add(New<Zez::UserAndBatter>(member, Zez::PositionType(position), Zez::ClubPositionType::Member,
                                                "Member", 0, *CardRecord<Zez::Batter>(id)));
    };
    for (int n = 1; n <= 9; ++n) {
      offer(n, 100000 + n, n);
      club->Deck->BatterIds.Add(New<Zez::SuidBasicIdLevel>(n, 100000 + n, 1));
    }
    offer(30, 100001, 1);
    club->Deck->DefenderIds = club->Deck->BatterIds.Clone();
    // Two starters, and then the relievers. The second starter's turn has come.
    club->Deck->CurrentPitcherIndex = 1;
    for (int id = 200002; id <= 200006; ++id) {
      club->Pitchers.Add(New<Zez::UserAndPitcher>(20, Zez::PositionType::RP, Zez::ClubPositionType::Ace, "Ace", 0,
                                                  *CardRecord<Zez::Pitcher>(id)));
      (id <= 200003 ? club->Deck->StartingPitcherIds : club->Deck->RelayPitcherIds)
          .Add(New<Zez::SuidBasicIdLevel>(20, id, 1));
    }
    ConfrontationTeamManager::Init({.Team = club, .CurrentUniformId = 7});
  }
};

TEST_F(ClubRosterTest, ACardIsKnownByItsOwnerAndGivesWayInBothLists) {
  using namespace ConfrontationTeamManager;
  const auto old = New<UserBatterData>(*GetBatter(PositionType::C));
  // The substitute has the same basic id, 100001, so only the owner, member 30 against member 1,
  // tells the two apart.
  const auto others = GetChangeAblePlayers(*old);
  ASSERT_THAT(others, SizeIs(1));
  EXPECT_EQ(GetDefencePosition(*others[0]), PositionType::None);

  ChangePlayer(*old, *others[0]);
  // Each entry names the old place whose batter moves here. The ninth goes to the top and the
  // catcher slips from index 0 to 1, which GetNumber gives as 2.
  BatterLineUpChange(std::array{8, 0, 1, 2, 3, 4, 5, 6, 7});
  EXPECT_EQ(GetNumber(*GetBatter(PositionType::C)), 2);
  for (auto [member, place] :
       {std::pair{30, PositionType::C}, {1, PositionType::None}, {20, PositionType::SP}, {0, PositionType::None}}) {
    EXPECT_EQ(GetAlreadyCaution(member), place) << member;
  }

  // The place passed in is left out of the ids: 100003 at B3 is no longer found, while 100004
  // still is at B2.
  MakeBatterIds(PositionType::B3);
  EXPECT_EQ(ChcekBasicId(100003), PositionType::None);
  EXPECT_EQ(ChcekBasicId(100004), PositionType::B2);
}

TEST_F(ClubRosterTest, ItsCardsWearTheLeaguesUniformAndGoByTheirOwnersNames) {
  const int dressed = ConfrontationTeamManager::GetAllTeamOvr();
  GivenTable("UniformStatus", "UniformBasicId,StatusType,UpStatusValue\n8,Power,100\n");
  ConfrontationTeamManager::SetCurrentUniform(8);
  EXPECT_GT(ConfrontationTeamManager::GetAllTeamOvr(), dressed + 5);
  EXPECT_EQ(BattleTeamData::Of(**ConfrontationTeamManager::team)->CurrentRelayPitcherFromOrder(2)->name(), "Ace");
}

TEST_F(ClubRosterTest, TheStarterWhoseTurnItIsTakesTheMound) {
  const Zez::UserSlimInfo club{.ConfrontationTeam = *ConfrontationTeamManager::team};
  EXPECT_EQ(BattleTeamData::Of(club)->GetCurrentPitcher()->basicId, 200003);
}

}  // namespace
