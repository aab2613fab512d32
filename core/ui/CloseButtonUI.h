// Not called by the game.
// A button that raises an event and destroys an object. Where closing is all, a button's `closes` is enough.
#pragma once

#include "engine/base/Enum.h"
#include "engine/scene/Screen.h"

class CloseButtonUI : public Screen {
 public:
  ENUM_IN_CLASS(E_SNDTYPE, int32_t, NONE, NORMAL)

  Ref<SceneObject> destroyObject;  // A layout names one above the button: destroys="Box".
  E_SNDTYPE soundType = E_SNDTYPE::NORMAL;
  Action<> closeCall;

 private:
  void Fill(Layout& layout) override;
  void OnStart() override;
  void Release() override { closeCall = {}; }

  void Close();

  std::string destroys;
};
