// What the title fetches once the account has signed in, and how it gets over a request that fails.
#include "app/global/Global.h"
#include "app/lobby/LobbyController.h"
#include "core/settings/SaveData.h"
#include "engine/paint/Image.h"
#include "localserver/Feature.h"
#include "localserver/features/player/FirstSteps.h"
#include "model/account/UserData.h"
#include "model/progress/UserEventPopupData.h"
#include "protocol/account/SessionMessages.h"
#include "protocol/account/SignInMessages.h"
#include "protocol/modes/NoticeMessages.h"
#include "protocol/player/BattleConnectMessages.h"
#include "protocol/player/UserDataMessages.h"
#include "samples/Accounts.h"
#include "tests/support/Launch.h"

namespace {

// The numbers of the requests from the first of the start-up data on, without the small talk.
std::vector<int> StartUpRequests(const Launch& game) {
  using enum ZezGame::ProtocolId;
  std::vector<int> numbers;
  for (const auto& request : game.heard) {
    const ZezGame::ProtocolId kind = request->ProtocolId;
    const bool minor = kind == Alive || kind == KeyCount || kind == UpdateAdid || kind == FcmRegister;
    // The list starts at the first EventPopupCheck, so what was sent before it is dropped. From
    // then on each request is kept but the four minor kinds, including a second EventPopupCheck
    // after a new sign-in.
    if (kind == EventPopupCheck || (!numbers.empty() && !minor)) numbers.push_back(+kind);
  }
  return numbers;
}

// Three launches in a row share one set of files. The first is answered None and so the second
// asks again. The second is answered Medium, and the third no longer asks.
TEST(StartUp, AsksInOrderAndForTheGraphicsUntilALevelIsNamed) {
  std::vector<int> expected{503,  1601, 914,  602,  2101, 2301, 2701, 2401, 2901, 3301, 3401,
                            3601, 4001, 4101, 4102, 4201, 4401, 4307, 4801, 2201, 901,  902};
  auto files = std::make_shared<LocalFiles::Memory>();
  for (const auto level : {Zez::GraphicsOption::None, Zez::GraphicsOption::Medium}) {
    Launch game(files);
    game.server->Instead<ZezGame::GraphicsOptionGetReq>(
        [level](auto&, const auto&, auto& answer) { answer.Level = level; });
    ASSERT_TRUE(game.PlayIn());
    EXPECT_EQ(StartUpRequests(game), expected);
    EXPECT_EQ(game.Heard<ZezGame::EventPopupCheckReq>().at(0)->Language, "English");
    EXPECT_TRUE(Global::Instance()->userDataLoad);
    EXPECT_FALSE(UserData::Instance()->NickName.empty());
    // Quit returns the files that the next launch starts with. They are the only thing that
    // carries a level from one round to the next.
    files = game.Quit();
  }

  Launch last(files);
  ASSERT_TRUE(last.PlayIn());
  // Takes out the indexes 2 and 3, which are 914 and 602, so the last launch goes from 1601
  // straight to 2101.
  expected.erase(expected.begin() + 2, expected.begin() + 4);
  EXPECT_EQ(StartUpRequests(last), expected);
  // No answer about graphics was set up for this launch, so Medium can only come from the files of
  // the round before.
  EXPECT_EQ(SaveData::Instance()->Graphic(), GraphicsOption::Medium);
  EXPECT_EQ(SaveData::Instance()->GameFrame(), FrameOption::FPS30);
}

// Each kind fails once (times = 1), so the second sign-in meets no fault and gets through. The
// three kinds lie at different points of the start-up, and the way back has to be the same from
// each.
TEST(StartUp, ARefusalLeadsToANewSignInOnceItsBoxHasClosed) {
  for (auto kind :
       {ZezGame::ProtocolId::AdCheck, ZezGame::ProtocolId::UserDataLoad, ZezGame::ProtocolId::GameReconnect}) {
    SCOPED_TRACE(ToText(kind));
    Launch game;
    game.server->faults.Add({.trouble = LocalServer::Trouble::BadResult, .kind = kind, .times = 1});
    ASSERT_TRUE(game.PlayUntilOffered("OKBtn"));
    // Gives a start-up that went on behind the box the time to send its next request. The refused
    // kind must still be the last one heard.
    game.Run(5);
    EXPECT_EQ(StartUpRequests(game).back(), +kind);
    EXPECT_FALSE(Global::Instance()->userDataLoad);

    game.TapIfOffered("OKBtn");
    ASSERT_TRUE(game.PlayIn());
    // One sign-in from before the refusal and one from after the box closed.
    EXPECT_EQ(game.Heard<ZezGame::AuthReq>().size(), 2);
  }
}

TEST(StartUp, AnAccountThatCannotBeReadIsNotPlayed) {
  Launch game;
  // The handler leaves the answer as it was made, so the load succeeds as a request but brings no
  // account data.
  game.server->Instead<ZezGame::UserDataLoadReq>([](auto&, const auto&, auto&) {});
  // The text stops before the name of the absent thing, so the test does not depend on which part
  // is read first.
  ExpectError("An absent ");
  ASSERT_TRUE(game.PlayUntilOffered("OKBtn"));
  EXPECT_FALSE(game.IsSignedIn());
}

TEST(StartUp, ATeamThatCannotPlayItsFirstMatchIsFetchedAnew) {
  Launch game;
  // The comma runs AnswerAsNewPlayer at each check and drops its result; only the account count
  // decides. The wait is needed because NewestAccount below has to find an account.
  ASSERT_TRUE(game.RunUntil([&] { return game.AnswerAsNewPlayer(), game.server->accounts.Count() > 0; }));
  SettleAccount(*game.server, game.NewestAccount().Suid);
  game.NewestAccount().Kept<LocalServer::Tutorial>()->Step = LocalServer::TutorialStage::FirstMatch;
  // The decks are cleared on a clone and not on the answer handed in. Answers of other kinds fail
  // the cast and go out with their contents unchanged.
  game.server->forge = [](const Ref<ZezGame::ProtocolRes>& answer) {
    const Ref<ZezGame::ProtocolRes> forged = Clone(answer);
    if (const auto account = forged.As<ZezGame::UserDataLoadRes>()) account->Team->Decks.Clear();
    return forged;
  };
  ExpectError("An absent UserDeckInfo");
  ASSERT_TRUE(game.PlayUntilOffered("OKBtn"));

  // The forging has to stop before the box is closed, because closing it starts the sign-in whose
  // load must bring the decks.
  game.server->forge = {};
  game.TapIfOffered("OKBtn");
  ASSERT_TRUE(game.PlayIn());
  // The tutorial step is still FirstMatch, so with a whole team the way leads into the match and
  // not to the lobby.
  EXPECT_EQ(ControllerManager::Instance()->reserveState, GameState::InGame);
}

TEST(StartUp, OnlyABattleOfAKnownKindIsToBeRejoined) {
  // The value 9 stands for a mode the game does not know. Its start-up ends at 902, the usual last
  // request, while a Club battle is followed by one more, 3001.
  for (auto [mode, last] : {std::pair(Zez::BattleMode::Club, 3001), {Zez::BattleMode(9), 902}}) {
    Launch game;
    game.server->Instead<ZezGame::GameReconnectReq>([mode = mode](auto&, const auto&, auto& answer) {
      answer.IsReconnectable = true;
      answer.BattleMode = mode;
    });
    // Waits for the loaded data instead of calling PlayIn, since with a Club battle the title
    // stays where it is and the sign-in is not completed.
    ASSERT_TRUE(game.RunUntil([&] { return game.AnswerAsNewPlayer(), Global::Instance()->userDataLoad; }));
    EXPECT_EQ(Global::Instance()->reconnectGameWait, mode == Zez::BattleMode::Club);
    EXPECT_EQ(game.IsSignedIn(), mode != Zez::BattleMode::Club) << "The title does not lead past a battle";
    EXPECT_EQ(StartUpRequests(game).back(), last);
  }
}

TEST(StartUp, TheWayOutDependsOnHowFarTheAccountHasCome) {
  using Page = LobbyController::Page;
  using enum LocalServer::TutorialStage;
  // One account and the way out expected for it. When founded is false the step is never written
  // to the account and only shows up in the trace.
  struct Case {
    bool founded;
    LocalServer::TutorialStage step;
    Page page;
    GameState scene;
  };
  for (const Case& account : {Case{false, FirstMatch, Page::TutorialStart, GameState::Lobby},
                              Case{true, FirstMatch, Page::SituationTraining, GameState::InGame},
                              Case{true, KeyPlayer, Page::SituationTraining, GameState::Lobby}}) {
    SCOPED_TRACE(Format("founded: {0}, at {1}", account.founded, account.step));
    Launch game;
    *LobbyController::startingPage = Page::SituationTraining;  // Left over from a drill that lost its connection.
    // Stops as soon as the server has an account, so that its team and tutorial step can be
    // changed before the start-up data is read.
    ASSERT_TRUE(game.RunUntil([&] { return game.AnswerAsNewPlayer(), game.server->accounts.Count() > 0; }));
    if (account.founded) {
      SettleAccount(*game.server, game.NewestAccount().Suid);
      game.NewestAccount().Kept<LocalServer::Tutorial>()->Step = account.step;
    }
    ASSERT_TRUE(game.PlayIn());
    // Without a team the leftover page gives way to TutorialStart. With one it stays
    // SituationTraining, even where the scene is a match.
    EXPECT_EQ(*LobbyController::startingPage, account.page);
    EXPECT_EQ(ControllerManager::Instance()->reserveState, account.scene);
  }
}

TEST(StartUp, AnnouncementsComeWithTheirPicturesUnlessHiddenForToday) {
  Launch game;
  game.server->files["event.png"] = Image::Blank(4, 4).EncodePng();
  // Sends 7, 8 and 5 in that order. With 8 hidden, 7 and 5 must remain as the server listed them,
  // not sorted by id.
  game.server->Instead<ZezGame::EventPopupCheckReq>([](auto& call, const auto&, auto& answer) {
    for (int id : {7, 8, 5}) {
      answer.EventPopups.Add(New<ZezGame::EventPopupData>(
          ZezGame::EventPopupData{.Id = id, .Texture = call.server.FilesUrl() + "event.png"}));
    }
  });
  // Has to come before PlayIn, because the hidden ones are left out while the start-up data is
  // taken in.
  UserEventPopupData({.Id = 8}).TodayDisable();
  ASSERT_TRUE(game.PlayIn());

  const auto& popups = Global::Instance()->eventPopupDatas;
  ASSERT_EQ(popups.size(), 2);
  EXPECT_EQ(popups[0]->id, 7);
  EXPECT_EQ(popups[1]->id, 5);
  // The picture of the last popup is the one checked, so the loading has to have gone past the
  // first.
  EXPECT_TRUE(popups[1]->texture);
}

}  // namespace
