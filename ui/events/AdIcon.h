// The mark of an advert, which changes for who has the advert pass:  <sprite is="AdIcon"/>
#pragma once

#include "engine/scene/Screen.h"

class AdIcon : public Screen {
  void OnCreate() override;
  void OnShow() override { Setting(); }

  void Setting();
};
