#include "engine/scene/Screen.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/InputField.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Slider.h"
#include "engine/widgets/Texture.h"
#include "engine/widgets/Toggle.h"
#include "tests/widgets/WidgetTest.h"

namespace {

struct PlainRow : Screen {
  void Fill(Layout&) override;
  Ref<Label> lb_Name;
  Ref<Sprite> sp_Icon;
  Ref<SceneObject> btn_Take;
};
SCREEN(PlainRow, Screen, WIDGETS(lb_Name, sp_Icon, btn_Take))

struct UndesignedPop : Screen {
  void Fill(Layout&) override;
  void AniEnd() { ++ends; }

  std::vector<Ref<PlainRow>> rows;
  Ref<Button> button;
  Ref<Toggle> toggle;
  Ref<InputField> field;
  Ref<Slider> slider;
  Ref<ScrollView> scroll;
  Ref<Grid> grid;
  Ref<Texture> photo;
  int ends = 0;
};
SCREEN(UndesignedPop, Screen,
  WIDGETS(rows, button, toggle, field, slider, scroll, grid, photo) ROWS(rows, 30) EVENTS(AniEnd))

using ScaffoldingTest = WidgetTest;

TEST_F(ScaffoldingTest, AScreenWithoutALayoutCanBePlayedToItsEnd) {
  // Both messages are announced before the screen is made, since making it reports them.
  ExpectError("lacks everything");
  ExpectError("the picture \"photo\"");
  auto pop = Make<UndesignedPop>(Template::Named("UI/UndesignedPop"), canvas->object);
  RunSeconds(2);
  // The event comes exactly once, although nobody designed an opening animation.
  EXPECT_EQ(pop->ends, 1);

  for (const auto& row : pop->rows) {
    TouchArea::Of(row->btn_Take);
    EXPECT_TRUE(player.CanTap(row->btn_Take));
    EXPECT_TRUE(canvas->Bounds().Contains(row->btn_Take->WorldPosition().XY()));
  }
  player.Tap(pop->button);
  player.Tap(pop->toggle);
  player.Tap(pop->slider);
  player.Type(pop->field, "Owls");
  EXPECT_TRUE(pop->toggle->IsOn());
  // The tap lands in the middle of the slider, hence a half.
  EXPECT_NEAR(pop->slider->Value(), 0.5f, 0.01f);
  EXPECT_EQ(pop->field->Text(), "Owls");

  player.Tap("Close");
  // The reference turns empty once Close has destroyed the screen.
  EXPECT_FALSE(pop);
}

}  // namespace
