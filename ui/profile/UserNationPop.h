// The choice of the country that the player stands for. The first change is free.
#pragma once

#include "engine/scene/Screen.h"
#include "tables/Table.h"

class CurrencyUI;
class Label;
class NationListUI;

namespace QuintaroTable {
struct ResetCost;
}

namespace ZezGame {
struct CountryChangeReq;
struct CountryChangeRes;
}  // namespace ZezGame

class UserNationPop : public Screen {
 public:
  static Ref<UserNationPop> CreateNationChangePop();

 private:
  void Fill(Layout& layout) override;

  void SetPop();
  bool IsCurrentChosen() const;
  void ButtonStateSet();
  void OnClickOK();
  void RcvCountryChange(Ref<ZezGame::CountryChangeReq> request, Ref<ZezGame::CountryChangeRes> answer);

  Ref<NationListUI> nationList;
  Ref<SceneObject> btn_OK, btn_Dia;
  Ref<CurrencyUI> price;
  Ref<Label> lb_Ok;

  Row<QuintaroTable::ResetCost> resetTable;
};
