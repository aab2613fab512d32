#include "ui/clubmates/ClubMemberListItemUI.h"

#include "core/AudioManager.h"
#include "core/ui/Open.h"
#include "model/account/UserData.h"
#include "ui/clubmates/ClubMemberItemTooltip.h"
#include "ui/clubmates/ClubPopupMemberUI.h"

SCREEN(ClubMemberListItemUI, ClubPersonItem,
  WIDGETS(manageBtn)
  EVENTS(OnClickManage))

void ClubMemberListItemUI::SetItem(const Ref<Zez::ClubMember>& member) {
  ClubPersonItem::SetItem(member);
  manageBtn->SetActive(IsManageable());
}

// The owner can only disband the club. Everybody else may leave it.
bool ClubMemberListItemUI::IsManageable() const {
  using enum Zez::ClubPositionType;
  return data->ClubPosition != Master && (IsOwn() || UserData::Instance()->myClubPosition <= Manager);
}

void ClubMemberListItemUI::OnClickManage() {
  AudioManager::Instance()->PlayUINormalClk();
  const auto menu = Open<ClubMemberItemTooltip>({.cover = false});
  menu->SetItem(data, object->GetAbove<ClubPopupMemberUI>(), manageBtn->WorldPosition());
}
