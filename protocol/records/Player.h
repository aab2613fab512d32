// Player cards. A copy made by a constructor shares its lists and its status with the source; Clone shares nothing.
#pragma once

#include "engine/base/List.h"
#include "protocol/core/ClubEnums.h"
#include "protocol/records/Item.h"
#include "protocol/records/PlayerStatus.h"

namespace Zez {

// What batters and pitchers have in common. Count is the number of copies held.
struct Player : Item {
  int32_t Level{};
  int32_t Upgrade{};
  int8_t StarGrade{};
  int32_t UniqueSkillId{};
  List<int32_t> PlayerSkillIds;  // by slot; below 1 for an empty one
  bool IsUniqueSkillActived{};
  int16_t MissionProgress{};  // toward the unique skill's next level
  int32_t BotStatusId{};      // from 1 for a card that the computer plays
  Text Nickname;              // when empty, the name in the tables is shown
  List<Ref<PlayerSkillOpen>> PlayerOpenSkills;
  int32_t Xp{};
  int32_t EquippedCostume{};
  FIELDS_AFTER(Item, Level, Upgrade, StarGrade, UniqueSkillId, PlayerSkillIds, IsUniqueSkillActived, MissionProgress,
               BotStatusId, Nickname, PlayerOpenSkills, Xp, EquippedCostume)
};

struct Batter : Player {
  Ref<BatterStatus> Status;
  FIELDS_AFTER(Player, Status)

  // These never travel.
  Zez::AbilityLevelUpMissionType AbilityLevelUpMissionType{};
  int16_t AbilityLevelUpMissionCount{};
};

struct Pitcher : Player {
  Ref<PitcherStatus> Status;
  int32_t PitchingCount{};  // pitches left
  FIELDS_AFTER(Player, Status, PitchingCount)

  // These never travel.
  Zez::AbilityLevelUpMissionType AbilityLevelUpMissionType{};
  int16_t AbilityLevelUpMissionCount{};
};

// Whose a card is, in a club's roster that mixes the cards of its members.
struct CardOwner {
  int64_t Suid{};
  Zez::PositionType PositionType{};  // where the card plays in the roster
  Zez::ClubPositionType ClubPositionType{};
  Text UserNickname;
  int32_t Ovr{};  // the card's overall rating
};

struct UserAndBatter : Batter, CardOwner {
  UserAndBatter() = default;
  UserAndBatter(int64_t suid, Zez::PositionType position, Zez::ClubPositionType clubPosition, Text userNickname,
                int32_t ovr, const Batter& batter)
      : Batter(batter), CardOwner{suid, position, clubPosition, std::move(userNickname), ovr} {}

  FIELDS_AFTER(Batter, Suid, PositionType, ClubPositionType, UserNickname, Ovr)
};

struct UserAndPitcher : Pitcher, CardOwner {
  UserAndPitcher() = default;
  UserAndPitcher(int64_t suid, Zez::PositionType position, Zez::ClubPositionType clubPosition, Text userNickname,
                 int32_t ovr, const Pitcher& pitcher)
      : Pitcher(pitcher), CardOwner{suid, position, clubPosition, std::move(userNickname), ovr} {}

  FIELDS_AFTER(Pitcher, Suid, PositionType, ClubPositionType, UserNickname, Ovr)
};

}  // namespace Zez
