// A manager's profile: the player's own, where it can be changed, or somebody else's.
#pragma once

#include <array>
#include <vector>

#include "engine/scene/Screen.h"

class BattleTeamData;
class CardUI;
class CustomToggleTap;
class Label;
class NumberUI;
class PhotoUI;
class Texture;
class UserInfoRecord;
class UserTeamData;

namespace Zez {
struct UserSlimInfo;
}

class UserInfoPop : public Screen {
 public:
  // Opens somebody's profile, which is fetched once in each visit of the home page.
  static void RequestUserInfo(int64_t suid);
  // The same after a moment, known or not, so that tapping through a list does not ask for them all.
  static Sequence Co_RequestUserInfo(int64_t suid, float secondsBefore);

  void SetMyInfoPop();
  void SetUserInfo(const Zez::UserSlimInfo& info);

  Ref<CustomToggleTap> tap;  // The team, the record, and on the own profile the emoticons.

 private:
  static constexpr int CardCount = 15;

  void Fill(Layout& layout) override;
  void OnCreate() override;

  void UpdateProfile();
  void UpdatePhoto();
  void UpdateNick();
  void UpdateLogo();
  void UpdateStadium();
  void UpdateAchieve();
  void ShowHome(int stadiumBasicId);
  void ShowTeam(const UserTeamData& team);

  void OnClickPicture();
  void OnClickLogo();
  void OnClickName();
  void OnClickNation();
  void OnClickAchive();
  void OnClickStadium();

  Ref<Label> lb_Title, lb_Name, lb_Club, lb_Nation, lb_Stadium;
  Ref<NumberUI> ovrNumber;
  Ref<PhotoUI> userPhoto;
  Ref<Texture> tx_Nation, tx_Logo, tx_Stadium;
  Ref<SceneObject> logoAlertObj, achievementAlertObj;
  Ref<UserInfoRecord> record;
  Ref<SceneObject> EmoticonTab;
  std::array<Ref<CardUI>, CardCount> cardUIs;  // By position from C to DH, then the starters and the relievers.
  std::vector<Ref<SceneObject>> editors;       // All that leads to a change.

  bool isMine = false;
  Ref<BattleTeamData> roster;  // Somebody else's, in whose uniform the cards are rated.
};
