// One uniform of a wardrobe, 306 by 172.
#pragma once

#include "engine/scene/Screen.h"
#include "tables/Table.h"

class CommonItemUI;
class Label;
class Texture;

namespace QuintaroTable {
struct Uniform;
}

class UniformListUI : public Screen {
 public:
  // The callback hears the index of a tap, and that its sound is to be played.
  void SetUniform(int index, Row<QuintaroTable::Uniform> row, Action<int, bool> callback);
  void SetSelect(bool selected);
  // The same in the club league, where the whole club wears one.
  void SetSelectConfrontation(bool selected);

 private:
  void Fill(Layout& layout) override;

  void Mark(bool selected, int wornUniform);
  void ItemClk() { callBack(index, true); }

  Ref<SceneObject> lockObj, selectedObj, teamObj, sp_BatterStat, sp_PitcherStat, sp_NewIcon;
  Ref<Texture> tx_Logo;
  Ref<Label> lb_UniformName;
  Ref<CommonItemUI> itemUI;

  int index = 0;
  Row<QuintaroTable::Uniform> data;
  Action<int, bool> callBack;
};
