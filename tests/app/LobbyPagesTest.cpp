/*
 * Drives the lobby through page changes, popups and the back key, and checks at chosen moments
 * what can be seen, touched and heard. Most tests ask for a page, let a fraction of a second pass
 * to look into the middle of a fade, and then settle before the next request. Bare panels stand in
 * for four of the page layouts there, and they must be in place before the lobby opens those
 * pages. The tests about painting use a real window instead, which their suite shares, and hold
 * back or await pictures to see what the lobby waits for.
 */
#include <latch>
#include <list>
#include <optional>

#include "app/common/Emblems.h"
#include "app/global/Global.h"
#include "app/scenes/ControllerManager.h"
#include "app/scenes/ScreenFadeManager.h"
#include "engine/base/Format.h"
#include "engine/device/Window.h"
#include "engine/paint/Picture.h"
#include "engine/render/Renderer.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Texture.h"
#include "model/team/UserTeamData.h"
#include "tests/support/LobbyTest.h"
#include "ui/cards/CardUI.h"
#include "ui/inventory/MailBoxListPop.h"
#include "ui/lobby/BasicTopUI.h"
#include "ui/lobby/LobbyBaseUI.h"

namespace {

class LobbyPagesTest : public LobbyTest {
 protected:
  using Page = LobbyController::Page;

  // Empty pages, in front of any real ones.
  LobbyPagesTest() {
    for (const char* page :
         {"shop/Shop", "scrapbook/MemoryStageLobby", "scrapbook/MemoryStageInfo", "founding/TeamSetting"}) {
      pages.emplace_back(Format("UI/Prefabs/{0}.xml", page), "<LobbyBaseUI is='panel'/>");
    }
    Settle();
  }

  void GoTo(Page page) {
    Lobby().ChangePage(page);
    Settle();
  }

  void EnterAnew() {
    // This reference turns empty when the old lobby is destroyed, which is how the wait below
    // notices it. The new lobby is asked for its flag only after that, so the old one's flag
    // cannot end the wait.
    const Ref<LobbyController> before = LobbyController::Instance();
    ControllerManager::Instance()->ChangeState(GameState::Lobby, true);
    ASSERT_TRUE(RunUntil([&] { return !before && Lobby().fadeInCallbackFlag; }));
    Settle();
  }

  // A list builds each element in place and never moves it. The layouts stay replaced until the
  // fixture is gone.
  std::list<Assets::Temporary> pages;
};

// With a window, whose drawing needs pictures.
class LobbyCurtainTest : public LobbyTest {
 protected:
  // One window serves the whole suite and is closed when its last test is done, while the renderer
  // is started for each test.
  static void SetUpTestSuite() { window.emplace(Window::Options{"Test", {160, 90}, true}); }
  static void TearDownTestSuite() { window.reset(); }

  LobbyCurtainTest() {
    window->Poll();
    Renderer::Start();
  }

  static inline std::optional<Window> window;
};

TEST_F(LobbyCurtainTest, ThePageIsSeenFromTheTitleOnceItIsPainted) {
  constexpr float LongFrame = 0.1f;  // Because it is drawn.
  // Holds the painting back until the test lets it go, so the picture is surely unfinished for as
  // long as the curtain is watched.
  std::latch mayBePainted(1);
  const Ref<Picture> park = Picture::Painted(
      "Park", 800, 450, [&]() -> Picture::Work { return [&] { return mayBePainted.wait(), Image::Blank(800, 450); }; });
  // The change to the lobby must look like one from the title, although the fixture has already
  // opened a lobby.
  ControllerManager::Instance()->currentState = GameState::Title;
  const Ref<LobbyController> before = LobbyController::Instance();
  ControllerManager::Instance()->ChangeState(GameState::Lobby);
  while (before) app.Frame(Clock::Span(LongFrame));
  // Added once the old lobby is gone, so that the unpainted picture belongs to the screen that the
  // curtain hides.
  Make<Texture>(Template::Parse("<texture size='1600 900'/>"), UI().defaultTrans)->picture = park;

  const Ref<ScreenFadeManager> fade = ScreenFadeManager::Instance();
  // Three seconds pass and the curtain is still fully opaque, because a picture in view is not
  // ready.
  for (float passed = 0; passed < 3; passed += LongFrame) app.Frame(Clock::Span(LongFrame));
  EXPECT_EQ(fade->fadeImage->color.a, 1);
  // The latch comes first: the picture's pixels cannot be had while its work still waits.
  mayBePainted.count_down();
  park->Pixels();
  for (float passed = 0; passed < 4; passed += LongFrame) app.Frame(Clock::Span(LongFrame));
  EXPECT_TRUE(fade->IsFadeEnd());
}

TEST_F(LobbyCurtainTest, APlayersCardsArePaintedBeforeAnyIsShown) {
  // The page is an empty panel and shows no card, so the pictures awaited below are not painted
  // because something on it needs them.
  const Assets::Temporary page("UI/Prefabs/shop/Shop.xml", "<LobbyBaseUI is='panel'/>");
  const std::vector<Ref<UserPlayerData>> cards = User().team->AllPlayers();
  for (const Ref<UserPlayerData>& card : cards) card->playerTexture = cards[0]->playerTexture;  // For the sake of time.
  User().HomeBasicStadiumID = 0;
  Lobby().ChangePage(LobbyController::Page::Shop);
  for (const std::string& name : CardUI::PicturesOf(*cards[0])) {
    const Ref<Picture> picture = Picture::Named(name);
    ASSERT_TRUE(RunUntil([&] { return picture->IsPainted(); })) << name;
  }
}

TEST_F(LobbyPagesTest, TheTeamsBallparkLiesBehindThePages) {
  // The ballpark changes from 2 to 3 along with a page and then stays 3 over another change.
  for (const auto& [page, stadium] : {std::pair{Page::GameMode, 2}, {Page::Shop, 3}, {Page::Home, 3}}) {
    User().HomeBasicStadiumID = stadium;
    Lobby().ChangePage(page);
    // At this moment the new page exists but is still fading in, while the ballpark is already
    // opaque: it takes no part in the fade.
    RunSeconds(0.25f);
    const Ref<Texture> park = player.Find<Texture>("HomePark");
    EXPECT_EQ(park->picture, Common::GetHomeStadiumImage());
    EXPECT_EQ(Widget::AlphaAt(*park->object), 1);
    EXPECT_LT(park->object->Get<Panel>()->sortingOrder, Lobby().PageOf(page)->object->Get<Panel>()->sortingOrder);
    Settle();
  }
}

TEST_F(LobbyPagesTest, PagesAndBarsFadeTogetherAndTakeNoTouchesMeanwhile) {
  const Ref<SceneObject> home = Lobby().PageOf(Page::Home)->object, bar = Lobby().topUI->object;
  Lobby().ChangePage(Page::GameMode);
  // The looks are at 0.1, 0.3 and 0.5 seconds: the old page half gone, the new one half there, and
  // all done. The tolerance leaves room for the steps in which the frames advance.
  RunSeconds(0.1f);
  EXPECT_NEAR(Widget::AlphaAt(*bar), 0.5f, 0.11f);
  EXPECT_FALSE(player.CanTap("btn_Mail"));
  // The new page is not made until the old one has faded out.
  EXPECT_FALSE(Lobby().PageOf(Page::GameMode));

  RunSeconds(0.2f);
  EXPECT_NEAR(Widget::AlphaAt(*Lobby().PageOf(Page::GameMode)->object), 0.5f, 0.11f);
  EXPECT_FALSE(home->IsShown());
  EXPECT_FALSE(player.CanTap("btn_Home"));

  RunSeconds(0.2f);
  EXPECT_EQ(Widget::AlphaAt(*bar), 1);
  player.Tap("btn_Home");
  Settle();
  EXPECT_TRUE(home->IsShown());
}

TEST_F(LobbyPagesTest, APageBelowAPopupDoesNotFlareUpWhenBothAreLeft) {
  const Ref<SceneObject> home = Lobby().PageOf(Page::Home)->object, box = CreateDefaultPopup({})->object;
  RunFrames(2);
  Lobby().ChangePage(Page::GameMode);
  box->Destroy();
  RunFrames();
  // Removing the popup must not bring the page beneath it back to full strength while that page is
  // being left.
  EXPECT_EQ(Widget::AlphaAt(*home), 0);
  Settle();
  EXPECT_EQ(Widget::AlphaAt(*Lobby().PageOf(Page::GameMode)->object), 1);
}

TEST_F(LobbyPagesTest, TheLastWishDuringAChangeWins) {
  // The two moments lie in different halves of the change: at 0.1 the next page does not exist
  // yet, at 0.3 it is fading in. In both, a step back and a new request follow, and the request
  // must win.
  for (float after : {0.1f, 0.3f}) {
    Lobby().ChangePage(Page::GameMode);
    RunSeconds(after);
    player.Back();
    Lobby().ChangePage(Page::Shop);
    RunSeconds(1);
    EXPECT_EQ(Lobby().currentPage, Page::Shop) << after;
    EXPECT_TRUE(player.CanTap("btn_Home")) << after;
    GoTo(Page::Home);
  }
  EXPECT_FALSE(Lobby().PageOf(Page::GameMode)->object->IsShown());
}

TEST_F(LobbyPagesTest, TheBackKeyClimbsHomeAndThenOffersToQuit) {
  GoTo(Page::PieceOfMemoryChapter);
  EXPECT_TRUE(RunUntil([&] { return std::ranges::count(heard, "KX_BGM_10") == 1; }, 2));
  for (Page above : {Page::PieceOfMemory, Page::GameMode, Page::Home}) {
    player.Back();
    Settle();
    EXPECT_EQ(Lobby().currentPage, above);
  }
  EXPECT_TRUE(RunUntil([&] { return heard.back() == "KX_BGM_01"; }, 2));
  // Still one: climbing from the chapter to the page above did not start the same music again.
  EXPECT_EQ(std::ranges::count(heard, "KX_BGM_10"), 1);

  // With no page left above, the key asks a question. No has to leave the app running and able to
  // ask again.
  player.Back();
  Settle();
  player.TapText("No");
  EXPECT_FALSE(app.quitRequested);
  player.Back();
  Settle();
  player.TapText("Yes");
  EXPECT_TRUE(app.quitRequested);
}

TEST_F(LobbyPagesTest, AVisitBeginsOnThePageAndWithThePopupsThatWereAskedFor) {
  const Ref<Global> global = Global::Instance();
  global->lobbyDataLoad = false;
  global->nextPopups.push_back({"UI/Prefabs/inventory/MailBoxPopupUI"});
  *LobbyController::startingPage = Page::TeamSetting;
  // Stopped time, as a paused screen might leave it, has to be set going by the entry itself.
  app.clock.timeScale = 0;
  EnterAnew();
  EXPECT_EQ(app.clock.timeScale, 1);
  // The wish is used up by the visit, so it cannot decide where the next one starts.
  EXPECT_EQ(*LobbyController::startingPage, Page::None);
  EXPECT_TRUE(UI().GetPopupComponent<MailBoxListPop>());

  // One press is enough for the mail box. The other must neither leave this page nor bring up a
  // popup.
  for (int press = 0; press < 2; ++press) {
    player.Back();
    Settle();
  }
  EXPECT_EQ(Lobby().currentPage, Page::TeamSetting);
  EXPECT_EQ(UI().GetPopupCount(), 0);
  EXPECT_FALSE(global->lobbyDataLoad);

  // The flag stays false on the page that was asked for and becomes true once home is reached. The
  // mail box does not open a second time there.
  GoTo(Page::Home);
  EXPECT_FALSE(UI().GetPopupComponent<MailBoxListPop>());
  EXPECT_TRUE(global->lobbyDataLoad);
}

}  // namespace
