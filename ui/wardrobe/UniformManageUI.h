// The team page's tab of uniforms: to try on, to wear, and the way to the shop for those that are missing.
#pragma once

#include "ui/wardrobe/UniformChooser.h"

namespace ZezGame {
struct UniformEquipRes;
}

class UniformManageUI : public UniformChooser {
 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;
  void OnShow() override { UpdateUI(); }

  void UpdateUI();
  int WornUniform() const override;
  void SetSelect(UniformListUI& row, bool selected) const override;
  void RequestUniformEquip(int uniformId) override;
  void RcvUniformEquip(Ref<ZezGame::UniformEquipRes> answer);
};
