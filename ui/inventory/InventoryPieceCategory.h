// The star pieces of one position, a button for each star.
#pragma once

#include <vector>

#include "engine/scene/Screen.h"

class InventoryPieceItem;
class Label;
enum class PositionType : int16_t;

class InventoryPieceCategory : public Screen {
 public:
  void Init(PositionType position, bool backOn);
  void UpdateUI();

 private:
  void Fill(Layout& layout) override;

  Ref<Label> lb_Position, lb_Count;
  std::vector<Ref<InventoryPieceItem>> postionPiece_Arr;  // From one star up.
  Ref<SceneObject> backObj;
};
