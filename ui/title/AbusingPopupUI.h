// Tells a player why their account is suspended, and for how long. The only way out is to quit.
#pragma once

#include "engine/base/Time.h"
#include "engine/scene/Screen.h"
#include "net/web/WebCodes.h"

class Label;

class AbusingPopupUI : public Screen {
 public:
  // Whether it has a reason to show for that code.
  static bool Explains(Vastel::AuthCode code);

  // The longest time there is means for good.
  void Setting(Vastel::AuthCode code, TimeSpan rTime, int64_t blockSuid);

 private:
  void Fill(Layout& layout) override;
  void OnStart() override;
  void OnClickQuit();

  Ref<Label> id, reason, remainTime, mail;
};
