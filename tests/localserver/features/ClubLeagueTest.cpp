// The club league as its members see it: a week, a team of everybody's cards, and the ranks.
#include "localserver/features/club/Club.h"
#include "localserver/features/club/ClubLeague.h"
#include "protocol/club/ConfrontationMessages.h"
#include "protocol/economy/MailMessages.h"
#include "tables/SysMessageType.h"
#include "tests/localserver/features/PlayerTest.h"

using namespace LocalServer;

namespace {

// Each test moves through league weeks with GoTo and reads the league through the player's own
// requests. Games and changes of membership are made on the server's side, so no match has to be
// played.
class ClubLeagueTest : public SettledPlayerTest {
 protected:
  // A club of rivals with the player as its master.
  ClubLeagueTest() {
    // The founder becomes master, and the fourteen rivals from 1800 to 1813 make it a club of
    // fifteen.
    Behind([](Call& call) {
      const int64_t seq = FoundClub(call, "Owls")->Seq;
      for (int64_t suid = 1800; suid < 1814; ++suid) JoinClub(call, seq, suid);
    });
  }

  // Sets the time from the fixed start of the week and not from the present moment: GoTo(8) is
  // noon on the second day of the second week, whatever was called before.
  void GoTo(int day, int hour = 12, int minute = 0) {
    app.clock.utc = monday + TimeSpan::FromDays(day) + TimeSpan::FromMinutes(hour * 60 + minute);
  }
  Ref<ConfrontationInfo> Info() { return phone.Ask(ConfrontationInfoReq())->Info; }
  // Books a game of the player under the current week and his current club, so he must be in a
  // club when this is called.
  void Play(WinLoseType outcome) {
    Behind([&](Call& call) { CountLeagueGame(call, LeagueWeek::Of(call), ClubOf(call)->Seq, outcome); });
  }
  int Mails(MailTitle title) {
    const auto listed = phone.Ask(MailBoxListGetReq())->Mails;
    return std::ranges::count(listed, title, [](const auto& mail) { return mail->MailTitle; });
  }
  // Gives 0 if the club has no row among the ranks. It asks for the whole info, so anything the
  // server hands out only once with that answer is used up by calling this.
  int Rank() {
    const auto info = Info();
    const auto own = info->MyRanks.Find([](const auto& row) { return row->Name == "Owls"; });
    return own ? own->Rank : 0;
  }
  // Sends a copy of the deck and returns the league's own verdict, which travels inside an answer
  // that has itself succeeded.
  ConfrontationResult Send(const ConfrontationDeck& deck) {
    const auto request = With(&ConfrontationLineUpChangeReq::Deck, New<ConfrontationDeck>(deck));
    return phone.Ask(request)->ConfrontationResult;
  }

  // The end of the week in which the test starts. It is set before the constructor's body runs and
  // stays put when the clock moves, which keeps the days of GoTo comparable.
  const DateTime monday = Period::At(Cycle::Week, app.clock.utc).End();
};

TEST_F(ClubLeagueTest, AWeekHasARosterDayFiveRoundsAndADayOfRest) {
  GoTo(2);
  const auto times = phone.Ask(ConfrontationScheduleGetReq());
  // From noon on day 2 to midnight at the start of day 7 is four and a half days. The round with
  // index 1 began this midnight, so it has no time left to wait, and the one with index 2 begins
  // in twelve hours.
  EXPECT_NEAR(times->RosterBuildStartRemainTime.TotalHours(), 4.5 * 24, 0.01);
  EXPECT_EQ(times->ScheduleStartRemainTimes[1], TimeSpan());
  EXPECT_NEAR(times->ScheduleStartRemainTimes[2].TotalHours(), 12, 0.01);

  GoTo(7, 0);
  std::string week;
  // Jumps from phase to phase by the remaining time the server names, so each turn writes one
  // line. The check for an empty text lets the loop begin whatever value last starts with.
  for (ConfrontationState last{}; last != ConfrontationState::None || week.empty();) {
    const auto info = Info();
    std::string rounds;
    for (const auto& round : info->Schedules) rounds += ToText(round->State)[0];
    // Also stores the state in last, on which the loop's condition depends.
    week += Format("{0} {1:n1}h {2}\n", last = info->State, info->RemainTime.TotalHours(), rounds);
    app.clock.utc += info->RemainTime;
  }
  // The phases add up to 24 + 5 * 23.5 + 4 * 0.5 + 1.5 + 23 = 168 hours, one full week without a
  // gap. The letters are the first ones of each round's state.
  EXPECT_EQ(week, R"(RosterBuild 24.0h WWWWW
Schedule 23.5h PWWWW
Intermission 0.5h EWWWW
Schedule 23.5h EPWWW
Intermission 0.5h EEWWW
Schedule 23.5h EEPWW
Intermission 0.5h EEEWW
Schedule 23.5h EEEPW
Intermission 0.5h EEEEW
Schedule 23.5h EEEEP
RankCalc 1.5h EEEEE
None 23.0h EEEEE
)");

  std::string told;
  Behind([&](Call& call) {
    // Strings together the round numbers of this kind of news. The ending is a 5 from the week
    // before and then 1 to 5 from this one, so a round told twice or left out would break it.
    for (const ClubEvent& news : ClubOf(call)->News) {
      if (news.MessageId == +SysMessageType::Club_NewsType18) told += news.Params[0];
    }
  });
  EXPECT_THAT(told, testing::EndsWith("512345")) << "the board tells of each round once";
}

TEST_F(ClubLeagueTest, TheBestTakeTheFieldUntilAManagerChooses) {
  GoTo(0);
  const auto info = Info();
  const ConfrontationDeck& deck = *info->Team->Deck;
  EXPECT_EQ(info->LastEditorNickname, "AUTO");
  EXPECT_EQ(info->PositionType, ClubPositionType::Master);
  EXPECT_TRUE(info->TopRanks.empty());
  EXPECT_EQ(deck.BatterIds[0]->Suid, phone.suid) << "his own card leads off";
  EXPECT_EQ(info->Team->Batters[0]->Suid, phone.suid);

  // Of the same position, and whose owner does not play.
  const auto isFree = [&](const Ref<UserAndBatter>& card) {
    const auto isOwners = [&](const auto& entry) { return entry->Suid == card->Suid; };
    const auto isHe = [&](const auto& entry) { return entry->BasicId == card->BasicId; };
    // Index 4 is the shortstop's place. A player already fielded there is still free, because he
    // is the one to be replaced, but anywhere else he would be in the team twice.
    const int place = deck.DefenderIds.IndexWhere(isHe);
    return card->PositionType == Zez::PositionType::SS && !deck.DefenderIds.Find(isOwners) &&
           !deck.StartingPitcherIds.Find(isOwners) && !deck.RelayPitcherIds.Find(isOwners) && (place < 0 || place == 4);
  };
  const auto free = info->Team->Batters.Find(isFree);
  ASSERT_TRUE(free);
  // Replaces the shortstop in the field and in the batting order together, since a deck in which
  // the two disagree is refused. The old entry has to be looked up before it is overwritten, and
  // it must be batting or there is no index to write to.
  const auto put = [&](ConfrontationDeck& changed, const Ref<SuidBasicIdLevel>& entry) {
    const int32_t out = changed.DefenderIds[4]->BasicId;
    const int at = changed.BatterIds.IndexWhere([=](const auto& batter) { return batter->BasicId == out; });
    changed.BatterIds[at] = changed.DefenderIds[4] = entry;
  };
  // The level of 99 is made up. The server must ignore it and store the level of the real card.
  const auto shortstop = New<SuidBasicIdLevel>(free->Suid, free->BasicId, 99);

  struct Case {
    const char* what;
    std::function<void(ConfrontationDeck&)> change;
  };
  // Each case breaks a fresh copy of a valid deck in a single way, so a refusal can be traced to
  // the rule named beside it.
  const Case broken[] = {
      {"a card that nobody offers", [&](auto& d) { put(d, New<SuidBasicIdLevel>(free->Suid, 100051, 1)); }},
      {"somebody else's", [&](auto& d) { put(d, New<SuidBasicIdLevel>(4, free->BasicId, 1)); }},
      {"a second one of a member",
       [&](auto& d) {
         const auto second = info->Team->Batters.Find([&](const auto& card) {
           return card->Suid == d.DefenderIds[0]->Suid && card->PositionType == Zez::PositionType::SS;
         });
         put(d, New<SuidBasicIdLevel>(second->Suid, second->BasicId, 1));
       }},
      {"a player twice", [&](auto& d) { d.RelayPitcherIds[1] = d.RelayPitcherIds[0]; }},
      {"two who have changed positions", [&](auto& d) { std::swap(d.DefenderIds[0], d.DefenderIds[1]); }},
      {"one who bats and does not field", [&](auto& d) { d.BatterIds[0] = shortstop; }},
      {"one who bats twice", [&](auto& d) { d.BatterIds[0] = d.BatterIds[1]; }},
      {"ten batters", [&](auto& d) { d.BatterIds.Add(shortstop); }},
      {"no starter", [&](auto& d) { d.StartingPitcherIds.Clear(); }},
      {"an empty place", [&](auto& d) { d.DefenderIds[3] = nullptr; }},
      {"nothing", [&](auto& d) { d = {}; }}};
  for (const Case& c : broken) {
    ConfrontationDeck changed = Clone(deck);
    c.change(changed);
    EXPECT_EQ(Send(changed), ConfrontationResult::UnknownError) << c.what;
  }
  // None of the refused decks has left a trace, not even in part.
  EXPECT_THAT(*Info()->Team->Deck, SameAs(deck));

  ConfrontationDeck changed = Clone(deck);
  put(changed, shortstop);
  EXPECT_EQ(Send(changed), ConfrontationResult::Ok);
  // Reads the line-up back after a restart, so it must have been stored and not merely held in
  // memory.
  Restart();
  EXPECT_EQ(Info()->Team->Deck->DefenderIds[4]->Suid, free->Suid);
  EXPECT_EQ(Info()->Team->Deck->DefenderIds[4]->Level, free->Level);
  EXPECT_EQ(Info()->LastEditorNickname, "Otters");
}

TEST_F(ClubLeagueTest, TheTeamIsLockedWhenRosterDayEnds) {
  GoTo(0);
  const auto chosen = Info()->Team->Deck;
  // Takes a fielder who is not the player, because the player must stay in the club to go on
  // looking at the team.
  const int64_t leaver =
      chosen->DefenderIds[0]->Suid == phone.suid ? chosen->DefenderIds[1]->Suid : chosen->DefenderIds[0]->Suid;
  GoTo(1);
  const auto team = Info()->Team;
  EXPECT_THAT(team->Deck, SameAs(chosen));
  // Once locked, the team consists of the thirteen cards that play. On roster day it also offers
  // cards that are not in the deck.
  EXPECT_EQ(team->Batters.Count() + team->Pitchers.Count(), 13);
  EXPECT_EQ(Send(*chosen), ConfrontationResult::NotRosterBuildTime);
  // Leaving during the week does not touch the locked team. The leaver's cards are gone only when
  // the next roster day comes.
  Behind([&](Call& call) { LeaveClub(call, *ClubOf(call), leaver); });
  EXPECT_THAT(Info()->Team, SameAs(team));

  GoTo(7);
  EXPECT_FALSE(Info()->Team->Batters.Find([=](const auto& card) { return card->Suid == leaver; }));
  Behind([](Call& call) {
    const auto club = ClubOf(call);
    // Swaps the positions in one step: the player becomes an ace and his former position goes to
    // the last member, so the club still has a master. It is roster day again, so the refusal
    // below is about his right and not about the time.
    club->Mates.Last()->Position = std::exchange(club->Find(call.account->Suid)->Position, ClubPositionType::Ace);
  });
  EXPECT_EQ(Send(*Info()->Team->Deck), ConfrontationResult::NotAllowed);
}

TEST_F(ClubLeagueTest, WhoIsAloneFillsUpWithStandIns) {
  GoTo(0);
  Behind([](Call& call) {
    DissolveClub(call, *ClubOf(call));
    FoundClub(call, "Hermits");
  });
  const auto team = Info()->Team;
  EXPECT_EQ(std::ranges::count(team->Deck->DefenderIds, 0, [](const auto& entry) { return entry->Suid; }), 8);
  EXPECT_EQ(Send(*team->Deck), ConfrontationResult::Ok);
}

TEST_F(ClubLeagueTest, AllEditOneLineUpAndWhoJoinsLaterTakesAStandInsPlace) {
  GoTo(0);
  Caller manager{server->GameUrl()}, newcomer{server->GameUrl()};
  for (Caller* caller : {&manager, &newcomer}) {
    caller->SignIn();
    caller->Ask(UserDataLoadReq());
    SettleAccount(*server, caller->suid);
  }
  Behind([&](Call& call) {
    DissolveClub(call, *ClubOf(call));
    const int64_t seq = FoundClub(call, "Hermits")->Seq;
    JoinClub(call, seq, manager.suid);
    ClubOf(call)->Find(manager.suid)->Position = ClubPositionType::Manager;
  });
  const auto lineUpOf = [](Caller& caller) { return caller.Ask(ConfrontationInfoReq())->Info->Team->Deck; };
  // Sends the whole line-up as this caller last knew it, even if somebody else has changed it
  // since. The server has to tell an edit from an old copy.
  const auto close = [](Caller& caller, const Ref<ConfrontationDeck>& deck) {
    EXPECT_EQ(caller.Ask(With(&ConfrontationLineUpChangeReq::Deck, deck))->ConfrontationResult,
              ConfrontationResult::Ok);
  };
  const auto placeOf = [](const Ref<ConfrontationDeck>& deck, int64_t suid) {
    return deck->DefenderIds.IndexWhere([=](const auto& entry) { return entry->Suid == suid; });
  };

  const auto drafted = lineUpOf(phone);
  // Equal cards must be put in the same order whoever asks. Otherwise one member's unchanged
  // line-up would look like an edit to another.
  EXPECT_THAT(lineUpOf(manager), SameAs(drafted)) << "though their cards are equally good";

  // The owner would rather have a stand-in than the manager's card.
  const int place = placeOf(drafted, manager.suid);
  const auto standIn =
      Info()->Team->Batters.Find([=](const auto& card) { return card->Suid == 0 && +card->PositionType == place + 1; });
  const auto chosen = New<ConfrontationDeck>(Clone(*drafted));
  // The loop runs over copies of the two list objects, and the writes must still reach the chosen
  // deck through them. With a list type that copied its entries, the deck would stay as it was
  // drafted.
  for (const auto& list : {chosen->DefenderIds, chosen->BatterIds}) {
    const int at = list.IndexWhere([&](const auto& entry) { return entry->Suid == manager.suid; });
    list[at] = New<SuidBasicIdLevel>(0, standIn->BasicId, standIn->Level);
  }
  close(phone, chosen);
  // The manager sends back what he was shown before the owner's edit. As it equals what he was
  // given, it counts as no change and the owner's choice stands.
  close(manager, drafted);
  EXPECT_THAT(lineUpOf(manager)->BatterIds, SameAs(chosen->BatterIds)) << "he has changed nothing";

  const auto reordered = New<ConfrontationDeck>(Clone(*chosen));
  std::swap(reordered->BatterIds[0], reordered->BatterIds[8]);
  close(manager, reordered);
  // The same the other way round: the owner repeats his own last choice, which must not undo the
  // order the manager has made since.
  close(phone, chosen);
  EXPECT_THAT(lineUpOf(phone)->BatterIds, SameAs(reordered->BatterIds)) << "nor has he, since he chose";

  Behind([&](Call& call) { JoinClub(call, ClubOf(call)->Seq, newcomer.suid); });
  GoTo(1);
  newcomer.Ask(ConfrontationScheduleGetReq());
  const auto mails = newcomer.Ask(MailBoxListGetReq())->Mails;
  EXPECT_TRUE(mails.Find([](const auto& mail) { return mail->MailTitle == MailTitle::ClubConfrontationRoster; }));
  const auto playing = lineUpOf(phone);
  EXPECT_GE(placeOf(playing, newcomer.suid), 0);
  EXPECT_LT(placeOf(playing, manager.suid), 0);
  EXPECT_EQ(placeOf(playing, phone.suid), placeOf(chosen, phone.suid));

  Behind([](Call& call) { ClubOf(call)->JoinCondition = ClubJoinCondition::Approval; });  // Else rivals fill it up.
  GoTo(7);
  const auto next = New<ConfrontationDeck>(Clone(*lineUpOf(phone)));
  std::swap(next->BatterIds[0], next->BatterIds[8]);
  close(phone, next);
  // He leaves after the line-up was saved with him in it, so the lock at the end of the day has to
  // replace him. Rejoining during the week changes nothing until the roster day at day 14.
  Behind([&](Call& call) { LeaveClub(call, *ClubOf(call), newcomer.suid); });
  GoTo(8);
  EXPECT_LT(placeOf(lineUpOf(phone), newcomer.suid), 0);
  Behind([&](Call& call) { JoinClub(call, ClubOf(call)->Seq, newcomer.suid); });
  GoTo(14);
  EXPECT_GE(placeOf(lineUpOf(phone), newcomer.suid), 0) << "he is back";
}

TEST_F(ClubLeagueTest, TheClubPlaysInAUniformThatItsManagerOwns) {
  GoTo(0);
  EXPECT_EQ(Info()->CurrentUniformId, 3);
  const auto dress = [&](int32_t id) { return phone.Ask(With(&ConfrontationUniformEquipReq::UniformId, id)); };
  EXPECT_EQ(dress(5)->ConfrontationResult, ConfrontationResult::UniformNotOwned);
  Give({{ItemType::Uniform, 5}});
  EXPECT_EQ(dress(5)->ConfrontationResult, ConfrontationResult::Ok);
  // An unknown uniform changes nothing, and the answer names the one still worn.
  EXPECT_EQ(dress(999)->UniformId, 5);
  GoTo(1);
  EXPECT_EQ(dress(3)->ConfrontationResult, ConfrontationResult::NotRosterBuildTime);
  EXPECT_EQ(Info()->CurrentUniformId, 5);
}

TEST_F(ClubLeagueTest, GamesRaiseTheClubWhoseRankPaysOnce) {
  GoTo(3);
  const int before = Rank();
  EXPECT_GT(before, 1);
  // Four draws, four wins and the loss below make nine games with 16 points in all.
  for (int game = 0; game < 8; ++game) Play(game % 2 ? WinLoseType::Win : WinLoseType::Draw);
  Play(WinLoseType::Lose);
  EXPECT_LT(Rank(), before);
  const auto records = phone.Ask(ConfrontationRecordReq())->Records;
  EXPECT_GE(records.Count(), 15);  // Some have joined meanwhile.
  EXPECT_EQ(records[0]->PlayCount, 9);
  EXPECT_EQ(records[0]->Score, 16);
  int points = 0;
  for (const auto& record : records) points += record->Score;
  // The club's points are the sum of its members' scores, including those of rivals who joined on
  // the way.
  EXPECT_EQ(Info()->MyRanks.Find([](const auto& row) { return row->Name == "Owls"; })->ClubPoint, points);

  const auto rewards = phone.Ask(ConfrontationRewardReq());
  for (const auto& tier : rewards->RankRewards) EXPECT_EQ(tier->Rewards.Count(), 2);
  EXPECT_GT(rewards->MyRewardId, 0);

  // The last round ends at 23:30 on day 5 and the ranks are worked out until 1:00 on day 6. At
  // half past midnight there is no prize yet.
  GoTo(6, 0, 30);
  EXPECT_FALSE(Info()->ConfrontationRankReward);
  GoTo(6);
  Restart();
  const int last = Rank();
  EXPECT_EQ(Mails(MailTitle::ClubConfrontationRank), 2) << "one for each prize";
  // Rank has already asked for the info once at this hour, so a second answer must not carry the
  // prize again.
  EXPECT_FALSE(Info()->ConfrontationRankReward);
  // Falls on the day of rest. It must not bring another prize, which the look at day 8 confirms.
  Play(WinLoseType::Win);
  GoTo(8);
  EXPECT_FALSE(Info()->ConfrontationRankReward);
  Play(WinLoseType::Win);
  GoTo(30);
  // Read straight from Info and not after a call of Rank, which would have taken the first answer.
  // One win in that week leaves the club lower than the nine games did, hence the greater rank.
  const auto reward = Info()->ConfrontationRankReward;
  ASSERT_TRUE(reward);
  EXPECT_GT(reward->Rank, last);
  EXPECT_FALSE(reward->Rewards.empty());
  // The player looked in during the weeks of days 3, 8 and 30. The weeks between them add no mail.
  EXPECT_EQ(Mails(MailTitle::ClubConfrontationRoster), 3) << "one a week";
}

TEST_F(ClubLeagueTest, WhoIsOutOfTheClubIsStillPaidForItsRank) {
  GoTo(3);
  Play(WinLoseType::Win);
  GoTo(6);
  // The club is gone before the player has looked at the result, yet both prizes of its rank
  // arrive by mail.
  Behind([](Call& call) { DissolveClub(call, *ClubOf(call)); });
  EXPECT_EQ(Mails(MailTitle::ClubConfrontationRank), 2);

  GoTo(8);
  Behind([](Call& call) { JoinClub(call, 20, call.account->Suid); });
  Play(WinLoseType::Lose);
  Behind([](Call& call) { LeaveClub(call, *ClubOf(call), call.account->Suid); });
  EXPECT_EQ(Mails(MailTitle::ClubConfrontationRank), 2);
  GoTo(13);
  // Asks twice to show that the second request pays nothing more. Two mails from each of the two
  // weeks make four, and a single lost game is enough to be paid for the second.
  for (int start = 0; start < 2; ++start) phone.Ask(ConfrontationScheduleGetReq());
  EXPECT_EQ(Mails(MailTitle::ClubConfrontationRank), 4);
}

TEST_F(ClubLeagueTest, WhoJoinsAfterTheEndDoesNotRaiseTheClub) {
  GoTo(6);
  const int last = Rank();
  // Leaves the club room to climb, so an unchanged rank further down means something.
  EXPECT_GT(last, 10);
  Behind([](Call& call) {
    std::vector<int64_t> free = RivalsWithoutClub(call);  // No other club loses them.
    // Keeps the first fifteen. If fewer were free, resize would fill up with zeros, which are
    // nobody's number.
    free.resize(15);
    for (const int64_t suid : free) JoinClub(call, ClubOf(call)->Seq, suid);
  });
  EXPECT_EQ(Rank(), last);
}

}  // namespace
