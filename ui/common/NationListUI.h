// The countries as a list in which one can be chosen.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "core/widgets/scroll/ReuseScrollItem.h"

class Label;
class Texture;

namespace CustomReuseScroll {
class ReuseScrollView;
}

struct NationData {
  std::string key, name;
  bool check = false;
};

class NationListItem : public CustomReuseScroll::ReuseScrollItem {
 private:
  void Fill(Layout& layout) override;
  void UpdateItem(int idx, const Ref<CustomReuseScroll::ScrollItemLink>& link) override;

  Ref<Texture> tx_Icon;
  Ref<Label> lb_Name;
  Ref<SceneObject> sp_Frame;
};

class NationListUI : public Screen {
 public:
  // Begins at that country. The action runs whenever the player has chosen another.
  void SetList(std::string_view country, Action<> changed = {});
  // The code of the chosen country. Empty if it began at none of the list, and none has been chosen.
  std::string Chosen() const { return selectedIdx < 0 ? "" : nationDatas[selectedIdx].key; }

 private:
  void Fill(Layout& layout) override;
  void Release() override { chosen = {}; }

  NationData GetScrollPictureData(int idx) const;
  void NationClk(int idx);

  Ref<CustomReuseScroll::ReuseScrollView> reuseView;
  Vec2 firstRow, rowStep;

  std::vector<NationData> nationDatas;
  int selectedIdx = -1;
  Action<> chosen;
};
