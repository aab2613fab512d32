// One of the user's formations, drawn on the field of their home stadium.
#pragma once

#include <vector>

#include "engine/scene/Screen.h"

class Label;

class ShiftPosUI : public Screen {
 public:
  void Setting(int id, Action<int> onChosen = {});

 private:
  void Fill(Layout& layout) override;
  void OnClickShift();
  void Place(const std::vector<Ref<SceneObject>>& marks, int formation) const;

  Ref<Label> formationName;
  // Each from first base round to right field, with home plate at their parent's origin.
  std::vector<Ref<SceneObject>> fielders, usualSpots;
  float metre = 1;

  int shiftBasicId = 0;
  Action<int> callback;
};
