// The week's three missions of seven steps each, and the prize for finishing them all.
#pragma once

#include <array>

#include "engine/scene/Screen.h"

class Animator;
class Label;
class Sprite;
class Texture;
class TooltipButton;
struct SuperSevenData;

namespace ZezGame {
struct SuperSevenClearRes;
struct SuperSevenRewardRes;
}  // namespace ZezGame

class SuperSevenPop : public Screen {
 private:
  struct MissionRow {
    void Fill(Layout& layout);
    void Set(const SuperSevenData& mission) const;

    std::vector<Ref<Sprite>> pieces, Eff;  // One for each step.
    Ref<SceneObject> stepObj, btn_Receive, btn_Doing, clear;
    Ref<Label> lb_MissionStep, lb_MissionDesc, lb_MissionProgress, lb_ItemNum;
    Ref<Sprite> sp_Gauge;
    Ref<Texture> tx_Item;
    Ref<TooltipButton> tooltip;
    Ref<Animator> anim, checkAnim;
  };

  void Fill(Layout& layout) override;
  void OnStart() override { UpdateUI(true); }

  void UpdateUI(bool updateCounting);
  void ShowPrize();
  void ResetSuperSeven();
  void RcvSuperSeven();
  void MissionRewardGetClk(int row);
  void RcvSuperSevenReward(Ref<ZezGame::SuperSevenRewardRes> answer);
  Sequence Co_RewardMissionGet();
  void AllClearClk();
  void RcvSuperSevenClear(Ref<ZezGame::SuperSevenClearRes> answer);

  std::array<MissionRow, 3> rows;
  Ref<Label> lb_RemainTime, lb_ClearBoxName, lb_OpenMassege;
  Ref<Texture> tx_ClearBoxIcon;
  Ref<SceneObject> btn_Clear, baseEff, ClearEff, waitingEff;
  Ref<Animator> trailAni;

  int rewardGetIdx = 0;
  bool isEffectAni = false;  // A reward is on its way; until it has arrived, no other is handed out.
  Running countdown;
};
