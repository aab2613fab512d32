// The whole account, loaded once at start-up.
#pragma once

#include "engine/base/List.h"
#include "engine/base/Ref.h"
#include "engine/base/Text.h"
#include "protocol/core/ClubEnums.h"
#include "protocol/core/LeagueEnums.h"
#include "protocol/core/Protocol.h"
#include "protocol/records/Money.h"
#include "protocol/records/Team.h"
#include "protocol/records/User.h"

namespace Zez {
// Declared only, since the answer holds both through Ref; code that looks inside them needs the
// full definitions.
struct ClubInfoBasic;
struct StadiumReward;
}  // namespace Zez

namespace ZezGame {

// Has no fields of its own. The second argument ties it to its answer, which is declared in place
// because the struct follows below.
struct UserDataLoadReq : Request<ProtocolId::UserDataLoad, struct UserDataLoadRes> {};

struct UserDataLoadRes : Response<ProtocolId::UserDataLoad> {
  Zez::UserClass ClassId{};
  Zez::UserClass BestClassId{};
  Zez::UserClass MaxClassId{};
  // The wallet's moment does not travel: the one unpacked here is stamped when it is made, so it
  // counts as newer than wallets made before it.
  Ref<Zez::Money> Money;
  int32_t Clover{};  // repeats the wallet's
  int32_t CurrentUniformId{};
  // Holds the cards and line-ups; uniforms, shifts and other items come in lists of their own.
  Ref<Zez::Team> Team;
  List<Ref<Zez::Uniform>> Uniforms;
  Text Nickname;
  // Pairs of id and level, not Zez::Shift records.
  List<Ref<Zez::BasicIdLevel>> ShiftIds;          // owned
  List<Ref<Zez::BasicIdLevel>> EquippedShiftIds;  // in slot order
  List<Ref<Zez::Item>> Items;
  int32_t Trophy{};
  int32_t TrophyNoLimit{};
  Ref<Zez::UserRecord> Record;
  int32_t NicknameChangeCount{};
  Text CountryCode;
  int32_t CountryChangeCount{};
  int32_t CurrentUniformLogoId{};
  int16_t StadiumBasicId{};  // the home stadium
  Zez::LeagueGrade LeagueGrade{};
  Text CurrentPhoto;
  List<Text> PhotoUrls;
  int8_t TutorialStep{};
  Ref<Zez::ClubInfoBasic> Club;  // absent without a club
  bool ClubAttend{};
  Zez::ClubPositionType ClubPosition{};
  int32_t EasyBotTrophy{};  // below this many trophies the computer plays easy
  List<Ref<Zez::StadiumReward>> StadiumRewards;
  bool IsJapanIP{};
  List<int32_t> EmoticonIds;          // owned
  List<int32_t> EquippedEmoticonIds;  // in slot order
  int32_t HonorPoint{};
  List<int32_t> Costumes;
  // Lists what travels, after the fields of ProtocolRes. A new member must be added here too, or
  // it stays behind like the mission members of Batter.
  FIELDS_AFTER(ProtocolRes, ClassId, BestClassId, MaxClassId, Money, Clover, CurrentUniformId, Team, Uniforms, Nickname,
               ShiftIds, EquippedShiftIds, Items, Trophy, TrophyNoLimit, Record, NicknameChangeCount, CountryCode,
               CountryChangeCount, CurrentUniformLogoId, StadiumBasicId, LeagueGrade, CurrentPhoto, PhotoUrls,
               TutorialStep, Club, ClubAttend, ClubPosition, EasyBotTrophy, StadiumRewards, IsJapanIP, EmoticonIds,
               EquippedEmoticonIds, HonorPoint, Costumes)
};

}  // namespace ZezGame
