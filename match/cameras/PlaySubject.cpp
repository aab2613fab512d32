#include "match/cameras/PlaySubject.h"

#include <algorithm>

#include "engine/base/Numbers.h"
#include "match/Match.h"
#include "match/cameras/TheBall.h"
#include "match/character/BetweenSteps.h"
#include "match/field/Ball.h"
#include "match/field/BallPark.h"
#include "match/fielding/Fielder.h"
#include "match/play/DefenceManager.h"
#include "match/running/BaseRunning.h"
#include "match/running/Runner.h"

namespace {

using Question = PlayStory::Question;

constexpr Vec3 HeadHigh{0, 2, 0};
constexpr float AroundInfielder = 7, AroundPickUp = 7.5f, AroundFly = 5.4f;

float Headroom(float usual) { return Defence().IsScoreShown() ? -0.1f : usual; }  // The score stands below.

PlaySubject WithBall(Vec3 man, float around) {
  return {{man, man + HeadHigh, TheBall::PlaceSoon(), TheBall::Place()}, around, Headroom(0.25f)};
}

// The picture closes in on whoever waits for a fly, and stays with him when he has it.
float Tension() {
  constexpr float Wide = 1.1f, Close = 0.75f, HasIt = 0.65f;
  constexpr int ClosesIn = 110;  // Steps.
  const BallData& flight = TheFlight();
  if (ThePlay().m_bFlyOut) return TheBall::IsHeld() ? HasIt : 1;
  if (TheBall::IsHeld()) return Close;
  const bool isFly = flight.m_hitFlag && flight.m_bBallCreate && !flight.LeavesInTheAir();
  return isFly ? Lerp(Close, Wide, InverseLerp(0, ClosesIn, float(flight.m_boundFrame - flight.m_frame))) : 1;
}

// On the ground: where whoever gets it stands, or where it leaves the park or comes down.
Vec3 GoalOfTheBall() {
  const BallData& flight = TheFlight();
  const DefencePosition man = TheBall::Man();
  if (man != DefencePosition::NONE && !(flight.m_hitFlag && flight.LeavesInTheAir()))
    return OnGround(Fielders()[man].model->position);
  return flight.m_bBallCreate && TheBall::StepsToLanding() > 0 ? TheBall::Landing() : OnGround(TheBall::PlaceSoon());
}

PlaySubject OfCatch() {
  constexpr float AroundOutfielder = 9.6f, InfieldEnds = 42, OutfieldBegins = 65;
  const Vec3 man = TheBall::IsThrown() && !TheBall::IsThrowNear() ? OnGround(TheBall::PlaceSoon()) : GoalOfTheBall();
  const float depth = InverseLerp(InfieldEnds, OutfieldBegins, man.Length());
  PlaySubject subject = WithBall(man, Lerp(AroundInfielder, AroundOutfielder, depth) * Tension());
  // Others may be on their way to where it comes down.
  if (TheFlight().IsInTheAir()) subject.points.insert(subject.points.begin() + 2, TheBall::Landing());
  return subject;
}

// The taker, unless he and the ball are too far apart in a picture from behind the plate.
PlaySubject OfThrow() {
  constexpr float Near = 12, Far = 26;
  const Vec3 ball = OnGround(TheBall::PlaceSoon()), taker = GoalOfTheBall();
  const float aside = std::fabs(ball.x * taker.z - ball.z * taker.x) / std::max(ball.Length(), 1.0f);
  return WithBall(Mix(taker, ball, SmoothStep(InverseLerp(Near, Far, aside))), AroundInfielder);
}

// Where he will be when the throw arrives, and his last metres until then. Before that he runs into the picture, which
// does not have to wait for him.
Vec3 MeetingPoint(const STRunner& runner, int base, bool isTag) {
  const float lastMetres = base == HomePlate ? 7.5f : 9;
  const float farthest = runner.outFlag || isTag ? 20 : 13.5f;
  const DefencePosition taker = ThePlay().m_ballTaker;
  if (runner.currentBase == base && base != HomePlate && !runner.outFlag) return OnGround(runner.model->position);
  const int ballSteps = taker == DefencePosition::NONE ? 0 : Fielders()[taker].cInfo.cbFrame - TheFlight().m_frame;
  const int stepsShort = BaseRunning::GetRunArriveFrame(runner, base) - std::max(ballSteps, 0);
  const Vec3 bag = BallPark::GetBasePos2(base), way = OnGround(runner.model->position) - bag;
  const float ran = runner.outFlag ? way.Length() : runner.m_speed * float(std::max(stepsShort, 0));
  const float distance = std::min({std::max(ran, lastMetres), way.Length(), farthest});
  return bag + way.Normalized() * distance;
}

PlaySubject AtBase(const PlayStory& story) {
  constexpr float Around = 4.4f, Near = 9;
  const STRunner& runner = Runners()[story.runner];
  const Vec3 bag = BallPark::GetBasePos2(story.base), comer = MeetingPoint(runner, story.base, story.isTag);
  if (story.question == Question::Run) return {{bag, comer, comer + HeadHigh}, Around, 0, false};
  // Runner and baseman would be dots beside a throw from far off. After an out the ball may go elsewhere.
  if (runner.outFlag || Distance(TheBall::Place(), bag) >= Near)
    return {{bag, bag + HeadHigh, comer, comer + HeadHigh}, Around, 0, false};
  const Vec3 man = GoalOfTheBall();
  return {{bag, man, man + HeadHigh, comer, comer + HeadHigh, TheBall::PlaceSoon(), TheBall::Place()}, Around};
}

}  // namespace

PlaySubject PlaySubject::Of(const PlayStory& story) {
  switch (story.question) {
    case Question::Catch: return OfCatch();
    case Question::Throw: return OfThrow();
    case Question::Fly: return OfFly(false);
    case Question::PickUp: return WithBall(GoalOfTheBall(), AroundPickUp);
    case Question::Race:
    case Question::Run: break;
  }
  return AtBase(story);
}

// Whoever goes for it, or is nearest to where it comes down or leaves, and where he will be in a moment.
PlaySubject PlaySubject::OfFly(bool withWholeWay) {
  constexpr DefencePosition Outfield[] = {DefencePosition::LF, DefencePosition::CF, DefencePosition::RF};
  constexpr float WhoHasIt = 4, LastOfIt = 3.2f, Ahead = 12;  // The last in steps.
  const auto distance = [](DefencePosition part) { return Distance(Fielders()[part].pos, TheBall::Landing()); };
  DefencePosition part = TheBall::Man();
  if (part == DefencePosition::NONE) part = *std::ranges::min_element(Outfield, {}, distance);
  const SceneObject& model = *Fielders()[part].model;
  const bool isInTheAir = TheFlight().IsInTheAir();
  const Vec3 man = OnGround(model.position), end = TheBall::EndOfFly();
  const Vec3 soon = isInTheAir ? man + model.Get<BetweenSteps>()->LastStep() * Ahead : man;
  const auto seen = [&](Vec3 ball) {
    return withWholeWay || !isInTheAir ? ball : Mix(end, ball, LastOfIt / std::max(ball.y - end.y, LastOfIt));
  };
  return {{man, man + HeadHigh, soon, soon + HeadHigh, seen(TheBall::PlaceSoon()), seen(TheBall::Place())},
          TheBall::IsHeld() ? WhoHasIt : AroundFly,
          Headroom(0.45f)};
}

PlaySubject PlaySubject::OfFlyIn(int steps) {
  constexpr float Pace = 0.14f;  // Metres a step.
  const Vec3 from = OfFly(false).points.front(), way = TheBall::Landing() - from;
  const Vec3 man = from + way.Normalized() * std::min(way.Length(), Pace * float(steps));
  return {{man, man + HeadHigh, TheFlight().PositionAt(TheFlight().m_frame + steps)}, AroundFly};
}

Composition PlaySubject::SeenFrom(Vec3 eye, float aspect, float widest) const {
  constexpr float Margin = 1.2f;
  Composition picture = Composition::Around(eye, points, aspect * Part.Size().x / 2, Margin);
  const float least = 2 * Atan2(leastHeight / 2, Distance(eye, points.front())) * RadiansToDegrees;
  const float needed = picture.fieldOfView;
  picture.fieldOfView = std::min(std::max(needed, least), widest);
  picture.rise += std::max(picture.fieldOfView - needed, 0.0f) * headroom;
  picture.heading -= Part.Centre().x * picture.fieldOfView / 2 * aspect;
  if (!holdsTheBall) return picture;
  Rect part = Part;
  part.max.y = 0.74f;                                 // The names stand above,
  if (Defence().IsScoreShown()) part.min.y = -0.45f;  // and the score below.
  for (Vec3 ball : std::span(points).last(2)) picture = picture.Holding(eye, ball, aspect, part);
  return picture;
}
