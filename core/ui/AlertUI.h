// The toast: a line of text over everything. The UI manager has one; a match may open another as a popup.
#pragma once

#include <string_view>

#include "engine/scene/Screen.h"

class Label;
class TouchArea;

class AlertUI : public Screen {
 public:
  // For so many seconds of game time; with none, until it is hidden. With colliderSet it swallows all touches.
  void View(std::string_view text, float duration, bool colliderSet);
  void Hide() { object->Hide(); }
  // For one that is a popup: the game stands still for so many real seconds, and then the toast is destroyed.
  void ViewTimeStop(std::string_view text, float duration, bool colliderSet);

 private:
  void Fill(Layout& layout) override;

  Sequence Proc(float duration);
  Sequence ProcRealtime(float duration);

  Ref<Label> msg;
  Ref<TouchArea> boxCollider;
};
