// The stand-in phone's toast: a few words near the foot of the screen, over everything and through changes of scene. It
// takes no touches and goes by itself.
#pragma once

#include <string>

#include "engine/scene/Screen.h"

class Label;
class Sprite;

class PhoneToast : public Screen {
 public:
  // From now on this App's toasts are seen.
  static void Play();
  // Takes the place of the one that shows.
  static void Show(const std::string& text);

 private:
  void Fill(Layout& layout) override;
  Sequence Co_Pass();

  Ref<Sprite> plate;
  Ref<Label> lb_Text;
  Vec2 aroundText;
};
