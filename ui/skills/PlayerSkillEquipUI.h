// Draws a skill for a slot of a card, or a new one in place of the old, which can then be taken back. The server
// chooses the skill.
#pragma once

#include "tables/Table.h"
#include "ui/cards/CardShow.h"

class CurrencyUI;
class Label;
class SkillEffectsUI;
class Sprite;
class StarGradeUI;
class UserPlayerData;
class WidgetTable;

namespace QuintaroTable {
struct Skill;
struct SkillOperatePlayerSkill;
}  // namespace QuintaroTable

namespace Zez {
struct Money;
}

namespace ZezGame {
struct PlayerSkillChangeRes;
struct PlayerSkillEquipRes;
struct PlayerSkillRestoreRes;
}  // namespace ZezGame

class PlayerSkillEquipUI : public CardShow {
 public:
  void SetSkillUI(const Ref<UserPlayerData>& card, int slot);

 private:
  using PriceRow = Row<QuintaroTable::SkillOperatePlayerSkill>;

  enum class E_ANITYPE { FIRST, CHANGE, RESTORE, MAX };

  void Fill(Layout& layout) override;
  void OnCreate() override;

  void ShowSkill();
  void ShowTickets();
  void SetSkillStarUI();
  void ShowPrice();
  void OnCardChanged();
  PriceRow RequestPrice() const;
  PriceRow RestorePrice() const;
  int NeededTickets() const;

  void ListButtonClk();
  void RequestButtonClk();
  void TicketButtonClk();
  void RestoreClk();
  void InfoClk();
  void RequestChange(bool useTicket);
  void RcvEquip(Ref<ZezGame::PlayerSkillEquipRes> answer);
  void RcvChange(Ref<ZezGame::PlayerSkillChangeRes> answer);
  void RcvRestore(Ref<ZezGame::PlayerSkillRestoreRes> answer);
  void TakeSkill(int skillId, const Ref<Zez::Money>& money);

  // The result takes the offer's place for good.
  void ResultUISet(E_ANITYPE type, int skillId);
  void RestoreUISet(bool enable);
  void Animate(float progress) override;
  void DoSkipped() override;
  void ChangeIcon();
  void StarAniStart();

  Ref<SceneObject> offer;
  Ref<Label> lb_SlotType, lb_SkillName, lb_Notice, lb_Request, lb_CurrentTicket, lb_NeedTicket;
  Ref<Sprite> sp_SlotType, sp_Icon;
  Ref<SceneObject> namePlate, emptySlot, btn_Ticket, requestMask, ticketMask;
  Ref<WidgetTable> buttons;
  Ref<CurrencyUI> cost, restoreCost;
  Ref<StarGradeUI> starGrade, minStar, maxStar, restoreStar, resultStar;

  Ref<Label> lb_ResultName, lb_RestoreName;
  Ref<SkillEffectsUI> effects;
  Ref<SceneObject> restoreObj, restoreMask;
  Ref<Sprite> sp_RestoreIcon;
  Ref<Animator> starAnimator;

  Ref<UserPlayerData> playerData;
  int slot = 0;
  Row<QuintaroTable::Skill> currentSkill;  // What the slot held when the popup opened.
  Row<QuintaroTable::Skill> resultSkill;
  E_ANITYPE aniType = E_ANITYPE::MAX;
};
