/*
 * Opens on the top clubs and requests a fresh list whenever a tab other than the search is tapped.
 * The tab's number also picks the page that the answer fills.
 */
#include "ui/clubsearch/ClubSearchPopupUI.h"

#include "app/requests/Quintaro2WebClient.h"
#include "core/widgets/CustomToggleTap.h"
#include "model/account/UserData.h"
#include "protocol/club/ClubMessages.h"
#include "ui/clubsearch/ClubSearchList.h"

SCREEN(ClubSearchPopupUI, Screen, WIDGETS(clubTaps, clubTapUI, lockTabs))
SCREEN_PATH(ClubSearchPopupUI, "UI/Prefabs/clubsearch/ClubSearchPopupUI")

void ClubSearchPopupUI::OnCreate() {
  for (const auto& lock : lockTabs) lock->SetActive(bool(UserData::Instance()->myClub));
  clubTaps->Init({this, &ClubSearchPopupUI::OnClickTap});
  clubTaps->SetTap(+CLUBTAP::TOP100);
}

void ClubSearchPopupUI::OnClickTap(int tap) {
  // The search page sends its own request once the player has entered something.
  if (CLUBTAP(tap) == CLUBTAP::SEARCH) return;
  const auto message = New<ZezGame::ClubListGetReq>();
  message->SearchType = CLUBTAP(tap) == CLUBTAP::TOP100      ? Zez::SearchType::Top100
                        : CLUBTAP(tap) == CLUBTAP::RECOMMEND ? Zez::SearchType::Recommend
                                                             : Zez::SearchType::WaitForApproval;
  // The page is fixed when the request is made, so a late answer still fills the tab it was asked
  // for.
  auto answered = [page = clubTapUI.at(tap)](Ref<ZezGame::ClubListGetRes> answer) {
    page->UpdateList(answer->ClubList);
  };
  Quintaro2WebClient::Request(message, true, {this, answered});
}
