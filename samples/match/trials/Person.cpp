/*
 * Plays the user's side of a match through touches alone. One endless coroutine looks each frame
 * at what the screen offers, and hands over to a routine for a steal, a turn at bat or a pitch,
 * which picks what to do by chance from the habits. Conditions such as CanBat are asked again
 * after waits, because the match may have moved on or ended meanwhile. Timing and aim are worked
 * out exactly from the ball, the zone or the gauge, and then spoilt by a random error.
 */
#include "samples/match/trials/Person.h"

#include "core/CameraManager.h"
#include "core/CommonDefine.h"
#include "engine/base/Format.h"
#include "engine/device/Display.h"
#include "engine/scene/Clock.h"
#include "engine/widgets/Canvas.h"
#include "engine/widgets/TouchRouter.h"
#include "match/Match.h"
#include "match/batting/BtnHit.h"
#include "match/batting/HitCursor.h"
#include "match/control/InGameController.h"
#include "match/hud/UIInGame.h"
#include "match/hud/buttons/StolenBase.h"
#include "match/hud/shifts/InGameShiftUI.h"
#include "match/items/InGameConsumableItemSlot.h"
#include "match/items/InGameConsumableUI.h"
#include "match/pitch/BtnPitcher.h"
#include "match/pitch/Pitcher.h"
#include "match/pitch/PitcherGauge.h"
#include "match/pitch/PitchingBallControl.h"
#include "match/pitch/StrikeZone.h"
#include "match/play/DefenceManager.h"
#include "match/running/Runner.h"
#include "model/cards/UserPitcherData.h"

namespace {

constexpr float SecondsOfThought = 0.8f;

// Left of the zone, where no button lies.
Vec2 OnTheField() { return Display::Current().Size() * Vec2{0.3f, 0.5f}; }
void Report(Touch::Stage stage, Vec2 pixel) { Input::Current().Report(Touch{0, stage, pixel}); }

Vec2 PixelOf(SceneObject& button) { return Canvas::Of(button)->ToPixel(button.WorldPosition()); }
// The router is asked what a touch on the button's middle would meet. That may be the button or
// something inside it; anything lying in front, or nothing at all, makes this false.
bool IsWithinReach(SceneObject& button) {
  const Ref<TouchArea> touched = TouchRouter::Pick(PixelOf(button));
  return touched && touched->object->IsWithin(button);
}

// Where a finger that began on the field has moved an aim from the middle of the zone to that point.
Vec2 DraggedTo(Vec3 point) {
  // Only the distance between the two points on the screen counts. A point seen 40 pixels to the
  // right of the zone's middle gives a touch 40 pixels to the right of OnTheField, so the drag has
  // to begin exactly there.
  const Camera& camera = *CameraManager::Instance()->mainCamera;
  const Vec3 middle = InGame().strikeZone->strikeCenterPosition;
  return OnTheField() + (camera.WorldToScreen(point) - camera.WorldToScreen(middle)).XY();
}

// The instance is tested first, so that nothing else is evaluated without a match. The conditions
// below all begin with this one, and can therefore be asked at any time.
bool IsPlaying() { return InGameController::Instance() && InGame().IsAtThePlate() && !Game().IsUserAutoPlay; }
bool CanSteal() { return IsPlaying() && Game().IsMyAttack() && Hud().stolenBase->IsLive(); }
bool CanBat() { return IsPlaying() && Game().IsMyAttack() && Hud().btnHit->IsLive(); }
bool CanChoosePitch() { return IsPlaying() && Hud().btnPitcher->IsLive(); }
bool IsGaugeSweeping() { return IsPlaying() && Hud().pitcherGauge->IsSweeping(); }
bool IsPitchInTheAir() { return IsPlaying() && Defence().m_pitchingBallShow; }

// The way left, divided by the way of one step, gives the steps left. With the ball at 3, the
// sweet spot at 1 and GetBallZ(-1) at 3.5, that is 2 / 0.5 = 4 steps. It turns negative once the
// ball is past.
float SecondsToTheSweetSpot() {
  const PitchingBallControl& ball = *InGame().pitchingBall;
  const float sweetSpot = (Tuning(GMType::HittingCheckMinZ) + Tuning(GMType::HittingCheckMaxZ)) / 2;
  return (ball.BallZ() - sweetSpot) / (ball.GetBallZ(-1) - ball.BallZ()) * StepSeconds;
}

}  // namespace

const Person::Habits Person::Practised{0.035f, 0.06f, 0.85f, 0.25f, 0.75f};
const Person::Habits Person::Newcomer{0.07f, 0.12f, 0.8f, 0.55f, 0.2f};
const Person::Habits Person::Clumsy{0.12f, 0.2f, 0.85f, 0.75f, 0.1f};

Person::Habits Person::Adventurous(Random& lot) {
  Habits habits = lot.Value() < 0.5f ? Practised : Newcomer;
  habits.aims = 0.4f;
  habits.bunts = habits.picksOff = 0.1f;
  habits.steals = habits.shifts = habits.usesItems = 0.25f;
  return habits;
}

Ref<Person> Person::Sit(const Habits& habits, uint64_t seed) {
  const Ref<SceneObject> seat = SceneObject::Make("Person");
  // The seat has to outlive a change of scene, as one person plays match after match.
  seat->KeepAcrossScenes();
  const Ref<Person> person = seat->Add<Person>();
  person->habits = habits;
  person->random = Random(seed);
  person->Start(person->Co_Play());
  return person;
}

// Each condition is asked afresh after the routine before it has ended. The wait in the loop's
// head lets a frame pass even when there is nothing to do.
Sequence Person::Co_Play() {
  for (;; co_await NextFrame()) {
    if (CanSteal()) co_await Co_ConsiderSteal();
    if (CanBat()) co_await Co_Bat();
    if (CanChoosePitch()) co_await Co_Pitch();
  }
}

// At the plate.

Sequence Person::Co_ConsiderSteal() {
  if (Chance(habits.steals)) co_await Co_TapRunner(FirstBase);
  co_await Co_ConsiderItem();
  // Waiting until the chance is gone makes this one draw for each chance. Otherwise Co_Play would
  // come back and draw again, and a small share would soon grow into a near certainty.
  co_await While(CanSteal);
}

Sequence Person::Co_Bat() {
  // The aims are asked only if no bunt was drawn. With bunts at 0.1 and aims at 0.4, 10% are
  // bunts, 0.9 * 0.4 = 36% power swings and 54% contact.
  const HittingType type = Chance(habits.bunts)  ? HittingType::Bunt
                           : Chance(habits.aims) ? HittingType::Power
                                                 : HittingType::Contact;
  if (type != InGame().hitCursor->hittingType) {
    co_await Co_Tap(Hud().btnHit->object->FindBelow(type == HittingType::Contact ? "Normal" : ToText(type)));
  }
  co_await While([] { return CanBat() && !IsPitchInTheAir(); });
  if (!CanBat()) co_return;
  const HitCursor& cursor = *InGame().hitCursor;
  // A bunt needs no swing, so it draws nothing here. Otherwise the share depends on whether this
  // pitch goes through the zone.
  if (!cursor.Bunt() && Chance(InGame().strikeZone->CheckStrikeZone() ? habits.swingsAtStrikes : habits.swingsAtBalls))
    co_await (cursor.IsPowerSwingEff() ? Co_AimedSwing() : Co_TimedSwing());
  // Stays until this pitch is over, or Co_Play would start a second turn on the same ball.
  co_await While([] { return CanBat() && (IsPitchInTheAir() || ThePitch().CatcherBall); });
}

Sequence Person::Co_TimedSwing() {
  co_await Co_AwaitTheBall();
  Report(Touch::Stage::Began, OnTheField());
  co_await NextFrame();
  Report(Touch::Stage::Ended, OnTheField());
}

Sequence Person::Co_AimedSwing() {
  // The aim, with its error, is settled once before the wait. Unlike in Co_TimedSwing the finger
  // is already down while the ball comes, and lifting it is what is timed.
  const Vec2 aim = DraggedTo(Beside(ThePitch().pitchingArrive.arrivePos - Vec3::Up * habits.aimsUnder));
  Report(Touch::Stage::Began, OnTheField());
  co_await NextFrame();
  Report(Touch::Stage::Moved, aim);
  co_await Co_AwaitTheBall();
  Report(Touch::Stage::Ended, aim);
}

// A touch is heard before the next frame's steps, so the swing is judged by where the ball is now. The error is one of
// real time, and vanishes where the tutorial's time stands still.
Sequence Person::Co_AwaitTheBall() {
  // Drawn once for the whole wait; a positive error swings late, a negative one early.
  const float late = Error(habits.timingError);
  const Clock& clock = Clock::Current();
  // Stopping at half a frame before the moment picks the frame nearest to it. With frames of 0.04
  // seconds the wait ends at 0.02 or less to go, and so misses by no more than about 0.02 either
  // way.
  co_await While([late, &clock] {
    return IsPitchInTheAir() &&
           SecondsToTheSweetSpot() + late * clock.timeScale > std::max(clock.delta, Clock::FixedStepSeconds) / 2;
  });
}

// On the mound.

Sequence Person::Co_Pitch() {
  co_await Seconds(SecondsOfThought);
  if (CanChoosePitch()) co_await Co_ConsiderItem();
  // Each tap takes several frames, so whether a pitch can still be chosen is asked before every
  // further step.
  if (CanChoosePitch() && Chance(habits.shifts)) {
    const auto formations = Hud().inGameShiftUI->object->GetAllBelow<InGameShiftIconUI>();
    co_await Co_Tap(formations[random.Range(0, int(formations.size()))]->object);
  }
  // The upper bound is left out of the draw, hence the + 1 that lets first base be drawn too.
  if (CanChoosePitch() && Chance(habits.picksOff)) co_await Co_TapRunner(random.Range(ThirdBase, FirstBase + 1));
  if (!CanChoosePitch()) co_return;

  int slot = 0;
  // Draws again until the slot holds a pitch, so the pitcher must have at least one among these
  // slots.
  do slot = random.Range(0, CommonDefine::OWNMAXBALLTYPE);
  while (!InGame().pitcher->GetBallData(slot));
  // Slots count from 0 and the buttons from 1: slot 0 is Btn1.
  co_await Co_Tap(Hud().btnPitcher->object->FindBelow(Format("Btn{0}", slot + 1)));
  co_await While([] { return IsPlaying() && ThePitch().ballData && !ThePitch().IsBadBall && !IsGaugeSweeping(); });
  if (IsGaugeSweeping()) co_await Co_StopGauge();
}

// It goes for the critical band at the far end, on the first pass.
Sequence Person::Co_StopGauge() {
  const Zone strikes = InGame().strikeZone->Strikes();
  // One of the four corners, each as likely. In a zone 0.4 wide and 0.6 high, a pitchesOut of 0.75
  // aims 0.15 to the side and 0.225 up or down from the centre.
  const Vec2 corner = strikes.size / 2 * Vec2{Chance(0.5f) ? 1.0f : -1.0f, Chance(0.5f) ? 1.0f : -1.0f};
  const Vec2 aim = DraggedTo(Beside(strikes.centre + ToVec3(corner * habits.pitchesOut)));
  Report(Touch::Stage::Began, OnTheField());
  co_await NextFrame();
  Report(Touch::Stage::Moved, aim);

  const PitcherGauge& gauge = *Hud().pitcherGauge;
  const GaugeBands& bands = gauge.bands;
  // A place on the sweep as a share of its length. Bands of 10, 20 and 10 with a basicStep of 100
  // would give 1 - 40 / 2 / 100 = 0.8.
  const float critical = 1 - float(bands.badRange + bands.perfectRange + bands.criticalRange) / 2 / bands.basicStep;
  const float pass = GaugeSweep::Of(ThePitch(), *InGame().pitcher->pitcherData).maxTime;
  // The cursor moves once more before it stops.
  const float wait = (critical - gauge.CursorPlace()) * pass + Error(habits.timingError);
  // One frame is for that last move, and the half evens out that a wait can end only on a frame.
  // At 0.02 seconds a frame, 0.7 becomes 0.67.
  co_await Seconds(wait - 1.5f * Clock::Current().delta);
  Report(Touch::Stage::Ended, aim);
}

// The finger.

void Person::Finger(Touch::Stage stage, SceneObject& button) { Report(stage, PixelOf(button)); }

// What slides in or away may still be in front of it.
Sequence Person::Co_Tap(Ref<SceneObject> button) {
  const TimeSpan patience = Clock::Current().gameTime + Clock::Span(SecondsOfThought);
  // Gives up waiting after SecondsOfThought of game time and taps all the same, unless the button
  // has gone.
  co_await While([=] { return button->IsShown() && !IsWithinReach(*button) && Clock::Current().gameTime < patience; });
  if (!button->IsShown()) co_return;
  // Taken once, so that the finger leaves where it came down even if the button moves in between.
  const Vec2 pixel = PixelOf(*button);
  for (Touch::Stage stage : {Touch::Stage::Began, Touch::Stage::Ended}) {
    Report(stage, pixel);
    co_await NextFrame();
  }
}

// They slide in, and an early tap would meet the one beside.
Sequence Person::Co_ConsiderItem() {
  // A share of 0 returns before Chance, and so uses up no draw of the seeded sequence.
  if (habits.usesItems == 0 || !IsPlaying() || !Chance(habits.usesItems)) co_return;
  co_await Seconds(SecondsOfThought / 2);
  if (!IsPlaying()) co_return;  // The match may have been left meanwhile.
  const auto slots = Consumables().object->GetAllBelow<InGameConsumableItemSlot>(SceneObject::Hidden::Skip);
  if (!slots.empty()) co_await Co_Tap(slots[random.Range(0, int(slots.size()))]->object);
}

Sequence Person::Co_TapRunner(int base) { co_await Co_Tap(Hud().stolenBase->ButtonOf(base)); }

// Twelve even draws add up to a bell curve whose deviation is 1.
float Person::Error(float deviation) {
  // Twelve draws from 0 to 1 have a mean of 6, which the start takes off. The sum stays within 6
  // either way, so a deviation of 0.035 errs by 0.21 at the most.
  float sum = -6;
  for (int draw = 0; draw < 12; ++draw) sum += random.Value();
  return sum * deviation;
}
