// Gives a place and a plain look to what a layout forgot, so that a screen can be played before it is designed.
#include <algorithm>

#include "engine/base/Format.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/InputField.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Texture.h"
#include "engine/widgets/Toggle.h"
#include "engine/world/Animator.h"

namespace {

// Arrange is hooked in at start. It works from the inside out: it dresses the objects in each
// holder, lays them in rows, then lays out the holders themselves, since the size of a holder is
// known only once its contents have theirs. A part of a screen ends there. A whole screen is also
// shrunk to fit and given a frame, a title and its events.
constexpr Vec2 ScreenRoom{1400, 680};
constexpr float PartWidth = 640;
constexpr float Gap = 12;

constexpr std::string_view ScreenFrame = R"(
  <object>
    <touch style="Frame" size="1520 840" depth="-10">
      <button name="Close" style="CloseButton" at="710 380" size="60"/>
    </touch>
  </object>)";

Ref<SceneObject> AddPart(const Ref<SceneObject>& parent, std::string_view xml) {
  return Make(Template::Parse(xml), parent);
}

// Something to see and to tap, which says what it stands for.
void AddChip(const Ref<SceneObject>& object, std::string_view image) {
  auto chip =
      AddPart(object, Format(R"(<sprite image="{0}" size="200 56"><label style="Small" stretch="Both" margin="10 6"
                                        lines="1"/></sprite>)",
                             image));
  chip->GetBelow<Label>()->text = object->name;
}

void DressWidget(const Ref<Widget>& widget) {
  widget->size = {96, 96};
  if (Ref<Sprite> sprite = widget.As<Sprite>()) sprite->image = widget->object->name;
  if (Ref<Texture> texture = widget.As<Texture>()) texture->Load(widget->object->name);
  if (Ref<Label> label = widget.As<Label>()) {
    label->size = {260, 56};
    label->fontSize = 24;
    if (!label->object->GetAbove<InputField>()) label->text = label->object->name;
  }
}

void Dress(const Ref<SceneObject>& object) {
  // The first match decides, so the order matters: a ScrollView is itself a TouchArea and must be
  // tested before the general case. An object with other components, or with children, is left as
  // it is.
  if (Ref<Widget> widget = object->Get<Widget>()) return DressWidget(widget);
  if (Ref<ProgressBar> bar = object->Get<ProgressBar>()) {
    auto back = AddPart(object, R"(<sprite style="Bar" size="260 28"/>)");
    bar->foreground = back->Child(0)->Get<Sprite>();
  } else if (Ref<Toggle> toggle = object->Get<Toggle>()) {
    AddPart(object, R"(<sprite image="Check_Box"/>)");
    toggle->whenOn = {AddPart(object, R"(<sprite image="Check_Mark"/>)")};
  } else if (Ref<ScrollView> scroll = object->Get<ScrollView>()) {
    scroll->GetPanel()->clip = {400, 240};
    scroll->GetPanel()->sortingOrder = 50;  // Over its screen's other panels, and within that screen's hundred.
  } else if (object->Get<InputField>()) {
    AddPart(object, R"(<sprite image="Input" size="290 64" depth="-1"/>)");
  } else if (object->Get<TouchArea>()) {
    AddChip(object, "Btn_Blue");
  } else if (object->Components().empty() && object->ChildCount() == 0) {
    AddChip(object, "PanelInset");
  }
}

Rect BoundsOf(const Ref<SceneObject>& object) {
  Ref<Panel> panel = object->Get<Panel>();
  // A clipping panel counts with its view and not its contents, so a long list takes no more room
  // than its window.
  if (panel && panel->Clips()) return RectIn(*object->Parent(), *object, panel->View());
  return Widget::BoundsBelow(*object, *object->Parent()).value_or(Rect());
}

// Sets siblings in rows around their parent's origin, and gives the size of it all.
Vec2 Flow(const std::vector<Ref<SceneObject>>& objects, float width) {
  // The pen is the top left corner of the next object, with y running down from 0. In a width of
  // 640, three objects of 300 by 100 go to x 0 and 312, and the third, which would end at 924, to
  // a new row at y -112. The whole is 612 by 212, and the last loop centres it.
  Vec2 pen, whole;
  for (const Ref<SceneObject>& object : objects) {
    Rect bounds = BoundsOf(object);
    // An object wider than the row stays where it is if it comes first, so no empty row is left
    // above it.
    if (pen.x > 0 && pen.x + bounds.Size().x > width) pen = {0, -whole.y - Gap};
    object->position += ToVec3(pen - PointOf(bounds, Pivot::TopLeft));
    whole = {std::max(whole.x, pen.x + bounds.Size().x), std::max(whole.y, bounds.Size().y - pen.y)};
    pen.x += bounds.Size().x + Gap;
  }
  for (const Ref<SceneObject>& object : objects) object->position += Vec3{-whole.x / 2, whole.y / 2};
  return whole;
}

void FitOnScreen(const std::vector<Ref<SceneObject>>& holders) {
  // A smaller scale also allows longer rows: at 0.9 they may be 1555 units wide and 755 high. So
  // the rows are set anew at each step, until their scaled height fits.
  float scale = 1;
  while (Flow(holders, ScreenRoom.x / scale).y * scale > ScreenRoom.y) scale *= 0.9f;
  for (const Ref<SceneObject>& holder : holders) {
    holder->position = holder->position * scale + Vec3{0, -36};  // Below the title bar.
    holder->scale = {scale, scale, 1};
  }
}

void FrameAsScreen(const Scaffolding& scaffolding) {
  const Ref<SceneObject>& root = scaffolding.component->object;
  root->GetOrAdd<Panel>();
  AddPart(root, ScreenFrame)->GetBelow<Label>()->text = root->name;
  root->GetOrAdd<Animator>()->defaultEvents = {scaffolding.events.begin(), scaffolding.events.end()};
}

void Arrange(const Scaffolding& scaffolding) {
  for (const Ref<SceneObject>& holder : scaffolding.holders) {
    for (const Ref<SceneObject>& made : holder->Children()) Dress(made);
    Flow(holder->Children(), ScreenRoom.x);
  }
  if (!scaffolding.isWholeScreen) {
    Flow(scaffolding.holders, PartWidth);
    return;
  }
  FitOnScreen(scaffolding.holders);
  FrameAsScreen(scaffolding);
}

AT_START(Scaffolding::arrange = Arrange)

}  // namespace
