#include "ui/clubmates/ClubPopupMemberUI.h"

#include "app/requests/Quintaro2WebClient.h"
#include "core/AudioManager.h"
#include "core/ui/DefaultPopupUI.h"
#include "core/ui/Open.h"
#include "core/ui/UIManager.h"
#include "model/account/UserData.h"
#include "protocol/club/ClubMemberMessages.h"
#include "protocol/club/ClubMessages.h"
#include "protocol/club/ClubRecords.h"
#include "tables/SysMessageTable.h"
#include "ui/club/ClubCPInfoPopupUI.h"
#include "ui/club/ClubPopupUI.h"
#include "ui/lobby/BasicTopUI.h"

using enum Zez::ClubPositionType;

namespace {

SysMessageType QuestionBefore(Zez::ClubPositionType next) {
  switch (next) {
    case Master: return SysMessageType::Club_MasterMandate;
    case Manager: return SysMessageType::Club_Designation_Manager;
    case Ace: return SysMessageType::Club_Designation_Ace;
    default: return SysMessageType::Club_Designation_Member;
  }
}

bool HasRoomFor(Zez::ClubPositionType position, const Zez::ClubInfo& club) {
  if (position == Manager) return club.ManagerCount != club.MaxManagerCount;
  return position != Ace || club.AceCount != club.MaxAceCount;
}

void Count(Zez::ClubInfo& club, Zez::ClubPositionType position, int change) {
  if (position == Manager) club.ManagerCount += change;
  if (position == Ace) club.AceCount += change;
}

}  // namespace

SCREEN(ClubPopupMemberUI, ClubPeopleUI, EVENTS(OnClickCpInfo))
SCREEN_PATH(ClubPopupMemberUI, "UI/Prefabs/clubmates/ClubPopupMemberUI")

Zez::ClubInfo& ClubPopupMemberUI::Club() const { return *object->GetAbove<ClubPopupUI>()->info; }

void ClubPopupMemberUI::UpdateList(const List<Ref<Zez::ClubMember>>& members) {
  const Ref<UserData> user = UserData::Instance();
  memberInfoList = members;
  for (const auto& member : memberInfoList) {
    if (member->Suid == user->Suid) user->myClubPosition = member->ClubPosition;
  }
  SortList();
}

void ClubPopupMemberUI::OnClickCpInfo() {
  AudioManager::Instance()->PlayUINormalClk();
  Open<ClubCPInfoPopupUI>();
}

void ClubPopupMemberUI::ChangePosition(const Ref<Zez::ClubMember>& member, Zez::ClubPositionType next) {
  auto change = [this, member, next] { RequestPosition(*member, next); };
  CreateDefaultPopup({.text = TextOf(QuestionBefore(next)),
                      .buttons = ButtonType::YesNo,
                      .warns = next == Master,
                      .ok = {this, change}});
}

void ClubPopupMemberUI::RequestPosition(const Zez::ClubMember& member, Zez::ClubPositionType next) {
  if (!HasRoomFor(next, Club())) {
    CreateDefaultPopup({.text = TextOf(SysMessageType::Club_Designation_Limit)});
    return;
  }
  const auto message = New<ZezGame::ClubMemberChangePositionReq>();
  message->Suid = member.Suid;
  message->CurrentPosition = member.ClubPosition;
  message->NextPosition = next;
  Quintaro2WebClient::Request(message, true, {this, &ClubPopupMemberUI::RcvPosition});
}

// A club has one owner: who hands it over becomes a manager.
void ClubPopupMemberUI::RcvPosition(Ref<ZezGame::ClubMemberChangePositionReq> request,
                                    Ref<ZezGame::ClubMemberChangePositionRes>) {
  const Ref<UserData> user = UserData::Instance();
  if (request->NextPosition == Master) {
    user->myClubPosition = Manager;
    UpdateMember(user->Suid, Manager);
  }
  UpdateMember(request->Suid, request->NextPosition);
  SortList();
}

void ClubPopupMemberUI::UpdateMember(int64_t suid, Zez::ClubPositionType position) {
  const auto member = memberInfoList.Find([suid](const auto& one) { return one->Suid == suid; });
  Count(Club(), member->ClubPosition, -1);
  Count(Club(), position, +1);
  member->ClubPosition = position;
}

void ClubPopupMemberUI::RemoveMember(const Ref<Zez::ClubMember>& member) {
  const auto message = New<ZezGame::ClubMemberRemoveReq>();
  message->Suid = member->Suid;
  auto remove = [this, message] { Quintaro2WebClient::Request(message, true, {this, &ClubPopupMemberUI::RcvRemove}); };
  CreateDefaultPopup({.text = TextOf(SysMessageType::Club_KickInfo),
                      .buttons = ButtonType::YesNo,
                      .warns = true,
                      .ok = {this, remove}});
}

void ClubPopupMemberUI::RcvRemove(Ref<ZezGame::ClubMemberRemoveReq> request, Ref<ZezGame::ClubMemberRemoveRes>) {
  memberInfoList.RemoveIf([&](const auto& member) { return member->Suid == request->Suid; });
  SortList();
}

void ClubPopupMemberUI::LeaveClub() {
  auto leave = [this] {
    Quintaro2WebClient::Request(New<ZezGame::ClubLeaveReq>(), true, {this, &ClubPopupMemberUI::RcvLeave});
    Quintaro2WebClient::StayDark();
  };
  CreateDefaultPopup({.title = TextOf(SysMessageType::Club_Out),
                      .text = TextOf(SysMessageType::Club_OutInfo),
                      .buttons = ButtonType::OKCancel,
                      .warns = true,
                      .ok = {this, leave}});
}

void ClubPopupMemberUI::RcvLeave(Ref<ZezGame::ClubLeaveRes>) {
  UserData::Instance()->myClub = {};
  if (const auto lobby = LobbyController::Instance()) lobby->topUI->UpdateUI();
  UIManager::Instance()->ClearPopup();
}
