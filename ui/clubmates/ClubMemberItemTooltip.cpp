/*
 * Opens a small menu at a member's row and passes the choice to the member page, which does the
 * asking and sending. SetItem has to run before any button acts, as it stores both the member and
 * the page. Any released touch closes the menu.
 */
#include "ui/clubmates/ClubMemberItemTooltip.h"

#include "core/ui/Open.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/TouchRouter.h"
#include "model/account/UserData.h"
#include "ui/clubmates/ClubPopupMemberUI.h"

SCREEN(ClubMemberItemTooltip, Screen,
  WIDGETS(tooltip, clubOut, positionUpBtn, positionDownBtn, removeMemberBtn)
  SETTINGS(lowest)
  EVENTS(Step, OnClickRemove, OnClickOut))
SCREEN_PATH(ClubMemberItemTooltip, "UI/Prefabs/clubmates/ClubMemberItemTooltip")

// It lasts until the end of the frame, so what was tapped on it still acts.
void ClubMemberItemTooltip::OnCreate() { TouchRouter::Current().released.Add({this, &ClubMemberItemTooltip::Close}); }

void ClubMemberItemTooltip::SetItem(const Ref<Zez::ClubMember>& shown, const Ref<ClubPopupMemberUI>& page,
                                    Vec3 worldPosition) {
  using enum Zez::ClubPositionType;
  member = shown;
  memberUI = page;
  object->SetWorldPosition(worldPosition);
  // The world position is set first, as this corrects the local one that follows from it: with
  // lowest at -200, a row at -260 puts the menu at -200.
  object->position.y = std::max(object->position.y, lowest);

  const auto user = UserData::Instance();
  const bool isOwn = member->Suid == user->Suid;
  tooltip->SetActive(!isOwn);
  clubOut->SetActive(isOwn);
  const auto position = member->ClubPosition;
  const bool byOwner = user->myClubPosition == Master;
  // The master may move anyone who has somewhere to go. Others may raise a Member, lower an Ace,
  // and remove those below Manager.
  positionUpBtn->interactable = byOwner || position == Member;
  positionDownBtn->interactable = byOwner ? position != Member : position == Ace;
  removeMemberBtn->interactable = byOwner || position > Manager;
}

void ClubMemberItemTooltip::Step(int positions) {
  // Greater values rank lower, so a negative step promotes.
  memberUI->ChangePosition(member, Zez::ClubPositionType(+member->ClubPosition + positions));
}

void ClubMemberItemTooltip::OnClickRemove() { memberUI->RemoveMember(member); }
void ClubMemberItemTooltip::OnClickOut() { memberUI->LeaveClub(); }
