// A player's first league games, by touches on the whole game: each screen must find what the one before has left.
#include "app/scenes/LoadingManager.h"
#include "engine/base/Records.h"
#include "engine/world/Figure.h"
#include "localserver/rules/Belongings.h"
#include "localserver/rules/Calendar.h"
#include "localserver/rules/Grant.h"
#include "match/Match.h"
#include "match/control/InGameController.h"
#include "match/items/InGameConsumableUI.h"
#include "match/play/DefenceManager.h"
#include "model/account/UserRecordData.h"
#include "model/cards/UserPitcherData.h"
#include "model/progress/UserConsumableData.h"
#include "model/team/BattleTeamData.h"
#include "model/team/UserTeamData.h"
#include "protocol/economy/CostumeMessages.h"
#include "protocol/modes/BeginnerMessages.h"
#include "protocol/player/ProfileMessages.h"
#include "samples/Accounts.h"
#include "samples/match/MatchStage.h"
#include "samples/match/trials/Person.h"
#include "tests/app/Story.h"
#include "tests/support/restless/Audit.h"
#include "ui/boxes/BoxOpenResultItem.h"
#include "ui/cards/CardUI.h"

namespace {

// NewCostume is asked for on the card with Captain's id, and SeesTheNewClothes later compares it
// as text with what a figure wears.
constexpr int Captain = 100051, NewUniform = 7, NewCostume = 1000511;

// The steps share one running game, and each leaves the app on the screen where the next one makes
// its first tap. What has to outlive a step is kept in the two fields; the rest is read anew from
// the screen, the client's User() or the server.
class LeagueDay : public Story {
 protected:
  void ComeFromTheCamp();
  void LookAtTheLeague();
  void BuyAnItem();
  void MeetARival();
  void WinWithTheItem();
  void TakeTheWinnings();
  void CountTheStars();
  void OpenTheFirstBox();
  void ClaimTheFirstPrize();
  void WinTheSecondGame();
  void WatchThePowerVideo();
  void WinThePromotion();
  void OpenTheStarBox();
  void RestoreATiredStarter();
  void LeaveAMatchAndBeginANewRun();

  void AwaitTheMatch();
  void Win(const std::function<void()>& atEachFrame = [] {});
  void LeaveTheResult();
  void TurnTheCells();
  void AwaitTheLobby();
  void AwaitHome();
  void SeeTheRise();
  void ComeBack();
  void RestartAudited();
  void OnServer(const std::function<void(LocalServer::Call&)>& change);

  static UserData& User() { return *UserData::Instance(); }
  // One figure must wear both the uniform and the costume; two figures with one of them each do
  // not count.
  static bool SeesTheNewClothes() {
    return std::ranges::any_of(Scenes::Current().FindAll<Figure>(), [](const Ref<Figure>& figure) {
      return figure->Worn().uniform == "Foxes" && figure->Worn().costume == ToText(NewCostume);
    });
  }
  // A path that finds nothing counts as not shown, so this may be asked before a screen exists.
  // TextIn has no such check and needs its label to be there.
  bool Shows(const char* path) { return Hand().Find(path) && Hand().Find(path)->IsShown(); }
  std::string TextIn(const char* label) { return Hand().Find<Label>(label)->text; }

  // Belongs to the present start of the game; RestartAudited replaces it.
  Ref<Audit> audit;
  // Set by MeetARival before it taps for a match and read by TakeTheWinnings, which knows the
  // winnings only as the difference.
  int64_t goldBeforeTheMatch = 0;
};

// The order cannot be changed, because the numbers run through all the steps. Three wins of 40
// trophies lead from 0/101 over 40/101 to 120/201, and three wins of 7 stars make 21/20, of which
// the star box leaves 1.
TEST_F(LeagueDay, FromTheFirstSearchToAPromotionAndTheStarBox) {
  ComeFromTheCamp();
  LookAtTheLeague();
  BuyAnItem();
  MeetARival();
  WinWithTheItem();
  TakeTheWinnings();
  CountTheStars();
  OpenTheFirstBox();
  ClaimTheFirstPrize();
  WinTheSecondGame();
  WatchThePowerVideo();
  WinThePromotion();
  OpenTheStarBox();
  RestoreATiredStarter();
  LeaveAMatchAndBeginANewRun();
}

// It is a Sunday, and so all wins belong to one run.
void LeagueDay::ComeFromTheCamp() {
  using LocalServer::Cycle, LocalServer::Period;
  // The clock is set before the player enters, so that the account's first day already lies there.
  // Twelve hours leave room for the games and for the hour that the last step adds.
  game->app.clock.utc = Period::At(Cycle::Week, game->app.clock.utc).End() - TimeSpan::FromHours(12);
  ASSERT_TRUE(game->PlayIn());
  SettleAccount(*game->server, User().Suid);
  // Both things are granted before they are put on, since the two requests name things that the
  // account must own by then.
  OnServer([](LocalServer::Call& call) {
    Grant(call, {{Zez::ItemType::Uniform, NewUniform}, {Zez::ItemType::Costume, NewCostume}});
    ZezGame::UniformEquipReq uniform;
    uniform.UniformId = NewUniform;
    call.Ask(uniform);
    ZezGame::EquipCostumeReq costume;
    costume.PlayerBasicId = Captain;
    costume.CostumeId = NewCostume;
    call.Ask(costume);
  });
  // A reward is asked for each mission, but a clear for all except the last: five missions would
  // make four clears and five rewards.
  OnServer([](LocalServer::Call& call) {
    const auto missions = call.Ask<ZezGame::OpeningMissionGetReq>()->Missions;
    for (const auto& mission : missions) {
      ZezGame::OpeningMissionClearReq clear;
      ZezGame::OpeningMissionRewardReq reward;
      clear.MissionId = reward.MissionId = mission->MissionId;
      if (mission != missions[missions.Count() - 1]) call.Ask(clear);
      call.Ask(reward);
    }
  });
  // The changes were made behind the client's back, and it learns of them by starting again.
  RestartAudited();
  // The order is that in which the popups lie over the lobby. The attendance reward comes twice,
  // before and after the attendance list.
  for (const char* button :
       {"AttendanceRewardPopupUI/btn_Ok", "AttendancePopupUI/btn_Ok", "AttendanceRewardPopupUI/btn_Ok",
        "LongTimeAttendancePopupUI/Close", "TimeGiftPopupUI/Close"})
    Tap(button);
  Await("pointer at Play", [&] { return Shows("tutorialEffObj"); });
}

// Goes as far as the button that starts a search and leaves again without a match, so that the
// class still stands at 0/101 and the next step begins on the same page.
void LeagueDay::LookAtTheLeague() {
  Tap("btn_Crestmark");
  Tap("CrestmarkHelp/btn_OK");
  EXPECT_THAT(Hand().Texts("btnClassInfo"), IsSupersetOf({"Backyard", "0/101"}));
  Tap("btnPlayball");
  Tap("btnTryLeave");
  AwaitButton("btnPlayball");
}

// The twelve pieces counted here are the stock from which WinWithTheItem expects exactly one to be
// gone.
void LeagueDay::BuyAnItem() {
  for (const char* button : {"LobbyCrestmark/Slot1", "Goods2/btnBuy", "goodsUI/btnBuy"}) Tap(button);
  game->Run(2);
  Back();
  Back();
  EXPECT_EQ(TextIn("Slot1/ItemCount"), "x12");
}

void LeagueDay::MeetARival() {
  // Noted before the search begins, so that whatever the match takes or pays is part of the
  // difference.
  goldBeforeTheMatch = Gold();
  Tap("btnPlayball");
  EXPECT_TRUE(Hand().Sees("Finding an opponent"));
  Await("rival", [&] { return Hand().Sees("CPU "); });
  Watch("stadium", [&] { return Shows("stadiumMainTexture"); });
  AwaitTheMatch();
  EXPECT_TRUE(Game().IsAiPlay);
}

// A turn that ends in a pick-off spends nothing.
void LeagueDay::WinWithTheItem() {
  // isTicked says that the item has been chosen at least once, isSpent that a ball was then thrown
  // with our side at bat. After that the callback does nothing more, which keeps the count at one
  // piece for the whole game.
  bool isTicked = false, isSpent = false;
  Win([&] {
    if (isSpent || !Game().IsMyAttack()) return;
    // The item is tapped when nothing is chosen yet, as a second tap might not mean the same. If a
    // turn ends without a pitch and the choice is empty again, this ticks it once more.
    if (Consumables().object->IsShown() && Consumables().GetBatterConsumableItem().empty() && Offers("Item1")) {
      Hand().Tap("Item1");
      isTicked = true;
    }
    isSpent = isTicked && Defence().m_pitchingBallShow;
  });
  EXPECT_EQ(User().consumableData->slots[1]->Count(), 11);
}

void LeagueDay::TakeTheWinnings() {
  constexpr int BonusOfTheTier = 1;  // It has a line of its own.
  // This is the whole gain, with the tier's bonus in it. If the wallet rose by 51, the gold line
  // must say 50.
  const int64_t won = Gold() - goldBeforeTheMatch;
  EXPECT_EQ(TextIn("Trophies/Amount"), "+40");
  EXPECT_EQ(TextIn("myReward/Gold/Amount"), ToText(won - BonusOfTheTier));
  EXPECT_EQ(TextIn("myReward/Stars/Amount"), "7");
  EXPECT_TRUE(Shows("BoxName"));
  EXPECT_FALSE(Shows("superSurvivalMatchWinningUI")) << "the event begins after the first win";
  LeaveTheResult();
  Tap("btnDouble");
  Tap("WinGoldCFBoost/btnOk");
  // Doubling pays the whole gain a second time, bonus included: a gain of 51 leaves the wallet 102
  // above where it stood before the match.
  EXPECT_EQ(Gold(), goldBeforeTheMatch + 2 * won);
}

void LeagueDay::CountTheStars() {
  AwaitTheLobby();
  for (const char* button : {"DailyPickPopupUI/lineupPlayers", "DailyPickPlayerPopupUI/btn_Select"}) Tap(button);
  // The old count can be read just while the stars are on their way. Waiting for home first would
  // show 7/20 at once and prove nothing about the counting.
  Await("stars", [&] { return Shows("starEffectAni"); });
  EXPECT_EQ(TextIn("lb_StarCount"), "0/20");
  AwaitHome();
  EXPECT_EQ(TextIn("lb_StarCount"), "7/20");
  // The win that opened the event is not part of the run. That is why three wins in all end as a 2
  // in the last step.
  EXPECT_EQ(TextIn("survivalRun/WinningOn"), "0");
  EXPECT_TRUE(Hand().Sees("Every win counts."));
  // The pointer has moved from the play button to the box.
  EXPECT_TRUE(Shows("tutoBoxEffObj"));
  EXPECT_FALSE(Shows("tutorialEffObj"));
  EXPECT_THAT(Hand().Texts("btn_Trophy"), Contains("40"));
}

void LeagueDay::OpenTheFirstBox() {
  const int64_t gems = Gems();
  for (const char* button : {"rewardBoxBtn", "QuickDeliveryOpenUI/btn_Ok", "FirstTruck/Slot1", "btnUnlock"})
    Tap(button);
  game->Run(2);
  // The last digit is left open, because the taps and the run above take some seconds of their
  // own.
  EXPECT_THAT(TextIn("RewardBoxInfoPopupUI/remainTime"), testing::StartsWith("4m 5"));
  Tap("btnImmCurrency");
  TurnTheCells();
  Tap("DeliverPopUpUI/Close");
  EXPECT_EQ(Gems(), gems - 2);
  // What follows is read after a restart, so it comes from the server's account and not from what
  // the client remembered.
  ComeBack();
  EXPECT_EQ(TextIn("rewardCount"), "0/5");
  EXPECT_EQ(TextIn("lb_StarCount"), "7/20");
}

// The mark on the trophy button must be there before the prize is taken and stay away after a
// restart, which shows that the claim has reached the server.
void LeagueDay::ClaimTheFirstPrize() {
  EXPECT_TRUE(Shows("point_trophy"));
  Tap("btn_Trophy");
  game->Run(2);
  for (const char* button : {"btnReward", "btn_OK", "LobbyTrophyRewardUI/btn_Back"}) Tap(button);
  ComeBack();
  EXPECT_FALSE(Shows("point_trophy"));
}

void LeagueDay::WinTheSecondGame() {
  Tap("btn_Crestmark");
  EXPECT_THAT(Hand().Texts("btnClassInfo"), Contains("40/101"));
  Tap("btnPlayball");
  AwaitTheMatch();
  // Kept once it is true, since the figures need to be seen in just one frame of the match. The
  // search through the scene also stops from then on.
  bool isDressed = false;
  Win([&] { isDressed = isDressed || SeesTheNewClothes(); });
  EXPECT_TRUE(isDressed);
  EXPECT_FALSE(Shows("contentsOpenAlert"));
  LeaveTheResult();
  Tap("btnExit");
  AwaitTheLobby();
  SeeTheRise();
  Tap("CancelBtn");  // A guest is asked to link the account.
  AwaitHome();
}

// The first tap brings the video and the next one the page itself, with no popup over it: the
// video is not offered twice.
void LeagueDay::WatchThePowerVideo() {
  Tap("btn_Crestmark");
  Tap("TutorialVideoPop/btn_Ok");
  Tap("btn_Crestmark");
  EXPECT_EQ(CurrentPage(), Page::Crestmark);
  EXPECT_FALSE(game->TopPopup());
}

// The third win takes the trophies from 80 to 120, past the 101 that the class asks for, so the
// rise in class is shown before the one in the weekly league.
void LeagueDay::WinThePromotion() {
  Tap("btnPlayball");
  AwaitTheMatch();
  Win();
  EXPECT_TRUE(Hand().Sees("Scrapbook is open!"));
  LeaveTheResult();
  Tap("btnExit");
  game->app.clock.utc += TimeSpan::FromSeconds(-10);  // A phone that corrects its clock must not hold the show up.
  game->Run(3);
  EXPECT_TRUE(Hand().Sees("New players in Sandlot!"));
  Tap("ClassUp/touch");
  SeeTheRise();
  AwaitHome();
  EXPECT_FALSE(Shows("btn_ChallengeLock"));
  // It stood at 0/5 after the first box, and two games have been won since.
  EXPECT_EQ(TextIn("rewardCount"), "2/5");
}

// Opening takes 20 of the 21 stars, and the one left over counts towards the next box.
void LeagueDay::OpenTheStarBox() {
  EXPECT_EQ(TextIn("lb_StarCount"), "21/20");
  EXPECT_TRUE(Shows("tutoLeagueBox"));
  Tap("btn_CrestmarkBox");
  TurnTheCells();
  EXPECT_EQ(TextIn("lb_StarCount"), "1/20");
  ComeBack();
}

void LeagueDay::RestoreATiredStarter() {
  // The starter is looked up in the client's team, but his count is changed in the server's
  // collection. The client keeps its old number until the restart below.
  OnServer([](LocalServer::Call& call) {
    const int starter = User().team->GetCurrentStartPitcher()->basicId;
    call.account->Kept<LocalServer::Collection>()->Find(starter).As<Zez::Pitcher>()->PitchingCount = 0;
  });
  RestartAudited();
  AwaitHome();
  Tap("btn_Crestmark");
  EXPECT_THAT(Hand().Texts("btnClassInfo"), IsSupersetOf({"Sandlot", "120/201"}));
  const int64_t gems = Gems();
  // The first tap is refused and offers to restore him for gems; the same button then leads to a
  // search. The step ends inside the match, which the next one needs.
  Tap("btnPlayball");
  EXPECT_TRUE(Hand().Sees("too tired"));
  Tap("btn_Charge");
  EXPECT_LT(Gems(), gems);
  Tap("btnPlayball");
  EXPECT_TRUE(Hand().Sees("Finding an opponent"));
  AwaitTheMatch();
}

void LeagueDay::LeaveAMatchAndBeginANewRun() {
  // The match is still being played when an hour passes and the app starts again, so it is never
  // finished by the player.
  game->app.clock.utc += TimeSpan::FromHours(1);
  RestartAudited();
  AwaitHome();
  // The run is over, with the two wins that came after its beginning.
  EXPECT_EQ(TextIn("survivalRun/WinningOff"), "2");
  const int64_t gems = Gems();
  Tap("survivalRun/btnRetry");
  Tap("SuperSurvivalPopUpUI/btnRetry");
  // A new run is paid for and starts from 0, whatever the old one had reached.
  EXPECT_EQ(Gems(), gems - 30);
  EXPECT_TRUE(Shows("survivalRun/onObject"));
  EXPECT_EQ(TextIn("survivalRun/WinningOn"), "0");
}

// The steps that come again.

void LeagueDay::AwaitTheMatch() {
  // The controller can exist while the loading still goes on, so both are asked.
  Watch("match", [] { return InGameController::Instance() && !LoadingManager::Instance()->IsLoading(); });
}

// The person plays every pitch. For a sure win it is given five runs after its first out, and the rival keeps only
// those of its last play.
void LeagueDay::Win(const std::function<void()>& atEachFrame) {
  const Ref<Person> person = Person::Sit(Person::Practised, User().record->GameCount());
  Onlooker::Attend()->excuses = true;
  // The match is played in finer frames than the screens around it, which go back to a tenth of a
  // second below.
  game->frameSeconds = 1 / 30.0f;
  auto isOver = [&] {
    // Runs before the scores are touched and before the result is looked for, so that the caller
    // sees each frame as the game left it.
    atEachFrame();
    PlayData& match = Game().m_data;
    // The score of the side that is at bat. While we field it is the rival's and goes to 0; while
    // we bat it is ours and is raised to 5 once there is an out. Two runs become five, seven stay
    // seven.
    auto& runs = match.m_score[match.m_rotationCount];
    // Scores are changed just while a turn is open, so a play in progress is counted by the game
    // itself.
    if (Stage::IsTurnOpen() && Game().IsMyDefence()) runs = 0;
    if (Stage::IsTurnOpen() && Game().IsMyAttack() && match.m_outCount > 0 && runs < 5) runs = 5;
    return InGame().m_state == InGameController::State::GameResult;
  };
  Watch("result", isOver, 900);
  // The person has to go before the result screen is used, or it would still be there to give
  // touches of its own.
  person->object->Destroy();
  game->frameSeconds = 0.1f;
  AwaitButton("btnRegame");
}

void LeagueDay::LeaveTheResult() {
  Tap("btnGameOut");
  Await("full XP bars", [&] { return Shows("tapLbl"); });
  EXPECT_THAT(Hand().Find("XpAcheivePopUpUI")->GetAllBelow<CardUI>(), SizeIs(15));
  Tap("XpAcheivePopUpUI/tap");
}

void LeagueDay::TurnTheCells() {
  AwaitButton("UnBoxingUI/btn_Skip");
  game->Run(1);
  Hand().Drag("eventListener", {400, 0});
  AwaitButton("BoxOpenResultUI/btn_Skip");
  for (const auto& cell : Hand().Find("BoxOpenResultUI/grid")->GetAllBelow<BoxOpenResultItem>()) {
    Hand().Tap(cell);
    // Some cells bring up a card over the grid, and it must be closed before the next cell can be
    // reached. If none has come after 2.5 seconds, the loop goes on.
    if (game->RunUntil([&] { return Shows("CharGet"); }, 2.5f)) Tap("CharGet/btn_Close");
  }
  Tap("BoxOpenResultUI/btn_Ok");
}

// Until the first moment at which all of it can be seen.
void LeagueDay::AwaitTheLobby() {
  Watch("lobby", [] { return bool(LobbyController::Instance()); });
  Watch("end of the loading", [&] {
    // Stands inside the condition so that it is checked at each look, not just once the loading is
    // over.
    EXPECT_FALSE(Shows("uILoading") && game->TopPopup()) << "Nothing is asked over the loading screen";
    return !Shows("uILoading") && ScreenFadeManager::Instance()->IsFadeEnd();
  });
}

// With nothing more to be told or counted.
void LeagueDay::AwaitHome() {
  AwaitButton("btn_Crestmark");
  ExpectWalletShown();
  // The message is put together only if the check fails, so the name is not asked of a popup that
  // is not there.
  EXPECT_FALSE(game->TopPopup()) << game->TopPopup()->name;
}

// To a better place in the weekly league.
void LeagueDay::SeeTheRise() {
  AwaitButton("RankingUp/btn_Back");
  game->Run(3);
  Tap("RankingUp/btn_Back");
}

// The server's account is the one that the client has had.
void LeagueDay::ComeBack() {
  AwaitHome();
  EXPECT_THAT(audit->Differences(), IsEmpty());
  // Kept as text, because the restart puts new data in the place of the old and a reference would
  // not hold the former amounts.
  const std::string wallet = Print(*User().money->currentMoney);
  RestartAudited();
  AwaitHome();
  EXPECT_EQ(Print(*User().money->currentMoney), wallet);
}

void LeagueDay::RestartAudited() {
  // The old audit is let go before the game it belongs to ends, and the new one is made from the
  // server that is there afterwards.
  audit = nullptr;
  Restart();
  audit = Audit::Of(game->server);
}

// Runs the change as the player's own account and at the game's present time. The transaction is
// open before the account is looked up, and a change that throws never reaches the commit.
void LeagueDay::OnServer(const std::function<void(LocalServer::Call&)>& change) {
  LocalServer::Server& server = *game->server;
  LocalServer::Transaction step(*server.archive);
  LocalServer::Call call{server, game->app.clock.utc, server.accounts.BySuid(User().Suid)};
  change(call);
  step.Commit();
}

}  // namespace
