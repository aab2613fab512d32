// The popup of the how-to films.
#include "core/ui/Open.h"
#include "engine/device/Display.h"
#include "match/tutorial/Film.h"
#include "match/tutorial/TutorialVideoPop.h"
#include "model/account/UserData.h"
#include "tables/SysMessageTable.h"
#include "tests/support/ClientTest.h"

namespace {

class FilmTest : public ClientTest {
 protected:
  using Type = TutorialVideoPop::E_VIDEO_TYPE;

  FilmTest() { UserData::Instance()->TutorialStep = 1; }

  // The captions in their order, until OK is offered.
  std::vector<std::string> WatchUntilOk() {
    std::vector<std::string> captions;
    const Ref<SceneObject> ok = player.Find("btn_Ok"), box = player.Find("descObject");
    // The limit is taken from real time, since the film holds the game clock at a scale of 0 and a
    // limit in game time would not come nearer.
    for (const TimeSpan limit = app.clock.realTime + Clock::Span(13); !ok->IsShown(); RunFrames()) {
      if (app.clock.realTime > limit) Fail("The film does not end");
      const std::string text = box->GetBelow<Label>()->text;
      // A caption stays for many frames, so it is noted only when it differs from the last one
      // noted. Two equal captions in a row would therefore count as one.
      if (!box->IsShown() || (!captions.empty() && captions.back() == text)) continue;
      captions.push_back(text);
      player.Inspect();
    }
    return captions;
  }
};

TEST_F(FilmTest, ANewPlayerHearsEachOutWhileTheMatchStandsStill) {
  using enum SysMessageType;
  const std::pair<Type, std::vector<SysMessageType>> films[] = {
      {Type::HITTING, {Tutorial_touchHitArea, Tutorial_Batting_Popup_Desc, Tutorial_BattingTimimgExplain}},
      {Type::PITCHING,
       {Tutorial_PitchingBallSelectExplain, Tutorial_PitchingAimExplain, Tutorial_PitchingGaugeExplain,
        Tutorial_PitchingMissAreaExplain}},
      {Type::POWERHITTING,
       {Tutorial_PowerBattingUse, Tutorial_BattingAimExplain, Tutorial_BattingSwingExplain,
        Tutorial_PowerBattingExplain}}};
  for (const auto& [type, messages] : films) {
    SCOPED_TRACE(ToText(type));
    std::vector<std::string> captions;
    for (SysMessageType message : messages) captions.push_back(TextOf(message));
    Open<TutorialVideoPop>()->SetVideoPop(type, true);
    RunFrames(3);
    // This press comes while the film is still running and must change nothing. The same key
    // closes the popup further down, once OK is offered, and that gives back the clock's scale of
    // 1 and the frame rate of 30.
    player.Back();
    EXPECT_EQ(WatchUntilOk(), captions);
    EXPECT_EQ(app.clock.timeScale, 0);
    EXPECT_EQ(Display::Current().frameRate, 60);

    player.Back();
    RunFrames();
    EXPECT_EQ(UI().GetPopupCount(), 0);
    EXPECT_EQ(app.clock.timeScale, 1);
    EXPECT_EQ(Display::Current().frameRate, 30);
    EXPECT_THAT(Scenes::Current().FindAll<Film>(), IsEmpty());
  }
}

TEST_F(FilmTest, ItRestsAtAStopHoweverLongTheFramesAreAndBeginsAgainAtItsEnd) {
  Open<TutorialVideoPop>()->SetVideoPop(Type::HITTING, true);
  RunFrames(3);
  const Ref<SceneObject> ball = player.Find("script/Ball");
  // Steps by the given frame length until the second caption is seen, then lets another second
  // pass, in which a ball that had not really stopped would drift on. The bound of 999 frames
  // keeps a missing caption from hanging the test.
  const auto placeAtSecondStop = [&](float frame) {
    for (int frames = 0; !player.Sees(TextOf(SysMessageType::Tutorial_Batting_Popup_Desc)) && frames < 999; ++frames)
      app.Frame(Clock::Span(frame));
    RunSeconds(1);
    return ball->position;
  };
  const Vec3 first = placeAtSecondStop(0.02f);
  EXPECT_NEAR(first.z, 2, 0.05f) << "Just before the plate";
  // The film has to be seen to its end first, because only then does it start over, with the ball
  // hidden again.
  WatchUntilOk();
  RunFrames(3);
  EXPECT_FALSE(ball->IsShown());
  // Frames of 0.37 seconds are over eighteen times as long as the first ones, yet the ball must
  // rest at the same spot and not overshoot it.
  EXPECT_LT(Distance(placeAtSecondStop(0.37f), first), 0.01f);
  // One complete showing and the beginning of a second one have run by now, and the second has not
  // got as far as the hit.
  EXPECT_EQ(std::ranges::count(heard, "07_effect_batted ball3"), 1);
}

TEST_F(FilmTest, OutsideTheTutorialItOffersOkAtOnceAndLeavesTheClockAlone) {
  app.clock.timeScale = 0;  // As a pause menu does.
  Open<TutorialVideoPop>()->SetVideoPop(Type::PITCHING, false);
  RunFrames(5);
  player.Tap("btn_Ok");
  EXPECT_EQ(UI().GetPopupCount(), 0);
  EXPECT_EQ(app.clock.timeScale, 0);
}

TEST_F(FilmTest, AFilmThatCannotBeLoadedLetsThePlayerGoAfterTenSeconds) {
  // The film's description is an empty object here, so nothing in it can play or come to an end.
  const Assets::Temporary broken("Match/tutorial/ZEZ_Tutorial_A.xml", "<object/>");
  ExpectError("An absent ");
  Open<TutorialVideoPop>()->SetVideoPop(Type::HITTING, true);
  // The two waits lie on either side of the ten seconds: no OK after 9.5, and one after 10.5.
  RunSeconds(9.5f);
  EXPECT_FALSE(player.CanTap("btn_Ok"));
  RunSeconds(1);
  player.Tap("btn_Ok");
  EXPECT_EQ(app.clock.timeScale, 1);
}

}  // namespace
