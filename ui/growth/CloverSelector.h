// Lets the player raise a chance with clovers. Its style is Clovers.
#pragma once

#include "engine/scene/Screen.h"
#include "tables/cards/GrowthTables.h"

class Button;
class Label;
class Slider;
class Tween;
struct Gesture;

class CloverSelector : public Screen {
 public:
  // Begins anew, without clovers. One that is certain takes none.
  void SetChance(CloverChance newChance);

  int useCloverNum = 0;  // What the player has chosen.

 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;

  // As many as the chance can use and the wallet holds.
  int MostClovers() const;
  void Use(int clovers);
  void AddClover();
  void MinusClover();
  void MinClk();
  void MaxClk();

  Ref<Slider> barSlider;
  Ref<Label> lb_Rate, lb_CloverNum;
  Ref<Tween> maxTween;
  Ref<SceneObject> maxRateObj;
  Ref<Button> btn_Min, btn_Max;

  CloverChance chance;
};
