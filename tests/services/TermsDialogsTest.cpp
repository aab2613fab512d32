/*
 * Opens the terms popup, the window that shows one text, the SDK's form and the parent's dialogs,
 * and works them by taps and keys. Callbacks are written down as text by Teller, and Told() hands
 * that text over, so one line shows both the order and the number of answers. Windows and pages
 * take frames to load, so a test runs frames before it looks, or leaves them out to act while
 * something is still loading.
 */
#include "app/scenes/ControllerManager.h"
#include "engine/device/phone/WebView.h"
#include "services/terms/ParentalConsentDialogs.h"
#include "services/terms/TermsDialogs.h"
#include "tests/services/DialogTest.h"

using namespace Vastel;
using namespace Vastel::CanvasCommon;

namespace {

class TermsDialogsTest : public DialogTest {
 protected:
  // Only the first of the two terms gets the content, and its details are opened from the first
  // row of the English list. The title holds a backslash and an n as two characters, which the
  // window drops: "Termsof Use".
  void ReadInPopup(const std::string& content) {
    controller->OpenEULADialog({"Terms\\nof Use", "Privacy"}, {content, ""}, {false, false}, false, 0, {});
    RunSeconds(1);
    player.Tap(player.Find("Eng")->Child(0)->Find("cDetails2"));
    RunFrames(2);
  }

  void OpenForm(size_t count, bool checkAge) {
    OpenEULADialog(Sdk("TermsDialog"), Sdk("EmailDialog"), canvas, {count, "Title"}, {count, "Text"},
                   std::vector<bool>(count), checkAge, 14, {Nobody, Teller("read")}, {Nobody, Teller("confirm")});
  }

  // Null once the page has closed, which is how the tests see that no web view outlives its
  // window.
  static Ref<Phone::WebView> View() { return Phone::WebViews::Current().Newest(); }
};

TEST_F(TermsDialogsTest, ATextCanBeReadAndClosedAgain) {
  ReadInPopup("Be <b>fair</b> &amp; kind.\nAge < 14");
  EXPECT_TRUE(player.Sees("Termsof Use"));
  EXPECT_TRUE(player.Sees("Be fair & kind.\nAge < 14"));
  // The line break becomes a br tag, while the tags, the entity and the lone < of the text pass
  // into the page unchanged.
  EXPECT_THAT(View()->markup, HasSubstr("<p>Be <b>fair</b> &amp; kind.<br>Age < 14</p>"));
  EXPECT_EQ(View()->margins, (Phone::WebView::Margins{203, 150, 203, 49}));

  player.Tap("ButtonClose");
  RunFrames();
  EXPECT_FALSE(View());
  EXPECT_TRUE(player.CanTap("ConfirmButton"));
}

TEST_F(TermsDialogsTest, AnAddressIsLoadedAndOfferedToTheBrowser) {
  ReadInPopup("https://terms.example/en");
  EXPECT_TRUE(player.Sees("https://terms.example/en"));
  player.Tap("link/Text");
  EXPECT_THAT(Phone::Asked("System.OpenUrl"), ElementsAre(ElementsAre("https://terms.example/en")));
}

TEST_F(TermsDialogsTest, APageThatFailsSaysSo) {
  // Has to be set before the page is opened, since the load is what fails.
  Phone::WebViews::Current().offline = true;
  ReadInPopup("https://terms.example/en");
  EXPECT_TRUE(player.Sees("Server Not Responding"));
  EXPECT_TRUE(player.CanTap("ButtonClose"));
  player.Back();
  RunFrames();
  EXPECT_TRUE(player.CanTap("ConfirmButton"));
}

TEST_F(TermsDialogsTest, ThePageFollowsTheScreenAndGoesWithItsWindow) {
  ReadInPopup("Text");
  ResizeScreen({1200, 900});
  RunFrames(2);
  // The page takes 2120 of 2560 parts of the width: 1200 * 2120 / 2560 is 993.75, give or take 3
  // for rounding.
  EXPECT_NEAR(player.Find<Widget>("page")->Size().x, 1200 * 2120 / 2560.0, 3);

  canvas->DestroyChildren();
  RunFrames(2);
  EXPECT_FALSE(View());
}

TEST_F(TermsDialogsTest, APortraitCanvasGetsThePortraitWindow) {
  ResizeScreen({900, 1600});
  // The canvas has to take its reference size from the new, upright screen before the window
  // opens, so that eulaDetailP is used.
  ResetCanvasReferenceSize(canvas);
  controller->OpenEULADetailDialog("Terms", "Text");
  RunFrames();
  EXPECT_TRUE(player.CanTap("eulaDetailP/ButtonClose"));
}

TEST_F(TermsDialogsTest, TheSdksFormNeedsTwoBoxesAndAParentForAChild) {
  OpenForm(2, true);
  player.Back();
  player.Tap("ButtonEULADetail2");
  // One box is not enough: the first ButtonStart does nothing. After the second box it asks for a
  // parent, because the age was not confirmed. The told line gives three terms, the age and the
  // address, so with two terms the third reads False.
  player.Tap("EULAToggle1");
  player.Tap("ButtonStart");
  player.Tap("EULAToggle2");
  player.Tap("ButtonStart");
  player.Type("InputField", "dad@mail.org");
  player.Tap("ButtonLogin");
  EXPECT_EQ(Told(), "read Title Text; confirm True True False False dad@mail.org");

  OpenForm(3, true);
  player.Tap("ButtonAllAgree");
  EXPECT_EQ(Told(), "confirm True True True True ");
  EXPECT_TRUE(IsCanvasClear());
}

TEST_F(TermsDialogsTest, TheFormIsLockedWhileAPageLoads) {
  OpenForm(2, false);
  ShowEULADetailWindow(controller->eulaDetailL, controller->eulaDetailP, canvas, "Terms", "Text");
  EXPECT_FALSE(IsEnabled("ButtonAllAgree"));
  RunFrames();
  EXPECT_TRUE(IsEnabled("ButtonAllAgree"));
  // The lock is gone by now; this button stays disabled because no box is ticked.
  EXPECT_FALSE(IsEnabled("ButtonStart"));
}

TEST_F(TermsDialogsTest, AParentsCodeCannotBeSkipped) {
  OpenParantalConsentVerifyDialog(controller->vastelIdEmailDialog, canvas, 14, {Nobody, Teller("code")});
  player.Back();
  // An empty code is not taken, and Back closes only the question opened by Send Again, never the
  // code's own dialog. Enter then answers like ButtonLogin.
  player.Tap("ButtonLogin");
  player.TapText("Send Again");
  player.Back();
  player.Type("InputField", "4711");
  player.PressKey(Key::Enter);
  EXPECT_EQ(Told(), "code 4711");
  EXPECT_TRUE(IsCanvasClear());
}

TEST_F(TermsDialogsTest, OfTwoAnswersInOneFrameOnlyTheFirstCounts) {
  OpenParantalConsentEmailDialog(controller->vastelIdEmailDialog, canvas, 14, {Nobody, Teller("cancelled")});
  player.Type("InputField", "dad@mail.org");
  // Report leaves Back waiting for the frame that PressKey runs, so both keys arrive together.
  // Back wins, and the typed address is not handed on.
  Input::Current().Report(Key::Back);
  player.PressKey(Key::Enter);
  EXPECT_EQ(Told(), "cancelled True ");
}

TEST_F(TermsDialogsTest, AWindowThatIsStillLoadingGoesWithTheClearedCanvas) {
  controller->OpenEULADetailDialog("Terms", "Text");
  // No frame runs between opening and clearing, so the window is still loading and must not appear
  // on the emptied canvas later.
  canvas->DestroyChildren();
  RunFrames(3);
  EXPECT_TRUE(IsCanvasClear());
  EXPECT_FALSE(View());
}

TEST_F(TermsDialogsTest, ResendingTheMailLeadsToTheTitleEvenIfItFails) {
  // Both states start at Lobby, so that Title in reserveState can only come from the restart.
  ControllerManager::Instance()->currentState = ControllerManager::Instance()->reserveState = GameState::Lobby;
  OpenParantalConsentVerifyDialog(controller->vastelIdEmailDialog, canvas, 14, {Nobody, Teller("code")},
                                  {Nobody, ControllerManager::RestartTitle});
  player.TapText("Send Again");
  player.Type("InputField", "dad@mail.org");
  server.Will(AnswerWith<ZezGame::ErrorRes>(Zez::Result::UserBlocked));
  player.Tap("ButtonLogin");
  EXPECT_TRUE(IsCanvasClear());

  EXPECT_TRUE(RunUntil([] { return ControllerManager::Instance()->reserveState == GameState::Title; }, 1));
  EXPECT_EQ(server.All<ZezGame::AgeCheckConfirmMailReq>().at(0)->Email, "dad@mail.org");
  EXPECT_EQ(Told(), "");
}

}  // namespace
