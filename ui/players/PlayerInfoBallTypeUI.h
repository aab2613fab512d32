// The pitches of a pitcher. Each opens a note on the other side of the details.
#pragma once

#include "engine/scene/Screen.h"
#include "ui/players/InfoSide.h"

class Label;
class Texture;
class TextWidthActiveObj;
class UserPitcherData;
class UserPlayerData;

// How a pitch flies, and what a signature pitch adds. The next touch closes it.
class BallTypeTooltipUI : public Screen {
 public:
  void SetBallTypeUI(const UserPitcherData& pitcher, int row);

 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;

  Ref<Texture> tx_BallType;
  Ref<Label> lb_Name, lb_Rate, lb_Signature;
  Ref<SceneObject> signatureObj;
  std::vector<Ref<SceneObject>> curObjs;  // Point at the rows.
};

class PlayerInfoBallTypeUI : public Screen {
 public:
  void SetInfo(const Ref<UserPlayerData>& card, E_UIPOS pos);

 private:
  struct BallRow {
    void Fill(Layout& layout);

    Ref<SceneObject> content;
    Ref<Texture> Picture;
    Ref<Label> Name, Level, Value;
    Ref<TextWidthActiveObj> signature;
  };

  void Fill(Layout& layout) override;
  void InfoBtnClk(int row);

  std::vector<BallRow> ballRows;
  Ref<BallTypeTooltipUI> TooltipL, TooltipR;

  Ref<UserPitcherData> playerData;
  E_UIPOS UIPos = E_UIPOS::LEFT;
};
