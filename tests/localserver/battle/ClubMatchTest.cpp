// Matches of the club league. What they share with the league's is tested there.
#include "localserver/features/club/ClubLeague.h"
#include "match/link/MatchSetUp.h"
#include "model/account/UserData.h"
#include "protocol/club/ConfrontationMessages.h"
#include "tests/localserver/battle/BattleTest.h"

namespace Scripted {
namespace {

// Adds what a club match has of its own: an end told by the club protocol's GameEnd, and
// membership and ranking points, which are read on the server's side through Kept and Behind, not
// asked for by the phone.
class ClubMatchTest : public BattleTest {
 protected:
  // Plays a last turn whose score is given as peers[0] sees it, waits until every peer has heard
  // the end, and only then has them acknowledge it. It returns what peers[0] noted; the other
  // side's result has to be read from that peer's own clubResults.
  static Ref<ZezClubBattle::GameEndResult> FinishForClub(const Peers& peers, int own, int others) {
    PlayTurn(peers, FinalScore(peers[0]->side, own, others));
    for (const Ref<Peer>& peer : peers) EXPECT_TRUE(peer->Await<ZezClubBattle::GameEnd>());
    for (const Ref<Peer>& peer : peers) peer->Say<GameEndReceived>();
    return peers[0]->clubResults.back();
  }
  int64_t ClubOf(const Ref<Peer>& peer) { return Kept<LocalServer::Membership>(peer)->Club; }
  // A sum over the ranking, so a club that isn't listed counts as 0 points and needs no case of
  // its own.
  int PointsOf(const Ref<Peer>& peer, int64_t club) {
    int points = 0;
    Behind(peer, [&](LocalServer::Call& call) {
      for (const auto& placing : LeagueRanking(call)) points += placing.suid == club ? placing.points : 0;
    });
    return points;
  }
};

TEST_F(ClubMatchTest, OneAloneMeetsTheNextClubInRankWithTheTeamOfHisOwn) {
  const Ref<Peer> me = NewClubPeer();
  me->Enter();
  // Await returns as soon as the match has come, so eleven seconds are a ceiling. Nobody else
  // enters here, hence the machine as opponent.
  const auto match = me->Await<ZezClubBattle::BattleMatch>(11);
  ASSERT_TRUE(match);
  EXPECT_TRUE(match->IsAiMatch);
  // Note set the side when the match arrived. Picking the teams by it lets the test hold whichever
  // side the server dealt.
  const bool isHome = me->side == HomeAway::Home;
  const UserSlimInfo &own = isHome ? *match->HomeTeam : *match->AwayTeam,
                     &other = isHome ? *match->AwayTeam : *match->HomeTeam;
  EXPECT_EQ(own.ClubName, ClubNameFor(me));
  EXPECT_THAT(std::string(other.ClubName), StartsWith("CPU "));
  EXPECT_NE(own.UniformId, other.UniformId);
  EXPECT_THAT(own.ConfrontationTeam->Deck, SameAs(me->phone.Ask(ConfrontationInfoReq())->Info->Team->Deck));
  // Distinct owners are counted: were two of nine batters one player's, the set would hold eight.
  std::set<int64_t> owners;
  for (const auto& card : other.ConfrontationTeam->Batters) owners.insert(card->Suid);
  EXPECT_EQ(owners.size(), 9);
  // UserData is one for the whole process, whatever the number of peers, so it has to name this
  // peer before the client's own set-up runs on his match.
  UserData::Instance()->Suid = me->phone.suid;
  EXPECT_NO_THROW(SetUpMatch(*match)) << "a client can play it";

  Load({me});
  // Read before the last turn, so that the difference afterwards is the reward alone: the old gold
  // plus the first reward's count must be both what the account holds and what the result's Money
  // tells.
  const int64_t gold = GoldOf(me);
  const auto result = FinishForClub({me}, 1, 0);
  EXPECT_EQ(result->WinTeam, me->side);
  EXPECT_EQ(result->ClubPoint, 3);
  EXPECT_GT(result->MyClubRank, 0);
  EXPECT_EQ(GoldOf(me), gold + result->Rewards[0]->Count);
  EXPECT_EQ(result->Money->AllGold(), GoldOf(me));
  EXPECT_EQ(RecordOf(me).Win, 1);
  // A club match enters the player's record as a win, yet leaves his league standing without a
  // game.
  EXPECT_EQ(Kept<LocalServer::LeagueStanding>(me)->GamesPlayed(), 0);
}

TEST_F(ClubMatchTest, ARuleAWeekSetsTheCountWithWhichEachBatterBegins) {
  // A day past the end of the running week lies within a round. On the boundary itself entry is
  // refused, as the last test here shows.
  const DateTime tuesday =
      LocalServer::Period::At(LocalServer::Cycle::Week, app.clock.utc).End() + TimeSpan::FromDays(1);
  std::map<ConfrontationType, std::string> counts;
  const int weeks = LocalServer::Content<LocalServer::ClubLeagueRules>().Weeks.Count();
  for (int week = 0; week < weeks; ++week) {
    // Steps of seven days from one weekday put each pass into the next week, and so each entry of
    // Weeks gets its turn. A new peer each time carries nothing over from the week before.
    app.clock.utc = tuesday + TimeSpan::FromDays(7 * week);
    const Ref<Peer> me = NewClubPeer();
    me->Enter();
    const auto match = me->Await<ZezClubBattle::BattleMatch>(11);
    const BattleStatusOption& start = *match->BattleStatusOption;
    // Keyed by the rule, so a rule that comes up in two weeks is held once, and the pairs below
    // are compared in the order of the enum's values.
    counts[match->ConfrontationType] = Format("{0}-{1}", start.StartBallCount, start.StartStrikeCount);
    EXPECT_EQ(me->phone.Ask(ConfrontationInfoReq())->Info->ConfrontationType, match->ConfrontationType);
    if (match->ConfrontationType != ConfrontationType::FullCount) continue;

    Load({me});
    // From 3-2 a third strike is an out. After the rejoin the next batter must stand at 3-2 with
    // one out: the rule's count comes back for him, not 0-0.
    PlayTurn({me}, [](BattleTurnInfo& summary) { summary.StrikeCount = 3; });
    ASSERT_TRUE(me->StartAgain());
    EXPECT_EQ(me->Await<ZezClubBattle::Reconnect>()->ConfrontationType, ConfrontationType::FullCount);
    me->Say<ReconnectLoadingEndQ>();
    const BattleTurnInfo s = *me->Await<ReconnectGameStart>()->BattleTurnInfo;
    EXPECT_EQ(Format("{0}-{1}, {2} out", s.BallCount, s.StrikeCount, s.OutCount), "3-2, 1 out");
  }
  using enum ConfrontationType;
  EXPECT_THAT(counts, ElementsAre(testing::Pair(NoCount, "0-0"), testing::Pair(FullCount, "3-2"),
                                  testing::Pair(TwoStrike, "0-2"), testing::Pair(PowerHit, "0-0"),
                                  testing::Pair(FourSeamNotAllowed, "0-0"), testing::Pair(FourSeamOnly, "0-0")));
}

TEST_F(ClubMatchTest, TwoClubsMeetAndEachIsPaidForWhoBeganForIt) {
  const Peers both = {NewClubPeer(), NewClubPeer()};
  Begin(both);
  EXPECT_EQ(both[0]->side, LocalServer::Opposite(both[1]->side));
  const int64_t club = ClubOf(both[0]), others = ClubOf(both[1]);
  // Another account joins first, so that the club still has a member once the peer has left it.
  // From here on he belongs to no club, and his win must count for the one he began with.
  Behind(both[0], [&](LocalServer::Call& call) {
    LocalServer::JoinClub(call, club, 1900);
    LocalServer::LeaveClub(call, *LocalServer::ClubOf(call), both[0]->phone.suid);
  });
  // Asked through the other peer, who still has a club when the match is over.
  const int before = PointsOf(both[1], club);
  const auto result = FinishForClub(both, 2, 1);
  EXPECT_EQ(result->ClubPoint, 3);
  EXPECT_EQ(PointsOf(both[1], club), before + 3);
  // The loser's club gets no points, but the loser himself isn't left without a reward.
  EXPECT_EQ(both[1]->clubResults[0]->ClubPoint, 0);
  EXPECT_EQ(PointsOf(both[1], others), 0);
  EXPECT_FALSE(both[1]->clubResults[0]->Rewards.empty());
}

TEST_F(ClubMatchTest, AMatchOutlastsTheServerAndAChangeOfClubsAndIsPaidOnce) {
  const Peers both = {NewClubPeer(), NewClubPeer()};
  Begin(both);
  PlayTurn(both);
  const int64_t club = ClubOf(both[0]), others = ClubOf(both[1]);
  // One turn has been played, so the match must come back from what the server has kept, not from
  // its start.
  RestartServer();
  // Now both players are in the same club. The points must still follow the clubs with which they
  // began.
  Behind(both[0], [&](LocalServer::Call& call) {
    JoinClub(call, club, 1900);
    JoinClub(call, others, both[0]->phone.suid);
  });
  for (const Ref<Peer>& peer : both) {
    ASSERT_TRUE(peer->StartAgain());
    EXPECT_TRUE(peer->Await<ZezClubBattle::Reconnect>());
    peer->Say<ReconnectLoadingEndQ>();
  }
  EXPECT_TRUE(both[0]->Await<ReconnectGameStart>());
  Wait(0.1f);
  // Who comes back second is let in with the first one's next turn, so both[1] hears
  // ReconnectGameStart only after this.
  both[0]->Say<TurnStartQ>();
  EXPECT_TRUE(both[1]->Await<ReconnectGameStart>());
  const int before = PointsOf(both[1], club);
  const int64_t gold = GoldOf(both[0]);
  // Not FinishForClub, since that acknowledges the end, and here the server must go down before
  // anyone has.
  PlayTurn(both, FinalScore(both[0]->side, 2, 1));
  for (const Ref<Peer>& peer : both) EXPECT_TRUE(peer->Await<ZezClubBattle::GameEnd>());

  // Nobody has said that they have heard it.
  RestartServer();
  // StartAgain loads the account before it asks for a match. The load already brings the result,
  // which leaves nothing to rejoin.
  for (const Ref<Peer>& peer : both) EXPECT_FALSE(peer->StartAgain()) << "the account has it";
  EXPECT_EQ(PointsOf(both[1], club), before + 3);
  EXPECT_EQ(PointsOf(both[1], others), 0);
  EXPECT_EQ(GoldOf(both[0]), gold + both[0]->clubResults[0]->Rewards[0]->Count);
  EXPECT_EQ(MatchesKept(), 0);
}

TEST_F(ClubMatchTest, MatesDoNotMeetAndWhoGivesUpIsNotPaid) {
  const Peers mates = {NewClubPeer(), NewClubPeer()};
  const Ref<Peer> stranger = NewClubPeer();
  // Makes the two members of one club before either enters.
  Behind(mates[1], [&](LocalServer::Call& call) {
    DissolveClub(call, *LocalServer::ClubOf(call));
    JoinClub(call, ClubOf(mates[0]), mates[1]->phone.suid);
  });
  for (const Ref<Peer>& peer : mates) peer->Enter();
  // Both wait at the same time and still get no match from each other; one comes within three
  // seconds once a stranger enters.
  Wait(5);
  EXPECT_THAT(mates[0]->News() + mates[1]->News(), Not(HasSubstr("BattleMatch")));
  stranger->Enter();
  ASSERT_TRUE(stranger->Await<BattleMatch>(3));
  const int64_t gold = GoldOf(stranger);
  // A second entry while his match is open gives that match up.
  stranger->Enter();
  // Either mate may have been drawn. Who wasn't still has no side, because Note sets it with the
  // match.
  const Ref<Peer> left = mates[0]->side != HomeAway::None ? mates[0] : mates[1];
  // The mate was still loading when the stranger left, so he reports that he has loaded before the
  // end is awaited.
  left->Say<LoadingEndQ>();
  ASSERT_TRUE(left->Await<ZezClubBattle::GameEnd>());
  EXPECT_TRUE(left->clubResults[0]->IsUnearnedWin);
  EXPECT_EQ(left->clubResults[0]->ClubPoint, 3);
  EXPECT_EQ(GoldOf(stranger), gold);
  EXPECT_EQ(RecordOf(stranger).Lose, 1);
}

TEST_F(ClubMatchTest, OnlyAMemberEntersAndOnlyDuringARound) {
  const Ref<Peer> me = NewPeer();
  EXPECT_EQ(me->phone.ResultOf(ConfrontationEnterReq()), Result::ClubNotExists);
  Behind(me, [](LocalServer::Call& call) { FoundClub(call, "Owls"); });
  // Enter chooses its request by the mode, and the peer its set of messages, so this must come
  // first.
  me->mode = BattleMode::Club;
  me->Enter();
  // The entrance was granted already. Membership is checked again while he waits, so the refusal
  // comes over the battle connection and not as the answer to a request.
  Behind(me, [](LocalServer::Call& call) { DissolveClub(call, *LocalServer::ClubOf(call)); });
  EXPECT_EQ(me->Await<ZezBattle::Error>(5)->Result, Result::ClubNotExists);

  Behind(me, [](LocalServer::Call& call) { FoundClub(call, "Owls"); });
  app.clock.utc = LocalServer::Period::At(LocalServer::Cycle::Week, app.clock.utc).End();
  EXPECT_EQ(me->phone.ResultOf(ConfrontationEnterReq()), Result::ClubConfrontationOutOfSchedule);

  app.clock.utc += TimeSpan::FromDays(1);
  me->Enter();
  // One day and six more make seven since the last boundary, which is the next one. Who was let in
  // during the round is refused when it closes on him.
  app.clock.utc += TimeSpan::FromDays(6);
  EXPECT_EQ(me->Await<ZezBattle::Error>(5)->Result, Result::ClubConfrontationOutOfSchedule);
}

}  // namespace
}  // namespace Scripted
