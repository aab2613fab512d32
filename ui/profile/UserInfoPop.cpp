/*
 * Fills the profile screen in one of two ways. SetMyInfoPop reads the live account and lets later
 * lobby updates redraw parts of it, while SetUserInfo shows a fetched profile and hides the
 * controls for editing. Both hand the team to ShowTeam and the totals to the record tab. The logo,
 * picture and country popups report their changes through the lobby's profileUpdate, whereas the
 * stadium choice calls back directly.
 */
#include "ui/profile/UserInfoPop.h"

#include "app/common/Cards.h"
#include "app/common/Emblems.h"
#include "app/common/Flags.h"
#include "app/common/Grades.h"
#include "app/common/Texts.h"
#include "app/lobby/LobbyController.h"
#include "app/requests/Indicator.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/AudioManager.h"
#include "core/CountriesFlags.h"
#include "core/ui/Open.h"
#include "core/widgets/CustomToggleTap.h"
#include "core/widgets/numbers/NumberUI.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "model/account/UserData.h"
#include "model/account/UserRankingData.h"
#include "model/account/UserRecordData.h"
#include "model/progress/UserAchievementsData.h"
#include "model/team/BattleTeamData.h"
#include "protocol/player/ProfileMessages.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/match/StadiumTables.h"
#include "ui/cards/CardUI.h"
#include "ui/common/PhotoUI.h"
#include "ui/founding/HomeStadiumChange.h"
#include "ui/founding/NicknamePopupUI.h"
#include "ui/profile/AchievementPop.h"
#include "ui/profile/ChangeLogoPop.h"
#include "ui/profile/UserInfoRecord.h"
#include "ui/profile/UserNationPop.h"
#include "ui/profile/UserPicturePop.h"

namespace {

constexpr int FielderCount = 9, StarterCount = 3;

// Maps a card's index to a player: 0 to 8 are fielders, 9 to 11 starters, and the rest relievers.
// Slot 0 asks for defence position 1, slot 10 for the starter of order 1, and slot 13 for the
// reliever of order 1. The result may be empty, which ShowTeam checks.
Ref<UserPlayerData> PlayerOfSlot(const UserTeamData& team, int slot) {
  if (slot < FielderCount) return team.CurrentHitterDefence(DefencePosition(slot + 1));
  const int order = slot - FielderCount;
  if (order < StarterCount) return team.CurrentStartPitcherFromOrder(order);
  return team.CurrentRelayPitcherFromOrder(order - StarterCount);
}

}  // namespace

SCREEN(UserInfoPop, Screen,
  WIDGETS(lb_Title, lb_Name, lb_Club, lb_Nation, lb_Stadium, ovrNumber, userPhoto, tx_Nation, tx_Logo, tx_Stadium)
  WIDGETS(logoAlertObj, achievementAlertObj, tap, record, EmoticonTab, cardUIs, editors)
  EVENTS(OnClickPicture, OnClickLogo, OnClickName, OnClickNation, OnClickAchive, OnClickStadium))
SCREEN_PATH(UserInfoPop, "UI/Prefabs/profile/MyInfo")

void UserInfoPop::RequestUserInfo(int64_t suid) {
  // A profile already held by the account opens at once, without a request.
  if (const auto known = UserData::Instance()->userProfiles.Find(suid)) return Open<UserInfoPop>()->SetUserInfo(*known);
  const auto message = New<ZezGame::UserProfileInfoGetReq>();
  message->Suid = suid;
  auto answered = [suid](Ref<ZezGame::UserProfileInfoGetRes> answer) {
    // Stored before the screen opens, so the next call for the same suid is served from the stored
    // profiles.
    UserData::Instance()->userProfiles.Set(suid, answer->UserInfo);
    Open<UserInfoPop>()->SetUserInfo(*answer->UserInfo);
  };
  // There is no screen yet to own the callback, as this function is static. The callback captures
  // nothing but the suid.
  Quintaro2WebClient::Request(message, true, {Nobody, answered});
}

Sequence UserInfoPop::Co_RequestUserInfo(int64_t suid, float secondsBefore) {
  {
    // The inner block ends the token's life with the delay, before RequestUserInfo starts its own
    // work.
    const Indicator::Token waiting;
    co_await RealSeconds(secondsBefore);
  }
  RequestUserInfo(suid);
}

void UserInfoPop::OnCreate() {
  // Both handlers are registered for either kind of profile, so they test isMine themselves.
  WhileShown(&LobbyController::profileUpdate, &UserInfoPop::UpdateProfile);
  WhileShown(&LobbyController::achievementUpdate, &UserInfoPop::UpdateAchieve);
}

void UserInfoPop::SetMyInfoPop() {
  const UserData& user = *UserData::Instance();
  // Has to be set before the two updates below, which do nothing while it is false.
  isMine = true;
  UpdateProfile();
  UpdateAchieve();
  lb_Title->text = TextOf(SysMessageType::Userprofile_Myprofile);
  ShowTeam(*user.team);
  record->Setting(*user.record);
}

void UserInfoPop::SetUserInfo(const Zez::UserSlimInfo& info) {
  for (const Ref<SceneObject>& editor : editors) editor->Hide();
  EmoticonTab->Hide();
  // The player's own profile can come this way too. Then only the title differs: isMine stays
  // false, the editors stay hidden and lobby updates are ignored.
  const bool isOwn = info.Suid == UserData::Instance()->Suid;
  lb_Title->text = TextOf(isOwn ? SysMessageType::Userprofile_Myprofile : SysMessageType::Userprofile_OtherPlayer);

  // From here on the values shown come from this roster and not from the viewer's account.
  roster = BattleTeamData::Of(info);
  userPhoto->Setting(*roster);
  tx_Nation->picture = CountriesFlags::LoadFlagTexture(roster->country);
  lb_Nation->text = CountriesFlags::countryCodes_NamesMapping().Find(roster->country);
  lb_Name->text = roster->nickname;
  Common::SetClubName(roster->clubName, lb_Club);
  tx_Logo->picture = Common::GetLogoTexture(roster->CurrentLogoID);
  ShowHome(roster->HomeBasicStadiumID);
  ShowTeam(*roster);
  record->Setting(*roster->record);
}

void UserInfoPop::ShowTeam(const UserTeamData& team) {
  Common::SetOvrNumberUI(ovrNumber, team.CurrentDeckOvr());
  for (int slot = 0; slot < CardCount; ++slot) {
    const Ref<UserPlayerData> player = PlayerOfSlot(team, slot);
    // An empty slot hides its card, and the rest of the loop body is skipped because it needs a
    // player.
    cardUIs[slot]->object->SetActive(bool(player));
    if (!player) continue;
    cardUIs[slot]->Setting(player);
    cardUIs[slot]->CardGaugeEnable(false);
    cardUIs[slot]->SetDispatchOff();
  }
  // The last fielder's card, index 8, is labelled DH whichever player fills it. This comes after
  // the loop so that Setting cannot replace the label.
  cardUIs[FielderCount - 1]->PositionIconSet(Common::GetPositionString(DefencePosition::DH));
  tap->Init();
  tap->SetTap(0);
}

void UserInfoPop::UpdateProfile() {
  // The lobby may announce a change while somebody else's profile is open. Without this test the
  // player's own name, photo and logo would be drawn over it.
  if (!isMine) return;
  UpdatePhoto();
  UpdateNick();
  UpdateLogo();
  UpdateStadium();
}

void UserInfoPop::UpdatePhoto() {
  const UserData& user = *UserData::Instance();
  userPhoto->Setting(user.PhotoUrl, user.Country, user.rankingInfo->IsNationPlayer());
  tx_Nation->picture = CountriesFlags::LoadFlagTexture(user.Country);
  lb_Nation->text = CountriesFlags::countryCodes_NamesMapping().Find(user.Country);
}

void UserInfoPop::UpdateNick() {
  lb_Name->text = UserData::Instance()->NickName;
  Common::SetClubName(UserData::Instance()->MyClubName(), lb_Club);
}

void UserInfoPop::UpdateLogo() {
  tx_Logo->picture = Common::GetLogoTexture(UserData::Instance()->CurrentLogoID);
  // The alert goes out once ChangeLogoPop opens, as that empties the list and announces a profile
  // update, which leads back here.
  logoAlertObj->SetActive(!UserData::Instance()->getLogoList.empty());
}

void UserInfoPop::UpdateStadium() { ShowHome(UserData::Instance()->HomeBasicStadiumID); }

void UserInfoPop::ShowHome(int stadiumBasicId) {
  const auto stadium = Tables().stadiumBasicTable.GetDataFromBasicID(stadiumBasicId);
  tx_Stadium->picture = Common::GetStadiumIcon(*stadium);
  lb_Stadium->text = TextOf(stadium->StaduimNameId);
}

void UserInfoPop::UpdateAchieve() {
  // Guarded for the same reason as UpdateProfile, since the lobby calls this one directly as well.
  if (isMine) achievementAlertObj->SetActive(UserData::Instance()->userAchievements->IsExistReward());
}

void UserInfoPop::OnClickPicture() {
  AudioManager::Instance()->PlayUINormalClk();
  Open<UserPicturePop>()->SetPop();
}

void UserInfoPop::OnClickLogo() {
  AudioManager::Instance()->PlayUINormalClk();
  Open<ChangeLogoPop>();
}

void UserInfoPop::OnClickName() {
  AudioManager::Instance()->PlayUINormalClk();
  NicknamePopupUI::CreateNickNameChangePopup();
}

void UserInfoPop::OnClickNation() {
  AudioManager::Instance()->PlayUINormalClk();
  UserNationPop::CreateNationChangePop();
}

void UserInfoPop::OnClickAchive() {
  AudioManager::Instance()->PlayUINormalClk();
  Open<AchievementPop>();
}

void UserInfoPop::OnClickStadium() {
  AudioManager::Instance()->PlayUINormalClk();
  // The stadium alone is redrawn through this callback, without passing through UpdateProfile.
  ChangeHomeStadium({this, &UserInfoPop::UpdateStadium});
}
