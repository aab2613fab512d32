/*
 * Plays a club's weekly team event against the local server through a phone's requests, with the
 * clock set by hand to reach a given day or state. A game is an Enter followed by an End for the
 * same team. The helpers wrap that pair and return the points, which the tests then trace in the
 * event, the ranking, the board and the mail. Behind() lets a test act inside the server instead,
 * to join or leave a club or to add points without playing a game.
 */
#include "localserver/features/club/CoopWeek.h"
#include "protocol/club/ClubMemberMessages.h"
#include "protocol/club/CooperationMessages.h"
#include "protocol/economy/MailMessages.h"
#include "protocol/player/LobbyMessages.h"
#include "tables/SysMessageTable.h"
#include "tests/localserver/features/PlayerTest.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// On a Tuesday of the event, as a member of a club of sixteen.
class ServerCoopTest : public SettledPlayerTest {
 protected:
  ServerCoopTest() {
    app.clock.utc = DateTime::FromParts(2030, 1, 8, 12);
    Behind([&](LocalServer::Call& call) {
      own = LocalServer::FoundClub(call, "Owls")->Seq;
      // The mates get the ids 700, 707 and so on up to 798, and the founder is the sixteenth
      // member.
      for (int i = 0; i < 15; ++i) LocalServer::JoinClub(call, own, 700 + 7 * i);
    });
  }

  // More than a look: the first call after a week has ended hands over the reward and the next one
  // no longer has it, so a test that needs the reward must keep that answer.
  Ref<ClubCooperationInfo> Event() { return phone.Ask(ClubCooperationInfoReq())->ClubCooperationInfo; }

  // A refusal shows in one of two places. A wrong team, a lack of tickets or a missing club comes
  // as Result, while a used-up chance or a finished week comes as CooperationResult, so a test has
  // to look at the right one.
  Ref<ClubCooperationEnterRes> Enter(int team, bool isChance = false) {
    ClubCooperationEnterReq request;
    request.TeamId = team;
    request.IsChance = isChance;
    return phone.Ask(request);
  }
  // The server takes a result only for a team that was entered before, and only once for each
  // entry.
  Ref<ClubCooperationEndResultRes> End(int team, int runs, int against) {
    ClubCooperationEndResultReq request;
    request.TeamId = team;
    request.MyScore = runs;
    request.OtherScore = against;
    return phone.Ask(request);
  }
  // Plays one whole game, which costs one of the day's three tickets. A failed entry is reported
  // but does not stop the helper, so a wrong sum of points may only be the consequence of an
  // earlier failure.
  int PointsOf(int team, int runs, int against, bool isChance = false) {
    EXPECT_EQ(Enter(team, isChance)->CooperationResult, ClubCooperationResult::Success);
    const auto end = End(team, runs, against);
    return end->ScorePoint + end->WinPoint;
  }

  Ref<ClubCooperationRankRes> Ranking(bool isCurrent = true) {
    return phone.Ask(With(&ClubCooperationRankReq::IsCurrent, isCurrent));
  }
  Ref<ClubCooperationRank> OwnRank(bool isCurrent = true) {
    return Ranking(isCurrent)->MyRanks.Find([this](const auto& club) { return club->Seq == own; });
  }

  // What the club's board says with that text.
  std::vector<std::string> Told(SysMessageType message) {
    std::vector<std::string> told;
    const auto board = phone.Ask(With(&ClubBoardGetReq::ClubSeq, own));
    for (const auto& news : board->ClubNewsList) {
      // The first parameter is the part of the news that changes, such as the team's name or the
      // club's place.
      if (news->MessageId == +message) told.push_back(news->Params[0]);
    }
    return told;
  }

  int64_t own = 0;
};

TEST_F(ServerCoopTest, AGameCostsATicketAndItsPointsAreTakenOffTheTeamAndCountForTheClub) {
  const auto before = Event();
  EXPECT_EQ(before->State, ClubCooperationState::Playing);
  EXPECT_EQ(before->RemainTickets, 3);
  const auto match = Enter(2);
  // The phone may be on either side of the match, so its line-up is picked by id. This local hides
  // the fixture's club number of the same name.
  const auto own = match->HomeTeam->Suid == phone.suid ? match->HomeTeam : match->AwayTeam;
  EXPECT_EQ(own->Suid, phone.suid);
  EXPECT_GT(match->BattleStatusOption->StadiumResourceId, 0);
  const auto end = End(2, 3, 1);
  EXPECT_EQ(end->ScorePoint, 30);
  EXPECT_EQ(end->WinPoint, 30);
  EXPECT_GT(end->MyRewardGold, 0);
  // Three runs at 10 and a win at 30 make 60. Nothing had been played when the list was fetched,
  // so team 2 still stood at index 1.
  EXPECT_EQ(end->Team->CurPoint, before->Teams[1]->CurPoint - 60);
  // Two runs make 20, doubled by the chance to 40, with no 30 for a win.
  EXPECT_EQ(PointsOf(1, 2, 2, true), 40) << "a chance counts twice, and a draw is no win";
  const int runLimit = before->Rules.Last()->CooperationRuleValue1;
  EXPECT_EQ(PointsOf(1, 99, 2), 10 * runLimit + 30) << "no more runs than the week's rules allow";
  Restart();
  const auto after = Event();
  EXPECT_EQ(after->RemainTickets, 0);
  EXPECT_EQ(after->Teams[0]->ChanceRemain, 1);

  int sum = 0;
  const auto records = phone.Ask(ClubCooperationRecordReq());
  for (const auto& mate : records->Records) {
    sum += mate->Total;
    EXPECT_EQ(mate->Scores.Count() + mate->RemainTicket, 3);
    EXPECT_LE(mate->Today, mate->Total);
    // The three games above: 60, then 40, then 10 for each allowed run plus 30.
    if (mate->Suid == phone.suid) EXPECT_EQ(mate->Total, 130 + 10 * runLimit);
  }
  // The club's score has to be the sum over its members, so the mates' points must appear in the
  // records as well as in the ranking.
  EXPECT_EQ(OwnRank()->Score, sum);
}

TEST_F(ServerCoopTest, TheMembersOfAClubPlayEveryTeamInEachWeekOfTheCalendar) {
  Behind([](LocalServer::Call& call) {
    // The weeks are named by number, so the clock need not move. The negative one covers the time
    // before the calendar's zero.
    for (const int week : {-210, 300}) {
      const LocalServer::CoopWeek event(call, {LocalServer::Cycle::Week, week});
      for (int team = 1; team <= LocalServer::Coop().Teams.Count(); ++team) {
        const LocalServer::CoopPhase phase = event.PhaseOf(*ClubOf(call), team);
        // Points have been taken off a team if a phase is already finished or if the present one
        // has less left than its full size.
        EXPECT_TRUE(phase.step > 0 || phase.left < phase.size) << team << " in week " << week;
      }
    }
  });
}

TEST_F(ServerCoopTest, RunsAndAWinPayMoreAndWhoWasPlayedIsOfferedFirst) {
  EXPECT_EQ(Event()->Teams[0]->TeamId, 1);
  int paid = 0;
  // A loss without runs, a draw with two and a win with two. Each must pay more than the one
  // before, and as paid starts at 0 even the loss has to pay something.
  for (const auto& [runs, against] : {std::pair(0, 3), {2, 2}, {2, 1}}) {
    Enter(3);
    const int gold = End(3, runs, against)->MyRewardGold;
    EXPECT_GT(gold, paid) << runs << ":" << against;
    paid = gold;
  }
  const auto event = Event();
  std::vector<int> offered;
  for (const auto& team : event->Teams) offered.push_back(team->TeamId);
  // Team 3 moves to the front and the others keep their order. A new week puts team 1 first again.
  EXPECT_THAT(offered, ElementsAre(3, 1, 2, 4));
  DaysPass(7);
  EXPECT_EQ(Event()->Teams[0]->TeamId, 1);
}

TEST_F(ServerCoopTest, WhatMayNotBePlayedCostsNothing) {
  EXPECT_EQ(End(1, 3, 0)->Result, Result::ClubCooperationInvalidTeamId) << "it was not started";
  EXPECT_EQ(Enter(5)->Result, Result::ClubCooperationInvalidTeamId);
  PointsOf(1, 1, 0, true);
  PointsOf(1, 1, 0, true);
  // Each team has two chances a week, and both went into the games above. The refused third must
  // leave the ticket alone: three less two is one.
  EXPECT_EQ(Enter(1, true)->CooperationResult, ClubCooperationResult::ChanceUsed);
  EXPECT_EQ(Event()->RemainTickets, 1);
  PointsOf(1, 1, 0);
  EXPECT_EQ(End(1, 1, 0)->Result, Result::ClubCooperationInvalidTeamId) << "it counts once";
  EXPECT_EQ(Enter(1)->Result, Result::ClubCooperationTicketNotEnough);
  DaysPass(1);
  EXPECT_EQ(Event()->RemainTickets, 3);

  // The last half hour of Sunday is already closed for play while the places are worked out, and
  // Monday just after midnight is still waiting for the new event.
  app.clock.utc = DateTime::FromParts(2030, 1, 13, 23, 30);
  EXPECT_EQ(Event()->State, ClubCooperationState::RankCalc);
  EXPECT_EQ(Enter(1)->CooperationResult, ClubCooperationResult::Finish);
  app.clock.utc = DateTime::FromParts(2030, 1, 14, 0, 30);
  EXPECT_EQ(Event()->State, ClubCooperationState::Wait);
  EXPECT_EQ(Enter(1)->CooperationResult, ClubCooperationResult::Finish);

  Behind([](LocalServer::Call& call) { LeaveClub(call, *ClubOf(call), call.account->Suid); });
  EXPECT_EQ(phone.ResultOf(ClubCooperationInfoReq()), Result::ClubNotExists);
  EXPECT_EQ(Enter(1)->Result, Result::ClubNotExists);
}

TEST_F(ServerCoopTest, TheClubsPlacePaysWhoHasPlayedOnceTheWeekIsOver) {
  PointsOf(1, 3, 0);
  app.clock.utc = DateTime::FromParts(2030, 1, 13, 23, 30);
  // Read while this week is still the current one, to be compared after midnight with the reward
  // and with the ranking of the week before.
  const auto last = OwnRank();
  app.clock.utc = DateTime::FromParts(2030, 1, 14, 0, 30);
  Restart();
  const auto reward = Event()->CooperationReward;
  ASSERT_TRUE(reward);
  // State carries the club's place here.
  EXPECT_EQ(reward->State, last->Rank);
  EXPECT_EQ(reward->Reward->BasicId, last->Reward->BasicId);
  EXPECT_FALSE(reward->BoxItems->Items.empty());
  EXPECT_FALSE(Event()->CooperationReward) << "it is paid once";
  EXPECT_EQ(OwnRank(false)->Score, last->Score);

  // The gold of the phases that the club had finished came by mail.
  const auto mails = phone.Ask(MailBoxListGetReq())->Mails;
  EXPECT_TRUE(mails.Find([](const auto& mail) { return mail->MailTitle == MailTitle::CooperationPhaseClear; }));
}

TEST_F(ServerCoopTest, EveryMemberIsPaidForThePhasesOfAWeekAlsoWhoNeverLooked) {
  const LocalServer::CoopRules& rules = LocalServer::Coop();
  // The game's texts name these amounts in words of their own, so a change to the rules without a
  // change to the texts fails here.
  for (const int number : {rules.PointsPerRun, rules.PointsForWin}) {
    EXPECT_THAT(TextOf(SysMessageType::Club_Cooperation_Goal), testing::HasSubstr(ToText(number)));
  }
  for (const auto& team : Tables().cooperationTeamTable.All()) {
    // Team ids start at 1 and the rules' list at 0.
    EXPECT_THAT(TextOf(team->TeamDescId),
                testing::HasSubstr(ToText(rules.Teams[team->CooperationTeamId - 1].GoldPerPhase)));
  }
  const auto mailsWithGold = [this] {
    const auto mails = phone.Ask(MailBoxListGetReq())->Mails;
    return std::ranges::count(mails, MailTitle::CooperationPhaseClear,
                              [](const auto& mail) { return mail->MailTitle; });
  };
  DaysPass(7);
  // The player has not played a game, so the week of joining brings no gold, whatever the mates
  // finished.
  EXPECT_EQ(mailsWithGold(), 0) << "in the week that has ended the club was joined";
  DaysPass(7);
  EXPECT_EQ(mailsWithGold(), 1);
  // The reward for the club's place goes only to those who played, unlike the gold of the phases.
  EXPECT_FALSE(Event()->CooperationReward);

  // From Tuesday to Saturday, so the third week is still running when the player leaves.
  DaysPass(4);
  Behind([](LocalServer::Call& call) { LeaveClub(call, *ClubOf(call), call.account->Suid); });
  EXPECT_EQ(mailsWithGold(), 2) << "and who leaves before the week is over";
}

TEST_F(ServerCoopTest, AChanceWithoutPointsIsKeptAndAPhaseIsPaidOnTheWayIntoTheLobby) {
  EXPECT_EQ(PointsOf(2, 0, 4, true), 0);
  // Team 2 leads the list because it has just been played. The game without a point cost a ticket
  // but left both chances; the next one scores 10, doubled to 20, and uses one up.
  EXPECT_EQ(Event()->Teams[0]->ChanceRemain, 2);
  EXPECT_EQ(PointsOf(2, 1, 4, true), 20);
  EXPECT_EQ(Event()->Teams[0]->ChanceRemain, 1);
  Behind([](LocalServer::Call& call) {
    const LocalServer::CoopWeek event(call, Current(call, LocalServer::Cycle::Week));
    // Adding exactly what is left finishes the phase of team 4, and entering the lobby alone must
    // then deliver the mail, without a request for the event.
    event.AddPoints(*ClubOf(call), 4, event.PhaseOf(*ClubOf(call), 4).left);
  });
  const auto mails = phone.Ask(LobbyEnterReq())->MailBoxListGetRes->Mails;
  EXPECT_TRUE(mails.Find([](const auto& mail) { return mail->MailTitle == MailTitle::CooperationPhaseClear; }));
}

TEST_F(ServerCoopTest, TheBoardTellsOfAFinishedPhaseAndOfTheClubsPlace) {
  Behind([](LocalServer::Call& call) {
    const LocalServer::CoopWeek event(call, Current(call, LocalServer::Cycle::Week));
    const auto club = ClubOf(call);
    // Leaves 50 points in the phase. The draw takes 10, which is not enough for news; the first
    // win takes the other 40 and finishes it. The second win must not make the board tell it
    // again.
    event.AddPoints(*club, 3, event.PhaseOf(*club, 3).left - 50);
  });
  PointsOf(3, 1, 1);
  EXPECT_THAT(Told(SysMessageType::Club_NewsType14), IsEmpty());
  PointsOf(3, 1, 0);
  PointsOf(3, 1, 0);
  EXPECT_THAT(Told(SysMessageType::Club_NewsType14), ElementsAre("Granite Gargoyles"));

  app.clock.utc = DateTime::FromParts(2030, 1, 13, 23, 30);
  // The place is known on Sunday night, but the board stays silent until the week is over.
  const int rank = OwnRank()->Rank;
  EXPECT_THAT(Told(SysMessageType::Club_NewsType15), IsEmpty());
  DaysPass(3);
  EXPECT_THAT(Told(SysMessageType::Club_NewsType15), ElementsAre(ToText(rank)));
}

TEST_F(ServerCoopTest, WhoLeavesTakesTheirPointsAlong) {
  const int before = OwnRank()->Score;
  PointsOf(1, 3, 0);
  EXPECT_EQ(OwnRank()->Score, before + 60);
  Behind([&](LocalServer::Call& call) {
    const auto club = LocalServer::ClubOf(call);
    LeaveClub(call, *club, phone.suid);
    // Coming back to the same club with the same id must not bring the 60 points back either.
    LocalServer::JoinClub(call, own, phone.suid);
  });
  EXPECT_EQ(OwnRank()->Score, before);
}

}  // namespace
