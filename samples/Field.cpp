// A ballpark with three plays in a loop: a called strike, a single with a slide into third, and a fly ball caught.
#include <algorithm>

#include "engine/base/Numbers.h"
#include "engine/device/AudioSource.h"
#include "engine/device/SoundClip.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Sample.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Screen.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Label.h"
#include "engine/world/Director.h"
#include "engine/world/Figure.h"
#include "engine/world/StateMachine.h"
#include "engine/world/Trail.h"
#include "samples/FieldActor.h"

namespace {

// The ids of the layout's shots.
enum View { Crane = 1, BehindPlate, OnPitcher, OnBatter, FromCentre, AfterBall, OnRight, OnThird, OnCentre };

// In metres, with home plate at the origin, first base toward positive x and centre field toward
// positive z.
constexpr Vec3 First{19.03f, 0, 19.4f}, Second{0, 0, 38.438f}, Third{-19.03f, 0, 19.4f};
constexpr Vec3 SweetSpot{0, 0.75f, 0.25f};

// Shared by the pitch that is taken and the one that is hit. Co_Hit counts back from it to start
// the swing.
constexpr float PitchSeconds = 0.5f;
// How far short of third the run ends. Co_SlideInto covers the rest.
constexpr float SlideLength = 3.6f;

// Directs the plays as sequences that wait for one another. The plays share one ball, one cast and
// one released flag, so only one may run at a time.
class FieldSample : public Screen {
 public:
  void Fill(Layout& layout) override;
  void OnStart() override { Start(Co_Plays()); }
  void OnLateFrame() override;

 private:
  Sequence Co_Plays();
  Sequence Co_CalledStrike();
  Sequence Co_Single();
  Sequence Co_FlyOut();

  Sequence Co_Pitch();
  Sequence Co_Hit();
  Sequence Co_RunOut();
  Sequence Co_FirstToThird();
  Sequence Co_SlideInto(Vec3 base);
  Sequence Co_Release();
  Sequence Co_Fly(Vec3 goal, float seconds, float height, Ref<FieldActor> catching = {});

  // Clips announce the release under two names. Either one ends the wait in Co_Release.
  void OnEventThrowBall() { released = true; }
  void ThrowEvent() { released = true; }
  void TakePlaces();
  void Hold(const Ref<FieldActor>& actor, std::string_view bone);
  void Call(std::string text, std::string_view sound);
  void Sound(std::string_view name);

  Ref<Director> director;
  std::vector<Ref<FieldActor>> cast;
  Ref<FieldActor> pitcher, catcher, firstBaseman, secondBaseman, thirdBaseman, shortstop;
  Ref<FieldActor> leftFielder, centreFielder, rightFielder, batter, runner, umpire;
  Ref<SceneObject> ball, sparks, dust, call;
  Ref<Trail> trail;
  Ref<Label> callText;
  int pitches = 0;
  bool released = false;
};

SCREEN(FieldSample, Screen,
  WIDGETS(director, cast, pitcher, catcher, firstBaseman, secondBaseman, thirdBaseman, shortstop)
  WIDGETS(leftFielder, centreFielder, rightFielder, batter, runner, umpire, ball, trail, sparks, dust, call, callText)
  EVENTS(OnEventThrowBall, ThrowEvent))

// At its true size a far ball would be less than a pixel.
void FieldSample::OnLateFrame() {
  float distance = Distance(ball->WorldPosition(), director->object->position);
  // In flight the ball grows with distance and with the angle of view: at 100 metres and 20
  // degrees it is 100 * 20 / 400 = 5 times its size. Near the camera it stays at 1.3, and in a
  // hand at 1.2.
  float enlarged = trail->IsLive() ? std::max(distance * director->live->fieldOfView / 400, 1.3f) : 1.2f;
  ball->scale = Vec3::One * enlarged;
  trail->width = 0.07f * enlarged;
}

Sequence FieldSample::Co_Plays() {
  for (;;) {
    co_await Co_CalledStrike();
    co_await Co_Single();
    co_await Co_FlyOut();
  }
}

Sequence FieldSample::Co_CalledStrike() {
  TakePlaces();
  // The crane is set first, so that the change to the plate starts from there and not from the
  // last shot of the play before.
  director->Switch(Crane);
  director->Switch(BehindPlate);
  co_await Seconds(2.2f);
  co_await Co_Pitch();
  // The goal lies behind the plate, so the ball passes the batter on its way to the glove.
  co_await Co_Fly({0, 0.72f, -0.8f}, PitchSeconds, 0.25f, catcher);
  catcher->Play("Catch", 0);
  batter->Play("Hitter_NoSwing_Return");
  co_await Seconds(0.25f);
  umpire->Play("Strike");
  co_await Seconds(0.5f);
  Call("STRIKE!", "07_SFX_Strike");
  co_await Seconds(1.5f);
}

Sequence FieldSample::Co_Single() {
  constexpr Vec3 Spot{33, 0, 61};
  TakePlaces();
  director->Switch(OnPitcher);
  co_await Seconds(0.6f);
  co_await Co_Pitch();
  director->SwitchAfter(OnBatter, 0.12f);
  co_await Co_Hit();

  // Not awaited: the runner goes all the way to third while the ball is fielded and thrown.
  Start(Co_FirstToThird());
  // The 3.8 seconds are the sum of the three flights below, 2.1 + 1 + 0.7. Change them together,
  // or the glove closes at the wrong time.
  rightFielder->Field(Spot, 3.8f, FieldActor::Catch::Grounder);
  thirdBaseman->Cover(Third + Vec3{-0.3f, 0, 1.3f}, Spot, 0.8f, 5);
  shortstop->Cover({2, 0, 43}, Spot, 0.5f, 5);
  secondBaseman->Cover({19, 0, 47}, Spot, 0.3f, 6);
  centreFielder->Cover({22, 0, 75}, Spot, 0.4f);
  // The first two flights end on the ground, at 72 and 90 percent of the way, and each arc is
  // lower than the last: a ball that bounces and dies down.
  co_await Co_Fly(Spot * 0.72f, 2.1f, 6);
  director->Switch(OnRight);
  co_await Co_Fly(Spot * 0.9f, 1, 1.3f);
  co_await Co_Fly(Spot, 0.7f, 0.45f, rightFielder);

  co_await Seconds(0.35f);
  rightFielder->Face(Third);
  rightFielder->Play("Throw", "ThrowType", 1);
  // The ball changes from the glove to the throwing hand before the wait, so that it is there when
  // the clip lets go.
  Hold(rightFielder, "Throw_Dummy_R");
  co_await Co_Release();
  director->SwitchAfter(OnThird, 0.7f);
  // The spot is straight above his own feet, so Co_Field finds no way to run and only times the
  // catch. Its 2.7 seconds must match the flight on the next line.
  thirdBaseman->Field(thirdBaseman->object->position + Vec3::Up * 1.8f, 2.7f, FieldActor::Catch::Thrown);
  co_await Co_Fly(thirdBaseman->object->position + Vec3::Up * 1.8f, 2.7f, 8, thirdBaseman);
  Call("SAFE!", "07_SFX_Safe");
  co_await Seconds(0.7f);
  runner->Face(director->object->position);
  runner->Play("RunnerViewIdle", "IdleType", 1);
  co_await Seconds(2.2f);
}

Sequence FieldSample::Co_FlyOut() {
  constexpr Vec3 Spot{-17, 0, 83};
  TakePlaces();
  director->Switch(FromCentre);
  co_await Seconds(0.8f);
  co_await Co_Pitch();
  co_await Co_Hit();

  centreFielder->Field(Spot, 4.4f, FieldActor::Catch::Fly);
  // The runner goes less than halfway to second and waits there, watching whether the ball is
  // caught.
  runner->Cover(Mix(First, Second, 0.45f), Spot, 0.2f, 5.5f);
  leftFielder->Cover({-25, 0, 88}, Spot, 0.5f, 5.5f);
  shortstop->Cover({-10, 0, 54}, Spot, 0.5f, 5);
  secondBaseman->Cover(Second + Vec3::Forward, Spot, 0.5f, 5);
  // Started and not awaited, so that the shot can change after 1.7 seconds. The await further down
  // takes up the remaining 2.7.
  Running flight = Start(Co_Fly(Spot + Vec3::Up * 2, 4.4f, 23, centreFielder));
  co_await Seconds(1.7f);
  director->Switch(OnCentre);
  co_await flight;
  Call("OUT!", "07_SFX_Out");
  co_await Seconds(0.9f);
  centreFielder->Play("Idle", "IdleType", 1);
  co_await Seconds(1.8f);
}

// Until the ball leaves the hand.
Sequence FieldSample::Co_Pitch() {
  // Goes through four kinds of delivery in turn: 0, 1/3, 2/3, 1, and then 0 again.
  pitcher->Play("Pitching_Normal", "IdleType", static_cast<float>(pitches++ % 4) / 3);
  umpire->Play("Ready");
  co_await Co_Release();
  batter->Play("Swing_Ready");
  catcher->Play("Catch_Ready");
  Sound("07_effect_pitched ball1");
}

// From the release to the contact.
Sequence FieldSample::Co_Hit() {
  Running pitch = Start(Co_Fly(SweetSpot, PitchSeconds, 0.25f));
  // The swing starts early by as much as its clip needs to reach the ball. If contact came 0.2
  // seconds into the clip, he would start 0.3 after the release and meet the ball at 0.5.
  co_await Seconds(PitchSeconds - StateMachine::Named("Person")->ClipOf("Batter.Swing_Hit").TimeOf("OnEventContact"));
  // No fade, as the clip must run from its start for the contact to come on time.
  batter->Play("Swing_Hit", 0);
  co_await pitch;
  Sound("07_effect_batted ball3");
  sparks->Reshow();
  director->SwitchAfter(AfterBall, 0.55f);
  // Batter and runner have running to do. The others follow the ball with their eyes until Hold or
  // TakePlace ends it.
  for (const Ref<FieldActor>& actor : cast) actor->watches = actor == batter || actor == runner ? nullptr : ball;
  catcher->Play("Catch_Idle");
  umpire->Play("Stand_Idle", 0.9f);
  batter->Start(Co_RunOut());
}

Sequence FieldSample::Co_RunOut() {
  co_await Seconds(0.6f);
  batter->figure->ShowPart("Bat", false);
  // The role must change before the run, as Co_Run plays its state in the layer of the current
  // role.
  batter->Become("BatterRunner");
  co_await batter->Co_Run(First, 0.5f);
  batter->Play("Idle", 0.3f);
  batter->Face(Second);
}

Sequence FieldSample::Co_FirstToThird() {
  // This point lies outside the straight line from first to second, so he rounds the base in a
  // curve.
  co_await runner->Co_Run({7, 0, 34}, 0.5f);
  co_await runner->Co_Run(Second, 0.5f);
  co_await runner->Co_Run(Third, SlideLength);
  // Play also sets his pace to 0, so from here the slide alone carries him forward.
  runner->Play("Sliding", "SlidingType", 1);
  runner->Start(Co_SlideInto(Third));
  co_await Seconds(0.25f);
  Sound("07_effect_sliding");
  dust->SetParent(runner->object, SceneObject::Placement::KeepLocal);
  dust->Show();
}

Sequence FieldSample::Co_SlideInto(Vec3 base) {
  constexpr float SlideSeconds = 0.75f;
  Vec3 start = runner->object->position;
  for (float t = 0; t < 1;) {
    co_await NextFrame();
    t = Clamp01(t + Clock::Current().delta / SlideSeconds);
    // Fast at first and slowing to a stop: at half the time t * (2 - t) is 0.75, so 2.7 of 3.6
    // metres are behind him.
    runner->object->position = Mix(start, base, t * (2 - t));
  }
  runner->Play("Sliding_After");
}

Sequence FieldSample::Co_Release() {
  // Cleared first, or the release of an earlier throw would end this wait at once.
  released = false;
  co_await While([this] { return !released; });
}

// In an arc. Toward the end it bends to the glove, wherever that has got to.
Sequence FieldSample::Co_Fly(Vec3 goal, float seconds, float height, Ref<FieldActor> catching) {
  // Out of the hand before its position is read, so that start and goal are measured in the same
  // space.
  ball->SetParent(object);
  trail->object->Show();
  Vec3 start = ball->position;
  for (float t = 0; t < 1;) {
    co_await NextFrame();
    t = Clamp01(t + Clock::Current().delta / seconds);
    // The power keeps the bend to the very end: the glove counts for 8 percent at t = 0.9, about
    // half at 0.97 and fully at 1.
    Vec3 end = catching ? Mix(goal, catching->figure->Bone("Glove_L")->WorldPosition(), Pow(t, 24)) : goal;
    // The added height is 0 at both ends and equals the given height halfway, as 4 * 0.5 * 0.5 =
    // 1.
    ball->position = Mix(start, end, t) + Vec3::Up * (4 * height * t * (1 - t));
  }
  if (catching) Hold(catching, "Glove_L");
}

// Each play begins here, as the one before leaves people in other roles and places, the bat hidden
// and the dust showing.
void FieldSample::TakePlaces() {
  for (const Ref<FieldActor>& actor : cast) actor->TakePlace();
  batter->figure->ShowPart("Bat");
  dust->Hide();
  Hold(pitcher, "Throw_Dummy_R");
}

void FieldSample::Hold(const Ref<FieldActor>& actor, std::string_view bone) {
  ball->SetParent(actor->figure->Bone(bone));
  // The position is relative to the bone, so zero puts the ball right in the hand.
  ball->position = {};
  trail->object->Hide();
  // Whoever has the ball stops watching it, or he would stare at his own hand.
  actor->watches = nullptr;
}

void FieldSample::Call(std::string text, std::string_view sound) {
  callText->text = std::move(text);
  call->Reshow();
  Sound(sound);
}

void FieldSample::Sound(std::string_view name) {
  // The audio source is made at the first sound and used again for the later ones.
  object->GetOrAdd<AudioSource>()->PlayOneShot(SoundClip::Load(Assets::Find(SoundClip::Kind, name)));
}

}  // namespace

SAMPLE(field) {
  // Loaded in addition, so that the scene already there stays.
  Scenes::Current().Load("Ballpark", LoadSceneMode::Additive);
  Make(Template::Named("Samples/Field"));
}
