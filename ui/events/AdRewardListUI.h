// One advert of the day, with what it pays. Its style is AdvertStep.
#pragma once

#include <array>

#include "engine/scene/Screen.h"

class Label;
class Texture;

namespace Zez {
struct AdReward;
}

class AdRewardListUI : public Screen {
 public:
  void SetUI(const List<Ref<Zez::AdReward>>& rewards, int adNum, Action<int> receive);

 private:
  // During an event the usual amount is struck out, unless the event gives something else.
  struct Offer {
    void Fill(Layout& layout);
    void Set(const Ref<Zez::AdReward>& reward, bool isEvent) const;

    Ref<SceneObject> holder, eventNums;
    Ref<Texture> tx_Item;
    Ref<Label> lb_ItemNum, lb_PlainNum, lb_EventNum;
  };

  void Fill(Layout& layout) override;

  void OnClickReceive();

  std::array<Offer, 2> items;
  Ref<Label> lb_AdNum;
  Ref<SceneObject> adIcon, btn_Receive, btn_End, dimObj, defaultUIObj, lastUIObj;
  Action<int> receiveClkCall;
  int adNumber = 0;
};
