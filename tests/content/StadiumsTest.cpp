/*
 * Loads the scene of each stadium in the tables and measures its fence and its drawn model against
 * the tables and the needs of play. Fence checks treat the nodes as a line seen from above and
 * cast rays from home plate, which is the origin, through Crossings and Reach. Model checks cast
 * rays at the drawn triangles through Clearance. The single test at the end feeds both groups, so
 * ExpectSoundNodes runs first and shows that the later calls of Reach have exactly one crossing to
 * find.
 */
#include <algorithm>

#include "core/common/Shapes.h"
#include "engine/base/Numbers.h"
#include "engine/scene/Scenes.h"
#include "engine/world/MeshRenderer.h"
#include "match/field/StadiumFence.h"
#include "tables/match/ShiftPositionTables.h"
#include "tables/match/StadiumTables.h"
#include "tests/support/GameTest.h"

namespace {

using Nodes = std::vector<Vec3>;

constexpr size_t MostVertices = 40000;
constexpr size_t MostDrawCalls = 16;

// The cross product seen from above: its sign tells on which side of a the point b lies, and it is
// 0 when both are in line.
float Across(Vec3 a, Vec3 b) { return a.x * b.z - a.z * b.x; }

// How far from home plate the fence is met in a direction: 45 is the first-base line, 135 the third.
std::vector<float> Crossings(const Nodes& nodes, float degrees) {
  Vec3 way{Cos(degrees * DegreesToRadians), 0, Sin(degrees * DegreesToRadians)};
  std::vector<float> crossings;
  // The last node is not joined to the first, so a fence that goes all the way round has to close
  // itself in its list.
  for (size_t i = 0; i + 1 < nodes.size(); ++i) {
    // Both ends on one side means no crossing. An end exactly on the line counts as not positive,
    // so a node shared by two segments is not counted twice when the fence passes through it.
    if ((Across(way, nodes[i]) > 0) == (Across(way, nodes[i + 1]) > 0)) continue;
    Vec3 side = nodes[i + 1] - nodes[i];
    // Solves way * distance = node + s * side by crossing both with side. At 90 degrees, from (10,
    // 50) to (-10, 50) in x and z, this is 1000 / 20 = 50.
    float distance = Across(nodes[i], side) / Across(way, side);
    // The sides are told apart by the whole line through home plate, so a negative distance is a
    // crossing behind it.
    if (distance > 0) crossings.push_back(distance);
  }
  return crossings;
}

// Takes the first crossing in node order, not the nearest, and at() throws if there is none.
float Reach(const Nodes& nodes, float degrees) { return Crossings(nodes, degrees).at(0); }

void ExpectSoundNodes(const Nodes& nodes) {
  // The match reports a ball over segment k as k + 100.
  EXPECT_LE(nodes.size(), 100u);
  for (size_t i = 0; i + 1 < nodes.size(); ++i) {
    EXPECT_GT(std::fabs(nodes[i].x - nodes[i + 1].x), 0.1f) << "node " << i;
    EXPECT_GT(nodes[i].y, 0.5f) << "node " << i;
  }
  // No ball leaves without crossing the fence, and all of the diamond is inside it.
  for (int degrees = 0; degrees < 360; ++degrees) {
    // Fair ground, with 5 degrees to spare beyond each foul line, needs 45 m, which takes in
    // second base at 38.438 m. Elsewhere 10 m is enough.
    float least = degrees >= 40 && degrees <= 140 ? 45 : 10;
    EXPECT_THAT(Crossings(nodes, degrees), testing::ElementsAre(testing::Gt(least))) << degrees << " degrees";
  }
}

// The table gives lengths as text in feet: "400" becomes 121.92 m, and may be off by 0.8 feet,
// about 0.24 m. The longest length is sought among the nodes alone, since the farthest point of a
// straight segment is one of its ends.
void ExpectDistances(const Nodes& nodes, const QuintaroTable::StadiumBasic& stadium) {
  constexpr float Foot = 0.3048f, Tolerance = 0.8f * Foot;
  auto metres = [](const Text& shown) { return std::stof(std::string(shown)) * Foot; };
  float longest = 0;
  for (Vec3 node : nodes) longest = std::max(longest, Vec2{node.x, node.z}.Length());
  EXPECT_NEAR(Reach(nodes, 135), metres(stadium.LeftLength), Tolerance);
  EXPECT_NEAR(Reach(nodes, 90), metres(stadium.CenterLength), Tolerance);
  EXPECT_NEAR(Reach(nodes, 45), metres(stadium.RightLength), Tolerance);
  EXPECT_NEAR(longest, metres(stadium.LongestLength), Tolerance);
}

// The angles of the table are measured as in Reach, so each fielder is compared with the fence
// straight behind him and must stand more than 4.5 m short of it.
void ExpectFieldersInside(const Nodes& nodes, const QuintaroTable::ShiftStadium& shift) {
  constexpr float WarningTrack = 4.5f;
  for (auto [degrees, distance] : {
           // Only this first pair is spelled out; it gives the list its element type.
           std::pair{shift.DefencePosition1BAngle, shift.DefencePosition1BDistance},
           {shift.DefencePosition2BAngle, shift.DefencePosition2BDistance},
           {shift.DefencePosition3BAngle, shift.DefencePosition3BDistance},
           {shift.DefencePositionSsAngle, shift.DefencePositionSsDistance},
           {shift.DefencePositionLfAngle, shift.DefencePositionLfDistance},
           {shift.DefencePositionCfAngle, shift.DefencePositionCfDistance},
           {shift.DefencePositionRfAngle, shift.DefencePositionRfDistance},
       }) {
    EXPECT_LT(distance, Reach(nodes, degrees) - WarningTrack) << "formation " << shift.ShiftBasicId;
  }
}

// Each piece counts as one draw call. Each fence node must also have a drawn vertex at exactly its
// height and within 0.01 of it, so that the wall on screen is the wall the match plays with.
void ExpectCheapWithAWallAt(const Nodes& nodes, const Model& model) {
  std::vector<Vec3> drawn;
  for (const Model::Piece& piece : model.pieces) {
    for (const Mesh::Vertex& vertex : piece.mesh.vertices) drawn.push_back(vertex.position);
  }
  EXPECT_LE(drawn.size(), MostVertices);
  EXPECT_LE(model.pieces.size(), MostDrawCalls);
  for (Vec3 node : nodes) {
    EXPECT_TRUE(std::ranges::any_of(drawn, [&](Vec3 at) { return at.y == node.y && Distance(at, node) < 0.01f; }));
  }
}

// How far it is from a point, in a direction, to what is drawn there.
float Clearance(const Model& model, Vec3 from, Vec3 way) {
  // Stays infinite if nothing is hit, which fails the comparisons made with it.
  float nearest = INFINITY;
  for (const Model::Piece& piece : model.pieces) {
    auto corner = [&](size_t i) { return piece.mesh.vertices[piece.mesh.indices[i]].position; };
    for (size_t i = 0; i < piece.mesh.indices.size(); i += 3) {
      // The length of way is no limit: the roof of a dugout is expected about 1.3 away along a way
      // of length 1.
      auto hit = Common::GetIntersectionTriangle3D(corner(i), corner(i + 1), corner(i + 2), from, from + way);
      if (hit) nearest = std::min(nearest, Distance(from, *hit));
    }
  }
  return nearest;
}

// From behind home plate nothing stands before it.
void ExpectAScoreboardInPlainSight(const Model& model) {
  const auto face = std::ranges::find(model.pieces, "Scoreboard", &Model::Piece::material);
  ASSERT_NE(face, model.pieces.end());
  constexpr Vec3 Eye{0, 2, -9};
  std::vector<Vec3> corners;
  for (const Mesh::Vertex& vertex : face->mesh.vertices) corners.push_back(vertex.position);
  ASSERT_EQ(corners.size(), 4u);
  // Corners 0 and 1 have to be one edge and corners 2 and 3 the opposite one, in the same
  // direction, or the spots would not spread over the face. Anything more than 0.3 in front of a
  // spot shortens its clearance and fails.
  for (float across : {0.15f, 0.25f, 0.35f, 0.5f, 0.65f, 0.8f, 0.96f}) {
    for (float up : {0.06f, 0.35f, 0.65f, 0.93f}) {
      const Vec3 spot = Mix(Mix(corners[0], corners[1], across), Mix(corners[2], corners[3], across), up);
      EXPECT_NEAR(Clearance(model, Eye, spot - Eye), Distance(Eye, spot), 0.3f) << across << " across, " << up << " up";
    }
  }
}

// In the picture in which a pitch is hit (shot 1000), also on the narrowest screen. What hangs lowest of the HUD, in
// its corners, ends at 160 of 900 lines.
void ExpectAScoreboardBesideTheHud(const Model& model) {
  constexpr Vec3 Eye{0, 1.55f, -5};
  // The field of view is the vertical one, since half of it spans 450 of the 900 lines. 600 lines
  // to the side make the narrowest screen 4:3.
  constexpr float LookingDown = 4.2f, FieldOfView = 32.5f;
  constexpr float LinesToEdge = 600, LinesToHud = 450 - 160, Frame = 12;
  const auto face = std::ranges::find(model.pieces, "Scoreboard", &Model::Piece::material);
  ASSERT_NE(face, model.pieces.end());
  for (const Mesh::Vertex& corner : face->mesh.vertices) {
    // Turns the world against the camera's tilt, so that z becomes the depth and x and y the
    // offsets from the middle of the picture.
    const Vec3 seen = Quat::About(Vec3::Right, -LookingDown) * (corner.position - Eye);
    // Lines per metre at that depth: 450 / tan(16.25 degrees) is about 1544, so at a depth of 100
    // a metre takes 15.4 lines.
    const float lines = 450 / std::tan(FieldOfView / 2 * DegreesToRadians) / seen.z;
    EXPECT_LT(std::fabs(seen.x) * lines + Frame, LinesToEdge);
    EXPECT_LT(seen.y * lines + Frame, LinesToHud);
  }
}

// Who walks from home plate to an exit meets nothing on the way, and then stands under a roof, before a door.
void ExpectDugoutsAtTheExits(const Model& model) {
  for (Vec3 exit : {Vec3{26, 0, -5}, Vec3{-26, 0, -5}}) {
    for (float height : {0.45f, 0.95f, 1.8f}) {
      // The first thing met lies 0.1 to 0.5 beyond the exit, at the height of a shin, a waist and
      // a head.
      EXPECT_NEAR(Clearance(model, Vec3::Up * height, exit) - exit.Length(), 0.3f, 0.2f) << height << " m up";
    }
    // Measured from 1 m up, so the roof is 2.0 to 2.6 m above the ground.
    EXPECT_NEAR(Clearance(model, exit + Vec3::Up, Vec3::Up), 1.3f, 0.3f);
  }
}

void ExpectBasesAndMoundWhereTheRulesHaveThem(const Model& diamond) {
  // Looks down from 1 m above the place: a clearance of 0.95 means a height of 0.05. Where nothing
  // is drawn the height is minus infinity.
  auto heightAt = [&](Vec3 place) { return 1 - Clearance(diamond, place + Vec3::Up, -Vec3::Up); };
  for (Vec3 base : {Vec3{19.03f, 0, 19.4f}, {0, 0, 38.438f}, {-19.03f, 0, 19.4f}}) {
    for (Vec3 corner : {Vec3::Right, -Vec3::Right, Vec3::Forward, -Vec3::Forward}) {
      EXPECT_GT(heightAt(base + corner * 0.24f), 0.04f) << "base at x " << base.x;
    }
  }
  EXPECT_GT(heightAt({0, 0, 0.2f}), 0.005f);
  for (float degrees = 10; degrees < 360; degrees += 50) {
    for (float d = 0.1f; d < 3.6f; d += 0.3f) {
      Vec3 place = Vec3{0, 0, 18} + Quat::About(Vec3::Up, degrees) * Vec3::Forward * d;
      // The mound is a sine curve 3 m in radius: 0.28 high in the middle, 0.14 at 2 m and 0 from 3
      // m on. The samples at 3.1 and 3.4 m check that the ground around it is flat.
      float wanted = 0.28f * Sin(std::max(3 - d, 0.0f) * 30 * DegreesToRadians);
      EXPECT_NEAR(heightAt(place), wanted, 0.015f) << d << " m out, at " << degrees << " degrees";
    }
  }
}

using StadiumsTest = GameTest;

TEST_F(StadiumsTest, EachHasASceneWhoseFenceAgreesWithTheTablesAndWhoseCrowdMoves) {
  // With an empty table the loop would check nothing and still pass.
  ASSERT_GT(Tables().stadiumResourceTable.Count(), 0);
  for (const auto& variant : Tables().stadiumResourceTable.All()) {
    std::string name(variant->StadiumResourceName);
    SCOPED_TRACE(name);
    Scenes::Current().Load(name, LoadSceneMode::Additive);
    ASSERT_TRUE(RunUntil([&] { return Scenes::Current().IsLoaded(name); }));
    Ref<SceneObject> fence = Scenes::Current().Find("FenceNode_" + name);
    ASSERT_TRUE(fence);

    Nodes nodes = fence->Get<StadiumFence>()->Get_Pathpos();
    ExpectSoundNodes(nodes);
    ExpectDistances(nodes, *Tables().stadiumBasicTable.GetDataFromBasicID(variant->StadiumBasicId));
    for (const auto& shift : Tables().shiftStadiumTable.All()) {
      if (shift->StadiumBasicId == variant->StadiumBasicId) ExpectFieldersInside(nodes, *shift);
    }
    // Stadiums are loaded beside each other and this test unloads none, so the parts are looked up
    // below the root of this one.
    const Ref<MeshRenderer> mesh = Scenes::Current().Find(name)->Find("Stadium")->Get<MeshRenderer>();
    ExpectCheapWithAWallAt(nodes, *mesh->GetModel());
    ExpectDugoutsAtTheExits(*mesh->GetModel());
    ExpectAScoreboardInPlainSight(*mesh->GetModel());
    ExpectAScoreboardBesideTheHud(*mesh->GetModel());
    ExpectBasesAndMoundWhereTheRulesHaveThem(
        *Scenes::Current().Find(name)->Find("Diamond")->Get<MeshRenderer>()->GetModel());

    // Gives the crowd time to move. Exactly the two crowd materials may have shifted, so a wall or
    // lawn that slides fails as well.
    RunSeconds(0.3f);
    std::vector<std::string> moved;
    for (const Ref<Material>& material : mesh->materials) {
      if (material->textureOffset.y != 0) moved.push_back(material->name);
    }
    EXPECT_THAT(moved, testing::UnorderedElementsAre("Crowd", "CrowdFromAbove"));
  }
}

}  // namespace
