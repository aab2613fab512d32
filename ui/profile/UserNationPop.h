// The choice of the country that the player stands for. The first change is free.
#pragma once

#include <string>
#include <vector>

#include "core/widgets/scroll/ReuseScrollItem.h"
#include "tables/Table.h"

class CurrencyUI;
class Label;
class Texture;

namespace CustomReuseScroll {
class ReuseScrollView;
}

namespace QuintaroTable {
struct ResetCost;
}

namespace ZezGame {
struct CountryChangeReq;
struct CountryChangeRes;
}  // namespace ZezGame

// The clubs' list of countries has it too.
struct NationData {
  std::string key, name;
  bool check = false;
};

class UserNationItem : public CustomReuseScroll::ReuseScrollItem {
 private:
  void Fill(Layout& layout) override;
  void UpdateItem(int idx, const Ref<CustomReuseScroll::ScrollItemLink>& link) override;

  Ref<Texture> tx_Icon;
  Ref<Label> lb_Name;
  Ref<SceneObject> sp_Frame;
};

class UserNationPop : public Screen {
 public:
  static Ref<UserNationPop> CreateNationChangePop();

 private:
  void Fill(Layout& layout) override;

  void SetPop();
  NationData GetScrollPictureData(int idx) const;
  void NationClk(int idx);
  bool IsCurrentChosen() const;
  void ButtonStateSet();
  void OnClickOK();
  void RcvCountryChange(Ref<ZezGame::CountryChangeReq> request, Ref<ZezGame::CountryChangeRes> answer);

  Ref<CustomReuseScroll::ReuseScrollView> reuseView;
  Ref<SceneObject> btn_OK, btn_Dia;
  Ref<CurrencyUI> price;
  Ref<Label> lb_Ok;
  Vec2 firstRow, rowStep;

  std::vector<NationData> nationDatas;
  int selectedIdx = -1;
  Row<QuintaroTable::ResetCost> resetTable;
};
