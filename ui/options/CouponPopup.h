// Takes a coupon's code, typed or pasted. The server judges it, and sends what it gives by mail.
#pragma once

#include "engine/scene/Screen.h"

class InputField;

class CouponPopup : public Screen {
 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;

  void OnClickPaste();
  void OnClickOk();

  Ref<InputField> input;
};
