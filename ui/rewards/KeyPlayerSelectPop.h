// The tutorial's choice of one of three stars, who joins the line-up as its captain. Nothing but a choice closes it.
#pragma once

#include <array>
#include <vector>

#include "engine/scene/Screen.h"

class Animator;
class CardAboutUI;
class Label;
class NumberUI;
class Sprite;
class Texture;
class TouchArea;
class UIModelView;
class UserPlayerData;
struct Gesture;

namespace ZezGame {
struct KeyPlayerListGetRes;
struct KeyPlayerSelectRes;
}  // namespace ZezGame

class KeyPlayerSelectPop : public Screen {
 public:
  // A card that this version does not know is left out. Without any it closes, and its opener must ask again.
  void SetPop(const Ref<ZezGame::KeyPlayerListGetRes>& res);

 private:
  struct Slot {
    void Fill(Layout& layout);

    Ref<SceneObject> btn_Pick, charOn, charOff;
    std::vector<Ref<Texture>> tx_Char;  // These stand in both looks.
    std::vector<Ref<Label>> lb_CharName;
    Ref<UserPlayerData> card;
  };

  void Fill(Layout& layout) override;
  void OnCreate() override;

  void OnClickKeyPlayer(int idx);
  void ShowKeyPlayer(int idx);
  void OnCharacterDrag(const Gesture& drag);

  void OnClickSelect();
  void RcvKeyPlayerSelect(Ref<ZezGame::KeyPlayerSelectRes> answer);
  Sequence Co_EndFlow(Ref<SceneObject> screen);
  void SelectEndFlow();
  void OnClickTapBack();

  std::array<Slot, 3> slots;
  Ref<UIModelView> modelViews;
  Ref<TouchArea> charEvent;
  Ref<CardAboutUI> about;
  Ref<Sprite> sp_Position;
  Ref<NumberUI> ovrNumber;

  Ref<SceneObject> noticeObj, bottomLeft, bottomRight, tapBack;
  Ref<Label> lb_NoticeName, lb_Notice;
  Ref<Animator> leftAni, rightAni;

  int selectedIdx = -1;
};
