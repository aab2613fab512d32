/*
 * Four independent components, each driven from outside: two subscribe to an event in OnCreate, of
 * the animator and of the keyboard, and two are filled by the scroll list that owns them.
 */
#include "services/scenes/TestPieces.h"

#include "core/widgets/effects/ParticleMagnet.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/widgets/Label.h"
#include "engine/world/Animator.h"
#include "engine/world/Figure.h"

using namespace CustomReuseScroll;

constexpr Vec3 LookedAt{0, 1.5f, 18};

SCREEN(assdafasdf, Component, SETTINGS(state))

void assdafasdf::OnCreate() { object->Get<Animator>()->stateEntered.Add({this, &assdafasdf::OnStateEnter}); }

void assdafasdf::OnStateEnter(std::string entered, int) {
  // The event reports other states as well, so the name decides.
  if (entered == state) object->Get<Figure>()->LookAt(LookedAt);
}

SCREEN(MagnetTest, Screen, WIDGETS(particleMagnet))

void MagnetTest::OnCreate() { Input::Current().keyPressed.Add({this, &MagnetTest::OnKey}); }

void MagnetTest::OnKey(Key key) {
  // The subscription alone does not tell whether this screen is live, hence the check for each key
  // press.
  if (key == Key::Digit1 && IsLive()) particleMagnet->object->Show();
}

SCREEN(TestScrollItem, ReuseScrollItem, WIDGETS(lb_num))

void TestScrollItem::UpdateItem(int idx, const Ref<ScrollItemLink>& interaction) {
  ReuseScrollItem::UpdateItem(idx, interaction);
  Log::Info(Format("{0} : {1}", "TestScrollItem", idx));
  lb_num->text = ToText(idx);
}

SCREEN(TestCell, UIReuseScrollViewCell, WIDGETS(label))

void TestCell::UpdateData(const Ref<IReuseCellData>& CellData) {
  // Other data makes the cast null, and the label then keeps the text it had.
  if (Ref<ItemCellData> item = CellData.As<ItemCellData>()) label->text = Format("{0} {1}", item->ImgName, item->Index);
}
