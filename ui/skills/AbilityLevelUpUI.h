// Not called by the game: SetUI.
// Raises a card's ability by one level for gold, and shows what it does then. Nothing opens it: the details of a player
// have a panel that does the same.
#pragma once

#include "tables/Table.h"
#include "ui/cards/CardShow.h"

class CloverSelector;
class CurrencyUI;
class Label;
class SkillEffectsUI;
class Sprite;
class UIModelView;
class UserPlayerData;

namespace QuintaroTable {
struct Skill;
}

namespace ZezGame {
struct UniqueSkillLevelUpReq;
struct UniqueSkillLevelUpRes;
}  // namespace ZezGame

// The account's part of such an answer, for both screens.
void TakeAbilityLevelUp(const ZezGame::UniqueSkillLevelUpReq& request, const ZezGame::UniqueSkillLevelUpRes& answer);

class AbilityLevelUpUI : public CardShow {
 public:
  // Its ability is active, and not at its last level.
  void SetUI(const Ref<UserPlayerData>& player);

 private:
  void Fill(Layout& layout) override;

  void UpButtonClk();
  void RcvUniqueSkillUpgrade(Ref<ZezGame::UniqueSkillLevelUpReq> request, Ref<ZezGame::UniqueSkillLevelUpRes> answer);
  void ResultUISet();
  void Animate(float progress) override;
  void DoSkipped() override { ResultSoundCall(); }
  void ResultSoundCall();

  Ref<UIModelView> modelView;
  Ref<Sprite> sp_SkillIcon;
  Ref<Label> lb_Name, lb_NowLv, lb_NextLv;
  Ref<CurrencyUI> price;
  Ref<CloverSelector> clovers;
  Ref<SceneObject> offer, priceMask;
  Ref<Label> lb_ResultName, lb_ResultLv;
  Ref<SkillEffectsUI> effects;

  Ref<UserPlayerData> playerData;
  Row<QuintaroTable::Skill> uniqueSkill, nextLvData;
  bool resultSuccess = false;
};
