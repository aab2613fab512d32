// What a box or a pack held. Currencies are listed at once; all else is dealt face down, for the player to turn.
#pragma once

#include <vector>

#include "app/common/Rewards.h"
#include "engine/scene/Screen.h"

class BoxOpenResultItem;
class Grid;
class Label;
class Sprite;
class Template;
class Texture;

class BoxOpenResultUI : public Screen {
 public:
  ENUM_IN_CLASS(E_UISTATE, int32_t, CREATEITEMS, OPENNING, END)

  static bool IsCurrency(Zez::ItemType type);

  // `skip`: the opening was cut short, so all cells come at once.
  void SetResultPop(const Ref<Zez::Item>& rootItem, const List<Ref<Zez::Item>>& items,
                    const Ref<BoxBonusData>& bonusData, bool skip);

 private:
  struct CurrencySlot {
    void Fill(Layout& layout);

    Ref<SceneObject> slot;
    Ref<Sprite> Icon;
    Ref<::Label> Label;
  };

  void Fill(Layout& layout) override;
  bool OnBackKey() override;
  void OnDestroy() override;

  void ShowCurrencies(std::vector<Ref<Zez::Item>> currencies);
  void ShowBonus(const Ref<Zez::Item>& rootItem, const Ref<BoxBonusData>& bonusData);
  void MakeCells(const List<Ref<Zez::Item>>& items);
  Sequence Co_Deal(List<Ref<Zez::Item>> items, bool skip);

  void ListItemClk(int idx);
  void SkipClk();
  Sequence Co_Turn(std::vector<Ref<BoxOpenResultItem>> cells);
  void EndIfAllAreOpen();

  void OkClk();
  void OneMoreClk();
  void Close();

  Ref<Grid> grid, currencyGrid;
  Ref<Template> itemObj;
  std::vector<CurrencySlot> currencyObjs;
  Ref<SceneObject> buttons, btn_Ok, btn_Skip, btn_OneMore, titleObj, hintObj;
  Ref<SceneObject> bonusObj;
  Ref<Texture> tx_BonusIcon;
  Ref<Label> lb_BonusGold, lb_BonusCard;
  Vec3 buttonsWithoutCurrency;
  int mostInALine = 7;     // More stand in two lines, which shrink when they are longer than that.
  float largestScale = 1;  // Of a short line.

  E_UISTATE state = E_UISTATE::CREATEITEMS;
  std::vector<Ref<BoxOpenResultItem>> resultItems;
  Running turning;  // Meanwhile no other cell can be turned.
};
