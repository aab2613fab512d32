// The end of a league match, with all that it has changed for the receiver.
#pragma once

#include <optional>

#include "engine/base/List.h"
#include "protocol/battle/Protocol.h"
#include "protocol/core/LeagueEnums.h"
#include "protocol/core/PlayerEnums.h"

namespace Zez {
// Declared only, since they are held through Ref here. Code that reads their members must include
// their own headers.
struct Item;
struct Money;
struct PitcherPitchingCount;
struct PlayerXp;
struct RewardBox;
struct RewardBoxesInfo;
struct RewardEventData;
struct StadiumReward;
struct SuperSurvivalInfo;
struct UniqueSkillMissionData;
struct UserRecord;
}  // namespace Zez

namespace ZezBattle {

// FIELDS repeats the members in the order they are declared. A new member has to be entered there
// as well, or it is left out of what the list describes.
struct GameEndResult {
  bool IsAllLose{};
  bool IsUnearnedWin{};     // decided by default
  Zez::HomeAway WinTeam{};  // None for a draw
  // The amounts differ in width: these gold rewards have 64 bits, while stars, trophies and the
  // league and hot-time gold have 32. Widen before adding them up.
  int64_t MyRewardGold{};
  int32_t MyRewardStar{};
  int32_t MyRewardTrophy{};
  // The opponent's side is told in less detail: gold and stars, but no trophies.
  int64_t OtherRewardGold{};
  int32_t OtherRewardStar{};
  int32_t MyLeagueBonusGold{};
  Ref<Zez::Money> Money;
  // Empty is distinct from index 0, so test for a value before using it.
  std::optional<int32_t> CurrentPitcherIndex;
  List<Ref<Zez::PitcherPitchingCount>> PitchingCounts;
  List<int32_t> Score;
  // A Ref can be null, so check this and the other single objects before reading them.
  Ref<Zez::RewardBoxesInfo> RewardBoxes;
  int16_t RewardBoxCycleGroupId{};  // 4 is the survival event's
  Ref<Zez::RewardBox> RewardBox;    // the one that was won
  bool IsRewardBoxFull{};
  // The present class comes before the previous one here, whereas the win and lose counts below go
  // from Pre to Post.
  Zez::UserClass ClassId{}, PreClassId{};
  int32_t Trophy{};
  int32_t TrophyNoLimit{};
  List<Ref<Zez::UniqueSkillMissionData>> UniqueSkillMissionDataList;
  Ref<Zez::UserRecord> UserRecord;
  bool IsClassFirst{};
  bool IsRematchable{};
  int32_t MyGlobalRank{}, OtherGlobalRank{};
  int32_t PreContinuousWinLose{}, PostContinuousWinLose{};
  int32_t OtherPreContinuousWinLose{}, OtherPostContinuousWinLose{};
  List<Ref<Zez::StadiumReward>> StadiumRewards;
  Ref<Zez::RewardEventData> RewardEventData;
  Ref<Zez::Item> EarnedQuickDeliveryTicket;
  int32_t HotTimeAddGold{}, HotTimeAddGem{};
  bool IsNationalPlayer{}, OtherIsNationalPlayer{};
  Ref<Zez::SuperSurvivalInfo> SuperSurvivalInfo;
  bool SuperSurvivalEnded{};
  List<Ref<Zez::PlayerXp>> PlayerXpList;
  FIELDS(IsAllLose, IsUnearnedWin, WinTeam, MyRewardGold, MyRewardStar, MyRewardTrophy, OtherRewardGold,
         OtherRewardStar, MyLeagueBonusGold, Money, CurrentPitcherIndex, PitchingCounts, Score, RewardBoxes,
         RewardBoxCycleGroupId, RewardBox, IsRewardBoxFull, ClassId, PreClassId, Trophy, TrophyNoLimit,
         UniqueSkillMissionDataList, UserRecord, IsClassFirst, IsRematchable, MyGlobalRank, OtherGlobalRank,
         PreContinuousWinLose, PostContinuousWinLose, OtherPreContinuousWinLose, OtherPostContinuousWinLose,
         StadiumRewards, RewardEventData, EarnedQuickDeliveryTicket, HotTimeAddGold, HotTimeAddGem, IsNationalPlayer,
         OtherIsNationalPlayer, SuperSurvivalInfo, SuperSurvivalEnded, PlayerXpList)
};

struct GameEnd : Message<ProtocolId::GameEnd> {
  // The namespace is spelled out because the member bears the same name as its type.
  Ref<ZezBattle::GameEndResult> GameEndResult;
  FIELDS_AFTER(Protocol, GameEndResult)
};
// Has no fields of its own; its arrival is the whole message.
struct GameEndReceived : Message<ProtocolId::GameEndReceived> {};

}  // namespace ZezBattle
