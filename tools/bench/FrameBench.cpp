// A headless frame about as full as one of a match: 300 objects, 60 sequences and 20 figures that play clips.
#include "engine/scene/App.h"
#include "engine/scene/Template.h"
#include "engine/world/Animator.h"
#include "engine/world/Figure.h"
#include "tools/bench/Bench.h"

namespace {

constexpr int Objects = 300, Sequences = 60, Figures = 20;
constexpr const char* Moves[] = {"Win", "Lobby_Team_Pitcher_01", "Lobby_Team_Hitter_01", "ConceptMotion", "Wait"};

class Drifter : public Component {
 public:
  void OnFixedStep() override { object->position.x += Clock::FixedStepSeconds; }
  void OnFrame() override { object->position.z += Clock::Current().delta; }

  Sequence Co_Wander() {
    for (;;) {
      // Each round passes through three kinds of wait: for a frame, for a fixed step and for a
      // time.
      co_await NextFrame();
      co_await NextFixedStep();
      co_await Seconds(0.1f);
    }
  }

  // Both parameters are taken by value, so they live in the coroutine's own frame and outlast the
  // call that starts it.
  Sequence Co_Repeat(Ref<Animator> animator, std::string move) {
    for (;;) {
      animator->CrossFade(move, 0.2f);
      co_await While([animator] { return !animator->HasEnded(); });
    }
  }
};

}  // namespace

void Measure() {
  App app;
  App::Enter current(app);
  auto person = Template::Parse("<figure is='animator' states='Person' rootMotion='true' parts='Cap Glove'/>");
  std::vector<Ref<SceneObject>> hands;
  for (int i = 0; i < Objects; ++i) {
    auto drifter = SceneObject::Make()->Add<Drifter>();
    // The 60 sequences include those of the figures: objects 0 to 19 repeat a clip, 20 to 59
    // wander, and the other 240 just drift.
    if (i < Figures) {
      auto figure = Make<Figure>(person);
      hands.push_back(figure->Bone("Throw_Dummy_R"));
      drifter->Start(drifter->Co_Repeat(figure->object->Get<Animator>(), Moves[i % std::size(Moves)]));
    } else if (i < Sequences) {
      drifter->Start(drifter->Co_Wander());
    }
  }
  PrintFigure("frame.us", SecondsPerCall([&] { app.Frame(); }) * 1e6);

  auto poseAll = [&] {
    app.Frame();
    // Asking for a hand's place needs the pose of the bones above it, so the gap between the two
    // figures is the price of these 20 questions.
    for (const Ref<SceneObject>& hand : hands) hand->WorldPosition();
  };
  PrintFigure("frame.posed.us", SecondsPerCall(poseAll) * 1e6);
}
