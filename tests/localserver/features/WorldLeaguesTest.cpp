/*
 * Sends bench players abroad to a league and follows the season until its reward is paid. The
 * fixture opens the mode and trains a bench; Hiring finds a team with vacancies, Bench picks cards
 * for them, and Send dispatches these. From then on the clock alone drives the season, so the
 * tests call Wait and ask again. A season ends by being completed or cancelled, after which the
 * league is ready for another.
 */
#include "localserver/features/league/LeagueStanding.h"
#include "localserver/features/modes/WorldLeagues.h"
#include "localserver/features/player/LineUp.h"
#include "localserver/rules/Belongings.h"
#include "localserver/rules/Cards.h"
#include "protocol/league/WorldLeagueMessages.h"
#include "protocol/player/CardGrowthMessages.h"
#include "tables/modes/WorldLeagueTables.h"
#include "tests/localserver/features/PlayerTest.h"

namespace {

// It has played the games that open the mode, and its bench has a trained player for every position.
class WorldLeaguesTest : public SettledPlayerTest {
 protected:
  WorldLeaguesTest() {
    Behind([](LocalServer::Call& call) {
      // Eight wins are exactly enough to open the mode; a later test shows that seven are not.
      call.account->Kept<LocalServer::LeagueStanding>()->Record->Win = 8;
      for (const auto& card : LocalServer::CardsInPlay()) {
        if (card.rarity != Zez::Rarity::Minor) continue;
        Grant(call, {card.Copies(1)});
        // The card must be granted first, since Find looks it up in the player's own collection.
        call.account->Kept<LocalServer::Collection>()->Find(card.basicId)->Level = 10;
      }
    });
  }

  template <class Req>
  Ref<typename Req::Answer> Ask(int league = 1) {
    return phone.Ask(With(&Req::WorldLeagueBasicId, league));
  }

  // The first team that needs someone.
  Ref<Zez::WorldLeagueTeam> Hiring(int league = 1) {
    return Ask<WorldLeagueDetailInfoGetReq>(league)->Teams.Find(
        [](const auto& team) { return !team->RequiredPositions.empty(); });
  }
  // Picks the first fitting minor card for each position and skips cards already taken. The result
  // keeps the order of the positions, so entry i answers vacancy i; a position without a fitting
  // card would make the list shorter.
  List<int32_t> Bench(const List<Zez::PositionType>& positions) {
    auto chosen = List<int32_t>::Empty();
    for (const auto position : positions) {
      for (const auto& card : LocalServer::CardsInPlay()) {
        // A designated hitter may be any batter, whatever position the card has.
        const bool fits =
            card.position == position || (position == Zez::PositionType::DH && card.type == Zez::ItemType::Batter);
        if (card.rarity != Zez::Rarity::Minor || !fits || chosen.Contains(card.basicId)) continue;
        chosen.Add(card.basicId);
        break;
      }
    }
    return chosen;
  }
  Result Send(int team, const List<int32_t>& players) {
    WorldLeagueDispatchReq request;
    request.WorldLeagueTeamId = team;
    request.PlayerBasicIds = players;
    return phone.ResultOf(request);
  }
  // The assertion leaves this helper only, so a failed dispatch is reported but the calling test
  // goes on.
  void SendAnyone(int league = 1) {
    const auto team = Hiring(league);
    ASSERT_EQ(Send(team->TeamId, Bench(team->RequiredPositions)), Result::OK);
  }
  // Relies on the leagues being listed by id from 1 without gaps.
  Ref<WorldLeagueInfo> Info(int league = 1) { return phone.Ask(WorldLeagueInfoGetReq())->WorldLeagueInfos[league - 1]; }
  void Wait(int minutes) { app.clock.utc += TimeSpan::FromMinutes(minutes); }
};

TEST_F(WorldLeaguesTest, ASeasonIsPlayedDayByDayAndPaysOnce) {
  SendAnyone();
  const List<int32_t> sent = Info()->DispatchPlayers;
  EXPECT_EQ(sent.Count(), 3);
  EXPECT_EQ(Info()->State, WorldLeagueState::Dispatching);
  int wins = 0, homeRuns = 0;
  // A day takes two minutes. The standings are read after 0, 20, 40 and 58 minutes, which gives 0,
  // 10, 20 and 29 days played.
  for (const int days : {0, 10, 20, 29}) {
    const auto standing = Ask<WorldLeagueProcessingReq>()->ProcessingInfo;
    EXPECT_EQ(standing->Win + standing->Draw + standing->Lose, days);
    // The exchange hands back the previous count and stores the new one, so wins, like the award
    // count below, may not fall between two looks.
    EXPECT_GE(standing->Win, std::exchange(wins, standing->Win));
    EXPECT_GE(standing->AwardPlayers[0]->Count, std::exchange(homeRuns, standing->AwardPlayers[0]->Count));
    // Waiting 18 minutes instead of 20 stops at minute 58, one day before the end, where the
    // reward must still be refused. The last wait then passes the 60 minutes of the whole season.
    Wait(days == 20 ? 18 : 20);
    if (days == 20) EXPECT_EQ(Ask<WorldLeagueCompleteReq>()->Result, Result::WorldLeagueCompleteFailed);
  }

  Restart();
  EXPECT_EQ(Info()->State, WorldLeagueState::Rewardable);
  const int64_t gold = MyAccount()->Wallet->FreeGold;
  const auto end = Ask<WorldLeagueCompleteReq>();
  int won = 0, lost = 0;
  for (int rank = 1; const auto& team : end->WorldLeagueTeamResults) {
    EXPECT_EQ(team->Rank, rank++);
    EXPECT_EQ(team->Win + team->Draw + team->Lose, 30);
    // The final table has to continue the standing last seen on day 29, not be drawn anew.
    if (team->TeamId == end->WorldLeagueTeamId) EXPECT_GE(team->Win, wins);
    won += team->Win;
    lost += team->Lose;
  }
  // The teams play among themselves, so a win for one is a loss for another and the sums agree.
  EXPECT_EQ(won, lost);
  ASSERT_EQ(end->AwardPlayers.Count(), 6);
  for (int kind = 1; const auto& award : end->AwardPlayers) EXPECT_EQ(+award->Type, kind++);
  EXPECT_GT(MyAccount()->Wallet->FreeGold, gold);
  EXPECT_EQ(end->Reward->Money->FreeGold, MyAccount()->Wallet->FreeGold);

  EXPECT_EQ(Info()->State, WorldLeagueState::Ready);
  EXPECT_EQ(Ask<WorldLeagueCompleteReq>()->Result, Result::WorldLeagueNotDispatched);
}

TEST_F(WorldLeaguesTest, OnlyFittingPlayersWhoAreAtHomeMayLeave) {
  const auto team = Hiring();
  const int32_t id = team->TeamId;
  const List<int32_t> good = Bench(team->RequiredPositions);
  // Changes a copy of the good list, so every attempt differs from a valid dispatch in a single
  // way.
  auto sending = [&](auto change) {
    List<int32_t> players = good.Clone();
    change(players);
    return Send(id, players);
  };
  EXPECT_EQ(sending([](auto& players) { players.RemoveAt(0); }), Result::InvalidParameter) << "one short";
  EXPECT_EQ(sending([](auto& players) { players[0] = players[1]; }), Result::InvalidParameter) << "one twice";
  EXPECT_EQ(sending([](auto& players) { players[0] = 100054; }), Result::PlayerNotOwned);
  EXPECT_EQ(sending([](auto& players) { players = {}; }), Result::InvalidParameter);
  const auto lineUp = MyAccount()->Kept<LocalServer::LineUp>();
  for (int i = 0; i < good.Count(); ++i) {
    const auto position = team->RequiredPositions[i];
    // Takes the regular who plays this very position, so that being in the line-up is the reason
    // for the refusal. Fielders are indexed by position number minus one, while pitchers have
    // lists of their own.
    const int32_t regular = position == Zez::PositionType::SP   ? lineUp->Starters[0]
                            : position == Zez::PositionType::RP ? lineUp->Relievers[0]
                                                                : lineUp->Fielders[+position - 1];
    EXPECT_EQ(sending([&](auto& players) { players[i] = regular; }), Result::InvalidParameter) << "from the line-up";
  }
  const auto idle =
      Ask<WorldLeagueDetailInfoGetReq>()->Teams.Find([](const auto& one) { return one->RequiredPositions.empty(); });
  EXPECT_EQ(Send(idle->TeamId, good), Result::WorldLeagueTeamNotExists);
  EXPECT_EQ(Send(201, good), Result::WorldLeagueNotExists) << "a league that the class has not opened";
  EXPECT_EQ(Ask<WorldLeagueDetailInfoGetReq>(9)->Result, Result::WorldLeagueNotExists);

  auto playGames = [&](int games) {
    // Overwrites the number of wins rather than adding to it, so it can also close the mode again.
    Behind([=](LocalServer::Call& call) { call.account->Kept<LocalServer::LeagueStanding>()->Record->Win = games; });
  };
  playGames(7);
  EXPECT_EQ(Send(id, good), Result::WorldLeagueNotExists) << "too early";
  playGames(8);
  // The unchanged list is accepted at last, which also shows that no refused attempt had sent
  // anyone away.
  EXPECT_EQ(Send(id, good), Result::OK);
  EXPECT_EQ(Send(id, good), Result::WorldLeagueTeamNotExists);
  // A player who is abroad cannot be trained.
  EXPECT_EQ(phone.ResultOf(With(&PlayerLevelUpReq::PlayerBasicId, good[0])), Result::InvalidParameter);
}

TEST_F(WorldLeaguesTest, ASeasonCanBeCutShortOrBoughtToItsEnd) {
  EXPECT_EQ(Ask<WorldLeagueDispatchCancelReq>()->Result, Result::WorldLeagueNotDispatched);
  SendAnyone();
  EXPECT_EQ(Ask<WorldLeagueDispatchCancelReq>()->Result, Result::OK);
  EXPECT_EQ(Info()->State, WorldLeagueState::Ready);

  SendAnyone();
  // Three of the sixty minutes remain, and buying them off costs one gem.
  Wait(57);
  const int32_t gems = MyAccount()->Wallet->FreeGem;
  EXPECT_EQ(Ask<WorldLeagueImmediateCommitReq>()->Money->FreeGem, gems - 1);
  // Buying the end finishes the season but does not collect the reward, so there is nothing left
  // to cancel and completing still works.
  EXPECT_EQ(Ask<WorldLeagueDispatchCancelReq>()->Result, Result::WorldLeagueNotDispatched) << "its reward waits";
  EXPECT_EQ(Ask<WorldLeagueCompleteReq>()->Result, Result::OK);
}

TEST_F(WorldLeaguesTest, EveryLeagueHasTeamsAndPrizes) {
  Behind([](LocalServer::Call& call) { call.account->Kept<LocalServer::Career>()->Class = Zez::UserClass(16); });
  const auto leagues = phone.Ask(WorldLeagueInfoGetReq())->WorldLeagueInfos;
  for (const auto& league : leagues) {
    const auto teams = Ask<WorldLeagueDetailInfoGetReq>(league->BasicId)->Teams;
    ASSERT_EQ(teams.Count(), 6) << league->BasicId;
    EXPECT_EQ(teams[0]->Rewards[WorldLeagueRewardType::Ovr]->Item.Count(), 2);
    EXPECT_EQ(teams[0]->AllPlayers.Count(), 15);
  }
}

// A new player's bench is short.
TEST_F(WorldLeaguesTest, OneTeamInEachOfferAsksForWhomThePlayerCanSpare) {
  using enum Zez::PositionType;
  constexpr int League = 3, LevelForItsEasiestTeams = 2;
  const std::vector positions = {C, SS, SP, RP};
  // Must be chosen before the other cards are removed: these four are what the player can spare.
  const List<int32_t> kept = Bench(List<Zez::PositionType>::From(positions));
  Behind([&](LocalServer::Call& call) {
    call.account->Kept<LocalServer::Career>()->Class = Zez::UserClass(8);
    const auto cards = call.account->Kept<LocalServer::Collection>();
    // Keeps the line-up and the four spare cards, so that no one else is free to leave.
    auto leaves = [&](const auto& card) {
      return !call.account->Kept<LocalServer::LineUp>()->Has(card->BasicId) && !kept.Contains(card->BasicId);
    };
    cards->Batters.RemoveIf(leaves);
    cards->Pitchers.RemoveIf(leaves);
    for (const int32_t card : kept) cards->Find(card)->Level = 1;
  });
  // The offer is first seen while the four are at level 1. The first round below falls on the same
  // day, so the offer must suit their raised level without waiting for a new one.
  Ask<WorldLeagueDetailInfoGetReq>(League);  // Nobody would take them yet.
  Behind([&](LocalServer::Call& call) {
    for (const int32_t card : kept) {
      call.account->Kept<LocalServer::Collection>()->Find(card)->Level = LevelForItsEasiestTeams;
    }
  });
  for (int day = 0; day < 5; ++day) {
    const auto teams = Ask<WorldLeagueDetailInfoGetReq>(League)->Teams;
    EXPECT_EQ(teams.Count(), 6);
    EXPECT_EQ(std::ranges::count_if(teams, [](const auto& team) { return !team->RequiredPositions.empty(); }), 3);
    // The positions are compared in order, which lets the kept cards be sent as they are.
    const auto easy = teams.Find([&](const auto& team) { return team->RequiredPositions.ToVector() == positions; });
    ASSERT_TRUE(easy);
    EXPECT_EQ(Send(easy->TeamId, kept), Result::OK) << "and they are good enough for it";
    // Brings the players home, or they could not be sent again the next day.
    EXPECT_EQ(Ask<WorldLeagueDispatchCancelReq>(League)->Result, Result::OK);
    DaysPass(1);
  }
}

}  // namespace
