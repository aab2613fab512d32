/*
 * Checks where a UIModelView stands, what its figures wear and how long they live. The fixture
 * parses the view from a one-line template and calls Init, then the tests hand it sample cards
 * through ModelSet and read the figures back through GetModelObj. The equipped uniform is shared
 * state in UserData, so it is set before ModelSet dresses a figure.
 */
#include "engine/render/Camera.h"
#include "engine/scene/Template.h"
#include "engine/world/Animator.h"
#include "engine/world/Figure.h"
#include "model/account/UserData.h"
#include "samples/cards/SampleCard.h"
#include "tests/support/ClientTest.h"
#include "ui/cards/UIModelView.h"

namespace {

class UIModelViewTest : public ClientTest {
 protected:
  UIModelViewTest() { view->Init(UIModelView::E_DEPTH::DEPTH1); }

  Ref<UIModelView> view = Make<UIModelView>(Template::Parse("<UIModelView style='ModelView'/>"), UI().defaultTrans);
};

TEST_F(UIModelViewTest, TheCameraSeesTheWholeFigureInEverySlot) {
  view->ModelSet(SampleCard(100050));
  view->Init(3);
  const Ref<SceneObject> rig = view->GetModelViewTrans();
  EXPECT_EQ(rig->position, (Vec3{10, 0, 0}));

  const Ref<Camera> camera = rig->GetBelow<Camera>();
  const std::pair<int, Vec3> slots[] = {{2, {10, 10, 0}}, {3, {20, 10, 0}}, {-1, {-10, 0, 0}}, {-3, {-20, -10, 0}}};
  for (const auto& [slot, place] : slots) {
    view->SetWorldPositionDepth(slot);
    EXPECT_EQ(rig->position, place);
    // The figure's origin and a point 2.2 above it must both land between 12 and 1012 pixels
    // vertically and within one pixel of column 512, so rig, camera and figure have to move
    // together from slot to slot.
    for (float height : {0.0f, 2.2f}) {
      const Vec3 pixel = camera->WorldToScreen(view->GetModelObj()->ToWorld({0, height, 0}));
      EXPECT_NEAR(pixel.x, 512, 1);
      EXPECT_NEAR(pixel.y, 512, 500);
    }
  }
  EXPECT_EQ(view->GetModelObj()->layer, rig->layer);
}

TEST_F(UIModelViewTest, FiguresWearTheTeamsUniformUnlessToldOtherwise) {
  UserData::Instance()->EquippedUniformID = 2;
  view->ModelSet(SampleCard(200002));
  EXPECT_EQ(view->GetModelObj()->Get<Figure>()->Worn().uniform, "Bighorns");
  EXPECT_TRUE(view->GetModelObj()->Get<Animator>()->GetBool("bPitcher"));
  // A uniform named in the call wins over the equipped one, which is still 2 here.
  view->ModelSet(SampleCard(100009), 3, Zez::HomeAway::Away);
  EXPECT_EQ(view->GetModelObj()->Get<Figure>()->Worn().uniform, "Badgers");
  EXPECT_TRUE(view->GetModelObj()->Get<Figure>()->Worn().away);

  UserData::Instance()->EquippedUniformID = 0;  // No team yet.
  view->ModelSet(SampleCard(100009));
  EXPECT_TRUE(view->GetModelObj());
}

TEST_F(UIModelViewTest, FiguresLastUntilTheyAreReplacedOrTheViewGoes) {
  view->ModelSet(SampleCard(100001));
  const Ref<SceneObject> replaced = view->GetModelObj();
  view->ModelSet(SampleCard(100002));
  const Ref<SceneObject> takenOver = view->GetModelObj();
  // The view lets go of this figure, so the next ModelSet must not destroy it as it did the first
  // one. It still goes when the view's object is destroyed.
  view->RemoveModelRefernce();
  view->ModelSet(SampleCard(100003));
  view->ModelSet({SampleCard(100004), SampleCard(100005), SampleCard(100006)});
  const Ref<SceneObject> third = view->GetModelObj(2);
  view->ModelSet({SampleCard(100007), SampleCard(200001)});
  RunFrames();
  EXPECT_FALSE(replaced);
  EXPECT_FALSE(third);
  EXPECT_TRUE(takenOver);
  EXPECT_TRUE(view->GetModelObj(1));
  EXPECT_FALSE(view->GetModelObj(2));

  view->object->Destroy();
  RunFrames(2);
  EXPECT_FALSE(takenOver);
}

}  // namespace
