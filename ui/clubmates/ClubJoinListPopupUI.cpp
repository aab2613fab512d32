/*
 * Lists those who want to join, and sends the decision about each. Applicants are turned into
 * ClubMember records so that the shared people list can show them. A tapped row passes its
 * decision to the page above it and hides; the answer then takes the applicant off the list, or a
 * failure brings the row back. The club's applicant alarm is raised when the list comes in with
 * anyone on it, and cleared on closing once nobody is left.
 */
#include "ui/clubmates/ClubJoinListPopupUI.h"

#include "app/requests/Quintaro2WebClient.h"
#include "core/AudioManager.h"
#include "core/ui/DefaultPopupUI.h"
#include "core/ui/Open.h"
#include "model/account/UserData.h"
#include "protocol/club/ClubMemberMessages.h"
#include "protocol/club/ClubRecords.h"
#include "tables/SysMessageTable.h"
#include "ui/club/ClubAlarms.h"

namespace {

// Copies what an applicant has. The other fields of a member, such as the club position and the
// attendance, keep their defaults.
Ref<Zez::ClubMember> PersonOf(const Zez::ClubApplicant& applicant) {
  return New<Zez::ClubMember>(Zez::ClubMember{.Suid = applicant.Suid,
                                              .Country = applicant.Country,
                                              .Nickname = applicant.Nickname,
                                              .PhotoUrl = applicant.PhotoUrl,
                                              .Trophy = applicant.Trophy,
                                              .Online = applicant.Online,
                                              .LastLoginTime = applicant.LastTime});
}

}  // namespace

SCREEN(ClubJoinPlayerListItem, ClubPersonItem, EVENTS(OnClickAccept, OnClickRefuse))
SCREEN(ClubJoinListPopupUI, ClubPeopleUI)
SCREEN_PATH(ClubJoinListPopupUI, "UI/Prefabs/clubmates/ClubJoinListPopupUI")

// Whoever decides about them sees them as they are now.
void ClubJoinPlayerListItem::ListUIClk() {
  // Has to come before the base class handles the tap, or the old profile would still be kept when
  // it does.
  UserData::Instance()->userProfiles.Remove(data->Suid);
  ClubPersonItem::ListUIClk();
}

void ClubJoinPlayerListItem::OnClickAccept() {
  const Zez::ClubInfoBasic& club = *UserData::Instance()->myClub;
  // In a full club, say 30 of 30, nothing is sent and the row stays. Refusing goes straight to
  // Decide, since it needs no free place.
  if (club.MemberCount != club.MemberMaxCount) return Decide(true);
  CreateDefaultPopup({.text = TextOf(SysMessageType::ErrorMessage_ClubMemberLimit)});
}

void ClubJoinPlayerListItem::Decide(bool approval) {
  AudioManager::Instance()->PlayUINormalClk();
  object->GetAbove<ClubJoinListPopupUI>()->SendApproval(data->Suid, approval);
  object->Hide();
}

void ClubJoinListPopupUI::UpdateList(const List<Ref<Zez::ClubApplicant>>& applicants, Action<> newAddMember) {
  addMember = std::move(newAddMember);
  memberInfoList.Clear();
  for (const auto& applicant : applicants) memberInfoList.Add(PersonOf(*applicant));
  SetScrollItems();
  // An empty list leaves the alarm as it is; OnDestroy sees to the clearing.
  if (!memberInfoList.empty()) ClubAlarms::Raise(&Zez::ClubAlarmData::Applicant);
}

void ClubJoinListPopupUI::SendApproval(int64_t suid, bool approval) {
  const auto message = New<ZezGame::ClubApplicantApprovalReq>();
  message->Suid = suid;
  message->Approval = approval;
  // Who could not be decided about is still there.
  Quintaro2WebClient::Request(message, true, {this, &ClubJoinListPopupUI::RcvApproval},
                              {this, &ClubJoinListPopupUI::SetScrollItems});
}

void ClubJoinListPopupUI::RcvApproval(Ref<ZezGame::ClubApplicantApprovalReq> request,
                                      Ref<ZezGame::ClubApplicantApprovalRes>) {
  // The applicant is found by the request's Suid, because the list may have changed since it was
  // sent.
  memberInfoList.RemoveIf([&](const auto& applicant) { return applicant->Suid == request->Suid; });
  SetScrollItems();
  // Told after the list is up to date, and not for a refusal.
  if (request->Approval) addMember();
}

void ClubJoinListPopupUI::OnDestroy() {
  constexpr auto Alarm = &Zez::ClubAlarmData::Applicant;
  // Anyone still undecided keeps the alarm up for the next visit.
  if (ClubAlarms::Has(Alarm) && memberInfoList.empty()) ClubAlarms::Clear(Alarm);
}
