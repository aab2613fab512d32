// A stadium as a card, 340 by 280: a cell of StadiumSelectPop, or alone with SetBasicInfo.
#pragma once

#include "engine/scene/Screen.h"

class Label;
class Texture;

namespace QuintaroTable {
struct StadiumBasic;
}

class StadiumListUI : public Screen {
 public:
  void SetBasicInfo(const QuintaroTable::StadiumBasic& stadium);
  // The same, and a tap calls with `idx`; but above the best class that the player has reached it is locked.
  void SetStadiumInfo(int idx, const QuintaroTable::StadiumBasic& stadium, Action<int> call);
  void SetSelect(bool enable) { selectedEffObj->SetActive(enable); }
  void DetailInfoSet() { DetailInfoObj->Show(); }

 private:
  void Fill(Layout& layout) override;

  Ref<Texture> tx_StadiumIcon, tx_StadiumBack, tx_LockLogo;
  Ref<Label> lb_Name, lb_Area, lb_Size, lb_LockNumber, lb_LockClass;
  Ref<Label> lb_LeftSize, lb_CenterSize, lb_RightSize, lb_MaxLenth;
  Ref<SceneObject> selectedEffObj, DetailInfoObj, lockObj;
};
