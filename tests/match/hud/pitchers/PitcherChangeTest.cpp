#include "core/widgets/numbers/NumberUI.h"
#include "engine/base/Format.h"
#include "match/fielding/Fielder.h"
#include "model/account/UserData.h"
#include "model/cards/UserPitcherData.h"
#include "model/progress/UserPieceOfMemoryData.h"
#include "tests/match/hud/HudTest.h"

namespace {

class PitcherChangeTest : public HudTest {
 protected:
  // Up to the panel, with so many of the relievers spent as well.
  void EnterWithSpentStarter(int spentRelievers) {
    Stage::EnterMatch({.mySide = HomeAway::Home});
    Game().GetNowPitcher()->pitchAbleCount = 0;
    for (int order = 0; order < spentRelievers; ++order) Reliever(order)->pitchAbleCount = 0;
    Stage::RunUntil("the panel", [this] { return Shows("changePitcherUI"); });
  }

  static Ref<UserPitcherData> Reliever(int order) { return Game().GetMyTeam()->CurrentRelayPitcherFromOrder(order); }
};

TEST_F(PitcherChangeTest, TheFirstOneTappedWhoCanPitchTakesTheMoundAndFieldsThere) {
  EnterWithSpentStarter(1);
  const Ref<SceneObject> starter = InGame().GetNowPitcherObject();
  RunSeconds(1);
  EXPECT_TRUE(player.Sees(Reliever(2)->name()));
  EXPECT_EQ(Reads("Reliever1/pitchingNum"), Format("0/{0}", Reliever(0)->GetBallCountMax()));
  EXPECT_EQ(std::ranges::count(Lights("Reliever2", "pitchingType"), '1'), Reliever(1)->GetPitchingBallTypeCount());
  EXPECT_EQ(Lights("changePitcherUI", "off"), "100");
  EXPECT_FALSE(player.CanTap("inGameShiftUI/Shift2"));
  player.TapOver("Reliever1/btn_Reliever");
  EXPECT_FALSE(Stage::IsTurnOpen());

  player.Tap("Reliever2/btn_Reliever");
  player.TapOver("Reliever3/btn_Reliever");
  RunSeconds(0.6f);
  EXPECT_EQ(Game().GetNowPitcher(), Reliever(1));
  EXPECT_FALSE(Shows("changePitcherUI"));
  EXPECT_FALSE(starter->IsShown());
  EXPECT_EQ(Reads("PitcherInfo/nameLb"), Reliever(1)->name());

  const int fresh = Reliever(1)->pitchAbleCount;
  PlayBall(90, -10, 14);
  EXPECT_EQ(Reliever(1)->pitchAbleCount, fresh - 1);
  EXPECT_EQ(Fielders()[DefencePosition::P].card.Get(), Reliever(1).Get());
  EXPECT_FALSE(starter->IsShown());
}

TEST_F(PitcherChangeTest, AfterSixSecondsOfTheMatchTheFirstWhoCanPitchComes) {
  EnterWithSpentStarter(1);
  app.clock.timeScale = 0;
  RunSeconds(10);
  app.clock.timeScale = 1;
  std::string read;
  const TimeSpan opened = app.clock.realTime;
  Stage::RunUntil("the change", [&] {
    const std::string& number = player.Find<NumberUI>("changePitcherUI/count")->strValue;
    if (!read.ends_with(number)) read += number;
    return Stage::IsTurnOpen();
  });
  EXPECT_EQ(read, "543210");
  EXPECT_GT(app.clock.realTime - opened, Clock::Span(5.9f));
  EXPECT_LT(app.clock.realTime - opened, Clock::Span(6.2f));
  EXPECT_EQ(Game().GetNowPitcher(), Reliever(1));
}

TEST_F(PitcherChangeTest, AutoPlayBringsInTheLastRelieverAndLeavesHimInWhenHeIsSpent) {
  Stage::EnterMatch({.mySide = HomeAway::Home, .autoPlay = true});
  Game().GetNowPitcher()->pitchAbleCount = 1;
  for (int order : {0, 1}) Reliever(order)->pitchAbleCount = 0;
  Reliever(2)->pitchAbleCount = 1;
  Stage::RunUntil("the result", [] { return InGame().m_state == State::GameResult; });
  EXPECT_EQ(Game().GetMyTeam()->GetCurrentPitcher(), Reliever(2));
  EXPECT_FALSE(Shows("changePitcherUI"));
}

TEST_F(PitcherChangeTest, ItOpensAfreshAndAStageRemembersTheLastReliever) {
  EnterWithSpentStarter(0);
  RunSeconds(1);
  Reliever(2)->pitchAbleCount = 1;
  player.Tap("Reliever3/btn_Reliever");
  Stage::BatBall(90, -10, 20);
  Stage::RunUntil("the panel", [this] { return Shows("changePitcherUI"); });
  RunSeconds(1);
  EXPECT_EQ(Lights("changePitcherUI", "off"), "001");
  Game().GameMode = GameMode::Pom;
  player.Tap("Reliever1/btn_Reliever");
  EXPECT_EQ(UserData::Instance()->pieceOfMemoryData->pomInGame.lastRelayPitcherBasicID, Reliever(0)->basicId);
}

}  // namespace
