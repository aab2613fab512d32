/*
 * Opens the SDK's dialogs on the shared canvas and checks how they close, what they tell their
 * opener and which of them hears the back key. The dialogs are built from layouts by free
 * functions that take the canvas and a callback, and Teller writes each callback down for Told()
 * to read. Several tests stack dialogs over each other or over a game popup, because the back key
 * has to go to the topmost one and then to the next below. The splash screen, the canvas size, the
 * object search and the progress bar are checked here as well.
 */
#include "core/ui/DefaultPopupUI.h"
#include "engine/widgets/Sprite.h"
#include "services/dialogs/CanvasCommon.h"
#include "services/dialogs/Progress.h"
#include "services/dialogs/PromoEventWindow.h"
#include "services/scenes/VastelSplash.h"
#include "tests/services/DialogTest.h"

using namespace Vastel;
using namespace Vastel::CanvasCommon;

namespace {

class CanvasCommonTest : public DialogTest {
 protected:
  // The name marks the answer, so a test with several dialogs open can tell from Told() which one
  // spoke.
  void AskYesNo(const char* name, std::string_view message = "Sure?") {
    ShowYesNoDialog(system, paragraph, canvas, "Title", message, {Nobody, Teller(name)});
  }

  const Ref<Template> system = Sdk("SystemDialog"), paragraph = Sdk("Paragraph");
};

TEST_F(CanvasCommonTest, EveryWayOutClosesAndAnswersOnce) {
  auto tell = Teller("told");
  auto yesNo = [&] { AskYesNo("told"); };
  auto message = [&] { ShowMessageDialog(system, paragraph, canvas, "", "", {Nobody, tell}); };
  // The name is typed before any way out is taken. Leaving by "No" or by the back key must then
  // drop it, which is why those rows expect "told No " with nothing after it.
  auto input = [&] {
    ShowTextInputDialog(system, paragraph, canvas, "", "Name?", {Nobody, tell});
    player.Type("InputField", "Ada");
  };
  auto email = [&] { ShowRegisterEmailDialog(Sdk("RegisterEmailDialog"), system, paragraph, canvas, {Nobody, tell}); };
  auto code = [&] { ShowLinkTransferCoderDialog(Sdk("LinkTransferCodeDialog"), canvas, {Nobody, tell}); };
  // The true lets the player close the window without updating. ARequiredUpdateCannotBeClosed
  // passes false.
  auto update = [&] { ShowVersionUpWindow(Sdk("VersionUpWindow"), paragraph, canvas, {Nobody, tell}, true, "", ""); };
  auto permission = [&] { ShowRequestPermission(Sdk("RequestPermissionDialog"), canvas, "", "", {Nobody, tell}); };
  // Ticking the toggle is what makes the answer "True". Tapping the image opens the page but must
  // leave the window standing, because the row still closes it afterwards.
  auto promotion = [&] {
    OpenPromoEventWindow(Sdk("PromoEventWindow"), canvas, {}, "https://promo", {Nobody, tell});
    player.Tap("Toggle");
    player.Tap("EventImage");
  };
  const struct {
    std::function<void()> open;
    std::string button, answer;  // No button: the back key.
  } cases[] = {
      {yesNo, "DialogYes", "told Yes"},
      {yesNo, "DialogNo", "told No"},
      {yesNo, "", "told No"},
      {message, "DialogOk", "told Ok"},
      {message, "", "told No"},
      {input, "DialogNo", "told No "},
      {input, "DialogYes", "told Yes Ada"},
      {input, "", "told No "},
      {email, "ButtonCancel", "told No "},
      {email, "", "told No "},
      {code, "ButtonCancel", "told No "},
      {code, "", "told No "},
      {update, "Cancel", "told"},
      {update, "", "told"},
      {permission, "Okay", "told Ok"},
      {permission, "", "told Ok"},
      {promotion, "Close", "told True"},
      {promotion, "", "told True"},
  };
  for (const auto& [open, button, answer] : cases) {
    SCOPED_TRACE(button + " for " + answer);
    open();
    if (button.empty()) {
      player.Back();
    } else {
      player.Tap(button);
    }
    // The dialog should be gone by now, so this second back key must not produce another answer.
    player.Back();
    EXPECT_EQ(Told(), answer);
    EXPECT_TRUE(IsCanvasClear());
  }
  // The list holds the addresses opened in all the rows together, so a link opened by any other
  // dialog fails here too.
  EXPECT_THAT(Phone::Asked("System.OpenUrl"), testing::Each(ElementsAre("https://promo")));
}

TEST_F(CanvasCommonTest, ShowsParagraphsAndOnlyItsOwnButtons) {
  // The message is cut at each "|" into "One", "", "Two" and "". The empty pieces keep their place
  // as children, which gives four, named by position from "0", so "Two" is child "2". Texts()
  // leaves the empty ones out.
  ShowYesNoDialog(system, paragraph, canvas, "Title", "One||Two|", {}, "Fine");
  EXPECT_THAT(player.Texts(canvas), ElementsAre("Title", "One", "Two", "No", "Fine"));
  Ref<SceneObject> content = player.Find("DialogContent");
  ASSERT_EQ(content->ChildCount(), 4);
  EXPECT_EQ(content->Find("2")->Get<Label>()->text, "Two");
}

TEST_F(CanvasCommonTest, TheUpperDialogCoversTheLowerAndHearsTheBackKeyAlone) {
  // The popup belongs to the game's own UI and lies beneath both dialogs. It must outlast two back
  // keys, one for each dialog above it.
  CreateDefaultPopup({.text = "A popup"});
  AskYesNo("lower");
  Ref<SceneObject> lowerText = player.Find("Viewport");
  ShowRequestPermission(Sdk("RequestPermissionDialog"), canvas, "", "", {Nobody, Teller("upper")});
  EXPECT_FALSE(player.CanTap(lowerText));

  player.Back();
  EXPECT_EQ(Told(), "upper Ok");
  player.Back();
  EXPECT_EQ(Told(), "lower No");
  EXPECT_EQ(UI().GetPopupCount(), 1);
}

TEST_F(CanvasCommonTest, ADialogThatWasClearedAwayNoLongerHearsTheBackKey) {
  AskYesNo("gone");
  // Destroying the children skips the dialog's usual way of closing. If it still held the back
  // key, the popup opened next would not close, or "gone No" would be told.
  canvas->DestroyChildren();
  CreateDefaultPopup({.text = "A popup"});
  RunSeconds(1);
  player.Back();
  EXPECT_EQ(Told(), "");
  EXPECT_EQ(UI().GetPopupCount(), 0);
}

TEST_F(CanvasCommonTest, RegisteringNeedsBothBoxesAndAnAddress) {
  ShowRegisterEmailDialog(Sdk("RegisterEmailDialog"), system, paragraph, canvas, {Nobody, Teller("told")});
  player.Type("InputField", "ada@mail");
  player.Tap("AgreeToggle");
  // One box is not enough to enable the button. The address plays no part in that: with both boxes
  // ticked the button can be tapped, and "ada@mail" is refused after the tap.
  EXPECT_FALSE(IsEnabled("ButtonSubscribe"));
  player.Tap("AgeToggle");
  player.Tap("ButtonSubscribe");
  EXPECT_TRUE(player.Sees("not a valid email address"));

  player.Back();
  player.Type("InputField", ".org");
  player.Tap("ButtonSubscribe");
  EXPECT_EQ(Told(), "told Yes ada@mail.org");
}

TEST_F(CanvasCommonTest, ATransferCodeIsReportedAFrameLater) {
  ShowLinkTransferCoderDialog(Sdk("LinkTransferCodeDialog"), canvas, {Nobody, Teller("told")});
  player.Type("InputField", "X1");
  player.Tap("ButtonLink");
  // The callback must not run within the tap itself. Code that reads the result has to let a frame
  // pass first.
  EXPECT_EQ(Told(), "");
  RunFrames();
  EXPECT_EQ(Told(), "told Yes X1");
}

TEST_F(CanvasCommonTest, ARequiredUpdateCannotBeClosed) {
  // With false there is no "Not Now", and the back key is ignored. Going to the update opens the
  // address, but the window stays and its callback is not told, so the player cannot get past it.
  ShowVersionUpWindow(Sdk("VersionUpWindow"), paragraph, canvas, {Nobody, Teller("told")}, false, "News", "market://x");
  player.Back();
  player.Tap("GoToUpdate");
  EXPECT_THAT(Phone::Asked("System.OpenUrl"), ElementsAre(ElementsAre("market://x")));
  EXPECT_TRUE(player.Sees("News"));
  EXPECT_FALSE(player.Sees("Not Now"));
  EXPECT_EQ(Told(), "");
}

TEST_F(CanvasCommonTest, TheServiceCheckStaysUntilItsOpenerClosesItAndLeavesTheBackKeyAlone) {
  AskYesNo("below");
  auto dialog =
      ShowServiceCheckDialog(Sdk("ServiceCheckDialog"), canvas, "Closed", "2 to 6", {Nobody, Teller("retry")});
  // Retrying tells the opener but leaves the dialog up. It goes when the opener passes back the
  // handle it was given.
  player.Tap("ServerCheckWinButtonRetry");
  EXPECT_TRUE(player.Sees("2 to 6"));
  CloseServiceCheckDialog(dialog);
  player.Back();
  // Closing by the handle tells nothing, so "retry" is followed directly by the answer of the
  // dialog below, which the back key reaches again.
  EXPECT_EQ(Told(), "retry; below No");
  EXPECT_TRUE(IsCanvasClear());
}

TEST_F(CanvasCommonTest, ASquareScreenIsPortraitAndTheDisplaySizeIsReadOnce) {
  // Stores the fixture's 1600 by 900 before the screen changes. The width read at the end is that
  // 1600 and not the new 1080.
  SaveDisplaySize();
  ResizeScreen({1080, 1080});
  ResetCanvasReferenceSize(canvas);
  // An absent canvas must be accepted without a failure.
  ResetCanvasReferenceSize({});
  EXPECT_EQ(canvas->Get<Canvas>()->referenceSize, Vec2(1600, 2560));
  EXPECT_EQ(GetDisplayWidth(), 1600);
}

TEST_F(CanvasCommonTest, TheSplashCallsBackWhileItStillStandsAndLiesBeneathDialogs) {
  bool stood = false;
  // Looks for the splash from inside its own callback, which shows whether the callback runs
  // before the object is removed.
  auto closed = [&] { stood = bool(player.Find("VastelSplash")); };
  VastelSplash::ShowVastelSplash(VastelSplash::Orientations::Landscape, {Nobody, closed});
  EXPECT_FLOAT_EQ(player.Find<Canvas>("VastelSplash")->Size().y, 1000);
  AskYesNo("quit");
  EXPECT_TRUE(player.CanTap("DialogNo"));

  // Together the two runs last 2.6 seconds, so the callback has to come after 2.4 and before 2.6,
  // and the splash has to be gone by the end.
  RunSeconds(2.4f);
  EXPECT_FALSE(stood);
  RunSeconds(0.2f);
  EXPECT_TRUE(stood);
  EXPECT_FALSE(player.Find("VastelSplash"));
}

TEST_F(CanvasCommonTest, FindObjectFallsBackOnTheFirstChild) {
  Ref<SceneObject> root = Make(Template::Parse("<object><object name='a'/><object name='b'/></object>"));
  EXPECT_EQ(FindObject(root, "b")->name, "b");
  EXPECT_EQ(FindObject(root, "c")->name, "a");
  // The search covers what lies below the object and not the object itself. Child 0 is named "a"
  // but has no children, so there is neither a match nor a first child to fall back on.
  EXPECT_FALSE(FindObject(root->Child(0), "a"));
}

TEST_F(CanvasCommonTest, ProgressStartsEmpty) {
  auto progress = Make<Progress>(Template::Parse("<sprite is='Progress'/>"));
  RunFrames();
  EXPECT_EQ(progress->object->Get<Sprite>()->amount, 0);
  progress->SetValue(25);
  EXPECT_EQ(progress->Value(), 25);
}

}  // namespace
