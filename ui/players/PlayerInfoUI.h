// The details of one card: its figure, how far it has grown, its skills, stats and story, and what can be done with it.
// The lobby has two to lend (LobbyController::GetPlayerInfoUI), which stand side by side.
#pragma once

#include "engine/scene/Held.h"
#include "engine/scene/Screen.h"
#include "ui/players/InfoSide.h"

class Button;
class CardBarSetUI;
class CenterOnChild;
class CustomToggleTap;
class Grid;
class Label;
class NumberUI;
class PitcherBallCountUI;
class PlayerInfoBaseUI;
class PlayerInfoStatUI;
class ProgressBar;
class ScrollView;
class Sprite;
class StarGradeUI;
class TextWidthActiveObj;
class Texture;
class TweenScale;
class UIModelView;
class UserPlayerData;
class WidgetTable;

class PlayerInfoUI : public Screen {
 public:
  ENUM_IN_CLASS(E_BUTTON, int32_t, CHANGE, GROWTH, CAPTAIN, NICKNAME, COSTUME)

  // Shows the card anew, also the same one after a change. One of a club's roster may belong to anybody: it can only
  // be exchanged.
  void SetInfo(const Ref<UserPlayerData>& card, E_UIPOS pos, bool confrontation = false);
  // Hears which button was pressed on which side.
  void SetCallBack(Action<E_BUTTON, E_UIPOS> pressed) { buttonCall = std::move(pressed); }
  // Tabs beside the name, for the places that the target could take. With `init` the first one is chosen.
  void SetPositionTap(const UserPlayerData& target, Action<int> chosen, bool init);
  void SetPositionTapOff();
  void SetCloseBtn(bool enable, Action<> closed = {});
  // Lets it pop in, or stand still.
  void SetScaleAni(bool enable);
  // Back to the stats.
  void ScrollInit();
  // Forgets whom it served.
  void ClearData();

 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;
  void OnShow() override;
  void OnHide() override;

  bool IsInLineUp() const;
  void ShowWho();
  void ShowGrowth();
  void ShowFigure();
  void ShowPages();
  void ShowButtons();
  void ShowOwnButtons();
  void ShowClubButtons();
  std::string RosterObstacle() const;

  void OnClickButton(E_BUTTON button) { buttonCall(button, uiPos); }
  void OnClickClose() { closeCall(); }
  void OnClickStat();
  void OnClickStory();
  void TapPosition(int index);
  void OnCenter(const Ref<SceneObject>& page);

  Ref<TweenScale> scaleAni;
  Ref<SceneObject> btn_Close;

  // The title bar.
  Ref<Label> lb_Title, lb_TapTitle;
  Ref<TextWidthActiveObj> nickEdit;
  Ref<CustomToggleTap> positionTap;
  std::vector<Ref<Label>> lb_tgOn, lb_tgOff;

  // The stage.
  Ref<UIModelView> modelView;
  Ref<Texture> teamLogo, tx_Rarity;
  Ref<Sprite> aura;
  Ref<NumberUI> ovr;
  Ref<Label> lb_Rarity;
  Ref<StarGradeUI> starGrade;
  Ref<CardBarSetUI> cardBar;
  Ref<SceneObject> xpObj, dispatchObj, captainBtn, captainOn, captainOff;
  Ref<ProgressBar> xpBar;
  Ref<Label> lb_Xp;
  Ref<PitcherBallCountUI> ballCount;

  // Who it is.
  Ref<WidgetTable> forms;
  Ref<Label> lb_Position, lb_Form, lb_PitchingStyle, lb_Style;
  Ref<TextWidthActiveObj> teamIcon;
  Ref<PlayerInfoBaseUI> baseInfo;

  // The pages.
  Ref<ScrollView> infoScroll;
  Ref<CenterOnChild> infoCenter;
  Ref<SceneObject> Info, Story, statObj, storyObj;
  std::vector<Ref<SceneObject>> circleObjs;
  Ref<PlayerInfoStatUI> batterInfo, pitcherInfo;
  Ref<Label> lb_Story;

  Ref<Grid> buttons;
  Ref<SceneObject> UpBtn, ChangeBtn, CostumeBtn, growthNew;

  // Of a club's card.
  Ref<SceneObject> confrontationObj, cautionObj;
  Ref<Label> lb_Owner, lb_Caution;
  std::vector<Ref<SceneObject>> grades;  // By ClubPositionType, from Master.

  Ref<UserPlayerData> playerData;
  E_UIPOS uiPos = E_UIPOS::LEFT;
  bool isConfrontation = false;
  int currentTapIdx = 0;
  Held<E_BUTTON, E_UIPOS> buttonCall{this};
  Held<int> tapCall{this};
  Held<> closeCall{this};
};
