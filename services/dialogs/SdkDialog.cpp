/*
 * Runs a dialog from Open, which copies the template and lifts it above the canvas's other panels,
 * to Close or Discard, which hide, detach and destroy it. Handlers are bound to the dialog, and
 * back-key listeners lie on a stack shared through the dispatcher. Each Close must therefore match
 * one OnBack, and the dialog on top must close first.
 */
#include "services/dialogs/SdkDialog.h"

#include "core/common/Click.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/base/Strings.h"
#include "engine/device/Display.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Arrangement.h"
#include "engine/widgets/Canvas.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Toggle.h"
#include "net/ThreadSafeDispatcher.h"
#include "services/dialogs/CanvasCommon.h"

namespace Vastel {

namespace {

constexpr int MarginInWorld = 100;

// Contents that fit stay in the middle of the view; longer ones are read from their top.
void Arrange(ScrollView& scroll) {
  std::vector<Ref<Arrangement>> tables = scroll.object->GetAllBelow<Arrangement>();
  // Goes through the list backwards, so that inner tables have their size before the outer ones
  // are laid out around them.
  for (auto inner = tables.rbegin(); inner != tables.rend(); ++inner) (*inner)->Reposition();
  Rect contents = Widget::BoundsBelow(*scroll.object, *scroll.object).value_or(Rect());
  if (contents.Size().y > scroll.Bounds().Size().y) scroll.ResetPosition();
}

}  // namespace

Ref<SdkDialog> SdkDialog::Open(const Ref<Template>& layout, const Ref<SceneObject>& canvas) {
  Ref<SdkDialog> dialog = Make(layout, canvas)->Add<SdkDialog>();
  dialog->canvas = canvas;
  dialog->object->ResetPlacement();
  // BringIntoSight orders by panels, so the dialog needs one at its root to be lifted.
  dialog->object->GetOrAdd<Panel>();
  dialog->BringIntoSight();
  return dialog;
}

void SdkDialog::SetText(std::string_view path, std::string_view text) { PartAt<Label>(path)->text = text; }

void SdkDialog::SetInteractable(std::string_view path, bool interactable) {
  PartAt<TouchArea>(path)->interactable = interactable;
}

bool SdkDialog::IsOn(std::string_view toggle) const {
  return Has(toggle) && object->Find(toggle)->Get<Toggle>()->IsOn();
}

void SdkDialog::EnableWhenBothOn(std::string button, std::string first, std::string second) {
  // Either toggle's change reads both again, so the order of the taps does not matter.
  Action<bool> update{this, [=, this] { SetInteractable(button, IsOn(first) && IsOn(second)); }};
  PartAt<Toggle>(first)->changed.Add(update);
  PartAt<Toggle>(second)->changed.Add(update);
}

void SdkDialog::RemovePart(std::string_view path) { PartAt(path)->DestroyNow(); }

void SdkDialog::AddParagraphs(std::string_view container, const Ref<Template>& paragraph, std::string_view text) {
  Ref<SceneObject> parent = PartAt(container);
  int number = 0;
  // "One|Two" makes two labels, named "0" and "1".
  for (std::string& piece : Split(text, '|')) {
    Ref<Label> label = Make<Label>(paragraph, parent);
    label->object->name = ToText(number++);
    label->text = std::move(piece);
  }
  // Has to follow the loop, since it measures the finished contents.
  if (Ref<ScrollView> scroll = parent->GetAbove<ScrollView>()) Arrange(*scroll);
}

void SdkDialog::OnClick(std::string_view path, Handler handler) {
  Common::ClickEvent(PartAt<TouchArea>(path), {this, std::move(handler)});
}

void SdkDialog::OnBack(Handler handler) {
  if (!handler) handler = [] {};
  ThreadSafeDispatcher::Instance()->PushSystemBackKeyListener({this, std::move(handler)});
}

void SdkDialog::OnClickOrBack(std::string_view path, const Handler& handler) {
  OnBack(handler);
  OnClick(path, handler);
}

void SdkDialog::Close() {
  // Handlers close before they call back. A callback that opened another dialog first would have
  // that one's listener popped here.
  ThreadSafeDispatcher::Instance()->PopSystemBackKeyListener();
  Discard();
}

void SdkDialog::Discard() {
  object->Hide();  // It exists until the frame ends, and must not be answered again meanwhile.
  // Off the canvas at once, so BringIntoSight no longer counts its panels when another dialog
  // opens in the same frame.
  object->SetParent({}, SceneObject::Placement::KeepLocal);
  object->Destroy();
}

void SdkDialog::BringIntoSight() {
  // Over all that is there, or the scroll view of a dialog below would show through.
  int top = 0;
  for (const Ref<Panel>& panel : canvas->GetAllBelow<Panel>()) {
    // Its own panels are left out, or each further call would raise it above itself.
    if (!panel->object->IsWithin(*object)) top = std::max(top, panel->sortingOrder);
  }
  object->Show();
  // With 5 as the highest order elsewhere, three panels get 6, 7 and 8, whatever the template gave
  // them.
  for (const Ref<Panel>& panel : object->GetAllBelow<Panel>()) panel->sortingOrder = ++top;
}

Phone::WebView::Margins SdkDialog::MarginsAround(Vec2 area, float moreAbove, float moreBelow) const {
  const Canvas& scaler = *canvas->Get<Canvas>();
  if (scaler.space == Canvas::Space::World) return {MarginInWorld, MarginInWorld, MarginInWorld, MarginInWorld};

  // The web view counts in the display's own pixels.
  Vec2 screen = Display::Current().Size();
  // Display pixels for each canvas unit: a scale factor of 0.5 on a screen 1000 wide, with a
  // native width of 2000, gives 1.
  float across = scaler.ScaleFactor() * CanvasCommon::GetDisplayWidth() / screen.x;
  float upward = scaler.ScaleFactor() * CanvasCommon::GetDisplayHeight() / screen.y;
  // Half of what the area leaves over. A canvas of 2560 by 1600 around an area of 1560 by 1200
  // leaves 500 at each side and 200 above and below; 154 more below makes that margin 354 at one
  // pixel a unit.
  Vec2 free = (scaler.Size() - area) * 0.5f;
  int side = Trunc(across * free.x);
  return {side, Trunc(upward * (free.y + moreAbove)), side, Trunc(upward * (free.y + moreBelow))};
}

void SdkDialog::OnDestroy() {
  if (webView) webView->Destroy();
}

}  // namespace Vastel
