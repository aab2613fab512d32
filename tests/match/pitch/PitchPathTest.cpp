/*
 * Checks the shapes of the pitches by geometry alone, with no match running. Each curve is loaded
 * by name, fitted to a release and an arrival, and then asked for points at shares of its way to
 * the plate. Break is measured as the difference from a four-seam between the same two ends, which
 * makes pitches comparable with each other and with the arrow angles in the table.
 */
#include <set>

#include "match/pitch/CsBezierCurve.h"
#include "match/pitch/PitchingBallPath.h"
#include "tables/cards/PitchTables.h"
#include "tests/support/GameTest.h"

namespace {

class PitchPathTest : public GameTest {
 protected:
  static constexpr Vec3 Hand{0, 1.9f, 17}, Middle{0, 0.75f, 0};

  static BezierCalculator Throw(std::string_view name, PitchDelivery delivery = {Hand, Middle}) {
    BezierCalculator path;
    path.bezierCurve = PitchShape::Load(name).Thrown(delivery);
    path.SetDistanceCorrect();
    return path;
  }

  // At that share of the way to the plate.
  static Vec3 At(const BezierCalculator& path, float way) {
    // The curve runs on past the plate, and dummyRate is the share of it that lies behind. If that
    // were 0.2, way 0.5 would ask for 0.4 and way 1 for 0.8.
    return path.GetPointInBezierCurve(way * (1 - path.dummyRate));
  }

  // How it moves, against a four-seam to the same spot, from there to the plate.
  static Vec2 BreakOf(std::string_view name, float from = 0.55f) {
    // Both balls end at the same spot, so the gap between them here is the movement still to come.
    // A pitch that is 0.3 higher than the four-seam must fall that much more, and y comes out as
    // -0.3.
    return (At(Throw("FourseamFastball"), from) - At(Throw(name), from)).XY();
  }

  static std::set<std::string> Names() {
    std::set<std::string> names;
    for (const auto& ball : Tables().pitchingBallTable.All()) names.emplace(ball->PathAssetName);
    return names;
  }
};

TEST_F(PitchPathTest, EveryPitchGoesFromTheHandThroughItsSpotInEqualSteps) {
  constexpr int Steps = 40;
  for (const std::string& name : Names()) {
    for (const PitchDelivery& delivery : {PitchDelivery{{-0.3f, 2.1f, 17}, {0.39f, 0.33f, 0}, false, 0.7f},
                                          PitchDelivery{{0.9f, 0.7f, 17.2f}, {-0.39f, 1.17f, 0}, true, 0}}) {
      SCOPED_TRACE(name);
      const BezierCalculator path = Throw(name, delivery);
      EXPECT_EQ(At(path, 0), delivery.release);
      EXPECT_LT(Distance(At(path, 1), delivery.arrival), 0.02f);
      EXPECT_LT(path.GetPointInBezierCurve(1).z, -3);  // Or the pitch might never end.
      const float first = Distance(At(path, 0), At(path, 1.0f / Steps));
      for (float step = 1; step < Steps; ++step) {
        const Vec3 from = At(path, step / Steps), to = At(path, (step + 1) / Steps);
        ASSERT_NEAR(Distance(from, to), first, 0.05f);
        ASSERT_LT(to.z, from.z);
        ASSERT_GT(to.y, 0.2f);
      }
    }
  }
}

TEST_F(PitchPathTest, EveryPitchBreaksWhereTheArrowOnItsButtonPoints) {
  for (const auto& ball : Tables().pitchingBallTable.All()) {
    const auto kind = PitchingBallType(ball->PitchingBallType);
    // A plain four-seam measured against itself has no break, and so no direction to compare.
    const bool isStraight = kind == PitchingBallType::FourseamFastball && ball->SpecialType == 0;
    if (isStraight || kind == PitchingBallType::MissFourseamFastball || kind == PitchingBallType::Knuckleball) continue;
    const Vec2 moves = BreakOf(ball->PathAssetName);
    const float clockwiseForThePitcher = Atan2(-moves.x, moves.y) * RadiansToDegrees;
    // DeltaAngle takes the shorter way round, so 270 in the table and -90 from Atan2 would agree.
    EXPECT_NEAR(DeltaAngle(ball->BallAngleUiInfo, clockwiseForThePitcher), 0, 15) << ball->PitchingBallId;
    EXPECT_GT(moves.Length(), 0.1f) << ball->PitchingBallId;
  }
}

TEST_F(PitchPathTest, PitchesDifferAsTheirNamesSay) {
  const std::pair<const char*, const char*> moreThan[] = {
      {"SlowCurve", "CurveBall"}, {"CurveBall", "PowerCurve"},   {"PowerCurve", "Slider"},     {"Slider", "Cutter"},
      {"ForkBall", "Splitter"},   {"Sinker", "TwoseamFastball"}, {"Screwball", "CircleChange"}};
  for (auto [more, less] : moreThan) EXPECT_GT(BreakOf(more).Length(), BreakOf(less).Length() * 1.1f) << more;

  // A signature pitch does more of its kind's work in the last quarter.
  const std::pair<const char*, const char*> signatures[] = {{"TrapdoorSinker", "Sinker"},
                                                            {"RazorSlider", "Slider"},
                                                            {"ZipperCutter", "Cutter"},
                                                            {"LandslideSplitter", "Splitter"}};
  for (auto [signature, plain] : signatures)
    EXPECT_GT(BreakOf(signature, 0.75f).Length(), BreakOf(plain, 0.75f).Length() * 1.25f) << signature;

  // The sideways break still to come changes its sign twice between 0.3 and 0.8 of the way, so the
  // ball has to waver and not just bend.
  EXPECT_LT(BreakOf("Knuckleball").y, -0.2f);
  EXPECT_LT(BreakOf("Knuckleball", 0.3f).x, -0.1f);
  EXPECT_GT(BreakOf("Knuckleball", 0.55f).x, 0.1f);
  EXPECT_LT(BreakOf("Knuckleball", 0.8f).x, -0.1f);
}

TEST_F(PitchPathTest, NoTwoOfTheNineteenAreAlike) {
  const std::set<std::string> names = Names();
  EXPECT_EQ(names.size(), 19u);
  std::vector<std::pair<std::string, BezierCalculator>> earlier;
  for (const std::string& name : names) {
    const BezierCalculator path = Throw(name);
    for (const auto& [other, otherPath] : earlier) {
      float widest = 0;
      // One clear gap is enough: two paths may touch at the other places and still count as
      // different.
      for (float way : {0.3f, 0.55f, 0.8f})
        widest = std::max(widest, Distance(At(path, way).XY(), At(otherPath, way).XY()));
      EXPECT_GT(widest, 0.07f) << name << " and " << other;  // A ball's width.
    }
    // Added after the comparison, or the pitch would meet itself at distance 0. Nineteen names
    // make 171 pairs.
    earlier.emplace_back(name, path);
  }
}

TEST_F(PitchPathTest, ALeftHanderMirrorsTheBreakAndTheStatWidensIt) {
  const Vec3 plain = At(Throw("Slider"), 0.6f);
  // Hand and Middle both have an x of 0, so the mirrored path differs in nothing but the sign of
  // x.
  EXPECT_EQ(At(Throw("Slider", {Hand, Middle, true}), 0.6f), plain * Vec3(-1, 1, 1));
  EXPECT_NEAR(At(Throw("Slider", {Hand, Middle, false, 0.3f}), 0.6f).x / plain.x, 1.3f, 0.03f);
}

TEST_F(PitchPathTest, ASketchKeepsThePlateLastAndItsLineMeetsItsNodes) {
  const Ref<PitchingBallPath> sketch = SceneObject::Make()->Add<PitchingBallPath>();
  sketch->nodes.push_back({1, 0, 5});
  sketch->SetNewZposition(true);
  EXPECT_THAT(sketch->nodes, ElementsAre(Vec3(0, 0, 18.4f), Vec3(1, 0, 5), Vec3(), Vec3(), Vec3(0, 0, -3.5f)));
  sketch->Reposition();
  // The plate is node 3, so node 1 belongs a third of the way there: 18.4 * 2 / 3 is about 12.27.
  EXPECT_NEAR(sketch->nodes[1].z, 18.4f * 2 / 3, 0.001f);

  const std::vector<Vec3> line = PitchingBallPath::DrawPath(sketch->nodes);
  ASSERT_EQ(line.size(), 101u);
  // Four stretches of 25 steps make 101 points with the starting one, so node 2 sits at point 50
  // and node 4 at point 100.
  for (int node = 0; node < 5; ++node) EXPECT_LT(Distance(line[node * 25], sketch->nodes[node]), 0.001f);

  sketch->nodes.pop_back();
  sketch->SetNewZposition(false);
  EXPECT_EQ(sketch->nodes, sketch->setnodes);
}

}  // namespace
