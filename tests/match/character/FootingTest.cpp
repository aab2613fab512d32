#include "engine/world/Animator.h"
#include "engine/world/Figure.h"
#include "match/fielding/FielderAniManager.h"
#include "tests/match/play/PlayTest.h"

namespace {

// Follows everybody's shoes from picture to picture, and sums up by the state that plays.
class FootWatcher {
 public:
  struct Tally {
    float seconds = 0;  // That feet were on the ground.
    float slid = 0;     // Metres, meanwhile.
    float held = 0;     // Metres between the drawn foot and the clip's, times those seconds.
  };

  void Watch(const Ref<SceneObject>& model, const char* layer, float seconds) {
    if (!model || !model->IsShown()) return;
    Animator& animator = *model->Get<Animator>();
    const int index = animator.LayerIndex(layer);
    if (animator.LayerWeight(index) == 0) return;
    Figure& figure = *model->Get<Figure>();
    for (const char* bone : Footing::Ankles) {
      const auto [ankle, turn] = figure.DrawnJoint(bone);
      const Shoe now{ankle + turn * Footing::Heel * figure.Stature(), ankle + turn * Footing::Toe * figure.Stature(),
                     Clock::Current().gameTime.TotalSeconds()};
      const Shoe last = std::exchange(shoes[{&figure, bone}], now);
      const auto [from, to] = now.heel.y < now.toe.y ? std::pair(last.heel, now.heel) : std::pair(last.toe, now.toe);
      const float slid = Distance(Vec2{from.x, from.z}, Vec2{to.x, to.z});
      const bool wasPut = now.time - last.time > 1.5f * seconds || slid > 1;
      if (wasPut || std::max(from.y, to.y) > model->position.y + OnTheGround) continue;
      Tally& tally = tallies[Format("{0}.{1}", layer, animator.StateName(index))];
      tally.seconds += seconds;
      tally.slid += slid;
      tally.held += Distance(ankle, figure.Bone(bone)->WorldPosition()) * seconds;
    }
  }

  std::map<std::string, Tally> tallies;

 private:
  static constexpr float OnTheGround = 0.02f;

  struct Shoe {
    Vec3 heel, toe;
    double time = 0;
  };

  std::map<std::pair<Figure*, std::string>, Shoe> shoes;
};

using FootingTest = PlayTest;

TEST_F(FootingTest, PlantedFeetStayOnTheirSpots) {
  const struct {
    int angleX, angleY;
    float speed;
  } Balls[] = {{105, -2, 28}, {72, 22, 36}, {90, 40, 29}, {76, 0, 38}, {104, 15, 32}};
  for (const float seconds : {1 / 30.0f, 1 / 60.0f}) {
    SCOPED_TRACE(Format("frames of {0} s", seconds));
    FootWatcher watcher;
    for (const auto& [angleX, angleY, speed] : Balls) {
      Enter({.first = true});
      Stage::BatBall(angleX, angleY, speed);
      GivenDraws(0.7f);
      RunToThePlay();
      while (InGame().m_state == State::DefenseView) {
        app.Frame(Clock::Span(seconds));
        for (const FieldPlayer& fielder : Fielders().All()) watcher.Watch(fielder.ani->object, "Fielder", seconds);
        for (const STRunner& runner : Runners().All()) watcher.Watch(runner.model, "Runner", seconds);
      }
    }
    for (const char* state : {"Fielder.Run", "Fielder.CatchBefore", "Runner.Run", "Runner.Walk"}) {
      const FootWatcher::Tally& tally = watcher.tallies[state];
      ASSERT_GT(tally.seconds, 0.5f) << state;
      EXPECT_LT(tally.slid / tally.seconds, 0.3f) << state;
      // A stride that does not fit the pace would not slide either, but drag the legs.
      EXPECT_LT(tally.held / tally.seconds, 0.12f) << state;
    }
  }
}

}  // namespace
