// The base of a wardrobe: its uniforms, and a figure that tries on the chosen one, at home or away. Who wears them, and
// who is asked about it, is the derived screen's to say. Its style is Wardrobe.
#pragma once

#include <vector>

#include "engine/scene/Screen.h"
#include "protocol/core/PlayerEnums.h"
#include "tables/Table.h"

class CustomToggleTap;
class Grid;
class Label;
class Template;
class TouchArea;
class UIModelView;
class UniformListUI;

namespace QuintaroTable {
struct Uniform;
}

class UniformChooser : public Screen {
 protected:
  void Fill(Layout& layout) override;
  void OnCreate() override;

  // What was chosen stays, as long as it is listed; else it is what is worn.
  void SetUniforms(std::vector<Row<QuintaroTable::Uniform>> uniforms);
  // For the answer to RequestUniformEquip.
  void ShowEquipped();
  virtual void GoToShop();

  virtual int WornUniform() const = 0;
  virtual bool IsForSale(const QuintaroTable::Uniform& uniform) const { return true; }
  virtual void SetSelect(UniformListUI& row, bool selected) const = 0;
  virtual void RequestUniformEquip(int uniformId) = 0;

 private:
  ENUM_IN_CLASS(E_BODY, int32_t, DEFAULT, FAT, FEMALE, MAX)

  void FillRows();
  int IndexOf(int uniformId) const;
  void UniformSelect(int index, bool soundPlay);
  void CharModelSet();
  void SetStatInfo();

  void BodyTapClk(int index);
  void HomeBtnClk() { TurnTo(Zez::HomeAway::Home); }
  void AwayBtnClk() { TurnTo(Zez::HomeAway::Away); }
  void TurnTo(Zez::HomeAway version);
  void ApplyBtnClk();
  void BuyBtnClk();

  Ref<UIModelView> modelUI;
  Ref<TouchArea> charEvent;
  Ref<SceneObject> uniformStatObj;  // Holds 1 to 4, each with an Icon and a Label, and Back.
  Ref<Grid> grid;
  Ref<Template> uniformListObj;
  Ref<SceneObject> bg_Home, bg_Away, btn_Apply, btn_Buy, ButtonDimObj;
  Ref<Label> lb_Dim;
  Ref<CustomToggleTap> bodyTap;

  std::vector<Ref<UniformListUI>> uniformList;
  std::vector<Row<QuintaroTable::Uniform>> uniformDatas;
  Zez::HomeAway currentHomeAway = Zez::HomeAway::Home;
  int currentUniformIdx = -1;
  E_BODY bodyType = E_BODY::DEFAULT;
};
