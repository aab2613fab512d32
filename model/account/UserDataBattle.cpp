// What a league match does to the account.
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "model/account/MoneyManage.h"
#include "model/account/UserData.h"
#include "model/account/UserRecordData.h"
#include "model/progress/CrestmarkBoxData.h"
#include "model/progress/SuperSurvivalData.h"
#include "model/progress/UserRewardBoxesData.h"
#include "model/team/UserTeamData.h"
#include "protocol/battle/GameEndMessages.h"
#include "protocol/records/PlayerStatus.h"

namespace {

void TakeCardsOfBattle(UserTeamData& team, const ZezBattle::GameEndResult& result) {
  // The index is optional and may be out of range. Only 0 to STARTPITMAX - 1 names a starter's
  // place; with anything else the deck keeps the pitcher it has.
  if (const auto next = result.CurrentPitcherIndex; next && *next >= 0 && *next < CommonDefine::STARTPITMAX)
    team.GetCurrentDeck()->pitcherIndex = *next;
  for (const Ref<Zez::PitcherPitchingCount>& count : result.PitchingCounts) {
    // A pitcher that the team lacks is logged and passed over, so the rest of the list is still
    // applied.
    if (const Ref<UserPitcherData> card = team.pitchers.Find(count->BasicId)) {
      card->pitchAbleCount = count->PitchingCount;
    } else {
      Log::Error(Format("Invalide PitchingCountData PitcherID {0}", count->BasicId));
    }
  }
  for (const Ref<Zez::UniqueSkillMissionData>& mission : result.UniqueSkillMissionDataList) {
    const Ref<UserPlayerData> card = team.GetPlayerData(mission->BasicId);
    // Progress is taken only if the card still has the player type that the mission was counted
    // for.
    if (card && card->GetPlayerType() == mission->PlayerType) card->MissionProgress = mission->Progress;
  }
}

}  // namespace

void UserData::SetBattleResult(const ZezBattle::GameEndResult& result, bool isRejoining) {
  money->UpdateMoney(result.Money);
  TakeCardsOfBattle(*team, result);
  // The exchange hands back the old record while the new one takes its place, so gamesBefore is
  // the old count and record below is already the new one.
  const int gamesBefore = std::exchange(record, New<UserRecordData>(result.UserRecord))->GameCount();
  // After rejoining, the result may be one that was counted before. With 41 games before and 41
  // after no star is added; with 42 after, they are.
  if (!isRejoining || record->GameCount() > gamesBefore) crestmarkBoxData->AddStar(int8_t(result.MyRewardStar));
  if (result.RewardBoxes) rewardBoxesData = New<UserRewardBoxesData>(result.RewardBoxes);
  if (result.ClassId != Zez::UserClass::None) ClassId = +result.ClassId;
  BestClassId = std::max(BestClassId, ClassId);
  SetTrophy(result.Trophy, result.TrophyNoLimit, false);
  userStadiumRewards = result.StadiumRewards;
  superSurvivalData = New<SuperSurvivalData>(result.SuperSurvivalInfo);
}
