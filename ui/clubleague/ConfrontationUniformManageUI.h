// The uniforms that a club's team can play in. One has to own it to put it on the team.
#pragma once

#include "engine/scene/Held.h"
#include "protocol/core/ClubEnums.h"
#include "ui/wardrobe/UniformChooser.h"

namespace ZezGame {
struct ConfrontationLineUpChangeRes;
struct ConfrontationUniformEquipRes;
}  // namespace ZezGame

class ConfrontationUniformManageUI : public UniformChooser {
 public:
  // The first hears that the shop opens, the second why the server has refused a change.
  void Setting(Action<> buyCallback, Action<Zez::ConfrontationResult> networkError);

 private:
  void Fill(Layout& layout) override;

  int WornUniform() const override;
  bool IsForSale(const QuintaroTable::Uniform& uniform) const override;
  void SetSelect(UniformListUI& row, bool selected) const override;
  void RequestUniformEquip(int uniformId) override;
  void RcvUniformEquip(Ref<ZezGame::ConfrontationUniformEquipRes> answer);
  void BuyBtnClk() override;
  void RcvLineUpChange(Ref<ZezGame::ConfrontationLineUpChangeRes> answer);

  Held<> buyBtnCallback{this};
  Held<Zez::ConfrontationResult> networkError{this};
};
