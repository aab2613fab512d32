// The UI manager's ways of bringing an item of a list into view.
#include "core/ui/UIManager.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Spring.h"

namespace {

// Where the view must stand for the item to be in its middle.
Vec3 Centring(const ScrollView& view, const SceneObject& item) { return -view.object->ToLocal(item.WorldPosition()); }

// From the middle of the view to the middle of a cell at its edge.
Vec2 RoomBeside(const Grid& grid, const ScrollView& view) { return (view.GetPanel()->ViewSize() - grid.cell) / 2; }

// Along the axes on which the view moves.
void GlideTo(const ScrollView& view, Vec3 target, float strength) {
  if (!view.MovesHorizontally()) target.x = view.object->position.x;
  if (!view.MovesVertically()) target.y = view.object->position.y;
  Spring::Begin(view.object, target, strength);
}

}  // namespace

void UIManager::AutoScroll(int idx, int max, int limit, const Ref<Grid>& grid, const Ref<ScrollView>& scrollView) {
  if (limit <= idx && idx < max - limit) {
    Start(CenterOnScroll(idx, grid, scrollView));
  } else if (idx < limit || 2 * limit - 1 >= max) {
    Start(StartOnScroll(grid, scrollView));
  } else {
    Start(EndOnScroll(grid, scrollView));
  }
  grid->Reposition();
}

Sequence UIManager::CenterOnScroll(int idx, Ref<Grid> grid, Ref<ScrollView> scrollView, float strength) {
  co_await NextFrame();
  if (!grid || !scrollView) co_return;
  GlideTo(*scrollView, Centring(*scrollView, *grid->object->Child(idx)), strength);
}

Sequence UIManager::EndOnScroll(Ref<Grid> grid, Ref<ScrollView> scrollView, float strength) {
  co_await NextFrame();
  if (!grid || !scrollView || grid->object->Children().empty()) co_return;
  Vec3 target = Centring(*scrollView, *grid->object->Children().back());
  if (scrollView->moves == Axes::Vertical) target.y -= RoomBeside(*grid, *scrollView).y;
  if (scrollView->moves == Axes::Horizontal) target.x += RoomBeside(*grid, *scrollView).x;
  GlideTo(*scrollView, target, strength);
}

Sequence UIManager::StartOnScroll(Ref<Grid> grid, Ref<ScrollView> scrollView, float strength) {
  constexpr float Overshoot = 2;
  co_await NextFrame();
  if (!grid || !scrollView) co_return;
  if (scrollView->moves == Axes::Vertical) scrollView->ResetPosition();
  if (scrollView->moves != Axes::Horizontal) co_return;
  Vec3 target = grid->object->position;
  target.x -= RoomBeside(*grid, *scrollView).x + Overshoot;
  GlideTo(*scrollView, target, strength);
}

void UIManager::AutoScroll2(const Ref<ScrollView>& scrollView, const Ref<SceneObject>& item) {
  GlideTo(*scrollView, Centring(*scrollView, *item), Spring::Gentle);
}
