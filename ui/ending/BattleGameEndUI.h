// A league match's result, over its scene, and the three ways on: a rematch, a new search, or the lobby by way of the
// match's XP, its gold and a promotion.
#pragma once

#include "ui/pairing/BattleMatchUI.h"

class BattleGameEndMyReward;
class BattleMatchGetBox;
class BattleQuickDeliveryGauge;
class ContentsOpenAlert;

namespace ZezBattle {
struct RematchAll;
}
namespace ZezGame {
struct DoubleGoldCheckRes;
}

class BattleGameEndUI : public BattleMatchUI {
 public:
  void SetGameEnd();

 private:
  // Where the player is bound. Only on None is there a choice; to offer a rematch is not yet one.
  enum class Road { None, Leave, Regame, NextMatch, Rewards };

  void Fill(Layout& layout) override;
  void OnStart() override;
  bool OnBackKey() override;
  void OnProcess(Ref<ZezBattle::Protocol> message) override;
  void SetMatching() override;

  void ShowStakesAsTheyWere();
  Sequence WinAni();
  void ShowVerdict();
  void ShowOpponentOut();
  void HideResult();

  void OnClickRematch();
  void OnRematchAsked(bool byMe);
  void OnRematchAll(const ZezBattle::RematchAll& match);

  void OnClickRegame();
  void OnClickGameOut() { LeaveTheBattle(Road::Leave); }
  void LeaveTheBattle(Road chosen);
  void OnLetGo();

  // The road to the lobby, step by step.
  void CheckOut() override;
  void ShowXp(Ref<ZezGame::DoubleGoldCheckRes> rewards);
  void ShowGold(const ZezGame::DoubleGoldCheckRes& rewards);
  void GoLobby() override;

  Ref<SceneObject> btnRematch, btnRegame, btnGameOut, btnRematchMask;
  Ref<BattleMatchGetBox> getBox;
  Ref<BattleQuickDeliveryGauge> quickDeliveryGauge;
  Ref<BattleGameEndMyReward> myReward;
  Ref<ContentsOpenAlert> contentsOpenAlert;

  Road road = Road::None;
  Running winAni;
};
