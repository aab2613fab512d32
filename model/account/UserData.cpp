/*
 * Fills the account from the sign-in's answer and answers questions about its team, trophies and
 * club. The constructor makes the lasting parts, and SetUserDBData then copies the plain fields,
 * rebuilds team and shifts, and hands the wallet to MoneyManage. Cards and shifts are built alike:
 * what the server lists goes in first, then the tables supply the rest. The trophy methods share
 * two numbers, the best and the best last seen, and the gap between them shows that something has
 * newly opened.
 */
#include "model/account/UserData.h"

#include "engine/base/Format.h"
#include "engine/device/Store.h"
#include "model/account/MoneyManage.h"
#include "model/account/UserRankingData.h"
#include "model/account/UserRecordData.h"
#include "model/progress/Attendance.h"
#include "model/progress/CrestmarkBoxData.h"
#include "model/progress/UserAbilityMissionData.h"
#include "model/progress/UserAchievementsData.h"
#include "model/progress/UserAdRewardData.h"
#include "model/progress/UserEmoticonData.h"
#include "model/progress/UserMailData.h"
#include "model/progress/UserPieceOfMemoryData.h"
#include "model/progress/UserStorageData.h"
#include "model/progress/UserSuperPassData.h"
#include "model/progress/UserSuperSevenData.h"
#include "model/shop/HonorShopData.h"
#include "model/shop/ShopData.h"
#include "model/team/UserShiftData.h"
#include "model/team/UserTeamData.h"
#include "protocol/club/ClubMemberRecords.h"
#include "protocol/club/ClubRecords.h"
#include "protocol/player/UserDataMessages.h"
#include "protocol/records/Ids.h"
#include "protocol/records/Team.h"
#include "tables/ConstantTable.h"
#include "tables/TableManager.h"
#include "tables/cards/CardTables.h"
#include "tables/cards/SkillTables.h"
#include "tables/economy/UniformTables.h"
#include "tables/modes/ClassTables.h"

// Pairs with the extern template in the header: other files that include it use the instance made
// here.
template class BaseSingleton<UserData>;

namespace {

template <class Card>
void AddOwnedCards(UserTeamData& team, const auto& records) {
  for (const auto& record : records) {
    // The first copy of a card wins; a repeated one is logged and skipped.
    if (team.GetPlayerData(record->BasicId)) {
      Log::Error(Format("The card {0} was sent twice", record->BasicId));
    } else {
      Guard([&] { team.Add(New<Card>(*record)); });  // One that this version does not know must not bar the way in.
    }
  }
}

template <class Basic>
void AddUnownedCards(UserTeamData& team, PlayerType type, const TableOf<Basic>& table, int32_t Basic::*basicId) {
  // Only enabled rows are offered as unowned cards. An owned card whose row is disabled is still
  // in the team, because AddOwnedCards does not look at that flag.
  for (const Row<Basic>& row : table.All(&Basic::Enable, true)) {
    // Relies on the owned cards being in the team already; otherwise a level 0 card would be added
    // for a player who is owned.
    if (team.GetPlayerData((*row).*basicId)) continue;
    const Ref<UserPlayerData> card = UserPlayerData::Of(type, (*row).*basicId, 0);
    const auto skill = Tables().skillTable.GetSkillData(row->AbilitySkillDrawGroupId, 1);
    // A draw group without a skill at level 1 leaves the card with skill 0.
    card->uniqueSkillID = skill ? skill->SkillId : 0;
    card->equippedCostume = card->GetBaseCostume();
    team.Add(card);
  }
}

// The user id keeps accounts on one phone apart: LessonOpen_ with Suid 42 becomes LessonOpen_42.
// Suid must therefore be set before a setting is read or written.
std::string KeyOf(const AccountSetting& setting) { return setting.keyPrefix + ToText(UserData::Instance()->Suid); }

}  // namespace

int AccountSetting::Get() const { return Store::Current().GetInt(KeyOf(*this), absent); }
void AccountSetting::Set(int value) const { Store::Current().SetInt(KeyOf(*this), value); }

// What is made here can be used before any answer has come. The other Ref members start out null.
UserData::UserData()
    : team(New<UserTeamData>()),
      money(New<MoneyManage>()),
      userStorageData(New<UserStorageData>()),
      userMailData(New<UserMailData>()),
      rankingInfo(New<UserRankingData>()),
      myClubAlarm(New<Zez::ClubAlarmData>()),
      userADReward(New<UserAdRewardData>()),
      userAttendance(New<UserAttendanceData>()),
      longtermAttendance(New<LongTermAttendanceData>()),
      userAchievements(New<UserAchievementsData>()),
      userAbilityMission(New<UserAbilityMissionData>()),
      userSuperSeven(New<UserSuperSevenData>()),
      superPassData(New<UserSuperPassData>()),
      pieceOfMemoryData(New<UserPieceOfMemoryData>()),
      crestmarkBoxData(New<CrestmarkBoxData>()),
      shopData(New<ShopData>()),
      honorShopData(New<HonorShopData>()) {}

// Filling it.

void UserData::SetUserDBData(const ZezGame::UserDataLoadRes& answer) {
  NickName = answer.Nickname;
  NicknameChangeCount = answer.NicknameChangeCount;
  Country = answer.CountryCode;
  CountryChangeCount = answer.CountryChangeCount;
  PhotoUrl = answer.CurrentPhoto;
  PhotoUrlList = answer.PhotoUrls;
  TutorialStep = answer.TutorialStep;

  // Must precede SetCurrentUniform, which also dresses the team: this call replaces the team
  // object, and a uniform set earlier would be lost with the old one.
  UserTeamDataSet(*answer.Team);
  SetCurrentUniform(answer.CurrentUniformId);
  CurrentLogoID = answer.CurrentUniformLogoId;
  HomeBasicStadiumID = answer.StadiumBasicId;
  UniformList = answer.Uniforms;
  costumeList = answer.Costumes.Clone();
  ShiftDataSet(answer);
  emoticonData = New<UserEmoticonData>(answer.EmoticonIds.ToVector(), answer.EquippedEmoticonIds.ToVector());
  HonorPoint = answer.HonorPoint;

  ClassId = +answer.ClassId;
  BestClassId = +answer.BestClassId;
  MaxClassId = +answer.MaxClassId;
  // With init true the best counts as seen, so a sign-in does not make TrophyContentsOpenCheck
  // report clubs that opened long ago.
  SetTrophy(answer.Trophy, answer.TrophyNoLimit, true);
  EasyBotTrophy = answer.EasyBotTrophy;
  LeagueGrade = answer.LeagueGrade;
  record = New<UserRecordData>(answer.Record);
  userStadiumRewards = answer.StadiumRewards;

  myClub = answer.Club;
  myClubAttend = answer.ClubAttend;
  myClubPosition = answer.ClubPosition;
  // Comes last because it raises the money event, and whoever listens then finds the rest of the
  // account filled in.
  money->SetMoney(answer.Money);
}

void UserData::UserTeamDataSet(const Zez::Team& record) {
  using QuintaroTable::BatterBasic, QuintaroTable::PitcherBasic;
  team = New<UserTeamData>();
  AddOwnedCards<UserBatterData>(*team, record.Batters);
  AddOwnedCards<UserPitcherData>(*team, record.Pitchers);
  // Runs after both owned passes, since it fills only the gaps they leave.
  AddUnownedCards(*team, PlayerType::Batter, Tables().batterBasicTable, &BatterBasic::BatterBasicId);
  AddUnownedCards(*team, PlayerType::Pitcher, Tables().pitcherBasicTable, &PitcherBasic::PitcherBasicId);
  team->currentDeck = record.CurrentDeckIndex;
  for (const Ref<Zez::Deck>& deck : record.Decks) team->decks.push_back(New<UserDeckInfo>(*deck));
}

void UserData::ShiftDataSet(const ZezGame::UserDataLoadRes& answer) {
  ShiftList = {};
  for (const auto& owned : answer.ShiftIds) {  // As with cards, an unknown one is logged and left out.
    // Guarded one by one, so a shift that fails does not stop those after it.
    Guard([&] { ShiftList.Set(owned->BasicId, New<UserShiftData>(owned->BasicId, owned->Level, 1)); });
  }
  // Fills in the shifts the answer did not list, at level 1, so that every row of the table has an
  // entry.
  for (const auto& row : Tables().shiftBasicTable.All()) {
    if (!ShiftList.Contains(row->ShiftBasicId))
      ShiftList.Add(row->ShiftBasicId, New<UserShiftData>(row->ShiftBasicId, 1, 0));
  }
  equipShiftIds.clear();
  for (const auto& slot : answer.EquippedShiftIds) {
    // An empty slot, or one whose shift is not in the list, becomes 0 instead of being skipped, so
    // a position in the vector remains the slot's number.
    equipShiftIds.push_back(slot && ShiftList.Contains(slot->BasicId) ? slot->BasicId : 0);
  }
}

// The team.

void UserData::SetCurrentUniform(int uniformID) {
  EquippedUniformID = uniformID;
  team->SetUniform(uniformID);
}

bool UserData::IsExistUniform(int basicID) const {
  return std::ranges::count(UniformList, basicID, &Zez::Item::BasicId) > 0;
}

bool UserData::IsViewListUniform(const QuintaroTable::Uniform& uniform) const {
  const int id = uniform.UniformBasicId;
  // Ownership is tested before ViewType::End, so a uniform that is no longer shown to others stays
  // visible to its owner.
  if (uniform.ViewType == Zez::ViewType::None || IsExistUniform(id)) return true;
  if (uniform.ViewType == Zez::ViewType::End) return false;
  return shopData->SellsUniform(id) || honorShopData->SellsUniform(id);
}

std::vector<Ref<UserPlayerData>> UserData::GetChangeAblePlayers(const UserPlayerData& player, const UserDeckInfo& deck,
                                                                bool dispatchDisable) const {
  // The designated hitter does not field, so any batter can replace him. Everybody else needs a
  // card of the same position type.
  const bool anyBatterFits = !player.IsPitcher() && deck.GetDefenceFromHitterID(player.basicId) == DefencePosition::DH;
  std::vector<Ref<UserPlayerData>> cards = team->AllPlayers();
  std::erase_if(cards, [&](const Ref<UserPlayerData>& card) {
    const bool fits = anyBatterFits ? !card->IsPitcher() : card->positionType == player.positionType;
    // Cards already in the deck drop out, and with them the player himself if he is in it.
    return !fits || deck.IsEquippedPlayer(card->basicId, card->GetPlayerType()) ||
           (dispatchDisable && card->IsDispatching());
  });
  // Stable, so cards of equal OVR keep the team's order.
  std::ranges::stable_sort(cards, {}, &UserPlayerData::OVR);
  return cards;
}

Ref<UserPlayerData> UserData::GetLobbyMainCharData() const { return team->GetMainChar(); }

// Trophies and classes.

void UserData::SetTrophy(int trophy, int trophyNoLimit, bool init) {
  CurrentTrophy = trophy;
  CurrentTrophyNoLimit = trophyNoLimit;
  // The best is taken from trophy; trophyNoLimit plays no part in it.
  SetBestTrophy(trophy, init);
}

void UserData::SetBestTrophy(int best, bool init) {
  // The best only rises here: losing trophies leaves both numbers as they are.
  if (best <= CurrentBestTrophy) return;
  CurrentBestTrophy = best;
  if (init) BeforeBestTrophy = best;
}

Row<QuintaroTable::Class> UserData::Class() const { return Tables().classTable.Get(ClassId); }

int UserData::NextClassTrophy() const {
  const auto next = Tables().classTable.Get(ClassId + 1);
  // If the next class opens at 300, a player in the highest open class gets 299, and one in a
  // lower class gets 300.
  return next ? next->ClassOpenTrophy - (ClassId == MaxClassId ? 1 : 0) : 0;
}

int UserData::GetMaxAbleTrophy() const {
  const auto next = Tables().classTable.Get(MaxClassId + 1);
  // One below the next class's threshold; without a next class there is no practical limit.
  return next ? next->ClassOpenTrophy - 1 : INT32_MAX;
}

bool UserData::AbleClubContent() const { return CurrentBestTrophy >= ConstantTable::Values().Contents_ClubOpenTrophy; }

bool UserData::TrophyContentsOpenCheck() {
  // The exchange marks the best as seen on every call, so an opening is reported once. With clubs
  // opening at 500, a seen best of 450 and a best of 520 give true, and the next call compares 520
  // and gives false.
  return std::exchange(BeforeBestTrophy, CurrentBestTrophy) < ConstantTable::Values().Contents_ClubOpenTrophy &&
         AbleClubContent();
}

// The club.

std::string UserData::MyClubName() const { return myClub ? myClub->Name : Text(); }
std::string UserData::MyClubCountry() const { return myClub ? myClub->Country : Text(); }

bool UserData::ClubAlarmExist() const {
  // Alarms left over from a club do not count once the player has none.
  if (!myClub || !myClubAlarm) return false;
  return myClubAlarm->Applicant || myClubAlarm->WeeklyAttendanceReward || myClubAlarm->ClubBoard ||
         myClubAlarm->ClubConfrontation;
}
