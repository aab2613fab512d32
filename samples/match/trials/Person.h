// A model of somebody at the phone. It sees what the screen shows, errs as people do, and acts only by a finger.
#pragma once

#include "engine/base/Geometry.h"
#include "engine/base/Random.h"
#include "engine/device/Input.h"
#include "engine/scene/Screen.h"

class Person : public Screen {
 public:
  struct Habits {
    float timingError;  // Seconds, of the swing and at the gauge,
    float aimError;     // and metres: standard deviations.
    float swingsAtStrikes, swingsAtBalls;
    float pitchesOut;  // How far from the middle of the zone to its corners, 0 to 1.

    // The shares of the turns in which it tries something else.
    float aims = 0, bunts = 0, steals = 0, picksOff = 0, shifts = 0, usesItems = 0;
    float aimsUnder = 0;  // Metres under the ball.
  };
  static const Habits Practised, Newcomer, Clumsy;
  // One of the two, who also tries everything else now and then.
  static Habits Adventurous(Random& lot);

  // It plays the user's side of every match from now on, until its object is destroyed.
  static Ref<Person> Sit(const Habits& habits, uint64_t seed);

  // A finger comes down on the middle of a button, or leaves it.
  static void Finger(Touch::Stage stage, SceneObject& button);

  Habits habits = Practised;

 private:
  Sequence Co_Play();

  Sequence Co_ConsiderSteal();
  Sequence Co_Bat();
  Sequence Co_TimedSwing();
  Sequence Co_AimedSwing();
  Sequence Co_AwaitTheBall();

  Sequence Co_Pitch();
  Sequence Co_StopGauge();

  Sequence Co_Tap(Ref<SceneObject> button);
  Sequence Co_ConsiderItem();
  Sequence Co_TapRunner(int base);

  bool Chance(float share) { return random.Value() < share; }
  float Error(float deviation);
  Vec3 Beside(Vec3 aim) { return aim + Vec3{Error(habits.aimError), Error(habits.aimError), 0}; }

  Random random;
};
