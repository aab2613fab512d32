// The questions of sign-in, as the game and as the SDK ask them.
#include "app/requests/Quintaro2WebClient.h"
#include "net/account/ID.h"
#include "protocol/records/Session.h"
#include "services/dialogs/AccountDialogController.h"
#include "tests/services/DialogTest.h"

using namespace Vastel;
using enum Account::DialogType;

namespace {

// Asks the game's dialog controller one sign-in question at a time and answers it with the
// player's taps. The answer comes back through Teller("told"), so Told() reads "told", the answer,
// then a second value, which is empty for most questions. That is why many expected texts end in a
// space, as in "told YES ".
class AccountDialogsTest : public DialogTest {
 protected:
  void Ask(Account::DialogType type) {
    controller->OpenSelectDialog(type, {}, "Guest Ada", "ada@mail.org", accounts, {Nobody, Teller("told")});
    RunSeconds(1);
  }

  // In turn; "<" is the back key.
  void Press(const std::string& buttons) {
    // Empty pieces are dropped, so a case without buttons, which becomes " <", is a single press
    // of the back key.
    for (const std::string& button : Split(buttons, ' ', EmptyPieces::Drop)) {
      if (button == "<") {
        player.Back();
      } else {
        player.Tap(button);
      }
    }
  }

  // Two accounts written one after the other as bytes. The game's Select question reads them back
  // and fails on an empty list.
  List<uint8_t> accounts = Zez::AuthInfos::GetBytes(New<Zez::AuthInfo>(), New<Zez::AuthInfo>());
};

struct Case {
  Account::DialogType type;
  std::string buttons, answer;
};

TEST_F(AccountDialogsTest, TheGameAnswersEveryQuestionOnce) {
  const Case cases[] = {
      {Link, "OKBtn", "YES"},
      {Link, "CancelBtn", "NO"},
      {LinkOrNew, "<", "NO"},
      {MustLogout, "OKBtn", "YES"},
      {MustLogout, "<", "YES"},
      {CannotLogin, "OKBtn", "YES"},
      {CannotLogin, "<", "YES"},
      {LoginFromIOSSetting, "btnOK", "YES"},
      {LoginFromIOSSetting, "<", "YES"},
      {Select, "< selectB btnOK OKBtn", "YES"},
      {Logout, "< selectA btnOK", "NO"},
      {WarningRemovingFacebook, "", "NO"},
      {VastelIdEmailInput, "ButtonLogin ButtonCancel", "NO"},
      {VastelIdVerifyCodeInput, "ButtonLogin <", "NO"},
      {VastelIdEmailList, "ButtonOther", "YES"},
      {VastelIdEmailList, "<", "NO"},
  };
  for (const auto& [type, buttons, answer] : cases) {
    SCOPED_TRACE(ToText(type) + " " + buttons);
    Quintaro2WebClient::SetIndiCator(true);
    Ask(type);
    // The extra back key comes after the question should be closed. A dialog still listening would
    // add a second answer, and Told() would then read two entries joined by "; ". In the Select
    // row the first "<" must also stay silent, because "YES" has to be the one answer told.
    Press(buttons + " <");
    EXPECT_EQ(Told(), "told " + answer + " ");
    EXPECT_EQ(UI().GetPopupCount(), 0);
    EXPECT_TRUE(IsCanvasClear());
    // Select with selectB leaves this flag false although it ends in "YES". In the test below, the
    // same choice under Logout sets it, so the flag depends on the question as well as on the
    // choice.
    EXPECT_FALSE(*QuintaroDialogController::IsSelectLinkedAccount);
  }
}

TEST_F(AccountDialogsTest, ChangingToTheLinkedAccountIsRememberedUntilTheNextQuestion) {
  Ask(Logout);
  Press("selectB btnOK");
  EXPECT_TRUE(*QuintaroDialogController::IsSelectLinkedAccount);
  // Asking is enough to clear the flag. Nothing has been pressed in the new question when it is
  // read.
  Ask(Link);
  EXPECT_FALSE(*QuintaroDialogController::IsSelectLinkedAccount);
  EXPECT_TRUE(player.Sees("Guest Ada"));
  EXPECT_TRUE(player.Sees("ada@mail.org"));
}

TEST_F(AccountDialogsTest, WithoutTheTwoAccountsThisPhonesStays) {
  // The empty list cannot be read as two accounts. The error is logged, and the question answers
  // "NO" by itself without a press.
  ExpectError("ends too early");
  accounts = {};
  Ask(Select);
  EXPECT_EQ(Told(), "told NO ");
}

TEST_F(AccountDialogsTest, TheWayToSignInMustBeChosen) {
  Ask(SelectSocialAccount);
  // The back key must leave this question open, or the guest button could no longer be tapped.
  Press("< btnGuestLogin");
  EXPECT_EQ(Told(), "told GUEST ");
}

TEST_F(AccountDialogsTest, TheMakersIdIsEnteredOrPickedFromTheRememberedOnes) {
  // The typed line comes back as the second value, untrimmed: " 12" gives "told YES  12" with two
  // spaces.
  for (auto [type, line] : {std::pair(VastelIdEmailInput, "bo@mail.org"), std::pair(VastelIdVerifyCodeInput, " 12")}) {
    Ask(type);
    player.Type("InputField", line);
    Press("ButtonLogin");
    EXPECT_EQ(Told(), Format("told YES {0}", line));
  }

  for (const char* email : {"a@mail.org", "b@mail.org", "current@mail.org"}) ID::SetCurrentIDInfo(email, "id");
  Ask(VastelIdEmailList);
  EXPECT_THAT(player.Texts(canvas), ElementsAre("VASTEL ID", "Continue as a@mail.org", "Continue as b@mail.org",
                                                "Cancel", "Another Account"));
  Press("ButtonLogin2");
  EXPECT_EQ(Told(), "told VastelID b@mail.org");
}

TEST_F(AccountDialogsTest, TheSdksOwnDialogsHoldTheBackKey) {
  auto sdk = Make<AccountDialogController>(Sdk("AccountDialogController"));
  // The dialogs must open on the test's canvas, since IsCanvasClear() looks there.
  sdk->canvas = canvas;
  const Case cases[] = {
      {Link, "Yes", "YES"},
      {LinkOrNew, "No", "NO"},
      {Select, "No", "NO"},
      {MustLogout, "Ok", "YES"},
      {Logout, "Yes", "YES"},
      {CannotLogin, "Ok", "YES"},
      {LoginFromIOSSetting, "Ok", "YES"},
      {SelectSocialAccount, "DialogFacebook", "Facebook"},
      {SelectSocialAccount, "DialogMore < DialogGuest", "GUEST"},
      {WarningRemovingFacebook, "DialogGooglePlayGameService", "GooglePlayGames"},
  };
  for (const auto& [type, buttons, answer] : cases) {
    SCOPED_TRACE(ToText(type));
    // No accounts are passed here, and Select and Logout still open and take an answer, unlike the
    // game's Select question.
    sdk->OpenSelectDialog(type, {}, "", "", {}, {Nobody, Teller("told")});
    RunFrames();
    // The back key comes first and must do nothing, so that the button is still there and its
    // answer is the only one told. The DialogMore row presses it once more further in, and
    // DialogGuest must still be within reach.
    Press("< " + buttons);
    EXPECT_EQ(Told(), "told " + answer + " ");
    EXPECT_TRUE(IsCanvasClear());
  }
}

}  // namespace
