// From one league match to the next and back to the lobby, by touches, against the local server's rivals.
#include "app/lobby/Entries.h"
#include "app/scenes/ControllerManager.h"
#include "engine/base/Format.h"
#include "engine/device/Phone.h"
#include "localserver/features/economy/Events.h"
#include "match/Match.h"
#include "match/link/BattleNetwork.h"
#include "model/cards/UserPitcherData.h"
#include "model/progress/UserRewardBoxesData.h"
#include "model/team/BattleTeamData.h"
#include "model/team/UserTeamData.h"
#include "protocol/battle/SessionMessages.h"
#include "samples/Accounts.h"
#include "samples/match/MatchStage.h"
#include "tests/ui/ending/HurriedMatch.h"
#include "tests/ui/league/LeagueTest.h"
#include "ui/cards/CardUI.h"

namespace {

// Walks from a finished league match to the next one or back to the lobby, and checks what is paid
// and shown on the way. Search starts looking for an opponent, Play hurries through the coming
// match and stops at the end screen, and PassTheXp and ExpectTheLobby take the rest of the road.
// Play waits for a match that has yet to begin, so a search, a rematch or another game must have
// been asked for first. Several tests restart the game to see what has been kept.
class EndingWalkTest : public LeagueTest {
 protected:
  enum Outcome { Loss, Win };

  bool Shows(std::string_view path) const { return player.Find(path) && IsShown(path); }
  void Await(const char* path) {
    Stage::RunUntil(path, [&] { return player.Find(path) && player.CanTap(path); });
  }

  void Search() {
    OpenThePage();
    Tap("btnPlayball");
  }

  // The match that is about to begin, until all of the end screen's buttons show.
  void Play(Outcome outcome) {
    HurryThroughMatch(outcome == Win);
    Await("btnRegame");
    RunSeconds(0.3f);
  }

  void PassTheXp() {
    Await("XpAcheivePopUpUI/tap");
    // The layer can be tapped before the bars have come to rest, and the label is the sign that
    // they have.
    Stage::RunUntil("the bars", [&] { return Shows("tapLbl"); });
    Tap("XpAcheivePopUpUI/tap");
  }
  void ExpectTheLobby() {
    // A failed ASSERT_TRUE leaves only this method, and the calling test goes on.
    ASSERT_TRUE(RunUntil([] { return HasEntered(GameState::Lobby); }, 15));
  }
  static int XpOfABatter() {
    const UserPlayerData& card = *User().team->GetPlayerData(100002);
    // Joins both values into one that keeps growing when the xp starts over: from a count of 1
    // with 90 xp to a count of 2 with 10 is 190 to 210, a gain of 20.
    return card.count * 100 + card.xp;
  }
};

TEST_F(EndingWalkTest, AWinPaysTrophiesGoldStarsABoxAndXpAndItsGoldDoublesOnce) {
  const int64_t gold = OwnGold();
  const int xp = XpOfABatter();
  Search();
  Play(Win);
  const int64_t won = OwnGold() - gold;
  EXPECT_GE(won, 100);
  EXPECT_EQ(TextIn("Trophies/Amount"), "+40");
  EXPECT_EQ(TextIn("myReward/Stars/Amount"), "7");
  // The wallet grows by one more than the reward line tells: with 120 won, the line reads 119.
  constexpr int OfTheTier = 1;
  EXPECT_EQ(TextIn("myReward/Gold/Amount"), ToText(won - OfTheTier));
  EXPECT_TRUE(Shows("BoxName"));

  Tap("btnGameOut");
  EXPECT_EQ(player.Find("XpAcheivePopUpUI")->GetAllBelow<CardUI>().size(), 15);
  RunSeconds(3);
  // The gain is measured on one batter, and the same number must stand at all fifteen cards.
  const int gain = XpOfABatter() - xp;
  EXPECT_GE(gain, 85);
  EXPECT_EQ(std::ranges::count(player.Texts(), Format("+{0}XP", gain)), 15);
  PassTheXp();

  // Only the first request to double fails. The wallet must stay as it was, and the button must
  // work again.
  server->faults.Add({.trouble = Trouble::BadResult, .kind = Id::DoubleGoldGet, .times = 1});
  Tap("btnDouble");
  Await("OKBtn");
  Tap("OKBtn");
  EXPECT_EQ(OwnGold(), gold + won) << "refused";
  // Read before the second try, as this total must be exactly what the wallet has gained since
  // before the match.
  const std::string promised = TextIn("totalGoldCf");
  Tap("btnDouble");
  Await("btnOk");
  EXPECT_FALSE(Shows("btnDouble"));
  EXPECT_EQ(ToText(OwnGold() - gold), promised);
  EXPECT_THAT(Phone::Asked("Reports.Attribution").back(),
              testing::ElementsAre("af_ad_view", "af_class=Crestmak_ClassNumber_1", "af_ad_place=victory_gold"));
  Tap("btnOk");
  ExpectTheLobby();

  // Checked first on the running game and then after a new start, so a reward that only the phone
  // knew would be missed.
  for (const bool restarted : {false, true}) {
    if (restarted) RestartGame();
    EXPECT_TRUE(WalletIsTheServers());
    EXPECT_EQ(XpOfABatter(), xp + gain);
    EXPECT_EQ(User().CurrentTrophy, 40);
  }
}

TEST_F(EndingWalkTest, ADayOfBonusGoldIsToldFromTheLobbyToTheLastPopupAndPaid) {
  const auto& events = LocalServer::Events().RewardEvents;
  const auto day = std::ranges::find(events, Zez::RewardEventType::Gold, &LocalServer::RewardEvent::Type);
  // Moves the clock to the gold event as it falls for this user.
  LetPass(TimeToEvent(*server, User().Suid, *day));
  EXPECT_TRUE(Shows("btn_Crestmark/Event_Gold"));
  EXPECT_TRUE(Shows("LobbyHomeUI/Event_Gold"));

  Store::Current().SetInt("CrestmarkRuleTutorial", 1);
  UserData::openingMissionPopupOpen.Set(true);
  Tap("btn_Crestmark");
  RunSeconds(1);
  EXPECT_EQ(TextIn("rewardEventRemainCount"), "Remaining : 5");
  Tap("LobbyCrestmark/rewardEvent");
  EXPECT_TRUE(player.Sees("Every win pays 50 bonus gold!"));
  player.Back();

  const int64_t gold = OwnGold();
  Tap("btnPlayball");
  EXPECT_TRUE(Shows("rewardEvent"));
  Play(Win);
  EXPECT_TRUE(Shows("rewardEvent"));
  const int64_t won = OwnGold() - gold;
  Tap("btnGameOut");
  PassTheXp();
  Await("btnExit");
  EXPECT_THAT(player.Texts("hotTimeObj"), testing::Contains("50"));
  // The total is the whole change of the wallet since before the match. The event's 50 is also
  // listed by itself.
  EXPECT_EQ(TextIn("totalGoldOrigin"), ToText(won));
  Tap("btnExit");
  ExpectTheLobby();
  EXPECT_TRUE(WalletIsTheServers());
  OpenThePage();
  // The win has used up one of the five.
  EXPECT_EQ(TextIn("rewardEventRemainCount"), "Remaining : 4");

  LetPass(TimeSpan::FromDays(1));
  EXPECT_FALSE(Shows("LobbyCrestmark/rewardEvent"));
  EXPECT_TRUE(Shows("btnPlayball/defaultBtn"));
}

TEST_F(EndingWalkTest, ARematchANewSearchAndTheThirdWinLeadToAPromotion) {
  const int xp = XpOfABatter();
  Search();
  Play(Win);
  // Kept to tell that the rematch is played against the same opponent.
  const int64_t rival = Game().GetOpponentTeam()->suid;
  player.Tap("btnRematch");
  RunFrames(5);
  EXPECT_TRUE(player.Sees("How about a rematch?"));
  EXPECT_TRUE(player.Sees("You're on!"));
  ASSERT_TRUE(RunUntil([&] { return !Shows("btnGameOut"); }, 5));
  Play(Win);
  EXPECT_EQ(Game().GetOpponentTeam()->suid, rival);
  EXPECT_FALSE(Shows("contentsOpenAlert"));

  Tap("btnRegame");
  EXPECT_TRUE(player.Sees("Finding an opponent"));
  EXPECT_FALSE(Shows("myReward"));
  Play(Win);
  EXPECT_TRUE(player.Sees("Scrapbook is open!"));

  // The back key takes every step but the last.
  player.Back();
  Await("XpAcheivePopUpUI/tap");
  RunSeconds(0.5f);
  player.Back();
  Await("btnDouble");
  RunSeconds(0.5f);
  player.Back();
  RunSeconds(3.1f);
  EXPECT_TRUE(player.Sees("New players in Sandlot!"));
  // Emptied here, so the music found below must have begun after the promotion.
  heard.clear();
  player.Tap("ClassUp/touch");
  ExpectTheLobby();
  RunSeconds(2);
  EXPECT_THAT(heard, testing::Contains(testing::HasSubstr("BGM"))) << "the promotion had paused the music";
  // The xp screen was passed only once, yet each of the three wins must have paid at least 85,
  // which makes 255.
  EXPECT_GE(XpOfABatter(), xp + 3 * 85) << "of all three";
  // The offer to double is asked for once on the way out, not after each match.
  EXPECT_EQ(TimesHeard(Id::DoubleGoldCheck), 1);

  RestartGame();
  Search();
  Play(Loss);
  Tap("btnGameOut");
  PassTheXp();
  ExpectTheLobby();  // Without an offer, and without the promotion again.
}

TEST_F(EndingWalkTest, AWinWithFullTrucksBringsAnExpressTicket) {
  Search();
  // Wins follow each other until one brings no box. Each round has to ask for another game, as
  // Play waits for a match that is about to begin.
  for (Play(Win); Shows("BoxName"); Play(Win)) {
    EXPECT_FALSE(Shows("quickDeliveryGauge"));
    Tap("btnRegame");
  }
  EXPECT_THAT(player.Texts("quickDeliveryGauge"), testing::ElementsAre("Express Ticket earned!", "1/2"));
  Tap("btnRegame");
  EXPECT_FALSE(Shows("quickDeliveryGauge"));

  Tap("btnTryLeave");
  PassTheXp();
  Tap("btnExit");
  RunSeconds(3.1f);
  Tap("ClassUp/touch");
  ExpectTheLobby();
  RunSeconds(3);
  EXPECT_EQ(User().rewardBoxesData->GetQuickTicketCount(), 1);
}

TEST_F(EndingWalkTest, ThePowerVideoComesOnceAfterTheSecondGame) {
  for (int game = 0; game < 2; ++game) {
    // Asked with no game and with one game played, and neither is enough.
    EXPECT_FALSE(Common::ShowPowerVideoIfDue());
    Search();
    Play(Loss);
    Tap("btnGameOut");
    PassTheXp();
    ExpectTheLobby();
    RestartGame();
  }
  UserData::openingMissionPopupOpen.Set(true);
  Tap("btn_Crestmark");
  EXPECT_TRUE(Shows("TutorialVideoPop"));
  // The same button now opens the league's page, so the restart has not forgotten that the video
  // was shown.
  RestartGame();
  Tap("btn_Crestmark");
  EXPECT_TRUE(Shows("btnPlayball"));
}

TEST_F(EndingWalkTest, ACancelledSearchTakesTheRoadToTheLobbyAndAFailureThereCanBeTriedAgain) {
  for (const char* button : {"btnGameOut", "btnTryLeave"}) {
    SCOPED_TRACE(button);
    const int xp = XpOfABatter();
    Search();
    Play(Loss);
    // The second button belongs to the search and not to the end screen, so a new search is begun
    // to reach it.
    if (!Shows(button)) Tap("btnRegame");
    Refuse(Id::DoubleGoldCheck);
    Tap(button);
    Tap("OKBtn");
    heard.clear();
    // Long enough for a search that was still running to show itself by a pop-up, its text or its
    // sound.
    RunSeconds(15);
    EXPECT_EQ(UI().GetPopupCount(), 1) << "the closed line is no failure";
    EXPECT_FALSE(player.Sees("Finding an opponent"));
    EXPECT_THAT(heard, testing::Not(testing::Contains("Effect_MatchReel")));
    Tap(button);
    PassTheXp();
    ExpectTheLobby();
    EXPECT_GT(XpOfABatter(), xp);
    RestartGame();
  }
}

TEST_F(EndingWalkTest, AnOpponentsOfferIsShownUntilTheyLeave) {
  Search();
  Play(Loss);
  // Hands the phone a message in the opponent's name as if the battle server had sent it, so the
  // test decides what the rival says and when.
  const auto opponentSays = [](auto message) {
    message->Suid = Game().GetOpponentTeam()->suid;
    BattleNetwork::Instance()->tcpClient->Processing(message);
  };
  opponentSays(New<ZezBattle::RematchA>());
  RunSeconds(0.5f);
  EXPECT_THAT(player.Texts("OpponentCard/speech"), testing::ElementsAre("How about a rematch?"));
  EXPECT_FALSE(Shows("btnRematchMask"));

  // An offer that arrives after the goodbye must not take its place or open the rematch button
  // again.
  opponentSays(New<ZezBattle::GameOutA>());
  opponentSays(New<ZezBattle::RematchA>());
  RunSeconds(0.5f);
  EXPECT_THAT(player.Texts("OpponentCard/speech"), testing::ElementsAre("Gotta run. See you around!"));
  EXPECT_TRUE(Shows("btnRematchMask"));
  EXPECT_EQ(TimesHeard(Id::DoubleGoldCheck), 0);
}

TEST_F(EndingWalkTest, ARematchThatHasBegunHoldsOverLeaving) {
  Search();
  Play(Loss);
  BattleNetwork::Instance()->SetEnabled(false);  // What the server says is held up.
  Tap("btnRematch");
  RunSeconds(3);
  // The player leaves before the phone has heard the answer to the rematch. The match must be
  // played all the same, and count as the second.
  Tap("btnGameOut");
  BattleNetwork::Instance()->SetEnabled(true);
  Play(Win);
  EXPECT_EQ(User().record->GameCount(), 2);
}

TEST_F(EndingWalkTest, ATiredStarterIsOfferedRecoveryInPlaceOfAnotherMatch) {
  Search();
  Play(Loss);
  User().team->GetCurrentStartPitcher()->pitchAbleCount = 0;
  for (const char* button : {"btnRematch", "btnRegame"}) {
    Tap(button);
    // The end screen is one pop-up and the offer the other.
    EXPECT_EQ(UI().GetPopupCount(), 2);
    player.Back();
    // Time enough for a match or a search to begin if the tap had started one after all.
    RunSeconds(5);
    EXPECT_TRUE(Shows("myReward"));
    EXPECT_FALSE(Shows("btnRematchMask"));
  }
}

TEST_F(EndingWalkTest, APromotionThatALostConnectionCutsOffIsKeptForLater) {
  Search();
  Play(Loss);
  // The match was lost, so the class is raised by hand to make a promotion due.
  User().ClassId = 2;
  Tap("btnGameOut");
  Await("XpAcheivePopUpUI/tap");
  // Cuts the road between the xp and the promotion, which must then not be heard on the title.
  ControllerManager::Instance()->ReturnToTitle();
  ASSERT_TRUE(RunUntil([] { return ControllerManager::IsOnTitle(); }));
  EXPECT_THAT(heard, testing::Not(testing::Contains("Effect_ClassUp")));
}

}  // namespace
