/*
 * Turns a fielder's card, his position and the length of a throw into its speed, elevation, flight
 * time and scatter, then plans the catch at the other end. Power feeds the elevation, and both
 * feed the frame count that the receiver's run is measured against. SetBallTake works from what
 * the thrower's tInfo and TheFlight() already hold, so the distance, angles, target and flags must
 * be set and the ball's flight worked out before it is called. The plan it leaves in the
 * receiver's cInfo is built in order, each step reading the one before.
 */
#include "match/fielding/ThrowModel.h"

#include "core/common/Motion.h"
#include "match/fielding/Assignments.h"
#include "match/fielding/CatchStances.h"
#include "match/fielding/Ratings.h"
#include "match/fielding/Situation.h"
#include "match/running/Runner.h"
#include "model/cards/UserPlayerData.h"

namespace Fielding {
namespace {

constexpr float FlattestThrow = 3;
constexpr float BASECOVER_MISSCATCH_DIS = 1.2f;  // So far off the bag he still takes it with a foot on it.

// How far a throw may stray, along its way and across it. A long one strays less.
Vec2 GetThrowEllipse(const UserPlayerData& card, float dis) {
  using enum GMDefence;
  const float curve =
      Common::Sin(Tuning(ThrowBallArea1_Normal, card.rarity) * float(card.GetStat(StatusType::Throwing)));
  // The card's throwing stat only shortens the long axis through this term; the short axis is a
  // fixed ratio of the long one, so the ellipse keeps its shape as it shrinks.
  const float byArm = curve * Tuning(ThrowBallArea2_Normal, card.rarity) - Tuning(ThrowBallArea3_Normal, card.rarity);
  const float length =
      (Tuning(ThrowBallAreaLongAxisLength_Normal, card.rarity) - byArm) * (1 - Common::Sin(dis * 0.5f));
  return {length, length * Tuning(ThrowBallAreaShortAxisRatio_Normal, card.rarity)};
}

Vec2 WildThrowEllipse(const UserPlayerData& card) {
  const float length = Tuning(GMDefence::ThrowBallErrorAreaLongAxisLength_Normal, card.rarity);
  return {length, length * Tuning(GMDefence::ThrowBallErrorAreaShortAxisRatio_Normal, card.rarity)};
}

bool CoversThrowBase(const FieldPlayer& receiver) { return GetBaseCover(ThePlay().m_throwBase) == receiver.part; }

// Where he will be when the ball comes. A cover who cannot make it to his base pulls up to take it.
Vec3 ReceiverStandPoint(const FieldPlayer& receiver, const FieldPlayer& thrower) {
  constexpr float PullsUp = 1.5f;
  if (!CoversThrowBase(receiver)) return receiver.pos;
  const Vec3 bag = FielderBasePos(ThePlay().m_throwBase);
  // The distance he can cover while the ball is in the air, by the throw's stored length and
  // elevation.
  const float run = receiver.speed * float(GetBallFrame(thrower, thrower.tInfo.throwDis, thrower.tInfo.throwAngleY));
  if (Common::DistanceXZ(receiver.pos, bag) <= run) return bag;
  // If he can run 10 metres before the ball comes, he is placed 8.5 along the way. With less than
  // 1.5 to run, the floor at zero keeps the distance from turning negative.
  return Common::GetMoveTargetFrame(receiver.pos, bag, std::max(run - PullsUp, 0.0f));
}

// On the ground.
Vec3 NearestOnLine(Vec3 from, Vec3 through, Vec3 point) {
  from.y = through.y = point.y = 0;
  const Vec3 along = (through - from).Normalized();
  // The line has no ends here, so the result may lie behind the release point or beyond the
  // target.
  return from + along * Dot(point - from, along);
}

// How far the ball has come beyond the point, on the axis that the throw runs nearer to.
float DistancePast(Vec3 ball, Vec3 point, float heading) {
  // Headings run from -180 to 180, with 0 along +x and 90 along +z. At 30 the x axis decides, at
  // 90 the z axis, and at -90 the z axis with its sign turned, so that positive means past the
  // point whichever way the throw goes.
  if (std::fabs(heading) <= 45) return ball.x - point.x;
  if (std::fabs(heading) > 135) return point.x - ball.x;
  return heading > 0 ? ball.z - point.z : point.z - ball.z;
}

// The last frame before the ball passes the point; for one that dies on the way, about when it was due.
int GetTakeBallFrame(Vec3 from, Vec3 to, const FieldPlayer& thrower) {
  constexpr int Early = 20, LongFlight = 50, EarlierStill = 15, Searched = 100;
  const int early = std::max(GetBallFrame(thrower, Common::DistanceXZ(from, to), thrower.tInfo.throwAngleY) - Early, 0);
  // A throw due at frame 80 gives early 60 and is searched from 45 to 144; one due at 60 gives 40
  // and is searched from there. The search must begin before the ball arrives, since the first
  // frame found past the point ends it.
  const int first = early > LongFlight ? early - EarlierStill : early;
  for (int frame = first; frame < first + Searched; ++frame) {
    if (DistancePast(TheFlight().PositionAt(frame), to, thrower.tInfo.throwAngleX) >= 0) return frame - 1;
  }
  return early + Early;
}

// With a runner coming he stays on the bag if he can.
bool KeepsFootOnBag(const FieldPlayer& receiver, const FieldPlayer& thrower) {
  const int base = ThePlay().m_throwBase;
  if (!CoversThrowBase(receiver) || Runners().GetRunnerNextBase(base) < 0) return false;
  // A laser or direct throw holds him to the bag however far off the line he would stand.
  return Common::DistanceXZ(receiver.cInfo.caPos, FielderBasePos(base)) < BASECOVER_MISSCATCH_DIS ||
         thrower.tInfo.laserFlag || thrower.tInfo.directFlag;
}

bool CanStretchAtFirst(const stCatchAniInfo& take, const FieldPlayer& thrower) {
  constexpr float ShortestThrow = 5, LowestBall = 0.7f;
  // The stretch is for a batted ball only, on a throw long enough and a ball neither too low nor
  // above catching height.
  return ThePlay().m_throwBase == FirstBase && IsStatus(PlayStatus::Hitting) &&
         thrower.tInfo.throwDis > ShortestThrow && take.cbPos.y > LowestBall && take.cbPos.y <= CATCH_HEIGHT;
}

}  // namespace

float GetPower(const FieldPlayer& thrower, bool skill) {
  using enum GMDefence;
  const UserPlayerData& card = *thrower.card;
  const GMDefence basic =
      IsOutfielder(thrower.part) ? ThrowBallOutFieldBasicVelocity_Normal : ThrowBallInFieldBasicVelocity_Normal;
  const float curve =
      Common::Sin(Tuning(ThrowBallVelocity1_Normal, card.rarity) * float(card.GetStat(StatusType::Throwing)));
  // The third tuning value is taken off again after the curve is scaled, so a weak arm can end up
  // below the basic velocity of his position.
  const float power = Tuning(basic, card.rarity) + curve * Tuning(ThrowBallVelocity2_Normal, card.rarity) -
                      Tuning(ThrowBallVelocity3_Normal, card.rarity);
  if (!skill) return power;
  return power + card.GetSkillStat(SkillEffectType::SkEfBatter_Bf_ThrowBallVUp_Num) +
         card.GetSkillStat(SkillEffectType::SkEfBatter_Bf_DirectThrowBallVUp_Num);
}

int GetThrowBallAngleY(const FieldPlayer& thrower, float dis, bool tossCheck, bool laser) {
  using enum GMDefence;
  float angle = Tuning(ThrowBallAngle_TossLimit);
  // The toss angle stands only when the caller allows it and the throw is under TOSS_DIS. It still
  // passes through the floor and the truncation below.
  if (!tossCheck || dis >= TOSS_DIS) {
    // The flatter of the two that carry so far, if any does.
    constexpr float OutOfRange = 100;
    const float power = GetPower(thrower, laser);
    const float shareOfRange = dis * Ball::GRAVITY / (power * power);
    // This is the range formula, distance = v² sin(2a) / g, solved for a. If gravity were 9.8, a
    // power of 30 over 45 metres would give a share of 0.49 and about 14.7 degrees, cut to 14. At
    // a share of 1 or more no angle is worked out, and the 100 makes the limit for his position
    // win.
    angle = std::min(shareOfRange >= 1 ? OutOfRange : Asin(shareOfRange) / 2 * RadiansToDegrees,
                     Tuning(IsOutfielder(thrower.part) ? ThrowBallAngle_OutFieldLimit : ThrowBallAngle_InFieldLimit));
  }
  return Trunc(std::max(angle, FlattestThrow));
}

int GetBallFrame(const FieldPlayer& thrower, float dis) {
  return GetBallFrame(thrower, dis, float(GetThrowBallAngleY(thrower, dis, true, false)));
}

int GetBallFrame(const FieldPlayer& thrower, float dis, float angleY) {
  return Common::GetFrame(GetPower(thrower, false), angleY, dis, StepSeconds);
}

Vec3 SpreadThrow(const FieldPlayer& thrower, Vec3 target, float dis, float throwAngle) {
  const Vec2 usual = GetThrowEllipse(*thrower.card, dis);
  const bool wild = GetThrowerMiss(thrower);
  // Both draws are made whether the throw is wild or not, share first; changing their order would
  // change what later draws get.
  const float share = float(Game().GetRandomValue(0, 100)) * 0.01f;
  const int direction = Game().GetRandomValue(0, 360);
  // A good throw lands somewhere inside the usual ellipse, a wild one on its edge or outside. With
  // a usual length of 2, a wild one of 3 and a share of 0.5, the axis is 1 for a good throw and
  // 3.5 for a wild one.
  const Vec2 axes = wild ? usual + WildThrowEllipse(*thrower.card) * share : usual * share;
  const Vec2 point = Common::GetEllipseXY(axes.x, axes.y, throwAngle, {target.x, target.z}, float(direction));
  return {point.x, 0, point.y};
}

void SetBallTake(Vec3 releasePoint, const FieldPlayer& thrower) {
  FielderData& play = ThePlay();
  play.m_ballTaker = play.m_ballTakerTemp;
  FieldPlayer& receiver = Fielders()[play.m_ballTaker];
  // Cuts short any wait he still has, and leaves a value below zero alone.
  receiver.waitFrame = std::min(receiver.waitFrame, 0);

  stCatchAniInfo& take = receiver.cInfo;
  // He takes the ball on the line of the throw as it really goes, scatter included, at the spot
  // nearest to where he would stand.
  take.caPos = NearestOnLine(releasePoint, thrower.tInfo.throwTargetPos, ReceiverStandPoint(receiver, thrower));
  take.cbFrame = GetTakeBallFrame(releasePoint, take.caPos, thrower);
  take.cbPos = TheFlight().PositionAt(take.cbFrame);
  SetCatchAniEtc(receiver);
  // This must follow the line above that sets caPos, because the distance from the bag is judged
  // by that spot. Only caPos then moves to the bag; cbPos stays where the ball will be.
  if (KeepsFootOnBag(receiver, thrower)) {
    take.caPos = FielderBasePos(play.m_throwBase);
    if (CanStretchAtFirst(take, thrower)) {
      take.type = FielderCatchingType::BaseSpecialCatch;
      // Reaching out for the ball, he meets it one frame sooner.
      --take.cbFrame;
    }
  }
  // The draw is made in any play, but steals and pick-offs are never dropped.
  take.bSuc = !GetThrowBallCatchMiss(receiver) || IsRunnersPlay();
}

int GetBallFrameDetail(Vec3 throwingPos, Vec3 ballTakePos) {
  const BallData& flight = TheFlight();
  const bool bouncesFirst = Common::DistanceXZ(throwingPos, flight.PositionAt(flight.m_boundFrame)) <
                            Common::DistanceXZ(throwingPos, ballTakePos);
  const float heading = HeadingTo(throwingPos, ballTakePos);
  const int step = bouncesFirst ? 1 : -1;
  for (int frame = flight.m_boundFrame; frame >= 0 && frame <= flight.m_checkTotalFrame; frame += step) {
    const float past = DistancePast(flight.PositionAt(frame), ballTakePos, heading);
    if (past >= 0 && past <= 1) return frame;
  }
  return flight.m_checkTotalFrame;
}

}  // namespace Fielding
