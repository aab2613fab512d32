// The banner of the ladder: a campaign of packages of which each opens the next.
#pragma once

#include "engine/scene/Screen.h"

class Label;
class OfferClock;
class Sprite;
class Texture;

class ShopStepPackageUI : public Screen {
 public:
  void SetPackage();

 private:
  void Fill(Layout& layout) override;

  void StepPackClk();

  Ref<Texture> tx_Package;
  Ref<Sprite> sp_Back;
  Ref<Label> lb_Name;
  Ref<OfferClock> timeObj;
  Ref<SceneObject> newObj;
};
