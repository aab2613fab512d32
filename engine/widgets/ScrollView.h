// Lets the player drag the contents of the clipping panel on its object. Scrolling moves the object itself, so its
// local position says where the view stands. Switched off it cannot be dragged, while springs still move it.
#pragma once

#include "engine/widgets/Panel.h"
#include "engine/widgets/TouchArea.h"

class ScrollView : public TouchArea {
 public:
  Ref<Panel> GetPanel() const { return object->GetOrAdd<Panel>(); }
  bool MovesHorizontally() const { return MaskOf(moves).x != 0; }
  bool MovesVertically() const { return MaskOf(moves).y != 0; }

  // How far it is scrolled, from (0, 0) at the top left of the contents to (1, 1).
  Vec2 DragAmount() const;
  // These act at once, and end a glide or a spring.
  void SetDragAmount(Vec2 amount);
  void ResetPosition() { SetDragAmount({}); }
  void StopMoving();

  Vec2 Velocity() const { return velocity; }  // Units a second.

  // The touch router's side. Its own area is the view, beneath all that stands in it.
  Rect Bounds() const override { return GetPanel()->View(); }
  int Depth() const override;
  bool Grab();  // False if another finger has it.
  void Drag(Vec2 pixels);
  void LetGo();
  bool Turn(float turns);  // False if there is nothing to scroll.

  void OnFrame() override;
  void OnHide() override;
  void Release() override;
  void Fill(Layout& layout) override;

  // The wheel counts as a drag. dragFinished comes whenever a finger lets go, and stopped when it is at rest again.
  Event<> dragStarted, dragFinished, stopped;

  Axes moves = Axes::Vertical;
  Vec2 padding;         // Kept free around the contents.
  bool bounded = true;  // It stops at the ends of its contents, and contents that fit cannot be dragged.

 private:
  Rect Contents() const;
  Rect Range(const Rect& contents) const;
  Vec2 FreeAxes(const Rect& contents) const;
  Vec2 Overshoot(const Rect& contents) const;
  bool IsSpringing() const;
  void MoveBy(Vec2 shift);
  bool Glide(float seconds);
  void FollowWindow();

  Vec2 velocity;
  Vec2 draggedThisFrame;
  Vec2 viewSize;  // In the last frame.
  bool held = false;
  bool dragging = false;
  bool moving = false;
};
