// Contact sheets of the person's clips, each at eight moments. A page lasts a second: choose one with --after.
#include "engine/base/Strings.h"
#include "engine/scene/Sample.h"
#include "engine/scene/Template.h"
#include "engine/world/Animator.h"
#include "engine/world/Figure.h"

namespace {

struct Strip {
  const char* state;
  const char* parts;
  float facing;                // Degrees; at 90 it moves to the right.
  std::vector<float> seconds;  // Spread evenly if left out.
};

constexpr const char* Fielder = "Cap Glove";
constexpr const char* Batter = "Helmet Bat BattingGlove ArmGuard FootGuard";
constexpr const char* Runner = "Helmet BattingGlove";

const Strip Strips[] = {
    {"Pitch", Fielder, 90, {0, 0.68f, 0.92f, 1.08f, 1.2f, 1.3f, 1.48f, 2.2f}},
    {"Swing", Batter, 90, {0, 0.12f, 0.22f, 0.265f, 0.3f, 0.35f, 0.44f, 0.8f}},
    {"Throw", Fielder, 90, {0, 0.17f, 0.32f, 0.39f, 0.44f, 0.54f, 0.68f, 1.1f}},
    {"Run", Runner, 100},
    {"Slide", Runner, 110},
    {"Dive", Fielder, 115},
    {"CatchHigh", Fielder, 140},
    {"FieldGrounder", Fielder, 135},
    {"Bunt", Batter, 140},
    {"UmpireStrike", "Mask Protect", 160},
    {"Cheer", "Cap", 160},
    {"Walk", "Cap", 100},
    {"CatcherCatch", "Mask Protect GloveC", 145},
    {"Ready", Fielder, 150},
    {"Idle", Fielder, 0},
};

constexpr int RowsOnPage = 3, Moments = 8;
constexpr Vec2 Cell{1.72f, 2.65f};

class ContactSheet : public Component {
 public:
  void OnStart() override { Start(TurnPages()); }

 private:
  Sequence TurnPages() {
    for (size_t first = 0;; first = (first + RowsOnPage) % std::size(Strips)) {
      object->DestroyChildren();
      for (int i = 0; i < RowsOnPage; ++i) AddRow(Strips[(first + i) % std::size(Strips)], i);
      co_await Seconds(1);
    }
  }

  void AddRow(const Strip& row, int line) {
    for (int i = 0; i < Moments; ++i) {
      auto figure = Make<Figure>(person, object);
      figure->object->position = {(i - Moments / 2 + 0.3f) * Cell.x, -line * Cell.y, 0};
      figure->object->rotation = Quat::About(Vec3::Up, row.facing);
      figure->ShowOnly(Split(row.parts, ' '));
      figure->SetNumber(i * 13 % 100);

      auto animator = figure->object->Get<Animator>();
      animator->Play(row.state);
      animator->Play(row.state, 0,
                     row.seconds.empty() ? i / (Moments - 0.9f) : row.seconds[i] / animator->StateLength());
    }
  }

  Ref<Template> person = Template::Parse("<figure is='animator' states='Person' speed='0'/>");
};

}  // namespace

SAMPLE(clips) {
  Make(Template::Parse(
      "<camera at='0 3.7 -30' turn='10 0 0' orthographic='true' halfHeight='4.2' background='#6fa868'/>"));
  SceneObject::Make("Sheet")->Add<ContactSheet>();
}
