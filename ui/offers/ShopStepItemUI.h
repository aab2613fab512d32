// A step of the ladder, and the bonus that some steps have.
#pragma once

#include "engine/scene/Screen.h"

class CurrencyDcUI;
class Label;
class Sprite;
class Texture;
class TweenScale;

namespace Zez {
struct StepPackageGoods;
}

// How it is paid for: with money, with an advert, or not at all.
struct StepPriceUI {
  void Fill(Layout& layout);
  void Show(const Zez::StepPackageGoods& goods);
  void Hide();

  Ref<CurrencyDcUI> dcUI;
  Ref<SceneObject> free, Ad;
};

// What both kinds of cells do.
class StepCellUI : public Screen {
 public:
  virtual void Setting(const Ref<Zez::StepPackageGoods>& shown);

 protected:
  void Fill(Layout& layout) override;

  void OnClickInfo();

  Ref<::Texture> Texture;
  Ref<Sprite> Back;
  Ref<SceneObject> Lock;
  Ref<Zez::StepPackageGoods> goods;
};

class ShopStepItemUI : public StepCellUI {
 public:
  void Setting(const Ref<Zez::StepPackageGoods>& shown) override;

 private:
  void Fill(Layout& layout) override;

  Ref<Label> Num, BonusBeforeNum;
  Ref<SceneObject> BonusBefore, Cleared, CurrentStep;
  StepPriceUI price;
};

class ShopStepBonusItemUI : public StepCellUI {
 public:
  void Setting(const Ref<Zez::StepPackageGoods>& shown) override;

 private:
  void Fill(Layout& layout) override;

  Ref<Label> Title, Desc;
  Ref<SceneObject> Complete, Rewardable;
  Ref<TweenScale> pulse;
};
