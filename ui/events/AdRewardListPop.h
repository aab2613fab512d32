// The day's free rewards: the first at once, each further one for an advert.
#pragma once

#include "engine/scene/Screen.h"

class AdRewardListUI;
class Grid;
class Label;
class Template;
class TextWidthPosition;
class Texture;

namespace ZezGame {
// A forward declaration is enough here, since these answers appear only as Ref parameters of
// methods that are declared and not defined.
struct AdCheckRes;
struct AdRewardGetRes;
}  // namespace ZezGame

class AdRewardListPop : public Screen {
 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;

  void UpdateUI();
  // Has the shape of the Action<int> that AdRewardListUI::SetUI takes. A row calls that action
  // with its own number, where 1 is the one without an advert.
  void ReceiveClk(int adNumber);
  void RequestReward(int adNumber);
  void RcvReward(Ref<ZezGame::AdRewardGetRes> answer);
  void RcvAdCheck(Ref<ZezGame::AdCheckRes> answer);
  void AdPassClk();

  Ref<Template> adListObjRes;
  Ref<Grid> grid;
  Ref<Texture> tx_Class;
  Ref<SceneObject> eventObj, btn_adPass;
  Ref<Label> lb_RemainTime, lb_Class;
  Ref<TextWidthPosition> tp_Time;

  std::vector<Ref<AdRewardListUI>> rewardList;
  Running TimeCoroutine;
};
