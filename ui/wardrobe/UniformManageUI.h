// The team page's tab of uniforms: to try on, to wear, and the way to the shop for those that are missing.
#pragma once

#include <vector>

#include "engine/scene/Screen.h"
#include "protocol/core/PlayerEnums.h"
#include "tables/Table.h"

class CustomToggleTap;
class Grid;
class Sprite;
class Template;
class TouchArea;
class UIModelView;
class UniformListUI;

namespace QuintaroTable {
struct Uniform;
}

namespace ZezGame {
struct UniformEquipRes;
}

class UniformManageUI : public Screen {
 private:
  ENUM_IN_CLASS(E_BODY, int32_t, DEFAULT, FAT, FEMALE, MAX)

  void Fill(Layout& layout) override;
  void OnCreate() override;
  void OnShow() override { UpdateUI(); }

  void UpdateUI();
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
  void RcvUniformEquip(Ref<ZezGame::UniformEquipRes> answer);

  Ref<UIModelView> modelUI;
  Ref<TouchArea> charEvent;
  Ref<SceneObject> uniformStatObj;  // Holds 1 to 4, each with an Icon and a Label, and Back.
  Ref<Grid> grid;
  Ref<Template> uniformListObj;
  Ref<SceneObject> bg_Home, bg_Away, btn_Apply, btn_Buy, ButtonDimObj;
  Ref<CustomToggleTap> bodyTap;

  std::vector<Ref<UniformListUI>> uniformList;
  std::vector<Row<QuintaroTable::Uniform>> uniformDatas;
  Zez::HomeAway currentHomeAway = Zez::HomeAway::Home;
  int currentUniformIdx = -1;
  E_BODY bodyType = E_BODY::DEFAULT;
};
