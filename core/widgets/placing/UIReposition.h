// Not called by the game.
// Stacks its items, and closes the gap when one is hidden.
#pragma once

#include <vector>

#include "engine/scene/Screen.h"

class UIRepositionItem;

class UIReposition : public Screen {
 public:
  void OnReposition();

  std::vector<Ref<UIRepositionItem>> uIRepositions;
  Vec3 startPosition;  // Of the first that is shown.

 private:
  void Fill(Layout& layout) override;
};

class UIRepositionItem : public Screen {
 public:
  Vec3 move;                       // Its extent. The stack grows against it: "0 80" goes down.
  Ref<UIReposition> uIReposition;  // The nearest above, unless given.

 private:
  void Fill(Layout& layout) override;
  void OnShow() override { Restack(); }
  void OnHide() override { Restack(); }

  void Restack();
};
