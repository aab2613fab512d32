/*
 * Shows the week's missions, claims their step rewards and the final prize, and renews everything
 * when the week runs out. State lives in the account's UserSuperSevenData; the popup draws from it
 * and writes the server's answers back. A step claim goes from click to request to answer, and
 * then a trail animation plays before the rows are redrawn. The final prize is redrawn at once.
 * rewardGetIdx carries the claimed row through that path, and isEffectAni blocks further claims
 * while the trail flies.
 */
#include "ui/events/SuperSevenPop.h"

#include "app/common/Items.h"
#include "app/common/Rewards.h"
#include "app/common/Waits.h"
#include "app/lobby/LobbyController.h"
#include "app/lobby/NotifyLobby.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/AudioManager.h"
#include "core/widgets/tooltips/TooltipButton.h"
#include "engine/base/Format.h"
#include "engine/scene/Finally.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Texture.h"
#include "engine/world/Animator.h"
#include "model/account/UserData.h"
#include "model/progress/UserSuperSevenData.h"
#include "tables/SysMessageTable.h"

namespace {

constexpr int StepsOfAMission = 7;
constexpr float FullGauge = 511, ShortestGauge = 18;
constexpr float TrailHasArrived = 0.95f;

UserSuperSevenData& WeeklyMissions() { return *UserData::Instance()->userSuperSeven; }

// Builds the name of a SysMessageType from the mission's number, so type 2 looks up
// SuperSeven_MissionType_2. A type without such an entry gets an empty name.
std::string NameOfMission(Zez::MissionType type) {
  SysMessageType text{};
  return FromText(Format("SuperSeven_MissionType_{0}", +type), text) ? TextOf(text) : "";
}

}  // namespace

SCREEN(SuperSevenPop, Screen,
  WIDGETS(rows, lb_RemainTime, lb_ClearBoxName, lb_OpenMassege, tx_ClearBoxIcon, btn_Clear, baseEff, ClearEff, waitingEff,
          trailAni)
  EVENTS(MissionRewardGetClk, AllClearClk))
SCREEN_PATH(SuperSevenPop, "UI/Prefabs/events/SuperSevenPopupUI")

void SuperSevenPop::MissionRow::Fill(Layout& layout) {
  WIDGETS(pieces, Eff, stepObj, btn_Receive, btn_Doing, clear, lb_MissionStep, lb_MissionDesc, lb_MissionProgress,
          lb_ItemNum, sp_Gauge, tx_Item, tooltip, anim, checkAnim)
}

// Has three looks: in progress, reached and finished. The mission must not be null, which UpdateUI
// checks first.
void SuperSevenPop::MissionRow::Set(const SuperSevenData& data) const {
  const Zez::SuperSevenInfo& mission = *data.mission;
  // A finished mission counts as all seven, so every piece is opaque. At step 3, pieces 0 to 2 are
  // opaque and the rest are invisible.
  const int step = data.HasStepLeft() ? mission.Step : StepsOfAMission;
  for (int i = 0; i < std::ssize(pieces); ++i) {
    pieces[i]->alpha = i < step ? 1 : 0;
    Eff[i]->SetEnabled(data.HasStepLeft());
  }

  const bool isReached = data.HasStepLeft() && mission.CurrentValue >= mission.MissionValue;
  // A value of 3 out of 7 gives 3 * 511 / 7 = 219. A target of zero counts as full, which avoids
  // dividing by it.
  const float gauge = mission.MissionValue > 0 ? mission.CurrentValue * FullGauge / mission.MissionValue : FullGauge;
  stepObj->SetActive(data.HasStepLeft());
  clear->SetActive(!data.HasStepLeft());
  tooltip->object->SetActive(data.HasStepLeft());
  btn_Receive->SetActive(isReached);
  btn_Doing->SetActive(data.HasStepLeft() && !isReached);
  checkAnim->Play(isReached ? "Clear" : "Default");
  // A bar under 18 is hidden: 1 out of 100 would be about 5 wide.
  sp_Gauge->object->SetActive(data.HasStepLeft() && gauge >= ShortestGauge);
  if (!data.HasStepLeft()) {
    lb_MissionDesc->text = lb_MissionStep->text = "";
    lb_MissionProgress->text = TextOf(SysMessageType::Common_Complete);
    return;
  }
  // Progress can pass the target, as 9 out of 7 would give 657, so the width is capped at 511.
  sp_Gauge->size.x = Trunc(std::min(gauge, FullGauge));
  lb_MissionDesc->text = NameOfMission(mission.MissionType);
  lb_MissionStep->text = ToText(mission.Step);
  lb_MissionProgress->text = Format("{0}/{1}", mission.CurrentValue, mission.MissionValue);
  tx_Item->picture = Common::GetItemTexture(*mission.Item);
  lb_ItemNum->text = Format("x{0}", mission.Item->Count);
  tooltip->SetText(Common::GetItemName(*mission.Item));
}

// updateCounting plays the count animation on each visible row. Callers pass true for a first or
// renewed week and false after a claim.
void SuperSevenPop::UpdateUI(bool updateCounting) {
  for (int i = 0; i < std::ssize(rows); ++i) {
    const bool isKnown = bool(WeeklyMissions().missionList[i].mission);
    // Hides the parent of the animated object for a row without a mission, and Set is skipped
    // because it dereferences the mission.
    rows[i].anim->object->Parent()->SetActive(isKnown);
    if (!isKnown) continue;
    if (updateCounting) rows[i].anim->Play("CountLabel");
    rows[i].Set(WeeklyMissions().missionList[i]);
  }
  ShowPrize();
  // Restart replaces the countdown of an earlier call. At its end ResetSuperSeven fetches the new
  // week, and RcvSuperSeven comes back here to start the next countdown.
  Restart(countdown, Common::Co_RenewAfter(lb_RemainTime, WeeklyMissions().RemainTime,
                                           SysMessageType::Common_RemainTime, {this, &SuperSevenPop::ResetSuperSeven}));
}

void SuperSevenPop::ShowPrize() {
  const UserSuperSevenData& week = WeeklyMissions();
  const bool isWaiting = week.IsCleared && !week.IsRewarded;
  waitingEff->SetActive(isWaiting);
  lb_OpenMassege->object->SetActive(isWaiting);
  ClearEff->SetActive(week.IsCleared);
  baseEff->SetActive(!week.IsCleared);
  // Without a known prize the icon and name keep what they had.
  if (!week.clearReward) return;
  tx_ClearBoxIcon->picture = Common::GetItemTexture(*week.clearReward);
  lb_ClearBoxName->text = Common::GetItemName(*week.clearReward);
}

void SuperSevenPop::ResetSuperSeven() {
  LobbyController::Instance()->RequsetSuperSevenGet({{this, &SuperSevenPop::RcvSuperSeven}});
}

void SuperSevenPop::RcvSuperSeven() {
  UpdateUI(true);
  NotifyLobby(&LobbyController::superSevenUpdate);
}

void SuperSevenPop::MissionRewardGetClk(int row) {
  // The indicator covers the time until the answer and isEffectAni the trail after it. A second
  // claim in between would overwrite rewardGetIdx, which both still use.
  if (isEffectAni || Quintaro2WebClient::IsIndicator()) return;
  AudioManager::Instance()->PlayUINormalClk();
  rewardGetIdx = row;
  const auto message = New<ZezGame::SuperSevenRewardReq>();
  message->MissionType = WeeklyMissions().missionList.at(row).mission->MissionType;
  Quintaro2WebClient::Request(message, true, {this, &SuperSevenPop::RcvSuperSevenReward});
}

void SuperSevenPop::RcvSuperSevenReward(Ref<ZezGame::SuperSevenRewardRes> answer) {
  // Held before SetData takes in the new info, so that it is the prize of the step just finished.
  const Ref<Zez::Item> prize = WeeklyMissions().missionList.at(rewardGetIdx).mission->Item;
  WeeklyMissions().SetData(answer->Info, rewardGetIdx);
  WeeklyMissions().IsClearCheck();
  Common::TakeReward(answer->Reward, prize, prize->Type == Zez::ItemType::RewardBox ? nullptr : object);
  const Ref<LobbyController> lobby = LobbyController::Instance();
  // The reward has been taken by now; without a lobby only the notice and the trail are left out.
  if (!lobby) return;
  lobby->superSevenUpdate.Notify();
  Start(Co_RewardMissionGet());
}

Sequence SuperSevenPop::Co_RewardMissionGet() {
  isEffectAni = true;
  // Clears the flag whenever the sequence ends, even if it is stopped early, so claims don't stay
  // blocked.
  Finally arrived([this] { isEffectAni = false; });
  // The clips count from 1: row 0 plays SuperSevenTrail1.
  trailAni->Play(Format("SuperSevenTrail{0}", rewardGetIdx + 1));
  // Gives the animator time to enter the new clip; the time read below could otherwise still
  // belong to the last one.
  co_await NextFrame();
  co_await NextFrame();
  co_await While([this] { return trailAni->NormalizedTime() <= TrailHasArrived; });
  rows[rewardGetIdx].anim->Play("CountLabel");
  // Redrawn only now, so the row keeps its old step until the trail reaches it.
  UpdateUI(false);
}

void SuperSevenPop::AllClearClk() {
  const UserSuperSevenData& week = WeeklyMissions();
  if (isEffectAni || !week.IsCleared || week.IsRewarded) return;
  AudioManager::Instance()->PlayUINormalClk();
  Quintaro2WebClient::Request(New<ZezGame::SuperSevenClearReq>(), true, {this, &SuperSevenPop::RcvSuperSevenClear});
}

void SuperSevenPop::RcvSuperSevenClear(Ref<ZezGame::SuperSevenClearRes> answer) {
  // Set before UpdateUI and the notice, so both find the prize claimed and the waiting effect goes
  // out.
  WeeklyMissions().IsRewarded = true;
  Common::TakeReward(answer->Reward, WeeklyMissions().clearReward);
  const Ref<LobbyController> lobby = LobbyController::Instance();
  if (!lobby) return;
  UpdateUI(false);
  lobby->superSevenUpdate.Notify();
}
