#include "match/fielding/Placement.h"

#include <optional>

#include "app/global/FieldSpots.h"
#include "core/common/Maths.h"
#include "core/common/Motion.h"
#include "match/Match.h"
#include "match/character/BetweenSteps.h"
#include "match/field/BallPark.h"
#include "match/fielding/FielderAniManager.h"
#include "match/fielding/Situation.h"
#include "match/play/DefenceManager.h"
#include "match/running/Runner.h"
#include "model/team/BattleTeamData.h"
#include "tables/TableManager.h"
#include "tables/match/ShiftPositionTables.h"
#include "tables/match/StadiumTables.h"

namespace {

Vec3 SeenFromHome(int heading, float distance) {
  return {Common::Cos(heading) * distance, 0, Common::Sin(heading) * distance};
}

// A pick-off holds each runner at his base. On a steal the fielders wait at the base ahead of him, and at first.
std::optional<Vec3> PlaceToHoldRunner(DefencePosition part) {
  using enum DefencePosition;
  const bool isPickOff = Defence().m_status == DefenceManager::Status::PickOff;
  if (!isPickOff && Defence().m_status != DefenceManager::Status::Steal) return {};

  const auto isTaken = [](int base) { return Runners().GetRunnerCurrentBase(base) != -1; };
  if (part == B1 && isTaken(FirstBase)) return SeenFromHome(45, 28);
  if (part == B3 && isTaken(isPickOff ? ThirdBase : SecondBase)) return SeenFromHome(135, 28);
  if (!isTaken(isPickOff ? SecondBase : FirstBase)) return {};

  // The one on the side that the batter pulls to stays where he is.
  const bool pullsLeft = Game().GetNowHitterPosition() == HitterPosition::Left;
  if (part == B2 && pullsLeft) return SeenFromHome(87, 40);
  if (part == SS && !pullsLeft) return SeenFromHome(93, 40);
  return {};
}

}  // namespace

Vec3 Fielding::FielderBasePos(int base) {
  const Vec3 bag = BallPark::GetBasePos2(base);
  switch (base) {
    case ThirdBase: return bag + Vec3{0.3f, 0, 0};
    case SecondBase: return bag + Vec3{-0.1f, 0, -0.2f};
    case FirstBase: return bag + Vec3{-0.3f, 0, 0};
    default: return bag;
  }
}

Vec3 Fielding::GetInitPos(DefencePosition part) {
  constexpr int StandardShift = 1;
  const int shift = std::max(Game().GetDefenceTeam()->currentShiftBasicId, StandardShift);
  const int stadium = Game().m_data.m_currentStadium->StadiumBasicId;
  return FieldSpots::GetFormationPos(part, *Tables().shiftStadiumTable.Get(shift, stadium));
}

void Fielding::InitFielderPos(FieldPlayer& fielder) {
  const std::optional<Vec3> holding = PlaceToHoldRunner(fielder.part);
  fielder.pos = fielder.startPos = holding ? *holding : GetInitPos(fielder.part);
  fielder.model->Get<BetweenSteps>()->StepBack();
}

Vec3 Fielding::ClearOfTheWall(Vec3 point) {
  constexpr float Shoulders = 0.4f, StepBack = 0.02f, FarthestBack = 1.5f;
  const float outward = HeadingTo(BallPark::GetBasePos2(SecondBase), point);
  const Vec3 inside = Common::GetMoveAngleFrame(point, outward, -FarthestBack);
  while (BallPark::Fence_check(inside, Common::GetMoveAngleFrame(point, outward, Shoulders)) >= 0 &&
         Common::DistanceXZ(inside, point) > StepBack)
    point = Common::GetMoveAngleFrame(point, outward, -StepBack);
  return point;
}

void Fielding::SetFielderPos(FieldPlayer& fielder) {
  if (fielder.ani->IsAutoMoveCurrnetAni()) fielder.pos = ClearOfTheWall(fielder.ani->Position());
  fielder.pos.y = BallPark::GetBottomHeight(fielder.pos);
  fielder.ani->MoveTo(fielder.pos);
}
