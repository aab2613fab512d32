// A card's ability: what it does now and at its next level, the mission that leads there, and the step itself.
#pragma once

#include "engine/scene/Screen.h"
#include "tables/Table.h"
#include "ui/players/InfoSide.h"

class Animator;
class CurrencyUI;
class Label;
class PlayerInfoUniqueSkillToolTip;
class ProgressBar;
class SkillEffectsUI;
class Sprite;
class UserPlayerData;

namespace QuintaroTable {
struct Skill;
}

namespace ZezGame {
struct UniqueSkillActiveReq;
struct UniqueSkillActiveRes;
struct UniqueSkillLevelUpReq;
struct UniqueSkillLevelUpRes;
}  // namespace ZezGame

class PlayerInfoUniqueSkill : public Screen {
 public:
  void SetSkillUI(const Ref<UserPlayerData>& card, E_UIPOS pos);

 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;

  void OnSkillUpdate(int basicId);
  void SkillInfoSet();
  void ShowEffects();
  void ShowMission();
  void UpButtonSet();
  bool IsMissionDone() const;
  bool CanPay() const;

  void UpTooltipClk();
  void UpButtonClk();
  void ActiveButtonClk();
  void RcvActive(Ref<ZezGame::UniqueSkillActiveReq> request, Ref<ZezGame::UniqueSkillActiveRes> answer);
  void RcvLevelUp(Ref<ZezGame::UniqueSkillLevelUpReq> request, Ref<ZezGame::UniqueSkillLevelUpRes> answer);
  void Celebrate(const char* state);

  Ref<Animator> animator;
  Ref<Sprite> sp_Icon, sp_Frame;
  Ref<Label> lb_Name, lb_Desc, lb_Level, lb_NextLevel;
  Ref<SceneObject> lockObj, nextArrow;
  Ref<SkillEffectsUI> effects;

  Ref<SceneObject> activeObj, inactiveObj, maxLevelObj;
  Ref<Label> lb_MissionTitle, lb_Mission, lb_Progress, lb_OpenLevel;
  Ref<ProgressBar> missionGauge;

  Ref<SceneObject> btn_LevelUp, btn_Active, priceMask, activeDim, activeAttention;
  Ref<CurrencyUI> price;
  Ref<PlayerInfoUniqueSkillToolTip> TooltipL, TooltipR;

  Ref<UserPlayerData> playerData;
  E_UIPOS UIPos = E_UIPOS::LEFT;
  Row<QuintaroTable::Skill> skill, nextLvSkill;  // The latter is absent at the top.
};
