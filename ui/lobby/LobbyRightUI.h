// The home page's right-hand column: the weekly league, the box that its stars open, and the season pass.
#pragma once

#include "engine/scene/Screen.h"

class Animator;
class Label;
class ProgressBar;
class RankingUI;
class Texture;

namespace ZezGame {
struct CrestmarkRewardBoxInfoRes;
struct CrestmarkRewardBoxOpenRes;
}  // namespace ZezGame

class LobbyRightUI : public Screen {
 public:
  void SetMyLeaugeInfo();
  // With the stars as they were before the last match. StarGetAni then counts that match's in.
  void SetStarChestUI();
  void StarGetAni();
  void SuperPassUISet();

  // The tutorial's pointers: at the delivery trucks, and at the league box.
  void SetTutorialBoxEff(bool shown) { tutoBoxEffObj->SetActive(shown); }
  void SetTutorialLeagueBoxEff(bool shown) { tutoLeagueBox->SetActive(shown); }

 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;

  void ShowStars(int stars);
  Sequence Co_StarGetAni(int from, int won);
  void RequestBoxInfo();
  void RcvBoxInfo(Ref<ZezGame::CrestmarkRewardBoxInfoRes> answer);
  void OnClickCrestmarkBox();
  void RcvBoxOpen(Ref<ZezGame::CrestmarkRewardBoxOpenRes> answer);
  void OnClickRanking();
  void RequestPass();
  void OnClickSuperPass();

  Ref<Texture> tx_Class;
  Ref<RankingUI> myRank;
  Ref<Label> lb_RemainTime;
  Ref<SceneObject> Promote, Demote;

  Ref<Texture> tx_ChestIcon;
  Ref<Label> lb_StarCount, lb_ChestRemainTime;
  Ref<ProgressBar> chestBar;  // It covers what is still missing.
  Ref<Animator> gaugeFullAni, starEffectAni;
  Ref<SceneObject> tutoBoxEffObj, tutoLeagueBox;

  Ref<Texture> tx_PassLogo;
  Ref<Label> lb_PassTime;
  Ref<SceneObject> passNewObj, passLockObj, passTimeObj, passRewardObj;

  Running leagueTime, boxTime, passTime, starAni;
};
