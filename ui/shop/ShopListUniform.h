// A uniform in the shop's list, on the background of its grade.
#pragma once

#include <vector>

#include "ui/shop/ShopListCell.h"

class Texture;
struct UniformGoodsData;

class ShopListUniform : public ShopListCell {
 public:
  void SetGoods(const Ref<UniformGoodsData>& goods);

 private:
  void Fill(Layout& layout) override;
  void OpenGoods() override;

  std::vector<Ref<Label>> lb_Names;  // Both from grade 1.
  std::vector<Ref<SceneObject>> gradeBacks;
  Ref<Texture> tx_Icon, tx_Logo;
  Ref<SceneObject> batterStatIcon, pitcherStatIcon;  // It adds to their stats.

  Ref<UniformGoodsData> uniformGoods;
};
