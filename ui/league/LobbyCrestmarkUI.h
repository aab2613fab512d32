// The league's page: the class and what a game there is worth, the three ranks, the captain, and the way into a match.
#pragma once

#include "ui/lobby/LobbyBaseUI.h"

class Label;
class ProgressBar;
class RankingUI;
class Texture;
class TouchArea;
class UIModelView;
// The fixed underlying type lets EnterRankings take the enum by value here without its full
// definition.
enum class E_RANKINGTAP : int32_t;
struct Gesture;

class LobbyCrestmarkUI : public LobbyBaseUI {
 public:
  // Refreshes everything except the captain, whom only OnShow sets up.
  void Setting();

 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;
  void OnShow() override;
  void OnHide() override;

  void ClassSetting();
  void RewardEventSetting();
  void RankingSetting();
  void HomeBuffSetting();

  void CharacterSet();
  void OnCharacterDrag(const Gesture& drag);
  void OnCharacterDoubleClick(const Gesture&);

  void GoBattleMatch();
  void OnClickBack();
  void OnClickInfo();
  void OnClickClassInfo();
  void OnClickHomeBuff();
  void OnClickBuff();
  void OnClickRewardEvent();
  void OnClickCrestmark();
  void OnClickGlobal();
  void OnClickNation();
  // Shared by the three ranking buttons, which differ only in the tab they pass.
  void EnterRankings(E_RANKINGTAP tab);

  Ref<UIModelView> modelView;
  Ref<TouchArea> charEvent;

  Ref<Texture> classTexture;
  Ref<Label> classNumber, className, trophy, winGold, winTrophy, defeatTrophy;
  Ref<ProgressBar> trophyGauge;
  // maxObject is active only in the highest class with its trophies at the goal.
  Ref<SceneObject> maxObject, buffObj;

  // timeObject shows only for an event with a remaining time; rewardEvent shows for any event that
  // has data.
  Ref<SceneObject> rewardEvent, timeObject;
  Ref<Texture> rewardEventIcon;
  Ref<Label> rewardEventRemainTime, rewardEventRemainCount;

  Ref<Texture> SuperRankingIcon, GlobalRankIcon, NationIcon;
  Ref<RankingUI> SuperRanking, GlobalRanking, NationRanking;
  Ref<SceneObject> PromotionZone, DemoteZone;

  Ref<Texture> stadiumTexture, HomeBuffStadiumLogo;
  Ref<Label> HomeBuffPer;

  // proc holds the event's countdown, rankingClick the way into the rankings. They are separate,
  // so neither stops the other.
  Running proc, rankingClick;
};
