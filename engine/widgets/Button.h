// A touch area that sinks while it is held and then springs back, and is grey while it is not interactable. Both are
// only drawn so: the colours and the scale of its objects stay as they are.
#pragma once

#include "engine/scene/App.h"
#include "engine/widgets/TouchArea.h"

class Button : public TouchArea {
 public:
  // The game's click sound. Handlers in code play their own, so this is for buttons that close or that say `sounds`.
  static inline PerApp<Action<>> clickSound;

  void Tap() override;
  void Dress(Pen& pen) const override;
  void Fill(Layout& layout) override;

  float pressedScale = 0.95f;
  Color pressedTint{0.8f, 0.8f, 0.8f};
  bool sounds = false;

 protected:
  void Close() override;

 private:
  float Sinking() const;
};
