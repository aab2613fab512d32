// Walks between three small scenes of its own, behind the real fades and loading screen.
#include <latch>
#include <optional>
#include <set>

#include "app/scenes/ControllerBase.h"
#include "app/scenes/ControllerManager.h"
#include "app/scenes/LoadingDisconnect.h"
#include "app/scenes/LoadingManager.h"
#include "app/scenes/ScreenFadeManager.h"
#include "app/start/Restarter.h"
#include "core/ui/DefaultPopupUI.h"
#include "engine/device/LocalFiles.h"
#include "engine/device/Store.h"
#include "engine/device/Window.h"
#include "engine/paint/Picture.h"
#include "engine/render/Renderer.h"
#include "engine/scene/Template.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Texture.h"
#include "engine/widgets/Widget.h"
#include "tables/SysMessageTable.h"
#include "tests/support/ClientTest.h"

namespace {

using testing::FloatNear;
using testing::Pointwise;

// What the scenes and callbacks did, in order, as lines such as "lobby wakes". Story() empties it,
// so each check sees what came since the one before.
PerApp<std::vector<std::string>> story;
// Read when SmallMatch wakes, so a test has to fill it before the match scene loads.
PerApp<std::vector<Action<>>> matchLoadActions;
// If set, this step comes before the one that runs matchLoadActions.
PerApp<Ref<LoadingBase>> firstMatchStep;

// Writes a line for each hook that is called, under the name its object has in the scene. Only
// OnCreate and ControlEnd pass on to the base class; the other hooks do nothing but tell.
class Narrator : public ControllerBase {
 protected:
  void OnCreate() override {
    ControllerBase::OnCreate();
    Tell("wakes");
  }
  void ControlStart() override { Tell("starts"); }
  void FadeInCallback() override { Tell("is seen"); }
  void GoBack() override { Tell("goes back"); }
  void ControlEnd() override {
    Tell("ends");
    ControllerBase::ControlEnd();
  }

  void Tell(std::string what) { story->push_back(object->name + " " + what); }
};

class SmallTitle : public Narrator {
  void OnCreate() override {
    Narrator::OnCreate();
    // After a change the fade waits in the black until this is set. Title and lobby have no
    // loading steps of their own, so they release it on waking, while the match leaves that to its
    // loading.
    ScreenFadeManager::Instance()->stopWaitingForFadeIn = true;
  }
};

class SmallLobby : public SmallTitle {};

class SmallMatch : public Narrator {
  void OnCreate() override {
    Narrator::OnCreate();
    auto step = New<ActionLoading>();
    step->actions = *matchLoadActions;
    // Replaces the whole list, so a step left from an earlier match cannot run again.
    LoadingManager::Instance()->listLoadingBases = {step};
    if (*firstMatchStep) LoadingManager::Instance()->listLoadingBases = {*firstMatchStep, step};
  }
};

// Lets the scene files of the fixture use these classes as tags, as in <SmallTitle name='title'/>.
KNOWN_TO_LAYOUTS(SmallTitle)
KNOWN_TO_LAYOUTS(SmallLobby)
KNOWN_TO_LAYOUTS(SmallMatch)

class SceneFlowTest : public ClientTest {
 protected:
  // The members below are made before this body runs, so the title that loads here is already the
  // small one. Its waking is then cleared from the story.
  SceneFlowTest() {
    Scenes::Current().Load("Title");
    RunFrames();
    story->clear();
  }

  bool LoadingScreenShows() { return player.Find("uILoading")->IsShown(); }
  float Gauge() { return player.Find<ProgressBar>("uiGauge")->Value(); }
  std::vector<std::string> Story() { return std::exchange(*story, {}); }

  // Until nothing moves any more. Tells whether a loading screen was seen.
  bool Settle() {
    bool seen = false;
    EXPECT_TRUE(RunUntil([&] {
      // Looks on each pass, because the loading screen may come and go before everything is at
      // rest.
      seen |= LoadingScreenShows();
      return fade->IsFadeEnd() && !LoadingScreenShows();
    }));
    RunFrames(2);
    return seen;
  }
  bool Enter(GameState state) {
    // Forced, so that the scene that is already current can be entered again.
    scenes->ChangeState(state, true);
    return Settle();
  }
  // Into a match that cannot be played.
  void EnterAndTurnBack() {
    scenes->ChangeState(GameState::InGame, true);
    ASSERT_TRUE(RunUntil([&] { return player.Sees("could not be loaded"); }));
    RunSeconds(0.5f);
    player.Tap("OKBtn");
    Settle();
  }
  // Leaves the client on the loading screen until waitingStep is cleared.
  void StallOnTheWayToAMatch() {
    *matchLoadActions = {{Nobody, [] { LoadingManager::Instance()->waitingStep = true; }}};
    // The action sets waitingStep from within the loading, which then cannot end. Three seconds
    // are enough to fade out, wake the match and get that far.
    scenes->ChangeState(GameState::InGame);
    RunSeconds(3);
    ASSERT_TRUE(loading->IsLoading());
    // Drops the lines so far, so that a test begins its story on the loading screen.
    Story();
  }

  Assets::Temporary title{"Scenes/Title.scene", "<scene><SmallTitle name='title'/></scene>"};
  Assets::Temporary match{"Scenes/InGame.scene", "<scene><SmallMatch name='match'/></scene>"};
  std::optional<Assets::Temporary> lobby{std::in_place, "Scenes/Lobby.scene",
                                         "<scene><SmallLobby name='lobby'/></scene>"};
  Ref<ControllerManager> scenes = ControllerManager::Instance();
  Ref<LoadingManager> loading = LoadingManager::Instance();
  Ref<ScreenFadeManager> fade = ScreenFadeManager::Instance();
};

TEST_F(SceneFlowTest, WalksTitleLobbyMatchAndLobbyAgain) {
  scenes->ChangeState(GameState::Title);
  EXPECT_TRUE(fade->IsFadeEnd()) << "the current scene needs force";

  scenes->ChangeState(GameState::Lobby);
  // The fade to black takes half a second, so after 0.4 the title must still be untouched.
  RunSeconds(0.4f);
  EXPECT_THAT(Story(), IsEmpty()) << "nothing changes before the screen is black";
  EXPECT_FALSE(scenes->IsSceneLoad());
  EXPECT_FALSE(Settle());
  // Without a loading screen the lobby wakes but neither "starts" nor "is seen". Coming back from
  // a match, further down, it does both.
  EXPECT_THAT(Story(), ElementsAre("title ends", "lobby wakes"));
  EXPECT_FALSE(player.Find("title"));

  Ref<SceneObject> box = CreateDefaultPopup({.text = "Play?"})->object;
  EXPECT_TRUE(Enter(GameState::InGame));
  EXPECT_THAT(Story(), ElementsAre("lobby ends", "match wakes", "match starts", "match is seen"));
  // The popup belonged to the lobby and is destroyed with it.
  EXPECT_FALSE(box);

  EXPECT_TRUE(Enter(GameState::Lobby));
  EXPECT_THAT(Story(), ElementsAre("match ends", "lobby wakes", "lobby starts", "lobby is seen"));
  EXPECT_EQ(scenes->currentState, GameState::Lobby);
  EXPECT_EQ(scenes->prevState, GameState::InGame);
}

TEST_F(SceneFlowTest, OnlyTheWayIntoAMatchOrOutOfPlayHasALoadingScreen) {
  using enum GameState;
  // The walk begins at the title, and each entry starts where the one before ended. The target
  // alone does not decide: the lobby has no loading screen when entered from the title, but has
  // one when entered from itself.
  const std::pair<GameState, bool> road[] = {{Title, false}, {InGame, true}, {InGame, true}, {Title, false},
                                             {Lobby, false}, {Lobby, true},  {Title, false}};
  for (auto [next, expected] : road) {
    SCOPED_TRACE(ToText(scenes->currentState) + " to " + ToText(next));
    EXPECT_EQ(Enter(next), expected);
  }
}

TEST_F(SceneFlowTest, AChangedSettingOutlastsACrashOnceTheSceneHasChanged) {
  // Plays the crash. A fresh App gets the files as they are at this moment and reads the value
  // from them, so what the running App has not yet written is missing there.
  const auto saved = [] {
    const auto files = LocalFiles::Current().memory;
    App next;
    App::Enter in(next);
    LocalFiles::Current().memory = files;
    return Store::Current().GetInt("sign");
  };
  Store::Current().SetInt("sign", 1);
  scenes->ChangeState(GameState::Lobby);
  ASSERT_TRUE(RunUntil([&] { return saved() == 1; }));
  // The write has to fall while the screen is fully black.
  EXPECT_EQ(fade->fadeImage->color.a, 1) << "it would be seen to stutter";
  Settle();

  LocalFiles::Current().memory->clear();
  // This is the value the store already holds. It is not written again, the emptied files stay
  // empty, and the next App reads 0.
  Store::Current().SetInt("sign", 1);
  Enter(GameState::Title);
  EXPECT_EQ(saved(), 0) << "nothing has changed";
}

TEST_F(SceneFlowTest, AFadeMovesByTenthsInRealTimeAndStaysBlackUntilReleased) {
  // With game time stopped, the fade can move only by real time.
  app.clock.timeScale = 0;
  std::vector<float> levels;
  fade->stopWaitingForFadeIn = true;  // Too early to count.
  fade->SetFadeOutAndIn({Nobody, [] { story->push_back("black"); }}, {Nobody, [] { story->push_back("clear"); }});
  // Forty frames of 0.05 seconds make two seconds. The level reaches 1 with the tenth reading,
  // about half a second in, and the remaining frames show that it stays black.
  for (int step = 0; step < 40; ++step) {
    if (levels.empty() || levels.back() < 1) levels.push_back(fade->fadeImage->color.a);
    app.Frame(Clock::Span(0.05f));
  }
  EXPECT_THAT(levels, Pointwise(FloatNear(0.001f), {.11f, .21f, .31f, .41f, .51f, .61f, .71f, .81f, .91f, 1.f}));
  EXPECT_THAT(Story(), ElementsAre("black"));
  EXPECT_EQ(fade->fadeImage->color.a, 1);

  fade->stopWaitingForFadeIn = true;
  RunSeconds(0.4f);
  // The way back also takes half a second: not over after 0.4, over after 0.8.
  EXPECT_FALSE(fade->IsFadeEnd());
  RunSeconds(0.4f);
  EXPECT_TRUE(fade->IsFadeEnd());
  EXPECT_THAT(Story(), ElementsAre("clear"));
}

TEST_F(SceneFlowTest, AFadeTakesHalfASecondAtAnyFrameRateAndLeavesNoStepOut) {
  for (const int rate : {24, 30, 45, 60, 75, 144}) {
    SCOPED_TRACE(rate);
    const TimeSpan start = app.clock.realTime;
    std::set<float> levels;
    for (fade->SetFadeOutAndIn({}, {}); !fade->IsFadeEnd(); app.Frame(TimeSpan::FromSeconds(1.0 / rate)))
      levels.insert(std::round(fade->fadeImage->color.a * 100));
    EXPECT_NEAR((app.clock.realTime - start).TotalSeconds(), 1, 2.1 / rate) << "out and in";
    // Ten levels on the way out and ten others on the way in. A step left out at a low rate would
    // make the set smaller.
    EXPECT_EQ(levels.size(), 20u);
  }
}

TEST_F(SceneFlowTest, AFadeGoesOnFromWhereALongFrameHasLeftIt) {
  fade->SetFadeOut(0.5f, true);
  RunSeconds(0.1f);
  app.Frame(Clock::LongestFrame);
  const float level = fade->fadeImage->color.a;
  // The fade begins at 0.11 and gains 0.2 in a tenth of a second, which makes 0.31. The long frame
  // adds a single tenth.
  EXPECT_NEAR(level, 0.41f, 0.001f);
  RunSeconds(0.1f);
  EXPECT_NEAR(fade->fadeImage->color.a, level + 0.2f, 0.001f);
}

TEST_F(SceneFlowTest, ASecondChangeDuringTheFadeReplacesTheFirst) {
  scenes->ChangeState(GameState::InGame);
  RunSeconds(0.3f);
  // The first change is still fading out after 0.3 seconds. The match must not wake at all, and
  // the way to the lobby shows no loading screen.
  EXPECT_FALSE(Enter(GameState::Lobby));
  EXPECT_THAT(Story(), ElementsAre("title ends", "lobby wakes"));
}

TEST_F(SceneFlowTest, NoChangeReplacesOneToTheTitle) {
  Enter(GameState::Lobby);
  // The later change to the match comes before the screen is black, where it would replace any
  // other target. The title is the exception.
  scenes->ReturnToTitle();
  RunSeconds(0.2f);
  scenes->ChangeState(GameState::InGame);
  Settle();
  EXPECT_EQ(scenes->currentState, GameState::Title);
}

TEST_F(SceneFlowTest, EachLoadActionHasAFrameAndAShareOfTheGaugeAndAMatchWithoutOneLeadsToTheTitle) {
  std::vector<float> gauge;
  std::set<int64_t> frames;
  // The same action three times over, each run noting the gauge and the frame it had.
  matchLoadActions->assign(3, {Nobody, [&] {
                                 gauge.push_back(Gauge());
                                 frames.insert(app.clock.frame);
                                 // Fails in the second of three. The third must still have its
                                 // turn, which the three gauge values prove.
                                 if (gauge.size() == 2) Fail("no such stadium");
                               }});
  ExpectError("no such stadium");
  EnterAndTurnBack();
  // The gauge starts at 0.1, and the remaining 0.9 is shared among three actions, 0.3 for each.
  EXPECT_THAT(gauge, Pointwise(FloatNear(0.001f), {0.1f, 0.4f, 0.7f}));
  EXPECT_EQ(frames.size(), 3u);
  EXPECT_EQ(Gauge(), 1);
  EXPECT_THAT(loading->listLoadingBases, IsEmpty());
  EXPECT_THAT(Story(), ElementsAre("title ends", "match wakes", "match ends", "title wakes"));
}

TEST_F(SceneFlowTest, AStepThatFailsIsOverAndTheLoadingGoesOn) {
  struct FailingStep : LoadingBase {
    void Init() override {
      LoadingBase::Init();
      if (failsEarly) Fail("no rule");
    }
    // A step whose Init has failed must not be started. If it were, this would log an error that
    // the test does not expect.
    void Start() override { Fail(failsEarly ? "started without its Init" : "no link"); }

    bool failsEarly = false;
  };
  *matchLoadActions = {{Nobody, [] { story->push_back("next step"); }}};
  for (bool early : {true, false}) {
    // Made anew for each round. The second round can start like the first because EnterAndTurnBack
    // ends at the title.
    const auto step = New<FailingStep>();
    step->failsEarly = early;
    *firstMatchStep = step;
    ExpectError(early ? "no rule" : "no link");
    EnterAndTurnBack();
    EXPECT_THAT(Story(), IsSupersetOf({"next step", "title wakes"}));
  }
}

TEST_F(SceneFlowTest, ALoadingScreenRefusesChangesAndTheBackKeyWhileItWaits) {
  StallOnTheWayToAMatch();
  loading->SetUserWait();
  RunSeconds(1.2f);
  EXPECT_TRUE(player.Sees(TextOf(SysMessageType::Loading_Message_999)));
  // The gauge stands at its starting 10%, because the single action keeps the loading from moving
  // on.
  EXPECT_THAT(player.Texts(), testing::IsSupersetOf({"..", "10%"}));

  // Refused even though it is forced, and the back key is swallowed too. The story holds one "goes
  // back", from the second press after the loading.
  scenes->ChangeState(GameState::Lobby, true);
  player.Back();
  loading->waitingStep = false;
  Settle();
  player.Back();
  EXPECT_THAT(Story(), ElementsAre("match starts", "match is seen", "match goes back"));
}

TEST_F(SceneFlowTest, AnErrorBoxCanBeAnsweredDuringLoadingAndItsWayToTheTitleIsNotLost) {
  StallOnTheWayToAMatch();
  CreateDefaultPopup({.text = "Connection lost", .closed = {scenes, &ControllerManager::ReturnToTitle}});
  RunSeconds(0.3f);
  player.Tap("OKBtn");
  // The wish for the title is made while the loading still waits. It has to be kept until the
  // loading ends, and then the match is left without ever having started.
  loading->waitingStep = false;
  Settle();
  EXPECT_THAT(Story(), ElementsAre("match ends", "title wakes"));
}

TEST_F(SceneFlowTest, AnAbandonedLoadingDoesNotLockTheClient) {
  StallOnTheWayToAMatch();
  // The step is still waiting when the loading is dropped. If the manager went on counting as
  // loading, it would refuse the change below.
  loading->Clear();
  EXPECT_FALSE(Enter(GameState::Title));
  EXPECT_EQ(scenes->currentState, GameState::Title);
}

TEST_F(SceneFlowTest, APopupThatDiesWithItsSceneStartsNoOtherChangeAndLeavesNothingBehind) {
  auto dies = [this] {
    story->push_back("box dies");
    // Called while the lobby is already on its way. Neither this change nor the new popup may
    // survive, so the lobby wakes and no popup or backdrop is left.
    scenes->ChangeState(GameState::InGame);
    CreateDefaultPopup({.text = "Again?"});
  };
  CreateDefaultPopup({.closed = {Nobody, dies}});
  Enter(GameState::Lobby);
  EXPECT_THAT(Story(), ElementsAre("title ends", "box dies", "lobby wakes"));
  EXPECT_EQ(UI().GetPopupCount(), 0);
  EXPECT_FALSE(player.Find("PopupBack"));
}

TEST_F(SceneFlowTest, WhatAPopupLeavesWithItsSceneStaysDarkUntilTheScreenIsBlack) {
  const Ref<SceneObject> cover = player.Find("lastCover");
  const auto box = CreateDefaultPopup({.closed = {Nobody, [&] { scenes->ChangeState(GameState::Lobby); }}});
  RunFrames(2);
  // Destroying the box runs its closed callback, which starts the change to the lobby.
  box->object->Destroy();
  RunFrames();
  // Checked on each frame until full black. If the cover went sooner, the old scene would brighten
  // for a moment before the fade had hidden it.
  for (; fade->fadeImage->color.a < 1; RunFrames()) ASSERT_TRUE(cover->IsShown());
  Settle();
  EXPECT_FALSE(cover->IsShown());
}

TEST_F(SceneFlowTest, AReloadShowsTheLoadingScreenAgainAndSetsTimeGoing) {
  int loads = 0;
  *matchLoadActions = {{Nobody, [&] { ++loads; }}};
  Enter(GameState::InGame);
  Story();
  // The reload has to work while game time stands still, and it must set the scale back to 1 for
  // the new match.
  app.clock.timeScale = 0;
  scenes->ReLoadScene();
  EXPECT_TRUE(Settle());
  EXPECT_THAT(Story(), ElementsAre("match ends", "match wakes", "match starts", "match is seen"));
  EXPECT_EQ(loads, 2);
  EXPECT_EQ(app.clock.timeScale, 1);
}

TEST_F(SceneFlowTest, TheDisconnectSignStartsHiddenAndSlidesInOnceForEachShowing) {
  Assets::Temporary file("UI/Prefabs/Trial.xml", R"(
    <LoadingDisconnect tweenPosition="."><with is="tween-position" from="0 100" to="0 0" seconds="1"/></LoadingDisconnect>)");
  Ref<LoadingDisconnect> sign =
      Make<LoadingDisconnect>(ResourceManager::LoadAtPath<Template>("UI/Prefabs/Trial", false));
  EXPECT_FALSE(sign->object->IsActive());
  for (int showing = 0; showing < 2; ++showing) {
    sign->Disconnect(true);
    RunSeconds(0.5f);
    // Repeated halfway through the slide from 100 to 0 in one second. A slide that began again
    // would be back at 100 instead of near 50.
    sign->Disconnect(true);
    EXPECT_NEAR(sign->object->position.y, 50, 5);
    // Hiding the sign makes the next showing slide from the start, so the second round finds it at
    // 50 again.
    sign->Disconnect(false);
  }
}

// With a window, whose drawing needs pictures.
class CurtainTest : public SceneFlowTest {
 protected:
  // One window serves all tests of the suite. It is made before the first and closed after the
  // last.
  static void SetUpTestSuite() { window.emplace(Window::Options{"Test", {160, 90}, true}); }
  static void TearDownTestSuite() { window.reset(); }

  CurtainTest() {
    window->Poll();
    Renderer::Start();
    *matchLoadActions = {{Nobody, [this] {
                            // Puts a picture that is not painted yet into the match while it
                            // loads, which is what the start of the match then waits for.
                            const Ref<SceneObject> below = UI().defaultTrans;
                            Make<Texture>(Template::Parse("<texture size='1600 900'/>"), below)->picture = firstPicture;
                          }}};
    scenes->ChangeState(GameState::InGame);
    Watch(4);
  }
  // Also after a test that never paints, the work that waits on the latch must be let go before
  // the latch is destroyed.
  ~CurtainTest() override { Paint(); }

  // In long frames, because they are drawn.
  void Watch(float seconds) {
    constexpr float Frame = 0.1f;
    for (float passed = 0; passed < seconds; passed += Frame) app.Frame(Clock::Span(Frame));
  }
  void Paint() {
    // The destructor calls this again after tests that have already painted, and a latch must not
    // be counted below zero.
    if (!mayBePainted.try_wait()) mayBePainted.count_down();
    firstPicture->Pixels();
  }

  static inline std::optional<Window> window;
  // Declared before the picture whose work waits on it, and so destroyed after it.
  std::latch mayBePainted{1};
  Ref<Picture> firstPicture = Picture::Painted("Grass", 800, 450, [this]() -> Picture::Work {
    // The comma makes the work wait for the latch first and hand over the blank image after that.
    return [this] { return mayBePainted.wait(), Image::Blank(800, 450); };
  });
};

TEST_F(CurtainTest, AMatchBeginsWhenItsFirstPictureIsPainted) {
  EXPECT_THAT(Story(), ElementsAre("title ends", "match wakes"));
  // Four seconds after the change the match is awake but still hidden, because its picture has not
  // come.
  EXPECT_EQ(fade->fadeImage->color.a, 1);
  scenes->controller->StopAll();  // As the end of a battle does, which may come at any time.
  Paint();
  Watch(2);
  EXPECT_THAT(Story(), ElementsAre("match starts", "match is seen"));
}

TEST_F(CurtainTest, AMatchThatIsLeftBeforehandNeverBegins) {
  scenes->ChangeState(GameState::Lobby);
  Watch(2);
  // The picture comes after the match has been left. That must not start the match any more, so
  // "match starts" is missing from the story.
  Paint();
  Watch(4);
  EXPECT_THAT(Story(),
              ElementsAre("title ends", "match wakes", "match ends", "lobby wakes", "lobby starts", "lobby is seen"));
}

TEST_F(CurtainTest, AMatchBeginsAtLastWithoutItsFirstPicture) {
  // Nothing is painted, yet the wait has a limit. The screen is still black four seconds after the
  // change, and by eleven the match is seen.
  Watch(7);
  EXPECT_THAT(Story(), ElementsAre("title ends", "match wakes", "match starts", "match is seen"));
}

TEST_F(SceneFlowTest, ARestartTearsTheManagersDownWithoutAFault) {
  Ref<UIManager> ui = UIManager::Instance();
  CreateDefaultPopup({.text = "open"});
  Ref<ControllerManager> before = ControllerManager::Instance();
  Restarter::Restart();
  RunSeconds(2);
  // Holding a Ref does not keep the old manager alive, so this tests false once the restart has
  // torn it down.
  EXPECT_FALSE(ui);
  EXPECT_NE(ControllerManager::Instance(), before);
}

}  // namespace
