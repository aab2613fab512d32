/*
 * Builds small scene components from template markup written in the test and checks what they do
 * to the objects around them. The figure and the magnet need frames or keys to act, whereas the
 * cells are updated by direct calls and read back through their labels.
 */
#include "engine/scene/Template.h"
#include "engine/widgets/Label.h"
#include "engine/world/Animator.h"
#include "engine/world/Figure.h"
#include "services/scenes/TestPieces.h"
#include "tests/support/AppTest.h"
#include "tests/support/Player.h"

namespace {

using TestPiecesTest = AppTest;

TEST_F(TestPiecesTest, TheHeadTurnsToTheMoundOnlyInTheChosenState) {
  auto figure =
      Make<Figure>(Template::Parse("<figure is='animator assdafasdf' states='Person' at='9 0 0' speed='0'/>"));
  figure->object->Get<assdafasdf>()->state = "Lose";
  Ref<SceneObject> head = figure->Bone("Bip001 Head");
  // The length between two unit vectors: 0 when the head faces the point exactly, 2 when it faces
  // away. Standing 9 to the side keeps the figure from facing it by chance.
  auto miss = [&] { return Distance(head->Forward(), (Vec3{0, 1.5f, 18} - head->WorldPosition()).Normalized()); };

  RunFrames();
  EXPECT_GT(miss(), 0.1f);
  figure->object->Get<Animator>()->Play("Lose");
  RunFrames();
  EXPECT_LT(miss(), 0.01f);
}

TEST_F(TestPiecesTest, OnlyKeyOneShowsTheMagnet) {
  auto tester = Make<MagnetTest>(Template::Parse(R"(<MagnetTest>
    <ParticleMagnet name="particleMagnet" waitTime="1"><particles name="particle" inWorld="true"/></ParticleMagnet>
  </MagnetTest>)"));
  Ref<SceneObject> magnet = tester->object->Find("particleMagnet");
  // Hidden first, so that Enter can be seen to leave it alone.
  magnet->Hide();
  Player player(app);
  player.PressKey(Key::Enter);
  EXPECT_FALSE(magnet->IsActive());
  player.PressKey(Key::Digit1);
  EXPECT_TRUE(magnet->IsActive());
}

TEST_F(TestPiecesTest, TheCellsShowTheirOwnKindOfData) {
  auto item = Make<TestScrollItem>(Template::Parse("<TestScrollItem><label name='lb_num'/></TestScrollItem>"));
  item->UpdateItem(7, {});
  EXPECT_EQ(item->ItemIdx, 7);
  EXPECT_EQ(item->object->GetBelow<Label>()->text, "7");

  auto cell = Make<TestCell>(Template::Parse("<TestCell><label name='label'/></TestCell>"));
  auto data = New<ItemCellData>();
  data->ImgName = "Bat";
  data->Index = 3;
  cell->UpdateData(data);
  // Data of another kind, or none, must leave the label as it was.
  cell->UpdateData(New<IReuseCellData>());
  cell->UpdateData({});
  EXPECT_EQ(cell->object->GetBelow<Label>()->text, "Bat 3");
}

}  // namespace
