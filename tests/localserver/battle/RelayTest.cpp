// Two people in one match.
#include "localserver/rules/Cards.h"
#include "tests/localserver/battle/BattleTest.h"

namespace Scripted {
namespace {

ClickBaseQ Click(HomeAway side, Base base) {
  ClickBaseQ click;
  click.HomeAway = side;
  click.Base = base;
  return click;
}

// The second player comes after 9.5, late in the first one's search, and must still be matched
// with a person and not with a rival of the computer.
TEST_F(BattleTest, TwoWhoWaitMeetAndNeitherGoesOnAlone) {
  const Ref<Peer> first = NewPeer(), second = NewPeer();
  first->Enter();
  Wait(9.5f);
  second->Enter();
  const auto match = first->Await<BattleMatch>(1.2f);
  ASSERT_TRUE(match);
  EXPECT_FALSE(match->IsAiMatch);
  EXPECT_THAT(*match, SameAs(*second->Await<BattleMatch>()));
  EXPECT_NE(first->side, second->side);
  Forget({first, second});

  // Sends the question from one side and then from the other. The first must hear only its own
  // answer until the second has asked too, and then the common one. The second's news is compared
  // by its ending, because its own answer may stand before the common one.
  const auto step = [&]<class Question>(const Question& question, const std::string& own, const std::string& all) {
    first->Say(question);
    EXPECT_EQ(first->News(), own);
    second->Say(question);
    EXPECT_EQ(first->News(), all);
    EXPECT_THAT(second->News(), testing::EndsWith(all));
  };
  step(LoadingEndQ(), "LoadingEndA", "LoadingEndAll");
  step(GameStartQ(), "GameStartA", "GameStartAll");
  step(TurnStartQ(), "", "TurnStartAll");
  // ReadyA goes to both phones, so the first hears the second's ReadyA before ReadyAll. The
  // second's LoadingEndA and GameStartA above do not reach the first.
  step(ReadyQ(), "ReadyA", "ReadyA ReadyAll");
  step(EndOf(first), "", "TurnEndAll");
}

TEST_F(PairTest, APitchGoesToTheOtherPhoneOnceAndChoicesToBoth) {
  TurnStartQ start;
  const auto skillOf = [&](int card) {
    return ApplySkill{Kept<LocalServer::Collection>(home)->Find(card)->UniqueSkillId, 2};
  };
  // Of these four only the first may come back in HomeApplySkills: the repeat, the skill of card
  // 100051 and the id -1 are dropped.
  start.ApplySkills = {skillOf(200001), skillOf(200001), skillOf(100051), {-1, 2}};
  home->Say(start);
  away->Say<TurnStartQ>();
  const auto opened = away->Await<TurnStartAll>();
  EXPECT_FALSE(opened->IsBotPlay);
  EXPECT_THAT(opened->HomeApplySkills, ElementsAre(start.ApplySkills[0]));
  EXPECT_THAT(*opened, SameAs(*home->Await<TurnStartAll>()));

  const auto sayTwice = [](const Ref<Peer>& peer, const auto& message) {
    peer->Say(message);
    peer->Say(message);
  };
  // Only home's shift is announced. Away's shift 3 and the emoticon 9999 must leave no trace, or
  // they would show up in News behind the awaited messages.
  home->Say(Shifting(2));
  away->Say(Shifting(3));
  away->Say(Click(HomeAway::Away, Base::Base3));
  away->Say(With(&EmoticonQ::EmoticonId, 1));
  away->Say(With(&EmoticonQ::EmoticonId, 9999));
  for (const Ref<Peer>& peer : both) {
    EXPECT_EQ(peer->Await<EmoticonA>()->Suid, away->phone.suid);
    EXPECT_EQ(peer->Await<ChangeShiftA>()->ShiftId, 2);
    EXPECT_EQ(peer->News(), "ClickBaseA");
  }

  Pass<ReadyQ, ReadyAll>(both);
  Forget(both);
  // Away is at bat, so its pitch must not reach home, whose news below has no PitchingStartA.
  // Home's second pitch is swallowed as well, since away's news ends up empty.
  away->Say(Peer::Fastball());
  sayTwice(home, Peer::Fastball());
  EXPECT_EQ(away->Await<PitchingStartA>()->BallSpeed, 90);
  HittingDataQ swing;
  // A swing that holds NAN is dropped without using up the one swing of the turn: home's first
  // HittingDataA is the later one, with V at 40.
  swing.BallData = HittingBallData{90, 20, NAN};
  away->Say<BuntQ>();
  sayTwice(away, PitchingCopyQ());
  sayTwice(away, SwingStartQ());
  away->Say(swing);
  swing.BallData->V = 40;
  sayTwice(away, swing);
  sayTwice(away, CatcherBallQ());
  EXPECT_EQ(home->Await<HittingDataA>()->BallData->V, 40);
  EXPECT_EQ(home->News(), "BuntA PitchingCopyA SwingStartA CatcherBallA");
  EXPECT_EQ(away->News(), "");
}

// The two sides report different ends of the same turn. Away bats, so its summary wins: home,
// which saw a strike, is told IsWrong and gets away's two runs, while away is told that it was
// right.
TEST_F(PairTest, TheBattingSideBindsEvenWhenItsSwingCameTooLate) {
  Throw(both);
  away->Say<PitchingCopyQ>();
  ASSERT_TRUE(home->Await<PitchingCopyA>());
  home->Say<CatcherBallQ>();
  away->Say(EndOf(away, [](BattleTurnInfo& summary) { summary.Score[16] = 2; }));
  EXPECT_EQ(home->News(), "CatcherBallA") << "or it would wait for ever";

  home->Say(EndOf(home, [](BattleTurnInfo& summary) { summary.StrikeCount = 1; }));
  EXPECT_FALSE(away->Await<TurnEndAll>()->IsWrong);
  const auto end = home->Await<TurnEndAll>();
  EXPECT_TRUE(end->IsWrong);
  EXPECT_EQ(end->BattleTurnInfo->GetAwayTeamScore(), 2);
  // Neither summary reports this count. It comes from the one pitch that was thrown.
  EXPECT_EQ(end->BattleTurnInfo->PitchingCount->PitchingCount, LocalServer::StaminaOf(200001) - 1);
}

TEST_F(PairTest, APickOffTakesThePlaceOfThePitchUntilBothAreReady) {
  PlayTurn(both, [](BattleTurnInfo& summary) { summary.Base2Runner = 0; });
  Pass<TurnStartQ, TurnStartAll>(both);
  // A click before home's own ReadyQ is refused, and home is told so.
  home->Say(Click(HomeAway::Home, Base::Base2));
  EXPECT_FALSE(home->Await<ClickBaseA>()->IsAllowed);
  home->Say<ReadyQ>();
  // The click names the wrong side on purpose. Away must see HomeAway::Home, which is the side of
  // the sender.
  home->Say(Click(HomeAway::Away, Base::Base1));
  EXPECT_EQ(away->Await<ClickBaseA>()->HomeAway, HomeAway::Home) << "whatever it claims to be";
  away->Say<ReadyQ>();
  // Away's ReadyQ brings home neither a ReadyA nor a ReadyAll, because the pick-off has already
  // taken this turn.
  EXPECT_EQ(home->News(), "ReadyA ClickBaseA");

  for (const Ref<Peer>& peer : both) peer->Say(EndOf(peer));
  // One pitch was thrown in PlayTurn and none in the turn of the pick-off, so one is missing from
  // the stamina and not two.
  EXPECT_EQ(home->Await<TurnEndAll>()->BattleTurnInfo->PitchingCount->PitchingCount,
            LocalServer::StaminaOf(200001) - 1);
  GetReady(both);
  // Once both are ready a click is refused, and only the one who clicked hears of it.
  away->Say(Click(HomeAway::Away, Base::Base3));
  EXPECT_FALSE(away->Await<ClickBaseA>()->IsAllowed);
  EXPECT_EQ(home->News(), "");
}

TEST_F(PairTest, OnlyASpentPitcherIsRelievedAndOnlyByHisOwnSide) {
  const auto tell = [](int left) {
    // Captures by copy, since the returned lambda is called after tell and its parameter are gone.
    return [=](BattleTurnInfo& summary) { summary.PitchingCount = New<PitcherPitchingCount>(200001, left); };
  };
  Throw(both);
  // The two reports contradict each other, 0 against 99, and neither is taken over: the count
  // stays at the full stamina less the one pitch thrown.
  away->Say(EndOf(away, tell(0)));
  home->Say(EndOf(home, tell(99)));
  EXPECT_EQ(home->Await<TurnEndAll>()->BattleTurnInfo->PitchingCount->PitchingCount,
            LocalServer::StaminaOf(200001) - 1);

  PlayTurn(both, tell(0));
  ChangePitcherSelectedQ change;
  change.IsMine = true;
  change.PitcherId = 200005;
  home->Say(change);
  EXPECT_EQ(away->Await<ChangePitcherSelectedA>()->PitcherId, 200005);
  // The same request fails the second time, because the pitcher on the mound is now 200005, who is
  // not spent.
  home->Say(change);
  EXPECT_EQ(home->News(), "ChangePitcherSelectedA Error");
}

TEST_F(PairTest, BothAreSettledAndPlayAgainOnlyIfBothWantTo) {
  // Finish returns the result of the first peer in the list, here home. The loser's is read from
  // its results afterwards, which is why the order of these two declarators matters.
  const auto won = Finish({home, away}, 2, 1), lost = away->results.back();
  EXPECT_EQ(lost->WinTeam, HomeAway::Home);
  EXPECT_EQ(lost->OtherRewardGold, won->MyRewardGold);
  EXPECT_EQ(won->OtherPostContinuousWinLose, -1);
  EXPECT_EQ(won->OtherGlobalRank, lost->MyGlobalRank);

  home->Say<RematchQ>();
  // However long home waits, its wish alone starts nothing: away has heard one RematchA and no
  // RematchAll.
  Wait(60);
  EXPECT_EQ(away->News(), "RematchA");
  away->Say<RematchQ>();
  const auto rematch = away->Await<RematchAll>(2);
  EXPECT_EQ(rematch->HomeTeam->BattleTeam->Deck->CurrentPitcherIndex, 1);
  home->Say<GameOutQ>();  // It has crossed the rematch.
  // The late GameOutQ gets no GameOutA and does not end the new match, which is loaded and
  // finished below.
  EXPECT_EQ(home->News(), "RematchA RematchA RematchAll");
  Load(both);
  Finish(both, 0, 0);
  EXPECT_EQ(GamesOf(home), 2);

  home->Say<RematchQ>();
  // If the other hangs up while a rematch is pending, home is told who left, no rematch follows
  // and the server keeps no match.
  away->Hang();
  EXPECT_EQ(home->Await<GameOutA>()->Suid, away->phone.suid);
  EXPECT_FALSE(home->Await<RematchAll>(3));
  EXPECT_EQ(MatchesKept(), 0);
}

}  // namespace
}  // namespace Scripted
