// Gems and gold: two lists in one scroll view, and tabs that glide from one to the other.
#pragma once

#include <vector>

#include "engine/scene/Template.h"
#include "engine/widgets/Grid.h"
#include "ui/shop/ShopCategory.h"

class CustomToggleTap;
class ScrollView;
class ShopAdReward;
class ShopListGem;
class ShopListGold;

class ShopCategoryCurrency : public ShopCategory {
 public:
  void UpdateUI(bool initPos) override;
  void AutoMove() override;

 private:
  enum Part { Gems, Gold };  // In the order of the tabs.

  void Fill(Layout& layout) override;
  void OnCreate() override;
  void OnFrame() override;

  void CurrencyTapClk(int idx) { UpdateUI(true); }
  // Where the scroll view stands when it shows that part.
  Vec3 RestOf(Part part) const;

  Ref<CustomToggleTap> currencyTap;
  Ref<ScrollView> scrollView;
  Ref<Grid> goldGrid, gemGrid;
  Ref<Template> goldListItem, gemListItem;
  Ref<SceneObject> goldEventObj, gemEventObj;
  Ref<ShopAdReward> btn_AdReward;

  std::vector<Ref<ShopListGold>> goldList;
  std::vector<Ref<ShopListGem>> gemList;
  Vec3 gemScrollPos, goldScrollPos;
};
