// The shop for honour points as a popup of its own.
#pragma once

#include <vector>

#include "engine/scene/Screen.h"

class Grid;
class HonorShopGoods;
class Label;
class Template;

class HonorShopPopup : public Screen {
 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;

  void UpdateUI();

  Ref<Grid> grid;
  Ref<Label> lb_HonorPoint;
  Ref<Template> goodsObj;
  std::vector<Ref<HonorShopGoods>> goodsUIList;
};
