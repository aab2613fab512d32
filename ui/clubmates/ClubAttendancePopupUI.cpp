/*
 * Lists the members with today's check-in and a mark for each day, found by comparing the state's
 * text with the names of the marks.
 */
#include "ui/clubmates/ClubAttendancePopupUI.h"

SCREEN(ClubAttendanceListItem, ClubPersonItem, WIDGETS(attendToday, attendanceDays))
SCREEN(ClubAttendancePopupUI, ClubPeopleUI)
SCREEN_PATH(ClubAttendancePopupUI, "UI/Prefabs/clubmates/ClubAttendancePopupUI")

void ClubAttendanceListItem::SetItem(const Ref<Zez::ClubMember>& member) {
  ClubPersonItem::SetItem(member);
  attendToday->SetActive(member->TodayAttendance);
  // The shorter of the two sets the end: 5 states on 7 days fill the first 5 and leave the other 2
  // untouched.
  const int days = std::min<int>(member->WeeklyAttendanceState.Count(), std::ssize(attendanceDays));
  for (int i = 0; i < days; ++i) {
    const std::string state = ToText(member->WeeklyAttendanceState[i]);
    for (const auto& mark : attendanceDays[i]->Children()) mark->SetActive(mark->name == state);
  }
}

void ClubAttendancePopupUI::UpdateList(const List<Ref<Zez::ClubMember>>& members) {
  memberInfoList = members;
  SortList();
}
