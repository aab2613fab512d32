// Not called by the game: LocalUserDataSet.
// The client's picture of the signed-in account. Only the server's answers change it, and the title starts it anew.
#pragma once

#include <string>
#include <vector>

#include "core/Singleton.h"
#include "engine/base/Map.h"
#include "protocol/core/ClubEnums.h"
#include "protocol/core/LeagueEnums.h"
#include "protocol/records/Item.h"
#include "tables/Table.h"

class CrestmarkBoxData;
class MoneyManage;
class MyLessonData;
class ShopData;
class UserMailData;
class UserPieceOfMemoryData;
class UserPlayerData;
class UserRewardBoxesData;
class UserTeamData;
struct HonorShopData;
struct LongTermAttendanceData;
struct SituationTrainingData;
struct SuperSurvivalData;
struct TrophyRewardData;
struct UserAbilityMissionData;
struct UserAchievementsData;
struct UserAdRewardData;
struct UserAttendanceData;
struct UserConsumableData;
struct UserDeckInfo;
struct UserEmoticonData;
struct UserOpeningMissionData;
struct UserRankingData;
struct UserRecordData;
struct UserShiftData;
struct UserStorageData;
struct UserSuperPassData;
struct UserSuperSevenData;
struct UserTimeGiftData;
struct WorldLeagueData;

namespace QuintaroTable {
struct Class;
struct Uniform;
}  // namespace QuintaroTable

namespace Zez {
struct ClubAlarmData;
struct ClubInfoBasic;
struct PlayerXp;
struct RewardData;
struct StadiumReward;
struct Team;
struct UserSlimInfo;
}  // namespace Zez

namespace ZezBattle {
struct GameEndResult;
}

namespace ZezGame {
struct UserDataLoadRes;
}

// A number that the phone keeps for each account:  if (!UserData::LessonOpen.Get()) UserData::LessonOpen.Set(true);
struct AccountSetting {
  int Get() const;
  void Set(int value) const;

  const char* keyPrefix;
  int absent = 0;
};

class UserData : public BaseSingleton<UserData> {
 public:
  UserData();

  // From the sign-in's answer. A second one replaces all that the first has brought.
  void SetUserDBData(const ZezGame::UserDataLoadRes& answer);
  // Who joins a match again may have loaded the account after its end, stars and all.
  void SetBattleResult(const ZezBattle::GameEndResult& result, bool isRejoining);
  // An account that no server knows, for test matches.
  void LocalUserDataSet();

  // Grants (UserDataItems.cpp). With lobbyUpdate the lobby's screens are told.
  // Applies all of a reward. Money flies to the wallet from `getTransform`, if there is one.
  void RewardGet(const Ref<Zez::RewardData>& reward, bool lobbyUpdate, const Ref<SceneObject>& getTransform = {});
  // Money and boxes are no items here: they come with the wallet and with the storage mails.
  void AddItemFromServer(const List<Ref<Zez::Item>>& items, bool lobbyUpdate);
  void AddItemFromServer(const Zez::Item& item, bool lobbyUpdate);
  void AddStorageMailItemFromServer(bool lobbyUpdate, const List<Ref<Zez::MailItem>>& mails);
  void SetPlayerXp(const Zez::PlayerXp& playerXp);

  // The inventory.
  int GetInventoryItemCount(Zez::ItemType type, int basicID) const;
  // To the count that an answer gives.
  void SetItemCount(const Ref<Zez::Item>& item);
  int ResetTicket() const { return TicketCount(Zez::ItemType::StatusResetTicket); }
  int SkillChangeTicket() const { return TicketCount(Zez::ItemType::SkillChangeTicket); }
  // Both do nothing for a player who has none.
  void SetResetTicket(int count) { SetTicketCount(Zez::ItemType::StatusResetTicket, count); }
  void SetSkillChangeTicket(int count) { SetTicketCount(Zez::ItemType::SkillChangeTicket, count); }
  // True for what is not paid from the account.
  bool PriceValueCheck(Zez::PriceType type, int64_t value) const;
  bool InventoryNewExist() const;

  // The team.
  bool IsTeamCreated() const { return EquippedUniformID != 0; }
  void SetCurrentUniform(int uniformID);
  bool IsExistUniform(int basicID) const;
  // Whether the list of uniforms shows it: it is owned, for everybody, or on sale just now.
  bool IsViewListUniform(const QuintaroTable::Uniform& uniform) const;
  // Who could take that card's place in a line-up, the weakest first.
  std::vector<Ref<UserPlayerData>> GetChangeAblePlayers(const UserPlayerData& player, const UserDeckInfo& deck,
                                                        bool dispatchDisable) const;
  Ref<UserPlayerData> GetLobbyMainCharData() const;
  bool ManageNewExist() const { return !newPlayerList.empty() || !getUniformList.empty(); }

  // Trophies and classes. With `init` a new best counts as seen.
  void SetTrophy(int trophy, int trophyNoLimit, bool init);
  void SetBestTrophy(int best, bool init);
  Row<QuintaroTable::Class> Class() const;
  // What the next class asks for, or the most that the highest open one can hold; 0 in the last.
  int NextClassTrophy() const;
  int GetMaxAbleTrophy() const;
  bool AbleClubContent() const;
  // Whether the clubs have opened since this was last asked.
  bool TrophyContentsOpenCheck();

  // The club. Without one they are empty or false.
  std::string MyClubName() const;
  std::string MyClubCountry() const;
  bool ClubAlarmExist() const;

  // What the player has been shown on this phone.
  static constexpr AccountSetting IsAllStarUniformView{"IsAllStarUniformView"};
  static constexpr AccountSetting openingMissionPopupOpen{"nicknameInput"};
  static constexpr AccountSetting WorldLeagueOpen{"WorldLeagueOpen_"};
  static constexpr AccountSetting PieceOfMemoryOpen{"PieceOfMemoryOpen_"};
  static constexpr AccountSetting SituationTrainingOpen{"SituationTrainingOpen_"};
  static constexpr AccountSetting LessonOpen{"LessonOpen_"};
  static constexpr AccountSetting GraphicsOptionDisplay{"GraphicsOptionDisplay_"};
  static constexpr AccountSetting SaveBestClass{"SaveBestClass", 1};
  static constexpr AccountSetting SuperSurvivalPlaying{"SuperSurvivalPlaying"};

  // The profile.
  int64_t Suid = 0;  // The user id; the title sets it when the sign-in succeeds.
  std::string NickName, Country, PhotoUrl;
  List<Text> PhotoUrlList;
  int NicknameChangeCount = 0, CountryChangeCount = 0;
  int Level = 1;
  int TutorialStep = 0;
  bool IsPowerTutorialView = false;
  Map<int64_t, Ref<Zez::UserSlimInfo>> userProfiles;  // Of other players, as far as they were looked at.

  // What it owns. The team has a card for every player; those of level 0 are not owned.
  Ref<UserTeamData> team;
  int EquippedUniformID = 1;  // 0 until the team is founded.
  int CurrentLogoID = 1, HomeBasicStadiumID = 1;
  List<Ref<Zez::Uniform>> UniformList;
  List<int32_t> costumeList;
  Map<int, Ref<UserShiftData>> ShiftList;  // All of them, by basic id.
  std::vector<int> equipShiftIds;          // By slot; 0 is empty.
  Ref<MoneyManage> money;
  int HonorPoint = 0;
  Ref<UserStorageData> userStorageData;
  Ref<UserMailData> userMailData;

  // What is new, by basic id: the cards of the last grant, and what the player has not yet looked at.
  List<int32_t> newPlayerList, getPlayerList, getUniformList, getLogoList;

  // Its standing.
  int CurrentTrophy = 0, CurrentTrophyNoLimit = 0;
  int CurrentBestTrophy = 0, BeforeBestTrophy = 0;
  int EasyBotTrophy = 0;  // Below it, the computer plays a league match the easy way.
  int ClassId = 1, BestClassId = 1, MaxClassId = 1;
  Zez::LeagueGrade LeagueGrade = Zez::LeagueGrade::Bronze1;
  Ref<UserRankingData> rankingInfo;

  Ref<Zez::ClubInfoBasic> myClub;  // Absent without a club.
  bool myClubAttend = false;       // Today.
  Zez::ClubPositionType myClubPosition{};
  Ref<Zez::ClubAlarmData> myClubAlarm;

  // Its progress. These are always there, and filled by their answers.
  Ref<UserAdRewardData> userADReward;
  Ref<UserAttendanceData> userAttendance;
  Ref<LongTermAttendanceData> longtermAttendance;
  Ref<UserAchievementsData> userAchievements;
  Ref<UserAbilityMissionData> userAbilityMission;
  Ref<UserSuperSevenData> userSuperSeven;
  Ref<UserSuperPassData> superPassData;
  Ref<UserPieceOfMemoryData> pieceOfMemoryData;
  Ref<CrestmarkBoxData> crestmarkBoxData;
  Ref<ShopData> shopData;
  Ref<HonorShopData> honorShopData;
  std::vector<Ref<WorldLeagueData>> worldLeagueList;
  List<Ref<Zez::StadiumReward>> userStadiumRewards;

  // These are absent until their first answer, and each answer brings a new one.
  Ref<UserRecordData> record;
  Ref<UserEmoticonData> emoticonData;
  Ref<UserConsumableData> consumableData;
  Ref<UserRewardBoxesData> rewardBoxesData;
  Ref<TrophyRewardData> trophyRewardData;
  Ref<UserTimeGiftData> timeGiftData;
  Ref<UserOpeningMissionData> openingMissionData;
  Ref<SuperSurvivalData> superSurvivalData;
  Ref<SituationTrainingData> situationTrainingData;
  Ref<MyLessonData> myLessonData;

 private:
  // What a grant has touched.
  struct Touched {
    void Tell() const;

    bool cards = false, inventory = false;
  };

  void UserTeamDataSet(const Zez::Team& record);
  void ShiftDataSet(const ZezGame::UserDataLoadRes& answer);
  void Grant(const Zez::Item& item, Touched& touched);
  bool GrantCard(const Zez::Item& item);
  void GrantUniform(int basicId);
  int TicketCount(Zez::ItemType type) const;
  void SetTicketCount(Zez::ItemType type, int count);
};
extern template class BaseSingleton<UserData>;
