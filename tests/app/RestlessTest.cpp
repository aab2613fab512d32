// The whole game under the restless player, and the proof that it notices what it is there to notice.
// One seed of the long form alone, here 17:  out/play/bin/test-game --gtest_filter='Restless.*' --long=16/1000
// After GTEST_RANDOM_SEED=1 that is the 17th of the next 200, so 217.
#include "app/lobby/EnterMatch.h"
#include "app/lobby/Entries.h"
#include "app/lobby/LobbyController.h"
#include "core/ui/DefaultPopupUI.h"
#include "engine/base/Format.h"
#include "localserver/features/economy/Boxes.h"
#include "model/account/MoneyManage.h"
#include "model/account/UserData.h"
#include "model/team/UserTeamData.h"
#include "tests/support/AppTest.h"
#include "tests/support/restless/RestlessPlayer.h"
#include "ui/boxes/RewardBoxesPopupUI.h"
#include "ui/lobby/BasicBottomUI.h"
#include "ui/pairing/BattleMatchUI.h"

namespace {

class Restless : public testing::TestWithParam<Stage::Account> {};

TEST_P(Restless, FindsNothingWrong) {
  // Many short lives for what a player sees only once, and some long ones for what takes time to show.
  for (int seed : Runs(1, 200)) {
    RestlessPlayer player({.seed = seed, .account = GetParam()});
    const std::string complaint = player.Play(!LongRun() ? 80 : seed % 5 == 0 ? 3000 : 200);
    EXPECT_TRUE(complaint.empty()) << complaint;
  }
}

constexpr const char* AccountNames[] = {"New", "Settled", "Rich", "Veteran"};

INSTANTIATE_TEST_SUITE_P(, Restless,
                         testing::Values(Stage::Account::AsItIs, Stage::Account::Rich, Stage::Account::Veteran),
                         [](const auto& one) { return AccountNames[int(one.param)]; });

// Its button lies behind three league games, which is too far to stray.
TEST(RestlessInAMatch, PlaysAPracticeMatchToItsEnd) {
  for (int seed : Runs(1, 100)) {
    bool hasBegun = false;
    auto begin = [&] {
      if (hasBegun || !LobbyController::Instance() || !ScreenFadeManager::Instance()->IsFadeEnd()) return;
      hasBegun = true;
      EnterPracticeMatch();
    };
    auto lead = [&](Launch&) { TouchRouter::Current().pressed.Add({Nobody, begin}); };
    RestlessPlayer player({.seed = seed, .account = Stage::Account::New, .calm = true, .atEachStart = lead});
    EXPECT_EQ(player.Play(80), "");
    EXPECT_TRUE(hasBegun);
  }
}

// Left to itself it seldom waits for a rival. Here the lower bar starts a search, a few times in each life.
TEST(RestlessInTheLeague, ComesHomeFromSearchesMatchesAndRejoins) {
  for (int seed : Runs(1, 300)) {
    int searches = 0;
    auto search = [&](const Gesture& gesture) {
      if (!gesture.object || !gesture.object->GetAbove<BasicBottomUI>() || searches == 4) return;
      ++searches;
      if (Common::GamePlayAbleCheck()) Open<BattleMatchUI>()->SetMatching();
    };
    auto lead = [&](Launch&) { TouchRouter::Current().pressed.Add({Nobody, search}); };
    constexpr Stage::Account Accounts[] = {Stage::Account::Rich, Stage::Account::New, Stage::Account::Veteran};
    const Stage::Account account = Accounts[seed % 3];
    EXPECT_EQ(RestlessPlayer({.seed = seed, .account = account, .atEachStart = lead}).Play(LongRun() ? 300 : 80), "");
  }
}

// A box lies behind a win. Here the trucks are full at each start, and the lower bar leads to them.
TEST(RestlessWithBoxes, DeliversAndOpensThem) {
  int opened = 0;
  for (int seed : Runs(1, 40)) {
    auto lead = [&](Launch& game) {
      game.server->heard.Add({Nobody, [&](const ZezGame::ProtocolReq& request) {
                                using enum ZezGame::ProtocolId;
                                const ZezGame::ProtocolId kind = request.Protocol->ProtocolId;
                                opened += kind == RewardBoxOpen || kind == RewardBoxImmediateOpen ||
                                          kind == RewardBoxQuickImmediateOpen;
                                const auto account = game.server->accounts.BySuid(request.Suid);
                                if (!account || kind != RewardBoxesInfoGet) return;
                                LocalServer::Transaction step(*game.server->archive);
                                LocalServer::Call call{*game.server, game.app.clock.utc, account};
                                while (AwardBoxForAWin(call).box) AwardStars(call, 7);
                                step.Commit();
                              }});
      TouchRouter::Current().pressed.Add({Nobody, [](const Gesture& gesture) {
                                            if (gesture.object && gesture.object->GetAbove<BasicBottomUI>())
                                              Open<RewardBoxesPopupUI>()->Setting();
                                          }});
    };
    EXPECT_EQ(RestlessPlayer({.seed = seed, .account = Stage::Account::Rich, .atEachStart = lead}).Play(300), "");
  }
  if (LongRun()) EXPECT_GT(opened, 0);
}

// Whatever a server says, the game neither crashes nor hangs, and leads home again. Errors end only their callbacks.
TEST(RestlessAmongLies, LosesNoWayHome) {
  AllowError("");
  for (int seed : Runs(3, 600)) {
    constexpr Stage::Account Accounts[] = {Stage::Account::Veteran, Stage::Account::Rich, Stage::Account::New};
    std::puts(Format("The seed is {0}", seed).c_str());  // For a crash.
    RestlessPlayer player({.seed = seed, .account = Accounts[seed % 3], .calm = true, .isDeceived = true});
    EXPECT_EQ(player.Play(LongRun() ? 300 : 60), "");
  }
}

class RestlessCensus : public AppTest {};

// Both hold the same things, and grow at each census.
TEST_F(RestlessCensus, TellsTabsThatFillOnceFromAPageThatIsMadeAgain) {
  Census census;
  const Ref<SceneObject> shop = SceneObject::Make("Shop");
  for (char tab = 'A'; tab <= 'Z'; ++tab) {
    SceneObject::Make("Price", SceneObject::Make(std::string("Tab") + tab, shop));
    EXPECT_EQ(census.Take(), "");
  }
  std::string complaint;
  for (int visit = 1; visit <= 10 && complaint.empty(); ++visit) {
    SceneObject::Make("Price", SceneObject::Make(Format("Page{0}", visit)));
    complaint = census.Take();
  }
  EXPECT_THAT(complaint, AnyOf(HasSubstr("Page"), HasSubstr("Price")));
}

struct PlantedFault {
  const char* name;
  void (*atEachTouchInTheLobby)();
  const char* complaint;
  const char* error = nullptr;
};

const PlantedFault PlantedFaults[] = {
    {"AnError", [] { Fail("A slip"); }, "An error was logged", "A slip"},
    {"ABrokenScreen", [] { CreateDefaultPopup({.text = "{0} gems"}); }, "An error was logged", "Unfilled"},
    {"ADeadEnd",
     [] {
       if (UIManager::Instance()->GetPopupCount() > 0) return;
       const Ref<DefaultPopupUI> box = CreateDefaultPopup({.text = "Only the back key closes this"});
       for (const Ref<TouchArea>& area : box->object->GetAllBelow<TouchArea>()) area->interactable = false;
     },
     "No tap leads home"},
    {"ALeak", [] { SceneObject::Make("Crumb"); }, "Objects keep growing: Crumb"},
    {"AWrongWallet", [] { ++UserData::Instance()->money->currentMoney->FreeGem; },
     "differs from the server's in the wallet"},
    {"AWrongCard", [] { ++UserData::Instance()->GetLobbyMainCharData()->count; },
     "differs from the server's in the card"},
    {"AWrongLineUp", [] { UserData::Instance()->team->GetCurrentDeck()->pitcherIndex = 2; },
     "differs from the server's in the line-up"},
};

class RestlessNotices : public testing::TestWithParam<PlantedFault> {};

TEST_P(RestlessNotices, AndTellsHowItGotThere) {
  const PlantedFault& fault = GetParam();
  if (fault.error) ExpectError(fault.error);
  auto plant = [&](Launch&) {
    TouchRouter::Current().pressed.Add({Nobody, [&] {
                                          if (LobbyController::Instance()) fault.atEachTouchInTheLobby();
                                        }});
  };
  RestlessPlayer player({.seed = 5, .account = Stage::Account::New, .calm = true, .atEachStart = plant});
  EXPECT_THAT(player.Play(1000), AllOf(HasSubstr(fault.complaint), HasSubstr("The seed is 5"), HasSubstr("\n  taps ")));
}

INSTANTIATE_TEST_SUITE_P(, RestlessNotices, testing::ValuesIn(PlantedFaults),
                         [](const auto& one) { return one.param.name; });

}  // namespace
