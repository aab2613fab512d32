/*
 * Shows a list of clubs in a reusable scroll view, or a text in its place when there are none. The
 * scroll view asks for its rows by index, and a tap comes back as the same index.
 */
#include "ui/clubsearch/ClubSearchList.h"

#include "core/widgets/scroll/ReuseScrollView.h"
#include "engine/widgets/Label.h"
#include "protocol/club/ClubRecords.h"
#include "ui/clubsearch/ClubDetailPopupUI.h"

using namespace CustomReuseScroll;

SCREEN(ClubSearchList, Screen,
  WIDGETS(clubList, headings, emptyText)
  SETTINGS(firstRow, rowStep))

void ClubSearchList::OnCreate() {
  auto clubAt = [this](int index) { return clubInfoList[index]; };
  const Action<int> tapped{this, &ClubSearchList::OnClickClub};
  clubList->SetReuseDataGetter(0, New<ScrollItemLinkData<Ref<Zez::ClubInfoBasic>>>(clubAt, tapped));
}

void ClubSearchList::UpdateList(const List<Ref<Zez::ClubInfoBasic>>& info) {
  // Stored before Initialize, because the rows and the taps both read clubInfoList by index.
  clubInfoList = info;
  emptyText->object->SetActive(info.empty());
  headings->SetActive(!info.empty());
  clubList->Initialize(ReuseDataGropVertical(firstRow, rowStep, 1, info.Count()).GetReuseDataList());
}

void ClubSearchList::OnClickClub(int index) { ClubDetailPopupUI::RequestClubInfo(clubInfoList[index]->Seq, true); }
