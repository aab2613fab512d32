/*
 * Sends changes of the batting and pitching line-up, each built from the line-up the account
 * already has. A valid change must survive a restart together with the captain, whom both requests
 * carry. The refusals start from a valid request and spoil one thing at a time, so the result can
 * be traced to that change.
 */
#include "localserver/features/modes/WorldLeagues.h"
#include "localserver/features/player/LineUp.h"
#include "protocol/player/LineUpMessages.h"
#include "tests/localserver/features/PlayerTest.h"

namespace {

class ServerLineUpTest : public SettledPlayerTest {
 protected:
  ServerLineUpTest() {
    // The lists are cloned so that a swap in a test alters the request and not the line-up held by
    // the account.
    const auto lineUp = MyAccount()->Kept<LocalServer::LineUp>();
    batters.BatterIds = lineUp->BattingOrder.Clone();
    batters.DefenderIds = lineUp->Fielders.Clone();
    batters.CaptainBasicId = lineUp->Captain;
    pitchers.StartingPitcherIds = lineUp->Starters.Clone();
    pitchers.RelayPitcherIds = lineUp->Relievers.Clone();
    pitchers.CaptainBasicId = lineUp->Captain;
  }

  BatterLineUpChangeReq batters;
  PitcherLineUpChangeReq pitchers;
};

TEST_F(ServerLineUpTest, ALineUpIsKeptWithItsCaptain) {
  std::swap(batters.BatterIds[0], batters.BatterIds[8]);
  const int32_t captain = batters.CaptainBasicId = batters.BatterIds[3];
  EXPECT_TRUE(phone.Ask(batters)->Success);
  std::swap(pitchers.StartingPitcherIds[0], pitchers.StartingPitcherIds[1]);
  // The pitchers' request names a captain too, and without this line it would still carry the old
  // one.
  pitchers.CaptainBasicId = captain;
  EXPECT_EQ(phone.Ask(pitchers)->CaptainBasicId, captain);

  Restart();
  const Ref<Deck> deck = Load()->Team->Decks[0];
  EXPECT_EQ(deck->BatterIds[8]->BasicId, batters.BatterIds[8]);
  EXPECT_EQ(deck->StartingPitcherIds[0]->BasicId, pitchers.StartingPitcherIds[0]);
  EXPECT_EQ(deck->CaptainBasicId, captain);
}

TEST_F(ServerLineUpTest, NoLineUpIsTakenWithWhichNoMatchCouldBePlayed) {
  // Works on a copy with lists of its own, so one change does not leak into the next case.
  auto batting = [&](auto change) {
    auto request = batters;
    request.BatterIds = request.BatterIds.Clone();
    request.DefenderIds = request.DefenderIds.Clone();
    change(request);
    return phone.ResultOf(request);
  };
  // Swaps a player in both lists, so that they still agree and only the intended fault is left.
  // The batting order comes first, because it looks for the old id that the next line overwrites.
  auto replace = [](auto& request, int place, int32_t id) {
    std::ranges::replace(request.BatterIds, request.DefenderIds[place], id);
    request.DefenderIds[place] = id;
  };
  EXPECT_EQ(batting([&](auto& r) { replace(r, 0, 100054); }), Result::PlayerNotOwned);
  EXPECT_EQ(batting([&](auto& r) { replace(r, 8, 200001); }), Result::InvalidParameter) << "a pitcher bats";
  EXPECT_EQ(batting([&](auto& r) { replace(r, 0, r.DefenderIds[1]); }), Result::InvalidParameter) << "one plays twice";
  EXPECT_EQ(batting([&](auto& r) { std::swap(r.DefenderIds[1], r.DefenderIds[2]); }), Result::InvalidParameter)
      << "out of position";
  EXPECT_EQ(batting([&](auto& r) { r.BatterIds[0] = r.BatterIds[1]; }), Result::InvalidParameter) << "two lists";
  EXPECT_EQ(batting([&](auto& r) { r.BatterIds = {}; }), Result::InvalidParameter);
  EXPECT_EQ(batting([&](auto& r) { r.DefenderIds = {}; }), Result::InvalidParameter);
  EXPECT_EQ(batting([&](auto& r) { r.CaptainBasicId = 100054; }), Result::InvalidParameter);
  EXPECT_EQ(batting([&](auto& r) { r.DeckIndex = 1; }), Result::InvalidParameter);

  auto relieved = pitchers;
  // A starter is listed as a reliever as well, so the same pitcher would be used twice.
  relieved.RelayPitcherIds = {pitchers.StartingPitcherIds[0], 200004, 200005};
  EXPECT_EQ(phone.ResultOf(relieved), Result::InvalidParameter);

  Behind([&](LocalServer::Call& call) {
    // One of the batters is away on a running tour. The batting line-up, unchanged since the
    // start, is now refused, while the pitchers, none of whom travels, still pass.
    const auto tour = New<LocalServer::Tour>(LocalServer::Tour{.Players = {batters.BatterIds[4]}});
    call.account->Kept<LocalServer::Travels>()->Leagues = {
        New<LocalServer::LeagueAbroad>(LocalServer::LeagueAbroad{.Running = tour})};
  });
  EXPECT_EQ(phone.ResultOf(batters), Result::InvalidParameter);
  EXPECT_EQ(phone.ResultOf(pitchers), Result::OK);
}

}  // namespace
