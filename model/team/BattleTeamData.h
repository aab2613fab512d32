// Not called by the game: Clone, teamName.
// One side of a match: a team with its owner's profile, the pitcher on the mound and the shift in force. Its cards are
// its own, so nothing that a match does to them reaches the account.
#pragma once

#include <string>

#include "model/team/UserTeamData.h"

class UserData;
struct UserRecordData;
struct UserShiftData;

namespace Zez {
struct BattleTeam;
struct ConfrontationTeam;
struct UserSlimInfo;
}  // namespace Zez

class BattleTeamData : public UserTeamData {
 public:
  BattleTeamData();

  // The player's own side.
  static Ref<BattleTeamData> Of(const UserData& user);
  // A side as the server describes it.
  static Ref<BattleTeamData> Of(const Zez::UserSlimInfo& info);
  // The player's club, to be shown while a club match is being found.
  static Ref<BattleTeamData> Of(const Zez::ConfrontationTeam& club);
  // Dresses the player's own side for a test match.
  void TestInit(int uniformId);
  // Before its first pitch: what a match has left on the cards is not copied.
  Ref<BattleTeamData> Clone() const;

  std::string teamName() const;
  Ref<UserPlayerData> GetBestOvrPlayer() const;

  Ref<UserPitcherData> GetCurrentPitcher() const override { return pitchers.Find(currentPitcherId); }
  // Whether the pitcher is spent while the half-inning goes on, and somebody can take over.
  bool CheckPitcherChange() const;
  // The last reliever who has pitches left, or 0.
  int GetChangePitcher() const;

  void InitShift();
  void SetShift(int shiftBasicId);

  int64_t suid = 0;
  std::string nickname, photoUrl, country, clubName, clubCountry;
  int level = 0;
  int HomeBasicStadiumID = 0;
  Ref<UserRecordData> record;
  bool IsNationalPlayer = false;
  bool isClubCooperationBot = false;
  std::vector<int> EmoticonIds;

  int currentPitcherId = 0;
  int currentShiftBasicId = 0;
  Map<int, Ref<UserShiftData>> equipShiftList;  // Every side has the same five, whatever its owner has equipped.

 protected:
  // The uniform, and its logo.
  void Wear(int uniformId);

 private:
  void TakeProfile(const UserData& user);
  void SetDeck(const Zez::BattleTeam& team);
  void SetDeck(const Zez::ConfrontationTeam& club);
  void AddDeck(UserDeckInfo deck);
};
