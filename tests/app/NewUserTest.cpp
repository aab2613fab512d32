// The first minutes of somebody who has only the window.
#include <filesystem>

#include "app/requests/Indicator.h"
#include "app/start/StartOrExplain.h"
#include "core/settings/LanguageSettings.h"
#include "core/text/ToldFailure.h"
#include "core/ui/DefaultPopupUI.h"
#include "engine/base/Files.h"
#include "engine/device/Locale.h"
#include "engine/device/phone/Service.h"
#include "localserver/Start.h"
#include "samples/Stage.h"
#include "tests/support/Launch.h"
#include "ui/title/UpdatePopupUI.h"

namespace {

TEST(NewUser, AParentsCodeIsReadFromTheBannerAndTypedWithoutATap) {
  Launch game;
  LocalServer::ShowMailOnPhone(game.server->post);
  ASSERT_TRUE(game.PlayUntilOffered("ConfirmButton"));
  game.player.Tap("ConfirmButton");
  game.Run(1);
  EXPECT_TRUE(Indicator::IsVisible());
  // The screen is blocked while the request waits, but without a spinner after just one second.
  EXPECT_FALSE(game.player.Find("Indicator/Spinner")->IsShown());

  game.player.Type("parent@example.org");
  game.player.PressKey(Key::Enter);
  // The login button is tapped for as long as it is offered and no code has been mailed; the part
  // after the comma is what ends the wait.
  ASSERT_TRUE(game.RunUntil([&] { return game.TapIfOffered("btnGuestLogin"), !game.mailedCode.empty(); }));
  game.Run(60);
  EXPECT_TRUE(game.player.Sees("parent@example.org"));
  EXPECT_TRUE(game.player.Sees(game.mailedCode));
  // A minute later the banner is still there, and it must not cover the field in which the code is
  // to be typed.
  EXPECT_TRUE(game.player.CanTap("InputField"));

  game.player.Type(game.mailedCode);
  game.player.PressKey(Key::Enter);
  ASSERT_TRUE(game.PlayIn());
  EXPECT_FALSE(game.player.Sees(game.mailedCode));
  // The code must vanish from the screen and also leave no trace in what the phone has recorded.
  EXPECT_FALSE(Contains(Join(Phone::WholeRecord(), " "), game.mailedCode));
}

TEST(NewUser, TheBannerShowsTheNewestCodeWhileItIsGood) {
  Launch game;
  // Long frames, since the test has to pass ten minutes.
  game.frameSeconds = 5;
  LocalServer::ShowMailOnPhone(game.server->post);
  game.server->post.SendCode("a", "first@example.org", "Code", "Wait", "Enough");
  game.server->post.SendCode("b", "second@example.org", "Code", "Wait", "Enough");
  game.server->post.UseUp("a");
  // After 590 seconds the second code is still shown, and 20 seconds later it is not: the banner
  // follows the ten minutes for which a code is good.
  game.Run(590);
  EXPECT_FALSE(game.player.Sees("first@example.org"));
  EXPECT_TRUE(game.player.Sees("second@example.org"));
  game.Run(20);
  EXPECT_FALSE(game.player.Sees("second@example.org"));

  auto askAgain = [&game](const char* address = "third@example.org") {
    game.server->post.SendCode("c", address, "Code", "Wait", "Enough");
    game.Run(5);
  };
  for (int i = 0; i < 5; ++i) askAgain();
  // The sixth request in a row is over the limit, and other capitals do not make it another
  // address. The good code stays in view, so the refusal is kept back until the banner is
  // dismissed.
  askAgain("Third@Example.org");
  EXPECT_TRUE(game.player.Sees("third@example.org"));
  EXPECT_FALSE(game.player.Sees("Enough")) << "over a code that is still good";
  game.player.Tap("btn_Dismiss");
  askAgain();
  EXPECT_TRUE(game.player.Sees("Enough"));
  // Using the code up takes the notice away too.
  game.server->post.UseUp("c");
  game.Run(5);
  EXPECT_FALSE(game.player.Sees("Enough"));
}

TEST(NewUser, ACodeForAnotherAddressDoesNotHideThatTooManyWereAskedFor) {
  Launch game;
  LocalServer::ShowMailOnPhone(game.server->post);
  auto askFor = [&game](const std::string& address) {
    // The address is also the key of the request, so the two addresses have separate codes and
    // separate counts.
    game.server->post.SendCode(address, address, "Code", "Wait", "Enough");
    game.Run(1);
  };
  for (int i = 0; i < 5; ++i) askFor("first@example.org");
  askFor("second@example.org");
  // Goes over the limit for the first address while the newest code belongs to the second. That
  // code is of no use to whoever asked, so it must not keep the notice back.
  askFor("first@example.org");
  EXPECT_TRUE(game.player.Sees("first@example.org"));
  EXPECT_TRUE(game.player.Sees("Enough"));
}

TEST(NewUser, TheWaysThatNeedNoProviderComeFirst) {
  Launch game;
  ASSERT_TRUE(game.RunUntil([&] {
    // The box is ticked before the confirmation is tried, and both are repeated until the login
    // buttons come.
    if (game.TapIfOffered("check_age")) game.TapIfOffered("ConfirmButton");
    return bool(game.Offered("btnGuestLogin"));
  }));
  EXPECT_GT(game.player.PixelOf("btnGuestLogin").y, game.player.PixelOf("btnVastelIdLogin").y);
  EXPECT_GT(game.player.PixelOf("btnVastelIdLogin").y, game.player.PixelOf("btnGoogleLogin").y);
}

class NewUserWindow : public testing::Test {
 protected:
  void Settle() {
    // Ten frames of a tenth make one second.
    for (int i = 0; i < 10; ++i) app.Frame(Clock::Span(0.1f));
  }

  // The order matters: the app is made first and destroyed last, as the two below refer to it.
  App app;
  App::Enter in{app};
  Player player{app};
};

TEST_F(NewUserWindow, EnterAnswersOnlyTheTopNoticeAndNoQuestion) {
  Stage::Start();
  std::string answered;
  auto box = [&](std::string name, ButtonType buttons) {
    // The name is copied, because the action runs after this call has ended.
    CreateDefaultPopup({.text = name, .buttons = buttons, .ok = {Nobody, [&answered, name] { answered += name; }}});
    Settle();
  };
  box("covered ", ButtonType::OK);
  box("question ", ButtonType::YesNo);
  box("lower ", ButtonType::OK);
  box("top ", ButtonType::OK);
  // The stack is answered from above. The third round meets the question, which Enter leaves
  // alone, and the notice beneath it is not reached either.
  for (const char* expected : {"top ", "top lower ", "top lower "}) {
    // Enter comes twice in one round, and still one notice at most may be answered.
    Input::Current().Report(Key::Enter);
    player.PressKey(Key::Enter);
    Settle();
    EXPECT_EQ(answered, expected);
  }
}

TEST_F(NewUserWindow, AFailedStartNamesItsCauseAndCanBeTriedAgain) {
  int tries = 0;
  StartOrExplain({Nobody, [&tries] {
                    // Fails on the first try alone, so the second shows that the same action is
                    // really run again.
                    if (++tries == 1) Fail("Read-only file system");
                  }});
  Settle();
  EXPECT_TRUE(player.Sees("Read-only file system"));
  player.TapText("Try Again");
  Settle();
  EXPECT_EQ(tries, 2);
  EXPECT_FALSE(player.Sees("Read-only file system"));

  LanguageSettings::SetCurrent(Zez::Language::Spanish);
  // This failure carries a text that can be translated and a detail that cannot. Both must be
  // seen, the text in the language set above.
  StartOrExplain({Nobody, [] { throw ToldFailure("In use", Vastel::StringTag::DataInUse, "/data"); }});
  Settle();
  EXPECT_TRUE(player.Sees("El juego ya está abierto"));
  EXPECT_TRUE(player.Sees("/data"));
}

TEST(NewUser, AFolderThatHoldsNoAccountsIsNamedWithTheSystemsReason) {
  const ScratchFolder folder;
  // A plain file lies where a folder is needed, so the system itself gives the reason that is
  // looked for below.
  Files::Write(folder.path + "/server", {});
  App app({folder.path});
  App::Enter in(app);
  Player player{app};
  StartOrExplain({Nobody, [] { LocalServer::StartForThisApp(); }});
  app.Frame();
  EXPECT_TRUE(player.Sees("can't save its data in this folder"));
  EXPECT_TRUE(player.Sees(folder.path));
  EXPECT_TRUE(player.Sees("Not a directory"));
  EXPECT_TRUE(WasLogged("Not a directory"));
}

TEST(NewUser, SettingsThatCannotBeReadAreNamedInThePhonesLanguage) {
  const ScratchFolder folder;
  const std::string settings = folder.path + "/settings.txt";
  // A link to itself can be opened by nobody, whatever rights the test runs with. Removing it
  // later takes away the link and nothing else.
  std::filesystem::create_symlink(settings, settings);
  App app({folder.path});
  App::Enter in(app);
  Player player{app};
  // The chosen language would be in the settings, which cannot be read, so the phone's language
  // has to do.
  Locale::Current().Set("ko");
  bool started = false;
  StartOrExplain({Nobody, [&started] { started = true; }});
  app.Frame();
  EXPECT_TRUE(player.Sees("게임을 시작하지 못하는 이유"));
  EXPECT_TRUE(player.Sees(settings));
  // Trying again while the link is still there must fail again; after its removal the same button
  // starts the game.
  player.TapText("다시 시도");
  EXPECT_FALSE(started);
  std::filesystem::remove(settings);
  app.Frame();
  player.TapText("다시 시도");
  EXPECT_TRUE(started);
}

TEST(NewUser, AFullDiskIsNamedBeforeAnythingStarts) {
  const std::string folder = testing::TempDir() + "full-" + std::to_string(Random::Unpredictable());
  {
    // The block ends the app before its folder is removed.
    App app({folder});
    App::Enter in(app);
    Player player{app};
    // No disk has this much room, so the check fails on any machine, before the action is reached.
    StartOrExplain({Nobody, [] { ADD_FAILURE() << "It started"; }}, UINTMAX_MAX);
    app.Frame();
    EXPECT_TRUE(player.Sees("The disk is full"));
    player.Back();
    EXPECT_TRUE(app.quitRequested);
  }
  std::filesystem::remove_all(folder);
}

TEST_F(NewUserWindow, ARequiredUpdateHasOneButtonInTheMiddle) {
  Stage::Start();
  Open<UpdatePopupUI>()->Setting({}, false, "");
  Settle();
  EXPECT_FALSE(player.CanTap("btnNext"));
  // With the other button gone, the remaining one is centred on the popup and not left at its
  // place in the pair.
  EXPECT_NEAR(player.Find("btnUpdate")->WorldPosition().x, player.Find("UpdatePopupUI")->WorldPosition().x, 0.001f);
}

TEST_F(NewUserWindow, ALayoutOpenedAloneHasItsTexts) {
  // Nothing was started before this call, so opening the layout must by itself be enough to give
  // it its texts.
  Stage::OpenLayout("UI/Prefabs/IosLoginPopup");
  Settle();
  EXPECT_TRUE(player.Sees("OK"));
}

TEST_F(NewUserWindow, AStadiumOpenedAloneGetsACamera) {
  EXPECT_FALSE(Stage::IsScenery("Scenes/Title"));
  ASSERT_TRUE(Stage::IsScenery("Scenes/Stadiums/Stadium07"));
  Stage::OpenScenery("Scenes/Stadiums/Stadium07");
  app.Frame();
  EXPECT_TRUE(Scenes::Current().Find("Diamond"));
  // Exactly one: the stadium must be visible, and a second camera would draw it again.
  EXPECT_EQ(Scenes::Current().FindAll<Camera>().size(), 1u);
}

}  // namespace
