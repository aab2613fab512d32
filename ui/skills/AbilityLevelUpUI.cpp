#include "ui/skills/AbilityLevelUpUI.h"

#include "app/common/Prices.h"
#include "app/lobby/LobbyController.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/AudioManager.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/world/Animator.h"
#include "match/character/CharacterManager.h"
#include "model/account/MoneyManage.h"
#include "model/account/UserData.h"
#include "model/team/UserTeamData.h"
#include "protocol/player/SkillMessages.h"
#include "tables/SysMessageTable.h"
#include "tables/SysMessageTableHelper.h"
#include "tables/TableManager.h"
#include "tables/cards/SkillTables.h"
#include "ui/cards/UIModelView.h"
#include "ui/common/CurrencyUI.h"
#include "ui/growth/CloverSelector.h"
#include "ui/skills/SkillEffectsUI.h"

namespace {

std::string AbilityLevelText(const QuintaroTable::Skill& skill) { return SysMessageTableHelper::GetLevel(skill.Level); }

}  // namespace

SCREEN(AbilityLevelUpUI, CardShow,
  WIDGETS(modelView, sp_SkillIcon, lb_Name, lb_NowLv, lb_NextLv, price, priceMask, clovers, offer)
  WIDGETS(lb_ResultName, lb_ResultLv, effects)
  EVENTS(UpButtonClk, ResultSoundCall))
SCREEN_PATH(AbilityLevelUpUI, "UI/Prefabs/skills/AbilityLevelUpUI")

void AbilityLevelUpUI::SetUI(const Ref<UserPlayerData>& player) {
  playerData = player;
  uniqueSkill = player->GetUniqueSkill();
  nextLvData = player->GetNextUniqueSkill();
  modelView->Init(UIModelView::E_DEPTH::DEPTHM2);
  modelView->ModelSet(player);
  sp_SkillIcon->image = Tables().skillBasicTable[uniqueSkill->SkillBasicId]->SkillIcon;
  lb_Name->text = TextOf(uniqueSkill->SkillNameId);
  lb_NowLv->text = AbilityLevelText(*uniqueSkill);
  lb_NextLv->text = AbilityLevelText(*nextLvData);
  price->Setting(nextLvData->AbilityLevelUpGold, Zez::PriceType::Gold);
  price->purchaseValue->text = ToText(nextLvData->AbilityLevelUpGold);
  priceMask->SetActive(!UserData::Instance()->PriceValueCheck(Zez::PriceType::Gold, nextLvData->AbilityLevelUpGold));
  clovers->SetChance({});
}

void AbilityLevelUpUI::UpButtonClk() {
  AudioManager::Instance()->PlayUINormalClk();
  if (!Common::CheckPrice(Zez::PriceType::Gold, nextLvData->AbilityLevelUpGold)) return;
  const auto message = New<ZezGame::UniqueSkillLevelUpReq>();
  message->PlayerBasicId = playerData->basicId;
  Quintaro2WebClient::Request(message, true, {this, &AbilityLevelUpUI::RcvUniqueSkillUpgrade});
}

void AbilityLevelUpUI::RcvUniqueSkillUpgrade(Ref<ZezGame::UniqueSkillLevelUpReq> request,
                                             Ref<ZezGame::UniqueSkillLevelUpRes> answer) {
  TakeAbilityLevelUp(*request, *answer);
  resultSuccess = answer->Success;
  offer->Hide();
  Animate(0);
  ResultUISet();
}

void AbilityLevelUpUI::ResultUISet() {
  AudioManager::Instance()->PlaySFX("Sound/FX/Effect_CardLevelUp");
  const QuintaroTable::Skill& skill = resultSuccess ? *nextLvData : *uniqueSkill;
  lb_ResultName->text = TextOf(skill.SkillNameId);
  lb_ResultLv->text = ToText(+skill.Level);
  effects->Setting(skill);
}

void AbilityLevelUpUI::Animate(float progress) {
  animator->Play(resultSuccess ? "AbilityUpAni" : "AbilityUpAni_Failure", 0, progress);
}

void AbilityLevelUpUI::ResultSoundCall() {
  const Ref<CharacterManager> character = modelView->GetCharacterManager();
  if (resultSuccess) {
    character->SuccessAniStart();
  } else {
    character->FailAniStart();
  }
  AudioManager::Instance()->PlaySFX(resultSuccess ? "Sound/FX/Effect_TranscendenceSuccessResult"
                                                  : "Sound/FX/Effect_TranscendenceFailResult");
}

void TakeAbilityLevelUp(const ZezGame::UniqueSkillLevelUpReq& request, const ZezGame::UniqueSkillLevelUpRes& answer) {
  const auto card = UserData::Instance()->team->GetPlayerData(request.PlayerBasicId);
  if (answer.Success) {
    card->uniqueSkillID = card->GetNextUniqueSkill()->SkillId;
    card->MissionProgress = 0;
  }
  UserData::Instance()->money->UpdateMoney(answer.Money);
  const Ref<LobbyController> lobby = LobbyController::Instance();
  if (!lobby) return;
  if (answer.Success) lobby->playerCardUpdate.Notify();
  lobby->skillUpdate.Notify(card->basicId);
}
