// The world league, played by touches against the local server.
#include "engine/base/Format.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Sprite.h"
#include "localserver/features/league/LeagueStanding.h"
#include "localserver/features/modes/WorldLeagues.h"
#include "model/account/MoneyManage.h"
#include "model/team/UserTeamData.h"
#include "model/team/WorldLeagueData.h"
#include "protocol/league/WorldLeagueMessages.h"
#include "tables/modes/WorldLeagueTables.h"
#include "tests/support/LobbyTest.h"
#include "ui/cards/CardUI.h"
#include "ui/skills/PlayerSkillListPop.h"
#include "ui/worldleague/WorldLeageTeamlineup.h"
#include "ui/worldleague/WorldLeagueResultUI.h"
#include "ui/worldleague/WorldLeagueRewardUI.h"

using Zez::WorldLeagueState;

namespace {

using Page = LobbyController::Page;

// Plays the feature through the lobby with real taps. Each helper makes one step of the way in:
// OpenLeagues, then TapLeague, then OpenTeam, then FillSlot, and SendPlayers runs them all and
// dispatches. The tests reach into League() or the server only for what the screens don't show, or
// to skip the way to a state.
class WorldLeagueTest : public RichLobbyTest {
 protected:
  // The league games that open it have been played.
  WorldLeagueTest() {
    // The record is changed on the server's side, so the game has to be started again to begin
    // with it.
    OnServer([](LocalServer::Call& call) { call.account->Kept<LocalServer::LeagueStanding>()->Record->Win = 8; });
    RestartGame();
  }

  // Goes to the page directly, without the Challenge button and its tutorial, which the first test
  // passes by hand.
  void OpenLeagues() {
    Lobby().ChangePage(Page::GameMode);
    Settle();
    Tap("btn_WorldLeague");
    RunSeconds(1);
  }
  void TapLeague() {
    Tap("WorldLeagueLobby/0");
    RunSeconds(1);
  }
  // One that needs players.
  void OpenTeam() { Tap(player.Find("WorldLeagueTeamSelect/help")->GetAbove<TouchArea>()); }
  // Takes the best that there is.
  void FillSlot(int slot) {
    // The tap opens the card list for this slot, so the cells are looked up only afterwards. The
    // ASSERT leaves only this helper when the list is empty, and the test itself runs on.
    Tap(Nth("playerSlot", slot));
    const auto cards = player.Find("listUI")->GetAllBelow<CardUI>(SceneObject::Hidden::Skip);
    ASSERT_FALSE(cards.empty());
    // Cards that the player lacks are in the list too and count as 0 here. With an owned 70 beside
    // a missing 90, the 70 is tapped.
    Tap(std::ranges::max(cards, {},
                         [](const auto& cell) { return cell->playerData->IsOwn() ? cell->playerData->OVR() : 0; }));
  }
  // Ends with the season running and its team screen left, so a test goes on with TapLeague to see
  // the report.
  void SendPlayers() {
    OpenLeagues();
    TapLeague();
    OpenTeam();
    for (int slot = 0; slot < 3; ++slot) FillSlot(slot);
    Tap("btnDispatch");
    RunSeconds(1);
  }

  // Looked up anew at each call, so that no test has to hold on to an entry across a restart.
  static WorldLeagueData& League() { return *User().worldLeagueList[0]; }
  static int64_t Gems() { return User().money->GetTotalGem(); }
};

// Follows one season from the mode page to the reward: three cards are sent, the hour passes, and
// the standings, awards and homecoming are shown in turn. The two restarts check that what the
// client shows is also what the server has kept.
TEST_F(WorldLeagueTest, TheBenchGoesOnTourAndComesHomeWithItsReward) {
  Tap("btn_Challenge");
  Tap("TutorialVideoPop/btn_Ok");
  Tap("btn_Challenge");
  EXPECT_EQ(player.Texts("btn_WorldLeague/stateLabel"), std::vector<std::string>{"Ready"});
  Tap("btn_WorldLeague");
  RunSeconds(1);
  TapLeague();
  OpenTeam();
  for (int slot = 0; slot < 3; ++slot) {
    // Asked with none, one and two slots filled, so the button has to stay locked until the third
    // card is in.
    EXPECT_FALSE(player.Find<Button>("btnDispatch")->interactable);
    FillSlot(slot);
  }
  Tap("btnDispatch");
  RunSeconds(1);
  EXPECT_EQ(Lobby().currentPage, Page::WorldLeague);
  EXPECT_TRUE(player.Sees("59m"));
  // A copy, as the list itself is empty once the reward has been taken, while the ids are still
  // needed to check that the cards are free again.
  const List<int> sent = League().info->DispatchPlayers.Clone();
  ASSERT_EQ(sent.Count(), 3);
  OnServer([&](LocalServer::Call& call) {
    // The server keeps the ratings in the order of the slots, so they are compared index by index
    // with the cards that were sent.
    const auto tour = call.account->Kept<LocalServer::Travels>()->Leagues[0]->Running;
    for (int i = 0; i < 3; ++i) EXPECT_EQ(tour->Ratings[i], User().team->GetPlayerData(sent[i])->OVR());
  });

  // They are marked in the team's page, also after a restart.
  RestartGame();
  Tap("btn_Team");
  player.TapText("All Players");
  player.TapText("OVR");
  // Flicks until the mark comes into view, since the place of the cards in the list isn't fixed.
  // The limit of 20 turns a missing mark into a failed check below instead of an endless loop.
  for (int flicks = 0; flicks < 20 && !player.Sees("On Tour"); ++flicks) {
    player.Flick(player.Find("AllPlayers")->GetBelow<ScrollView>(), {0, 400});
    RunSeconds(1);
  }
  EXPECT_TRUE(player.Sees("On Tour"));
  player.Back();
  RunSeconds(1);

  // The season showed 59m shortly after the start, so one hour more brings it past its end.
  LetPass(TimeSpan::FromHours(1));
  Tap("btn_Challenge");
  EXPECT_EQ(player.Texts("btn_WorldLeague/stateLabel"), std::vector<std::string>{"Complete"});
  Tap("btn_WorldLeague");
  RunSeconds(1);
  // Noted before the finished league is opened, so the gold counts whichever of the following
  // screens brings it.
  const int64_t gold = User().money->GetTotalGold();
  TapLeague();
  EXPECT_TRUE(player.Sees("Final Standings"));
  player.Back();
  Tap("btnTab");
  EXPECT_TRUE(player.Sees("Awards"));
  // Going back must not skip the awards: after the wait and a look at the info they are still
  // there, and only btnNext leads on.
  player.Back();
  RunSeconds(3);
  Tap("btnInfo");
  Tap("Close");
  EXPECT_TRUE(player.Sees("Awards"));
  Tap("btnNext");
  EXPECT_TRUE(player.Sees("Your players are home"));
  player.Back();
  RunSeconds(1);
  Tap("btnNext");
  EXPECT_EQ(UI().GetPopupCount(), 0);
  EXPECT_GT(User().money->GetTotalGold(), gold);
  EXPECT_TRUE(League().info->DispatchPlayers.empty());
  for (const int card : sent) EXPECT_FALSE(User().team->GetPlayerData(card)->IsDispatching());

  // The totals after the reward have to be the same after a restart. A reward that was only shown
  // would be missing then, and one that was given again would raise them.
  const int64_t rich = User().money->GetTotalGold();
  const int cards = User().team->AllMyPlayerCardCnt();
  RestartGame();
  EXPECT_EQ(User().money->GetTotalGold(), rich);
  EXPECT_EQ(User().team->AllMyPlayerCardCnt(), cards);
  EXPECT_EQ(League().State(), WorldLeagueState::Ready);
}

// Runs two seasons in a row. Calling off the first has to bring the league back to Ready, or the
// second SendPlayers could not start.
TEST_F(WorldLeagueTest, ASeasonIsCalledOffOrFinishedForGems) {
  SendPlayers();
  TapLeague();
  EXPECT_TRUE(player.Sees("Game 1 of 30"));
  Tap("btnReward");
  EXPECT_TRUE(player.Sees("League Rewards"));
  player.Back();
  Tap("btnDispatchCancel");
  Agree("OKBtn");
  EXPECT_EQ(UI().GetPopupCount(), 0);
  RunSeconds(1);
  EXPECT_EQ(League().State(), WorldLeagueState::Ready);

  SendPlayers();
  TapLeague();
  const int64_t gems = Gems();
  Tap("btnCompleteImmediate");
  Agree("BuyBtn");
  // Compared as a difference, so the balance that the account starts with doesn't matter.
  EXPECT_EQ(Gems(), gems - 20);
  RunSeconds(1);
  EXPECT_TRUE(player.Sees("Season Over"));
  // Paying ends the season but doesn't collect for it: the state is Rewardable, not Ready as after
  // calling it off.
  EXPECT_EQ(League().State(), WorldLeagueState::Rewardable);
}

TEST_F(WorldLeagueTest, ASeasonThatEndsMeanwhileClosesItsReportAndSendsNothing) {
  SendPlayers();
  TapLeague();
  Tap("btnDispatchCancel");
  // The hour passes while the question is still open, so the OK arrives after the season has
  // ended.
  app.clock.utc += TimeSpan::FromHours(1);
  Tap("OKBtn");
  RunSeconds(1);
  EXPECT_EQ(UI().GetPopupCount(), 0);
  // The closed popups alone would not tell this from a season that was called off. That no request
  // went out does.
  EXPECT_EQ(TimesHeard(ZezGame::ProtocolId::WorldLeagueDispatchCancel), 0);
  EXPECT_TRUE(player.Sees("Season Over"));
}

TEST_F(WorldLeagueTest, AnAdvertBringsOtherTeamsOrAShorterSeason) {
  OpenLeagues();
  TapLeague();
  // Copies the positions of every team, so the earlier list stays as it was when the refresh
  // changes the teams.
  auto vacancies = [] {
    std::vector<std::vector<Zez::PositionType>> all;
    for (const auto& team : League().teams) all.push_back(team->info->RequiredPositions.ToVector());
    return all;
  };
  const auto before = vacancies();
  Tap("btnRefresh");
  RunSeconds(1);
  EXPECT_NE(vacancies(), before);
  OpenTeam();
  for (int slot = 0; slot < 3; ++slot) FillSlot(slot);
  Tap("btnDispatchAd");
  RunSeconds(2);
  // A season that is sent without an advert has 59m left shortly after its start, so about a
  // quarter of an hour is gone here. The tolerance of 1 covers the seconds that have run since.
  EXPECT_NEAR(League().remainTime->Time().TotalMinutes(), 45, 1);
}

TEST_F(WorldLeagueTest, ASlotTakesOneStrongCardAndShowsWhatItEarns) {
  OpenLeagues();
  TapLeague();
  OpenTeam();
  FillSlot(0);
  const int first = player.Find<CardUI>("playerSlot/card")->playerData->basicId;
  // The total stands before a slash: with one card of 80 in the slots, the text looked for is
  // "80/".
  EXPECT_TRUE(player.Sees(Format("{0}/", User().team->GetPlayerData(first)->OVR())));

  Tap(Nth("playerSlot", 0));
  const auto cards = player.Find("listUI")->GetAllBelow<CardUI>(SceneObject::Hidden::Skip);
  // The list is opened for the very slot that holds the card, and even there the card isn't
  // offered again.
  for (const auto& cell : cards) EXPECT_NE(cell->playerData->basicId, first);
  const auto unknown = std::ranges::find_if(cards, [](const auto& cell) { return !cell->playerData->IsOwn(); });
  // Whether a missing card is listed and within reach depends on the data, so this part is passed
  // over when there is none to tap.
  if (unknown != cards.end() && player.CanTap(*unknown)) {
    Tap(*unknown);
    // The two are the team's popup and the card list above it: tapping a card that isn't owned
    // neither chooses it nor closes the list.
    EXPECT_EQ(UI().GetPopupCount(), 2) << "a card that the player lacks";
  }
  Tap("listUI/btn_Close");
  EXPECT_EQ(UI().GetPopupCount(), 1);
  player.Back();
  OpenTeam();
  EXPECT_TRUE(player.Find("playerSlot/ovrObject")->IsShown()) << "an opening forgets the choice";
}

TEST_F(WorldLeagueTest, TheFinalTableMarksTheTeamAndItsSpeechFollowsTheRank) {
  League().info->DispatchTeamId = 103;
  const std::tuple<int, const char*, bool> cases[] = {
      {1, "Champions!", true}, {3, "We finished No. 3", false}, {5, "A rough season", false}};
  for (const auto& [rank, speech, isChampion] : cases) {
    const auto answer = New<ZezGame::WorldLeagueCompleteRes>();
    answer->WorldLeagueTeamId = 103;
    // After the team and its rank come the numbers behind the average: 7 / (7 + 3) is 0.700 and 2
    // / (2 + 1) is 0.666, cut off and not rounded to 0.667. The last number doesn't enter into it.
    answer->WorldLeagueTeamResults = {New<Zez::WorldLeagueTeamResult>(Zez::WorldLeagueTeamResult{103, rank, 7, 3, 2}),
                                      New<Zez::WorldLeagueTeamResult>(Zez::WorldLeagueTeamResult{104, 6, 2, 1, 9})};
    const auto screen = Open<WorldLeagueResultUI>();
    screen->Setting(answer);
    RunSeconds(1);
    EXPECT_TRUE(player.Sees(speech));
    EXPECT_TRUE(player.Sees("0.700"));
    EXPECT_TRUE(player.Sees("0.666"));
    EXPECT_EQ(player.Find("ChampEffect")->IsShown(), isChampion);
    screen->object->Destroy();
    // Lets the destroyed screen go, so that the next case doesn't find its texts.
    RunFrames(2);
  }
}

TEST_F(WorldLeagueTest, TheRewardListsEachPlayerWhoHasWonAwards) {
  const int ours = 103, star = 100012;
  auto award = [&](int team, int card, Zez::WorldLeagueAwardType type) {
    return New<Zez::WorldLeagueAwardPlayer>(team, card, 1, type, 9);
  };
  using enum Zez::WorldLeagueAwardType;
  // In the first round both awards go to the same card of the player's team. In the second they go
  // to teams 104 and 105, so there is nothing to list for the player.
  for (const int awards : {2, 0}) {
    // Set in each round, because btnNext empties DispatchPlayers at the end of the one before.
    League().info->DispatchTeamId = ours;
    League().info->DispatchPlayers = {100013, star};
    const auto box = New<Zez::Item>(Zez::ItemType::RewardBox, 111, 1);
    League().info->Rewards = {
        {Zez::WorldLeagueRewardType::Championship, New<Zez::WorldLeagueReward>(Zez::WorldLeagueReward{.Item = {box}})}};
    const auto answer = New<ZezGame::WorldLeagueCompleteRes>();
    answer->WorldLeagueTeamId = ours;
    answer->AwardPlayers = {award(awards > 0 ? ours : 104, star, Homerun), award(awards > 0 ? ours : 105, star, Hit)};
    // Only the Ovr reward is marked as won and holds something, 77 gold. The Championship is left
    // at its defaults, so its box has to appear as failed.
    answer->WorldLeagueRewards = {
        {Zez::WorldLeagueRewardType::Ovr, New<Zez::WorldLeagueResultReward>(Zez::WorldLeagueResultReward{
                                              true, {New<Zez::Item>(Zez::ItemType::Gold, 0, 77)}})},
        {Zez::WorldLeagueRewardType::Championship, New<Zez::WorldLeagueResultReward>()}};
    Open<WorldLeagueRewardUI>({.back = BackKeyAction::OnlyBackDestroy})->Setting(answer);
    RunSeconds(2);
    EXPECT_TRUE(player.Sees("x77"));
    EXPECT_TRUE(player.Find("champRewardFail")->IsShown());
    EXPECT_EQ(player.Find("awardObject")->IsShown(), awards > 0);
    // Without awards the other rewards move to the middle, at x 0. With them they stand aside to
    // make room.
    EXPECT_EQ(player.Find("defaultObject")->position.x == 0, awards == 0);
    if (awards > 0) EXPECT_TRUE(player.Sees("x4")) << "two clovers for each award";
    Tap("btnNext");
    EXPECT_TRUE(League().info->DispatchPlayers.empty());
  }
}

TEST_F(WorldLeagueTest, NobodyIsPromotedWhileAbroad) {
  const auto cards = User().team->AllPlayers();
  const auto card = *std::ranges::find_if(cards, [](const auto& one) { return one->PromoteAbleCheck(false); });
  auto offersPromotion = [&] {
    Open<PlayerSkillListPop>()->SetPop(card, 0, {});
    RunSeconds(1);
    const bool offers = player.Find("btn_Promote")->IsShown();
    UI().ClearPopup();
    RunFrames(2);
    return offers;
  };
  // Asked first with the card at home, so that the refusal below can only come from the changes in
  // between.
  EXPECT_TRUE(offersPromotion());
  League().info->DispatchPlayers = {card->basicId};
  // The season is already over in this state, yet the card counts as abroad until the reward is
  // taken.
  League().info->State = WorldLeagueState::Rewardable;
  EXPECT_FALSE(offersPromotion());
}

TEST_F(WorldLeagueTest, ATeamsLineUpMarksThePlayersWhoWereLentToIt) {
  // Fetches the teams straight from the server and hands them to the client's data, which opening
  // the league would otherwise do.
  OnServer([](LocalServer::Call& call) {
    ZezGame::WorldLeagueDetailInfoGetReq request;
    request.WorldLeagueBasicId = 1;
    League().SetWorldLeagueDetailData(call.Ask(request)->Teams);
  });
  WorldLeagueTeamData& team = *League().teams[0];
  auto marks = [&] {
    Open<WorldLeageTeamlineup>()->Setting(team);
    RunSeconds(1);
    return std::ranges::count(UI().GetCurrentPopup()->GetAllBelow<Sprite>(SceneObject::Hidden::Skip), "Icon_Kitbag",
                              &Sprite::image);
  };
  EXPECT_EQ(marks(), 0);
  EXPECT_TRUE(player.Sees("DH"));
  // With nobody lent the label is absent; it doesn't read "+0".
  EXPECT_EQ(player.Texts("AddOvr"), std::vector<std::string>{});
  UI().ClearPopup();
  RunFrames(2);

  const UserTeamData& mine = *User().team;
  std::vector<Ref<UserPlayerData>> best = mine.AllPlayers();
  // Only cards whose own position is SP are left, as the best of them is put into the team at SP.
  std::erase_if(best, [](const auto& card) { return card->positionType != PositionType::SP; });
  const auto ace = std::ranges::max(best, {}, &UserPlayerData::OVR);
  team.InsertDispatchPlayer(*ace, PositionType::SP);
  EXPECT_EQ(marks(), 1);
  EXPECT_EQ(player.Texts("AddOvr"), std::vector<std::string>{Format("+{0}", team.CurrentDeckOvr() - team.defaultOvr)});
}

}  // namespace
