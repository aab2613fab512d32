#include "ui/players/PlayerInfoUniqueSkill.h"

#include "app/common/Cards.h"
#include "app/common/Grades.h"
#include "app/common/Prices.h"
#include "app/lobby/LobbyController.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/AudioManager.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Sprite.h"
#include "engine/world/Animator.h"
#include "model/account/UserData.h"
#include "model/cards/ContentsOpenChecker.h"
#include "model/team/UserTeamData.h"
#include "protocol/player/SkillMessages.h"
#include "tables/SysMessageTable.h"
#include "tables/SysMessageTableHelper.h"
#include "tables/TableManager.h"
#include "tables/cards/SkillTables.h"
#include "ui/common/CurrencyUI.h"
#include "ui/players/PlayerInfoUniqueSkillToolTip.h"
#include "ui/skills/AbilityLevelUpUI.h"
#include "ui/skills/SkillEffectsUI.h"

namespace {

int AbilityOpenLevel(const UserPlayerData& card) {
  return ContentsOpenChecker::GetContentsOpenLv(E_CONTENTS_OPEN_TYPE::ABILITYSKILL, card);
}

// Empty for a mission without a text.
std::string TextOfMission(int missionType) {
  SysMessageType text{};
  return FromText(Format("SkillMissionType_{0}", missionType), text) ? TextOf(text) : "";
}

std::string LevelText(const QuintaroTable::Skill& skill) {
  return Format("{0} {1}", skill.Level, TextOf(SysMessageType::Common_Level));
}

}  // namespace

SCREEN(PlayerInfoUniqueSkill, Screen,
  WIDGETS(animator, sp_Icon, sp_Frame, lb_Name, lb_Desc, lb_Level, lb_NextLevel, lockObj, nextArrow, effects)
  WIDGETS(activeObj, inactiveObj, maxLevelObj, lb_MissionTitle, lb_Mission, lb_Progress, lb_OpenLevel, missionGauge)
  WIDGETS(btn_LevelUp, btn_Active, priceMask, activeDim, activeAttention, price, TooltipL, TooltipR)
  EVENTS(UpTooltipClk, UpButtonClk, ActiveButtonClk))

void PlayerInfoUniqueSkill::OnCreate() {
  WhileShown(&LobbyController::skillUpdate, &PlayerInfoUniqueSkill::OnSkillUpdate);
}

void PlayerInfoUniqueSkill::SetSkillUI(const Ref<UserPlayerData>& card, E_UIPOS pos) {
  playerData = card;
  UIPos = pos;
  TooltipL->object->Hide();
  TooltipR->object->Hide();
  SkillInfoSet();
}

void PlayerInfoUniqueSkill::OnSkillUpdate(int basicId) {
  if (playerData && playerData->basicId == basicId) SkillInfoSet();
}

void PlayerInfoUniqueSkill::SkillInfoSet() {
  skill = Tables().skillTable[playerData->uniqueSkillID];
  if (!skill) return;
  nextLvSkill = Tables().skillTable[skill->AbilityLevelUpLink];
  const bool isActive = playerData->UniqueSkillActive;
  const auto kind = Tables().skillBasicTable[skill->SkillBasicId];
  sp_Icon->image = kind->SkillIcon;
  sp_Icon->grey = !isActive;
  Common::SetUniqueSkillFrameSprite(sp_Frame, skill->Rarity);
  lb_Name->text = TextOf(skill->SkillNameId);
  lb_Desc->text = TextOf(kind->SkillInfoId);
  lockObj->SetActive(!isActive);
  lb_OpenLevel->text = SysMessageTableHelper::GetLevel(AbilityOpenLevel(*playerData));
  ShowEffects();
  ShowMission();
  UpButtonSet();
  animator->Play(isActive ? "AbilityDefault" : "AbilityLock");
}

void PlayerInfoUniqueSkill::ShowEffects() {
  const bool hasNext = nextLvSkill && playerData->UniqueSkillActive;
  lb_Level->text = LevelText(*skill);
  lb_NextLevel->text = hasNext ? LevelText(*nextLvSkill) : "";
  nextArrow->SetActive(hasNext);
  effects->Setting(*skill, hasNext ? nextLvSkill : Row<QuintaroTable::Skill>());
}

void PlayerInfoUniqueSkill::ShowMission() {
  const bool isActive = playerData->UniqueSkillActive;
  activeObj->SetActive(isActive && nextLvSkill);
  inactiveObj->SetActive(!isActive);
  maxLevelObj->SetActive(isActive && !nextLvSkill);
  lb_MissionTitle->text = TextOf(skill->AbilityTitle);
  lb_MissionTitle->color = Common::GetUniqueSkillTitleColor(skill->Level);
  if (!nextLvSkill) return;
  const int goal = nextLvSkill->AbilityLevelUpMissionCount, done = std::min(playerData->MissionProgress, goal);
  lb_Mission->text = TextOfMission(nextLvSkill->AbilityLevelUpMissionType);
  lb_Progress->text = Format("{0}/{1}", done, goal);
  missionGauge->SetValue(goal > 0 ? static_cast<float>(done) / static_cast<float>(goal) : 1);
}

bool PlayerInfoUniqueSkill::IsMissionDone() const {
  return playerData->MissionProgress >= nextLvSkill->AbilityLevelUpMissionCount;
}

bool PlayerInfoUniqueSkill::CanPay() const {
  return UserData::Instance()->PriceValueCheck(Zez::PriceType::Gold, nextLvSkill->AbilityLevelUpGold);
}

// A club's card is somebody's own business.
void PlayerInfoUniqueSkill::UpButtonSet() {
  const bool isOffered = nextLvSkill && !playerData->isConfrontation, isActive = playerData->UniqueSkillActive;
  btn_LevelUp->SetActive(isOffered && isActive);
  btn_Active->SetActive(isOffered && !isActive);
  if (!nextLvSkill) return;
  price->Setting(nextLvSkill->AbilityLevelUpGold, Zez::PriceType::Gold);
  priceMask->SetActive(!CanPay() || !IsMissionDone());
  const bool isReached = playerData->IsUniqueSkillOpenAbleLv();
  activeDim->SetActive(!isReached);
  activeAttention->SetActive(isReached && playerData->IsOwn());
}

void PlayerInfoUniqueSkill::UpTooltipClk() {
  AudioManager::Instance()->PlayUIConfirmClk();
  const auto& tooltip = UIPos == E_UIPOS::RIGHT ? TooltipL : TooltipR;
  tooltip->object->Show();
  tooltip->SetTooltip(*playerData);
}

void PlayerInfoUniqueSkill::ActiveButtonClk() {
  AudioManager::Instance()->PlayUINormalClk();
  if (!playerData->IsAbilityActiveAble()) return;
  const auto message = New<ZezGame::UniqueSkillActiveReq>();
  message->PlayerBasicId = playerData->basicId;
  Quintaro2WebClient::Request(message, true, {this, &PlayerInfoUniqueSkill::RcvActive});
}

void PlayerInfoUniqueSkill::RcvActive(Ref<ZezGame::UniqueSkillActiveReq> request,
                                      Ref<ZezGame::UniqueSkillActiveRes> answer) {
  const auto card = UserData::Instance()->team->GetPlayerData(request->PlayerBasicId);
  card->MissionProgress = 0;
  card->UniqueSkillActive = answer->IsUniqueSkillActived;
  const Ref<LobbyController> lobby = LobbyController::Instance();
  if (!lobby) return;
  lobby->playerCardUpdate.Notify();
  lobby->skillUpdate.Notify(card->basicId);
  Celebrate("AbilityOpen");
}

void PlayerInfoUniqueSkill::UpButtonClk() {
  AudioManager::Instance()->PlayUINormalClk();
  if (!IsMissionDone() || !Common::CheckPrice(Zez::PriceType::Gold, nextLvSkill->AbilityLevelUpGold)) return;
  const auto message = New<ZezGame::UniqueSkillLevelUpReq>();
  message->PlayerBasicId = playerData->basicId;
  Quintaro2WebClient::Request(message, true, {this, &PlayerInfoUniqueSkill::RcvLevelUp});
}

void PlayerInfoUniqueSkill::RcvLevelUp(Ref<ZezGame::UniqueSkillLevelUpReq> request,
                                       Ref<ZezGame::UniqueSkillLevelUpRes> answer) {
  TakeAbilityLevelUp(*request, *answer);
  if (answer->Success) Celebrate("AbilityUpgrade");
}

void PlayerInfoUniqueSkill::Celebrate(const char* state) {
  if (!object) return;
  animator->Play(state);
  AudioManager::Instance()->PlaySFX("Sound/FX/Effect_AbilityUp");
}
