// What the title can do beside its usual road.
#include "app/scenes/ControllerManager.h"
#include "core/settings/ResourceManager.h"
#include "core/settings/Settings.h"
#include "core/util/XXTea.h"
#include "engine/base/Zlib.h"
#include "model/account/UserData.h"
#include "protocol/account/HandshakeMessages.h"
#include "protocol/account/SessionMessages.h"
#include "tests/support/Launch.h"
#include "ui/title/LoginFromIOSSettingPopup.h"

namespace {

// Each test starts with a loaded account and a title that has been stopped, then calls one of the
// title's steps directly.
class TitleSideRoads : public testing::Test {
 protected:
  // The usual road is cut off once the account is loaded.
  void SetUp() override {
    ASSERT_TRUE(game.RunUntil([&] { return game.AnswerAsNewPlayer(), bool(UserData::Instance()->record); }));
    title = TitleController::Instance();
    title->StopAll();
    game.Run(1);
    // The requests of the first sign-in are forgotten, so a test that counts requests counts only
    // its own.
    game.heard.clear();
  }

  // Puts the files on the server together with their list. A file "scene" holding "s" gives the
  // line ",scene,scene,1,1,0,".
  void Publish(const std::map<std::string, std::string>& files) {
    const std::string folder = "Android/AssetBundles/";
    std::string list;
    for (const auto& [name, contents] : files) {
      game.server->files[folder + name] = ToBytes(contents);
      list += Format(",{0},{0},{1},{1},0,\n", name, contents.size());
    }
    // The list is compressed first and encrypted second, so a reader has to decrypt before it can
    // inflate.
    game.server->files[folder + "Patch.bin"] =
        G::Util::XXTea(Settings::Get("downloadKey")).Encrypt(Zlib::Compress(AsBytes(list))).value();
  }

  void Press(const char* button) {
    ASSERT_TRUE(game.PlayUntilOffered(button));
    game.player.Tap(button);
  }

  Launch game;
  Ref<TitleController> title;
};

TEST_F(TitleSideRoads, APatchIsTriedAgainAsksBeforeItDownloadsAndLeadsToTheSignIn) {
  // Only the first download fails. The files are published while the box is open, before OK starts
  // the second try.
  game.server->faults.Add(
      {.trouble = LocalServer::Trouble::HttpError, .kind = LocalServer::Fault::Downloads, .times = 1});
  title->Patch();
  ASSERT_TRUE(game.PlayUntilOffered("OKBtn"));
  EXPECT_TRUE(game.player.Sees("The download failed"));
  // The file "Android" names the bundles, here with CRLF line ends; the next test uses a bare LF
  // and none after the last name.
  Publish({{"Android", "textdata\r\nscene\r\n"}, {"textdata", std::string(2'000'000, 't')}, {"scene", "s"}});
  Press("OKBtn");

  ASSERT_TRUE(game.PlayUntilOffered("confirmButton"));
  // Back must neither close the question nor count as a yes: five seconds later the size is still
  // shown and no file has been written.
  game.player.Back();
  game.Run(5);
  // The 2,000,000 bytes of textdata are about 1.9 times 1,048,576, and the size is cut off to 1MB.
  EXPECT_THAT(game.player.Texts(), testing::Contains("1MB"));
  EXPECT_FALSE(LocalFiles::Current().Exists("AssetBundles/Android/textdata"));
  Press("confirmButton");

  ASSERT_TRUE(game.PlayIn());
  EXPECT_FALSE(game.TopPopup());
  EXPECT_TRUE(ResourceManager::GetAssetBundle());
  EXPECT_EQ(game.Heard<ZezGame::KeyCountReq>().back()->Key, "Android.Downloaded.Test phone");
}

TEST_F(TitleSideRoads, ABundleThatTheServerLacksEndsAtABox) {
  ExpectError("The bundle cutscene is missing");
  // The bundle list names cutscene, but no such file is published.
  Publish({{"Android", "textdata\ncutscene"}, {"textdata", "t"}});
  title->Patch();
  Press("confirmButton");
  Press("CancelBtn");
  EXPECT_TRUE(game.app.quitRequested);
}

TEST_F(TitleSideRoads, AFullBarLeadsToTheLobby) {
  title->Start(title->DataLoad());
  EXPECT_TRUE(game.RunUntil([&] { return game.player.Sees("100%"); }));
  EXPECT_TRUE(game.RunUntil([] { return ControllerManager::Instance()->currentState == GameState::Lobby; }));
}

TEST_F(TitleSideRoads, AFailedConnectionLeadsBackToTheGate) {
  title->MaintenanceErrorCallback();
  Press("OKBtn");
  EXPECT_TRUE(game.PlayIn());
  // SetUp emptied the list of requests, so this one check was sent after the box was closed.
  EXPECT_THAT(game.Heard<ZezGame::MaintenanceCheckReq>(), SizeIs(1));
}

TEST_F(TitleSideRoads, TheNoticeAboutThePhonesSettingsAnswersOnce) {
  int answers = 0;
  Open<LoginFromIOSSettingPopup>()->Setting({Nobody, [&] { ++answers; }});
  Press("btnOK");
  // Leaves time for a second answer, which must not come, and for the popup to go.
  game.Run(1);
  EXPECT_EQ(answers, 1);
  EXPECT_FALSE(game.TopPopup());
}

}  // namespace
