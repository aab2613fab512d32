// A club's country: its flag and its name. A tap opens the choice of another, for which the screen has a
// ClubNationPopup.
#pragma once

#include <string>

#include "engine/scene/Screen.h"

class Label;
class Texture;

class ClubCountryUI : public Screen {
 public:
  void Setting(std::string code);

  std::string country;

 private:
  void Fill(Layout& layout) override;

  Ref<Texture> clubContry;
  Ref<Label> lb_Country;
};
