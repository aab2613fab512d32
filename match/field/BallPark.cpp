#include "match/field/BallPark.h"

#include <algorithm>
#include <cmath>

#include "core/common/Maths.h"
#include "core/common/Shapes.h"
#include "engine/scene/App.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "match/Match.h"
#include "match/field/StadiumFence.h"
#include "tables/match/StadiumTables.h"

namespace BallPark {
namespace {

constexpr Vec3 BasePositions[] = {{0, 0, 0.2f}, {-19.03f, 0, 19.4f}, {0, 0, 38.438f}, {19.03f, 0, 19.4f}};
constexpr Vec3 MoundCentre{0, 0, 18};
constexpr float MOUND_CIR = 3;

struct StadiumsFence {
  Ref<StadiumFence> stadiumFence;
  std::vector<Vec3> m_fencePoint, m_firstFencePoint;  // With and without its blocks.
  std::vector<int> m_fencePointStep;
  std::vector<Ref<SceneObject>> blocks;
};

PerApp<StadiumsFence> currentFence;

// Which of the stadium's blocks belongs at that post, or -1.
int GetBlockObjectIndex(const StadiumsFence& fence, int fenceIdx) {
  constexpr float Near = 0.5f;
  const int first = fence.stadiumFence->startBlockIDX;
  for (int post = first; post >= 0 && post <= fence.stadiumFence->endBlockIDX; ++post) {
    if (std::fabs(fence.m_firstFencePoint.at(post).x - fence.m_fencePoint.at(fenceIdx).x) < Near) return post - first;
  }
  return -1;
}

}  // namespace

void SetBallPark() {
  const std::string name = "FenceNode_" + std::string(Game().m_data.m_currentStadium->StadiumResourceName);
  const Ref<StadiumFence> stadiumFence = Scenes::Current().Find(name)->Get<StadiumFence>();
  *currentFence = {stadiumFence, stadiumFence->nodes, stadiumFence->nodes,
                   std::vector<int>(stadiumFence->nodes.size())};
}

Vec3 GetBasePos2(int base) { return BasePositions[base > HomePlate && base < NoBase ? base : HomePlate]; }

Vec3 DockOutPos(Zez::HomeAway side) { return {side == Zez::HomeAway::Home ? 26.0f : -26.0f, 0, -5}; }

// The mound's formula holds in a square, whose corners therefore dip below the grass.
float GetBottomHeight(Vec3 point) {
  if (std::fabs(point.x) > MOUND_CIR || std::fabs(point.z - MoundCentre.z) > MOUND_CIR) return BALLPARK_BOTTOM_H;
  return MOUND_HEIGHT * Common::Sin((MOUND_CIR - Common::DistanceXZ(MoundCentre, point)) / MOUND_CIR * 90);
}

// As content/Models/Ballpark/DiamondParts.model draws it.
bool IsClay(Vec3 point) {
  constexpr Vec3 RubberPoint{0, 0, MOUND_DISTANCE};
  constexpr float SkinRadius = 29, CutOut = 4, FoulSide = 1.1f, PathEdge = 1, FarEdge = 26.1f, TrackWidth = 4.5f;
  constexpr float Diagonal = 0.70710678f;
  if (Common::DistanceXZ(MoundCentre, point) < MOUND_CIR) return true;
  for (int base : {HomePlate, FirstBase, SecondBase, ThirdBase}) {
    if (Common::DistanceXZ(GetBasePos2(base), point) < CutOut) return true;
  }
  // From home plate along the two foul lines.
  const float toFirst = (point.z + point.x) * Diagonal, toThird = (point.z - point.x) * Diagonal;
  const auto [nearer, farther] = std::minmax(toFirst, toThird);
  const bool isInfieldGrass = nearer > PathEdge && farther < FarEdge;
  if (Common::DistanceXZ(RubberPoint, point) < SkinRadius && nearer > -FoulSide) return !isInfieldGrass;
  return Fence_check(point, point + (point - RubberPoint).Normalized() * TrackWidth) != -1;
}

int CollisionBase(Vec3 point) {
  constexpr float BagRadius = 0.5f;
  for (int base : {FirstBase, SecondBase, ThirdBase}) {
    const Vec3 bag = GetBasePos2(base);
    if (Common::DistanceXZ(bag, point) < BagRadius) return point.x <= bag.x ? 1 : 0;
  }
  return -1;
}

Fence::Posts FencePoints() { return currentFence->m_fencePoint; }

int Fence_check(Vec3 before, Vec3 pos, int exFence) {
  const std::optional<Fence::Crossing> crossing = Fence::Check(FencePoints(), before, pos, exFence);
  return crossing ? crossing->segment + (crossing->over ? OverFence : 0) : -1;
}

void SetFenceHigh(int fenceIdx) {
  StadiumsFence& fence = *currentFence;
  const int block = GetBlockObjectIndex(fence, fenceIdx);
  if (block < 0) return;
  const StadiumFence& stadium = *fence.stadiumFence;
  const int steps = ++fence.m_fencePointStep.at(stadium.startBlockIDX + block);
  fence.m_fencePoint =
      Fence::Raised(fence.m_firstFencePoint, fence.m_fencePointStep, stadium.startBlockIDX, stadium.endBlockIDX);
  fence.blocks.push_back(Make(stadium.blockObject.at(block)));
  fence.blocks.back()->position.y = Fence::BlockHeight * float(steps);
}

void DestroyFenceBlock() {
  currentFence->m_fencePoint = currentFence->m_firstFencePoint;
  for (const Ref<SceneObject>& block : std::exchange(currentFence->blocks, {})) block->Destroy();
}

}  // namespace BallPark
