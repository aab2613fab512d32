// The shop's page: a column of tabs, each with its goods, and a free pack for an advert.
#pragma once

#include <vector>

#include "model/shop/ShopData.h"
#include "ui/lobby/LobbyBaseUI.h"

class CustomToggleTap;
class Label;
class ShopAdReward;
class ShopCategory;

namespace Vastel::Help {
enum class HelpItem : int32_t;
}

class ShopUI : public LobbyBaseUI {
 public:
  // With `autoMove` it turns to the tab that LobbyController::shopEnterType asks for.
  void UpdateUI(bool autoMove, bool initPos);

 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;
  void OnShow() override { UpdateUI(true, true); }

  void ShopPageUpdate() { UpdateUI(false, false); }
  void AutoMove();
  void CategoryClk(int idx);
  void ShowMarks();
  Ref<ShopCategory> CurrentCategory() const { return categoryObjs.at(+currentCategory); }

  void OnClickBack();
  void OnClickDetail();
  void OnClickInfo();

  Ref<CustomToggleTap> categoryTap;
  std::vector<Ref<ShopCategory>> categoryObjs;  // These in the order of the tabs.
  std::vector<Ref<SceneObject>> newIcons, eventIcons;
  Ref<Label> lb_Trophy;
  Ref<SceneObject> noticeObj;  // For Korean players.
  Ref<ShopAdReward> btn_AdReward;

  E_CATEGORY currentCategory = E_CATEGORY::PACKAGE;
};
