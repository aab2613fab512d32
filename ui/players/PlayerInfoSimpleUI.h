// Not called by the game: SetInfo.
// The essentials of a card on a small panel: stats or pitches, and skills. No screen opens it.
#pragma once

#include "engine/scene/Held.h"
#include "engine/scene/Screen.h"

class Label;
class Sprite;
class UserPitcherData;
class UserPlayerData;

class PlayerInfoSimpleUI : public Screen {
 public:
  void SetInfo(const Ref<UserPlayerData>& card, Action<> change, Action<> close);

 private:
  void Fill(Layout& layout) override;

  void ShowBatter(const UserPlayerData& card);
  void ShowPitcher(const UserPitcherData& pitcher);
  void ShowSkills(const UserPlayerData& card);
  void ChangeClk();
  void CloseClk() { closeCall(); }

  Ref<SceneObject> batterObj, pitcherObj, ballCountObj;
  Ref<Label> lb_Name, lb_BallCount;
  std::array<Ref<Label>, 5> lb_Stats;
  std::vector<Ref<Label>> lb_BallTypes;  // Each hides with its parent.
  Ref<Sprite> sp_Unique, sp_BackOffence, sp_BackPitching;
  std::array<Ref<SceneObject>, 2> skillObjs;
  std::array<Ref<Sprite>, 2> skillIcons;

  Held<> changeCall{this}, closeCall{this};
};
