// One player against the computer's rivals, and what their matches pay.
#include "localserver/features/economy/Events.h"
#include "localserver/features/player/LineUp.h"
#include "localserver/rules/Cards.h"
#include "localserver/rules/Rivals.h"
#include "protocol/economy/DoubleGoldMessages.h"
#include "protocol/economy/RewardBoxMessages.h"
#include "protocol/economy/RewardMessages.h"
#include "protocol/economy/SuperPassMessages.h"
#include "protocol/league/RankingMessages.h"
#include "protocol/modes/SuperSurvivalMessages.h"
#include "samples/Accounts.h"
#include "tests/localserver/battle/BattleTest.h"

namespace Scripted {
namespace {

using LocalServer::Career, LocalServer::Collection, LocalServer::LeagueStanding;

// Plays matches with one phone, so the server has to supply the rival. Some tests replace `me` by
// a new peer for each case, to keep earlier matches out of the sums.
class LoneMatchTest : public BattleTest {
 protected:
  // Plays a whole match from the search to the result, with `own` runs for me and `others` for the
  // rival. A rematch needs Load and Finish instead, as there is no new search.
  Ref<GameEndResult> Play(int own, int others) {
    Begin({me});
    return Finish({me}, own, others);
  }
  // Returns a reference into the kept collection, so that tests can both read and set the count.
  // `held` keeps that collection alive, but only until the next call replaces it.
  int32_t& PitchesOf(int id) { return (held = Kept<Collection>(me))->Find(id).As<Zez::Pitcher>()->PitchingCount; }
  // Reads the venue from the progress of stadium 2, where a count other than zero means yes. That
  // stadium has to be in the list, as the entry is used unchecked.
  bool IsAtHome(const GameEndResult& result) {
    return result.StadiumRewards.Find([](const auto& stadium) { return stadium->StadiumBasicId == 2; })->CurrentCount;
  }
  // Class and trophies lie in two separate records and are set here without a check on each other,
  // so the caller has to pass a pair that fits.
  void Rise(int classId, int trophies) {
    Kept<Career>(me)->Class = UserClass(classId);
    Kept<LeagueStanding>(me)->Trophies = trophies;
  }

  // Moves the clock to the first event of this type and signs in again at the new time. The type
  // must occur among the events, since the iterator is used without a test.
  void AwaitRewardEvent(RewardEventType type) {
    const auto& events = LocalServer::Events().RewardEvents;
    const auto event = std::ranges::find(events, type, &LocalServer::RewardEvent::Type);
    app.clock.utc += TimeToEvent(*server, me->phone.suid, *event);
    me->phone.SignIn();
  }

  Ref<Peer> me = NewPeer();
  Ref<Collection> held;
};

TEST_F(LoneMatchTest, ARivalComesAfterAMomentAndTheClientPlaysItsSide) {
  Rise(6, 900);
  me->Enter();
  // Together the two waits put the rival's arrival between 1.4 and 1.7 after the search began.
  EXPECT_FALSE(me->Await<BattleMatch>(1.4f));
  const auto match = me->Await<BattleMatch>(0.3f);
  ASSERT_TRUE(match);
  EXPECT_TRUE(match->IsAiMatch);
  EXPECT_EQ(match->BotDifficulty, BotDifficulty::Easy);
  EXPECT_EQ(match->BattleStatusOption->Base3Runner, 7);
  EXPECT_EQ(match->BattleStatusOption->StadiumResourceId, match->HomeTeam->StadiumBasicId);
  const auto rival = me->side == HomeAway::Home ? match->AwayTeam : match->HomeTeam;
  const auto own = me->side == HomeAway::Home ? match->HomeTeam : match->AwayTeam;
  // With 900 trophies the rival may have from 870 to 930.
  EXPECT_NEAR(LocalServer::RivalOf(rival->Suid).trophies, 900, 30);
  EXPECT_EQ(rival->BattleTeam->Batters[0]->BotStatusId, 9);
  EXPECT_NE(rival->UniformId, own->UniformId);
  EXPECT_THAT(own->BattleTeam->Batters, SizeIs(9)) << "without the bench";

  Load({me});
  // The set swallows repeats, so its size of 60 after two turns shows how many different seeds
  // came, across both turns and not just within one.
  std::set<int32_t> values;
  for (int turn = 0; turn < 2; ++turn) {
    me->Say<TurnStartQ>();
    const auto start = me->Await<TurnStartAll>();
    EXPECT_TRUE(start->IsBotPlay);
    for (const int32_t value : start->RandomSeeds) values.insert(value);
    me->Say<ReadyQ>();
    me->Say(Peer::Fastball());
    me->Say<SwingStartQ>();
    me->Say<CatcherBallQ>();
    me->Say(EndOf(me));
    // Pitch, swing and catch are not answered when the client plays both sides, and ReadyAll
    // follows at once because there is nobody to wait for.
    EXPECT_EQ(me->News(), "ReadyA ReadyAll TurnEndAll");
  }
  EXPECT_THAT(values, SizeIs(60));
  EXPECT_TRUE(me->lastAlive->IsAlive);
}

TEST_F(LoneMatchTest, TheFirstRivalsAreBeginnersWithFacesOfTheirOwn) {
  // Counts the cases, so the six pairs below must meet the BotStatusId 1 to 6 in this order.
  int rungBefore = 0;
  for (const auto& [classId, trophies] : {std::pair{1, 0}, {1, 80}, {2, 120}, {2, 160}, {3, 240}, {3, 400}}) {
    SCOPED_TRACE(trophies);
    me = NewPeer(trophies + 1);
    Rise(classId, trophies);
    me->Enter();
    const auto match = me->Await<BattleMatch>(11);
    const bool isHome = me->side == HomeAway::Home;
    const Zez::BattleTeam &own = *(isHome ? match->HomeTeam : match->AwayTeam)->BattleTeam,
                          &rivals = *(isHome ? match->AwayTeam : match->HomeTeam)->BattleTeam;
    EXPECT_EQ(rivals.Batters[0]->BotStatusId, ++rungBefore);
    // Looks among both batters and pitchers of the player's team, by BasicId. No card of the
    // rivals may be found there.
    const auto isOwn = [&](const auto& card) {
      return own.Batters.Find([&](const auto& mine) { return mine->BasicId == card->BasicId; }) ||
             own.Pitchers.Find([&](const auto& mine) { return mine->BasicId == card->BasicId; });
    };
    EXPECT_FALSE(rivals.Batters.Find(isOwn));
    EXPECT_FALSE(rivals.Pitchers.Find(isOwn));
    // Hangs up before `me` is replaced, so that the old peer does not linger in a match of its
    // own.
    me->Hang();
  }
}

// The player loses each game, so the rival's streak grows by one each time, and each rematch has
// to begin with the streak that the game before it ended with.
TEST_F(LoneMatchTest, ARivalsStreakGoesOnInARematch) {
  auto result = Play(0, 4);
  for (int game = 0; game < 3; ++game) {
    const int streak = result->OtherPostContinuousWinLose;
    EXPECT_GT(streak, 0);
    me->Say<RematchQ>();
    EXPECT_TRUE(me->Await<RematchAll>(3));
    Load({me});
    result = Finish({me}, 0, 4);
    EXPECT_EQ(result->OtherPreContinuousWinLose, streak);
    EXPECT_EQ(result->OtherPostContinuousWinLose, streak + 1);
  }
}

// Each rival is compared only with the one just before, so an earlier one may well come back. The
// matches are left by hanging up, without a result.
TEST_F(LoneMatchTest, ANewSearchFindsAnotherRival) {
  int64_t justMet = 0;
  for (int game = 0; game < 30; ++game) {
    me->Enter();
    const auto match = me->Await<BattleMatch>(11);
    const int64_t rival = (me->side == HomeAway::Home ? match->AwayTeam : match->HomeTeam)->Suid;
    EXPECT_NE(rival, justMet);
    justMet = rival;
    me->Hang();
  }
}

TEST_F(LoneMatchTest, InCompanyTheSearchIsLongerAndLeavingItIsFree) {
  const Ref<Peer> other = NewPeer();
  me->Enter();
  // The other player is connected but not searching. That alone stretches the search beyond 9,
  // where a lone player waits less than 2.
  EXPECT_FALSE(me->Await<BattleMatch>(9));
  me->Say<TryLeaveQ>();
  EXPECT_TRUE(me->Await<TryLeaveA>()->IsOk);
  other->Enter();
  // `me` has left the search, so the other must get a rival of the computer and not be paired with
  // someone who is gone.
  EXPECT_TRUE(other->Await<BattleMatch>(11)->IsAiMatch);
  EXPECT_EQ(me->News(), "AuthA");
  EXPECT_FALSE(me->StartAgain());

  // Leaving is refused once a match has been found.
  other->Say<TryLeaveQ>();
  EXPECT_FALSE(other->Await<TryLeaveA>()->IsOk);
  // After five minutes of silence the other no longer counts as company, and the search is short
  // again.
  app.clock.utc += TimeSpan::FromMinutes(5);
  me->Enter();
  EXPECT_TRUE(me->Await<BattleMatch>(4)) << "the other has not been heard from";
}

TEST_F(LoneMatchTest, EachOutcomePaysItsShare) {
  struct Case {
    int own, others, trophiesBefore;
    int trophies, gold, homeGold, stars, xp, homeXp, streak;
  };
  // In class 3, which begins at 201, and after two wins.
  const Case cases[] = {{3, 1, 250, 30, 160, 176, 7, 95, 104, 3},
                        {2, 2, 250, 0, 50, 50, 6, 71, 78, 2},
                        {0, 4, 250, -8, 50, 50, 5, 47, 52, -1},
                        {0, 4, 204, -3, 50, 50, 5, 47, 52, -1}};
  std::set<bool> places;
  // The win is played with four seeds, so that it happens both at home and away, which the check
  // of `places` after the loop demands. Only for a win does the gold depend on the place.
  for (int seed = 0; const Case& c : {cases[0], cases[0], cases[0], cases[0], cases[1], cases[2], cases[3]}) {
    SCOPED_TRACE(++seed);
    me = NewPeer(seed);
    Rise(3, c.trophiesBefore);
    Kept<Career>(me)->Grade = LeagueGrade::Bronze2;
    Kept<LeagueStanding>(me)->Record->ContinuousWinLose = 2;
    const int64_t before = GoldOf(me);
    const auto result = Play(c.own, c.others);
    const bool atHome = IsAtHome(*result), hasWon = c.own > c.others;
    if (hasWon) places.insert(atHome);

    EXPECT_EQ(result->WinTeam == me->side, hasWon);
    EXPECT_EQ(result->WinTeam == HomeAway::None, c.own == c.others);
    EXPECT_EQ(result->MyRewardTrophy, c.trophies);
    EXPECT_EQ(result->MyRewardGold, atHome ? c.homeGold : c.gold);
    EXPECT_EQ(result->MyLeagueBonusGold, hasWon ? 3 : 0);
    // The league bonus comes on top of MyRewardGold and is not contained in it: a win away from
    // home adds 160 + 3 = 163.
    EXPECT_EQ(result->Money->AllGold(), before + result->MyRewardGold + result->MyLeagueBonusGold);
    EXPECT_EQ(result->PostContinuousWinLose, c.streak);
    EXPECT_EQ(result->UserRecord->Score, c.own);
    EXPECT_EQ(bool(result->RewardBox), hasWon);
    EXPECT_EQ(result->RewardBoxes->NormalBoxes.Count(), hasWon);
    EXPECT_GT(result->MyGlobalRank, 0);

    // What the match paid must have been stored, since the answers below come from a server that
    // has just been started again.
    RestartServer();
    me->phone.SignIn();
    const auto told = me->phone.Ask(DoubleGoldCheckReq());
    EXPECT_THAT(told->PlayerXps, SizeIs(15));
    EXPECT_EQ(told->PlayerXps[0]->AddXp, atHome ? c.homeXp : c.xp);
    // WinGold and DefeatGold together must cover the whole gain, league bonus included.
    EXPECT_EQ(told->WinGold + told->DefeatGold, GoldOf(me) - before);
    EXPECT_EQ(told->NeedToPopUp, hasWon);
    EXPECT_EQ(me->phone.Ask(CrestmarkRewardBoxInfoReq())->StarCount, c.stars);
    EXPECT_EQ(me->phone.Ask(UserDataLoadReq())->Trophy, c.trophiesBefore + c.trophies);
  }
  EXPECT_THAT(places, SizeIs(2));
}

TEST_F(LoneMatchTest, AMatchCountsForTheWeekAndTheSeasonInWhichItEnds) {
  using LocalServer::Cycle, LocalServer::Period;
  // The first match ends in the old season. The second begins in it but ends after the clock has
  // moved on by five minutes, and so belongs to the new one.
  app.clock.utc = Period::At(Cycle::Season, app.clock.utc).End() - TimeSpan::FromMinutes(5);
  me->phone.SignIn();
  Play(1, 0);
  Begin({me});
  app.clock.utc += TimeSpan::FromMinutes(5);
  Finish({me}, 1, 0);
  me->phone.SignIn();
  // The end of a period is reported once, so the second round sees IsEnded false. The points stay
  // at 3 in both rounds: those of the second match alone, without the win from before the change.
  for (const bool isFirst : {true, false}) {
    EXPECT_EQ(me->phone.Ask(MyLeagueEndCheckReq())->IsEnded, isFirst);
    EXPECT_EQ(me->phone.Ask(GlobalRankEndCheckReq())->IsEnded, isFirst);
    EXPECT_EQ(me->phone.Ask(MyLeagueRankGetReq())->MyRank->RankPoint, 3);
    EXPECT_EQ(me->phone.Ask(SuperPassStateGetReq())->CurrentPoint, 3);
  }
}

TEST_F(LoneMatchTest, ThreeWinsPromoteAndTheTopClassIsTheEnd) {
  EXPECT_FALSE(Play(1, 0)->IsClassFirst);
  Play(1, 0);
  const auto third = Play(1, 0);
  EXPECT_TRUE(third->IsClassFirst);
  EXPECT_EQ(+third->PreClassId, 1);
  EXPECT_EQ(+third->ClassId, 2);
  // The box belongs to the class in which the match was played, not to the one just reached.
  EXPECT_EQ(+third->RewardBox->ClassId, 1);
  EXPECT_EQ(third->UserRecord->ContinuousWinBest, 3);

  // The win adds 30 to 9690. Trophy stops at 9700, while TrophyNoLimit goes on to 9720.
  Rise(21, 9690);
  const auto atTheTop = Play(1, 0);
  EXPECT_EQ(+atTheTop->ClassId, 21);
  EXPECT_EQ(atTheTop->Trophy, 9700);
  EXPECT_EQ(atTheTop->TrophyNoLimit, 9720);
}

TEST_F(LoneMatchTest, RematchesAddUpAndTheLastWinDoublesOnce) {
  EXPECT_EQ(me->phone.ResultOf(DoubleGoldGetReq()), Result::InvalidTime);
  const auto first = Play(1, 0);
  EXPECT_TRUE(first->IsRematchable);
  me->Say<RematchQ>();
  // One RematchA is for the player and one for the rival, who agrees at once.
  EXPECT_EQ(me->News(), "RematchA RematchA");
  ASSERT_TRUE(me->Await<RematchAll>(2));
  Load({me});
  const auto second = Finish({me}, 5, 0);
  me->Say<GameOutQ>();
  EXPECT_EQ(me->Await<GameOutA>()->Suid, me->phone.suid);

  const auto told = me->phone.Ask(DoubleGoldCheckReq());
  // A rematch continues the same sitting, so the XP of both games is added up, while CurrentXp is
  // simply the latest value.
  EXPECT_EQ(told->PlayerXps[0]->AddXp, first->PlayerXpList[0]->AddXp + second->PlayerXpList[0]->AddXp);
  EXPECT_EQ(told->PlayerXps[0]->CurrentXp, second->PlayerXpList[0]->CurrentXp);
  EXPECT_EQ(told->DefeatGold, 0);
  // Only the second win is doubled: its reward and its league bonus are paid once more, and
  // nothing is added for the first. Asking again is refused, and the summary is empty from then
  // on.
  EXPECT_EQ(me->phone.Ask(DoubleGoldGetReq())->Money->AllGold(),
            second->Money->AllGold() + second->MyRewardGold + second->MyLeagueBonusGold);
  EXPECT_EQ(me->phone.ResultOf(DoubleGoldGetReq()), Result::InvalidTime);
  EXPECT_THAT(me->phone.Ask(DoubleGoldCheckReq())->PlayerXps, IsEmpty());
}

TEST_F(LoneMatchTest, ARewardEventPaysForSoManyWinsOfItsDay) {
  for (const auto& [type, gold, gems] : {std::tuple{RewardEventType::Gold, 80, 0}, {RewardEventType::Gem, 0, 3}}) {
    SCOPED_TRACE(ToText(type));
    me = NewPeer();
    Rise(3, 250);
    AwaitRewardEvent(type);
    const auto wallet = server->accounts.BySuid(me->phone.suid)->Wallet;
    const int64_t goldBefore = wallet->AllGold(), gemsBefore = wallet->AllGem();
    // A defeat does not use up one of the five paid wins; the win after it does.
    EXPECT_EQ(Play(0, 1)->RewardEventData->RemainValue, 5);
    const auto won = Play(1, 0);
    // One of the two amounts is zero for either type, so their sum is the event's value in both
    // cases.
    EXPECT_EQ(won->RewardEventData->EventValue, gold + gems);
    EXPECT_EQ(won->RewardBoxes->RewardEventData->RemainValue, 4);
    EXPECT_EQ(won->Money->AllGem(), gemsBefore + gems);

    RestartServer();
    me->phone.SignIn();
    const auto told = me->phone.Ask(DoubleGoldCheckReq());
    EXPECT_EQ(told->HotTimeAddGold, gold);
    EXPECT_EQ(told->HotTimeAddGem, gems);
    // The summary covers the last match only, as Play searches anew each time. The 50 gold of the
    // defeat before it must therefore be added by hand.
    EXPECT_EQ(GoldOf(me), goldBefore + told->WinGold + told->HotTimeAddGold + 50) << "and that of the defeat";

    // With the win above these four make five, and the sixth win gets nothing from the event.
    for (int win = 2; win <= 5; ++win) EXPECT_EQ(Play(1, 0)->HotTimeAddGold, gold);
    const auto sixth = Play(1, 0);
    EXPECT_FALSE(sixth->RewardEventData);
    EXPECT_EQ(sixth->HotTimeAddGold + sixth->HotTimeAddGem, 0);
  }
}

TEST_F(LoneMatchTest, FestivalsAndUnbrokenRunsBringBoxesOfTheirOwnAndTheRunItsOwnCount) {
  Rise(3, 250);
  AwaitRewardEvent(RewardEventType::Box);
  EXPECT_EQ(Play(1, 0)->RewardBox->BasicId, 21);

  using LocalServer::Cycle, LocalServer::Period;
  app.clock.utc = Period::At(Cycle::Week, app.clock.utc).End() - TimeSpan::FromHours(5);
  me->phone.SignIn();
  const auto survival = me->phone.Ask(SuperSurvivalInfoGetReq())->Info;
  EXPECT_GT(survival->StrikeCount + survival->BallCount, 0);
  // Checks at the start of each match that the strike and ball counts are those announced for this
  // run. `survival` is read once, so they have to hold after the defeat too.
  const auto playOne = [&](int own, int others) {
    me->Enter();
    const auto start = me->Await<BattleMatch>(4)->BattleStatusOption;
    EXPECT_EQ(start->StartStrikeCount, survival->StrikeCount);
    EXPECT_EQ(start->StartBallCount, survival->BallCount);
    Load({me});
    return Finish({me}, own, others);
  };
  const auto unbroken = playOne(1, 0);
  EXPECT_EQ(unbroken->RewardBox->BasicId, 51);
  EXPECT_EQ(unbroken->RewardBoxCycleGroupId, 4);
  // The defeat breaks the run: the next win brings box 11 and group 0, where the unbroken run
  // brought box 51 and group 4.
  playOne(0, 1);
  const auto broken = playOne(1, 0);
  EXPECT_EQ(broken->RewardBox->BasicId, 11);
  EXPECT_EQ(broken->RewardBoxCycleGroupId, 0);
}

TEST_F(LoneMatchTest, PitchersTireAndRestAndATiredStarterCannotBegin) {
  PitchesOf(200002) = 1;
  PitchesOf(200005) = LocalServer::StaminaOf(200005) - 1;
  Begin({me});
  // If the player bats first, one turn with RotationCount 17 puts the own team in the field, so
  // that the three pitches below are thrown by its own pitcher.
  if (!me->Fields()) PlayTurn({me}, [](BattleTurnInfo& summary) { summary.RotationCount = 17; });
  for (int pitch = 0; pitch < 3; ++pitch) PlayTurn({me});
  ChangePitcherSelectedQ change;
  change.IsMine = true;
  change.PitcherId = 200004;
  me->Say(change);
  EXPECT_EQ(me->Await<ChangePitcherSelectedA>()->PitcherId, 200004);
  const auto result = Finish({me}, 1, 0);

  EXPECT_EQ(result->CurrentPitcherIndex, 1);
  EXPECT_THAT(result->PitchingCounts, SizeIs(4));
  // The starter pays for three turns. 200004 pays for one, which is the turn that Finish still
  // plays after the change.
  EXPECT_EQ(PitchesOf(200001), LocalServer::StaminaOf(200001) - 3);
  EXPECT_EQ(PitchesOf(200004), LocalServer::StaminaOf(200004) - 1);
  // A pitcher who did not play gets back a third of his stamina, rounded up: with a stamina of 10
  // it would be (10 + 2) / 3 = 4. 200005 lacked only one pitch and stops at full.
  EXPECT_EQ(PitchesOf(200002), 1 + (LocalServer::StaminaOf(200002) + 2) / 3);
  EXPECT_EQ(PitchesOf(200005), LocalServer::StaminaOf(200005));

  me->Say<RematchQ>();
  // The next starter, at index 1, is still too tired, so the wish for a rematch gets no answer and
  // a new search is refused as well.
  EXPECT_EQ(me->News(), "");
  EXPECT_EQ(me->phone.ResultOf(BattleConnectReq()), Result::BattleConnectFailed);
}

TEST_F(LoneMatchTest, ATurnUsesItemsUpAndItsProgressIsBelievedWithinReason) {
  Kept<LocalServer::Storage>(me)->Change(ItemType::Consumable, 1, 2);
  Kept<Collection>(me)->Find(100051)->IsUniqueSkillActived = true;
  Begin({me});
  GetReady({me});
  TurnEndQ end = EndOf(me, [](BattleTurnInfo& summary) {
    using enum AchievementType;
    // Of these only two leave a trace as reported: the home run counts once though listed twice,
    // and the huge CrestmarkK is cut down to 4. The negative count is ignored, and CrestmarkWin
    // stands at 1 for the match really won and not at 3.
    for (const auto& [kind, count] : {std::pair{CrestmarkHomerun, 1},
                                      {CrestmarkHomerun, 1},
                                      {CrestmarkK, INT32_MAX},
                                      {CrestmarkHIT, -5},
                                      {CrestmarkWin, 3},
                                      {LessonWin, 3}}) {
      summary.AchievementProgresses.Add(New<AchievementProgress>(AchievementProgress{kind, count}));
    }
    // An empty entry in the list must not upset the server.
    summary.AchievementProgresses.Add(nullptr);
    // Only 100051 had its unique skill activated above, so only its mission may advance.
    for (const int id : {100051, 100001, 7}) {
      summary.UniqueSkillMissionProgresses.Add(
          New<UniqueSkillMissionProgress>(UniqueSkillMissionProgress{PlayerType::Batter, id, 1}));
    }
  });
  // The account has two of item 1 and uses one. The other two ids must not produce a stack or make
  // the turn fail.
  for (const int id : {1, 2, 999}) end.UsedConsumableItems.Add(LocalServer::Prize{ItemType::Consumable, id}.AsItem());
  me->Say(end);
  const auto stacks = me->Await<TurnEndAll>()->ConsumableItems;
  ASSERT_THAT(stacks, SizeIs(1));
  EXPECT_EQ(stacks[0]->Count, 1);

  const auto result = Finish({me}, 1, 0);
  ASSERT_THAT(result->UniqueSkillMissionDataList, SizeIs(1));
  EXPECT_EQ(result->UniqueSkillMissionDataList[0]->Progress, 1);
  EXPECT_EQ(result->UserRecord->Homerun, 1);
  std::string feats;
  const auto listed = me->phone.Ask(AchievementInfoGetReq());
  for (const auto& feat : listed->Achievements) {
    if (feat->Progress != 0 && feat->BasicId < 800)
      feats += Format("{0} {1}; ", AchievementType(feat->BasicId), feat->Progress);
  }
  EXPECT_EQ(feats, "CrestmarkPlay 1; CrestmarkWin 1; CrestmarkHomerun 1; CrestmarkK 4; ");
}

TEST_F(LoneMatchTest, AMatchThatNeverEndsIsEndedAsItStands) {
  Begin({me});
  // No turn changes the score, so the match never decides itself. The server has to cut it off
  // somewhere within 500 turns, and it counts as a draw.
  for (int turn = 0; turn < 500; ++turn) me->Say(EndOf(me));
  EXPECT_TRUE(me->Await<GameEnd>());
  EXPECT_EQ(RecordOf(me).Draw, 1);
}

}  // namespace
}  // namespace Scripted
