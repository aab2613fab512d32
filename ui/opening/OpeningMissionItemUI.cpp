#include "ui/opening/OpeningMissionItemUI.h"

#include "app/lobby/EnterMatch.h"
#include "core/AudioManager.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/world/Animator.h"
#include "model/account/UserData.h"
#include "model/progress/UserOpeningMissionData.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/modes/OpeningMissionTables.h"
#include "ui/common/CommonItemUI.h"
#include "ui/opening/OpeningMissionPopupUI.h"

SCREEN(OpeningMissionItemUI, Screen,
  WIDGETS(btnPlay, btnReward, mask, clear, missionType, missionTypeBg, title, desc, rewards)
  EVENTS(OnClickPlay, OnClickReward))

void OpeningMissionItemUI::Setting(const Ref<Zez::OpeningMissionData>& mission,
                                   const Ref<OpeningMissionPopupUI>& list) {
  data = mission;
  ui = list;
  const auto row = Tables().openingMissionTable.Get(data->MissionId);
  title->text = Format(TextOf(SysMessageType(row->StepTextId)), row->StepNumber);
  desc->text = TextOf(SysMessageType(row->TitleTextId));
  const bool isPitching = row->OpeningMissionGroup == OpeningMissionGroup::Pitching;
  missionType->image = isPitching ? "Thu_SkEf_Ability_BallVelocity" : "Thu_SkEf_Ability_Power";
  missionTypeBg->image = isPitching ? "Text_Bar08" : "Text_Bar07";

  for (int slot = 0; slot < std::ssize(rewards); ++slot) {
    rewards[slot]->object->SetActive(slot < data->Rewards.Count());
    if (slot < data->Rewards.Count()) rewards[slot]->SetItem(*data->Rewards[slot]);
  }

  const UserOpeningMissionData& camp = *UserData::Instance()->openingMissionData;
  btnReward->SetActive(camp.Rewardable(data->MissionId));
  btnPlay->SetActive(!data->Cleared);
  clear->object->SetActive(data->Rewarded);
  mask->SetActive(!camp.Playable(data->MissionId));
}

void OpeningMissionItemUI::Stamp() {
  clear->object->Show();
  clear->Play("IconClear");
  AudioManager::Instance()->PlaySFX("Sound/FX/Effect_CampStamp");
}

void OpeningMissionItemUI::OnClickPlay() {
  if (UserData::Instance()->openingMissionData->Playable(data->MissionId)) EnterOpeningMission(data->MissionId);
}

void OpeningMissionItemUI::OnClickReward() { ui->Claim(data->MissionId); }
