// The stand-in phone's notification of a mail with a code: over everything, through changes of scene, until it is
// closed, taken back or out of date. The code is only drawn; it is neither logged nor kept.
#pragma once

#include <string>

#include "engine/base/Time.h"
#include "engine/scene/Screen.h"

class Label;

class PhoneBanner : public Screen {
 public:
  // Takes the place of the one that shows. A mail may have no code, and then leaves a code for the same address alone.
  static void Show(const std::string& to, const std::string& subject, const std::string& code, TimeSpan life);
  // Once the code is used up. A mail that says how long to wait for another one goes with it.
  static void TakeBack(const std::string& code);

 private:
  void Fill(Layout& layout) override;
  Sequence Co_Expire(TimeSpan life);

  Ref<Label> lb_To, lb_Subject, lb_Code;
};
