// Says that an account must be signed in from the phone's settings.
#pragma once

#include "engine/scene/Held.h"
#include "engine/scene/Screen.h"

class LoginFromIOSSettingPopup : public Screen {
 public:
  void Setting(Action<> ok) { okcallback = std::move(ok); }

 private:
  void Fill(Layout& layout) override;

  void OnClickOK();

  Held<> okcallback{this};
};
