#include "core/CameraManager.h"
#include "engine/base/Format.h"
#include "engine/world/MeshRenderer.h"
#include "match/actors/Batter.h"
#include "match/batting/BuntCursor.h"
#include "match/batting/HitCursor.h"
#include "match/batting/SwingModel.h"
#include "match/field/Ball.h"
#include "match/link/RelayedPlay.h"
#include "match/pitch/Pitcher.h"
#include "match/pitch/PitchingBallControl.h"
#include "match/pitch/StrikeZone.h"
#include "match/play/DefenceManager.h"
#include "model/account/UserData.h"
#include "model/account/UserRecordData.h"
#include "model/cards/UserBatterData.h"
#include "model/team/BattleTeamData.h"
#include "protocol/battle/PlayMessages.h"
#include "tests/support/MatchTest.h"

namespace {

class SwingTest : public MatchTest {
 protected:
  static constexpr Vec2 OnTheField{500, 500}, RightOfTheField{1000, 600};

  // The next pitch will be a fastball, and arrive that far from the middle of the zone.
  static void FaceWindUp(Vec2 offCentre = {}) {
    Stage::RunToNextTurn();
    Stage::RunUntil("the wind-up", [] { return InGame().pitcher->IsPitching; });
    InGame().Bot_Pitching();
    ThePitch().pitchingArrive.arrivePos = InGame().strikeZone->strikeCenterPosition + ToVec3(offCentre);
  }
  // -1 is the far end of the hitting window, and 1 the near one.
  static void AwaitPitch(float lateness = 0) {
    constexpr float HalfAStep = 0.2f;
    const float depth = Mix(Tuning(GMType::HittingCheckMaxZ), Tuning(GMType::HittingCheckMinZ), (lateness + 1) / 2);
    Stage::RunUntil("the pitch", [=] { return InGame().pitchingBall->BallZ() < depth + HalfAStep; });
  }
  static bool IsInPlay() { return Defence().m_status == DefenceManager::Status::Hitting; }
  void AwaitCall() {
    ASSERT_TRUE(RunUntil([] { return ThePitch().CatcherBall; }, 5));
  }

  // The drag that takes the cursor from the middle of the zone to there.
  static Vec2 PixelsTo(Vec2 offCentre) {
    const Camera& camera = *CameraManager::Instance()->mainCamera;
    const Vec3 centre = InGame().strikeZone->strikeCenterPosition;
    return (camera.WorldToScreen(centre + ToVec3(offCentre)) - camera.WorldToScreen(centre)).XY();
  }

  // From the thick half of the bat.
  static float DistanceFromBarrel(Vec3 point) {
    const SceneObject& bat = *InGame().batter->GetBatTransform();
    const Vec3 local = bat.ToLocal(point);
    return Distance(point, bat.ToWorld({0, 0, Clamp(local.z, 0.35f, 0.8f)}));
  }
};

TEST_F(SwingTest, APressSwingsAndTheEarlierItIsTheLongerTheBatTakes) {
  Enter();
  using Words = std::vector<std::string>;
  const std::tuple<float, SwingTiming, int, Words> cases[] = {
      {0.6f, SwingTiming::Slow, 2, {"Late"}}, {0, SwingTiming::Good, 3, {}}, {-0.6f, SwingTiming::Fast, 4, {"Early"}}};
  for (const auto& [lateness, timing, steps, words] : cases) {
    FaceWindUp();
    player.TapAt(OnTheField);
    EXPECT_FALSE(TheSwing().isSwing) << "the ball is still in the pitcher's hand";
    AwaitPitch(lateness);
    const int64_t swungAt = app.clock.fixedStep;
    player.TapAt(OnTheField);
    EXPECT_EQ(TheSwing().swingTiming, timing);
    ASSERT_TRUE(RunUntil(IsInPlay, 1));
    EXPECT_EQ(app.clock.fixedStep - swungAt, steps);
    EXPECT_TRUE(player.Find("cursorObj")->IsShown());
    EXPECT_EQ(player.Texts("Timming_Check"), words);
  }
}

TEST_F(SwingTest, AMissIsAStrikeAndThereIsNoSecondTry) {
  Enter();
  FaceWindUp({0.45f, 0});
  AwaitPitch(-3);
  player.TapAt(OnTheField);
  AwaitPitch();
  player.TapAt(OnTheField);
  TheSwing().SetSwing(SwingModel::InitSwingType::Player);
  AwaitCall();
  EXPECT_EQ(Count().m_strikeCount, 1);
  EXPECT_LE(player.Find("cursorObj")->position.x, -148);
  EXPECT_THAT(player.Texts("Timming_Check"), testing::ElementsAre("Too early"));
  EXPECT_EQ(std::ranges::count(heard, "07_effect_swing1"), 1);
}

TEST_F(SwingTest, AfterTheCatchItIsTooLateToSwing) {
  Enter();
  FaceWindUp({0.45f, 0});
  AwaitCall();
  player.TapAt(OnTheField);
  app.Frame();
  EXPECT_FALSE(TheSwing().isSwing);
  EXPECT_FALSE(player.Find("cursorObj")->IsShown());
  EXPECT_EQ(Count().m_ballCount, 1);
}

TEST_F(SwingTest, OneHandDragsTheAimAndSwingsByLettingGo) {
  constexpr Vec2 Corner{0.22f, -0.25f};
  Enter();
  FaceWindUp(Corner);
  player.Tap("Power");
  AwaitPitch(-0.5f);
  player.TapAt(OnTheField);
  EXPECT_EQ(TheSwing().hitSpot, HitSpot::Miss) << "he has aimed at the middle";
  AwaitCall();
  EXPECT_LT(player.Find("cursorObj")->position.x, -48);
  EXPECT_THAT(player.Texts("Timming_Check"), testing::IsEmpty()) << "his timing was not to blame";

  FaceWindUp(Corner);
  player.PressAt(OnTheField);
  player.MoveBy({3000, 0});
  EXPECT_NEAR(InGame().hitCursor->GetBattingSpot().x, 0.6f * InGame().strikeZone->pitchingZoneSize.x, 0.001f);
  player.MoveBy(PixelsTo(Corner - Vec2{0, 0.17f}) - Vec2{3000, 0});
  AwaitPitch();
  EXPECT_FALSE(TheSwing().isSwing);
  EXPECT_NEAR(InGame().hitCursor->OffsetOfBall().y, 0.17f, 0.01f);
  player.Release();
  EXPECT_EQ(TheSwing().hitSpot, HitSpot::Good);
  EXPECT_GT(TheSwing().resultY, 35) << "he has got under it";
}

TEST_F(SwingTest, ASecondFingerSwingsOnlyWhereNothingIsAimed) {
  Enter();
  for (const bool isAimed : {false, true}) {
    FaceWindUp();
    if (isAimed) player.Tap("Power");
    player.PressAt(OnTheField);
    AwaitPitch();
    player.PressAt(RightOfTheField, 1);
    player.Release(1);
    EXPECT_EQ(TheSwing().isSwing, !isAimed);
    player.Release();
    EXPECT_TRUE(TheSwing().isSwing);
  }
}

TEST_F(SwingTest, AThumbThatRestsSinceBeforeThePitchLeavesTheAimToTheNextFinger) {
  constexpr int Thumb = 1;
  constexpr Vec2 Wide{0.45f, 0};
  Enter();
  for (const bool isChosen : {false, true}) {
    player.PressAt(RightOfTheField, Thumb);
    FaceWindUp(Wide);
    if (!isChosen) player.Tap("Power");
    player.PressAt(OnTheField);
    player.MoveBy({40, 0});
    EXPECT_GT(InGame().hitCursor->GetBattingSpot().x, 0.02f);
    AwaitPitch();
    player.Release(Thumb);
    EXPECT_FALSE(TheSwing().isSwing);
    player.Release();
    EXPECT_TRUE(TheSwing().isSwing);
    AwaitCall();
  }

  player.PressAt(OnTheField);
  FaceWindUp(Wide);
  AwaitPitch();
  player.Release();
  EXPECT_TRUE(TheSwing().isSwing) << "but it may swing as well";
}

TEST_F(SwingTest, APalmThatComesWithTheFingerLeavesItTheAim) {
  constexpr int Palm = 1;
  Enter();
  for (const bool isFirst : {true, false}) {
    FaceWindUp({0.45f, 0});
    player.Tap("Power");
    if (isFirst) player.PressAt(RightOfTheField, Palm);
    player.PressAt(OnTheField);
    if (!isFirst) {
      player.PressAt(RightOfTheField, Palm);
      player.MoveBy({-40, 0}, Palm);
    }
    player.MoveBy({40, 0});
    player.MoveBy({-30, 0}, Palm);  // It is dragged along.
    player.Release(Palm);
    player.PressAt(RightOfTheField, Palm);
    player.MoveBy({-40, 0}, Palm);
    EXPECT_GT(InGame().hitCursor->GetBattingSpot().x, 0.02f);
    AwaitPitch();
    player.Release(Palm);
    EXPECT_FALSE(TheSwing().isSwing);
    player.Release();
    EXPECT_TRUE(TheSwing().isSwing);
    AwaitCall();
  }
}

TEST_F(SwingTest, TheLeftHandAimsAndTheRightSwings) {
  constexpr Vec2 Corner{-0.22f, 0.25f};
  SaveData::Instance()->SetOperation(E_OPERATIONTYPE::TWOHAND);
  Enter();
  FaceWindUp(Corner);
  player.Tap("Power");
  AwaitPitch(-4);
  player.PressAt(OnTheField);
  player.MoveBy(PixelsTo(Corner));
  player.PressAt({300, 300}, 1);
  player.Release(1);
  player.Release();
  AwaitPitch();
  EXPECT_FALSE(TheSwing().isSwing);
  player.PressAt(RightOfTheField, 1);
  EXPECT_THAT(TheSwing().hitSpot, testing::AnyOf(HitSpot::Perfect, HitSpot::Critical));
}

TEST_F(SwingTest, AThumbThatStaysOnItsStickAimsTheNextPitchAtOnce) {
  SaveData::Instance()->SetOperation(E_OPERATIONTYPE::TWOHAND);
  Enter();
  for (const int pitch : {1, 2}) {
    SCOPED_TRACE(pitch);
    FaceWindUp({0.45f, 0});
    if (pitch == 1) {
      player.Tap("Power");
      player.PressAt(OnTheField);
    }
    const float before = InGame().hitCursor->GetBattingSpot().x;
    player.MoveBy({5, 0});
    player.MoveBy({5, 0});
    EXPECT_GT(InGame().hitCursor->GetBattingSpot().x, before);
    AwaitPitch();
    player.PressAt(RightOfTheField, 1);
    player.Release(1);
    AwaitCall();
  }
}

TEST_F(SwingTest, APalmThatLiesOnTheLeftStickLeavesTheAimToTheThumb) {
  constexpr int Palm = 2;
  SaveData::Instance()->SetOperation(E_OPERATIONTYPE::TWOHAND);
  Enter();
  player.PressAt({200, 650}, Palm);
  FaceWindUp({0.45f, 0});
  player.Tap("Power");
  player.MoveBy({1, 0}, Palm);
  player.PressAt(OnTheField);
  player.MoveBy({40, 0});
  const float aim = InGame().hitCursor->GetBattingSpot().x;
  EXPECT_GT(aim, 0.02f);
  player.Release();
  player.MoveBy({1, 0}, Palm);
  EXPECT_EQ(InGame().hitCursor->GetBattingSpot().x, aim);
}

TEST_F(SwingTest, APlainSwingShowsTheBattersPowerToo) {
  Enter();
  Game().GetNowHitter()->RuleStat.Set(StatusType::Power, Trunc(Tuning(GMType::StatusSignStep4)));
  FaceWindUp();
  const Ref<MeshRenderer> bat = InGame().hitCursor->object->FindBelow("hollowBat")->Get<MeshRenderer>();
  EXPECT_TRUE(bat->IsLive());
  EXPECT_EQ(bat->materials[0]->ColorOr("_Color", {}), Color::Hex(0xFF2B13));
  player.Tap("Bunt");
  EXPECT_FALSE(bat->IsLive());
}

TEST_F(SwingTest, ABuntMeetsAStrikeByItselfAndMissesABall) {
  Enter();
  FaceWindUp({0.45f, 0});
  player.Tap("Bunt");
  AwaitPitch(-1);
  player.TapAt(OnTheField);
  EXPECT_FALSE(TheSwing().isSwing);
  AwaitCall();
  EXPECT_EQ(Count().m_strikeCount, 1);

  FaceWindUp({0, -0.25f});
  EXPECT_FALSE(InGame().hitCursor->Bunt()) << "it is chosen anew for each pitch";
  player.Tap("Bunt");
  player.Drag("BuntKnob", {73.3f, 0});
  EXPECT_NEAR(InGame().buntCursor->AngleX(), 30, 0.1f);
  ASSERT_TRUE(RunUntil(IsInPlay, 3));
  EXPECT_TRUE(Defence().m_bBunt);
  EXPECT_NEAR(TheSwing().resultX, 60, 50);
  EXPECT_NEAR(InGame().batter->GetBatTransform()->ToWorld({0, 0, 0.6f}).y, TheSwing().startPos.y, 0.12f);
}

TEST_F(SwingTest, WhoDrawsBackFromABuntTakesThePitch) {
  Enter();
  FaceWindUp({0.45f, 0});
  player.Tap("Bunt");
  AwaitPitch(-4);
  player.Tap("Normal");
  AwaitCall();
  EXPECT_EQ(Count().m_ballCount, 1);
}

TEST_F(SwingTest, TheKindsOnOfferDependOnPlayerCardAndRules) {
  const auto offered = [&] {
    FaceWindUp();
    std::vector<std::string> kinds{"Normal", "Power", "Bunt", "Super"};
    std::erase_if(kinds, [&](const std::string& kind) {
      const Ref<SceneObject> button = player.Find("Btn_Hit/" + kind);
      return !button->IsShown() || TouchRouter::Pick(player.PixelOf(button))->object != button;
    });
    return Join(kinds, " ");
  };
  Enter();
  Game().GetNowHitter()->rarity = Rarity::Major;
  EXPECT_EQ(offered(), "Normal Power Bunt");
  UserData::Instance()->record = New<UserRecordData>(New<Zez::UserRecord>());
  Game().GetNowHitter()->rarity = Rarity::Legend;
  EXPECT_EQ(offered(), "Normal Bunt Super");
  Game().GameMode = GameMode::ClubCooperation;
  Game().clubCooperationInGame.noRule = {ClubCooperationNoRule::Bunt};
  EXPECT_EQ(offered(), "Normal Super");
}

TEST_F(SwingTest, TheBatIsSeenToMeetTheBall) {
  using enum HitterPosition;
  const std::tuple<HitterPosition, Vec2, float> cases[] = {{Left, {-0.27f, 0.3f}, 0},
                                                           {Left, {0.27f, -0.3f}, 0.5f},
                                                           {Left, {0, 0}, -0.85f},
                                                           {Right, {-0.27f, 0.3f}, -0.4f},
                                                           {Right, {0.27f, -0.3f}, 0}};
  for (auto [box, spot, lateness] : cases) {
    SCOPED_TRACE(Format("From the {0} box at {1} {2}", box, spot.x, spot.y));
    Stage::EnterMatch(
        {.prepare = [side = box](BattleTeamData& mine, BattleTeamData&) { mine.GetHitterData(0)->hitterPos = side; }});
    FaceWindUp(spot);
    AwaitPitch(lateness);
    player.TapAt(OnTheField);
    ASSERT_TRUE(RunUntil(IsInPlay, 1));
    EXPECT_EQ(InGame().batter->object->position.x < 0, box == Left);
    EXPECT_LT(DistanceFromBarrel(TheSwing().startPos), 0.15f);
  }
}

TEST_F(SwingTest, AScriptedSwingDoesAsItIsTold) {
  Enter();
  FaceWindUp();
  AwaitPitch(-2);
  TheSwing().SetScriptedSwing({.timing = SwingTiming::Good, .hitSpot = HitSpot::Perfect, .launch = {97, 52, 30}});
  ASSERT_TRUE(RunUntil(IsInPlay, 1));
  EXPECT_EQ(TheFlight().m_startHitAngleY, 52);
  EXPECT_THAT(heard, testing::Contains("07_effect_batted ball3"));
}

TEST_F(SwingTest, AnOpponentsSwingWaitsForItsOutcome) {
  Enter();
  FaceWindUp();
  AwaitPitch(-3);
  TheSwing().SetSwing(SwingModel::InitSwingType::Opponent);
  RunFrames(6);
  EXPECT_FALSE(TheSwing().swingAniPlay);
  TheSwing().HittingData = {.BallData = {{.X = 110, .Y = 12, .V = 31, .BallPosY = 0.9, .BallPosZ = 0.7}},
                            .SwingTiming = SwingTiming::Fast,
                            .HitSpot = HitSpot::Good};
  ASSERT_TRUE(RunUntil(IsInPlay, 1));
  EXPECT_EQ(TheFlight().m_startHitAngleX, 110);
  EXPECT_EQ(TheFlight().PositionAt(0), (Vec3{0, 0.9f, 0.7f}));
}

TEST_F(SwingTest, AnOpponentsPlainSwingAfterAPowerSwingLooksPlain) {
  Enter({.mySide = HomeAway::Home});
  for (bool isPower : {true, false}) {
    ZezBattle::HittingDataA swing;
    swing.IsPower = isPower;
    RelayedPlay::TakeSwing(swing);
    EXPECT_EQ(InGame().hitCursor->IsPowerSwingEff(), isPower);
  }
}

}  // namespace
