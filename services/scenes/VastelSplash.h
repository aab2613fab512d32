// The maker's splash: it shows for a moment, calls back and goes.
#pragma once

#include "engine/scene/Screen.h"

namespace Vastel {

class VastelSplash : public Screen {
 public:
  ENUM_IN_CLASS(Orientations, int32_t, Portrait, Landscape)
  using OnSpalshClosed = Action<>;

  // Makes one from the built-in "Splash/VastelSplash", which is a canvas of its own beneath the SDK's dialogs.
  static void ShowVastelSplash(Orientations ori, OnSpalshClosed callback);
  // Runs one that is already made.
  void Setting(Orientations ori, OnSpalshClosed callback);

 private:
  Sequence Co_Splash(Pending<> callback);
};

}  // namespace Vastel
