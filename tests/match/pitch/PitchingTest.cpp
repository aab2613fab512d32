// Pitching in a match, by touches.
#include "core/CameraManager.h"
#include "engine/base/Format.h"
#include "engine/device/Display.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Sprite.h"
#include "engine/world/Animator.h"
#include "engine/world/MeshRenderer.h"
#include "match/actors/Batter.h"
#include "match/actors/Catcher.h"
#include "match/batting/SwingModel.h"
#include "match/character/CharacterManager.h"
#include "match/hud/UIInGame.h"
#include "match/link/RelayedPlay.h"
#include "match/pitch/BallPoint.h"
#include "match/pitch/BallPointPool.h"
#include "match/pitch/MissMark.h"
#include "match/pitch/Pitcher.h"
#include "match/pitch/PitcherCountdown.h"
#include "match/pitch/PitcherGauge.h"
#include "match/pitch/PitchingBallControl.h"
#include "match/pitch/PowerHitZone.h"
#include "match/pitch/StrikeZone.h"
#include "match/play/DefenceManager.h"
#include "model/account/UserData.h"
#include "model/baseball/Bases.h"
#include "model/cards/UserBatterData.h"
#include "model/cards/UserPitcherData.h"
#include "model/team/BattleTeamData.h"
#include "protocol/battle/PlayMessages.h"
#include "tables/ConstantTable.h"
#include "tests/support/MatchTest.h"

namespace {

class PitchingTest : public MatchTest {
 protected:
  static constexpr Vec2 OnTheField{500, 450};

  static PitcherGauge& Gauge() { return *Hud().pitcherGauge; }
  static PitchingBallControl& Pitched() { return *InGame().pitchingBall; }
  static Vec3 Arrival() { return ThePitch().pitchingArrive.arrivePos; }

  void TakeTheMound() {
    Enter({.mySide = HomeAway::Home});
    WaitForButtons();
  }
  void WaitForButtons() {
    Stage::RunUntil("the buttons", [this] { return player.CanTap("Btn1"); });
  }
  void Choose(const char* button) {
    player.Tap(button);
    Stage::RunUntil("the gauge", [] { return Gauge().IsSweeping(); });
  }

  // With the finger down before it appears.
  void HoldIntoTheGauge() {
    WaitForButtons();
    player.Tap("Btn1");
    RunSeconds(0.2f);
    player.PressAt(OnTheField);
    Stage::RunUntil("the gauge", [] { return Gauge().IsSweeping(); });
  }

  void Pitch(Vec2 drag, float place) {
    player.PressAt(OnTheField);
    player.MoveBy(drag);
    ReleaseAt(place);
  }
  // It is graded a frame after what was last seen.
  void ReleaseAt(float place) {
    Stage::RunUntil(
        "the cursor", [=] { return Gauge().CursorPlace() > place - 0.02f; }, Clock::Span(0.002f));
    player.Release();
    app.Frame();
  }

  // The computer's batter lets it pass.
  static void RunToRelease(TimeSpan frame = Clock::FixedStep) {
    Stage::RunUntil(
        "the throw", [] { return Defence().m_pitchingBallShow; }, frame);
    TheSwing().isAiCheck = true;
  }
  static void RunToCall() {
    RunToRelease();
    Stage::RunUntil("the call", [] { return ThePitch().CatcherBall; });
  }

  // The middle of the critical band at the far end.
  static float CriticalPlace() {
    const GaugeBands& bands = Gauge().bands;
    return 1 - (bands.badRange + bands.perfectRange + bands.criticalRange) / 2.0f / bands.basicStep;
  }
};

TEST_F(PitchingTest, APlainPitchIsAStrikeWhereverItWasAimedAndCostsOneOfStamina) {
  TakeTheMound();
  const int stamina = Game().GetNowPitcher()->pitchAbleCount;
  Choose("Btn2");
  EXPECT_EQ(ThePitch().ballData, InGame().pitcher->GetBallData(1));
  EXPECT_FALSE(player.CanTap("Btn1"));
  Pitch({-400, -400}, 0.5f);
  EXPECT_EQ(ThePitch().PitchTiming, PitchingTiming::Pitching);
  RunToCall();
  EXPECT_EQ(Count().m_strikeCount, 1);
  EXPECT_EQ(InGame().pitcher->GetArriveStrikeZoneId(), 9);  // His left is the batter's right.
  EXPECT_EQ(Game().GetNowPitcher()->pitchAbleCount, stamina - 1);
}

TEST_F(PitchingTest, ACriticalPitchIsFasterAndGoesWhereItWasAimedEvenOutsideTheZone) {
  TakeTheMound();
  Choose("Btn1");
  Pitch({}, 0.5f);
  RunToCall();
  const int plainSpeed = Pitched().BallMPH;

  WaitForButtons();
  Choose("Btn1");
  const Camera& camera = *CameraManager::Instance()->mainCamera;
  const Vec3 centre = Arrival();
  const float pixelsPerMetre = (camera.WorldToScreen(centre + Vec3::Right) - camera.WorldToScreen(centre)).x;
  Pitch({30, 400}, CriticalPlace());
  EXPECT_EQ(ThePitch().PitchTiming, PitchingTiming::Critical);
  EXPECT_TRUE(player.Sees("CRITICAL"));
  EXPECT_FLOAT_EQ(Arrival().y, centre.y + InGame().strikeZone->pitchingZoneSize.y / 2);
  EXPECT_NEAR(Arrival().x * pixelsPerMetre, 30, 3);
  RunToCall();
  EXPECT_EQ(Count().m_ballCount, 1);
  EXPECT_GT(Pitched().BallMPH, plainSpeed + 4);
}

TEST_F(PitchingTest, OnlyASignaturePitchEarnsItsBonus) {
  TakeTheMound();
  const UserPitcherData& card = *Game().GetNowPitcher();
  GivenTable("PitcherSignatureBallEffect",
             Format("Rarity,PitcherLv,EffectActiveProbability\n{0},{1},100\n", card.rarity, std::max(card.level, 1)));
  for (int special : {0, 1}) {
    WaitForButtons();
    Choose("Btn1");
    const auto pitch = New<QuintaroTable::PitchingBall>(*ThePitch().ballData);
    pitch->SpecialType = int8_t(special);
    ThePitch().ballData = pitch;
    Pitch({}, CriticalPlace());
    EXPECT_EQ(ThePitch().IsSpecialBonus, special == 1);
    EXPECT_EQ(std::ranges::count(heard, "Effect_Signature"), special);
    RunToCall();
  }
}

TEST_F(PitchingTest, AFingerThatWasDownBeforeTheGaugeAimsAndReleases) {
  TakeTheMound();
  HoldIntoTheGauge();
  const Vec3 centre = Arrival();
  player.MoveBy({40, 0});
  EXPECT_LT(Arrival().x, centre.x - 0.02f) << "his right is the batter's left";
  ReleaseAt(CriticalPlace());
  EXPECT_EQ(ThePitch().PitchTiming, PitchingTiming::Critical);
  RunToCall();

  HoldIntoTheGauge();
  ReleaseAt((Gauge().bands.badRange / 2 + 1.0f) / Gauge().bands.basicStep);
  EXPECT_EQ(ThePitch().PitchTiming, PitchingTiming::Perfect) << "on the first yellow";
  RunToCall();

  HoldIntoTheGauge();
  player.Release();
  app.Frame();
  EXPECT_TRUE(Gauge().IsSweeping()) << "an impatient tap throws nothing away";
  Pitch({}, 0.5f);
  EXPECT_EQ(ThePitch().PitchTiming, PitchingTiming::Pitching);
}

TEST_F(PitchingTest, ASecondFingerNeitherAimsNorThrows) {
  TakeTheMound();
  Choose("Btn1");
  player.PressAt(OnTheField);
  player.MoveBy({40, 0});
  const Vec3 aim = Arrival();
  player.PressAt({900, 300}, 1);
  player.MoveBy({50, 50}, 1);
  player.Release(1);
  app.Frame();
  EXPECT_EQ(Arrival(), aim);
  EXPECT_TRUE(Gauge().IsSweeping());
  ReleaseAt(0.5f);
  EXPECT_EQ(ThePitch().PitchTiming, PitchingTiming::Pitching);
  RunToCall();

  HoldIntoTheGauge();
  player.PressAt({900, 300}, 1);
  player.Release(1);
  ReleaseAt(0.5f);
  EXPECT_EQ(ThePitch().PitchTiming, PitchingTiming::Pitching) << "nor when the first was down before the gauge";
}

TEST_F(PitchingTest, AThumbThatOnlyRestsLeavesTheAimToTheFingerThatPlays) {
  constexpr int Thumb = 1;
  constexpr Vec2 Edge{900, 300};
  Display::Current().nativeSize = Canvas::DesignSize * 2;
  TakeTheMound();
  player.PressAt(Edge, Thumb);
  Choose("Btn1");
  const Vec3 centre = Arrival();
  player.MoveBy({40, 0}, Thumb);
  EXPECT_EQ(Arrival(), centre) << "it sways";
  player.PressAt(OnTheField);
  player.MoveBy({40, 0});
  EXPECT_LT(Arrival().x, centre.x - 0.01f);
  player.Release(Thumb);
  app.Frame();
  EXPECT_TRUE(Gauge().IsSweeping());
  ReleaseAt(CriticalPlace());
  EXPECT_EQ(ThePitch().PitchTiming, PitchingTiming::Critical);
  RunToCall();

  WaitForButtons();
  player.PressAt(Edge, Thumb);
  Choose("Btn1");
  player.MoveBy({60, 0}, Thumb);
  EXPECT_LT(Arrival().x, centre.x - 0.01f) << "now it plays itself";
  player.Release(Thumb);
  app.Frame();
  EXPECT_FALSE(Gauge().IsSweeping());
}

TEST_F(PitchingTest, TheBarsShowTheBandsThatAreGraded) {
  TakeTheMound();
  Choose("Btn1");
  const auto gradeAtEdge = [this](const char* bar, float stepsInward) {
    const float reach = player.Find<Sprite>(bar)->amount * 491 - 5.5f;
    return Gauge().bands.ReleaseAt((reach + stepsInward) / 480).grade;
  };
  using enum PitchingTiming;
  const std::tuple<const char*, PitchingTiming, PitchingTiming> edges[] = {{"missBars", Miss, Perfect},
                                                                           {"perfectOutBars", Perfect, Critical},
                                                                           {"criticalBars", Critical, Perfect},
                                                                           {"perfectBars", Perfect, Pitching}};
  for (auto [bar, outside, inside] : edges) {
    EXPECT_EQ(gradeAtEdge(bar, -2), outside) << bar;
    EXPECT_EQ(gradeAtEdge(bar, 2), inside) << bar;
  }
}

TEST_F(PitchingTest, NoChoiceNoReleaseAndAWildReleaseAllHangABadBallOverTheMiddle) {
  const std::function<void()> blunders[] = {[] {}, [this] { Choose("Btn2"); },
                                            [this] {
                                              Choose("Btn2");
                                              Pitch({200, 200}, 0.98f);
                                            }};
  TakeTheMound();
  for (const auto& blunder : blunders) {
    WaitForButtons();
    blunder();
    // Long frames must not lose the countdown's end.
    Stage::RunUntil(
        "the wind-up", [] { return InGame().pitcher->IsPitching; }, Clock::LongestFrame);
    EXPECT_EQ(ThePitch().ballData, InGame().pitcher->BadBall());
    EXPECT_EQ(Arrival(), InGame().strikeZone->strikeCenterPosition);
    EXPECT_TRUE(InGame().missMark->IsLive());
    RunToCall();
    EXPECT_LT(Pitched().BallMPH, ThePitch().ballData->BallSpeed);
  }
}

TEST_F(PitchingTest, EmptySlotsAndPitchesThatAClubRuleBansCannotBeChosen) {
  TakeTheMound();
  ASSERT_FALSE(InGame().pitcher->GetBallData(5));
  player.Tap("Btn6");
  EXPECT_FALSE(ThePitch().ballData);

  ASSERT_EQ(InGame().pitcher->GetBallData(0)->PitchingBallType, +PitchingBallType::FourseamFastball);
  Game().GameMode = GameMode::PVP;
  Game().PvPMode = E_PVPMODE::CLUB;
  for (auto rule : {Zez::ConfrontationType::FourSeamOnly, Zez::ConfrontationType::FourSeamNotAllowed}) {
    Game().ConfrontationType = rule;
    Hud().BtnPitcherShow(true);
    EXPECT_EQ(player.CanTap("Btn1"), rule == Zez::ConfrontationType::FourSeamOnly);
    EXPECT_EQ(player.CanTap("Btn2"), rule != Zez::ConfrontationType::FourSeamOnly);
  }
}

TEST_F(PitchingTest, APickOffPutsThePitchedBallAndTheCountdownAway) {
  Enter({.mySide = HomeAway::Home, .first = true});
  Stage::RunUntil("the countdown", [] { return Hud().pitcherCountdown->IsLive(); });
  Defence().PickOff(FirstBase);
  app.Frame();
  EXPECT_FALSE(Pitched().IsLive());
  EXPECT_FALSE(Hud().pitcherCountdown->IsLive());
  WaitForButtons();
  EXPECT_TRUE(Pitched().IsLive());
  EXPECT_FALSE(ThePitch().ballData);
}

TEST_F(PitchingTest, TheThrowIsTheSameAtEveryFrameRateAndInSlowMotion) {
  TakeTheMound();
  std::vector<std::pair<int64_t, Vec3>> throws;  // The steps of the wind-up, and the point of release.
  for (auto [frameSeconds, timeScale] : {std::pair{0.02f, 1.0f}, {1 / 30.0f, 1}, {1 / 60.0f, 1}, {1 / 30.0f, 0.3f}}) {
    WaitForButtons();
    Choose("Btn1");
    Pitch({}, 0.5f);
    Stage::RunUntil("the wind-up", [] { return InGame().pitcher->IsPitching; });
    InGame().pitcher->Ready(false);
    InGame().pitcher->PitchingStart();
    const int64_t start = app.clock.fixedStep;
    app.clock.timeScale = timeScale;
    RunToRelease(Clock::Span(frameSeconds));
    app.clock.timeScale = 1;
    throws.emplace_back(app.clock.fixedStep - Pitched().PitchingFrame - start, Pitched().GetBallPosition(-100));
    RunToCall();
  }
  EXPECT_THAT(throws, testing::Each(throws[0]));
}

TEST_F(PitchingTest, TheBallIsSeenToFlyEvenlyFromTheHandIntoTheMitt) {
  const TimeSpan frame = Clock::Span(1 / 240.0f);
  TakeTheMound();
  Choose("Btn2");
  Pitch({60, -60}, 0.5f);
  Vec3 seen;
  while (!Defence().m_pitchingBallShow) {
    seen = Pitched().object->WorldPosition();
    app.Frame(frame);
  }
  TheSwing().isAiCheck = true;
  EXPECT_LT(Distance(seen, Pitched().object->WorldPosition()), 0.5f);  // The hand's last step.

  const Ref<SceneObject> model = Pitched().object->Find("ballParent");
  for (; model->IsShown(); app.Frame(frame)) {
    const float moved = Distance(seen, Pitched().object->WorldPosition());
    seen = Pitched().object->WorldPosition();
    if (Pitched().PitchingFrame > 1 && seen.z > 0) ASSERT_NEAR(moved, 17 / Pitched().GetBallArriveTime() / 240, 0.03f);
    if (Pitched().PitchingFrame == Pitched().totalFrame) ASSERT_LT(Distance(Pitched().BallPos(), Arrival()), 0.02f);
  }
  EXPECT_LT(Distance(seen, InGame().catcher->object->FindBelow("Glove")->WorldPosition()), 0.1f);
}

TEST_F(PitchingTest, TheMittGivesAsThePitchArrivesAndTheBatterHasFollowedItThere) {
  TakeTheMound();
  Choose("Btn1");
  Pitch({}, 0.5f);
  RunToRelease();
  Stage::RunUntil("the mitt", [] { return !Defence().m_pitchingBallShow; });
  const Catcher& catcher = *InGame().catcher;
  EXPECT_TRUE(catcher.object->Get<Animator>()->IsIn("Catch", catcher.animLayer));
  EXPECT_FALSE(ThePitch().CatcherBall);

  Stage::RunUntil("the call", [] { return ThePitch().CatcherBall; });
  const Ref<SceneObject> head = InGame().batter->object->Get<CharacterManager>()->Head();
  const Vec3 toMitt = (catcher.object->FindBelow("Glove")->WorldPosition() - head->WorldPosition()).Normalized();
  EXPECT_GT(Dot(head->Forward(), toMitt), 0.5f);
}

TEST_F(PitchingTest, TheBattersHeadTurnsFromThePitchBackToTheMoundWithoutALeap) {
  const auto standSquarely = [](BattleTeamData&, BattleTeamData& other) { other.GetHitterData(0)->hittingStance = 0; };
  Stage::EnterMatch({.mySide = HomeAway::Home, .prepare = standSquarely});
  WaitForButtons();
  const Ref<SceneObject> head = InGame().batter->object->Get<CharacterManager>()->Head();
  Vec3 facing = head->Forward();
  float smallest = 1;  // Cosine, from frame to frame.
  app.During(Phase::Draw, {Nobody, [&] {
                             smallest = std::min(smallest, Dot(facing, head->Forward()));
                             facing = head->Forward();
                           }});
  enum class Deed : uint8_t { Miss, TakeBackABunt, Take };
  for (const Deed deed : {Deed::Miss, Deed::TakeBackABunt, Deed::Take}) {
    WaitForButtons();
    RunSeconds(1);
    EXPECT_GT(facing.z, 0.8f);
    Choose("Btn1");
    Pitch({}, 0.5f);
    RunToRelease();
    if (deed == Deed::TakeBackABunt) InGame().batter->BuntStart();
    RunSeconds(0.2f);
    if (deed == Deed::TakeBackABunt) InGame().batter->BuntEnd();
    RunSeconds(0.4f);
    if (deed == Deed::Miss) TheSwing().SetScriptedSwing({.timing = SwingTiming::Miss});
    Stage::RunUntil("the call", [] { return ThePitch().CatcherBall; });
  }
  RunSeconds(0.5f);
  EXPECT_GT(smallest, 0.7f);
}

TEST_F(PitchingTest, TheBattersMarkerShowsAQuarterOfTheBreakToComeButNoneOfAFourSeam) {
  Enter();
  for (int id : {1, 7}) {
    Stage::RunUntil("the wind-up", [] { return InGame().pitcher->IsPitching; });
    ThePitch().ballData = Tables().pitchingBallTable[id];  // Whether or not his card has it.
    RunToRelease();
    const SceneObject& marker = *InGame().ballPointPool->Current().object;
    Stage::RunUntil("half the way", [] { return Pitched().BallZ() < 9; });
    const Vec2 toCome = (Pitched().BallPos() - Arrival()).XY();
    EXPECT_LT(Distance(marker.position.XY(), Arrival().XY() + toCome * (id == 1 ? 0 : 0.25f)), 0.001f);
    RunToCall();
    EXPECT_EQ(marker.position, Arrival());
    Stage::RunToNextTurn();
  }
}

TEST_F(PitchingTest, ARelayedPitchBreaksAsItsPitcherCan) {
  constexpr int Slider = 7;
  constexpr Vec3 Hand{0, 1.9f, 17};
  Enter();
  Vec3 halfway[2];
  for (int i : {0, 1}) {
    Game().GetNowPitcher()->RuleStat.Set(StatusType::BallAngle, 100 * i);
    ZezBattle::PitchingStartA thrown;
    thrown.BallId = Slider;
    thrown.BallSpeed = 130;
    thrown.ArrivePosY = 0.75f;
    RelayedPlay::TakePitch(thrown);
    Pitched().SetBallData(thrown.BallSpeed);
    Pitched().SetBallTween(Hand);
    halfway[i] = Pitched().GetBallPosition(Pitched().totalFrame / 2.0f);
  }
  EXPECT_GT(Distance(halfway[0], halfway[1]), 0.05f);
}

TEST_F(PitchingTest, AHighClassBatsWithoutTheZone) {
  Enter();
  for (int above : {0, 1}) {
    UserData::Instance()->ClassId = ConstantTable::Values().Contents_UnlimitHawkEye + above;
    RunToRelease();
    EXPECT_EQ(InGame().strikeZone->zoneObj->IsShown(), above == 0);
    RunToCall();
    EXPECT_TRUE(InGame().strikeZone->zoneObj->IsShown());
    Stage::RunToNextTurn();
  }
}

TEST_F(PitchingTest, TenOldMarksAreKeptAndFadeByAge) {
  Enter();
  BallPointPool& pool = *InGame().ballPointPool;
  for (int pitch = 0; pitch < 12; ++pitch) {
    ThePitch().pitchingArrive.arrivePos.x = float(pitch);
    pool.ShowSpotMark();
    pool.HideBallPoint();
  }
  pool.ShowOldMark();
  ASSERT_EQ(pool.oldBallPoints.size(), 10u);
  const BallPoint& oldest = *pool.oldBallPoints.front();
  EXPECT_EQ(oldest.object->position.x, 2);
  EXPECT_FLOAT_EQ(oldest.spotMarkRenderer->materials[0]->ColorOr("_Color", {}).a, 0.1f);
  EXPECT_EQ(pool.oldBallPoints.back()->spotMarkRenderer->materials[0]->ColorOr("_Color", Color::Clear).a, 1);

  pool.ReturnOldBallPoint();
  EXPECT_FALSE(oldest.IsLive());
  EXPECT_FALSE(pool.Current().spotMarkRenderer->IsLive());  // One of them, used again.
}

TEST_F(PitchingTest, ThePowerZoneIsDraggedWithinThePitchingZone) {
  TakeTheMound();
  const auto zone = Make<PowerHitZone>(Template::Named("3DUI/Prefabs/PowerHitZone"));
  zone->SetSize({0.2f, 0.3f});
  zone->StratOperation();
  player.PressAt(OnTheField);
  player.MoveBy({0, 400});
  const Zone pitches = InGame().strikeZone->Pitches();
  EXPECT_FLOAT_EQ(zone->object->position.y + 0.15f, pitches.centre.y + pitches.size.y / 2);
  for (float x : {0.1f, 0.11f}) {
    ThePitch().pitchingArrive.arrivePos = pitches.centre + Vec3::Right * x;
    EXPECT_EQ(zone->CheckPowerHitZone(), x == 0.1f);
  }
}

}  // namespace
