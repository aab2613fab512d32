/*
 * Plays the choice between two accounts by touches, without a server's answer in between. Open()
 * hands the dialog a local and a saved account with two callbacks, and each callback adds its word
 * to one string, so a test sees which answer came and also that it came once. Giving an account up
 * needs a second confirmation, while a logout is answered at once.
 */
#include "app/requests/Indicator.h"
#include "protocol/records/Session.h"
#include "tests/support/ClientTest.h"
#include "ui/title/LoginSelectUI.h"

using Vastel::Account::DialogType;

namespace {

class LoginSelectTest : public ClientTest {
 protected:
  void Open(DialogType type) {
    auto here = New<Zez::AuthInfo>(Zez::AuthInfo{Zez::AccountType::None, "Rookies", 1200, 30, 45});
    auto saved = New<Zez::AuthInfo>(Zez::AuthInfo{Zez::AccountType::Facebook, "", 1'284'500, 2310, 3980});
    ::Open<LoginSelectUI>()->Setting(type, here, saved, {Nobody, [this] { answers += "yes"; }},
                                     {Nobody, [this] { answers += "no"; }});
    RunSeconds(1);
  }

  std::string answers;
};

TEST_F(LoginSelectTest, GivingAnAccountUpTakesAChoiceAndAConfirmation) {
  Open(DialogType::Select);
  player.Back();
  EXPECT_FALSE(player.CanTap("btnOK"));
  player.Tap("selectB");
  player.Tap("selectA");
  // Refusing the confirmation must call nothing and leave the choice open, so the second round
  // begins with an empty string again.
  for (const char* answer : {"No", "Yes"}) {
    player.Tap("btnOK");
    RunSeconds(1);
    EXPECT_TRUE(player.Sees("current team (Rookies)?"));
    EXPECT_EQ(answers, "");
    player.TapText(answer);
  }
  EXPECT_EQ(answers, "no");
  EXPECT_EQ(UI().GetPopupCount(), 0);
}

TEST_F(LoginSelectTest, ChangingAccountsIsTakenAtOnce) {
  Open(DialogType::Logout);
  EXPECT_THAT(player.Texts("selectB"), testing::ElementsAre("Facebook Team", "3,980", "2,310", "1,284,500"));
  player.Tap("selectB");
  player.Tap("btnOK");
  EXPECT_EQ(answers, "yes");
  EXPECT_TRUE(Indicator::IsVisible());
}

TEST_F(LoginSelectTest, ABackKeyInTheFrameOfTheAnswerThatOpensItDoesNotCloseIt) {
  // Due at once, so the dialog opens in the same frame that handles the back key pressed below.
  app.After({}, {Nobody, [] { ::Open<LoginSelectUI>(); }});
  player.Back();
  RunFrames();
  EXPECT_EQ(UI().GetPopupCount(), 1);
}

}  // namespace
