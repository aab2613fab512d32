// The club league's page through a week, played by touches against the local server.
#include "app/lobby/Entries.h"
#include "core/settings/SaveData.h"
#include "core/widgets/CustomToggleTap.h"
#include "engine/base/Format.h"
#include "localserver/features/club/Club.h"
#include "protocol/club/ClubRecords.h"
#include "protocol/club/ConfrontationMessages.h"
#include "samples/clubleague/SampleLeague.h"
#include "tests/support/LobbyTest.h"
#include "ui/club/ClubPopupUI.h"
#include "ui/ranking/RankingRewardListPopup.h"

namespace {

class ClubLeaguePageTest : public RichLobbyTest {
 protected:
  // The clock is set before the restart, so the game starts on that day. The sample league is then
  // played on the server, and the page is opened last to fetch the result.
  void EnterLeague(int day, int hour = 12, int minute = 0) {
    GoToLeagueDay(day, hour, minute);
    RestartGame();
    PlaySampleLeague(*server);
    ReturnToLeague();
  }
  void ReturnToLeague() {
    UI().ClearPopup();
    Common::EnterClub(ClubEntry::Confrontation);
    RunSeconds(1);
    Settle();
  }
  // The notice lies over the page and has to be closed before anything below it can be tapped.
  void SkipNotice() {
    EXPECT_TRUE(player.Sees("The Club League has begun!"));
    player.Back();
    RunSeconds(0.5f);
  }
};

TEST_F(ClubLeaguePageTest, ThePageFollowsTheWeekByItself) {
  // From 23:29 on day 1, 65 seconds lead past 23:30, when the round closes and the page turns to
  // round 2, which cannot be started yet. Half an hour later day 2 has begun and it can.
  EnterLeague(1, 23, 29);
  SkipNotice();
  EXPECT_TRUE(player.CanTap("btnStart"));
  // Requests from entering are forgotten, so the one counted below was sent by the page on its
  // own.
  requests.clear();
  RunSeconds(65);
  EXPECT_EQ(TimesHeard(ZezGame::ProtocolId::ConfrontationInfo), 1);
  EXPECT_FALSE(player.CanTap("btnStart"));
  EXPECT_TRUE(player.Sees("2 / 5"));

  const auto passTime = [this](TimeSpan time) {
    LetPass(time);
    RunSeconds(2);
    Settle();
  };
  passTime(TimeSpan::FromMinutes(30));
  EXPECT_TRUE(player.CanTap("btnStart"));
  // Four days on it is just past midnight on day 6, with the results being counted. Two hours
  // later the off day shows, and 22 more end it.
  passTime(TimeSpan::FromDays(4));
  EXPECT_TRUE(player.Sees("Counting the results..."));
  passTime(TimeSpan::FromHours(2));
  EXPECT_TRUE(player.Sees("Off Day"));
  passTime(TimeSpan::FromHours(22));
  EXPECT_FALSE(player.Sees("Off Day"));
}

TEST_F(ClubLeaguePageTest, ASeasonIsAnnouncedOnceAndItsRoundsAreLeafedThrough) {
  EnterLeague(3);
  SkipNotice();
  ReturnToLeague();
  EXPECT_FALSE(player.Sees("The Club League has begun!"));

  EXPECT_TRUE(player.Sees("3 / 5"));
  // Round 3 closes at 23:30, eleven and a half hours after noon.
  EXPECT_TRUE(player.Sees("Ends in 11h"));
  Tap("btnRight");
  Tap("btnRight");
  EXPECT_TRUE(player.Sees("5 / 5"));
  // Round 5 begins a day and a half after noon on day 3. The text is cut after the first digit of
  // the hours because the seconds already played make it 11 rather than 12.
  EXPECT_TRUE(player.Sees("Starts in 1d 1"));
  EXPECT_FALSE(player.Find("btnRight")->IsShown());
  // Four taps lead from round 5 back to round 1.
  for (int day = 4; day >= 1; --day) Tap("btnLeft");
  EXPECT_TRUE(player.Sees("1 / 5"));
  EXPECT_TRUE(player.Sees("Finished"));
  EXPECT_FALSE(player.Find("btnLeft")->IsShown());
}

TEST_F(ClubLeaguePageTest, WhoLeavesTheTabBeforeItsAnswerIsToldOfTheSeasonWhenTheyComeBack) {
  EnterLeague(3);
  // Entering has already marked this season as announced. Setting the remembered schedule to 0
  // makes the notice due again.
  SaveData::Instance()->SetConfrontationScheduleId(0);
  UI().ClearPopup();
  Common::EnterClub();
  Settle();
  const auto tabs = player.Find("menuTabs")->Get<CustomToggleTap>();
  tabs->ToggleClk(+ClubPopupUI::CLUBWINDOWS::CONFRONTATION);
  // Nothing settles between the two toggles, so the answer for the league tab comes in when the
  // members' tab is open. The notice must neither appear there nor count as shown.
  tabs->ToggleClk(+ClubPopupUI::CLUBWINDOWS::MEMBER);  // By a second finger.
  Settle();
  EXPECT_FALSE(player.Sees("The Club League has begun!"));
  TapText("Club League");
  SkipNotice();
  EXPECT_TRUE(player.CanTap("btnStart"));
}

TEST_F(ClubLeaguePageTest, TheClubsPlaceItsMembersDeedsAndTheRewardsAreTheServers) {
  constexpr char LongestName[] = "밤하늘야구단우리모두함께";
  EnterLeague(3);
  SkipNotice();
  Ref<Zez::ConfrontationRank> own;
  OnServer([&](LocalServer::Call& call) {
    ClubOf(call)->Name = LongestName;
    // The expected place and points are asked of the server itself, after the renaming. The own
    // club is listed among the top or, failing that, among its neighbours.
    const auto info = call.Ask<ZezGame::ConfrontationInfoReq>()->Info;
    const auto isOwn = [](const auto& rank) { return rank->ClubSeq == User().myClub->Seq; };
    own = info->TopRanks.Find(isOwn);
    if (!own) own = info->MyRanks.Find(isOwn);
  });
  ReturnToLeague();
  EXPECT_TRUE(player.Sees(LongestName));
  EXPECT_THAT(player.Texts("confrontationLobby/myRank"), testing::Contains(ToText(own->ClubPoint)));

  EXPECT_TRUE(player.Find("teamOvrObj")->IsShown());
  TapText("Ranking");
  EXPECT_FALSE(player.Find("teamOvrObj")->IsShown());
  EXPECT_THAT(player.Texts("list/myRank"), testing::Contains(Format("No. {0}", own->Rank)));
  Tap("list/reuseView/clubName");
  EXPECT_TRUE(player.Find("ClubDetailPopupUI"));
  player.Back();
  RunSeconds(0.5f);

  Tap("btnRecord");
  TapText("Games");
  EXPECT_THAT(player.Texts("ConfrontationRecordPopupUI"), testing::Contains("Otters"));
  player.Back();
  RunSeconds(0.5f);
  Tap("btnReward");
  EXPECT_TRUE(player.Sees("x150"));
  TapText("Season Rewards");
  EXPECT_TRUE(player.Sees("x4000"));
  const auto tiers = player.Find("ConfrontationRewardPopUpUI")->GetAllBelow<RankingRewardList>();
  // Exactly one tier may be marked as the player's own.
  EXPECT_EQ(std::ranges::count_if(tiers, [](const auto& tier) { return tier->object->FindBelow("meObj")->IsShown(); }),
            1);
}

TEST_F(ClubLeaguePageTest, WhatAClubHasEarnedIsShownOnceWithItsPlace) {
  EnterLeague(5);
  // The season ends while the game keeps running, so coming back to the page must bring the result
  // without a restart, and a second visit must not repeat it.
  GoToLeagueDay(0);
  ReturnToLeague();
  EXPECT_TRUE(player.Sees("Your club finished No. "));
  UI().ClearPopup();
  ReturnToLeague();
  EXPECT_FALSE(player.Sees("Your club finished No. "));
}

TEST_F(ClubLeaguePageTest, WhoIsRemovedMeanwhileLearnsItAndIsBackInTheLobby) {
  EnterLeague(2);
  SkipNotice();
  OnServer([](LocalServer::Call& call) { LeaveClub(call, *ClubOf(call), call.account->Suid, true); });
  // The records are refused because the membership is gone. Closing the message must also close
  // the club's window, down to the bare lobby.
  Tap("btnRecord");
  player.Back();
  RunSeconds(1);
  EXPECT_EQ(UI().GetPopupCount(), 0);
  EXPECT_TRUE(player.CanTap("btn_Ranking"));
}

}  // namespace
