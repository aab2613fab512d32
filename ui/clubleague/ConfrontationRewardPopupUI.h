// What the club league pays: for a match, for being on the roster, and for the club's place at the end.
#pragma once

#include "engine/scene/Screen.h"

class CommonItemUI;
class CustomToggleTap;
class Label;
class Template;
class WidgetTable;

namespace Zez {
struct ConfrontationPlayReward;
}
namespace ZezGame {
struct ConfrontationRewardRes;
}

class ConfrontationRewardPopupUI : public Screen {
 public:
  void Setting(const ZezGame::ConfrontationRewardRes& answer);

 private:
  struct ConfrontationPlayRewardUI {
    void Fill(Layout& layout);
    void Setting(const Zez::ConfrontationPlayReward& reward);

    Ref<SceneObject> itemSlot, pointSlot;
    Ref<CommonItemUI> item;
    Ref<Label> itemLb, cpLb;
    Ref<WidgetTable> grid;
  };

  void Fill(Layout& layout) override;

  Ref<CustomToggleTap> tabs;
  ConfrontationPlayRewardUI winReward, drawReward, failReward, rostReward;
  Ref<WidgetTable> scrollGrid;
  Ref<Template> rewardObj;
};
