// The dialogs in the whole game, where the title decides what follows them.
#include "app/global/PhoneDialogs.h"
#include "app/requests/Indicator.h"
#include "protocol/account/SignInMessages.h"
#include "tests/support/Launch.h"
#include "ui/title/QuintaroDialogController.h"

namespace {

// The first launch lives inside the lambda, so it is over before the second starts from the files
// it left on the phone.
TEST(TermsOnTheTitle, TermsThatAreAskedAfterSignInLeaveNothingBehind) {
  const Launch::Files phone = [] {
    Launch first;
    EXPECT_TRUE(first.PlayIn());
    first.server->archive->DeleteParts(LocalServer::Account::KeptAs,
                                       first.NewestAccount().Suid);  // The server forgets what was accepted.
    return first.Quit();
  }();

  Launch game(phone);
  ASSERT_TRUE(game.PlayUntilOffered("ConfirmButton"));
  game.player.Tap("ConfirmButton");
  ASSERT_TRUE(game.RunUntil([&] { return game.IsSignedIn(); }));
  EXPECT_EQ(TitleController::Instance()->eulaCheckType, 2);
  // The dialog is confirmed during the sign-in, so neither a popup nor the waiting sign may be
  // left over it.
  EXPECT_FALSE(game.TopPopup());
  EXPECT_FALSE(Indicator::IsVisible());
}

// Starts from a finished sign-in and follows the scenes in order, First and then Title, until the
// player is in again.
TEST(TermsOnTheTitle, RestartAppLeadsThroughTheFirstSceneToTheSameAccount) {
  Launch game;
  ASSERT_TRUE(game.PlayIn());
  game.Run(2);
  PhoneDialogs::Current().dialogController->OpenSelectDialog(Vastel::Account::DialogType::RestartApp, {}, "", "", {},
                                                             {});
  ASSERT_TRUE(game.RunUntil([&] { return Scenes::Current().IsLoaded("First"); }, 1));
  ASSERT_TRUE(game.RunUntil([&] { return Scenes::Current().IsLoaded("Title"); }));
  ASSERT_TRUE(game.RunUntil([&] { return game.IsSignedIn(); }));
  // One sign-in from the start and one after the restart. With a single account on the server, the
  // second can't have made a new one.
  EXPECT_EQ(game.Heard<ZezGame::AuthReq>().size(), 2u);
  EXPECT_EQ(game.server->accounts.Count(), 1);
}

}  // namespace
