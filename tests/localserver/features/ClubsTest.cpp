/*
 * Follows clubs through their life: founding, joining, promotion, the board, check-ins, prizes and
 * the end of the club or of its master. Two callers talk to one server, so what one player does
 * can be checked in the answers the other gets. Found stores the club's number, and the helpers
 * for joining and looking use it, so it comes first in tests of a player's own club. Rivals,
 * points and other states that would take long to reach are set from the server's side, and days
 * are made to pass for whatever depends on time.
 */
#include "localserver/features/club/Club.h"
#include "localserver/features/club/CoopEvent.h"
#include "localserver/features/league/LeagueStanding.h"
#include "localserver/rules/Deeds.h"
#include "protocol/club/ClubMemberMessages.h"
#include "protocol/club/ClubMessages.h"
#include "protocol/club/ClubSettingMessages.h"
#include "protocol/club/CooperationMessages.h"
#include "protocol/economy/MailMessages.h"
#include "protocol/player/ProfileMessages.h"
#include "protocol/player/UserSettingMessages.h"
#include "tests/localserver/features/PlayerTest.h"

using namespace LocalServer;

namespace {

// Two phones, whose players may enter clubs.
class ClubsTest : public SettledPlayerTest {
 protected:
  // Both players get enough trophies to enter clubs, but only the first gets extra gems. The
  // second cannot pay for a club, and the test of names depends on that.
  ClubsTest() {
    mate.SignIn();
    mate.Ask(UserDataLoadReq());
    SettleAccount(*server, mate.suid);
    for (const int64_t suid : {phone.suid, mate.suid}) {
      const auto standing = server->accounts.BySuid(suid)->Kept<LeagueStanding>();
      standing->Trophies = standing->BestTrophies = 500;
    }
    Give({Gems(1000)});
  }

  // Remembers the new club's number for the requests that follow, and returns the info from the
  // answer itself, before anything else has happened to the club.
  Ref<ClubInfo> Found(ClubJoinCondition condition = ClubJoinCondition::Free, const std::string& name = "Owls") {
    const auto answer = phone.Ask(Founding(condition, name));
    seq = answer->ClubSeq;
    return answer->ClubInfo;
  }
  static ClubCreateReq Founding(ClubJoinCondition condition, const std::string& name) {
    ClubCreateReq request;
    request.Name = name;
    request.Country = "KR";
    request.JoinCondition = condition;
    request.Introduce = "Night games";
    return request;
  }

  // byApproval says which kind of club the caller believes it is joining. The server refuses if
  // the club is of the other kind by now.
  Result Join(Caller& caller, bool byApproval = false) {
    ClubRequestJoinReq request;
    request.ClubSeq = seq;
    request.IsApprovalClub = byApproval;
    return caller.ResultOf(request);
  }
  Result Decide(int64_t suid, bool approval) {
    ClubApplicantApprovalReq request;
    request.Suid = suid;
    request.Approval = approval;
    return phone.ResultOf(request);
  }
  // Asks for one step up. Lower numbers are higher positions: Member becomes Ace, and Ace becomes
  // Manager.
  Result Promote(int64_t suid, ClubPositionType from) {
    ClubMemberChangePositionReq request;
    request.Suid = suid;
    request.CurrentPosition = from;
    request.NextPosition = ClubPositionType(+from - 1);
    return phone.ResultOf(request);
  }
  // A real request with real effects: if a weekly box is due, this look pays it out.
  Ref<ClubInfo> Look(Caller& caller) { return caller.Ask(With(&ClubInfoGetReq::ClubSeq, seq))->ClubInfo; }
  static Ref<ClubAlarmData> AlarmsOf(Caller& caller) { return caller.Ask(ClubAlarmDataGetReq())->AlarmData; }

  Caller mate{server->GameUrl()};
  int64_t seq = 0;
};

TEST_F(ClubsTest, TheComputersClubsSpeakThePlayersLanguage) {
  // Points Look at one of the computer's clubs, so nothing has to be founded.
  seq = 1;
  EXPECT_TRUE(Contains(Look(phone)->Introduce, "Check in every day"));
  phone.Ask(With(&LanguageSetReq::Language, Language::Korean));
  EXPECT_TRUE(Contains(Look(phone)->Introduce, "매일 출석"));
}

TEST_F(ClubsTest, TheComputersClubsAreFullOfRivalsAndEachRivalIsInOne) {
  Behind([&](Call& call) {
    std::set<int64_t> members;
    for (const int64_t seq : AllClubs(call)) {
      const auto club = FindClub(call, seq);
      EXPECT_TRUE(club->Master());
      for (const auto& mate : club->Mates) {
        // The insertion fails if the rival was already met, be it in another club or twice in this
        // one.
        EXPECT_TRUE(members.insert(mate->Suid).second) << mate->Suid;
        EXPECT_EQ(ClubNumberOf(call, mate->Suid), seq);
      }
      const auto shown = SummaryOf(call, *club, {});
      // Each of these clubs keeps at least one seat open, so a player can get in.
      EXPECT_LT(shown->MemberCount, shown->MemberMaxCount);
    }
    // More than 1200 rivals have a club, but not all of them. Those left over can join the
    // players' clubs without leaving one.
    EXPECT_GT(members.size(), 1200);
    EXPECT_LT(members.size(), RivalCount);
    EXPECT_EQ(FindClub(call, 100)->TrophyLimit, 0);
  });
}

TEST_F(ClubsTest, ARivalWhoJoinsAPlayersClubIsGoneFromItsOwn) {
  Found();
  Behind([&](Call& call) {
    // Read before the rival joins, since afterwards the lookup names the new club.
    const int64_t before = ClubNumberOf(call, 12);
    JoinClub(call, seq, 12);
    EXPECT_EQ(ClubNameOf(call, 12), "Owls");
    EXPECT_FALSE(FindClub(call, before)->Find(12));
  });
  Restart();
  Behind([&](Call& call) {
    EXPECT_EQ(ClubOf(call)->Mates.Count(), 2);
    LeaveClub(call, *ClubOf(call), 12);
    // Leaving does not send the rival back to the old club, not even after the restart in between.
    EXPECT_EQ(ClubNumberOf(call, 12), 0);
  });
}

TEST_F(ClubsTest, FoundingIsPaidAndNamesAreUniqueAndFitToRead) {
  const int32_t gems = MyAccount()->Wallet->AllGem();
  const auto info = Found();
  EXPECT_EQ(MyAccount()->Wallet->AllGem(), gems - 100);
  EXPECT_EQ(info->ClubInfoBasic->Name, "Owls");
  EXPECT_EQ(info->ClubInfoBasic->MemberCount, 1);
  EXPECT_EQ(Load()->Club->Seq, seq);

  // The second player holds too few gems, so for a good name the answer is that payment is
  // lacking. That way every name can be tried without a club coming into being. The length counts
  // characters and not bytes: twelve Korean ones, 36 bytes in UTF-8, are accepted, and thirteen
  // Latin ones are not.
  const std::map<std::string, Result> names = {
      {"oWLS", Result::ClubNameDuplicate},
      {"A", Result::ClubNameCursed},
      {"Thirteen-char", Result::ClubNameCursed},
      {"CPU Owls", Result::ClubNameContainsBlank},
      {"Ow\x01ls", Result::ClubNameCursed},
      {"\xFF\xFE", Result::ClubNameCursed},
      {"Owls🦉", Result::ClubNameCursed},
      {"フクロウ・ズ", Result::ClubInsufficientPayment},
      {"Owl♥+~𠮷™", Result::ClubInsufficientPayment},
      {"가나다라마바사아자차카타", Result::ClubInsufficientPayment},
  };
  for (const auto& [name, result] : names) {
    EXPECT_EQ(mate.ResultOf(Founding(ClubJoinCondition::Free, name)), result) << name;
  }
}

TEST_F(ClubsTest, WhatOneMemberDoesTheOtherSees) {
  Found(ClubJoinCondition::Approval);
  EXPECT_EQ(Join(mate), Result::ClubJoinConditionError);  // It saw the club while it was free.
  EXPECT_EQ(Join(mate, true), Result::OK);
  const auto waiting = mate.Ask(With(&ClubListGetReq::SearchType, SearchType::WaitForApproval))->ClubList;
  ASSERT_EQ(waiting.Count(), 1);
  EXPECT_TRUE(waiting[0]->RequestJoin);

  EXPECT_TRUE(AlarmsOf(phone)->Applicant);
  EXPECT_EQ(phone.Ask(With(&ClubApplicantListGetReq::ClubSeq, seq))->ApplicantList[0]->Suid, mate.suid);
  EXPECT_EQ(Decide(mate.suid, true), Result::OK);
  EXPECT_EQ(Decide(mate.suid, true), Result::ClubAlreadyJoined);  // From a second phone.
  EXPECT_FALSE(AlarmsOf(phone)->Applicant);

  EXPECT_EQ(Promote(mate.suid, ClubPositionType::Member), Result::OK);
  // Still names the old position, as a repeated tap would. The mismatch stops it from promoting
  // twice.
  EXPECT_EQ(Promote(mate.suid, ClubPositionType::Member), Result::ClubPositionNotMatched);
  EXPECT_EQ(Promote(mate.suid, ClubPositionType::Ace), Result::OK);
  EXPECT_EQ(mate.Ask(ClubJoinCheckReq())->PositionType, ClubPositionType::Manager);

  // Reading the board clears its alarm. Done first, it makes sure that the alarm checked below
  // comes from the other player's post.
  phone.Ask(With(&ClubBoardGetReq::ClubSeq, seq));
  EXPECT_FALSE(AlarmsOf(phone)->ClubBoard);
  // The markup in the text must come back exactly as it was sent.
  EXPECT_EQ(mate.ResultOf(With(&ClubBoardRegisterReq::Content, "[ff0000]<b>안녕")), Result::OK);
  EXPECT_EQ(mate.ResultOf(With(&ClubNoticeEditReq::Content, "Check in!")), Result::OK);
  // A notice of nothing but blanks is refused, and the one before it stays in force.
  EXPECT_EQ(mate.ResultOf(With(&ClubNoticeEditReq::Content, " \n ")), Result::ClubNoticeCursed);
  EXPECT_TRUE(AlarmsOf(phone)->ClubBoard);
  const auto board = phone.Ask(With(&ClubBoardGetReq::ClubSeq, seq));
  EXPECT_EQ(board->ClubBoardList.Last()->Message, "[ff0000]<b>안녕");
  EXPECT_EQ(board->ClubBoardList.Last()->ClubPositionType, ClubPositionType::Manager);
  EXPECT_EQ(board->Notice, "Check in!");
  EXPECT_FALSE(AlarmsOf(phone)->ClubBoard);

  // After two minutes without a request the other player still counts as online, and then the time
  // since the last login is shown as zero.
  app.clock.utc += TimeSpan::FromMinutes(2);
  const auto members = phone.Ask(With(&ClubMemberListGetReq::ClubSeq, seq))->Members;
  ASSERT_EQ(members.Count(), 2);
  EXPECT_TRUE(members[1]->Online);
  EXPECT_EQ(members[1]->LastLoginTime, TimeSpan::Zero()) << "Whoever is here was seen last.";
  EXPECT_EQ(phone.Ask(With(&UserProfileInfoGetReq::Suid, mate.suid))->UserInfo->ClubName, "Owls");
}

TEST_F(ClubsTest, NobodyGetsASeatThatIsNotThere) {
  Found(ClubJoinCondition::Approval);
  EXPECT_EQ(Join(mate, true), Result::OK);
  Behind([&](Call& call) {
    // Fills the club up after the application was made, so the approval comes when there is no
    // seat left.
    for (int64_t rival = 700; !ClubOf(call)->IsFull(); ++rival) JoinClub(call, seq, rival);
    for (const int64_t rival : {700, 701}) ClubOf(call)->Find(rival)->Position = ClubPositionType::Manager;
    ClubOf(call)->Find(702)->Position = ClubPositionType::Ace;
  });
  EXPECT_EQ(Decide(mate.suid, true), Result::ClubMemberLimit);
  // Rivals 700 and 701 already are the managers, and two is as many as the club may have.
  EXPECT_EQ(Promote(702, ClubPositionType::Ace), Result::ClubPositionMax);
  EXPECT_EQ(phone.ResultOf(ClubUpgradeMemberReq()), Result::ClubCannotMemberExpansion);
  // The points were all that was missing. With them the same request raises the limit to 22.
  Behind([&](Call& call) { ClubOf(call)->Cp = 2000; });
  EXPECT_EQ(phone.Ask(ClubUpgradeMemberReq())->Info->ClubInfoBasic->MemberMaxCount, 22);

  // Meanwhile the applicant has found another club.
  Behind([&](Call& call) { JoinClub(call, 100, mate.suid); });
  // There is room now, but the applicant belongs elsewhere. The application must not pull a player
  // out of another club.
  EXPECT_EQ(Decide(mate.suid, true), Result::ClubAlreadyJoined);
}

TEST_F(ClubsTest, WhoeverIsPutOutLearnsItAtTheNextRequestAndWaitsAnHour) {
  Found();
  EXPECT_EQ(Join(mate), Result::OK);
  EXPECT_EQ(phone.ResultOf(With(&ClubMemberRemoveReq::Suid, mate.suid)), Result::OK);
  EXPECT_EQ(mate.ResultOf(With(&ClubInfoGetReq::ClubSeq, seq)), Result::ClubMemberBanished);
  // The join check is what tells the player of the removal. Until it is asked, other requests are
  // answered with the banishment.
  const auto out = mate.Ask(ClubJoinCheckReq());
  EXPECT_FALSE(out->ClubInfoBasic);
  EXPECT_GT(out->ClubJoinAbleRemainTime, TimeSpan::FromMinutes(59));
  EXPECT_EQ(Join(mate), Result::ClubJoinPenalty);

  app.clock.utc += TimeSpan::FromHours(1);
  EXPECT_EQ(Join(mate), Result::OK);
  EXPECT_EQ(phone.ResultOf(ClubDismissReq()), Result::OK);
  EXPECT_EQ(mate.ResultOf(With(&ClubInfoGetReq::ClubSeq, seq)), Result::ClubNotExists);
  mate.Ask(ClubJoinCheckReq());
  // The same request as before the join check, with another answer: the player now knows of being
  // without a club, so the number is just that of some club that does not exist.
  EXPECT_EQ(mate.ResultOf(With(&ClubInfoGetReq::ClubSeq, seq)), Result::OtherClubNotExists);
  // The master who dissolves a club has to wait an hour as well. Afterwards the name can be taken
  // again.
  EXPECT_EQ(phone.ResultOf(Founding(ClubJoinCondition::Free, "Owls")), Result::ClubJoinPenalty);
  app.clock.utc += TimeSpan::FromHours(1);
  EXPECT_EQ(phone.ResultOf(Founding(ClubJoinCondition::Free, "Owls")), Result::OK);
}

TEST_F(ClubsTest, WhoIsOutBeforeTheyLookBackAtACoopWeekIsStillPaidForIt) {
  app.clock.utc = DateTime::FromParts(2030, 1, 8, 12);  // A Tuesday.
  phone.SignIn();
  mate.SignIn();
  Found();
  EXPECT_EQ(Join(mate), Result::OK);
  EXPECT_EQ(mate.ResultOf(With(&ClubCooperationEnterReq::TeamId, 1)), Result::OK);
  // One game with a score is enough to earn a reward for the week.
  ClubCooperationEndResultReq game;
  game.TeamId = 1;
  game.MyScore = 3;
  EXPECT_EQ(mate.ResultOf(game), Result::OK);

  DaysPass(7);
  phone.SignIn();
  // The week is over, but the other player has not looked at its result. The removal has to send
  // the reward by mail, as there is no club left to collect it from.
  EXPECT_EQ(phone.ResultOf(With(&ClubMemberRemoveReq::Suid, mate.suid)), Result::OK);
  const auto mail = mate.Ask(MailBoxListGetReq())->Mails.Last();
  EXPECT_EQ(mail->MailTitle, MailTitle::UnPaidReward);
  EXPECT_EQ(mail->Item->Type, ItemType::RewardBox);
  Behind([&](Call& call) {
    // The question is about the other player's account, so it needs a call made out for that
    // account.
    Call theirs = call.For(server->accounts.BySuid(mate.suid));
    EXPECT_FALSE(HasCoopReward(theirs)) << "it is paid once";
  });
}

TEST_F(ClubsTest, WhoHasAppliedToAClubThatOpensMeanwhileMayJustJoin) {
  Found(ClubJoinCondition::Approval);
  EXPECT_EQ(Join(mate, true), Result::OK);
  EXPECT_TRUE(Look(mate)->ClubInfoBasic->RequestJoin);
  // Opening the club withdraws the pending application, so the player no longer counts as waiting
  // and can enter directly.
  EXPECT_EQ(phone.ResultOf(With(&ClubEditReq::JoinCondition, ClubJoinCondition::Free)), Result::OK);
  EXPECT_FALSE(Look(mate)->ClubInfoBasic->RequestJoin);
  EXPECT_EQ(Join(mate), Result::OK);
  EXPECT_FALSE(AlarmsOf(phone)->Applicant);
}

TEST_F(ClubsTest, AnErasedMasterLeavesTheClubToTheOtherPlayer) {
  Found();
  // The rival joins earlier and holds a higher position than the other player. The club must still
  // go to the player.
  Behind([&](Call& call) { JoinClub(call, seq, 12)->Find(12)->Position = ClubPositionType::Manager; });
  EXPECT_EQ(Join(mate), Result::OK);
  phone.Ask(With(&ClubBoardRegisterReq::Content, "Bye"));
  MyAccount()->WithdrawnAt = app.clock.utc;
  mate.SignIn();
  EXPECT_EQ(mate.Ask(ClubJoinCheckReq())->PositionType, ClubPositionType::Master);
  const auto board = mate.Ask(With(&ClubBoardGetReq::ClubSeq, seq));
  EXPECT_TRUE(board->ClubBoardList.empty());
  // The posts of the erased player are gone altogether, while news may remain as long as it does
  // not carry the name.
  for (const auto& news : board->ClubNewsList) EXPECT_FALSE(news->Params.Contains("Otters"));
}

TEST_F(ClubsTest, AMasterWhoIsBlockedForGoodIsReplacedAndABoxFollowsWhoIsRemoved) {
  Found();
  EXPECT_EQ(Join(mate), Result::OK);
  mate.Ask(ClubAttendReq());
  DaysPass(7);
  mate.SignIn();
  phone.SignIn();
  // The check-in of last week has earned a box that was not collected. It follows the removed
  // player by mail.
  EXPECT_EQ(phone.ResultOf(With(&ClubMemberRemoveReq::Suid, mate.suid)), Result::OK);
  const auto mail = mate.Ask(MailBoxListGetReq())->Mails.Last();
  EXPECT_EQ(mail->MailTitle, MailTitle::UnPaidReward);
  EXPECT_EQ(mail->Item->BasicId, 301);

  app.clock.utc += TimeSpan::FromHours(1);
  // Takes note of the removal. Without it the next request would be answered with the banishment,
  // though the hour has passed.
  mate.Ask(ClubJoinCheckReq());
  EXPECT_EQ(Join(mate), Result::OK);
  MyAccount()->BlockedUntil = DateTime::Max();
  // The block itself changes nothing at once. The new master is looked for after a day has passed.
  DaysPass(1);
  EXPECT_EQ(mate.Ask(ClubJoinCheckReq())->PositionType, ClubPositionType::Master);
}

TEST_F(ClubsTest, ACheckInCountsOnceADayAndTheWeeksBoxIsPaidOnce) {
  Found();
  const int32_t before = Look(phone)->WeeklyAttendance->StepExp;
  const auto checkedIn = phone.Ask(ClubAttendReq());
  EXPECT_EQ(checkedIn->WeeklyAttendance->StepExp, before + 1);
  EXPECT_FALSE(checkedIn->Reward->StorageItems.empty());
  EXPECT_EQ(phone.ResultOf(ClubAttendReq()), Result::ClubWeeklyAttendanceDataNotExists);
  EXPECT_FALSE(phone.Ask(ClubJoinCheckReq())->ClubAttend);
  EXPECT_EQ(Look(phone)->Cp, 10);

  DaysPass(7);
  EXPECT_TRUE(AlarmsOf(phone)->WeeklyAttendanceReward);
  // Read before the look, because the look pays the box out and the answer already shows the new
  // balance.
  const int32_t gold = MyAccount()->Wallet->AllGold();
  const auto reward = Look(phone)->WeeklyAttendanceReward;
  ASSERT_TRUE(reward);
  EXPECT_EQ(reward->Reward->BasicId, 301);
  EXPECT_GT(reward->Money->AllGold(), gold);
  EXPECT_FALSE(reward->BoxItems->Items.empty());
  // The second look finds nothing, and neither does one a week later, since there was no check-in
  // in that week.
  EXPECT_FALSE(Look(phone)->WeeklyAttendanceReward);
  DaysPass(7);
  EXPECT_FALSE(Look(phone)->WeeklyAttendanceReward);
}

TEST_F(ClubsTest, ABoxThatNobodyComesForGoesToTheMail) {
  Found();
  phone.Ask(ClubAttendReq());
  DaysPass(7);
  phone.Ask(ClubAttendReq());
  DaysPass(7);
  // The second box is still waiting here, and asking for alarms does not collect it. Only the
  // first went to the mail, so the count is one and not two.
  EXPECT_TRUE(AlarmsOf(phone)->WeeklyAttendanceReward);
  const auto isBox = [](const Ref<MailItem>& mail) { return mail->Item && mail->Item->BasicId == 301; };
  EXPECT_EQ(std::ranges::count_if(phone.Ask(MailBoxListGetReq())->Mails, isBox), 1);
}

TEST_F(ClubsTest, GamesBringPointsUpToTheDaysLimitAndANewGradeIsShownOnce) {
  Found();
  Behind([](Call& call) {
    Report(call, AchievementType::CrestmarkWin, 50);
    Report(call, ClubDeed::CoopGame, 50);
    Report(call, ClubDeed::Game, 50);
    // Fifty of each are reported and each kind stops at its own daily limit, 70 in all.
    EXPECT_EQ(ClubOf(call)->Cp, 30 + 15 + 25);
    // Brings the total to 670, enough for a new grade. Only the first check shows it.
    ClubOf(call)->Earn(*ClubOf(call)->Master(), 600, call.now);
  });
  EXPECT_TRUE(phone.Ask(ClubGradeUpCheckReq())->GradeUp);
  EXPECT_FALSE(phone.Ask(ClubGradeUpCheckReq())->GradeUp);
}

TEST_F(ClubsTest, RivalsComeJoinAndCheckInAsDaysPass) {
  Found();
  DaysPass(5);
  const auto joined = Look(phone);
  // The founder and one rival for each of the five days.
  EXPECT_EQ(joined->ClubInfoBasic->MemberCount, 6);
  EXPECT_GT(joined->Cp, 100);
  ClubEditReq edit;
  edit.JoinCondition = ClubJoinCondition::Approval;
  phone.Ask(edit);
  // With approval required, the three rivals of these days wait as applicants and the number of
  // members stays at six.
  DaysPass(3);
  EXPECT_EQ(Look(phone)->ClubInfoBasic->MemberCount, 6);
  EXPECT_EQ(phone.Ask(With(&ClubApplicantListGetReq::ClubSeq, seq))->ApplicantList.Count(), 3);
}

TEST_F(ClubsTest, RivalsLeaveRoomForPlayers) {
  for (const auto condition : {ClubJoinCondition::Free, ClubJoinCondition::Approval}) {
    Found(condition);
    // Long enough for rivals to take every seat they are allowed to. The other player must still
    // find one, in an open club as well as in one with approval.
    DaysPass(40);
    mate.SignIn();
    EXPECT_EQ(Join(mate, condition == ClubJoinCondition::Approval), Result::OK);
    phone.SignIn();
    EXPECT_EQ(phone.ResultOf(ClubDismissReq()), Result::OK);
    DaysPass(1);
    for (Caller* caller : {&phone, &mate}) {
      caller->SignIn();
      // Both learn here that the club is gone, which the next turn needs before it founds and
      // joins another.
      caller->Ask(ClubJoinCheckReq());
    }
  }
}

TEST_F(ClubsTest, ARivalMasterAdmitsWhoAsksAndHonorsWhoComesOften) {
  Behind([&](Call& call) {
    for (const int64_t number : AllClubs(call)) {
      const auto club = FindClub(call, number);
      // Leaves the number of the last club that asks for approval and whose limit the player's 500
      // trophies meet.
      if (club->JoinCondition == ClubJoinCondition::Approval && club->TrophyLimit <= 500) seq = number;
    }
  });
  EXPECT_EQ(Join(phone, true), Result::OK);
  // Nobody has approved the application by hand. The rival master has admitted the player by the
  // next request.
  EXPECT_EQ(phone.Ask(ClubJoinCheckReq())->ClubInfoBasic->Seq, seq);
  // A check-in on each of three days, the day passing in the loop's step. That is enough for the
  // rival master to make the player a manager.
  for (int day = 0; day < 3; ++day, DaysPass(1)) EXPECT_EQ(phone.ResultOf(ClubAttendReq()), Result::OK);
  EXPECT_EQ(phone.Ask(ClubJoinCheckReq())->PositionType, ClubPositionType::Manager);
}

TEST_F(ClubsTest, SearchesFindWhatTheyAskFor) {
  Found();
  const auto find = [&](SearchType type, const std::string& word, Ref<SearchDetail> detail = nullptr) {
    ClubListGetReq request;
    request.SearchType = type;
    request.SearchWord = word;
    request.SearchDetail = detail;
    return mate.Ask(request)->ClubList;
  };
  EXPECT_EQ(find(SearchType::Search, "oWL").Last()->Seq, seq);
  // Renamed on the server's side, so the search alone is tested and not the rules for names. Upper
  // and lower case must match for accented letters too.
  Behind([&](Call& call) { FindClub(call, seq)->Name = "Ñandúes"; });
  EXPECT_EQ(find(SearchType::Search, "ñANDÚ").Last()->Seq, seq);
  EXPECT_EQ(find(SearchType::Top100, "").Count(), 100);
  const auto detail = New<SearchDetail>();
  detail->Country = "KR";
  detail->TrophyLimit = 0;
  const auto found = find(SearchType::SearchDetail, "", detail);
  EXPECT_FALSE(found.empty());
  for (const auto& club : found) EXPECT_TRUE(club->Country == "KR" && club->TrophyLimit == 0) << club->Name;
  ClubEditReq edit;
  edit.JoinCondition = ClubJoinCondition::Free;
  // Puts the club up for recommendation, and it must then lead the suggestions ahead of the
  // computer's clubs.
  edit.ClubRecommend = true;
  EXPECT_EQ(phone.Ask(edit)->Info->ClubRecommendState, ClubRecommendState::Recommending);
  const auto suggested = find(SearchType::Recommend, "");
  EXPECT_EQ(suggested[0]->Seq, seq);
  EXPECT_GT(suggested.Count(), 1);
  for (const auto& club : suggested) EXPECT_LE(club->TrophyLimit, 500) << club->Name << " would refuse the player";
}

}  // namespace
