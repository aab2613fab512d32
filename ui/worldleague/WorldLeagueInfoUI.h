// A team that needs players: the slots for them, what they add and earn, and the two ways to send them.
#pragma once

#include <array>

#include "engine/scene/Screen.h"

class Button;
class CommonItemUI;
class Grid;
class Label;
class NumberUI;
class ProgressBar;
class Texture;
class UIModelView;
class WorldLeaguePlayerSlot;
class WorldLeagueTeamData;

class WorldLeagueInfoUI : public Screen {
 public:
  // Whoever was chosen before is forgotten.
  void Setting(const Ref<WorldLeagueTeamData>& shown);
  // A slot has another card.
  void OnSlotPlayerChange();

 private:
  void Fill(Layout& layout) override;
  void OnDestroy() override;

  void SetSlotList();
  void SetCharacter();
  void SetSpeech();
  void SetOvrSlider();
  void SetTeamOvr();
  void SetOvrReward();
  bool CheckDispatchable() const;

  void OnClickTeamInfo();
  void OnClickRewardInfo();
  void OnClickNow();
  void OnClickMax();
  void OnClickDispatch();
  void OnClickDispatchAd();
  void DispatchAd();
  template <class Req>
  void Dispatch(int seconds);
  void RcvDispatch(const List<int>& sent, int seconds);

  Ref<Label> teamName, ovr, minusOvr, plusOvr, dispatchTime, dispatchTimeAd, speech1, speech2;
  Ref<Texture> teamLogo;
  Ref<Grid> slotGrid;
  std::vector<Ref<WorldLeaguePlayerSlot>> playerSlot;
  Ref<ProgressBar> ovrSlider;
  Ref<NumberUI> defaultOvr;
  Ref<SceneObject> ovrMax, minusOvrObj, plusOvrObj;
  Ref<Button> btnDispatch, btnDispatchAd;
  std::array<Ref<CommonItemUI>, 2> ovrRewards;
  std::array<Ref<Label>, 2> ovrRewardCounts;
  std::array<Ref<SceneObject>, 2> TabNowOnOff, TabMaxOnOff;  // The chosen look, and the one to tap.
  Ref<UIModelView> modelView;

  Ref<WorldLeagueTeamData> team;
  bool tabNow = false;  // The reward for the chosen cards, else the whole one.
  int ratings = 0;      // Theirs, added up.
};
