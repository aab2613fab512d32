// The way into a lesson, played by touches against the local server.
#include "app/common/Texts.h"
#include "app/scenes/LoadingManager.h"
#include "localserver/features/league/LeagueStanding.h"
#include "localserver/rules/Belongings.h"
#include "localserver/rules/Grant.h"
#include "match/Match.h"
#include "match/control/InGameController.h"
#include "match/rules/InGameRule.h"
#include "model/account/MoneyManage.h"
#include "model/account/MyLessonData.h"
#include "model/team/BattleTeamData.h"
#include "protocol/modes/LessonMessages.h"
#include "samples/match/MatchStage.h"
#include "samples/match/trials/Person.h"
#include "tables/TableManager.h"
#include "tables/cards/GrowthTables.h"
#include "tests/support/LobbyTest.h"
#include "ui/lessons/LessonSeasonEnd.h"

namespace {

using Page = LobbyController::Page;
using Kind = ZezGame::ProtocolId;

// Walks the way into a lesson step by step: the batter, the stadium, the team, the match and its
// result. Each helper begins on the page where the one before it ended, so they have to be called
// in that order.
class LessonsTest : public RichLobbyTest {
 protected:
  // The wins and the class are written on the server, and the restart lets the client read them
  // before a test begins.
  LessonsTest() {
    OnServer([](LocalServer::Call& call) {
      call.account->Kept<LocalServer::LeagueStanding>()->Record->Win = 12;
      call.account->Kept<LocalServer::Career>()->Class = Zez::UserClass(2);
    });
    RestartGame();
  }

  // From the page of the challenges.
  void EnterLessons() {
    Lobby().ChangePage(Page::GameMode);
    Settle();
    Tap("btn_Lesson");
  }
  void ChooseBatter(int place) {
    Tap(player.Find("PrivateLessonPickPlayer/Board")->Child(place));
    RunSeconds(1);
  }
  // The arrow is needed because the row opens at a stadium the player does not have yet, where the
  // button to go on is hidden.
  void ChooseFirstStadium() {
    Tap("SelectStadium/leftArrow");
    RunSeconds(1);
    Tap("btnNext");
  }
  void ReachTheTeams(int place) {
    EnterLessons();
    ChooseBatter(place);
    ChooseFirstStadium();
  }
  void StartMatch() {
    Tap("btnStart");
    // The controller can exist while the loading is still going on, so both are awaited before
    // anything is touched.
    Stage::RunUntil("the match",
                    [] { return InGameController::Instance() && !LoadingManager::Instance()->IsLoading(); });
  }
  // The button depends on what is open: the result has one to go on, the farewell one to close.
  // Either way the scene changes, so the lobby has to finish loading before the test looks at it.
  void LeaveMatch(const char* button) {
    player.Tap(button);
    Stage::RunUntil("the lobby",
                    [] { return LobbyController::Instance() && !LoadingManager::Instance()->IsLoading(); });
    RunSeconds(2);
  }
  void AwaitResult() {
    Stage::RunUntil("the result", [&] { return bool(player.Find("PrivateLessonIngameResultUI")); });
    RunSeconds(1);
  }
  static MyLessonData& Lessons() { return *User().myLessonData; }
  // A dimmed button has a darker color, and its red part is enough to tell: 1 is fully lit.
  static float LightOf(const Ref<SceneObject>& button) { return button->Get<Widget>()->color.r; }
};

TEST_F(LessonsTest, ABatterAStadiumAndATeamAreChosen) {
  EnterLessons();
  EXPECT_EQ(Lobby().currentPage, Page::LessonBatterSelect);
  ChooseBatter(1);
  EXPECT_EQ(Lobby().currentPage, Page::LessonStadiumSelect);
  EXPECT_EQ(Lessons().data->SelectedBatterPositionType, Zez::PositionType::B1);
  EXPECT_EQ(Lessons().data->SelectedBatterBasicId, User().team->CurrentHitterDefence(DefencePosition::B1)->basicId);

  // Class 2 has the first stadium. The row begins with the one that comes next.
  EXPECT_TRUE(player.Sees("240~"));
  // The stadium can be looked at but not chosen, so there is no button to go on.
  EXPECT_FALSE(player.Find("btnNext")->IsShown());
  ChooseFirstStadium();
  EXPECT_TRUE(player.Sees("Lunch Break Nine"));
  EXPECT_TRUE(player.Sees("0/3"));

  Tap("SelectTeam/rightArrow");
  RunSeconds(1);
  EXPECT_TRUE(player.Sees("Crossing Guards"));
  // The second team can be seen before the first is beaten, but not challenged.
  EXPECT_FALSE(player.Find("btnStart")->IsShown());

  // The first step back goes from the teams to the stadiums within the same page, the second one
  // leaves it for the batters.
  player.Back();
  EXPECT_TRUE(player.Find("SelectStadium")->IsShown());
  player.Back();
  Settle();
  EXPECT_EQ(Lobby().currentPage, Page::LessonBatterSelect);
}

TEST_F(LessonsTest, ACourseThatHasBegunGoesOnWithItsNextTeam) {
  // Plays a won lesson by requests alone, without a match. The end must follow the start and name
  // the same team.
  OnServer([](LocalServer::Call& call) {
    ZezGame::LessonGameStartReq start;
    start.LessonTeamId = 11;
    call.Ask(start);
    ZezGame::LessonGameEndReq end;
    end.TeamId = 11;
    end.BatterBasicId = 100001;
    end.BatterPositionType = Zez::PositionType::C;
    end.LessonRecord = New<Zez::LessonRecord>();
    // Only the count of home runs is sent. It comes back as x2 in the details, while the +600 on
    // the page is not part of the request.
    end.LessonRecord->XpGetCount.Add(Zez::LessonXpGetType::HR, New<Zez::LessonXp>(Zez::LessonXp{2}));
    end.LessonRecord->GoldGetCount.Add(Zez::WinLoseType::Win, New<Zez::LessonGold>(Zez::LessonGold{1}));
    call.Ask(end);
  });
  RestartGame();
  EnterLessons();
  EXPECT_TRUE(player.Sees("Crossing Guards"));
  EXPECT_TRUE(player.Sees("1/3"));
  EXPECT_TRUE(player.Sees("+600"));
  Tap("btnDetail");
  EXPECT_TRUE(player.Sees("x2"));
  EXPECT_FALSE(player.Find("btnDetail")->IsShown());
  Tap("PrivateLessonRecordPopup/Close");
  EXPECT_TRUE(player.CanTap("btnDetail"));
  // The batter of a running course is settled, so the way back leads past the choice of batters to
  // the challenges.
  player.Back();
  Settle();
  EXPECT_EQ(Lobby().currentPage, Page::GameMode);
}

TEST_F(LessonsTest, WithoutATicketTheStartWaitsForTheNext) {
  OnServer([](LocalServer::Call& call) {
    ZezGame::LessonGameStartReq start;
    start.LessonTeamId = 11;
    // Each start uses up one of the five tickets. None of these lessons is ended, so the choice of
    // batter and stadium is still open afterwards.
    for (int i = 0; i < 5; ++i) call.Ask(start);
  });
  RestartGame();
  ReachTheTeams(0);
  EXPECT_LT(LightOf(player.Find("btnStart")), 0.6f);
  Tap("btnStart");
  EXPECT_EQ(TimesHeard(Kind::LessonGameStart), 0);
  // Two hours bring back one ticket, and the open page must light its button without being entered
  // again.
  app.clock.utc += TimeSpan::FromHours(2);
  RunSeconds(2);
  EXPECT_EQ(LightOf(player.Find("btnStart")), 1);
  EXPECT_TRUE(player.Sees("1/5"));
}

TEST_F(LessonsTest, AMasterClassTicketIsBoughtUpToTheDaysLimit) {
  OnServer([](LocalServer::Call& call) {
    auto& storage = *call.account->Kept<LocalServer::Storage>();
    // Taking away exactly what is there leaves zero, whatever number the account began with.
    storage.Change(Zez::ItemType::SpecialLessonTicket, 1, -storage.CountOf(Zez::ItemType::SpecialLessonTicket, 1));
  });
  RestartGame();
  ReachTheTeams(0);
  const int64_t gems = User().money->GetTotalGem();
  Tap("btnSpecialStart");
  Tap("LessonSpecialTicketUsePopupUI/btnStart");
  // The limit is set on the client while the shop is already open. The popup is therefore
  // destroyed and opened again to be filled with 3/3.
  Lessons().data->SpecialTicketBuyCount = 3;
  UI().GetCurrentPopup()->Destroy();
  // Lets the destroyed popup disappear before the next tap looks for a button.
  RunFrames();
  Tap("LessonSpecialTicketUsePopupUI/btnStart");
  EXPECT_TRUE(player.Sees("3/3"));
  Tap("buyBtn");
  EXPECT_EQ(TimesHeard(Kind::LessonSpecialTicketBuy), 0);
  // A new day resets the count in the open popup, from 3/3 to 0/3, and the same button that did
  // nothing before now buys.
  app.clock.utc += TimeSpan::FromDays(1);
  RunSeconds(2.5f);
  EXPECT_TRUE(player.Sees("0/3"));
  Tap("buyBtn");
  EXPECT_EQ(User().money->GetTotalGem(), gems - 20);
  EXPECT_EQ(Lessons().SpecialTicketCount(), 1);

  UI().GetCurrentPopup()->Destroy();
  RunFrames();
  Tap("LessonSpecialTicketUsePopupUI/btnStart");
  EXPECT_EQ(TimesHeard(Kind::LessonGameStart), 1);
  EXPECT_EQ(Lessons().SpecialTicketCount(), 0);
  // The special start takes the special ticket only and leaves the five ordinary ones alone.
  EXPECT_EQ(Lessons().LessonTicket(), 5);
}

TEST_F(LessonsTest, OnlyThePupilsTurnsArePlayedAndTheyEarnXp) {
  ReachTheTeams(4);
  const int pupil = Lessons().data->SelectedBatterBasicId;
  StartMatch();
  EXPECT_EQ(Lessons().LessonTicket(), 4);
  EXPECT_EQ(Game().GetOpponentTeam()->nickname, "Lunch Break Nine");
  // Index 0 is the player's side and index 1 the opponent's.
  Game().m_data.m_score[0] = 40;  // A sure win.

  Person::Sit(Person::Practised, 1);
  int turns = 0;
  // Each run stops at the next open turn or at the result of the game, which ends the loop.
  // Waiting inside the loop until the turn has closed keeps the same turn from being counted
  // twice.
  for (Stage::RunToNextTurn(); InGame().m_state != InGameController::State::GameResult; Stage::RunToNextTurn()) {
    ASSERT_EQ(Game().GetNowHitter()->basicId, pupil);
    Stage::RunUntil("the pitch", [] { return !Stage::IsTurnOpen(); });
    ++turns;
  }
  EXPECT_GE(turns, 3);

  AwaitResult();
  const int xp = Lessons().data->RewardXp;
  // 150 is what even a lost match without a finished turn pays, as the next test shows, so a
  // victory cannot bring less.
  EXPECT_GE(xp, 150);
  EXPECT_TRUE(player.Sees("Victory"));
  LeaveMatch("btnNext");
  EXPECT_TRUE(player.Sees("Crossing Guards"));
  EXPECT_TRUE(player.Sees("+" + Common::GetNumberFormat(xp)));

  RestartGame();
  // After the restart the numbers come from the server, so this shows that the course was stored
  // there.
  EXPECT_EQ(Lessons().data->RewardXp, xp);
  EXPECT_EQ(Lessons().data->SelectedBatterBasicId, pupil);
}

TEST_F(LessonsTest, ALossAgainstTheFirstTeamLeadsToTheFarewell) {
  ReachTheTeams(2);
  const int pupil = Lessons().data->SelectedBatterBasicId;
  // A full bar has become another card.
  const auto xp = [pupil] {
    // Turns cards and xp into one sum that keeps growing when the bar fills. With a bar of 100,
    // two cards and 90 xp make 290; after 150 more there are four cards and 40 xp, which is 440.
    const UserPlayerData& card = *User().team->GetPlayerData(pupil);
    return card.xp + card.count * Tables().playerXpTable.GetMaxXP(+card.rarity);
  };
  const int xpBefore = xp();
  StartMatch();
  Game().m_data.m_score[1] = 3;
  RunSeconds(1);
  // Ends the game by its rules at 0 to 3 instead of playing it out.
  InGame().Rule->SetGameEnd();
  AwaitResult();
  EXPECT_TRUE(player.Sees("Defeat"));
  player.Tap("btnNext");
  RunSeconds(1);
  EXPECT_TRUE(player.Sees("Lesson Complete"));
  EXPECT_EQ(xp(), xpBefore + 150);
  LeaveMatch("btnClose");
  EXPECT_EQ(Lobby().currentPage, Page::GameMode);
  Tap("btn_Lesson");
  // The course is over, so the same button leads to the choice of a batter again and not to a next
  // team.
  EXPECT_EQ(Lobby().currentPage, Page::LessonBatterSelect);
  RestartGame();
  EXPECT_EQ(xp(), xpBefore + 150);
}

// A course ends when nothing is cleared any more.
TEST_F(LessonsTest, TheFarewellSumsUpTheCourseAndPaysTheBatterOnce) {
  // The server takes no part here: the test writes its answer by hand and opens the farewell on
  // it. The batter's count of 3 is set so that the answer's 5 makes a gain of 2.
  const auto batter = User().team->GetPlayerData(100001);
  batter->count = 3;
  Lessons().data->SelectedBatterBasicId = batter->basicId;
  const auto end = Lessons().res = New<ZezGame::LessonGameEndRes>();
  end->TotalRecord = New<Zez::LessonRecord>();
  // The popup adds the second and third number, 900 and 100, to the +1000 it shows.
  end->TotalRecord->XpGetCount.Add(Zez::LessonXpGetType::HR, New<Zez::LessonXp>(Zez::LessonXp{7, 900, 100}));
  // Both kinds of results are summed: one loss and two draws make x3, and 30 + 30 + 60 + 0 makes
  // +120.
  end->TotalRecord->GoldGetCount.Add(Zez::WinLoseType::Lose, New<Zez::LessonGold>(Zez::LessonGold{1, 30, 30}));
  end->TotalRecord->GoldGetCount.Add(Zez::WinLoseType::Draw, New<Zez::LessonGold>(Zez::LessonGold{2, 60, 0}));
  // The count is the new total and not the gain, so the batter ends with 5 cards and not with 8.
  end->PlayerXp = New<Zez::PlayerXp>(Zez::PlayerXp{.BasicId = batter->basicId, .Count = 5});
  Open<LessonSeasonEnd>();
  RunSeconds(1);
  EXPECT_TRUE(player.Sees("+2"));
  EXPECT_TRUE(player.Sees("+1000"));
  EXPECT_EQ(batter->count, 5);
  TapText("Gold");
  EXPECT_TRUE(player.Sees("x3"));
  EXPECT_TRUE(player.Sees("+120"));

  UI().GetCurrentPopup()->Destroy();
  RunFrames();
  // An answer without player xp shows +0 and must leave the batter's cards as they are.
  end->PlayerXp = {};
  Open<LessonSeasonEnd>();
  EXPECT_TRUE(player.Sees("+0"));
  EXPECT_EQ(batter->count, 5);
}

}  // namespace
