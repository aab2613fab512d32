#include "ui/skills/PlayerSkillEquipUI.h"

#include "app/common/HelpPages.h"
#include "app/common/Prices.h"
#include "app/lobby/LobbyController.h"
#include "app/lobby/NotifyLobby.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/AudioManager.h"
#include "core/ui/Open.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/WidgetTable.h"
#include "engine/world/Animator.h"
#include "model/account/MoneyManage.h"
#include "model/account/UserData.h"
#include "model/cards/UserPlayerData.h"
#include "protocol/player/SkillMessages.h"
#include "tables/SysMessageTable.h"
#include "tables/SysMessageTableHelper.h"
#include "tables/TableManager.h"
#include "tables/cards/SkillOperationTables.h"
#include "tables/cards/SkillTables.h"
#include "ui/common/CurrencyUI.h"
#include "ui/common/StarGradeUI.h"
#include "ui/skills/PlayerSkillListPop.h"
#include "ui/skills/SkillEffectsUI.h"

namespace {

struct SlotLook {
  const char* icon;
  SysMessageType hint;
};

// A batter's slots, then a pitcher's.
constexpr SlotLook SlotLooks[] = {{"IconOffence", SysMessageType::Card_Skill_SlotOffenceInfo},
                                  {"IconUtility", SysMessageType::Card_Skill_SlotDefenceAndRunInfo},
                                  {"IconPitching", SysMessageType::Card_Skill_SlotPitchingInfo},
                                  {"IconBallControlInfo", SysMessageType::Card_Skill_SlotBallControilInfo}};

const SlotLook& LookOf(const UserPlayerData& card, int slot) { return SlotLooks[(card.IsPitcher() ? 2 : 0) + slot]; }

std::string IconOf(const QuintaroTable::Skill& skill) {
  return Tables().skillBasicTable[skill.SkillBasicId]->SkillIcon;
}

// Whether the account can pay it. Without a price, the layout's text stays.
bool ShowSkillPrice(const Ref<CurrencyUI>& widget, const Row<QuintaroTable::SkillOperatePlayerSkill>& price) {
  if (!price) return false;
  const auto type = Zez::PriceType(price->ItemType);
  widget->Setting(Trunc(price->Value), type);
  widget->purchaseValue->text = ToText(price->Value);
  return UserData::Instance()->PriceValueCheck(type, Trunc(price->Value));
}

// Offers the shop when it is too dear.
bool CanPaySkillPrice(const Row<QuintaroTable::SkillOperatePlayerSkill>& price) {
  return price && Common::CheckPrice(Zez::PriceType(price->ItemType), Trunc(price->Value));
}

template <class Req>
Ref<Req> RequestFor(const UserPlayerData& card, int slot) {
  const auto message = New<Req>();
  message->PlayerBasicId = card.basicId;
  message->SkillSlotIndex = slot;
  return message;
}

}  // namespace

SCREEN(PlayerSkillEquipUI, CardShow,
  WIDGETS(offer, lb_SlotType, sp_SlotType, lb_SkillName, namePlate, lb_Notice, sp_Icon, emptySlot, starGrade)
  WIDGETS(minStar, maxStar, cost, lb_Request, requestMask, buttons, btn_Ticket, ticketMask, lb_CurrentTicket, lb_NeedTicket)
  WIDGETS(lb_ResultName, effects, restoreObj, sp_RestoreIcon, lb_RestoreName, restoreStar, restoreCost, restoreMask)
  WIDGETS(starAnimator, resultStar)
  EVENTS(ListButtonClk, RequestButtonClk, TicketButtonClk, RestoreClk, InfoClk, ChangeIcon, StarAniStart))
SCREEN_PATH(PlayerSkillEquipUI, "UI/Prefabs/skills/SkillEquipment")

void PlayerSkillEquipUI::OnCreate() {
  WhileShown(&LobbyController::playerCardUpdate, &PlayerSkillEquipUI::OnCardChanged);
}

void PlayerSkillEquipUI::SetSkillUI(const Ref<UserPlayerData>& card, int shownSlot) {
  playerData = card;
  slot = shownSlot;
  currentSkill = card->GetActiveSkillFromSlot(slot);
  lb_SlotType->text = SysMessageTableHelper::GetSkillTypeString(card->GetPlayerType(), slot);
  sp_SlotType->image = LookOf(*card, slot).icon;
  ShowSkill();
  ShowTickets();
  OnCardChanged();
}

void PlayerSkillEquipUI::ShowSkill() {
  const bool isFilled = bool(currentSkill);
  namePlate->SetActive(isFilled);
  emptySlot->SetActive(!isFilled);
  sp_Icon->object->SetActive(isFilled);
  starGrade->SetStar(isFilled ? currentSkill->StarGrade : 0);
  lb_SkillName->text = isFilled ? TextOf(currentSkill->SkillNameId) : "";
  if (isFilled) sp_Icon->image = IconOf(*currentSkill);
  const SysMessageType state =
      isFilled ? SysMessageType::Card_Skill_UcanChangSkill : SysMessageType::Card_Skill_EquipSlot;
  const SysMessageType hint = isFilled ? SysMessageType::Card_Skill_ChangeInfo3 : LookOf(*playerData, slot).hint;
  lb_Notice->text = TextOf(state) + "\n" + TextOf(hint);
  lb_Request->text = TextOf(isFilled ? SysMessageType::Card_Skill_Exchange : SysMessageType::Card_Skill_Equip);
}

void PlayerSkillEquipUI::ShowTickets() {
  btn_Ticket->SetActive(bool(currentSkill));
  const int have = UserData::Instance()->SkillChangeTicket();
  ticketMask->SetActive(have < NeededTickets());
  lb_CurrentTicket->text = Format("({0} {1})", TextOf(SysMessageType::Common_Volumcolon), have);
  lb_NeedTicket->text = ToText(NeededTickets());
  buttons->Reposition();
}

// The stars that a drawn skill can have.
void PlayerSkillEquipUI::SetSkillStarUI() {
  const auto range = Tables().skillOperatePlayerSkillGetTable.GetDataFromGrade(playerData->star);
  minStar->SetStar(range->SkillStarGradeMin);
  maxStar->SetStar(range->SkillStarGradeMax);
}

void PlayerSkillEquipUI::ShowPrice() { requestMask->SetActive(!ShowSkillPrice(cost, RequestPrice())); }

// It may have been promoted, or opened a skill for gems, in the list.
void PlayerSkillEquipUI::OnCardChanged() {
  SetSkillStarUI();
  ShowPrice();
}

PlayerSkillEquipUI::PriceRow PlayerSkillEquipUI::RequestPrice() const {
  const auto& prices = Tables().skillOperatePlayerSkillTable;
  return currentSkill ? prices.GetSkillChangeCost(+playerData->rarity, playerData->getClass)
                      : prices.GetSkillEquipCost(+playerData->rarity, playerData->getClass);
}

PlayerSkillEquipUI::PriceRow PlayerSkillEquipUI::RestorePrice() const {
  return Tables().skillOperatePlayerSkillTable.GetSkillRestoreCost(+playerData->rarity, playerData->getClass);
}

int PlayerSkillEquipUI::NeededTickets() const {
  return Tables().skillOperatePlayerSkillTable.GetSkillChangeTicketCount(+playerData->rarity, playerData->getClass);
}

// Requests.

void PlayerSkillEquipUI::ListButtonClk() {
  AudioManager::Instance()->PlayUINormalClk();
  Open<PlayerSkillListPop>()->SetPop(playerData, slot, {this, &PlayerSkillEquipUI::RequestButtonClk});
}

void PlayerSkillEquipUI::RequestButtonClk() {
  AudioManager::Instance()->PlayUINormalClk();
  if (!CanPaySkillPrice(RequestPrice())) return;
  if (currentSkill) return RequestChange(false);
  Quintaro2WebClient::Request(RequestFor<ZezGame::PlayerSkillEquipReq>(*playerData, slot), true,
                              {this, &PlayerSkillEquipUI::RcvEquip});
}

void PlayerSkillEquipUI::TicketButtonClk() {
  AudioManager::Instance()->PlayUINormalClk();
  if (UserData::Instance()->SkillChangeTicket() >= NeededTickets()) RequestChange(true);
}

void PlayerSkillEquipUI::RequestChange(bool useTicket) {
  const auto message = RequestFor<ZezGame::PlayerSkillChangeReq>(*playerData, slot);
  message->UseTicket = useTicket;
  Quintaro2WebClient::Request(message, true, {this, &PlayerSkillEquipUI::RcvChange});
}

void PlayerSkillEquipUI::RestoreClk() {
  AudioManager::Instance()->PlayUINormalClk();
  if (!CanPaySkillPrice(RestorePrice())) return;
  Quintaro2WebClient::Request(RequestFor<ZezGame::PlayerSkillRestoreReq>(*playerData, slot), true,
                              {this, &PlayerSkillEquipUI::RcvRestore});
}

void PlayerSkillEquipUI::InfoClk() {
  AudioManager::Instance()->PlayUINormalClk();
  Common::ShowHelpArticle("skillHelpArticle");
}

void PlayerSkillEquipUI::RcvEquip(Ref<ZezGame::PlayerSkillEquipRes> answer) {
  TakeSkill(answer->SkillId, answer->Money);
  NotifyLobby(&LobbyController::playerCardUpdate);
  ResultUISet(E_ANITYPE::FIRST, answer->SkillId);
}

void PlayerSkillEquipUI::RcvChange(Ref<ZezGame::PlayerSkillChangeRes> answer) {
  UserData::Instance()->SetSkillChangeTicket(answer->TicketCount);
  TakeSkill(answer->SkillId, answer->Money);
  ResultUISet(E_ANITYPE::CHANGE, answer->SkillId);
}

void PlayerSkillEquipUI::RcvRestore(Ref<ZezGame::PlayerSkillRestoreRes> answer) {
  TakeSkill(answer->SkillId, answer->Money);
  ResultUISet(E_ANITYPE::RESTORE, answer->SkillId);
}

void PlayerSkillEquipUI::TakeSkill(int skillId, const Ref<Zez::Money>& money) {
  playerData->playerSkillList.at(slot) = skillId;
  UserData::Instance()->money->UpdateMoney(money);
  NotifyLobby(&LobbyController::skillUpdate, playerData->basicId);
}

// The result.

void PlayerSkillEquipUI::ResultUISet(E_ANITYPE type, int skillId) {
  aniType = type;
  resultSkill = Tables().skillTable[skillId];
  offer->Hide();
  Animate(0);
  AudioManager::Instance()->PlaySFX("Sound/FX/Effect_CardLevelUp");
  lb_ResultName->text = TextOf(resultSkill->SkillNameId);
  effects->Setting(*resultSkill);
  RestoreUISet(type == E_ANITYPE::CHANGE);
}

void PlayerSkillEquipUI::RestoreUISet(bool enable) {
  restoreObj->SetActive(enable);
  if (!enable) return;
  sp_RestoreIcon->image = IconOf(*currentSkill);
  lb_RestoreName->text = TextOf(currentSkill->SkillNameId);
  restoreStar->SetStar(currentSkill->StarGrade);
  restoreMask->SetActive(!ShowSkillPrice(restoreCost, RestorePrice()));
}

void PlayerSkillEquipUI::Animate(float progress) {
  constexpr const char* States[] = {"SkillEquipment_First", "SkillEquipment", "SkillEquipment_Restore"};
  animator->Play(States[int(aniType)], 0, progress);
  starAnimator->object->Hide();
}

void PlayerSkillEquipUI::DoSkipped() {
  ChangeIcon();
  StarAniStart();
}

void PlayerSkillEquipUI::ChangeIcon() {
  emptySlot->Hide();
  namePlate->Show();
  lb_SkillName->text = TextOf(resultSkill->SkillNameId);
  sp_Icon->object->Show();
  sp_Icon->image = IconOf(*resultSkill);
  starGrade->SetStar(resultSkill->StarGrade);
  AudioManager::Instance()->PlaySFX("Sound/FX/Effect_CardLevelUpComplete");
}

void PlayerSkillEquipUI::StarAniStart() {
  starAnimator->object->Show();
  resultStar->SetStar(resultSkill->StarGrade);
  starAnimator->Play(Format("StarEffect_{0}", resultSkill->StarGrade));
}
