// Puts a player of the line-up beside a replacement. The two can be exchanged, grown, renamed and dressed.
#pragma once

#include "engine/scene/Held.h"
#include "engine/scene/Screen.h"
#include "ui/players/PlayerInfoUI.h"

class PlayerListUI;
class UserPitcherData;
struct UserDeckInfo;

namespace ZezGame {
struct CaptainChangeRes;
}

class PlayerChangePop : public Screen {
 public:
  // For a player of the line-up: the other side lists who could come in.
  void SetPopList(const Ref<UserPlayerData>& player);
  // For any other: the other side is whom that card would replace.
  void SetPopTarget(const Ref<UserPlayerData>& target);
  // The same as the first for the club's roster, which changes without a request. `closed` runs after it has closed.
  void SetPopListConfrontation(const Ref<UserPlayerData>& player, Action<> closed);

 private:
  using E_BUTTON = PlayerInfoUI::E_BUTTON;

  void Fill(Layout& layout) override;
  void OnCreate() override;
  void OnDestroy() override;

  void ShowList(bool init);
  void ShowBoth();
  Ref<UserPlayerData> GetLeftDataFromTarget(int place) const;
  void PositionTapClk(int place);
  void PlayerCardListClk(const Ref<UserPlayerData>& player);
  void InfoUIChangeToListUI();

  void OnPanelButton(E_BUTTON button, E_UIPOS pos);
  void ChangeClk();
  bool PitcherChangeAbleCheck() const;
  void RequestBatterLineUpChange();
  void RequestPitcherLineUpChange();
  void RequestCaptainChange(int basicId);
  void RcvCaptainChange(Ref<ZezGame::CaptainChangeRes> answer);
  void ClosePop();

  Ref<SceneObject> leftInfoParent, rightInfoParent, rightListParent;

  Ref<PlayerInfoUI> leftInfo, rightInfo;  // Lent by the lobby, like the list.
  Ref<PlayerListUI> rightList;
  Ref<UserPlayerData> leftData, rightData;  // Who is in the line-up, and who may come in.
  bool isConfrontation = false;
  Held<> closeCallback{this};
};
