/*
 * Drives the pairing screens with sample data and simulated time, then reads back what a player
 * would see. The first fixture keeps one sample scene with both players' cards open, and its tests
 * push states, streaks, rewards and photo searches through them. The second goes through the
 * loading screen and the flight map, which read the shared match and user data, so each test fills
 * those in before opening anything. Time passes in the RunSeconds and RunFrames calls, so their
 * lengths are part of what is checked.
 */
#include <set>

#include "app/common/Emblems.h"
#include "app/scenes/ControllerManager.h"
#include "app/scenes/LoadingManager.h"
#include "core/ui/Open.h"
#include "core/widgets/effects/ParticleMagnet.h"
#include "engine/base/Format.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Texture.h"
#include "engine/world/Animator.h"
#include "engine/world/Particles.h"
#include "match/Match.h"
#include "model/progress/UserRewardBoxesData.h"
#include "model/team/BattleTeamData.h"
#include "protocol/club/CooperationMessages.h"
#include "protocol/records/User.h"
#include "samples/pairing/SampleMatch.h"
#include "tables/TableManager.h"
#include "tables/match/StadiumTables.h"
#include "tables/modes/LeagueTables.h"
#include "tests/support/LobbyTest.h"
#include "ui/cards/UIModelView.h"
#include "ui/pairing/BattleMatchGains.h"
#include "ui/pairing/BattleMatchMap.h"
#include "ui/pairing/BattleMatchRewardMoney.h"
#include "ui/pairing/BattleMatchUser.h"

namespace {

using testing::Contains;
using testing::ElementsAre;

// Holds both cards of the sample scene; its helpers read them by path or through the card itself.
class MatchCardTest : public LobbyTest {
 protected:
  using State = BattleMatchUser::State;

  // The two star counts differ, so cards that took each other's numbers would be noticed. My own
  // global rank is left unset on purpose of the icon check below.
  MatchCardTest() { SetSampleResult({.MyRewardStar = 7, .OtherRewardStar = 5, .OtherGlobalRank = 3}); }

  // Puts both cards into a state with their own teams, then lets a second pass so that the effects
  // and animations have begun before anything is read.
  void Show(State myState, State otherState) {
    mine->ChangeState(myState, Game().GetMyTeam(), true);
    other->ChangeState(otherState, Game().GetOpponentTeam(), false);
    RunSeconds(1);
  }
  bool Shows(std::string_view path) const { return player.Find(path)->IsShown(); }
  // Gives the figure that stands in the card's model view at this moment. The result is null once
  // the player has left, so callers may test it as well as use it.
  static Ref<SceneObject> FigureOf(const Ref<BattleMatchUser>& card) {
    return card->object->GetBelow<UIModelView>()->GetModelObj();
  }

  // Members are initialised in this order, and the cards below can be found because the scene is
  // opened first.
  Ref<SceneObject> screen = Open({.path = "Samples/MatchCards"});
  Ref<BattleMatchUser> mine = player.Find<BattleMatchUser>("MyCard"),
                       other = player.Find<BattleMatchUser>("OpponentCard");
};

// A draw borrows the losing pose and the defeat effect but has a banner of its own, while a defeat
// has no banner at all.
TEST_F(MatchCardTest, EachResultHasItsPoseBannerAndWeather) {
  const struct {
    State state;
    const char *pose, *banner;
    bool shines;
  } cases[] = {
      {State::Win, "Win", "Victory", true}, {State::Draw, "Lose", "Tie", false}, {State::Lose, "Lose", nullptr, false}};
  for (const auto& [state, pose, banner, shines] : cases) {
    SCOPED_TRACE(ToText(state));
    Show(state, state);
    EXPECT_EQ(FigureOf(other)->Get<Animator>()->StateName(), pose);
    for (const std::string card : {"MyCard", "OpponentCard"}) {
      const bool hasCrown = card == "OpponentCard" && state == State::Win;  // The word is for the player alone.
      EXPECT_EQ(Shows(card + "/resultText"), banner != nullptr);
      // On a win the opponent's result object is shown but holds no text, so being shown and
      // having words are checked separately.
      EXPECT_EQ(player.Texts(card + "/resultText"),
                banner && !hasCrown ? std::vector<std::string>{banner} : std::vector<std::string>());
      EXPECT_EQ(Shows(card + "/effWin"), shines);
      EXPECT_EQ(Shows(card + "/effDefeat"), !shines);
    }
  }
  EXPECT_THAT(player.Texts("MyCard/starCount"), ElementsAre("7"));
  EXPECT_THAT(player.Texts("OpponentCard/starCount"), ElementsAre("5"));
  // The opponent has rank 3 and gets an icon; my card has no rank in the sample and gets none.
  EXPECT_FALSE(player.Find<Texture>("MyCard/globalRankIcon")->IsLive());
  EXPECT_TRUE(player.Find<Texture>("OpponentCard/globalRankIcon")->IsLive());

  // A rematch takes all of it away, and keeps the figure.
  const Ref<SceneObject> figure = FigureOf(other);
  // Going back to Idle must hide the result parts without rebuilding the model, so the figure
  // fetched beforehand has to be alive still.
  Show(State::Idle, State::Idle);
  for (const char* part : {"effDefeat", "starCount", "globalRankIcon"})
    EXPECT_FALSE(Shows(Format("OpponentCard/{0}", part))) << part;
  EXPECT_TRUE(figure);
  // The two figures stand on different layers, which keeps them apart although both are in the
  // scene together.
  EXPECT_NE(figure->layer, FigureOf(mine)->layer);
}

TEST_F(MatchCardTest, WhoHasLeftSaysGoodbyeAndAsksForNoRematch) {
  Show(State::Win, State::Lose);
  // The streak that broke, 4 to 0, puts a label on the card first. The exact list of texts below
  // then proves that leaving clears it.
  other->SetWinningStreak(4, 0);
  Show(State::Win, State::Out);
  other->Rematch(false);
  EXPECT_FALSE(other->GetRematch());
  EXPECT_FALSE(FigureOf(other));
  EXPECT_THAT(player.Texts(other), ElementsAre("Your opponent has left.", "Gotta run. See you around!"));

  mine->Rematch(true);
  EXPECT_TRUE(mine->GetRematch());
  EXPECT_THAT(player.Texts("MyCard/speech"), ElementsAre("You're on!"));
  // Init must forget the answer as well as hide the speech, or an old yes would count for the next
  // match.
  mine->Init();
  EXPECT_FALSE(mine->GetRematch());
  EXPECT_FALSE(Shows("MyCard/speech"));
}

// A rising streak is shown from 2 upwards, and a broken one shows the length it had. So 1 to 2
// gives "2", 5 to 0 gives a broken "5", and 2 to -1 a broken "2"; an unchanged 1 or a growing row
// of defeats, -3 to -4, shows nothing.
TEST_F(MatchCardTest, AStreakTakesTwoWins) {
  const struct {
    int before, current;
    std::string up, broken;
  } cases[] = {{1, 2, "2", ""}, {5, 0, "", "5"}, {1, 1, "", ""}, {2, -1, "", "2"}, {-3, -4, "", ""}};
  for (const auto& [before, current, up, broken] : cases) {
    mine->SetWinningStreak(before, current);
    EXPECT_EQ(Join(player.Texts("MyCard/upLabel"), ""), up) << before << " to " << current;
    EXPECT_EQ(Join(player.Texts("MyCard/brokenLabel"), ""), broken) << before << " to " << current;
  }
}

// The choice is made after 2.5 seconds, yet 0.4 seconds later the reel is still in its loading
// state. By 1.9 seconds it is in the closing state, and the callback comes after that. The second
// search shows that Init makes the card ready to run and tell again.
TEST_F(MatchCardTest, ThePhotosFinishTheirRoundBeforeTheyStopAndTellOnce) {
  const Ref<Animator> reel = player.Find<Animator>("OpponentCard/photo");
  for (int search = 0; search < 2; ++search) {
    int told = 0;
    other->Init();
    other->ChangeState(State::None, {}, false);
    other->PhotoScrollStart();
    RunSeconds(2.5f);
    other->PhotoScrollSelectAni(Game().GetOpponentTeam(), {Nobody, [&told](bool) { ++told; }});
    RunSeconds(0.4f);
    EXPECT_EQ(reel->StateName(), "MatchLoad_Face");
    RunSeconds(1.5f);
    EXPECT_EQ(reel->StateName(), "MatchComplete_Face");
    EXPECT_EQ(told, 0);
    RunSeconds(5);
    EXPECT_EQ(told, 1);
  }
}

TEST_F(MatchCardTest, NoStockPhotoComesTwice) {
  for (int round = 0; round < 60; ++round) {
    other->SetPhotoList();
    std::set<Picture*> seen;
    // Inserting into the set fails for a picture already seen in this round, so comparing
    // addresses is enough. Many rounds are run because a single one could miss a repeat.
    for (const Ref<Texture>& photo : player.Find("OpponentCard/photoList")->GetAllBelow<Texture>())
      EXPECT_TRUE(seen.insert(&*photo->picture).second);
  }
}

// The 30 coins are split in proportion to the gold: 900 against 100 gives 30 * 900 / 1000 = 27 and
// 3. A side without gold gets no burst, and with no gold at all nothing flies.
TEST_F(MatchCardTest, ThirtyCoinsAreSharedAsTheGoldIs) {
  User().LeagueGrade = Zez::LeagueGrade::Gold1;
  Show(State::Idle, State::Idle);
  const struct {
    int64_t myGold, otherGold;
    int bonus;
    std::multiset<size_t> bursts;
  } cases[] = {{0, 200, 0, {30}}, {80, 80, 0, {15, 15}}, {900, 100, 36, {3, 27}}, {0, 0, 0, {}}};
  for (const auto& [myGold, otherGold, bonus, bursts] : cases) {
    SetSampleResult({.MyRewardGold = myGold, .OtherRewardGold = otherGold, .MyLeagueBonusGold = bonus});
    screen->GetBelow<BattleMatchRewardMoney>()->Reward({mine, other});
    // Early enough to find the coins still in the air; the five seconds at the end of the case
    // clear them away before the next count.
    RunSeconds(0.3f);
    std::multiset<size_t> flying;
    for (const Ref<ParticleMagnet>& coins : UI().effectTopPanel->GetAllBelow<ParticleMagnet>(SceneObject::Hidden::Skip))
      flying.insert(coins->particle->particles.size());
    EXPECT_EQ(flying, bursts);
    EXPECT_EQ(player.Sees("Tier bonus +"), bonus > 0);
    RunSeconds(5);
  }
  const auto rewarded = Tables().myLeagueGradeTable.GetLeagueGradeData(+User().LeagueGrade);
  EXPECT_EQ(player.Find<Texture>("leagueIcon")->picture, Common::GetGradeEmblem(rewarded));
}

// Day 2 of 4 means the bar climbs from 1/4 to 2/4. One second into a run of two it is halfway, at
// 0.375, and the label still gives the old count. A run of length 0 lands on 0.5 and "2/4" at
// once.
TEST_F(MatchCardTest, TheExpressGaugeAddsTheTicketOfTheMatch) {
  const auto express = screen->GetBelow<BattleQuickDeliveryGauge>();
  express->Setting();
  EXPECT_FALSE(express->object->IsShown());

  SetSampleResult({.EarnedQuickDeliveryTicket = New<Zez::Item>()});
  User().rewardBoxesData->info->QuickDeliveryEarnedDay = 2;
  User().rewardBoxesData->info->QuickDeliveryMaxDay = 4;
  express->Setting();
  express->AniStart(2);
  RunSeconds(1);
  EXPECT_NEAR(express->object->GetBelow<ProgressBar>()->Value(), 0.375f, 0.01f);
  EXPECT_THAT(player.Texts(express), Contains("1/4"));
  express->AniStart(0);
  EXPECT_EQ(express->object->GetBelow<ProgressBar>()->Value(), 0.5f);
  EXPECT_THAT(player.Texts(express), Contains("2/4"));
}

class WayToTheMatchTest : public LobbyTest {};

// The bonus needs all three: a PVP match, the CRESTMARK mode and the player's home stadium, here
// 3. Each later case drops one of them, and the single game shows the default loading screen
// instead of a stadium.
TEST_F(WayToTheMatchTest, ARealTimeMatchLoadsBehindItsStadiumWithABonusOnlyAtHomeInTheLeague) {
  User().HomeBasicStadiumID = 3;
  ControllerManager::Instance()->reserveState = GameState::InGame;
  const struct {
    GameMode mode;
    E_PVPMODE pvp;
    int stadium;
    bool showsStadium, showsBonus;
  } cases[] = {{GameMode::PVP, E_PVPMODE::CRESTMARK, 3, true, true},
               {GameMode::PVP, E_PVPMODE::CLUB, 3, true, false},
               {GameMode::PVP, E_PVPMODE::CRESTMARK, 2, true, false},
               {GameMode::Single, E_PVPMODE::CRESTMARK, 3, false, false}};
  for (const auto& [mode, pvp, stadium, showsStadium, showsBonus] : cases) {
    SetSampleMatch(stadium);
    Game().GameMode = mode;
    Game().PvPMode = pvp;
    LoadingManager::Instance()->LoadingStart();
    RunFrames(2);
    EXPECT_EQ(player.Sees(stadium == 3 ? "Finback Cove" : "Palm Breeze Park"), showsStadium);
    EXPECT_EQ(player.Sees(stadium == 3 ? "331 ft" : "312 ft"), showsStadium);
    EXPECT_EQ(player.Find("defaultLoadingUI")->IsShown(), !showsStadium);
    EXPECT_EQ(player.Sees(" +10%"), showsBonus);
    // Takes the loading screen down, so the next case does not read texts left by this one.
    LoadingManager::Instance()->Clear();
  }
}

// Goes through the whole table by id, from 1 to its count, so a new stadium row is covered without
// a change here. The end must fall between 3.8 and 4.1 seconds.
TEST_F(WayToTheMatchTest, ThePlanesReachEveryStadiumAndTheMapEndsAfterFourSeconds) {
  User().HomeBasicStadiumID = 2;
  for (int id = 1; id <= Tables().stadiumResourceTable.Count(); ++id) {
    const auto stadium = Tables().stadiumResourceTable.Get(id);
    SCOPED_TRACE(stadium->StadiumResourceName);
    SetSampleMatch(id);
    bool hasEnded = false;
    const auto map = Open<BattleMatchMap>();
    map->Setting({Nobody, [&hasEnded] { hasEnded = true; }});
    // The back key must not cut the flight short; hasEnded is still false 3.8 seconds later.
    player.Back();
    RunSeconds(3.8f);
    const Ref<SceneObject> chosen = player.Find("Chosen");
    for (const auto& plane : map->object->GetAllBelow<BattleMatchAirplane>())
      EXPECT_LT((plane->object->position - chosen->Parent()->position).Length(), 1);
    // Mine marks the stadium whose basic id is the home set above, 2. Theirs expects the sample
    // opponent to be at home in 5.
    EXPECT_EQ(player.Find("Chosen/Mine")->IsShown(), stadium->StadiumBasicId == 2);
    EXPECT_EQ(player.Sees("Winner's Gold +"), stadium->StadiumBasicId == 2);
    EXPECT_EQ(player.Find("Chosen/Theirs")->IsShown(), stadium->StadiumBasicId == 5);
    player.Inspect();
    EXPECT_FALSE(hasEnded);
    RunSeconds(0.3f);
    EXPECT_TRUE(hasEnded);
    // Removed at once, because the next round looks up "Chosen" by name and must find the new
    // map's.
    map->object->DestroyNow();
  }
}

// The server's answer alone sets up this match: the map takes the opponent's name and logo by way
// of teamId 2 and the score limit from maxScore. When the flight ends, after about four seconds,
// the game scene is reserved.
TEST_F(WayToTheMatchTest, AClubFliesAloneToItsVisitorsAndPlaysThemByTheRulesOfTheWeek) {
  Game().clubCooperationInGame.teamId = 2;
  Game().clubCooperationInGame.maxScore = 12;
  ZezGame::ClubCooperationEnterRes answer;
  answer.HomeTeam = New<Zez::UserSlimInfo>(Zez::UserSlimInfo{.Suid = User().Suid, .UniformId = 1});
  answer.AwayTeam = New<Zez::UserSlimInfo>(Zez::UserSlimInfo{.UniformId = 1});
  answer.BattleStatusOption =
      New<Zez::BattleStatusOption>(Zez::BattleStatusOption{.StadiumResourceId = 9, .StartHitNum = 1});
  const auto map = Open<BattleMatchMap>();
  map->Setting(answer);
  RunSeconds(3.9f);
  EXPECT_TRUE(player.Sees("Dunegate Stadium"));
  EXPECT_EQ(map->object->GetAllBelow<BattleMatchAirplane>(SceneObject::Hidden::Skip).size(), 1);
  EXPECT_TRUE(map->object->GetBelow<BattleMatchClubCooperation>(SceneObject::Hidden::Skip));
  EXPECT_EQ(Game().MAX_SCORE, 12);
  EXPECT_EQ(Game().GetOpponentTeam()->nickname, "Whirlwind Weasels");
  EXPECT_EQ(Game().GetOpponentTeam()->CurrentLogoID, 7);
  RunSeconds(0.2f);
  EXPECT_EQ(ControllerManager::Instance()->reserveState, GameState::InGame);
  EXPECT_EQ(Game().GameMode, GameMode::ClubCooperation);
}

}  // namespace
