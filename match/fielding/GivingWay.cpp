#include "core/common/Motion.h"
#include "match/character/BetweenSteps.h"
#include "match/fielding/FielderAniManager.h"
#include "match/fielding/Movement.h"
#include "match/fielding/Situation.h"
#include "match/running/Runner.h"

namespace Fielding {
namespace {

bool CoversThePlate(const FieldPlayer& fielder) { return fielder.job == FielderJob::Cover_Home; }

// Nobody throws to him, and he has nobody to tag.
bool IsFree(const FieldPlayer& fielder) {
  if (CoversThePlate(fielder)) return ThePlay().m_throwBase != HomePlate && ThePlay().m_ballTaker != fielder.part;
  return fielder.job == FielderJob::None || fielder.job == FielderJob::DockOut;
}

}  // namespace

void GiveWay(const FieldPlayer& fielder) {
  constexpr float Near = 3, Room = 1.2f, BesideThePlate = 1, Pace = 0.05f;  // Metres, and metres a step.
  constexpr Vec3 TowardTheMound{-0.8f, 0, 1.6f};                            // There he hides no scorer.
  Vec3& aside = fielder.model->Get<BetweenSteps>()->aside;
  Vec3 wanted;
  for (const STRunner& runner : Runners().All()) {
    if (runner.nextBase != HomePlate || !IsFree(fielder)) continue;
    const Vec3 place = fielder.pos + aside;
    const Vec3 away{place.x - runner.pos.x, 0, place.z - runner.pos.z};
    if (away.Length() < Near) {
      wanted = aside + away.Normalized() * std::max(Room - away.Length(), 0.0f);
    } else if (CoversThePlate(fielder) && DistanceToBase(fielder, HomePlate) > BesideThePlate) {
      wanted = TowardTheMound;
    }
  }
  if (wanted == aside) return;
  fielder.ani->ShuffleAside(Common::DiffAngle(fielder.angle, HeadingTo(aside, wanted)) > 0);
  aside = Common::GetMoveTargetFrame(aside, wanted, Pace);
}

}  // namespace Fielding
