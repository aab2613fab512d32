/*
 * Plays the search for an opponent by touches, from the league page to the first pitch or back to
 * the page. A tap on play opens the search, whose state lives in the shared battle connection, and
 * the tests steer it with the leave button, the back key or messages and breaks on that line.
 * Success is read from the scene that ControllerManager has reserved, failure from the popups and
 * texts that remain.
 */
#include "app/scenes/ControllerManager.h"
#include "app/scenes/LoadingManager.h"
#include "engine/device/phone/Service.h"
#include "match/Match.h"
#include "match/link/BattleNetwork.h"
#include "model/account/UserRecordData.h"
#include "model/progress/SuperSurvivalData.h"
#include "model/team/BattleTeamData.h"
#include "protocol/account/SessionMessages.h"
#include "protocol/battle/SessionMessages.h"
#include "samples/match/MatchStage.h"
#include "tables/modes/ClassTables.h"
#include "tests/ui/league/LeagueTest.h"
#include "ui/pairing/BattleMatchUI.h"

namespace {

class SearchTest : public LeagueTest {
 protected:
  SearchTest() { OpenThePage(); }

  void Play() { Tap("btnPlayball"); }
  bool IsOnThePage() { return UI().GetPopupCount() == 0 && player.CanTap("btnPlayball"); }
  // Gives the text up to 15 seconds to appear and reports whether it did, so callers assert on the
  // result before going on.
  bool WaitToSee(std::string_view text) {
    return RunUntil([&] { return player.Sees(text); }, 15);
  }
  static bool IsEnteringTheMatch() { return ControllerManager::Instance()->reserveState == GameState::InGame; }
  static ZezBattle::BattleClient& Line() { return *BattleNetwork::Instance()->tcpClient; }

  // Collects the counted keys that end in "start", cut down to what follows the last dot:
  // "a.b.game_1ststart" becomes "game_1ststart".
  std::vector<std::string> KeysCounted() const {
    std::vector<std::string> keys;
    for (const ZezGame::ProtocolReq& request : requests) {
      const auto count = request.Protocol.As<ZezGame::KeyCountReq>();
      if (count && count->Key.ends_with("start")) keys.push_back(Split(count->Key, '.').back());
    }
    return keys;
  }
};

TEST_F(SearchTest, PlayLeaveAndPlayAgainUpToTheFirstPitchAgainstARival) {
  Play();
  EXPECT_TRUE(player.Sees("Finding an opponent"));
  EXPECT_TRUE(player.Sees("Otters"));
  EXPECT_EQ(TextIn("rewardMoney/money"), std::to_string(User().Class()->WinGold));
  Tap("btnTryLeave");
  EXPECT_TRUE(IsOnThePage());
  EXPECT_TRUE(Line().GetDisconnect());
  // Long enough for an opponent to have turned up, which shows that the search left behind does
  // not come back.
  RunSeconds(12);
  EXPECT_TRUE(IsOnThePage());

  Play();
  // The leave button goes before the opponent is presented. From then on the back key must not end
  // the search either.
  ASSERT_TRUE(RunUntil([&] { return !IsShown("btnTryLeave"); }, 5));
  EXPECT_FALSE(player.Sees("CPU "));
  player.Back();
  ASSERT_TRUE(WaitToSee("Opponent found!"));
  EXPECT_THAT(TextIn("OpponentCard/nickname"), testing::StartsWith("CPU "));
  RunSeconds(0.5f);
  EXPECT_TRUE(IsShown("OpponentCard/speech"));
  EXPECT_FALSE(IsShown("BattleMatchUI/tip"));
  EXPECT_THAT(heard, testing::Contains("Effect_MatchComplete"));
  EXPECT_EQ(Phone::Asked("System.Vibrate").size(), 1);
  EXPECT_THAT(KeysCounted(), testing::ElementsAre("game_1ststart"));

  ASSERT_TRUE(WaitToSee("Deepest"));
  ASSERT_TRUE(RunUntil([] { return !LoadingManager::Instance()->IsLoading(); }));
  Stage::RunToNextTurn();
  EXPECT_TRUE(Game().IsLeagueMatch());
  EXPECT_TRUE(Game().IsAiPlay);
  EXPECT_FALSE(player.Find("BattleMatchUI"));
}

TEST_F(SearchTest, TheBackKeyLeavesToo) {
  Play();
  player.Back();
  Settle();
  EXPECT_TRUE(IsOnThePage());
}

// Two popups are open, the notice on top of the search. The back key closes the notice alone, and
// the search beneath still has to offer its way out.
TEST_F(SearchTest, WithoutABattleServerCancelStillLeadsBack) {
  Refuse(Id::BattleConnect);
  Play();
  ASSERT_EQ(UI().GetPopupCount(), 2);
  player.Back();
  Settle();
  EXPECT_TRUE(player.Sees("Finding an opponent"));
  Tap("btnTryLeave");
  EXPECT_TRUE(IsOnThePage());
}

TEST_F(SearchTest, ALeaveThatComesTooLateIsFollowedByTheMatch) {
  // With games already on record this is no first match, so no first start is counted.
  User().record->Data->Lose = 4;
  Play();
  // Hands the client a reply to a leave that was not asked for here; the match must go on
  // regardless.
  Line().Processing(New<ZezBattle::TryLeaveA>());
  EXPECT_TRUE(RunUntil(IsEnteringTheMatch, 15));
  EXPECT_THAT(KeysCounted(), testing::IsEmpty());
}

TEST_F(SearchTest, ALineThatBreaksDuringThePresentationEntersNoMatch) {
  Play();
  ASSERT_TRUE(WaitToSee("Opponent found!"));
  Line().Disconnect();
  EXPECT_FALSE(RunUntil(IsEnteringTheMatch, 6));
  EXPECT_TRUE(player.Sees("The connection was lost"));
}

// A match counts while time remains and the streak is unbroken. The first case returns as the
// third, so the flag has to be set again after being cleared as well as the other way round.
TEST_F(SearchTest, AMatchCountsForSurvivalOnlyWhileTheEventAndTheStreakLast) {
  const struct {
    bool runs, isBroken, counts;
  } cases[] = {{true, false, true}, {true, true, false}, {true, false, true}, {false, false, false}};
  for (const auto& [runs, isBroken, counts] : cases) {
    const auto info = New<Zez::SuperSurvivalInfo>();
    if (runs) info->EndRemainTime = TimeSpan::FromHours(1);
    info->WinningBreak = isBroken;
    info->CurrentContinuousWin = 6;
    User().superSurvivalData = New<SuperSurvivalData>(info);
    Play();
    EXPECT_EQ(UserData::SuperSurvivalPlaying.Get(), counts);
    EXPECT_EQ(Join(player.Texts("superSurvivalMatchWinningUI"), " "), counts ? "6 Survival Run" : "");
    Tap("btnTryLeave");
  }
}

}  // namespace
