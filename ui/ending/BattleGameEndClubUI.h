// The result of a club league match, over its scene: the club's best player, what the match has earned, and the ways on
// to another match or to the club.
#pragma once

#include "engine/scene/Screen.h"

class Animator;
class Grid;
class Label;
class Template;
class UIModelView;

namespace Zez {
struct Item;
}
namespace ZezBattle {
class BattleClient;
struct Protocol;
}  // namespace ZezBattle
namespace ZezClubBattle {
struct GameEndResult;
}
namespace ZezGame {
struct ConfrontationInfoRes;
}

class BattleGameEndClubUI : public Screen {
 public:
  void SetGameEnd();

 private:
  void Fill(Layout& layout) override;
  void OnShow() override;
  void OnStart() override;
  void OnHide() override;
  bool OnBackKey() override;

  void OnProcess(Ref<ZezBattle::Protocol> message);
  void ShowPlayer();
  Sequence WinAni();
  void ShowVerdict();

  void OnClickRegame();
  void OnClickGameOut();
  void LeaveTheBattle();
  void OnLetGo();
  void GoMatch();
  void SearchAgain();
  void GoLobby();

  Ref<SceneObject> btnRegame, btnGameOut, CpItem;
  Ref<Animator> winAni;
  Ref<UIModelView> modelView;
  Ref<Template> RewardItem;  // Holds a CommonItemUI.
  Ref<Grid> RewardGrid;
  Ref<Label> CpCount;

  Ref<ZezBattle::BattleClient> heard;
  bool regameClick = false;
};
