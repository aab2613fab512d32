// The mailbox: what waits for the player, to be claimed one by one or all at once. Its opener fetches the list first.
#pragma once

#include <vector>

#include "engine/scene/Screen.h"

class Button;
class CustomToggleTap;
class Label;
class Sprite;
struct MailData;

namespace CustomReuseScroll {
class ReuseScrollView;
}

namespace ZezGame {
struct MailBoxReceiveAllRes;
struct MailBoxReceiveRes;
}  // namespace ZezGame

class MailBoxListPop : public Screen {
 private:
  enum class E_SORT { RECEIVE, REMAIN };  // In the order of the tabs.
  enum class E_ORDER { ASC, DESC };

  void Fill(Layout& layout) override;
  void OnCreate() override;
  void OnShow() override { UpdateUI(); }

  void UpdateUI();
  void SetSortedData();
  void TapSort(int tab);
  void OrderTapClk();

  void MailReceiveClk(int index);
  void MaillReceiveAll();
  void RcvMailBoxReceive(Ref<ZezGame::MailBoxReceiveRes> answer);
  void RcvMailBoxReceiveAll(Ref<ZezGame::MailBoxReceiveAllRes> answer);

  Ref<CustomToggleTap> dayTap;
  Ref<Label> lb_Order, lb_Count;
  Ref<Sprite> sp_Order;
  Ref<CustomReuseScroll::ReuseScrollView> reuseView;
  Ref<SceneObject> maxUIObj, noMailObj;
  Ref<Button> btn_All;
  Vec2 firstRow, rowStep;

  E_SORT sortType = E_SORT::RECEIVE;
  E_ORDER orderType = E_ORDER::DESC;
  std::vector<Ref<MailData>> sortedMail;
};
