// One skill in the list of what a slot can draw. Its style is SkillListRow.
#pragma once

#include "engine/scene/Held.h"
#include "engine/scene/Screen.h"

class Label;
class Sprite;
class UserPlayerData;
class WidgetTable;
struct SkillPlace;

class PlayerSkillListItem : public Screen {
 public:
  // `canBeBought`: it is the next to open for gems. A tap calls onClick with the row.
  void SetSkillUI(const UserPlayerData& card, const SkillPlace& place, int row, bool canBeBought, Action<int> onClick);
  void SetOpenEff() { openEff->Show(); }
  void SetSelect(bool on) { selectObj->SetActive(on); }

 private:
  void Fill(Layout& layout) override;
  void ItemClk() { clickCall(index); }

  Ref<Sprite> sp_Icon;
  Ref<Label> lb_Name, lb_Lock;
  Ref<WidgetTable> texts;  // The name, and what there is to say of it.
  Ref<SceneObject> lockObj, selectObj, equipObj, jumpObj, jumpDim, openEff;
  Held<int> clickCall{this};
  int index = 0;
};
