/*
 * Popups, their dark covers, message boxes, toasts and notices are driven here through a simulated
 * player, and the outcome is read from what is on screen. Callbacks append to one shared list of
 * notes, so a test can check both which of them ran and in what order. Most tests open screens,
 * let frames or seconds pass, then tap or press back. Time matters between these steps, because
 * covers ignore early taps and some changes show only frames later.
 */
#include "app/global/PhoneDialogs.h"
#include "app/scenes/ControllerManager.h"
#include "core/ui/AlertUI.h"
#include "core/ui/DefaultPopupUI.h"
#include "core/ui/PopupBase.h"
#include "core/ui/UINotice.h"
#include "engine/base/Format.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Flaw.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/ScrollView.h"
#include "net/ThreadSafeDispatcher.h"
#include "tests/support/ClientTest.h"

namespace {

// Uses the back key once, as a screen with an inner page would.
class TwoPagePopup : public Screen {
  // The exchange returns true on the first press and false from then on, so the first press is
  // used up here and a second one closes the popup.
  bool OnBackKey() override { return std::exchange(onInnerPage, false); }

  bool onInnerPage = true;
};

KNOWN_TO_LAYOUTS(TwoPagePopup)

class PopupTest : public ClientTest {
 protected:
  Action<> Note(std::string what) {
    return {Nobody, [this, what] { notes.push_back(what); }};
  }
  // Each callback notes the box's name, so tapping Yes on the default box leaves "box yes" and
  // then "box gone".
  Ref<SceneObject> Box(std::string name = "box") {
    return CreateDefaultPopup({.text = name,
                               .buttons = ButtonType::YesNo,
                               .ok = Note(name + " yes"),
                               .cancel = Note(name + " no"),
                               .closed = Note(name + " gone")})
        ->object;
  }
  // The layout file is a local, so every call can put a different layout under the same path. The
  // leading :: is needed to reach the free function, which this method hides.
  Ref<SceneObject> Open(std::string_view layout, UIPanelName layer = UIPanelName::Popup) {
    Assets::Temporary file("UI/Prefabs/Trial.xml", layout);
    return ::Open({.path = "UI/Prefabs/Trial", .layer = layer});
  }
  void TapBesideTheBox() { player.TapAt({20, 20}); }

  std::vector<std::string> notes;
};

TEST_F(PopupTest, WhatTheBackKeyAndTheCoverDoDependsOnTheKindAndTheScene) {
  using enum BackKeyAction;
  struct Outcome {
    bool acts, closes;
  };
  // The pairs for lobby and match say what the back key does, and the last column whether a tap on
  // the cover closes the box. OnlyBackDestroy, for instance, ignores the key in the lobby, acts
  // and closes in a match, and ignores the cover.
  const struct {
    BackKeyAction kind;
    Outcome lobby, match;
    bool coverCloses;
  } cases[] = {
      {Destory, {false, true}, {true, true}, true},           {Callback, {true, false}, {true, true}, false},
      {OnlyBackDestroy, {false, false}, {true, true}, false}, {OnlyClickDestroy, {false, false}, {false, false}, true},
      {None, {false, false}, {false, false}, false},
  };
  for (const auto& one : cases) {
    auto check = [&](GameState state, bool byKey, Outcome expected) {
      SCOPED_TRACE(Format("{0} in {1}, by key: {2}", one.kind, state, byKey));
      ControllerManager::Instance()->currentState = state;
      Ref<SceneObject> box = Box();
      box->Get<PopupBase>()->SetBackKeyAction(one.kind, Note("action"));
      // A cover ignores taps that come too early, so the box must have stood for a moment before
      // the tap beside it can count.
      RunSeconds(0.4f);
      notes.clear();
      if (byKey) {
        player.Back();
      } else {
        TapBesideTheBox();
      }
      // The reference turns false once its object is destroyed, so an empty one means that the box
      // has closed.
      EXPECT_EQ(!box, expected.closes);
      // The expected bool compares as 0 or 1, so a callback that ran twice would fail as well.
      EXPECT_EQ(std::ranges::count(notes, "action"), expected.acts);
      EXPECT_EQ(std::ranges::count(notes, "box gone"), expected.closes);
      // Kinds such as None leave their box open, and it would otherwise lie under the box of the
      // next case.
      UI().ClearPopup();
    };
    check(GameState::Lobby, true, one.lobby);
    check(GameState::InGame, true, one.match);
    // A tap on the cover never runs the action, even for the kinds where it closes the box.
    check(GameState::Lobby, false, {false, one.coverCloses});
  }
}

// Five presses meet five receivers in turn: the pushed listener, a bare object on the dialog
// canvas, the inner page of the upper popup, that popup itself, and the lower box. None of the
// presses reaches two of them.
TEST_F(PopupTest, EachPressOfTheBackKeyGoesToTheTopAlone) {
  Box("lower");
  Ref<SceneObject> upper = Open("<TwoPagePopup/>");
  Ref<Vastel::ThreadSafeDispatcher> dispatcher = Vastel::ThreadSafeDispatcher::Instance();
  dispatcher->PushSystemBackKeyListener(Note("dialog"));
  player.Back();
  dispatcher->PopSystemBackKeyListener();

  // An object on this canvas swallows the key even though nothing listens for it, so neither popup
  // may react to this press.
  Ref<SceneObject> dialog = SceneObject::Make("dialog without a listener", PhoneDialogs::Current().canvas);
  player.Back();
  dialog->DestroyNow();

  player.Back();
  EXPECT_TRUE(upper) << "its screen used the key";
  player.Back();
  EXPECT_FALSE(upper);
  EXPECT_THAT(notes, ElementsAre("dialog"));
  player.Back();
  EXPECT_THAT(notes, ElementsAre("dialog", "lower gone"));
}

// In a match the press is lost altogether: the hidden popup on top ignores it, and it isn't passed
// on to the visible one below. In the lobby the same press closes the hidden popup.
TEST_F(PopupTest, InAMatchAHiddenPopupDoesNotHearTheBackKey) {
  Box("lower");
  Ref<SceneObject> upper = Box("upper");
  RunFrames();
  upper->Hide();
  ControllerManager::Instance()->currentState = GameState::InGame;
  player.Back();
  EXPECT_THAT(notes, IsEmpty());

  ControllerManager::Instance()->currentState = GameState::Lobby;
  player.Back();
  EXPECT_THAT(notes, ElementsAre("upper gone"));
}

TEST_F(PopupTest, ALayoutSaysWhatTheBackKeyDoesUnlessItsOpenerSaysOtherwise) {
  Assets::Temporary file("UI/Prefabs/Trial.xml", "<PopupBase back='None'/>");
  Ref<SceneObject> stubborn = ::Open({.path = "UI/Prefabs/Trial"});
  ::Open({.path = "UI/Prefabs/Trial", .back = BackKeyAction::Destory, .closed = Note("closed")});
  RunFrames();
  player.Back();
  player.Back();
  EXPECT_THAT(notes, ElementsAre("closed"));
  EXPECT_TRUE(stubborn);
}

TEST_F(PopupTest, WhatIsMadeOrMovedIntoAPopupLiesInItsHundredUntilItLeaves) {
  Ref<SceneObject> page = Open("<panel><panel name='Lent' depth='2'/></panel>", UIPanelName::Default);
  Box();
  Ref<SceneObject> popup = Open("<panel/>");
  RunSeconds(1);

  // The box holds the hundred from 2000 and this popup the one from 2100. Depths count from the
  // popup and not from the parent row, so the particles get 2100 + 7 and not 2105 + 7.
  Ref<SceneObject> row = Make(Template::Parse("<panel depth='5'><particles sortingOrder='7'/></panel>"), popup);
  EXPECT_EQ(row->Get<Panel>()->sortingOrder, 2105);
  EXPECT_EQ(row->Child(0)->Get<Drawable>()->sortingOrder, 2107);

  Ref<Panel> lent = page->Find("Lent")->Get<Panel>();
  lent->object->SetParent(row);
  EXPECT_EQ(lent->sortingOrder, 2102);
  // Back on the page, the panel has its own depth of 2 again, so the popup's hundred must not
  // stick to what was only lent to it.
  lent->object->SetParent(page);
  EXPECT_EQ(lent->sortingOrder, 2);
}

TEST_F(PopupTest, AScreensRootIsUnscaled) {
  for (UIPanelName layer : MembersOf<UIPanelName>()) EXPECT_EQ(Open("<panel scale='2'/>", layer)->scale, Vec3::One);
}

TEST_F(PopupTest, TheCoverShieldsWhatIsBelowAndIgnoresAnEarlyTap) {
  Ref<SceneObject> lower = Box("lower");
  // Moved aside, the lower box has a Cancel button that the upper box doesn't hide, so a tap there
  // meets the upper cover. The box now reaches past the screen's edge, which has to be excused.
  lower->position.x = -600;
  Flaws::Excuse(lower, Flaw::OffScreen);
  Ref<SceneObject> upper = Box("upper");
  RunSeconds(0.2f);
  // Both taps fall on the upper cover after 0.2 seconds, too early to close anything. The later
  // tap on the upper box's own text doesn't count as one beside it.
  TapBesideTheBox();
  player.TapOver(lower->FindBelow("CancelBtn"));
  RunSeconds(1);
  player.TapOver(upper->FindBelow("explain"));
  EXPECT_THAT(notes, IsEmpty());

  // The same spot as before now closes the upper box, and still "lower no" isn't noted: the cover
  // takes the tap instead of passing it on.
  player.TapOver(lower->FindBelow("CancelBtn"));
  EXPECT_THAT(notes, ElementsAre("upper gone"));
  player.Tap("CancelBtn");
  EXPECT_THAT(notes, ElementsAre("upper gone", "lower no", "lower gone"));
}

TEST_F(PopupTest, ACoverNeverOutlastsItsPopupOrComesToLieOverIt) {
  Ref<SceneObject> first = Box(), second = Box(), hidden = Box();
  RunFrames(2);
  Ref<SceneObject> firstCover = first->Get<PopupBase>()->popupBack;
  first->Destroy();
  hidden->Hide();
  RunFrames();
  // Depths are dealt out anew while one popup has just gone and another is hidden. The cover of
  // neither may end up over the second box, whose button has to stay within reach.
  UI().SetPanelDepth(UIPanelName::Popup);
  EXPECT_FALSE(firstCover);
  EXPECT_TRUE(player.CanTap(second->FindBelow("OKBtn")));
}

TEST_F(PopupTest, WhatLiesBelowIsBrightAgainAtOnceUnlessSomethingElseIsAwaited) {
  const Ref<SceneObject> page = Open("<panel><button size='80' click='Nothing'/></panel>", UIPanelName::Default);
  Flaws::Excuse(page, Flaw::Unbound);
  // Tells whether the screen is still dark two frames after the given box was destroyed.
  const auto isDarkAfter = [this](const Ref<SceneObject>& box) {
    RunFrames(2);
    box->Destroy();
    RunFrames(2);
    return player.Find("lastCover")->IsShown();
  };
  EXPECT_FALSE(isDarkAfter(Box()));

  bool isAwaited = true;
  // The condition is asked again later and captures a local by reference, so changing the variable
  // below is enough to end the darkness.
  UI().StayDarkWhile([&] { return isAwaited; });
  EXPECT_TRUE(isDarkAfter(Box()));
  // The cover that stays behind only darkens: the button on the page below can be tapped through
  // it.
  EXPECT_TRUE(player.CanTap(page->Child(0)));
  const Ref<SceneObject> next = Box();
  EXPECT_FALSE(player.Find("lastCover")->IsShown()) << "it has a cover of its own";
  EXPECT_TRUE(isDarkAfter(next));
  isAwaited = false;
  RunFrames();
  EXPECT_TRUE(player.Find("lastCover")->IsShown()) << "what closes in this frame is still drawn";
  RunFrames();
  EXPECT_FALSE(player.Find("lastCover")->IsShown());
  EXPECT_FALSE(isDarkAfter(Box()));
}

// The sorting order is 2000 plus 100 for each popup below plus the layout's own depth, so the
// second popup's panels get 2000 + 100 + 3 and 2000 + 100 + 12. Hidden panels are counted in too.
TEST_F(PopupTest, APopupsPlaceOnTheStackGivesItsHundredAndItsDistance) {
  constexpr char Layout[] = "<panel depth='3'><panel name='Inner' depth='12' hidden='true'/></panel>";
  auto depths = [](const Ref<SceneObject>& popup) {
    return std::pair(popup->Get<Panel>()->sortingOrder, popup->Find("Inner")->Get<Panel>()->sortingOrder);
  };
  Ref<SceneObject> first = Open(Layout), second = Open(Layout);
  EXPECT_EQ(depths(first), std::pair(2003, 2012));
  EXPECT_EQ(depths(second), std::pair(2103, 2112));

  first->DestroyNow();
  Ref<SceneObject> third = Open(Layout);
  // With the first one gone, the second moves down a place and its panels lose a hundred, which
  // frees 2100 for the third.
  EXPECT_EQ(depths(second), std::pair(2003, 2012));
  EXPECT_EQ(depths(third), std::pair(2103, 2112));
  EXPECT_EQ(second->position.z, -400);
  EXPECT_EQ(third->position.z, -400);

  // A failed opening must leave the stack as it was, with the third popup still on top.
  EXPECT_THROW(::Open({.path = "UI/Prefabs/NoSuchThing"}), Failure);
  EXPECT_EQ(UI().GetCurrentPopup(), third);
}

TEST_F(PopupTest, ALayoutWithoutAPanelLiesOverItsCoverAndItsCloseButtonsSound) {
  Ref<SceneObject> popup = Open("<TwoPagePopup><button name='X' style='CloseButton'/></TwoPagePopup>");
  player.Tap("X");
  EXPECT_FALSE(popup);

  popup = Open(R"(<object><object name="Sheet" is="DialogBackUI">
                    <CloseButtonUI name="X" destroys="Sheet"><sprite size="80"/></CloseButtonUI></object></object>)");
  RunFrames();
  // One layout makes two entries, since the sheet inside it counts as a popup of its own. Its
  // close button takes away only the sheet and leaves the popup around it open.
  EXPECT_EQ(UI().GetPopupCount(), 2);
  player.Tap("X");
  EXPECT_EQ(UI().GetPopupCount(), 1);
  EXPECT_EQ(UI().GetCurrentPopup(), popup);
  EXPECT_THAT(heard, ElementsAre("UI_Common_ButtonAll", "UI_Common_ButtonAll"));
}

TEST_F(PopupTest, AMessageBoxHasTheButtonsOfItsType) {
  Box("Quit?");
  EXPECT_THAT(player.Texts(), testing::UnorderedElementsAre("Notice", "Quit?", "Yes", "No"));
  UI().ClearPopup();
  RunFrames();
  notes.clear();

  // No button type is given, so there is a single OK button, and it stands in the middle. Because
  // the box isn't destroyed by a tap, the second tap runs the callback again.
  Ref<SceneObject> box = CreateDefaultPopup({.title = "Mail", .text = "Sent", .ok = Note("ok")})->object;
  box->Get<DefaultPopupUI>()->SetNotDestroy();
  EXPECT_THAT(player.Texts(), testing::UnorderedElementsAre("Mail", "Sent", "OK"));
  EXPECT_EQ(box->FindBelow("OKBtn")->position.x, 0);
  player.Tap("OKBtn");
  player.Tap("OKBtn");
  EXPECT_THAT(notes, ElementsAre("ok", "ok"));
  EXPECT_TRUE(box);
}

TEST_F(PopupTest, AMessageBoxWorksAndSoundsBeforeThePacksHaveArrived) {
  // Without any bundles, the box and its sounds can't depend on the downloaded packs.
  ResourceManager::Instance()->aabBundles = {};
  Box();
  player.TapText("Yes");
  EXPECT_THAT(notes, ElementsAre("box yes", "box gone"));
  EXPECT_THAT(heard, ElementsAre("UI_Common_DefaultPopup", "UI_Common_ButtonAll"));
}

TEST_F(PopupTest, ANewToastStartsItsTimeAnewAndSwallowsTouchesOnlyIfAsked) {
  Box();
  UI().ShowAlert("First", 2, true);
  RunSeconds(1);
  EXPECT_FALSE(player.CanTap("OKBtn"));
  UI().ShowAlert("Second", 2);
  // This is 2.9 seconds after the first toast, whose two seconds would be over, but only 1.9 after
  // the second. The next 0.2 seconds take it past its own end.
  RunSeconds(1.9f);
  EXPECT_TRUE(player.Sees("Second"));
  EXPECT_TRUE(player.CanTap("OKBtn"));
  RunSeconds(0.2f);
  EXPECT_FALSE(player.Sees("Second"));

  // Given no duration, a toast stays. Clearing the popups doesn't touch it, whereas clearing the
  // whole UI does.
  UI().ShowAlert("Stays");
  UI().ClearPopup();
  RunSeconds(10);
  EXPECT_TRUE(player.Sees("Stays"));
  UI().Clear();
  EXPECT_FALSE(player.Sees("Stays"));
}

TEST_F(PopupTest, AToastThatStopsTheGameLetsItGoOnHoweverItEnds) {
  for (bool cutShort : {false, true}) {
    auto toast = ::Open<AlertUI>();
    toast->ViewTimeStop("Two outs to go", 2, true);
    // The back key must not end the toast, or the game would already be running again a second
    // later.
    player.Back();
    RunSeconds(1);
    EXPECT_EQ(app.clock.timeScale, 0);
    if (cutShort) {
      UI().Clear();
    } else {
      // The toast's two seconds have to pass although the clock's time scale is 0, otherwise it
      // would never let the game go on.
      RunSeconds(1.1f);
    }
    EXPECT_FALSE(toast);
    EXPECT_EQ(app.clock.timeScale, 1);
  }
}

TEST_F(PopupTest, ANoticeShowsOnceUntilItIsClosedOrItsTimeIsUp) {
  auto announce = [&](int seq, Zez::BannerType type, int seconds) {
    auto notice = New<ZezGame::AliveRes>();
    notice->Seq = seq;
    notice->Type = type;
    notice->Title = Format("Notice {0}", seq);
    notice->RemainedTime = TimeSpan::FromSeconds(seconds);
    UI().uINotice->SetNotice(notice);
    RunFrames();
    return player.Sees(Format("Notice {0}", seq));
  };
  // Number 0 isn't shown even with time left, nor is a notice whose time is up. The latter isn't
  // remembered as seen, so number 1 still appears when it comes with 60 seconds.
  EXPECT_FALSE(announce(0, Zez::BannerType::Normal, 60));
  EXPECT_FALSE(announce(1, Zez::BannerType::Normal, 0));
  EXPECT_TRUE(announce(1, Zez::BannerType::Normal, 60));
  player.Tap("btn_Close");
  EXPECT_FALSE(announce(1, Zez::BannerType::Normal, 30));

  // An urgent notice can't be closed by hand and goes when its three seconds are over. The normal
  // one after it must get its close button back.
  EXPECT_TRUE(announce(2, Zez::BannerType::Urgent, 3));
  EXPECT_FALSE(player.CanTap("btn_Close"));
  RunSeconds(3.1f);
  EXPECT_THAT(player.Texts(), IsEmpty());
  EXPECT_TRUE(announce(3, Zez::BannerType::Normal, 60));
  EXPECT_TRUE(player.CanTap("btn_Close"));
}

TEST_F(PopupTest, AutoScrollCentresAnItemUnlessItIsNearAnEnd) {
  Ref<SceneObject> page = Open(R"(<object><scroll name="View" clip="500 100" moves="Horizontal">
                                    <grid name="Grid" cell="100 100"><sprite size="100" repeat="10"/></grid>
                                  </scroll></object>)",
                               UIPanelName::Default);
  Ref<Grid> grid = page->GetBelow<Grid>();
  // The view shows five of the ten items. Item 7 can still be centred, as half of it and the two
  // items after it fill the 250 to the right. Item 9 stops at 200, against the end.
  const std::pair<int, float> placesOfItems[] = {{3, 0}, {9, 200}, {6, 0}, {7, 0}, {0, -202}};
  for (auto [index, place] : placesOfItems) {
    UI().AutoScroll(index, 10, 3, grid, page->GetBelow<ScrollView>());
    RunSeconds(2);
    EXPECT_NEAR(grid->object->Child(index)->WorldPosition().x, place, 2.5f) << index;
  }
}

}  // namespace
